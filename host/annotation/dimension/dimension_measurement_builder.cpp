#include "host/annotation/dimension/dimension_measurement_builder.h"

#include "host/annotation/dimension/dimension_object.h"
#include "host/annotation/dimension/dimension_rules.h"
#include "host/object_model/schema.h"

namespace Quor::Annot {

OM_SCHEMA(DimensionMeasurementBuilder, OM::ModelClass);

std::vector<ClassType> DimensionMeasurementBuilder::GetClassTypeListFromMethods() const
{
    std::vector<ClassType> classTypes;
    for (int method = MethodHorizontal; method < MethodCallout; method++)
        if (IsAvailable(method))
            classTypes.push_back(GetClassTypeOfMethod(method));
    return classTypes;
}

ClassType DimensionMeasurementBuilder::GetClassTypeOfMethod(int method) const
{
    if (method == MethodCallout)
        return m_isLinear ? cylinderClass : holeClass;
    const auto rule = std::ranges::find(GetRules(), method, &Rule::method);
    return method == MethodInferred || rule == GetRules().end() ? inferredClass : rule->classType;
}

int DimensionMeasurementBuilder::GetMeasurementMethodFromObject(Tag dimension)
{
    const auto* asked = OM::TagToTypedPointer<MeasurementDimension>(dimension);
    if (asked && asked->GetDefinition().measurand.callout != Callout::none)
        return MethodCallout;
    const Rule* rule = FindRule(ClassTypeUtils::GetClassType(dimension));
    return rule ? rule->method : MethodInferred;
}

bool DimensionMeasurementBuilder::ReConvertZeroSizeLinearDimensionForInferred(Tag preview) const
{
    const auto* dimension = OM::TagToTypedPointer<MeasurementDimension>(preview);
    return dimension
        && (dimension->GetValue() > 0 || ClassTypeConversion::ConvertDimensionType(preview, parallelClass));
}

void DimensionMeasurementBuilder::Start(int methods)
{
    m_AvailableMethods = methods;
    m_isLinear = IsAvailable(MethodCylinder);
}

}
