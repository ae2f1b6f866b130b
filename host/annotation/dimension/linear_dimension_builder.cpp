/*
 * Builds linear dimensions and converts those that measure a slot. The builder adds the
 * measurement type and the baseline flag to what its base exchanges with the definition, in both
 * directions. The slot functions work on finished parallel dimensions instead: they recognise two
 * half circles that bulge away from each other, and switch both references together between the
 * centres and the outer ends.
 */
#include "host/annotation/dimension/linear_dimension_builder.h"

#include "host/annotation/dimension/dimension_figures.h"
#include "host/geometry/curve_evaluation.h"
#include "host/interfaces/builder_collections.h"
#include "host/object_model/schema.h"

namespace Quor::Annot {

using namespace Math;

OM_SCHEMA(BaseLinearDimensionBuilder, OM::ModelClass);

namespace {

const DimensionCreators<BaseLinearDimensionBuilder> s_creators("LinearDimensionBuilder");

// The fraction 0.5 is turned into a parameter of the curve, so the result lies on the arc and not
// on its chord.
Point3 MiddleOfArc(const Headless::Shape& arc)
{
    const Geometry::CurveWrapper curve(arc);
    return curve.GetPoint(curve.ToParameter(0.5));
}

// A half circle that bulges away from the other end of the slot.
bool IsEndOfSlot(const Headless::Shape& arc, const Headless::Shape& other)
{
    const double tolerance = EQ_ask_length_tolerance();
    // If both centres coincide, the direction is zero and the last test below fails, so two halves
    // of one circle are no slot.
    const Vector3 outwards = UnitOr(arc.centre - other.centre, {});
    // The error of the angle is multiplied by the radius to compare it as a length. For a radius
    // of 5 and centres at 0 and 20 on a line, the middle of the second arc must lie at 25.
    return arc.kind == Headless::ShapeKind::Ellipse && std::abs(arc.radius - other.secondRadius) <= tolerance
        && std::abs(arc.endAngle - arc.startAngle - std::numbers::pi) * arc.radius <= tolerance
        && Distance(MiddleOfArc(arc), arc.centre + outwards * arc.radius) <= tolerance;
}

}

BaseLinearDimensionBuilder::BaseLinearDimensionBuilder()
{
    m_SecondAssociativity = OM::NewObject<SELECT_OBJECT>();
    m_DimensionSet = OM::NewObject<DimensionSetBuilder>();
    AddMeasurement({ MethodInferred, MethodHorizontal, MethodVertical, MethodParallel, MethodPerpendicular,
        MethodCylinder, MethodCallout });
}

void BaseLinearDimensionBuilder::AddParts()
{
    Base::AddParts();
    AddDrivingValue();
    AddAssociatedObjectsSets();
}

bool BaseLinearDimensionBuilder::IsValidForBaseline(const ANNOT_associativity_s& associativity) const
{
    return FindMeasuredShape(associativity.assoc_object_1, associativity.point).kind == Headless::ShapeKind::Line;
}

void BaseLinearDimensionBuilder::CompleteMeasurand(Measurand& measurand) const
{
    Base::CompleteMeasurand(measurand);
    // The flag counts for cylinder dimensions only. The builder keeps it under other methods, so
    // it applies again when the method returns to cylinder.
    measurand.isFromBaseline = m_UseBaseline && m_Measurement->GetMethod() == MethodCylinder;
}

void BaseLinearDimensionBuilder::CompleteDefinition(DimensionDefinition& definition) const
{
    Base::CompleteDefinition(definition);
    definition.measurementType = static_cast<MeasurementType>(m_MeasurementType.Get());
}

void BaseLinearDimensionBuilder::ReadDefinition(const DimensionDefinition& definition)
{
    m_MeasurementType = definition.measurementType;
    m_UseBaseline = definition.measurand.isFromBaseline;
    Base::ReadDefinition(definition);
}

bool SlotDimensionUtils::IsSlotDimension(Tag dimension)
{
    if (!OM::TagToTypedPointer<BaseParallelDimension>(dimension))
        return false;
    const Headless::Shape first = FindMeasuredShape(ANN_ASSOC_ask_assoc_obj(dimension, 1), {});
    const Headless::Shape second = FindMeasuredShape(ANN_ASSOC_ask_assoc_obj(dimension, 2), {});
    // Asked both ways, since each arc must bulge away from the other and match its radius.
    return IsEndOfSlot(first, second) && IsEndOfSlot(second, first);
}

bool SlotDimensionUtils::ConvertSlotDimensionAssociativity(Tag dimension)
{
    if (!IsSlotDimension(dimension))
        return false;
    auto* slot = OM::TagToTypedPointer<MeasurementDimension>(dimension);
    Measurand measurand = slot->GetDefinition().measurand;
    // The first reference decides for both ends. Anything but a tangent counts as measured between
    // centres.
    const bool isOverall = measurand.references[0].pointType == assocTangent;
    for (ANNOT_associativity_s& end : std::span(measurand.references).first(2)) {
        const Headless::Shape arc = FindMeasuredShape(end.assoc_object_1, end.point);
        end.pointType = isOverall ? assocCentre : assocTangent;
        // The point has to change with its type. With a radius of 5 and centres 20 apart, the
        // dimension goes from 20 to 30 or back.
        end.point = isOverall ? arc.centre : MiddleOfArc(arc);
    }
    slot->Remeasure(measurand);
    // The answer is read back from the dimension, so it is true only if the new kind of reference
    // was really taken over.
    return (slot->GetAssociativity(1).pointType == assocTangent) != isOverall;
}

}
