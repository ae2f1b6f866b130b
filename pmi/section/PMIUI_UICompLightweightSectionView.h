/*
 * Declares a dialog that extends the dynamic section dialog with objects to section, crosshatch,
 * saved curves, a view name and a cutting plane symbol. The section's state lives in the builder,
 * while the blocks show and change it. A user's change arrives in update, which lets one matching
 * reaction work on the builder before the base updates. Changes of plane, box or type end in
 * UpdateDialog, which brings the symbol, handles and visibility back in line with the builder.
 */
#pragma once

#include "host/blocks/hatch/hatch_fill_settings_block.h"
#include "host/blocks/section/dynamic_section_dialog.h"
#include "host/dialog/reset_block.h"
#include "host/pmi/section/section_view_builder.h"
#include "pmi/section/PMIUI_UICompCuttingPlaneSymbol.h"

namespace Quor::PMIUI {

// The dialog "Section View": cuts bodies and components by planes or a box into a named view, without a feature.
class UICompLightweightSectionView : public DisplayUI::UICompDynamicSection,
                                     public UI::FW::IManipListener,
                                     public UI::FW::IResetter,
                                     public UI::FW::IValidator {
    OM_CLASS(UICompLightweightSectionView, DisplayUI::UICompDynamicSection)
public:
    void init(OM::MethodicObject* view) override;
    Display::DynamicSectionBuilder* CreateBuilder(OM::MethodicObject* view, bool& edit) override;
    void set_default_configuration() override;
    void set_data_from_customer_default(PART_units units) override;
    void dialog_post_constructor(DLG_cb_data_s* data) override;
    int ask_num_dialog_items() override;
    void ask_dialog_items(MT_item_s* items) override;
    // The focus starts on the one block that step_status can report as required.
    UICOMP* ask_default_focus() override { return m_objectsToSection; }
    const char* ask_help_context() override;

    void filter(UIFW_git_client* client, Tag object, bool* accept) override;
    bool Validate(UICOMP* component) override;
    UIFW_STEP_t step_status(UICOMP* child) override;
    bool okay() override;

    OM::UpdateResult update() override;
    void type_changed(int type) override;
    // Warns about crosshatch when a drag is released, and no more than once in each update.
    void OnPlaneModified(DragMode mode) override;
    void UpdateDialog(const UpdateContext& context) override;
    void reactivate() override;

    int on_apply() override;
    KZUI_CB_RESPONSE on_cancel(bool flag) override;
    void on_panic() override;
    bool OnReset(UI::FW::Reset* reset) override;

    // Needed at the start and again after a panic, since the base's handling comes in between.
    void HideInterference();
    void UpdateSaveCurvesDisplay();

    UICOMP_group* GetObjectsToSectionGroup() const { return m_objectsToSectionGroup; }
    UICOMP_selection* GetObjectsToSection() const { return m_objectsToSection; }
    UICOMP_toggle* GetSaveAssociativeCurvesOption() const { return m_saveAssociativeCurves; }
    UICOMP_string* GetViewName() const { return m_viewName; }
    UICOMP_selection* GetBoundingBoxComponents() const { return m_boundingBoxComponents; }

private:
    using Builder = PMI::LightweightSectionViewBuilder;

    // The base holds the builder under its own type. CreateBuilder makes it as this class, and the
    // methods here use the result without a null test, so they may run only once the builder
    // exists.
    Builder* GetLWSVBuilder() const { return OM::Cast<Builder>(ask_builder()); }
    // Gives a reference, so the builder must have a symbol builder even while no symbol is
    // displayed; the symbol itself may be null.
    PMI::CuttingPlaneSymbolBuilder& GetSymbolBuilder() const { return *GetLWSVBuilder()->GetCuttingPlaneSymbol(); }

    void ConfigureObjectsToSectionGroup();
    void ConfigureSectionCurveGroup();
    void ConfigureNameGroup();
    void ConfigureMultiplaneGroup();
    void ConfigureCrosshatchGroup();
    void ConfigureDisplayGroup();
    static bool AddMemberToGroup(UICOMP_group* group, UICOMP* member);
    void HideUnusedElements();
    void StartViewName();
    std::vector<UICOMP*> GetOwnGroups() const;

    void ReactToChild();
    void OnDisplayMethodChanged();
    void OnObjectsChanged();

    void CleanupOnTypeChange(int type);
    void OnBoxDefinitionChanged();
    void ResetBoundingBoxUIComponent();
    // True stands for the plane types and false for the box, whose position does not come from the
    // reference and normal fields.
    void ManageUIComponentVisibilityForBoxTypes(bool sensitive);
    void ShowBoxHandles();

    void ManageCuttingPlaneSymbolEvents();
    void RecreateSymbol();
    void UpdateLWSViewName();

    bool IsPatternDefinedByMaterial() const;
    bool WillBeHatched() const;
    void OnCrosshatchChanged();
    void ShowCrosshatchFields();
    // With false the check for missing materials is left out and only the notice of pending
    // crosshatch remains.
    void WarnOfPendingCrosshatch(bool withMaterials = true);
    void WarnOfMissingMaterials();
    void WarnOfFacetBodies(const std::vector<Tag>& objects);

    OM_CHILD(UICOMP_group, m_objectsToSectionGroup);
    OM_CHILD(UICOMP_selection, m_objectsToSection);
    // "Plane-Only" hides this toggle and forces it on, so its value may differ from what the user
    // last chose.
    OM_CHILD(UICOMP_toggle, m_saveAssociativeCurves);
    OM_CHILD(UICOMP_string, m_viewName);
    // Visible only for a box section in an assembly, and emptied when the type changes to another
    // or the box is reset.
    OM_CHILD(UICOMP_selection, m_boundingBoxComponents);
    OM_CHILD(UICOMP_group, m_crosshatchSettingsGroup);
    OM_CHILD(UICOMP_toggle, m_displayCrosshatch);
    OM_CHILD(AnnotUI::UICompHatchFillSettings, m_crosshatchSettings);
    OM_CHILD(UICOMP_toggle, m_assemblyCrosshatching);
    OM_CHILD(UICOMP_toggle, m_restrictCrosshatch);
    // Like the restriction to 45 degrees, this applies only while an assembly is crosshatched by
    // component.
    OM_CHILD(UICOMP_double, m_toleranceCrosshatch);
    OM_CHILD(UICOMP_enum, m_patternDefinedBy);
    OM_CHILD(UICOMP_group, m_cuttingPlaneSymbolGroup);
    // Its changes are read through GetUpdateReason, which tells whether the view name, the symbol
    // or neither has to follow.
    OM_CHILD(UICompCuttingPlaneSymbol, m_cuttingPlaneSymbol);
    OM_CHILD(UICOMP_toggle, m_clipCoplanarObjects);
    OM_CHILD(UICOMP_toggle, m_clipWireframeObjects);

    // Those for showing and saving section curves, as they were before the last "Plane-Only".
    OM::Field<std::vector<bool>> m_curveToggles { this };

    // While the base updates, until a move of the plane has warned.
    bool m_mayWarnOfCrosshatch = false;
};

}
