#include "host/annotation/dimension/dimension_types.h"

#include "host/annotation/dimension/dimension_rules.h"
#include "host/annotation/dimension/dimension_sets.h"

namespace Quor::Annot {

namespace {

// The classes outside the table of rules.
struct OtherClass {
    ClassType classType;
    const char* name;
    int type;
    DimensionSubtype subtype;
};
constexpr OtherClass s_otherClasses[] {
    { ordinateOriginClass, "Ordinate Origin", RM_dimension, ordinateOriginSubtype },
    { baselineSetClass, "Baseline Set", RM_dimension_set, baselineSetSubtype },
    { chainSetClass, "Chain Set", RM_dimension_set, chainSetSubtype },
};

OtherClass Describe(ClassType classType)
{
    if (const Rule* rule = FindRule(classType))
        return { classType, rule->name, RM_dimension, rule->subtype };
    const OtherClass* other = std::ranges::find(s_otherClasses, classType, &OtherClass::classType);
    return other == std::end(s_otherClasses) ? OtherClass { classType, "Inferred", 0, {} } : *other;
}

DimensionSetMethod MethodOfSetClass(ClassType classType)
{
    return classType == chainSetClass ? chainSet : classType == baselineSetClass ? baselineSet : noSet;
}

}

ClassType ClassTypeUtils::GetClassType(Tag annotation)
{
    if (const auto* set = OM::TagToTypedPointer<DimensionSet>(annotation))
        return set->GetMethod() == chainSet ? chainSetClass : baselineSetClass;
    const auto* dimension = OM::TagToTypedPointer<BaseDimension>(annotation);
    return dimension ? dimension->GetClassType() : inferredClass;
}

const char* ClassTypeUtils::GetClassTypeName(ClassType classType) { return Describe(classType).name; }

void ClassTypeUtils::GetRMTypeSubType(ClassType classType, int& type, int& subtype)
{
    type = Describe(classType).type;
    subtype = Describe(classType).subtype;
}

bool ClassTypeConversion::CanConvertDimensionType(Tag dimension, ClassType classType)
{
    if (const auto* set = OM::TagToTypedPointer<DimensionSet>(dimension))
        return set->CanConvert(MethodOfSetClass(classType));
    const auto* converted = OM::TagToTypedPointer<MeasurementDimension>(dimension);
    if (!converted || !converted->GetSubject() || !FindRule(classType))
        return false;
    const ClassType own[] { converted->GetClassType() };
    if (converted->GetDefinition().measurand.callout != Callout::none && !IsAmong(classType, own))
        return false;
    if (const DimensionSet* set = converted->GetSet(); set && !DimensionSet::Takes(set->GetMethod(), classType))
        return false;

    // The points of a fold belong to that class alone.
    Subject subject = *converted->GetSubject();
    subject.hasSecond &= own[0] != foldedRadiusClass;
    return CanMeasure(classType, subject);
}

bool ClassTypeConversion::ConvertDimensionType(Tag dimension, ClassType classType)
{
    if (!CanConvertDimensionType(dimension, classType))
        return false;
    if (auto* set = OM::TagToTypedPointer<DimensionSet>(dimension))
        DimensionSet::Convert(set, MethodOfSetClass(classType));
    else
        MeasurementDimension::Convert(OM::TagToTypedPointer<MeasurementDimension>(dimension), classType);
    return true;
}

}
