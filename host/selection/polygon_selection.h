#pragma once

#include <vector>

#include "host/math/points_and_matrices.h"
#include "host/selection/type_filters.h"

namespace Quor {

// The curves and edges of a view that pass the filter and lie in a polygon, or reach into it. Its corners are device
// positions, the first one again at the end.
std::vector<Tag> DoPolygonSelection(const SEL_filter_s& filter, Tag view, const std::vector<Math::Point3>& polygon);

}
