/*
 * Converts between points in space and a pair of parameters on a face, and finds where a line of
 * sight meets a face. Both parameters run from 0 to 1 over the face: across the width and height
 * of flat faces, as fractions of a turn around round ones, and from start to end along a cylinder.
 * ClosestOnFace and PointOnFace are the two directions of this mapping, and PierceFace returns the
 * same kind of parameters. The direction of a line points towards the viewer.
 */
#include "host/geometry/face_evaluation.h"

#include <algorithm>
#include <cmath>

#include "host/geometry/shapes.h"
#include "host/math/angles.h"

namespace Quor::Headless {

using namespace Math;

namespace {

// The arctangent gives -90 degrees for a point at three quarters of a turn, and adding a full turn
// makes that 270. Any part along the axis drops out, so the vector need not be square to it.
double AngleOf(const Shape& cylinder, const Vector3& fromAxis)
{
    const double angle = std::atan2(Dot(fromAxis, Row(cylinder.matrix, 1)), Dot(fromAxis, Row(cylinder.matrix, 0)));
    return angle < 0 ? angle + fullTurn : angle;
}

// The second parameter is not limited: on a cylinder of length 10, a point at height 15 gives 150
// / 100 = 1.5. Callers clamp it or test it with IsInside.
FaceParameters OnCylinder(const Shape& cylinder, const Point3& point)
{
    const Vector3 axis = cylinder.end - cylinder.start, fromFoot = point - cylinder.start;
    return { AngleOf(cylinder, fromFoot) / fullTurn, Dot(fromFoot, axis) / Dot(axis, axis) };
}

FaceParameters OnPlane(const Shape& plane, const Point3& point)
{
    const Vector3 seen = plane.matrix * (point - plane.centre);
    // The radii are half the width and height. With a radius of 10, x = 5 gives (0.5 + 1) / 2 =
    // 0.75.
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
    // Seen along the axis this is a line meeting a circle, a quadratic in the distance along the
    // direction. With radius 5 and a line that passes the axis at 3, a is 1, b is 0 and root is 25
    // - 9 = 16, so the hits lie at 4 and -4.
    const double a = Dot(along, along), b = Dot(along, fromAxis);
    const double root = b * b - a * (Dot(fromAxis, fromAxis) - cylinder.radius * cylinder.radius);
    // A line parallel to the axis has no part across it and would divide by zero below. A negative
    // root means that the line misses.
    if (a < 1e-20 || root < 0)
        return std::nullopt;
    // The larger solution is nearer to the viewer. When it lies beyond an end of the cylinder, the
    // line may still enter there and meet the far wall from inside.
    for (double side : { 1.0, -1.0 }) {
        const FaceParameters place = OnCylinder(cylinder, linePoint + direction * ((side * std::sqrt(root) - b) / a));
        if (IsInside(cylinder, place))
            return place;
    }
    return std::nullopt;
}

// A sphere is a tube around a ring without radius.
bool IsTube(const Shape& face) { return face.kind == ShapeKind::Sphere || face.kind == ShapeKind::Torus; }
// A torus keeps the radius of its tube in the second field, a sphere in the first. Code for both
// kinds has to ask these two functions.
double RingRadius(const Shape& tube) { return tube.kind == ShapeKind::Torus ? tube.radius : 0; }
double TubeRadius(const Shape& tube) { return tube.kind == ShapeKind::Torus ? tube.secondRadius : tube.radius; }

FaceParameters OnTube(const Shape& tube, const Point3& point)
{
    const Vector3 seen = tube.matrix * (point - tube.centre);
    // The angle around the tube, measured from its outer side. With a ring of 10, a point at x =
    // 13 gives 0, and one at x = 7, in the hole, gives half a turn.
    const double around = std::atan2(seen.z, std::hypot(seen.x, seen.y) - RingRadius(tube));
    return { AngleOf(tube, point - tube.centre) / fullTurn, (around < 0 ? around + fullTurn : around) / fullTurn };
}

// Comes from the viewer in steps as long as the way to the face is free.
std::optional<FaceParameters> PierceTube(const Shape& tube, const Point3& linePoint, Vector3 direction)
{
    VEC3_unitize(direction);
    // Twice the outer size, so the walk starts clear of the face and ends as far behind the
    // centre.
    const double reach = 2 * (RingRadius(tube) + TubeRadius(tube));
    const Point3 start = linePoint + direction * (Dot(tube.centre - linePoint, direction) + reach);
    for (double way = 0; way < 2 * reach;) {
        const FaceParameters place = OnTube(tube, start - direction * way);
        // The distance to the nearest place on the face is a step that cannot jump over it. On a
        // sphere of radius 5, a line through the centre starts 10 away, steps 5 and has arrived.
        // The direction must have length 1 for this.
        const double free = Distance(PointOnFace(tube, place), start - direction * way);
        if (free <= EQ_ask_length_tolerance())
            return place;
        way += free;
    }
    return std::nullopt;
}

}

bool IsFace(const Shape& shape)
{
    return shape.kind == ShapeKind::Plane || shape.kind == ShapeKind::Disc || shape.kind == ShapeKind::Cylinder
        || IsTube(shape);
}

// Parameters outside 0 to 1 are accepted and continue the face. Discs and cylinders read the
// second radius too, so a shape of these kinds that leaves it at 0 would collapse.
Point3 PointOnFace(const Shape& face, const FaceParameters& place)
{
    if (IsTube(face)) {
        const double fromAxis = RingRadius(face) + TubeRadius(face) * std::cos(fullTurn * place.v);
        return face.centre
            + Transposed(face.matrix)
            * Vector3 { fromAxis * std::cos(fullTurn * place.u), fromAxis * std::sin(fullTurn * place.u),
                  TubeRadius(face) * std::sin(fullTurn * place.v) };
    }
    const Vector3 x = Row(face.matrix, 0) * face.radius, y = Row(face.matrix, 1) * face.secondRadius;
    if (face.kind != ShapeKind::Cylinder)
        return face.centre + x * (2 * place.u - 1) + y * (2 * place.v - 1);
    const double angle = fullTurn * place.u;
    return face.start + (face.end - face.start) * place.v + x * std::cos(angle) + y * std::sin(angle);
}

Vector3 NormalOfFace(const Shape& face, const FaceParameters& place)
{
    if (face.kind != ShapeKind::Cylinder && !IsTube(face))
        return Row(face.matrix, 2);
    // Without a rise the normal of a cylinder points straight away from its axis. On a sphere, v =
    // 0.25 is a rise of 90 degrees and gives the third axis.
    const double around = fullTurn * place.u, rise = IsTube(face) ? fullTurn * place.v : 0;
    return Transposed(face.matrix)
        * Vector3 { std::cos(rise) * std::cos(around), std::cos(rise) * std::sin(around), std::sin(rise) };
}

std::optional<FaceParameters> PierceFace(const Shape& face, const Point3& linePoint, const Vector3& direction)
{
    if (face.kind == ShapeKind::Cylinder)
        return PierceCylinder(face, linePoint, direction);
    if (IsTube(face))
        return PierceTube(face, linePoint, direction);
    // Only flat faces may go on to the plane test below.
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
    if (IsTube(face))
        return OnTube(face, point);
    if (face.kind == ShapeKind::Cylinder) {
        const FaceParameters place = OnCylinder(face, point);
        // The angle needs no limit, since a cylinder goes all the way around.
        return { place.u, std::clamp(place.v, 0.0, 1.0) };
    }
    const FaceParameters place = OnPlane(face, point);
    if (face.kind == ShapeKind::Plane)
        return { std::clamp(place.u, 0.0, 1.0), std::clamp(place.v, 0.0, 1.0) };
    // Outside the rim the place is pulled straight towards the middle: (1.5, 0.5) is at distance
    // 2, so it shrinks by half to (1, 0.5). The lower bound of 1 leaves places inside alone and
    // avoids a division by zero at the middle.
    const double shrink = 1 / std::max(1.0, DistanceFromMiddle(place));
    return { 0.5 + (place.u - 0.5) * shrink, 0.5 + (place.v - 0.5) * shrink };
}

}
