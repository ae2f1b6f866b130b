#include "host/annotation/core/spline_arcs.h"

#include "host/display/views.h"
#include "host/drawing/view_curves.h"
#include "host/geometry/seen_arcs.h"

namespace Quor {

ANN_SPLARC_curve_type_t ANN_SPLARC_ask_curve_type(Tag object)
{
    const Headless::Shape shape = Drawing::FindShapeMeant(object);
    if (shape.kind == Headless::ShapeKind::Ellipse)
        return shape.radius == shape.secondRadius ? ANN_SPLARC_arc : ANN_SPLARC_possible_arc;
    return shape.kind == Headless::ShapeKind::Polyline ? ANN_SPLARC_possible_arc : ANN_SPLARC_no_arc;
}

Math::Matrix3 ANN_ask_arc_projection_matrix(Tag view)
{
    Math::Matrix3 axes;
    VIEW_ask_matrix(view, axes);
    return axes;
}

bool ANN_SPLARC_is_object_a_valid_arc(Tag object, Tag view)
{
    return Headless::FindSeenArc(
        Drawing::FindShapeMeant(object), ANN_ask_arc_projection_matrix(view), EQ_ask_length_tolerance())
        .has_value();
}

}
