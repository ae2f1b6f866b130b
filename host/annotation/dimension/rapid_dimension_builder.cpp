#include "host/annotation/dimension/rapid_dimension_builder.h"

#include "host/object_model/schema.h"

namespace Quor::Annot {

OM_SCHEMA(BaseRapidDimensionBuilder, OM::ModelClass);

namespace {

const DimensionCreators<BaseRapidDimensionBuilder> s_creators("RapidDimensionBuilder");

}

BaseRapidDimensionBuilder::BaseRapidDimensionBuilder()
{
    m_SecondAssociativity = OM::NewObject<SELECT_OBJECT>();
    AddMeasurement({ MethodInferred, MethodHorizontal, MethodVertical, MethodParallel, MethodPerpendicular,
        MethodCylinder, MethodAngular, MethodRadius, MethodDiameter });
}

void BaseRapidDimensionBuilder::AddParts()
{
    Base::AddParts();
    AddDrivingValue();
}

// A fold needs a third reference.
bool BaseRapidDimensionBuilder::CanTakeOver(const ANNOT_annotation& annotation) const
{
    return Base::CanTakeOver(annotation) && ClassTypeUtils::GetClassType(annotation.GetTag()) != foldedRadiusClass;
}

void BaseRapidDimensionBuilder::CompleteMeasurand(Measurand& measurand) const
{
    const int method = m_Measurement->GetMethod();
    measurand.isFromBaseline = m_edited->measurand.isFromBaseline && method == MethodCylinder;
    if (method == MethodAngular) {
        measurand.vectors = m_edited->measurand.vectors;
        measurand.isVectorFlipped = { m_FirstVectorFlipped, m_SecondVectorFlipped };
    }
}

void BaseRapidDimensionBuilder::CompleteDefinition(DimensionDefinition& definition) const
{
    definition.measurementType = m_edited->measurementType;
    definition.isAlternateAngle = m_edited->isAlternateAngle;
}

void BaseRapidDimensionBuilder::ReadDefinition(const DimensionDefinition& definition)
{
    m_edited = definition;
    m_FirstVectorFlipped = definition.measurand.isVectorFlipped[0];
    m_SecondVectorFlipped = definition.measurand.isVectorFlipped[1];
}

}
