#pragma once

#include "host/annotation/dimension/dimension_types.h"
#include "host/automation/builder_base.h"

namespace Quor::Annot {

// What a dimension measures, and in which direction.
class DimensionMeasurementBuilder : public JAX_BASE_BUILDER {
    OM_CLASS(DimensionMeasurementBuilder, JAX_BASE_BUILDER)
public:
    VALUE(int, Method);            // A JA_DIMENSION_MEASUREMENT_BUILDER_MeasurementMethod
    VALUE(int, AvailableMethods);  // Mask; starts with all methods of the builder's kind
    VALUE(bool, SpecifyDirection);
    VALUE(Tag, Direction);      // A direction object; counts for the parallel method while it is specified
    VALUE(Tag, DirectionView);  // In which it was picked
    VALUE(bool, SecondaryCallout);
    VALUE(Tag, PartOccurrence);  // Through which a hole was picked
    VALUE(int, GeometryOption);  // A HoleCalloutService::GeometryOption

    // The classes of the available methods. A callout is never inferred.
    std::vector<ClassType> GetClassTypeListFromMethods() const;

    // inferredClass for the inferred method. A callout is a cylinder dimension in the linear kind, else a hole.
    ClassType GetClassTypeOfMethod(int method) const;

    static int GetMethodMask(int method) { return 1 << method; }
    static int GetMeasurementMethodFromObject(Tag dimension);

    // Gives a preview that measures nothing the class of the shortest way. Whether it has a length afterwards.
    bool ReConvertZeroSizeLinearDimensionForInferred(Tag preview) const;

    // With the mask of the methods of a builder's kind.
    void Start(int methods);
    bool IsAvailable(int method) const { return m_AvailableMethods & GetMethodMask(method); }

private:
    OM::Field<bool> m_isLinear { this };
};

}
