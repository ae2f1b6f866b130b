/*
 * Gives lines, ellipses and polylines a common parameter and answers questions by it: points,
 * derivatives, lengths, closest places and intersections. The parameter runs from 0 to 1 on a
 * line, over the angle on an ellipse and over the length on a polyline. The functions that take an
 * evaluator wrap it in a CurveWrapper, which reads the shape from the object again.
 * FindIntersection builds on the others: it starts from the closest places and goes on with points
 * and derivatives.
 */
#include "host/geometry/curve_evaluation.h"

#include <algorithm>
#include <cmath>

#include "host/geometry/shapes.h"

namespace Quor {

using namespace Math;
using Headless::Shape;
using Headless::ShapeKind;

namespace {

double PolylineLength(const std::vector<Point3>& points)
{
    double length = 0;
    for (std::size_t i = 1; i < points.size(); i++)
        length += Distance(points[i - 1], points[i]);
    return length;
}

// A stretch of a polyline, and where along its length it begins.
struct Segment {
    // The vector spans the whole stretch; it is not one long.
    Point3 from;
    Vector3 along;
    double start, length;
};

// Needs at least one point. A parameter at a corner belongs to the stretch after it: with lengths
// 3 and 4, 3 gives the second, which starts at 3. Beyond the end the last stretch is returned,
// before the start the first.
Segment SegmentAt(const std::vector<Point3>& points, double parameter)
{
    Segment segment { points.front(), {}, 0, 0 };
    for (std::size_t i = 1; i < points.size(); i++) {
        const Vector3 along = points[i] - points[i - 1];
        const double start = segment.start + segment.length;
        segment = { points[i - 1], along, start, Length(along) };
        if (parameter < start + segment.length)
            break;
    }
    return segment;
}

// What a view sees of a direction.
Vector3 AsSeen(const Vector3& v, const Matrix3* view) { return view ? v - Row(*view, 2) * Dot(v, Row(*view, 2)) : v; }

// Fraction of the way along a vector at which the foot of the point's perpendicular lies, held to its ends.
double FootOn(const Vector3& along, const Vector3& toPoint)
{
    // A line seen end on has no length in the view, and its start is taken. For (4, 0, 0) and a
    // point at (1, 3, 0) the fraction is 4 / 16 = 0.25.
    const double square = Dot(along, along);
    return square > roundingError * roundingError ? std::clamp(Dot(along, toPoint) / square, 0.0, 1.0) : 0;
}

double ClosestOnPolyline(const std::vector<Point3>& points, const Point3& point, const Matrix3* view)
{
    double best = HUGE_VAL, parameter = 0, start = 0;
    for (std::size_t i = 1; i < points.size(); i++) {
        const Vector3 along = points[i] - points[i - 1];
        const Vector3 seen = AsSeen(along, view), toPoint = AsSeen(point - points[i - 1], view);
        const double fraction = FootOn(seen, toPoint);
        // Distances are compared as the view sees them, but the parameter counts true length. The
        // fraction holds for both, since a projection keeps proportions along a line.
        const double length = Length(along), distance = Length(toPoint - seen * fraction);
        if (distance < best) {
            best = distance;
            parameter = start + fraction * length;
        }
        start += length;
    }
    return parameter;
}

// The best of some points along the arc, then Newton's method between its neighbours.
double ClosestOnEllipse(const Shape& arc, const Point3& point, const Matrix3* view)
{
    // Seen at a slant, x and y need not be at right angles any more, but centre + x cos + y sin
    // still describes the curve.
    const Vector3 x = AsSeen(Row(arc.matrix, 0) * arc.radius, view);
    const Vector3 y = AsSeen(Row(arc.matrix, 1) * arc.secondRadius, view);
    const Vector3 toCentre = AsSeen(arc.centre - point, view);

    constexpr int steps = 32;
    // A single start could lead to a place that is closest only among its neighbours. On a full
    // circle the samples are 11.25 degrees apart.
    const double step = (arc.endAngle - arc.startAngle) / steps;
    double best = HUGE_VAL, nearest = arc.startAngle;
    for (int i = 0; i <= steps; i++) {
        const double angle = arc.startAngle + i * step;
        const double distance = Length(toCentre + x * std::cos(angle) + y * std::sin(angle));
        if (distance < best) {
            best = distance;
            nearest = angle;
        }
    }

    // Newton's steps are held between the neighbouring samples and within the arc, so they can't
    // run off to another minimum or past an end.
    const double low = std::max(arc.startAngle, nearest - step), high = std::min(arc.endAngle, nearest + step);
    for (int i = 0; i < 8; i++) {
        const Vector3 fromCentre = x * std::cos(nearest) + y * std::sin(nearest);
        const Vector3 tangent = y * std::cos(nearest) - x * std::sin(nearest);
        const Vector3 difference = toCentre + fromCentre;
        // The second derivative of half the squared distance; the product of difference and
        // tangent is the first. Where it isn't positive a step could lead away from the minimum,
        // so the angle found so far stays. Seen from the centre of a circle it is about 0, as
        // every place is equally near.
        const double curvature = Dot(tangent, tangent) - Dot(difference, fromCentre);
        if (curvature <= 0)
            break;
        nearest = std::clamp(nearest - Dot(difference, tangent) / curvature, low, high);
    }
    return nearest;
}

double EllipseLength(const Shape& arc)
{
    const double sweep = arc.endAngle - arc.startAngle;
    // A circle has an exact length; that of another ellipse has no simple formula and is summed
    // up.
    if (arc.radius == arc.secondRadius)
        return arc.radius * sweep;
    // Must be even, as the rule takes the steps in pairs: the weights run 1, 4, 2, 4 and so on to
    // 4, 1.
    constexpr int steps = 128;
    double length = 0;  // Simpson's rule
    for (int i = 0; i <= steps; i++) {
        const double angle = arc.startAngle + sweep * i / steps;
        const double weight = i == 0 || i == steps ? 1 : i % 2 ? 4 : 2;
        length += weight * std::hypot(arc.radius * std::sin(angle), arc.secondRadius * std::cos(angle));
    }
    return length * sweep / (3 * steps);
}

EVC_evaluator_s Evaluate(Tag curve, const Shape& shape)
{
    switch (shape.kind) {
    case ShapeKind::Line: return { curve, 0, 1 };
    case ShapeKind::Ellipse: return { curve, shape.startAngle, shape.endAngle };
    case ShapeKind::Polyline: return { curve, 0, PolylineLength(shape.points) };
    // An evaluator without a curve, by which callers see that the object can't be evaluated.
    default: return {};
    }
}

}

EVC_evaluator_s EVC_initialize(Tag curve) { return Evaluate(curve, Headless::ShapeOf(curve)); }

bool EVC_project_point(const EVC_evaluator_s& curve, const Point3& point, double& parameter)
{
    // The parameter stays as it was in this case.
    if (!curve.curve)
        return false;
    parameter = Geometry::CurveWrapper(curve).FindClosest(point);
    return true;
}

double EVC_normalize_parameter(const EVC_evaluator_s& curve, double parameter)
{
    return Geometry::CurveWrapper(curve).ToFraction(parameter);
}

namespace Geometry {

CurveWrapper::CurveWrapper(const EVC_evaluator_s& curve)
    : m_shape(Headless::ShapeOf(curve.curve)), m_t0(curve.t0), m_t1(curve.t1)
{}

CurveWrapper::CurveWrapper(const Shape& shape) : m_shape(shape)
{
    // Only the range is used, so no tag is needed.
    const EVC_evaluator_s range = Evaluate(NULL_TAG, shape);
    m_t0 = range.t0;
    m_t1 = range.t1;
}

double CurveWrapper::GetLength() const
{
    // Of the whole shape, whatever the range.
    switch (m_shape.kind) {
    case ShapeKind::Line: return Distance(m_shape.start, m_shape.end);
    case ShapeKind::Ellipse: return EllipseLength(m_shape);
    case ShapeKind::Polyline: return PolylineLength(m_shape.points);
    default: return 0;
    }
}

double CurveWrapper::FindClosest(const Point3& point, const Matrix3* view) const
{
    switch (m_shape.kind) {
    // The fraction is the parameter itself, as a line runs from 0 to 1.
    case ShapeKind::Line: return FootOn(AsSeen(m_shape.end - m_shape.start, view), AsSeen(point - m_shape.start, view));
    case ShapeKind::Ellipse: return ClosestOnEllipse(m_shape, point, view);
    case ShapeKind::Polyline: return ClosestOnPolyline(m_shape.points, point, view);
    default: return m_t0;
    }
}

Point3 CurveWrapper::GetPoint(double parameter) const
{
    switch (m_shape.kind) {
    case ShapeKind::Line: return m_shape.start + (m_shape.end - m_shape.start) * parameter;
    case ShapeKind::Ellipse:
        return m_shape.centre + Row(m_shape.matrix, 0) * (m_shape.radius * std::cos(parameter))
            + Row(m_shape.matrix, 1) * (m_shape.secondRadius * std::sin(parameter));
    case ShapeKind::Polyline: {
        const Segment segment = SegmentAt(m_shape.points, parameter);
        // The derivative is one long here, so it is multiplied by the length gone since the start
        // of the stretch. Nothing holds the parameter to the range: past an end the last stretch
        // goes on straight.
        return segment.from + GetDerivative(parameter) * (parameter - segment.start);
    }
    default: return m_shape.centre;
    }
}

double CurveWrapper::ToParameter(double fraction) const { return std::lerp(m_t0, m_t1, fraction); }

// A range without extent gives 0 instead of a division by zero.
double CurveWrapper::ToFraction(double parameter) const { return m_t1 > m_t0 ? (parameter - m_t0) / (m_t1 - m_t0) : 0; }

Vector3 CurveWrapper::GetDerivative(double parameter) const
{
    switch (m_shape.kind) {
    case ShapeKind::Line: return m_shape.end - m_shape.start;
    case ShapeKind::Ellipse:
        return Row(m_shape.matrix, 1) * (m_shape.secondRadius * std::cos(parameter))
            - Row(m_shape.matrix, 0) * (m_shape.radius * std::sin(parameter));
    case ShapeKind::Polyline: {
        const Segment segment = SegmentAt(m_shape.points, parameter);
        // One long, because the parameter is a length; zero on a stretch that has no length.
        return segment.length > roundingError ? segment.along * (1 / segment.length) : Vector3();
    }
    default: return {};
    }
}

Vector3 CurveWrapper::GetTangent(double parameter) const
{
    Vector3 tangent = GetDerivative(parameter);
    // Zero where the curve has no direction.
    return VEC3_unitize(tangent) > roundingError ? tangent : Vector3();
}

bool CurveWrapper::FindIntersection(const CurveWrapper& other, const Point3& near, Point3& intersection) const
{
    // Where the curves cross more than once, the place given decides where the search starts.
    double t = FindClosest(near), s = other.FindClosest(near);
    for (int i = 0; i < 16; i++) {
        // Both curves as lines: the parameters at which these come closest to each other.
        const Vector3 u = GetDerivative(t), v = other.GetDerivative(s), gap = other.GetPoint(s) - GetPoint(t);
        const double uu = Dot(u, u), uv = Dot(u, v), vv = Dot(v, v), area = uu * vv - uv * uv;
        // The area over uu * vv is the squared sine of the angle between the curves, so the test
        // doesn't depend on their lengths. It also catches a derivative of zero. The intersection
        // is not written then.
        if (area <= roundingError * uu * vv)
            return false;
        // Held to the ranges, so lines that would cross only beyond their ends stop at an end and
        // fail the test below. For u (1, 0, 0), v (0, 1, 0) and gap (3, -2, 0), t grows by 3 and s
        // by 2.
        t = std::clamp(t + (Dot(gap, u) * vv - Dot(gap, v) * uv) / area, m_t0, m_t1);
        s = std::clamp(s + (Dot(gap, u) * uv - Dot(gap, v) * uu) / area, other.m_t0, other.m_t1);
    }
    // Written even if the curves turn out not to meet there, so the result must be looked at
    // first.
    intersection = GetPoint(t);
    return Coincide(intersection, other.GetPoint(s));
}

}

}
