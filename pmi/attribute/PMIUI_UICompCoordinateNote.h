#pragma once

#include <array>

#include "host/blocks/list/table_layout.h"
#include "host/controls/toggles.h"
#include "host/pmi/attribute/coordinate_note.h"
#include "pmi/attribute/PMIUI_UICompPmiAttribute.h"

namespace Quor::PMIUI {

// The dialog "Coordinate Note": the user picks a point, at which the note's leader ends, and chooses which of its
// coordinates the note shows, each between a prefix and a suffix.
class UICompCoordinateNote : public UICompPmiAttribute {
    OM_CLASS(UICompCoordinateNote, UICompPmiAttribute)
public:
    void init(OM::MethodicObject* annotation) override;
    void set_default_configuration() override;
    void set_data_from_customer_default(PART_units units) override;
    void filter(UIFW_git_client* client, Tag object, bool* accept) override;
    OM::UpdateResult update() override;
    void OnKeystroke(UICOMP* item) override;
    UIFW_STEP_t step_status(UICOMP* child) override;
    void ask_properties(Property::List* list) override;
    void set_property(const Property::Value* value) override;

    // Whether the user is warned the next time that no row is included.
    bool GetAskWarningBox() const { return m_askWarningBox; }
    void SetAskWarningBox(bool on) { m_askWarningBox = on; }

    // Shows whether the attribute includes a row; only then can its prefix and suffix be typed.
    virtual void TurnOnIncludeFlag(
        UICOMP_toggle* include, UICOMP_string* prefix, UICOMP_string* suffix, SMSP_ATT_coordinate_note_comp_type_e row);

    // Lets the annotation track the point that the user has picked, and its leader end there.
    virtual void UpdateTrackingPoint(Tag annotation);

protected:
    std::optional<Kind> GetKind() const override;
    std::vector<Field> GetFields() const override;
    std::vector<UICOMP*> GetAttributeGroupItems() const override;
    void UpdateDialogAttributeOfType(Tag annotation, SMSP_ATT_data_s* record, PMI_PMIATTR__value_type_t type) override;

    // Also the tracking point, through which alone the user can give the leader a new end.
    std::vector<UICOMP*> GetSensitiveComponentsDuringRetainedState() const override;

private:
    struct Row {
        SMSP_ATT_coordinate_note_comp_type_e component;
        const char* title;
        UICOMP_label* label;
        UICOMP_toggle* include;
        UICOMP_string* prefix;
        UICOMP_string* suffix;

        void MatchSensitivity() const;
    };
    std::array<Row, SMSP_ATT_coord_note::rows.size()> GetRows() const;

    void ConfigureTracking();
    void ConfigureTable();
    void EndLeaderAt(Tag point);
    void WarnOfEmptyNote();

    OM_CHILD(UICOMP_string, m_title);
    OM_CHILD(UICOMP_string, m_category);
    OM_CHILD(UICOMP_string, m_identifier);
    OM_CHILD(UICOMP_string, m_revision);
    OM_CHILD(UI::Comp::TableLayout, m_text);
    OM_CHILD(UICOMP_label, m_labelInclude);
    OM_CHILD(UICOMP_label, m_labelPrefix);
    OM_CHILD(UICOMP_label, m_labelSuffix);
    OM_CHILD(UICOMP_label, m_labelX);
    OM_CHILD(UICOMP_toggle, m_toggleX);
    OM_CHILD(UICOMP_string, m_stringPrefixX);
    OM_CHILD(UICOMP_string, m_stringSuffixX);
    OM_CHILD(UICOMP_label, m_labelY);
    OM_CHILD(UICOMP_toggle, m_toggleY);
    OM_CHILD(UICOMP_string, m_stringPrefixY);
    OM_CHILD(UICOMP_string, m_stringSuffixY);
    OM_CHILD(UICOMP_label, m_labelZ);
    OM_CHILD(UICOMP_toggle, m_toggleZ);
    OM_CHILD(UICOMP_string, m_stringPrefixZ);
    OM_CHILD(UICOMP_string, m_stringSuffixZ);
    OM_CHILD(UICOMP_label, m_labelI);
    OM_CHILD(UICOMP_toggle, m_toggleI);
    OM_CHILD(UICOMP_string, m_stringPrefixI);
    OM_CHILD(UICOMP_string, m_stringSuffixI);
    OM_CHILD(UICOMP_label, m_labelJ);
    OM_CHILD(UICOMP_toggle, m_toggleJ);
    OM_CHILD(UICOMP_string, m_stringPrefixJ);
    OM_CHILD(UICOMP_string, m_stringSuffixJ);
    OM_CHILD(UICOMP_label, m_labelK);
    OM_CHILD(UICOMP_toggle, m_toggleK);
    OM_CHILD(UICOMP_string, m_stringPrefixK);
    OM_CHILD(UICOMP_string, m_stringSuffixK);
    OM_CHILD(UICOMP_label, m_labelLabel);
    OM_CHILD(UICOMP_toggle, m_toggleLabel);
    OM_CHILD(UICOMP_string, m_stringPrefixLabel);
    OM_CHILD(UICOMP_string, m_stringSuffixLabel);
    OM_CHILD(UICOMP_label, m_labelLevel);
    OM_CHILD(UICOMP_toggle, m_toggleLevel);
    OM_CHILD(UICOMP_string, m_stringPrefixLevel);
    OM_CHILD(UICOMP_string, m_stringSuffixLevel);
    OM_CHILD(UICOMP_integer, m_decimalPlace);
    OM_MEMBER(bool, m_askWarningBox) = false;
};

using UICompCoordinateNoteFactory = AttributeDialogFactory<UICompCoordinateNote>;

}
