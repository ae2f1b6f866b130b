#pragma once

#include <optional>

#include "host/annotation/tolerance/datum_target_builder.h"
#include "host/automation/picks.h"

namespace Quor::PMI {

// A datum target as PMI. A region may give it its sizes, which it then follows.
class Target : public Annot::DraftDatumTarget {
    OM_CLASS(Target, Annot::DraftDatumTarget)
public:
    // 0 for none.
    Tag GetRegion() const;

    // The region of an inherited target is chosen in the part that it comes from.
    bool IsRegionLocked() const { return IsInheritedPMI(); }

    void Recompute() override;
};

class PmiDatumTargetBuilder : public Annot::DatumTargetBuilder {
    OM_CLASS(PmiDatumTargetBuilder, Annot::DatumTargetBuilder)
public:
    PART(SELECT_OBJECT, RegionSelection);

    PmiDatumTargetBuilder() { m_RegionSelection = OM::NewObject<SELECT_OBJECT>(); }

    // Those of the picked region, as far as it has them.
    Annot::TargetSizes GetSizes() const override;

protected:
    Annot::DatumTargetValues AskValues() const override;
    Annot::AnnotationKind AskKind(const Annot::GlueBuilderData& data) const override;
};

// Whether a region can be the area of targets of this type.
bool TakesRegion(int targetType);

// The type of a target whose area is this region; none for anything else.
std::optional<Annot::DatumTargetType> AskTargetTypeOfRegion(Tag region);

}
