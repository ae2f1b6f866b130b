// The dimensions that measure along a straight line.

#include "host/annotation/dimension/dimension_layout.h"
#include "host/geometry/curve_evaluation.h"

namespace Quor::Annot {

using namespace Math;
using Geometry::CurveWrapper;
using Headless::Shape;
using Headless::ShapeKind;

namespace {

// None when it has no length.
std::optional<Layout> InModelUnits(Layout layout, const Subject& subject)
{
    // A length of 50 drawn at scale 2 becomes 25. The limit is compared after this division, so it
    // is in model units as well.
    layout.value /= subject.scale;
    return layout.value > subject.First().shortest ? std::optional(std::move(layout)) : std::nullopt;
}

// A tangent lies on the side of its pick; a cylinder has tangents only across its axis.
Point3 Touch(const Figure& figure, const Point3& place, const Vector3& along)
{
    if (!figure.isTangent)
        return place;
    // For a cylinder the measuring direction is ignored, since its sides lie square to its axis.
    const Vector3 outwards = figure.kind == Figure::cylinder ? Left(figure.GetDirection()) : along;
    // The sign of the pick's offset selects the side. For a circle at the origin with radius 5,
    // measured along (1, 0), a pick at (-4, 1) gives (-5, 0).
    return place + outwards * std::copysign(figure.radius, Dot(figure.picked - place, outwards));
}

std::optional<Layout> LayOutAlong(const Subject& subject, const Vector3& along, const Placement& placement)
{
    const std::optional<Layout::Segment> ends = FindEnds(subject);
    if (!ends)
        return std::nullopt;
    const Point3 from = Touch(subject.First(), ends->start, along), to = Touch(subject.Second(), ends->end, along);
    return InModelUnits(LayOutSpan(from, to, along, placement), subject);
}

bool IsOneRoundObject(const Subject& subject)
{
    const Figure &first = subject.First(), &second = subject.Second();
    // Two tangents to the same round object amount to its own diameter, so they count as one
    // object.
    return first.IsRound()
        && (!subject.hasSecond || (second.object == first.object && first.isTangent && second.isTangent));
}

// A circle is measured through its pick, a cylinder at the end that is nearer to the text.
Layout LayOutAcross(const Figure& round, const Placement& placement)
{
    Vector3 across = UnitOr(round.picked - round.place);
    Point3 middle = round.place;
    if (round.kind == Figure::cylinder) {
        across = Left(round.GetDirection());
        middle = NearerOf(round.shape.start, round.shape.end, placement.origin);
    }
    // Puts the first terminator on the side of the pick and the second one opposite.
    const Vector3 toPick = across * std::copysign(round.radius, Dot(round.picked - middle, across));
    return LayOutSpan(middle + toPick, middle - toPick, across, placement);
}

// Half of a diameter is drawn, from the axis to the one arrow.
std::optional<Layout> LayOutFromBaseline(const Subject& subject, const Placement& placement)
{
    const Figure &axis = subject.First(), &side = subject.Second();
    if (axis.shape.kind != ShapeKind::Line || side.kind == Figure::none)
        return std::nullopt;
    const Vector3 across = Left(axis.GetDirection());
    Layout layout = LayOutSpan(axis.place, Touch(side, side.place, across), across, placement);
    // The value is the whole diameter although only half is drawn: a side 12 from the axis gives
    // 24. Doubling comes before InModelUnits, so that the limit applies to the diameter.
    layout.value *= 2;
    // LayOutSpan was given the axis first, so index 0 is the axis end for both the extension line
    // and the arrow.
    layout.extensionLines[0].reset();
    layout.arrows.erase(layout.arrows.begin());
    return InModelUnits(std::move(layout), subject);
}

// Where the normal of the first curve, at its place nearest to the pick, meets the second.
std::optional<Layout::Segment> FindWall(const Figure& first, const Figure& second)
{
    const CurveWrapper inner(first.shape), outer(second.shape);
    const double parameter = inner.FindClosest(first.picked);
    const Point3 from = inner.GetPoint(parameter), near = outer.GetPoint(outer.FindClosest(from));
    // Long enough to pass every point of the second curve, on either side: none is farther away
    // than the nearest point plus the whole length of the curve.
    const Vector3 reach = Left(inner.GetTangent(parameter)) * (Distance(from, near) + outer.GetLength());
    const Shape normal { .kind = ShapeKind::Line, .start = from - reach, .end = from + reach };
    Point3 to;
    if (!outer.FindIntersection(CurveWrapper(normal), near, to))
        return std::nullopt;
    return Layout::Segment { from, to };
}

}

bool AreArrowsOut(double span, const Placement& placement)
{
    // Automatic means outside when two arrows do not fit: with arrows of 3, a span of 5 has them
    // outside and one of 6 inside.
    return placement.arrows == TextPlacementAutomatic ? span < 2 * placement.arrowLength
                                                      : placement.arrows == TextPlacementArrowsOut;
}

Layout LayOutSpan(const Point3& from, const Point3& to, const Vector3& direction, const Placement& placement)
{
    // Turned so that it runs from the first end to the second, which keeps the value from being
    // negative.
    const Vector3 along = Dot(to - from, direction) < 0 ? -direction : direction;
    Layout layout { .value = Dot(to - from, along), .terminators = { from, to }, .along = along };
    // Where the text lies along the direction, counted from the first end. Taking it back from the
    // origin gives the start of the dimension line. From (0, 0) to (10, 3) along (1, 0) with the
    // text at (4, 5), this is 4, the tips are (0, 5) and (10, 5), and the value is 10.
    const double text = Dot(placement.origin - from, along);
    const Point3 start = placement.origin - along * text;
    const std::array tips { start, start + along * layout.value };
    for (std::size_t i = 0; i < tips.size(); i++)
        if (!Coincide(layout.terminators[i], tips[i]))
            layout.extensionLines[i] = { layout.terminators[i], tips[i] };

    layout.areArrowsOut = AreArrowsOut(layout.value, placement);
    // Tails of inner arrows point at each other, those of outer arrows away from the span.
    const Vector3 firstTail = layout.areArrowsOut ? -along : along;
    layout.arrows = { { tips[0], firstTail }, { tips[1], -firstTail } };
    const double overhang = layout.areArrowsOut ? 2 * placement.arrowLength : 0;
    // The line covers the span, the outer arrows and the text. A value of 10 with outer arrows of
    // 3 runs from -6 to 16, and a text at 20 extends it to 20.
    layout.dimensionLine = { .kind = ShapeKind::Polyline,
        .points = {
            start + along * std::min(text, -overhang), start + along * std::max(text, layout.value + overhang) } };
    return layout;
}

Layout LayOutLeader(const Point3& tip, const Placement& placement)
{
    // Both terminators are the tip, as a leader has one place only; the value is left to the
    // caller.
    return { .terminators = { tip, tip },
        .dimensionLine = { .kind = ShapeKind::Polyline, .points = { placement.origin, tip } },
        .arrows = { { tip, UnitOr(placement.origin - tip) } } };
}

std::optional<Layout::Segment> FindEnds(const Subject& subject)
{
    const Figure &first = subject.First(), &second = subject.Second();
    // Two figures are joined at their places; a single one has two ends only if it is a line that
    // is not endless.
    if (first.kind != Figure::none && second.kind != Figure::none && subject.hasSecond)
        return Layout::Segment { first.place, second.place };
    if (first.kind == Figure::line && !first.hasNoEnds && !subject.hasSecond)
        return Layout::Segment { first.shape.start, first.shape.end };
    return std::nullopt;
}

std::optional<Layout> LayOutHorizontal(const Subject& subject, const Placement& placement)
{
    return LayOutAlong(subject, { 1, 0, 0 }, placement);
}

std::optional<Layout> LayOutVertical(const Subject& subject, const Placement& placement)
{
    return LayOutAlong(subject, { 0, 1, 0 }, placement);
}

std::optional<Layout> LayOutParallel(const Subject& subject, const Placement& placement)
{
    // A given direction wins over the one between the ends.
    if (subject.direction)
        return LayOutAlong(subject, *subject.direction, placement);
    const std::optional<Layout::Segment> ends = FindEnds(subject);
    if (!ends)
        return std::nullopt;
    // Ends that coincide, such as the centres of concentric circles, give no direction; the picks
    // then supply it.
    const Vector3 betweenPicks = UnitOr(subject.Second().picked - subject.First().picked);
    return LayOutAlong(subject, UnitOr(ends->end - ends->start, betweenPicks), placement);
}

std::optional<Layout> LayOutPerpendicular(const Subject& subject, const Placement& placement)
{
    const Figure* line = subject.FindLine();
    if (!subject.hasSecond || !line)
        return std::nullopt;
    return LayOutAlong(subject, Left(line->GetDirection()), placement);
}

std::optional<Layout> LayOutCylinder(const Subject& subject, const Placement& placement)
{
    // The order matters: a baseline dimension would otherwise be taken for one between two objects
    // and lose its doubling.
    if (subject.isFromBaseline)
        return LayOutFromBaseline(subject, placement);
    if (IsOneRoundObject(subject))
        return InModelUnits(LayOutAcross(subject.First(), placement), subject);
    if (!subject.hasSecond)
        return std::nullopt;
    // With a straight side the distance is taken square to it, otherwise directly between the two
    // places.
    const bool hasSide = subject.First().IsStraight() || subject.Second().IsStraight();
    return hasSide ? LayOutPerpendicular(subject, placement) : LayOutParallel(subject, placement);
}

std::optional<Layout> LayOutChamfer(const Subject& subject, const Placement& placement)
{
    const Figure &chamfer = subject.First(), &reference = subject.Second();
    if (chamfer.kind != Figure::line || reference.kind != Figure::line)
        return std::nullopt;
    const Vector3 slant = chamfer.GetDirection(), along = reference.GetDirection();
    // An edge parallel or square to its reference cuts no corner, so there is nothing to measure.
    if (AreParallel(slant, along) || AreParallel(slant, Left(along)))
        return std::nullopt;

    // A leader leaves only one orientation, whatever the subject asks for.
    const ChamferOrientation orientation = placement.chamferHasLeader ? acrossChamfer : subject.chamferOrientation;
    const Point3 &start = chamfer.shape.start, &end = chamfer.shape.end;
    const Vector3 measured = orientation == acrossReference ? Left(along) : along;
    Layout layout = LayOutSpan(start, end, measured, placement);
    if (orientation == acrossChamfer) {
        // LayOutLeader builds a new layout without a value, so the size from the span is carried
        // over.
        const double size = layout.value;
        layout = LayOutLeader(Middle(start, end), placement);
        layout.value = size;
    }
    // Between 0 and a quarter turn, in radians, whichever way the two lines run. A chamfer from
    // (0, 0) to (3, 3) with a reference along (1, 0) has size 3 and an angle of 45 degrees.
    layout.angle = std::acos(std::abs(Dot(slant, measured)));
    return InModelUnits(std::move(layout), subject);
}

std::optional<Layout> LayOutThickness(const Subject& subject, const Placement& placement)
{
    // A cylinder is excluded even if it has a shape, because the wall is measured along the normal
    // of a curve.
    const auto isCurve = [](const Figure& figure) {
        return figure.shape.kind != ShapeKind::None && figure.kind != Figure::cylinder;
    };
    const auto wall = isCurve(subject.First()) && isCurve(subject.Second())
        ? FindWall(subject.First(), subject.Second())
        : std::nullopt;
    if (!wall)
        return std::nullopt;
    return InModelUnits(LayOutSpan(wall->start, wall->end, UnitOr(wall->end - wall->start), placement), subject);
}

}
