#pragma once

#include "host/annotation/core/annotation_object.h"
#include "host/automation/builder_values.h"
#include "host/geometry/shapes.h"

namespace Quor::Annot {

enum class RegionType { annular = 1, circular, cylindrical, rectangular, arbitrary };

// A region of a part or drawing.
class BaseRegion : public ANNOT_annotation {
    OM_CLASS(BaseRegion, ANNOT_annotation)
public:
    VALUE(RegionType, RegionType);

    // Its own curves, not those that it was made from.
    OM::OwnedArrayField<Headless::GeometricEntity> boundary { this };

    // Each also of an occurrence.
    static bool IsRegion(Tag object);
    static bool IsBoundaryGeometry(Tag object);
};

}

namespace Quor::Annot::Boundary {

// The region that a curve bounds, 0 for none.
Tag GetRegionFromBoundaryCurve(Tag object);

}
