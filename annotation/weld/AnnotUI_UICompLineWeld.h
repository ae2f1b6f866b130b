/*
 * Runs the weld symbol dialog: it owns the controls, holds one UICompLineWeldData block for each
 * side of the reference line, and makes the choices limit one another. SetSensitivityAll carries
 * these limits from the two sides to the id line, the stagger, the tail's reference and the seams,
 * reading its input from the controls themselves. The standard for both sides is asked of the
 * arrow side's block, so the two blocks have to be given the same one. The steps are virtual, so
 * that a derived dialog can replace one and keep the order.
 */
#pragma once

#include "annotation/core/AnnotUI_UICompGlue.h"
#include "annotation/weld/AnnotUI_UICompLineWeldData.h"
#include "host/annotation/symbol/weld_builder.h"
#include "host/controls/group.h"
#include "host/controls/multiline_text_field.h"
#include "host/controls/number_fields.h"
#include "host/controls/selection.h"

namespace Quor::AnnotUI {

// The dialog "Weld Symbol": both sides of the reference line, the line with its tail, and the seams. It offers only
// what the weld's standard and its other choices allow.
class UICompLineWeld : public UICompGlue {
    OM_CLASS(UICompLineWeld, UICompGlue)
public:
    void init(OM::MethodicObject* weld) override;
    UICOMP* create_child_component(const OM::AttributeId& key) override;
    void set_default_configuration() override;
    void set_data_from_customer_default(PART_units units) override;
    void dialog_post_constructor(DLG_cb_data_s* data) override;
    UIFW_observer_owner* ask_default_focus() override;

    OM::UpdateResult update() override;
    void OnKeystroke(UICOMP* component) override;
    void filter(UIFW_git_client* client, Tag object, bool* accept) override;
    UIFW_STEP_t step_status(UICOMP* child) override;

    virtual ANN_GBL_weld_symbol_standard_t GetWeldStandardFromSymbolStyle();

    // The value of a list, 0 while it is insensitive.
    virtual int GetEnumerationValue(UICOMP_enum* list);

    virtual void SetWeldLineDefaultConfiguration();
    virtual void SetSeamDefaultConfiguration();
    virtual void SetSettingsDefaultConfiguration();

    // What the choices so far allow, in this order: each rule sees what those before it have decided.
    virtual void SetSensitivityAll();
    virtual void SetSensitivityOnOtherSide();
    virtual void SetSensitivityOnArrowSide();
    // Runs after both sides, whose types it reads, and before the seams, since it can change the
    // line that SetSensitivityOnSeam tests.
    virtual void SetSensitivityOnIdLine();
    virtual void SetSensitivityOnStaggered();
    virtual void SetSensitivityOnProcess();
    virtual void SetSensitivityOnSeam();
    // Judges the type alone; CanHaveSeam also asks for the sizes. An edge weld passes for the top
    // seam and fails for the side seam.
    virtual bool IsWeldTypeValidForSeam(UICOMP_enum* weldType, UICOMP_selection* selection);

    // The options of the weld line and the kinds of leaders.
    virtual void SetVisibilityPerStandard(int version);

    UICompOrigin* GetOriginComponent() const { return m_origin; }
    UICompLeader* GetLeaderComponent() const { return m_leader; }
    UICOMP_enum* GetIdLine() const { return m_idLine; }

protected:
    virtual JAX_BASE_BUILDER* CreateBuilderForUI(Tag weld);
    // False hides the seam group, and SetSensitivityOnSeam then returns before it looks at the
    // view or the picks.
    virtual bool OffersSeams() const { return true; }
    void RemoveSymbolToken();
    void SetForeshorteningSymbol(UICompForeshorteningSymbol* block);

    OM_CHILD(UICOMP_group, m_originGroup);
    OM_CHILD(UICompOrigin, m_origin);
    OM_CHILD(UICOMP_group, m_leaderGroup);
    OM_CHILD(UICompLeader, m_leader);
    OM_CHILD(UICOMP_group, m_otherSideGroup);
    OM_CHILD(UICompLineWeldData, m_otherSideWeldData);
    OM_CHILD(UICOMP_group, m_weldLineGroup);
    OM_CHILD(UICOMP_enum, m_fieldWeld);
    OM_CHILD(UICOMP_enum, m_weldAlongContour);
    // Can hold centeredSpot or centeredSeam, which the list does not show; SetSensitivityOnIdLine
    // turns them into centered when the weld types match.
    OM_CHILD(UICOMP_enum, m_idLine);
    OM_CHILD(UICOMP_enum, m_staggeredWeld);
    OM_CHILD(UICOMP_enum, m_tail);
    OM_CHILD(UICOMP_multiline_string, m_reference);
    OM_CHILD(UICOMP_button, m_referenceEditor);
    OM_CHILD(UICOMP_group, m_arrowSideGroup);
    OM_CHILD(UICompLineWeldData, m_arrowSideWeldData);
    OM_CHILD(UICOMP_group, m_seamGroup);
    OM_CHILD(UICOMP_group, m_topSeamGroup);
    OM_CHILD(UICOMP_selection, m_topSeamObject);
    OM_CHILD(UICOMP_toggle, m_flipDirection);
    OM_CHILD(UICOMP_group, m_sideSeamGroup);
    OM_CHILD(UICOMP_selection, m_sideSeamObjects);
    OM_CHILD(UICOMP_toggle, m_flipVertical);
    OM_CHILD(UICOMP_toggle, m_flipHorizontal);
    OM_CHILD(UICOMP_group, m_inheritGroup);
    OM_CHILD(UICOMP_selection, m_inherit);
    OM_CHILD(UICOMP_group, m_settingsGroup);
    OM_CHILD(UICompStyle, m_style);
    OM_CHILD(UICOMP_double, m_scale);
    OM_CHILD(UICOMP_double, m_spaceFactor);
    OM_CHILD(UICompForeshorteningSymbol, m_foreshorteningSymbol);

private:
    // ApplySideRules dereferences the result at once, so a builder of this class must be in place
    // before the rules run.
    Annot::LineWeldBuilder* GetWeldBuilder() const { return OM::Cast<Annot::LineWeldBuilder>(ask_builder()); }
    // Can be null, which SetSensitivityOnSeam tests before it asks about inherited PMI.
    const Annot::Weld* GetEditedWeld() const { return OM::Cast<Annot::Weld>(ask_component()); }

    // The standard that the lists show, which the rules follow.
    int AskShownStandard() const { return m_arrowSideWeldData->GetWeldStandard(); }

    void ConfigureSide(UICOMP_group& group, const char* title, UICompLineWeldData& side);
    void ConfigureForRelease(const Annot::Weld& weld);
    void ShowStandard();
    void FollowStandard();

    // OK waits for another one.
    bool HasLostSeamEdge() { return step_status(m_sideSeamObjects) == UIFW_STEP_required; }

    void UpdateFromSideSeam();
    void ValidateSideSeamObjects();
    void UpdateFromInherit();
    void UpdateFromLeader();
    bool TakeTypedText(UICOMP* field);

    // Serves both sides. The opposite side is read only for its weld type; what changes is the
    // first one.
    void ApplySideRules(UICompLineWeldData& side, UICompLineWeldData& opposite);
    bool CanHaveSeam(const UICompLineWeldData& side, UICOMP_selection* seamSelection);
};

}
