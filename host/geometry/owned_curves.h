#pragma once

#include <vector>

#include "host/geometry/shapes.h"

namespace Quor::Headless {

// Makes the curves that an object owns take these shapes; they stay the same objects, for what points at them. With a
// view, new ones are shown there only.
void SetOwnedCurves(
    OM::OwnedArrayField<GeometricEntity>& curves, const std::vector<Shape>& shapes, Tag part, Tag view = NULL_TAG);

}
