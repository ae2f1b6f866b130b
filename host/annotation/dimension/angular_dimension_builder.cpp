#include "host/annotation/dimension/angular_dimension_builder.h"

#include "host/annotation/dimension/dimension_figures.h"
#include "host/annotation/dimension/dimension_inference.h"
#include "host/annotation/dimension/dimension_style_builder.h"
#include "host/geometry/shape_tests.h"
#include "host/object_model/schema.h"

namespace Quor::Annot {

OM_SCHEMA(BaseAngularDimensionBuilder, OM::ModelClass);

namespace {

const DimensionCreators<BaseAngularDimensionBuilder> s_creators("AngularDimensionBuilder"),
    s_minorCreators("MinorAngularDimensionBuilder");

BaseAngularDimensionBuilder::ReferenceType TypeOf(const ANNOT_associativity_s& reference)
{
    if (reference.pointType == assocObject || reference.pointType == assocEndOfPickedLine)
        return BaseAngularDimensionBuilder::wholeObject;
    return DIM_is_dimension(reference.assoc_object_1) ? BaseAngularDimensionBuilder::pointOnDimension
                                                      : BaseAngularDimensionBuilder::pointOnGeometry;
}

}

BaseAngularDimensionBuilder::BaseAngularDimensionBuilder()
{
    m_SecondAssociativity = OM::NewObject<SELECT_OBJECT>();
    GetDimensionStyle()->ProposeTolerance(0.1);  // Degrees, whatever the units of lengths
}

void BaseAngularDimensionBuilder::AddParts()
{
    Base::AddParts();
    AddDrivingValue();
    AddAssociatedObjectsSets();
}

BaseAngularDimensionBuilder::ReferenceType BaseAngularDimensionBuilder::GetReferenceType(int index) const
{
    return TypeOf(GetAssociativity(index));
}

void BaseAngularDimensionBuilder::AlternateAngle()
{
    const MeasurementDimension* dimension = GetDimension();
    if (!dimension)
        return;
    const bool becomesMajor = dimension->GetClassType() == minorAngleClass;
    const ClassType other = becomesMajor ? majorAngleClass : minorAngleClass;
    if (!ClassTypeConversion::CanConvertDimensionType(dimension->GetTag(), other))
        return;

    // Whoever hears of the conversion finds the builder as it is afterwards.
    if (m_MajorAngle != becomesMajor)
        m_isAlternate = !m_isAlternate;
    m_MajorAngle = becomesMajor;
    ClassTypeConversion::ConvertDimensionType(dimension->GetTag(), other);
}

bool BaseAngularDimensionBuilder::GetSettingsChanged() const
{
    return GetDimension() && (GetDimension()->GetClassType() == majorAngleClass) != m_MajorAngle;
}

// Without a new one, the point that an edited angle had already keeps its vector.
Tag BaseAngularDimensionBuilder::GetVector(int index) const
{
    const Tag given = index == 0 ? m_FirstVector : m_SecondVector;
    const bool keepsOwn = !given && GetDimension() && UsesAnnotationAssociativity(index + 1);
    return keepsOwn ? GetDimension()->GetDefinition().measurand.vectors[index] : given;
}

void BaseAngularDimensionBuilder::SetVectorFlipped(int vector, bool isFlipped)
{
    if (m_isFlipped->at(vector - 1) != isFlipped)
        m_isFlipped.Edit()[vector - 1] = isFlipped;
}

// A vector has no view of its own, so that only the turn that the cursor gave it in the former one is left to forget.
void BaseAngularDimensionBuilder::ResetVectorView(int vector) { SetVectorFlipped(vector, false); }

void BaseAngularDimensionBuilder::UpdateVectorFromPlane(int index, bool update)
{
    const Frame plane { .axes = GetGlueBuilderDataNoStyle().planeMatrix };
    if (update && SeeDirection(GetVector(index), NULL_TAG, plane) == Math::Vector3())
        (index == 0 ? m_FirstVector : m_SecondVector) = NULL_TAG;
}

void BaseAngularDimensionBuilder::ProcessVectorChanged(BaseAngularDimensionBuilder* builder, int index)
{
    builder->SetVectorFlipped(index + 1, false);
}

std::vector<Tag> BaseAngularDimensionBuilder::GetReferenceObjects(Tag object1, Tag object2)
{
    std::vector<Tag> objects;
    for (const Tag object : { object1, object2 })
        if (object) {
            objects.push_back(object);
            std::ranges::copy(Headless::FindFacesOfEdge(object), std::back_inserter(objects));
        }
    return objects;
}

ClassType BaseAngularDimensionBuilder::ChooseVariant(ClassType classType) const
{
    return classType && MakesNew() && !GetDimension() && m_isAlternate ? majorAngleClass : classType;
}

void BaseAngularDimensionBuilder::CompleteMeasurand(Measurand& measurand) const
{
    for (const int index : { 0, 1 })
        if (TypeOf(measurand.references[index]) == pointOnGeometry) {
            measurand.vectors[index] = GetVector(index);
            measurand.isVectorFlipped[index] = m_isFlipped->at(index);
        }
}

void BaseAngularDimensionBuilder::CompleteDefinition(DimensionDefinition& definition) const
{
    definition.measurementType = static_cast<MeasurementType>(m_MeasurementType.Get());
    definition.isAlternateAngle = m_isAlternate;
}

void BaseAngularDimensionBuilder::ReadDefinition(const DimensionDefinition& definition)
{
    const Measurand& measurand = definition.measurand;
    m_MeasurementType = definition.measurementType;
    m_MajorAngle = definition.classType == majorAngleClass;
    m_FirstVector = measurand.vectors[0];
    m_SecondVector = measurand.vectors[1];
    m_SpecifyVectors = measurand.vectors[0] || measurand.vectors[1] ? vectorsAndObjects : objects;
    m_isFlipped = measurand.isVectorFlipped;
    m_isAlternate = definition.isAlternateAngle;
}

// A point gets its vector later; until then the other reference is judged by itself.
std::optional<bool> BaseAngularDimensionBuilder::JudgeCandidate(const DimensionGlueBuilderData& data, int index) const
{
    const ANNOT_associativity_s candidate = data.GetNthAssociativity(index);
    if (TypeOf(candidate) == pointOnGeometry)
        return m_SpecifyVectors == vectorsAndObjects && candidate.assoc_object_1 && candidate.pointType != assocTangent;
    if (TypeOf(data.GetNthAssociativity(1 - index)) == pointOnGeometry && !GetVector(1 - index))
        return AssociativityValidator::ValidateAssociativity({ minorAngleClass, data.context, 1, candidate });
    return std::nullopt;
}

bool BaseAngularDimensionBuilder::IsComplete() const
{
    for (const int index : { 0, 1 })
        if (GetReferenceType(index) == pointOnGeometry && !GetVector(index))
            return false;
    return Base::IsComplete();
}

}
