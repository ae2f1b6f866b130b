#pragma once

#include "host/math/points_and_matrices.h"

namespace Quor::Headless {

// A rectangle in the plane of a view, through the whole depth of the model.
struct ViewWindow {
    Math::Matrix3 view;
    Math::Point2 low, high;  // Along the x and y direction of the view
};

// The square around a point as the view sees it.
ViewWindow WindowAround(const Math::Matrix3& view, const Math::Point3& point, double halfWidth);

}
