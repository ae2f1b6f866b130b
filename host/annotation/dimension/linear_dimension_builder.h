#pragma once

#include "host/annotation/dimension/hole_callouts.h"

namespace Quor::Annot {

// Horizontal, vertical, parallel, perpendicular and cylinder dimensions.
class BaseLinearDimensionBuilder : public CalloutDimensionBuilder {
    OM_CLASS(BaseLinearDimensionBuilder, CalloutDimensionBuilder)
public:
    VALUE(int, MeasurementType);
    VALUE(bool, UseBaseline);  // The first reference of a cylinder dimension is its axis

    BaseLinearDimensionBuilder();

    // A straight line, or a point on one.
    bool IsValidForBaseline(const ANNOT_associativity_s& associativity) const;

protected:
    void AddParts() override;
    void CompleteMeasurand(Measurand& measurand) const override;
    void CompleteDefinition(DimensionDefinition& definition) const override;
    void ReadDefinition(const DimensionDefinition& definition) override;
};

class SlotDimensionUtils {
public:
    // Both references are the half circles at the ends of one slot.
    static bool IsSlotDimension(Tag dimension);

    // From their centres to their outer ends, and back.
    static bool ConvertSlotDimensionAssociativity(Tag dimension);
};

}
