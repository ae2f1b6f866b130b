#pragma once

#include "annotation/dimension/AnnotUI_DimensionDialog.h"
#include "annotation/dimension/AnnotUI_IAngularDimensionSelection.h"
#include "common/mixed_in_interfaces.h"

namespace Quor {
class UICOMP_vector;
}

namespace Quor::Annot {
class BaseAngularDimensionBuilder;
}

namespace Quor::AnnotUI {

// The dialog "Angular Dimension": measures the angle between two objects, or between vectors that begin at points. It
// opens only as one of its leaves.
class UICompBaseAngularDimension : public Mixing<DimensionDialog, IAngularDimensionSelection> {
    OM_CLASS(UICompBaseAngularDimension, UICompDimensionGlue)
public:
    void init(OM::MethodicObject* dimension) override;
    void set_default_configuration() override;
    void set_data_from_customer_default(PART_units units) override;
    void dialog_post_constructor(DLG_cb_data_s* data) override;
    OM::UpdateResult update() override;
    void set_in_use(bool inUse) override;
    void snap_filter(UIFW_git_client* client, Tag object, bool* accept) override;

    // A locked angle stays the same one wherever the cursor goes.
    bool IsAngleLocked() const { return m_isAngleLocked; }
    void SetLockAngle(bool isLocked) { m_isAngleLocked = isLocked; }

    void UpdateReferencesFromVectorMode();
    void UpdateFromFirstAssociativity() const { UpdateVectorFromAssociativity(0); }
    void UpdateFromSecondAssociativity() const { UpdateVectorFromAssociativity(1); }
    void UpdateDirectedDimensionDependentUI();

    // Vector 1 or 2 forgets the view in which it was given.
    void UpdateForVectorView(int vector);

    // The object that the dialog edits from now on.
    void SetComponent(OM::MethodicObject* component) { set_component(component); }

    UICOMP_enum* GetMeasurementType() const { return m_measurementType; }
    UICOMP_enum* GetSpecifyVectorsEnum() const { return m_specifyVectors; }
    UICompOrigin* GetOriginComponent() const { return m_origin; }
    UICOMP_selection* GetInherit() const { return m_inherit; }
    UICOMP_selection* GetInheritSelectionComponent() const override { return GetInherit(); }

protected:
    using Creator = JAM::Creator JA::DimensionCollection::*;

    // An existing minor angle has a builder of its own.
    void CreateAngularBuilderAndTree(Creator forMinorAngle, Creator forOthers, OM::MethodicObject* edited);
    Annot::BaseAngularDimensionBuilder* GetAngularBuilder() const;

    // Of reference 0 or 1.
    UICOMP_vector* GetVector(int index) const;
    bool UsesVectors() const;

    bool CanUpdateAnnotation() override;
    PreviewFailure OnCreatePreviewObjectFailed(int code) override;
    void OriginChanged(const Math::Point3& cursor) override;
    void CascadeUpdateFromOrigin() override;

    // The builder learns which way the cursor has turned the vectors.
    virtual void SetVectorFlipStatus(const Annot::BaseDimension* dimension);

    void ConfigureFilters() override;
    bool UseDimAssociativityForOOFHandle(const UICOMP_selection&) const override { return false; }
    void CascadeConfigureBasedOnContext(Annot::Context::Type type) override;
    void CascadeConfigureForInheritedPMI() override;
    void CascadeForceAssociativitiesInsensitive() override;
    MenuItems ListMenuItems(GIT_popup_event_s& event) override;

    OM_CHILD(UICOMP_group, m_referencesGroup);
    OM_CHILD(UICOMP_enum, m_measurementType);
    OM_CHILD(UICOMP_enum, m_specifyVectors);
    OM_CHILD(UICOMP_selection, m_firstAssociativity);
    OM_CHILD(UICOMP_vector, m_firstVector);
    OM_CHILD(UICOMP_selection, m_secondAssociativity);
    OM_CHILD(UICOMP_vector, m_secondVector);
    OM_CHILD(UICOMP_group, m_originGroup);
    OM_CHILD(UICompOrigin, m_origin);
    OM_CHILD(UICOMP_group, m_associatedObjectsGroup);
    OM_CHILD(UICOMP_group, m_associatedObjectsSetsGroup);
    OM_CHILD(UICOMP_group, m_measurementGroup);
    OM_CHILD(UICOMP_button, m_alternateAngle);
    OM_CHILD(UICOMP_group, m_drivingValueGroup);
    OM_CHILD(UICOMP_group, m_settingsGroup);
    OM_CHILD(UICompStyle, m_style);
    OM_CHILD(UICOMP_selection, m_inherit);
    OM_CHILD(UICompAppendedText, m_appendedText);

private:
    static void OnDataReplaced(Tag oldObject, Tag newObject, void* dialog);

    void ConfigureReferences();
    void ConfigureVectors();

    void OfferSelectionMode();
    void UpdateFromSelectionMode();
    void DropPointReference(int index);

    // Only a point needs a vector.
    void UpdateVectorFromAssociativity(int index) const;

    // False when the dimension must wait for another vector.
    bool UpdateFromVector(int index);
    int CheckVectorDirection(int index) const;

    void UpdateAlternateAngle();
    void UpdateMajorAngle();

    OM_MEMBER(bool, m_isAngleLocked) = false;
};

}
