/*
 * Declares the balloon dialog on top of UICompGlue, which drives opening, preview and placement
 * and calls back into the overrides here. The blocks sit in groups for origin, leader, text,
 * inheritance and settings, and each text field is paired with a button for its editor. The shape
 * is the value that ties the class together: it decides which texts and leaders are offered, and
 * changing it on an edited balloon goes through a conversion.
 */
#pragma once

#include "annotation/core/AnnotUI_UICompGlue.h"
#include "host/annotation/symbol/balloon_builder.h"
#include "host/controls/group.h"
#include "host/controls/number_fields.h"
#include "host/controls/selection.h"
#include "host/controls/text_field.h"

namespace Quor::AnnotUI {

// The dialog "Balloon": a shape with one or two short texts, which can get another shape later.
class UICompIdSymbol : public UICompGlue {
    OM_CLASS(UICompIdSymbol, UICompGlue)
public:
    // A null balloon means that the dialog creates one: the base then sets the createsObject
    // option instead of registering the double click.
    void init(OM::MethodicObject* balloon) override;
    void set_default_configuration() override;
    void set_data_from_customer_default(PART_units units) override;
    // The version of the base links origin and leader and makes the first preview, so anything
    // that needs a live annotation has to wait until it has run.
    void dialog_post_constructor(DLG_cb_data_s* data) override;
    const char* ask_help_context() override { return "DRF_DIALOG_IDSYM_EDITOR"; }

    int ask_num_types() override;
    int ask_types(
        int start, std::vector<UICOMP*>& components, std::vector<UString>& names, std::vector<UString>& icons) override;
    void type_changed(int shape) override;
    OM::UpdateResult update() override;

    // The texts and the kinds of leaders that a shape has.
    virtual void SetTextTitleAndVisibility(int shape);

    UICompOrigin* GetOriginComponent() const { return m_origin; }
    UICompLeader* GetLeaderComponent() const { return m_leader; }
    UICOMP_button* GetUpperTextEditorComponent() const { return m_upperTextEditor; }
    UICOMP_button* GetLowerTextEditorComponent() const { return m_lowerTextEditor; }

protected:
    // The base calls this while the dialog opens, after the blocks have been started, so it has to
    // cope with a preview that does not exist yet.
    void ManageChildSensitivities() override;
    void SetForeshorteningSymbol(UICompForeshorteningSymbol* block);

private:
    // Cast anew on each call, so no pointer to an earlier builder is kept.
    Annot::IdSymbolBuilder* GetBalloonBuilder() const { return OM::Cast<Annot::IdSymbolBuilder>(ask_builder()); }
    int AskShape();
    bool IsInBalloonGroup() const;
    bool CanChangeShape() const;

    void ConfigureTexts();
    void RemoveSymbolToken();
    bool ConvertEditedBalloon(int shape);
    void ResetLeaderBlockForUnderLineType(ANN_IDSYM_type_t type);
    void UpdateFromInherit();
    void UpdateFromSize();

    OM_CHILD(UICOMP_group, m_originGroup);
    OM_CHILD(UICompOrigin, m_origin);
    OM_CHILD(UICOMP_group, m_leaderGroup);
    OM_CHILD(UICompLeader, m_leader);
    OM_CHILD(UICOMP_group, m_textGroup);
    OM_CHILD(UICOMP_string, m_upperText);
    OM_CHILD(UICOMP_button, m_upperTextEditor);
    OM_CHILD(UICOMP_string, m_lowerText);
    OM_CHILD(UICOMP_button, m_lowerTextEditor);
    OM_CHILD(UICOMP_group, m_inheritGroup);
    OM_CHILD(UICOMP_selection, m_inherit);
    OM_CHILD(UICOMP_group, m_settingsGroup);
    OM_CHILD(UICOMP_double, m_size);
    OM_CHILD(UICompStyle, m_style);
    OM_CHILD(UICompForeshorteningSymbol, m_foreshorteningSymbol);
};

}
