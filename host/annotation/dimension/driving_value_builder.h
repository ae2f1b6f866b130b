#pragma once

#include "host/annotation/dimension/dimension_definition.h"
#include "host/automation/builder_base.h"

namespace Quor::Annot {

class MeasurementDimension;

// The value with which a dimension drives its geometry. No solver runs: the dimension keeps the value and shows what it
// measures.
class DrivingValueBuilder : public JAX_BASE_BUILDER {
    OM_CLASS(DrivingValueBuilder, JAX_BASE_BUILDER)
public:
    VALUE(int, Method);      // A DrivingValue::Method; inferred drives in a sketch only
    VALUE(bool, Reference);  // What the newer solver offers instead of the method
    VALUE(UString, Name);
    EXPRESSION(Number);  // 0 until the user gives one
    VALUE(UString, Entry);

    // A reference was picked since the last value was given; a given value waits for its commit.
    VALUE(bool, KeepsReferences);
    VALUE(bool, EditPending);

    // The active one for a new dimension; none outside of sketches.
    VALUE(Tag, Sketch);

    void StartEdit(const MeasurementDimension& dimension);
    DrivingValue GetDrivingValue() const;

    // The dimension that is being placed; its measured value is what the block offers.
    void SetPreview(Tag preview) { m_preview = preview; }
    double GetMeasuredValue() const;

    // Only lengths, radii and angles can drive.
    bool AcceptsMeasurementMethod(int method) const;

    // The code that forbids the placement, else 0. Only the newer solver takes negative values.
    int PrePlacementValidation() const;

private:
    OM::TagField m_preview { this };
};

}
