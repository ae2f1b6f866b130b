#pragma once

#include "host/annotation/dimension/dimension_builder.h"

// The kinds that make one class each.

namespace Quor::Annot {

class CurveLengthDimensionBuilder : public DimensionGlueBuilder {
    OM_CLASS(CurveLengthDimensionBuilder, DimensionGlueBuilder)
protected:
    std::vector<ClassType> AskClassTypes() const override { return { arcLengthClass }; }
};

// The distance from one curve to another along the normal of the first.
class BaseThicknessDimensionBuilder : public DimensionGlueBuilder {
    OM_CLASS(BaseThicknessDimensionBuilder, DimensionGlueBuilder)
public:
    BaseThicknessDimensionBuilder();

protected:
    std::vector<ClassType> AskClassTypes() const override { return { thicknessClass }; }
};

// Size and angle of a chamfer, against a line beside it.
class BaseChamferDimensionBuilder : public DimensionGlueBuilder {
    OM_CLASS(BaseChamferDimensionBuilder, DimensionGlueBuilder)
public:
    PART(SELECT_OBJECT, AsymmetricAssociativity);
    VALUE(int, Orientation);  // A ChamferOrientation

    BaseChamferDimensionBuilder();

    SELECT_OBJECT* GetNthAssociativityObject(int n) const override;

protected:
    std::vector<ClassType> AskClassTypes() const override { return { chamferClass }; }
    void CompleteMeasurand(Measurand& measurand) const override;
    void ReadDefinition(const DimensionDefinition& definition) override;
};

}

namespace Quor {

bool DIM_CHAM_is_chamfer_dimension(Tag dimension);

// Whether both are lines or flat faces of one view that meet at a slant.
bool DIM_CHAM_validate_assocs(Tag view1, Tag view2, Tag chamfer, Tag reference);

// The longest neighbour that meets the chamfer at a slant, 0 none.
Tag DIM_CHAM_find_best_adjacent_edge(Tag chamfer, Tag view);

}
