// The dimensions that measure around a centre: angles, arc lengths, radii and diameters.

#include "host/annotation/dimension/dimension_layout.h"
#include "host/geometry/curve_evaluation.h"
#include "host/math/angles.h"

namespace Quor::Annot {

using namespace Math;
using Geometry::CurveWrapper;
using Headless::Shape;
using Headless::ShapeKind;

namespace {

// From minus half a turn to half a turn; z is ignored.
double AngleOf(const Vector3& v) { return std::atan2(v.y, v.x); }
Vector3 DirectionAt(double angle) { return { std::cos(angle), std::sin(angle), 0 }; }

// From 0 up to a full turn.
double Wrap(double angle) { return angle - fullTurn * std::floor(angle / fullTurn); }

// An arc through the origin that turns left from one terminator's side to the other's, and on to a text beyond them.
Layout LayOutSweep(const Point3& centre, double start, double sweep, const std::array<Point3, 2>& terminators,
    bool startsAtSecond, const Placement& placement)
{
    // The arc runs through the text. The tolerance keeps the radius above zero, because the
    // overhang below is divided by it.
    const double radius = std::max(Distance(placement.origin, centre), EQ_ask_length_tolerance());
    Layout layout { .terminators = terminators, .areArrowsOut = AreArrowsOut(radius * sweep, placement) };
    for (int i = 0; i < 2; i++) {
        // The first terminator belongs to the start of the sweep, unless startsAtSecond swaps the
        // two.
        const bool isAtStart = (i == 1) == startsAtSecond;
        const Vector3 outwards = DirectionAt(isAtStart ? start : start + sweep);
        const Point3 tip = centre + outwards * radius;
        // Left of outwards is the way in which the angle grows. With arrows inside, the tail at
        // the start points that way and the tail at the end points back, so both lie on the arc;
        // arrows outside reverse both.
        layout.arrows.push_back({ tip, isAtStart != layout.areArrowsOut ? Left(outwards) : -Left(outwards) });
        if (!Coincide(terminators[i], tip))
            layout.extensionLines[i] = { terminators[i], tip };
    }

    // Measured from the start of the sweep, so that it can be compared with from and to.
    const double text = Wrap(AngleOf(placement.origin - centre) - start);
    // Two arrow lengths as an angle: an arrow of 3 at radius 10 gives 0.6 radians. Half of the
    // remaining turn is the limit, so that the two tails cannot overlap.
    const double overhang =
        layout.areArrowsOut ? std::min(2 * placement.arrowLength / radius, (fullTurn - sweep) / 2) : 0;
    double from = -overhang, to = sweep + overhang;
    // A text off the arc pulls the nearer end to itself. With a sweep of 90 degrees and no
    // overhang, a text at 120 moves the end to 120, while one at 300 moves the start to -60.
    if (text > to && text < fullTurn + from) {
        if (text - to < fullTurn + from - text)
            to = text;
        else
            from = text - fullTurn;
    }
    layout.dimensionLine = { .kind = ShapeKind::Ellipse,
        .centre = centre,
        .radius = radius,
        .secondRadius = radius,
        .startAngle = start + from,
        .endAngle = start + to };
    return layout;
}

// Towards the pick, or else towards the longer part of the line.
Vector3 FindLeg(const Figure& line, const Point3& vertex)
{
    const Vector3 along = line.GetDirection();
    if (line.isVector)
        return along;
    // A pick at the vertex, within the tolerance, tells no side; then the middle of the line
    // decides.
    double side = Dot(line.picked - vertex, along);
    if (std::abs(side) <= EQ_ask_length_tolerance())
        side = Dot(Middle(line.shape.start, line.shape.end) - vertex, along);
    return side < 0 ? -along : along;
}

// An extension line begins where the leg's line ends.
Point3 FindEndOfLeg(const Figure& line, const Point3& tip)
{
    const CurveWrapper curve(line.shape);
    // Where the tip already lies on the line, the closest point is the tip itself and LayOutSweep
    // leaves out the extension line.
    return line.isVector ? line.place : curve.GetPoint(curve.FindClosest(tip));
}

std::optional<Layout> LayOutAngle(const Subject& subject, bool isMajor, const Placement& placement)
{
    const std::optional<Corner> corner = FindCorner(subject);
    if (!corner)
        return std::nullopt;
    const auto& [vertex, legs] = *corner;
    // The absolute turn keeps this between 0 and half a turn, whichever leg comes first.
    const double minor = std::atan2(std::abs(Turn(legs[0], legs[1])), Dot(legs[0], legs[1]));
    const double sweep = isMajor ? fullTurn - minor : minor, radius = Distance(placement.origin, vertex);
    // A sweep turns left, so the minor angle starts at the leg that has the other on its left, and
    // the major angle at the other leg. Legs at 0 and 90 degrees give a minor angle from 0 to 90
    // and a major one from 90 to 360.
    const bool startsAtSecond = (Turn(legs[0], legs[1]) < 0) != isMajor;
    const std::array terminators { FindEndOfLeg(subject.First(), vertex + legs[0] * radius),
        FindEndOfLeg(subject.Second(), vertex + legs[1] * radius) };
    Layout layout = LayOutSweep(vertex, AngleOf(legs[startsAtSecond]), sweep, terminators, startsAtSecond, placement);
    layout.value = ToDegrees(sweep);
    return layout;
}

struct Circle {
    Point3 centre;
    double radius;
};

std::optional<Circle> CircleThrough(const Point3& a, const Point3& b, const Point3& c)
{
    const Vector3 u = a - b, v = c - b;
    // Points in a line have no circle, and their turn of zero would be the divisor below.
    if (AreParallel(UnitOr(u), UnitOr(v)))
        return std::nullopt;
    // The centre is equally far from all three points. For a (2, 0), b (0, 0) and c (0, 2) the
    // bracket gives (8, 8) and the divisor is 8, so the centre is (1, 1).
    const Vector3 toCentre = Left(u * Dot(v, v) - v * Dot(u, u)) * (1 / (2 * Turn(u, v)));
    return Circle { b + toCentre, Length(toCentre) };
}

// The circle that fits a curve at its pick, with the place where it touches: on a spline the nearest of its inner
// points.
std::optional<std::pair<Circle, Point3>> FindCurvature(const Figure& figure)
{
    std::array<Point3, 3> near;
    if (const std::vector<Point3>& points = figure.shape.points; !points.empty()) {
        // The end points are left out because the circle needs a neighbour on both sides of the
        // nearest point.
        const auto nearest = std::ranges::min_element(points.begin() + 1, points.end() - 1, {},
            [&](const Point3& point) { return Distance(point, figure.picked); });
        near = { nearest[-1], nearest[0], nearest[1] };
    } else {
        const CurveWrapper curve(figure.shape);
        // A curve without points is sampled at its closest parameter and 0.001 of a parameter to
        // each side.
        const double parameter = curve.FindClosest(figure.picked), step = 1e-3;
        near = { curve.GetPoint(parameter - step), curve.GetPoint(parameter), curve.GetPoint(parameter + step) };
    }
    const std::optional<Circle> circle = CircleThrough(near[0], near[1], near[2]);
    return circle ? std::optional(std::pair(*circle, near[1])) : std::nullopt;
}

bool IsOneCircle(const Subject& subject) { return subject.First().IsCircle() && !subject.hasSecond; }

// Of an ellipse, on the line from its centre through a point.
double AngleTowards(const Shape& ellipse, const Point3& point)
{
    // Gives the parameter of the ellipse, not the plain angle, hence the radii multiplied
    // crosswise. With radii 4 and 2 and the way (1, 1) it is atan2(4, 2), about 63.4 degrees,
    // whose point (1.79, 1.79) lies on that way.
    const Vector3 way = ellipse.matrix * (point - ellipse.centre);
    return AngleOf({ way.x * ellipse.secondRadius, way.y * ellipse.radius });
}

// The place of an arc on the line from its centre through a point; the nearest end where the arc has none.
Point3 FindOnArc(const Figure& arc, const Point3& towards)
{
    const Shape& shape = arc.shape;
    // Brings the angle to within one turn after the start, so that one comparison with the end is
    // enough. On an arc from 270 to 450 degrees, a way at 30 becomes 390 and lies on the arc.
    const double angle = shape.startAngle + Wrap(AngleTowards(shape, towards) - shape.startAngle);
    const CurveWrapper curve(shape);
    if (angle <= shape.endAngle)
        return curve.GetPoint(angle);
    return NearerOf(curve.GetPoint(shape.startAngle), curve.GetPoint(shape.endAngle), towards);
}

Layout PointAtArc(const Subject& subject, double size, const Placement& placement)
{
    const Figure& arc = subject.First();
    Layout layout = LayOutLeader(FindOnArc(arc, placement.origin), placement);
    // The size is in the scale of the figure, a radius or twice that; the leader itself sets no
    // value.
    layout.value = size / subject.scale;
    layout.angle = AngleOf(layout.terminators[0] - arc.place);
    return layout;
}

}

std::array<double, 2> Corner::Locate(const Point3& point) const
{
    // Solves point = vertex + a * legs[0] + b * legs[1] for a and b. With legs (1, 0) and (0, 1)
    // at the origin, the point (3, 2) gives 3 and 2. FindCorner refuses parallel legs, so the area
    // is not zero.
    const double area = Turn(legs[0], legs[1]);
    return { Turn(point - vertex, legs[1]) / area, Turn(legs[0], point - vertex) / area };
}

std::optional<Corner> FindCorner(const Subject& subject)
{
    const Figure &first = subject.First(), &second = subject.Second();
    if (!first.IsStraight() || !second.IsStraight())
        return std::nullopt;
    const Vector3 u = first.GetDirection(), v = second.GetDirection();
    if (AreParallel(u, v))
        return std::nullopt;
    // Goes along the first line until the second is reached; the lines need not extend to that
    // place. From (0, 0) along (1, 0), a line through (3, -2) along (0, 1) is met after 3 / 1, at
    // (3, 0).
    const Point3 vertex = first.shape.start + u * (Turn(second.shape.start - first.shape.start, v) / Turn(u, v));
    return Corner { vertex, { FindLeg(first, vertex), FindLeg(second, vertex) } };
}

std::optional<Layout> LayOutMinorAngle(const Subject& subject, const Placement& placement)
{
    return LayOutAngle(subject, false, placement);
}

std::optional<Layout> LayOutMajorAngle(const Subject& subject, const Placement& placement)
{
    return LayOutAngle(subject, true, placement);
}

std::optional<Layout> LayOutArcLength(const Subject& subject, const Placement& placement)
{
    const Figure& figure = subject.First();
    if (!figure.isFlat || (figure.kind != Figure::circle && figure.kind != Figure::curve))
        return std::nullopt;
    const Shape& shape = figure.shape;
    const CurveWrapper curve(shape);
    const std::array ends { curve.GetPoint(curve.ToParameter(0)), curve.GetPoint(curve.ToParameter(1)) };
    // An arc whose normal points away from the viewer runs to the right on the drawing.
    // LayOutSweep turns left, so it has to begin at the arc's other end.
    const bool turnsRight = Row(shape.matrix, 2).z < 0;
    // Only a circle gets a round dimension line; another curve gets a straight one between its
    // ends.
    Layout layout = figure.kind == Figure::circle ? LayOutSweep(shape.centre, AngleOf(ends[turnsRight] - shape.centre),
                        shape.endAngle - shape.startAngle, ends, turnsRight, placement)
                                                  : LayOutSpan(ends[0], ends[1], UnitOr(ends[1] - ends[0]), placement);
    // Set for both kinds, since LayOutSpan has put in the straight distance between the ends and
    // LayOutSweep nothing.
    layout.value = curve.GetLength() / subject.scale;
    return layout;
}

std::optional<Layout> LayOutRadius(const Subject& subject, const Placement& placement)
{
    const Figure& figure = subject.First();
    if (IsOneCircle(subject))
        return PointAtArc(subject, figure.radius, placement);
    // A curve other than a circle has a radius only where it is flat and stands alone, and then it
    // is that of the fitting circle at the pick.
    const auto curvature =
        figure.kind == Figure::curve && figure.isFlat && !subject.hasSecond ? FindCurvature(figure) : std::nullopt;
    if (!curvature)
        return std::nullopt;
    Layout layout = LayOutLeader(curvature->second, placement);
    layout.value = curvature->first.radius / subject.scale;
    return layout;
}

std::optional<Layout> LayOutRadiusToCenter(const Subject& subject, const Placement& placement)
{
    if (!IsOneCircle(subject))
        return std::nullopt;
    const Figure& arc = subject.First();
    Layout layout = PointAtArc(subject, arc.radius, placement);
    const Point3 tip = layout.terminators[0];
    // The leader from PointAtArc is turned into a line from the centre to the arc, so the arrow's
    // tail has to be turned towards the centre as well.
    layout.dimensionLine.points = { arc.place, tip };
    layout.arrows[0].towardsTail = UnitOr(arc.place - tip);
    // A text inside the arc needs nothing more; one farther from the centre than the arc is joined
    // to the tip.
    if (Distance(placement.origin, arc.place) > Distance(tip, arc.place))
        layout.extensionLines[0] = { tip, placement.origin };
    return layout;
}

// From the offset centre parallel to the radius, across at the fold, and along the radius to the arc.
std::optional<Layout> LayOutFoldedRadius(const Subject& subject, const Placement& placement)
{
    const auto& [arc, offsetCentre, fold] = subject.figures;
    if (!arc.IsCircle() || offsetCentre.kind == Figure::none || fold.kind == Figure::none)
        return std::nullopt;
    Layout layout = PointAtArc(subject, arc.radius, placement);
    const Point3 tip = layout.terminators[0];
    const Vector3 outwards = UnitOr(tip - arc.place);
    // Moves a point along the radius until it is level with the fold. With the radius along x, the
    // offset centre at (0, 3), the fold at x = 6 and the tip at (10, 0), the line runs (0, 3), (6,
    // 3), (6, 0), (10, 0).
    const auto levelWithFold = [&](const Point3& point) {
        return point + outwards * Dot(fold.place - point, outwards);
    };
    layout.dimensionLine.points = { offsetCentre.place, levelWithFold(offsetCentre.place), levelWithFold(tip), tip };
    // A fold level with the tip leaves no length to take a direction from; the tail then points
    // straight back along the radius.
    layout.arrows[0].towardsTail = UnitOr(levelWithFold(tip) - tip, -outwards);
    return layout;
}

std::optional<Layout> LayOutDiameter(const Subject& subject, const Placement& placement)
{
    // Without a single circle, only a hole still has a diameter here, measured like a cylinder.
    if (!IsOneCircle(subject))
        return subject.hole ? LayOutCylinder(subject, placement) : std::nullopt;
    const Figure& circle = subject.First();
    const Vector3 radius =
        CurveWrapper(circle.shape).GetPoint(AngleTowards(circle.shape, placement.origin)) - circle.place;
    const Vector3 outwards = UnitOr(radius);
    Layout layout = LayOutSpan(circle.place - radius, circle.place + radius, outwards, placement);
    // Taken from the figure's own radius, not from the distance between the two drawn ends.
    layout.value = 2 * circle.radius / subject.scale;
    layout.angle = AngleOf(outwards);
    return layout;
}

// The callout of a hole that is seen from the side points at its mouth.
std::optional<Layout> LayOutHole(const Subject& subject, const Placement& placement)
{
    const Figure& figure = subject.First();
    // One circle is enough here, even without a hole; the cylinder below needs one.
    if (IsOneCircle(subject))
        return PointAtArc(subject, 2 * figure.radius, placement);
    if (!subject.hole || figure.kind != Figure::cylinder)
        return std::nullopt;
    Layout layout = LayOutLeader(figure.shape.start, placement);
    layout.value = 2 * figure.radius / subject.scale;
    return layout;
}

}
