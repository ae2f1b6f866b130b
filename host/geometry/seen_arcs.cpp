/*
 * Finds out which curves look like circular arcs from a given side, and what kind of curve an
 * object shows. FindSeenArc flattens points of the curve onto the first two axes, lays a circle
 * through three of them and accepts it when all lie on it within the tolerance. The functions that
 * take tags look up a shape first.
 */
#include "host/geometry/seen_arcs.h"

#include <algorithm>

#include "host/drawing/view_curves.h"
#include "host/geometry/curve_evaluation.h"

namespace Quor {

using namespace Math;
using Headless::Shape;
using Headless::ShapeKind;

namespace {

// Three points lie on a circle whatever curve they are from.
constexpr std::size_t fewestPoints = 4;

std::vector<Point3> FindPointsOn(const Shape& curve)
{
    if (curve.kind != ShapeKind::Ellipse)
        return curve.points;
    constexpr int steps = 12;
    const Geometry::CurveWrapper ellipse(curve);
    std::vector<Point3> points;
    for (int i = 0; i <= steps; i++)
        points.push_back(ellipse.GetPoint(ellipse.ToParameter(static_cast<double>(i) / steps)));
    return points;
}

// Of the circle through three points of the xy plane; none when they lie in one line.
std::optional<Vector3> FindCentre(const Vector3& a, const Vector3& b, const Vector3& c)
{
    // With (0, 0), (2, 0) and (0, 2) the normal is 4 long and the offset from a is (32, 32) / 32,
    // so the centre is (1, 1).
    const Vector3 u = b - a, v = c - a, normal = Cross(u, v);
    if (Length(normal) <= EQ_ask_number_tolerance())
        return std::nullopt;
    return a + Cross(v * Dot(u, u) - u * Dot(v, v), normal) * (0.5 / Dot(normal, normal));
}

}

std::optional<Shape> Headless::FindSeenArc(const Shape& curve, const Matrix3& axes, double tolerance)
{
    const std::vector<Point3> points = FindPointsOn(curve);
    if (points.size() < fewestPoints)
        return std::nullopt;
    std::vector<Vector3> seen;
    for (const Point3& point : points)
        seen.push_back({ Dot(Row(axes, 0), ToVector(point)), Dot(Row(axes, 1), ToVector(point)), 0 });
    // Not the first and last, which coincide on a closed curve: 13 points give 0, 4 and 8.
    const std::optional<Vector3> centre = FindCentre(seen[0], seen[seen.size() / 3], seen[2 * seen.size() / 3]);
    if (!centre)
        return std::nullopt;
    const double radius = Length(seen[0] - *centre);
    if (std::ranges::any_of(seen, [&](const Vector3& p) { return std::abs(Length(p - *centre) - radius) > tolerance; }))
        return std::nullopt;

    // Summing the signed angles between neighbours lets the sweep pass half a turn, which a single
    // atan2 can't.
    double sweep = 0;
    for (std::size_t i = 1; i < seen.size(); i++) {
        const Vector3 from = seen[i - 1] - *centre, to = seen[i] - *centre;
        sweep += std::atan2(Cross(from, to).z, Dot(from, to));
    }
    // Angles grow counter-clockwise, so a clockwise curve is described from its last point.
    const Vector3 start = (sweep > 0 ? seen.front() : seen.back()) - *centre;
    const double startAngle = std::atan2(start.y, start.x);
    // Both flattened points have z 0, so turning their difference back keeps the centre at the
    // height of the first point.
    return Shape { .kind = ShapeKind::Ellipse,
        .centre = points[0] + Transposed(axes) * (*centre - seen[0]),
        .matrix = axes,
        .radius = radius,
        .secondRadius = radius,
        .startAngle = startAngle,
        .endAngle = startAngle + std::abs(sweep) };
}

bool CONSTRAINT_is_elliptical(Tag object)
{
    const Shape shape = Headless::ShownShapeOf(object);
    return shape.kind == ShapeKind::Ellipse && shape.radius != shape.secondRadius;
}

PX_curve_type_t PX_curve_ask_type(Tag edge)
{
    switch (Headless::ShownShapeOf(edge).kind) {
    case ShapeKind::Line: return PX_line;
    case ShapeKind::Ellipse: return CONSTRAINT_is_elliptical(edge) ? PX_ellipse : PX_circle;
    case ShapeKind::Polyline: return PX_spline;
    default: return PX_no_curve;
    }
}

// Centre and radius are written even when the result is false; without a seen arc they come from
// the shape itself.
bool CONSTRAINT_calc_proj_arc_center_radius(Tag curve, const Matrix3& axes, Point3& centre, double& radius)
{
    const Shape shape = Drawing::FindShapeMeant(curve);
    const Shape arc = Headless::FindSeenArc(shape, axes, EQ_ask_length_tolerance()).value_or(shape);
    centre = arc.centre;
    radius = std::max(arc.radius, arc.secondRadius);
    return arc.kind == ShapeKind::Ellipse;
}

}
