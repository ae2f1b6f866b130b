#pragma once

#include "annotation/dimension/AnnotUI_DimensionDialog.h"
#include "annotation/dimension/AnnotUI_IAngularDimensionSelection.h"
#include "annotation/dimension/AnnotUI_ILinearDimensionSelection.h"
#include "annotation/dimension/AnnotUI_IRadialDimensionSelection.h"
#include "common/mixed_in_interfaces.h"
#include "host/part/parts.h"

namespace Quor::AnnotUI {

// The dialog "Rapid Dimension": makes the length, angle, radius or diameter that the picks and the cursor give, unless
// the user chooses a method.
class UICompBaseRapidDimension
    : public Mixing<DimensionDialog, IAngularDimensionSelection, ILinearDimensionSelection, IRadialDimensionSelection> {
    OM_CLASS(UICompBaseRapidDimension, UICompDimensionGlue)
public:
    void set_default_configuration() override;
    void set_data_from_customer_default(PART_units units) override;
    void dialog_post_constructor(DLG_cb_data_s* data) override;
    OM::UpdateResult update() override;
    UIFW_STEP_t step_status(UICOMP* child) override;

    UICOMP_selection* GetSecondAssociativityComponent() const { return m_secondAssociativity; }
    UICOMP_selection* GetInherit() const { return m_inherit; }
    UICOMP_selection* GetInheritSelectionComponent() const override { return GetInherit(); }

    // Of the part that holds the object, or of the work part.
    enum { partInInches = 1, partInMillimetres = 2 };
    static int AskCurrentPartUnits(Tag object);

    // Whether one pick on a cylinder or circle asks for a cylinder dimension: seen end-on, while the cursor is on one
    // of its centre lines.
    bool CanInferCylDimFromOnePick(
        const ANNOT_associativity_s& first, const Math::Matrix3& plane, const Math::Point3& cursor) const;

protected:
    PreviewFailure OnCreatePreviewObjectFailed(int code) override;
    void OriginChanged(const Math::Point3& cursor) override;

    // The builder learns which way the cursor has turned the vectors of an angle.
    virtual void SetVectorFlipStatus(const Annot::BaseDimension* dimension);

    void CascadeUpdateFromDimensionMeasurement() override;
    void CascadeUpdateFromDrivingValue() override;
    void CascadeUpdateFromAssociativity(int index) override;
    void ConfigureFilters() override;

    OM_CHILD(UICOMP_group, m_referencesGroup);
    OM_CHILD(UICOMP_selection, m_firstAssociativity);
    OM_CHILD(UICOMP_selection, m_secondAssociativity);
    OM_CHILD(UICOMP_group, m_originGroup);
    OM_CHILD(UICompOrigin, m_origin);
    OM_CHILD(UICOMP_group, m_measurementGroup);
    OM_CHILD(UICompDimensionMeasurement, m_measurement);
    OM_CHILD(UICOMP_group, m_settingsGroup);
    OM_CHILD(UICompStyle, m_style);
    OM_CHILD(UICOMP_selection, m_inherit);
    OM_CHILD(UICompAppendedText, m_appendedText);

private:
    void ReconfigureSelections();
    void UpdateFromFirstAssociativity();
    bool IsSphereOrTorusDimension() const;
    UIFW_STEP_t AskStatusOfSecondReference() const;

    // What a new method can use of the picks

    void AdaptPicksToMethod();
    bool TakeBackCompletion();
    void CompleteRoundPick();
    void DropPointPicks();
    void KeepOneRoundPick();

    // One pick on a cylinder or circle

    bool IsOnePickOfRoundObject() const;
    void ChooseCylinderOrDiameter(const Math::Point3& cursor);
};

}
