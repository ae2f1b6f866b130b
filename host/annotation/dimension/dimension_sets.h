#pragma once

#include "host/annotation/dimension/dimension_object.h"
#include "host/automation/picks.h"

namespace Quor::Annot {

// Linear dimensions that stand where the first of them does, each one offset farther from the geometry than the one
// before. It ends when it has less than two.
class DimensionSet : public ANNOT_annotation {
    OM_CLASS(DimensionSet, ANNOT_annotation)
public:
    static bool Takes(DimensionSetMethod method, ClassType classType);

    // The set of a dimension or the set itself; a dimension in none founds one, if it can.
    static DimensionSet* FindOrFound(Tag dimensionOrSet, DimensionSetMethod method, double offset);

    DimensionSetMethod GetMethod() const;
    std::vector<Tag> GetMembers() const;

    // The one that the user moves, and the others with it.
    Tag GetDesignatedMember() const;

    // Before another member, or at the end.
    void Add(MeasurementDimension& member, Tag next = NULL_TAG);
    void Remove(MeasurementDimension& member);

    double GetOffset() const;
    void SetOffset(double offset);

    // Each member begins where the one before ends, or where the first begins.
    bool CanConvert(DimensionSetMethod method) const;
    static DimensionSet* Convert(DimensionSet* set, DimensionSetMethod method);

    // With all its members.
    void MoveToPlane(Tag plane);

    // That of PMI dimensions is a display instance, although it has no PMI of its own.
    bool IsPmiDisplay() const override;

    void Recompute() override;

private:
    std::vector<MeasurementDimension*> FindMembers() const;
    MeasurementDimension* FindDesignatedMember() const;
    void PlaceMembers();

    OM::ReferenceArrayField<MeasurementDimension> m_members { this };
};

// Dimensions that follow each other.
class ChainDimension : public DimensionSet {
    OM_CLASS(ChainDimension, DimensionSet)
};

// Dimensions that start at one common line.
class BaselineDimension : public DimensionSet {
    OM_CLASS(BaselineDimension, DimensionSet)
};

// The set that a dimension joins, converts or leaves.
class DimensionSetBuilder : public JAX_BASE_BUILDER {
    OM_CLASS(DimensionSetBuilder, JAX_BASE_BUILDER)
public:
    VALUE(int, Method);  // A DimensionSetMethod
    PART(SELECT_OBJECT, DimensionOrSet);

    DimensionSetBuilder();

    // The picked one, or that of the picked member.
    DimensionSet* FindSet() const;
};

// 0 none.
Tag AskDimensionSetFromMember(Tag dimension);

}

namespace Quor {

bool DIM_SET_is_dimension_set(Tag object);
bool DIM_CHAIN_is_chain_dimension(Tag set);
bool DIM_BASELINE_is_baseline_dimension(Tag set);

// The set decides where such a dimension stands.
bool DIM_SET_is_member_of_chain_or_baseline(Tag dimension);

// Of a member of a chain or a baseline set; the caller logs the set for update.
double DIM_SET_ask_offset_prefs(Tag member);
void DIM_SET_set_offset_prefs_no_update(Tag member, double offset);

}
