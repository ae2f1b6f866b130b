#pragma once

#include <span>
#include <vector>

#include "host/geometry/shapes.h"

// Where planes pass through bodies and curves. Each body may be an occurrence.

namespace Quor::Headless {

// All that lies behind a plane, whose normal is one long and points out of it.
struct HalfSpace {
    Math::Vector3 normal;
    double height;  // Of the plane, from the origin

    // Negative inside.
    double GetDistance(const Math::Point3& place) const { return Dot(ToVector(place), normal) - height; }
};

// From where to where something extends along a direction.
struct Reach {
    double low, high;

    // To both sides of the place.
    bool Spans(double place) const;
};

// Along a direction that is one long. Without faces, from 0 to 0.
Reach ReachOf(const Shape& shape, const Math::Vector3& direction);
Reach ReachOf(const std::vector<Tag>& bodies, const Math::Vector3& direction);

BOX3_box BoxAround(const std::vector<Tag>& bodies);

// Inside its material, not on its faces.
bool IsInside(const Math::Point3& place, Tag body);

// The curves in which the plane passes through the body; none where it only touches.
std::vector<Shape> Intersect(Tag body, const HalfSpace& plane);

// The borders of the faces of the body that lie in the plane.
std::vector<Shape> FindCoplanarBorders(Tag body, const HalfSpace& plane);

// Of a point or curve; the planes themselves count as inside.
bool LiesWithin(const Shape& curve, std::span<const HalfSpace> sides);

// The pieces of points and curves that lie within all the sides.
std::vector<Shape> Trim(std::vector<Shape> curves, std::span<const HalfSpace> sides);

}
