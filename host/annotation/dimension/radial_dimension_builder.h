#pragma once

#include "host/annotation/dimension/hole_callouts.h"

namespace Quor::Annot {

// Radii, diameters and hole callouts.
class BaseRadialDimensionBuilder : public CalloutDimensionBuilder {
    OM_CLASS(BaseRadialDimensionBuilder, CalloutDimensionBuilder)
public:
    // References 1 and 2, of a folded radius only
    PART(SELECT_OBJECT, OffsetCenterPoint);
    PART(SELECT_OBJECT, FoldLocation);

    VALUE(bool, IsFoldedRadius);
    VALUE(bool, IsRadiusToCenter);
    VALUE(bool, IsHoleStyle);       // A diameter with one arrow
    VALUE(double, PlacementValue);  // As a diameter was placed

    BaseRadialDimensionBuilder();

    SELECT_OBJECT* GetNthAssociativityObject(int n) const override;

protected:
    void AddParts() override;
    ClassType ChooseVariant(ClassType classType) const override;
    void CompleteMeasurand(Measurand& measurand) const override;
    void ReadDefinition(const DimensionDefinition& definition) override;
    std::optional<bool> JudgeCandidate(const DimensionGlueBuilderData& data, int index) const override;
    bool IsComplete() const override;

private:
    bool IsFolded() const { return m_IsFoldedRadius && m_Measurement->GetMethod() == MethodRadius; }
};

// Those of drawings.
class RadialDimensionBuilder : public BaseRadialDimensionBuilder {
    OM_CLASS(RadialDimensionBuilder, BaseRadialDimensionBuilder)
};

}

namespace Quor {

// A curve that is no circle, of which a radius dimension shows the curvature at one place; and such a dimension.
bool DIM_RAD_is_valid_curve_for_spline_rad_dim(Tag curve);
bool DIM_RAD_is_current_spline_radius(Tag dimension);

}
