/*
 * Declares the dialog block that ties a linear dimension's references, measurement method, set and
 * origin to one builder. The public overrides are entered by the dialog framework, the protected
 * ones by the base class as the preview is made, replaced or changed, and the private helpers do
 * the steps in between. The child blocks are the shared state: methods read the present choice
 * from them and from the builder, and write visibility and sensitivity back. The baseline and
 * filter methods are defined in a source file of their own.
 */
#pragma once

#include "annotation/dimension/AnnotUI_DimensionDialog.h"
#include "annotation/dimension/AnnotUI_ILinearDimensionSelection.h"
#include "annotation/dimension/AnnotUI_SecondaryCalloutSteps.h"
#include "common/mixed_in_interfaces.h"

namespace Quor::Annot {
class BaseLinearDimensionBuilder;
}

namespace Quor::AnnotUI {

class UICompDimensionSetOffset;

// The dialog "Linear Dimension": measures a length between two references or across a cylinder, alone or as a member of
// a chain or baseline set, or describes a hole.
class UICompBaseLinearDimension : public Mixing<DimensionDialog, ILinearDimensionSelection, SecondaryCalloutSteps> {
    OM_CLASS(UICompBaseLinearDimension, UICompDimensionGlue)
public:
    void set_default_configuration() override;
    void set_data_from_customer_default(PART_units units) override;
    void dialog_post_constructor(DLG_cb_data_s* data) override;
    OM::UpdateResult update() override;
    int on_apply() override;
    bool SaveChildMemory(UICOMP* child) override;
    UIFW_observer_owner* ask_default_focus() override;

    // Both can turn an object down while a baseline is being picked, and pass the question on to
    // the base class in any case.
    void filter(UIFW_git_client* client, Tag object, bool* accept) override;
    void snap_filter(UIFW_git_client* client, Tag object, bool* accept) override;

    // The members of the set go to the other side of the first one.
    void ReverseDimensionSetOffsetValues();

    UICOMP_selection* GetInherit() const { return m_inherit; }
    UICOMP_selection* GetInheritSelectionComponent() const override { return GetInherit(); }

protected:
    Tag CreatePreviewObject(const Annot::GlueBuilderData& data) override;
    PreviewFailure OnCreatePreviewObjectFailed(int code) override;
    void DeleteAnnotationObject() override;
    void PostSetAnnotationObject(Tag annotation) override;
    std::vector<UICOMP*> GetSensitiveComponentsDuringRetainedState() const override;

    void CascadeUpdateFromDimensionMeasurement() override;
    void CascadeUpdateFromDimensionSet() override;
    void CascadeUpdateFromDrivingValue() override;
    void CascadeUpdateFromAssociativity(int index) override;
    void CascadeConfigureBasedOnContext(Annot::Context::Type type) override;
    void CascadePreProcessAutoPlacement() override;

    void GetTextSceneDialogCommandSpecificComponents(
        std::vector<UICOMP*>& components, std::vector<bool>& flags) const override;
    MenuItems ListMenuItems(GIT_popup_event_s& event) override;

    // References
    void ConfigureFilters() override;
    // Rebuilds the filters through ConfigureFilters; call this one after a change of method, so
    // that snapping and inference follow as well.
    void ReconfigureSelections();
    void UpdateFromFirstAssociativity();
    void UpdateFromSecondAssociativity();
    void UpdateAssociativityBlockSensitivity();
    void UpdateDirectedDimensionDependentUI();

    // Slots
    bool IsAlternateSlotAvailable() const;
    void UpdateSlotDimensionSensitivity();
    void UpdateFromAlternateSlot();

    // A cylinder that is measured from its axis, the baseline
    void UpdateBaselineSensitivity();
    // Corrects the view stored with the baseline, not the object that was picked.
    void UpdateBaselineAssociativityFromSelection();

    void UpdateDimensionSetOffsetControls();

    OM_CHILD(UICOMP_group, m_referencesGroup);
    // Falls back to general whenever it is hidden, so a hidden block doesn't leave a directed
    // measurement behind.
    OM_CHILD(UICOMP_enum, m_measurementType);
    // Index 0 in the builder. It takes the hole of a callout, or the baseline when cylinders are
    // measured from their axis.
    OM_CHILD(UICOMP_selection, m_firstAssociativity);
    // Index 1 in the builder. For a callout it repeats the first reference and can't be edited.
    OM_CHILD(UICOMP_selection, m_secondAssociativity);
    OM_CHILD(UICOMP_group, m_originGroup);
    OM_CHILD(UICompOrigin, m_origin);
    OM_CHILD(UICOMP_group, m_associatedObjectsGroup);
    OM_CHILD(UICOMP_group, m_associatedObjectsSetsGroup);
    OM_CHILD(UICOMP_group, m_dimensionSetGroup);
    OM_CHILD(UICompDimensionSet, m_dimensionSet);
    OM_CHILD(UICOMP_group, m_measurementGroup);
    OM_CHILD(UICompDimensionMeasurement, m_measurement);
    OM_CHILD(UICOMP_button, m_alternateSlot);
    // Offered only while a cylinder dimension is being created. Outside that it is hidden, and
    // while creating it is also switched off.
    OM_CHILD(UICOMP_toggle, m_useBaseline);
    OM_CHILD(UICOMP_group, m_drivingValueGroup);
    OM_CHILD(UICOMP_group, m_settingsGroup);
    OM_CHILD(UICompStyle, m_style);
    OM_CHILD(UICOMP_selection, m_inherit);
    OM_CHILD(UICompAppendedText, m_appendedText);
    // Like the offset block below, it is left out of the dialog's memory.
    OM_CHILD(UICOMP_button, m_reverseDimensionSetOffsetButton);
    OM_CHILD(UICompDimensionSetOffset, m_dimensionSetOffset);

private:
    Annot::BaseLinearDimensionBuilder* GetLinearBuilder() const;
    void ConfigureReferences();
    void ConfigureMeasurement();
    void ConfigureDimensionSet();

    void ReactBeforeDimension();
    // Needs the class that the preview had before the base class updated it; a value of zero means
    // that there is nothing to compare with.
    void ReactAfterDimension(Annot::ClassType formerClass);
    void TakeHoleAsBothReferences();

    // Direction

    bool HasLostDirection() const;
    void ReportLostDirection();
    void CheckMeasurementDirection();
    // Warns and returns, so the caller carries on afterwards.
    void RefuseDirection(int code);

    // Measurement type

    bool IsDirectedDimensionAllowed() const;
    void LabelReferences();

    // Baseline

    bool IsPickingBaseline(const UIFW_git_client* client) const;
    // Does nothing while editing or with the toggle off.
    void StartFromLastBaseline();
    void UpdateFromUseBaseline();
    void UpdateBaselineOptionOfSelection();
};

}
