#include "host/geometry/face_evaluation.h"

#include <algorithm>
#include <cmath>
#include <numbers>

#include "host/geometry/shapes.h"

namespace Quor::Headless {

using namespace Math;

namespace {

constexpr double fullTurn = 2 * std::numbers::pi;

double AngleOf(const Shape& cylinder, const Vector3& fromAxis)
{
    const double angle = std::atan2(Dot(fromAxis, Row(cylinder.matrix, 1)), Dot(fromAxis, Row(cylinder.matrix, 0)));
    return angle < 0 ? angle + fullTurn : angle;
}

FaceParameters OnCylinder(const Shape& cylinder, const Point3& point)
{
    const Vector3 axis = cylinder.end - cylinder.start, fromFoot = point - cylinder.start;
    return { AngleOf(cylinder, fromFoot) / fullTurn, Dot(fromFoot, axis) / Dot(axis, axis) };
}

FaceParameters OnPlane(const Shape& plane, const Point3& point)
{
    const Vector3 seen = plane.matrix * (point - plane.centre);
    return { (seen.x / plane.radius + 1) / 2, (seen.y / plane.secondRadius + 1) / 2 };
}

double DistanceFromMiddle(const FaceParameters& place) { return std::hypot(2 * place.u - 1, 2 * place.v - 1); }

bool IsInside(const Shape& face, const FaceParameters& place)
{
    if (face.kind == ShapeKind::Disc)
        return DistanceFromMiddle(place) <= 1;
    return place.u >= 0 && place.u <= 1 && place.v >= 0 && place.v <= 1;
}

// The side of a cylinder that the viewer sees.
std::optional<FaceParameters> PierceCylinder(const Shape& cylinder, const Point3& linePoint, const Vector3& direction)
{
    const Vector3 axis = Row(cylinder.matrix, 2);
    const auto across = [&](const Vector3& v) { return v - axis * Dot(v, axis); };
    const Vector3 along = across(direction), fromAxis = across(linePoint - cylinder.start);
    const double a = Dot(along, along), b = Dot(along, fromAxis);
    const double root = b * b - a * (Dot(fromAxis, fromAxis) - cylinder.radius * cylinder.radius);
    if (a < 1e-20 || root < 0)
        return std::nullopt;
    for (double side : { 1.0, -1.0 }) {
        const FaceParameters place = OnCylinder(cylinder, linePoint + direction * ((side * std::sqrt(root) - b) / a));
        if (IsInside(cylinder, place))
            return place;
    }
    return std::nullopt;
}

}

bool IsFace(const Shape& shape)
{
    return shape.kind == ShapeKind::Plane || shape.kind == ShapeKind::Disc || shape.kind == ShapeKind::Cylinder;
}

Point3 PointOnFace(const Shape& face, const FaceParameters& place)
{
    const Vector3 x = Row(face.matrix, 0) * face.radius, y = Row(face.matrix, 1) * face.secondRadius;
    if (face.kind != ShapeKind::Cylinder)
        return face.centre + x * (2 * place.u - 1) + y * (2 * place.v - 1);
    const double angle = fullTurn * place.u;
    return face.start + (face.end - face.start) * place.v + x * std::cos(angle) + y * std::sin(angle);
}

std::optional<FaceParameters> PierceFace(const Shape& face, const Point3& linePoint, const Vector3& direction)
{
    if (face.kind == ShapeKind::Cylinder)
        return PierceCylinder(face, linePoint, direction);
    if (!IsFace(face))
        return std::nullopt;
    Point3 hit;
    if (h635(linePoint, direction, face.centre, Row(face.matrix, 2), hit) != 2)
        return std::nullopt;
    const FaceParameters place = OnPlane(face, hit);
    return IsInside(face, place) ? std::optional(place) : std::nullopt;
}

FaceParameters ClosestOnFace(const Shape& face, const Point3& point)
{
    if (face.kind == ShapeKind::Cylinder) {
        const FaceParameters place = OnCylinder(face, point);
        return { place.u, std::clamp(place.v, 0.0, 1.0) };
    }
    const FaceParameters place = OnPlane(face, point);
    if (face.kind == ShapeKind::Plane)
        return { std::clamp(place.u, 0.0, 1.0), std::clamp(place.v, 0.0, 1.0) };
    const double shrink = 1 / std::max(1.0, DistanceFromMiddle(place));
    return { 0.5 + (place.u - 0.5) * shrink, 0.5 + (place.v - 0.5) * shrink };
}

}
