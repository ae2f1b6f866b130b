#pragma once

#include "host/annotation/core/annotation_object.h"
#include "host/automation/builder_values.h"

namespace Quor::Annot {

// Base of all dimensions.
class BaseDimension : public ANNOT_annotation {
    OM_CLASS(BaseDimension, ANNOT_annotation)
public:
    VALUE(int, OriginMode);  // Preference; 1: the cursor position becomes the origin
};

// Measures something; has extension and dimension lines.
class MeasurementDimension : public BaseDimension {
    OM_CLASS(MeasurementDimension, BaseDimension)
public:
    VALUE(bool, AutomaticPlacement);  // Set by automatic placement
};

// Dimensions that follow each other in one line, or start at a common one.
class DimensionSet : public ANNOT_annotation {
    OM_CLASS(DimensionSet, ANNOT_annotation)
public:
    OM::ReferenceArrayField<BaseDimension> members { this };
};

}

namespace Quor {

// The set decides where such a dimension stands.
bool DIM_SET_is_member_of_chain_or_baseline(Tag dimension);

}
