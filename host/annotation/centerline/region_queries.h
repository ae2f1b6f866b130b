#pragma once

#include "host/annotation/core/annotation_object.h"
#include "host/automation/builder_values.h"

namespace Quor::Annot {

enum class RegionType { annular = 1, circular, cylindrical, rectangular, arbitrary };

// A region of a part or drawing. It follows the curves and points that bound it.
class BaseRegion : public ANNOT_annotation {
    OM_CLASS(BaseRegion, ANNOT_annotation)
public:
    VALUE(RegionType, RegionType);

    // Whether the object bounds a region.
    static bool IsBoundaryGeometry(Tag object);
};

}

namespace Quor::Annot::Boundary {

// The region that a curve bounds, 0 for none.
Tag GetRegionFromBoundaryCurve(Tag object);

}
