#pragma once

#include "host/annotation/dimension/dimension_builder.h"

namespace Quor::Annot {

// Lengths, angles, radii and diameters, whichever the references give.
class BaseRapidDimensionBuilder : public DimensionGlueBuilder {
    OM_CLASS(BaseRapidDimensionBuilder, DimensionGlueBuilder)
public:
    // Of an edited angle that has vectors
    VALUE(bool, FirstVectorFlipped);
    VALUE(bool, SecondVectorFlipped);

    BaseRapidDimensionBuilder();

protected:
    void AddParts() override;
    bool CanTakeOver(const ANNOT_annotation& annotation) const override;
    void CompleteMeasurand(Measurand& measurand) const override;
    void CompleteDefinition(DimensionDefinition& definition) const override;
    void ReadDefinition(const DimensionDefinition& definition) override;

private:
    // What only the other kinds set stays as it is in an edited dimension.
    OM::Field<DimensionDefinition> m_edited { this };
};

}
