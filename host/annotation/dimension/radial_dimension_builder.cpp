#include "host/annotation/dimension/radial_dimension_builder.h"

#include "host/annotation/dimension/dimension_inference.h"
#include "host/annotation/dimension/dimension_rules.h"
#include "host/object_model/schema.h"

namespace Quor::Annot {

OM_SCHEMA(BaseRadialDimensionBuilder, OM::ModelClass);
OM_SCHEMA(RadialDimensionBuilder, OM::ModelClass);

namespace {

const DimensionCreators<RadialDimensionBuilder, BaseRadialDimensionBuilder> s_creators("RadialDimensionBuilder");

}

BaseRadialDimensionBuilder::BaseRadialDimensionBuilder()
{
    m_OffsetCenterPoint = OM::NewObject<SELECT_OBJECT>();
    m_FoldLocation = OM::NewObject<SELECT_OBJECT>();
    m_IsHoleStyle = !ANNOT_infers_two_arrow_diameter();
    AddMeasurement({ MethodInferred, MethodRadius, MethodDiameter, MethodCallout });
}

void BaseRadialDimensionBuilder::AddParts()
{
    Base::AddParts();
    AddDrivingValue();
}

SELECT_OBJECT* BaseRadialDimensionBuilder::GetNthAssociativityObject(int n) const
{
    return n == 1 ? GetOffsetCenterPoint() : n == 2 ? GetFoldLocation() : Base::GetNthAssociativityObject(n);
}

ClassType BaseRadialDimensionBuilder::ChooseVariant(ClassType classType) const
{
    switch (FindRule(classType) ? FindRule(classType)->head : classType) {
    case radiusClass: return IsFolded() ? foldedRadiusClass : m_IsRadiusToCenter ? radiusToCenterClass : radiusClass;
    case diameterClass: return m_IsHoleStyle ? holeClass : diameterClass;
    default: return classType;
    }
}

void BaseRadialDimensionBuilder::CompleteMeasurand(Measurand& measurand) const
{
    Base::CompleteMeasurand(measurand);
    if (!IsFolded())
        measurand.references = { measurand.references[0] };
}

void BaseRadialDimensionBuilder::ReadDefinition(const DimensionDefinition& definition)
{
    m_IsFoldedRadius = definition.classType == foldedRadiusClass;
    m_IsRadiusToCenter = definition.classType == radiusToCenterClass;
    if (FindRule(definition.classType)->head == diameterClass)
        m_IsHoleStyle = definition.classType == holeClass;
    Base::ReadDefinition(definition);
}

// Any place will do for the fold, and the arc is judged without it.
std::optional<bool> BaseRadialDimensionBuilder::JudgeCandidate(const DimensionGlueBuilderData& data, int index) const
{
    const ANNOT_associativity_s candidate = data.GetNthAssociativity(index);
    if (index == 0 && !IsFolded())
        return std::nullopt;
    return AssociativityValidator::ValidateAssociativity({ foldedRadiusClass, data.context, index + 1, candidate });
}

bool BaseRadialDimensionBuilder::IsComplete() const
{
    return GetAssociativity(0).IsSet() && (!IsFolded() || (GetAssociativity(1).IsSet() && GetAssociativity(2).IsSet()));
}

}

namespace Quor {

using namespace Annot;

bool DIM_RAD_is_valid_curve_for_spline_rad_dim(Tag curve)
{
    const Headless::Shape shape = FindMeasuredShape(curve, {});
    return shape.kind == Headless::ShapeKind::Polyline
        || (shape.kind == Headless::ShapeKind::Ellipse && shape.radius != shape.secondRadius);
}

bool DIM_RAD_is_current_spline_radius(Tag dimension)
{
    const auto* radius = OM::TagToTypedPointer<CircleDimension>(dimension);
    return radius && radius->GetSubject() && radius->GetSubject()->First().kind == Figure::curve;
}

}
