#pragma once

#include <optional>

#include "host/geometry/shapes.h"

// Curves that look like arcs from some side, whatever they are. Each question may be asked of an occurrence too.

namespace Quor::Headless {

// The arc that a curve seems to be along the third of the axes, at the height of its start.
std::optional<Shape> FindSeenArc(const Shape& curve, const Math::Matrix3& axes, double tolerance);

}

namespace Quor {

// An ellipse that is no circle.
bool CONSTRAINT_is_elliptical(Tag object);

enum PX_curve_type_t { PX_no_curve = 0, PX_line = 3001, PX_circle = 3002, PX_ellipse = 3003, PX_spline = 3004 };

// Of an edge.
PX_curve_type_t PX_curve_ask_type(Tag edge);

// Of the arc that the curve seems to be along the third of the axes; an ellipse that seems none has its larger radius.
// False for other objects.
bool CONSTRAINT_calc_proj_arc_center_radius(Tag curve, const Math::Matrix3& axes, Math::Point3& centre, double& radius);

}
