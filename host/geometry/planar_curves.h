#pragma once

#include <cmath>
#include <optional>
#include <vector>

#include "host/geometry/shapes.h"

// Curves as a view sees them: flat, and cut into strokes that are easy to reason about.

namespace Quor::Planar {

// Places that lie closer together are one place.
constexpr double resolution = 1e-7;

// A place or a direction.
struct Point {
    double x = 0, y = 0;
};

constexpr Point operator+(Point a, Point b) { return { a.x + b.x, a.y + b.y }; }
constexpr Point operator-(Point a, Point b) { return { a.x - b.x, a.y - b.y }; }
constexpr Point operator*(Point a, double factor) { return { a.x * factor, a.y * factor }; }
constexpr double Dot(Point a, Point b) { return a.x * b.x + a.y * b.y; }
constexpr double Cross(Point a, Point b) { return a.x * b.y - a.y * b.x; }
inline double Length(Point a) { return std::sqrt(Dot(a, a)); }
inline double Distance(Point a, Point b) { return Length(a - b); }

// Empty at first.
struct Box {
    Point low { HUGE_VAL, HUGE_VAL }, high { -HUGE_VAL, -HUGE_VAL };

    static Box Around(Point a, Point b) { return Box { a, a }.With({ b, b }); }

    Box With(const Box& other) const
    {
        return { { std::min(low.x, other.low.x), std::min(low.y, other.low.y) },
            { std::max(high.x, other.high.x), std::max(high.y, other.high.y) } };
    }
    Box Within(const Box& other) const
    {
        return { { std::max(low.x, other.low.x), std::max(low.y, other.low.y) },
            { std::min(high.x, other.high.x), std::min(high.y, other.high.y) } };
    }
    Box Widened(double by) const { return { low - Point { by, by }, high + Point { by, by } }; }

    bool Meets(const Box& other) const
    {
        return low.x <= other.high.x && other.low.x <= high.x && low.y <= other.high.y && other.low.y <= high.y;
    }
    bool Holds(const Box& other) const
    {
        return low.x <= other.low.x && other.high.x <= high.x && low.y <= other.low.y && other.high.y <= high.y;
    }
    bool Holds(Point point) const { return Holds({ point, point }); }
};

// A straight stretch of a curve, or a stretch of an ellipse that turns back neither in x nor in y. So its ends span its
// box, and a level line crosses it once at most.
struct Stroke {
    // Straight: origin + t u. Round: origin + u cos t + v sin t, counter-clockwise, with v at a right angle to u.
    Point origin {}, u {}, v {};
    double from = 0, to = 1;
    Point start {}, end {};
    bool isRound = false;

    // Whether the curve itself starts or ends here.
    bool startsCurve = false, endsCurve = false;
    Tag curve = NULL_TAG;

    static Stroke Between(Point start, Point end, Tag curve = NULL_TAG);

    Point At(double t) const;
    Point Derivative(double t) const;
    Box GetBox() const { return Box::Around(start, end); }
    Stroke Trimmed(double newFrom, double newTo) const;

    // Parameter of the closest point.
    double FindClosest(Point point) const;

    // Where it has a height between those of its ends.
    double XAt(double y) const;

    // What it adds to the area of a loop that runs along it, counter-clockwise positive.
    double GetSweptArea() const;
};

// A place on each of two strokes.
struct Encounter {
    double first, second, distance;
};

// Adds where two strokes cross or touch, and where they come within the tolerance: with the end of a curve, or in
// passing.
void FindEncounters(const Stroke& first, const Stroke& second, double tolerance, std::vector<Encounter>& encounters);

// Cuts off what lies outside the box; false when nothing is left. A round stroke stays whole.
bool Clip(Stroke& stroke, const Box& box);

// A stroke as a loop runs along it.
struct Step {
    Stroke stroke;
    bool isReversed = false;

    Point GetStart() const { return isReversed ? stroke.end : stroke.start; }
    Point GetEnd() const { return isReversed ? stroke.start : stroke.end; }
};

// The plane on which curves are made flat, along its normal.
struct Frame {
    Math::Matrix3 axes {};
    double depth = 0;  // Along the normal

    static Frame OfView(Tag view);

    // The plane in which the curves lie, as far as they do.
    static Frame OfCurves(const std::vector<Tag>& curves);

    Point Flatten(const Math::Point3& point) const;
    Box Flatten(const BOX3_box& box) const;

    // Adds the strokes of a line, ellipse or spline, in no particular direction. Other shapes have none.
    void Flatten(const Headless::Shape& shape, Tag curve, std::vector<Stroke>& strokes) const;
    std::vector<Stroke> Flatten(const std::vector<Tag>& curves) const;

    Math::Point3 Lift(Point point) const;

    // One line, arc or spline along steps that follow each other on one curve.
    Headless::Shape Lift(const Step* first, const Step* last) const;

    // A curve made flat; none for a line that is seen end-on.
    std::optional<Headless::Shape> Project(const Headless::Shape& curve) const;
};

}
