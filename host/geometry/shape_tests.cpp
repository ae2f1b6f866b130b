#include "host/geometry/shape_tests.h"

#include "host/geometry/shapes.h"

namespace Quor {

using Headless::Shape;
using Headless::ShapeKind;

bool CONSTRAINT_is_elliptical(Tag object)
{
    const Shape& shape = Headless::ShapeOf(object);
    return shape.kind == ShapeKind::Ellipse && shape.radius != shape.secondRadius;
}

bool CONSTRAINT_ask_circle_data(Tag object, Math::Point3& centre, double& radius)
{
    const Shape& shape = Headless::ShapeOf(object);
    if (shape.kind != ShapeKind::Ellipse || shape.radius != shape.secondRadius)
        return false;
    centre = shape.centre;
    radius = shape.radius;
    return true;
}

}
