/*
 * Projects lines, ellipses and polylines onto the plane of a frame, works on them there as flat
 * strokes, and turns runs of strokes back into curves in space. Frame::Flatten makes the strokes;
 * FindEncounters, Clip and the methods of Stroke use them; Frame::Lift takes steps, which are
 * strokes with a sense. Flattening drops what is too short and splits ellipses where they turn
 * back, and the later code relies on it: it divides by the lengths of the axes without asking.
 * Start and end repeat At(from) and At(to), so a change of the parameters goes through Trimmed.
 */
#include "host/geometry/planar_curves.h"

#include <algorithm>
#include <array>
#include <numeric>

#include "host/display/views.h"
#include "host/geometry/curve_sections.h"

namespace Quor::Planar {

using Headless::Shape;
using Headless::ShapeKind;
using Math::Row;

namespace {

constexpr double pi = std::numbers::pi;

// The parameter between two at which a function changes its sign.
template <class Function> double FindZero(const Function& function, double low, double high)
{
    // Each halving keeps the half in which the sign changes, so 50 of them narrow the range by a
    // factor of 2^50, about as far as a double can tell.
    constexpr int halvings = 50;
    const bool rises = function(low) < function(high);
    for (int i = 0; i < halvings; i++) {
        const double middle = std::midpoint(low, high);
        ((function(middle) < 0) == rises ? low : high) = middle;
    }
    return std::midpoint(low, high);
}

// Visits the parameters at which a slope along a round stroke changes its sign.
template <class Slope, class Visitor> void VisitTurns(const Stroke& round, const Slope& slope, const Visitor& visit)
{
    // The slope is compared at nine places, so a quarter turn is searched in steps of pi/16. A
    // slope of zero counts as not falling.
    constexpr int samples = 8;
    double former = round.from;
    bool wasFalling = slope(former) < 0;
    for (int i = 1; i <= samples; i++) {
        const double next = std::lerp(round.from, round.to, static_cast<double>(i) / samples);
        if (const bool isFalling = slope(next) < 0; std::exchange(wasFalling, isFalling) != isFalling)
            visit(FindZero(slope, former, next));
        former = next;
    }
}

// How far a point lies to one side of the whole line or ellipse of a stroke. Exact on it, and close near it.
class SideOf {
public:
    // Keeps a reference to the stroke, which must outlive this object.
    explicit SideOf(const Stroke& stroke)
        : m_stroke(stroke), m_uu(Dot(stroke.u, stroke.u)), m_vv(Dot(stroke.v, stroke.v))
    {}

    double operator()(Point point) const
    {
        const Point offset = point - m_stroke.origin;
        // Positive to the left of u, negative to the right.
        if (!m_stroke.isRound)
            return Cross(m_stroke.u, offset) / std::sqrt(m_uu);
        // Negative inside the ellipse. With half axes 4 and 2, the point (5, 0) becomes 1.25 on
        // the unit circle and gives 0.25 * 2 = 0.5, although it is 1 away; callers therefore
        // measure the true distance again.
        return (Length(OnUnitCircle(offset)) - 1) * std::sqrt(std::min(m_uu, m_vv));
    }

    // Has the sign with which that distance changes in a direction.
    double Slope(Point point, Point direction) const
    {
        // On the unit circle the distance from the centre grows when offset and direction point
        // the same way, so the sign of their product is enough.
        return m_stroke.isRound ? Dot(OnUnitCircle(point - m_stroke.origin), OnUnitCircle(direction))
                                : Cross(m_stroke.u, direction);
    }

private:
    Point OnUnitCircle(Point offset) const
    {
        return { Dot(offset, m_stroke.u) / m_uu, Dot(offset, m_stroke.v) / m_vv };
    }

    const Stroke& m_stroke;
    double m_uu, m_vv;
};

// Visits where a round stroke crosses the line or ellipse of another one, and where it passes closest.
template <class Visitor> void VisitApproaches(const Stroke& round, const Stroke& other, const Visitor& visit)
{
    const SideOf sideOf(other);
    const auto side = [&](double t) { return sideOf(round.At(t)); };
    // A stroke that runs along the other line or ellipse would show turns made of rounding noise.
    // Five places on it are enough to leave it out; its ends are still tried by VisitEncounters.
    const auto liesOnIt = [&](double fraction) {
        return std::abs(side(std::lerp(round.from, round.to, fraction))) <= resolution;
    };
    if (std::ranges::all_of(std::array { 0.0, 0.25, 0.5, 0.75, 1.0 }, liesOnIt))
        return;

    double former = round.from;
    // Between two turns the distance only rises or only falls, so there is one crossing at most.
    // Both ends must lie clearly on opposite sides; a mere touch is found as a turn or as an end
    // of a stroke.
    const auto findCrossingUpTo = [&](double next) {
        const double before = side(former), after = side(next);
        if (std::min(before, after) < -resolution && std::max(before, after) > resolution)
            visit(FindZero(side, former, next), true);
        former = next;
    };
    VisitTurns(
        round, [&](double t) { return sideOf.Slope(round.At(t), round.Derivative(t)); },
        [&](double turn) {
            findCrossingUpTo(turn);
            visit(turn, false);
        });
    // The stretch after the last turn has no turn to close it.
    findCrossingUpTo(round.to);
}

void FindCrossingOfLines(const Stroke& first, const Stroke& second, std::vector<Encounter>& encounters)
{
    // Each line must have its ends clearly on both sides of the other. This also rules out
    // parallel lines, for which the area below would be zero.
    const auto straddles = [](const Stroke& stroke, const Stroke& line) {
        const SideOf side(line);
        const double atStart = side(stroke.start), atEnd = side(stroke.end);
        return std::min(atStart, atEnd) < -resolution && std::max(atStart, atEnd) > resolution;
    };
    if (!straddles(first, second) || !straddles(second, first))
        return;
    const Point offset = second.origin - first.origin;
    const double area = Cross(first.u, second.u);
    // Solves first.origin + s * first.u = second.origin + t * second.u. From (0, 0) along (4, 0)
    // and from (1, -1) along (0, 2), the offset is (1, -1) and the area 8, so s = 2 / 8 = 0.25 and
    // t = 4 / 8 = 0.5: they meet at (1, 0).
    encounters.push_back({ Cross(offset, second.u) / area, Cross(offset, first.u) / area, 0 });
}

// Visits the encounters of one stroke's ends, and of a round one's middle, with another stroke.
template <class Visitor>
void VisitEncounters(const Stroke& stroke, const Stroke& other, double tolerance, bool withMiddle, const Visitor& visit)
{
    const auto tryPlace = [&](double t, Point place, double reach) {
        // The box is a cheap first test that spares most places the search for the closest point.
        if (!other.GetBox().Widened(reach).Holds(place))
            return;
        const double closest = other.FindClosest(place);
        if (const double distance = Distance(place, other.At(closest)); distance <= reach)
            visit(t, closest, distance);
    };
    // Where a curve merely passes from one stroke to the next, it doesn't end, so only a real
    // touch counts there and not the wider tolerance.
    tryPlace(stroke.from, stroke.start, stroke.startsCurve ? tolerance : resolution);
    tryPlace(stroke.to, stroke.end, stroke.endsCurve ? tolerance : resolution);
    if (withMiddle)
        VisitApproaches(stroke, other,
            [&](double t, bool crosses) { tryPlace(t, stroke.At(t), crosses ? resolution : tolerance); });
}

// The parameters between two at which an ellipse turns back in x or in y, with those two.
std::vector<double> FindTurns(Point u, Point v, double from, double to)
{
    // Keeps a turn that falls on one of the ends from adding a piece of no length.
    constexpr double sliver = 1e-9;
    std::vector<double> turns { from, to };
    // x = u.x cos t + v.x sin t is extreme at atan2(v.x, u.x) and every half turn from there, and
    // y likewise. A full circle from 0 to 2 pi gives 0, pi/2, pi, 3 pi/2 and 2 pi, hence four
    // strokes.
    for (const double turn : { std::atan2(v.x, u.x), std::atan2(v.y, u.y) })
        for (double t = turn + pi * std::ceil((from + sliver - turn) / pi); t < to - sliver; t += pi)
            turns.push_back(t);
    std::ranges::sort(turns);
    return turns;
}

void AddLine(Point start, Point end, Tag curve, std::vector<Stroke>& strokes)
{
    if (Distance(start, end) > resolution)
        strokes.push_back(Stroke::Between(start, end, curve));
}

// Any two conjugate half axes give an ellipse; one that is seen edge-on is a line.
void AddEllipse(Stroke arc, std::vector<Stroke>& strokes)
{
    // Clockwise axes are made counter-clockwise by mirroring v. The parameters change sign and
    // places to keep the same points: 0.2 to 1 becomes -1 to -0.2.
    if (Cross(arc.u, arc.v) < 0) {
        arc.v = arc.v * -1;
        arc.from = -std::exchange(arc.to, -arc.from);
    }
    // Projection leaves the half axes at a slant, but a stroke needs them at a right angle. The
    // turn leads to the point farthest from the centre: u = (3, 1) and v = (1, 3) give pi/4 and
    // half axes of length 4 and 2.
    if (std::abs(Dot(arc.u, arc.v)) > resolution * resolution) {
        const double turn = std::atan2(2 * Dot(arc.u, arc.v), Dot(arc.u, arc.u) - Dot(arc.v, arc.v)) / 2;
        const Point longest = arc.At(turn) - arc.origin;
        // Derivative still reads the old u, so v has to be replaced first.
        arc.v = arc.Derivative(turn);
        arc.u = longest;
        // Angles now count from the new u, so the same points have parameters smaller by the turn.
        arc.from -= turn;
        arc.to -= turn;
    }
    const bool isEdgeOn = std::min(Length(arc.u), Length(arc.v)) <= resolution;
    // Also needed edge-on: the flat ellipse runs to and fro on one line, and each piece between
    // turns becomes a line of its own.
    const std::vector<double> turns = FindTurns(arc.u, arc.v, arc.from, arc.to);
    for (std::size_t i = 1; i < turns.size(); i++) {
        const Stroke stroke = arc.Trimmed(turns[i - 1], turns[i]);
        if (isEdgeOn)
            AddLine(stroke.start, stroke.end, arc.curve, strokes);
        else if (Distance(stroke.start, stroke.end) > resolution)
            strokes.push_back(stroke);
    }
}

}

// Strokes

Stroke Stroke::Between(Point start, Point end, Tag curve)
{
    return { .origin = start, .u = end - start, .start = start, .end = end, .curve = curve };
}

Point Stroke::At(double t) const { return isRound ? origin + u * std::cos(t) + v * std::sin(t) : origin + u * t; }

Point Stroke::Derivative(double t) const { return isRound ? v * std::cos(t) - u * std::sin(t) : u; }

Stroke Stroke::Trimmed(double newFrom, double newTo) const
{
    Stroke trimmed = *this;
    trimmed.from = newFrom;
    trimmed.to = newTo;
    trimmed.start = At(newFrom);
    trimmed.end = At(newTo);
    // Only an end that stays in place remains the end of the curve. The exact comparison works
    // because callers pass an unmoved parameter on as it is.
    trimmed.startsCurve = startsCurve && newFrom == from;
    trimmed.endsCurve = endsCurve && newTo == to;
    return trimmed;
}

double Stroke::FindClosest(Point point) const
{
    if (!isRound)
        return std::clamp(Dot(point - origin, u) / Dot(u, u), from, to);
    // The nearer end is the first guess, as the closest point may be an end where the distance has
    // no turn. If the point lies on that end, nothing can be closer and the search is skipped.
    double closest = Distance(point, start) <= Distance(point, end) ? from : to;
    double least = std::min(Distance(point, start), Distance(point, end));
    if (least > resolution)
        VisitTurns(
            *this, [&](double t) { return Dot(At(t) - point, Derivative(t)); },
            [&](double t) {
                if (const double distance = Distance(point, At(t)); distance < least) {
                    least = distance;
                    closest = t;
                }
            });
    return closest;
}

double Stroke::XAt(double y) const
{
    // The ends must differ in height, or this divides by zero.
    if (!isRound)
        return std::lerp(start.x, end.x, (y - start.y) / (end.y - start.y));
    // The height is origin.y + reach cos(t - top), and the stroke lies on one side of the top.
    const double top = std::atan2(v.y, u.y), reach = std::hypot(u.y, v.y);
    // Rounding may push the quotient just past 1, where acos has no value.
    const double fromTop = std::acos(std::clamp((y - origin.y) / reach, -1.0, 1.0));
    // A falling stroke lies after the top, a rising one before it. For the quarter circle of
    // radius 2 from 0 to pi/2, the height 1 gives pi/2 - pi/3 = pi/6 and x = 1.73.
    return At(end.y < start.y ? top + fromTop : top - fromTop).x;
}

double Stroke::GetSweptArea() const
{
    // Twice the area between the stroke and the zero point, halved. These areas add up to that of
    // a closed loop; a full circle of radius 1 has equal ends and gives 2 pi / 2 = pi. A stroke
    // that is run backwards counts with the opposite sign.
    return (isRound ? Cross(origin, end - start) + Cross(u, v) * (to - from) : Cross(start, end)) / 2;
}

void FindEncounters(const Stroke& first, const Stroke& second, double tolerance, std::vector<Encounter>& encounters)
{
    tolerance = std::max(tolerance, resolution);
    // Two ends that meet are found by this pass and by the next, so one place can be added twice.
    VisitEncounters(first, second, tolerance, first.isRound, [&](double own, double other, double distance) {
        encounters.push_back({ own, other, distance });
    });
    // Roles are swapped here, and the visitor swaps the parameters back. The middle of the second
    // stroke is tried only against a straight first one; for two round strokes the first pass has
    // already looked for crossings.
    VisitEncounters(
        second, first, tolerance, second.isRound && !first.isRound, [&](double own, double other, double distance) {
            encounters.push_back({ other, own, distance });
        });
    if (!first.isRound && !second.isRound)
        FindCrossingOfLines(first, second, encounters);
}

bool Clip(Stroke& stroke, const Box& box)
{
    if (!box.Meets(stroke.GetBox()))
        return false;
    if (stroke.isRound || box.Holds(stroke.GetBox()))
        return true;
    double from = stroke.from, to = stroke.to;
    for (const auto axis : { &Point::x, &Point::y }) {
        // The stroke keeps its place along this axis, and Meets has already found that it lies
        // within the limits.
        if (stroke.u.*axis == 0)
            continue;
        // From (0, 0) to (10, 0) with a box from 2 to 5 in x, the limits are 0.2 and 0.5; each
        // axis can only narrow the range.
        const double atLow = (box.low.*axis - stroke.origin.*axis) / stroke.u.*axis;
        const double atHigh = (box.high.*axis - stroke.origin.*axis) / stroke.u.*axis;
        from = std::max(from, std::min(atLow, atHigh));
        to = std::min(to, std::max(atLow, atHigh));
    }
    stroke = stroke.Trimmed(from, to);
    // A slanting line can pass a corner of the box although their extents overlap; then from ends
    // up beyond to. The stroke has been changed even when the answer is false.
    return from < to && Distance(stroke.start, stroke.end) > resolution;
}

// Frames

Frame Frame::OfView(Tag view)
{
    const auto* seenIn = OM::TagToTypedPointer<VIEW_base>(view);
    // The third row is the normal of the view; the depth is how far along it the origin lies.
    return seenIn ? Frame { seenIn->matrix, Math::Dot(Row(seenIn->matrix, 2), ToVector(seenIn->origin)) } : Frame();
}

// Through three points of the curves that span as much as can be found in one pass each.
Frame Frame::OfCurves(const std::vector<Tag>& curves)
{
    std::vector<Math::Point3> points;
    for (const Tag curve : curves) {
        const Shape shape = Headless::ShownShapeOf(curve);
        // An ellipse defines its plane by itself, so the first one decides and the points gathered
        // so far are dropped.
        if (shape.kind == ShapeKind::Ellipse)
            return { shape.matrix, Math::Dot(Row(shape.matrix, 2), ToVector(shape.centre)) };
        if (shape.kind == ShapeKind::Line)
            points.insert(points.end(), { shape.start, shape.end });
        points.insert(points.end(), shape.points.begin(), shape.points.end());
    }
    if (points.empty())
        return {};
    const Math::Point3 first = points.front();
    // The point farthest from the first gives a direction; the point farthest from the line along
    // it then gives the most reliable normal.
    const Math::Vector3 along =
        std::ranges::max(points, {}, [&](const Math::Point3& point) { return Math::Distance(point, first); }) - first;
    const auto span = [&](const Math::Point3& point) { return Math::Cross(along, point - first); };
    Math::Vector3 normal =
        span(std::ranges::max(points, {}, [&](const Math::Point3& point) { return Math::Length(span(point)); }));
    // All points lie on one line, so any plane through it will do.
    if (VEC3_unitize(normal) <= resolution * resolution)
        normal = Row(Math::UprightOrientation(along), 1);
    return { Math::UprightOrientation(normal), Math::Dot(normal, ToVector(first)) };
}

Point Frame::Flatten(const Math::Point3& point) const
{
    // Nothing is shifted here, so directions can be flattened like points. The depth is lost, and
    // Lift puts that of the frame in its place.
    return { Math::Dot(Row(axes, 0), ToVector(point)), Math::Dot(Row(axes, 1), ToVector(point)) };
}

Box Frame::Flatten(const BOX3_box& box) const
{
    constexpr int corners = 8;
    Box flat;
    // All eight corners count, as a turned box may reach its extremes at any of them. An empty box
    // stays empty and so meets nothing.
    for (int i = 0; i < corners && !BOX3_is_empty(box); i++) {
        Math::Point3 corner;
        BOX3_get_corner_pt3(box, i, corner);
        flat = flat.With({ Flatten(corner), Flatten(corner) });
    }
    return flat;
}

void Frame::Flatten(const Shape& shape, Tag curve, std::vector<Stroke>& strokes) const
{
    // The list may already hold strokes of other curves; those of this one begin here.
    const std::size_t first = strokes.size();
    if (shape.kind == ShapeKind::Line) {
        AddLine(Flatten(shape.start), Flatten(shape.end), curve, strokes);
    } else if (shape.kind == ShapeKind::Polyline) {
        for (std::size_t i = 1; i < shape.points.size(); i++)
            AddLine(Flatten(shape.points[i - 1]), Flatten(shape.points[i]), curve, strokes);
    } else if (shape.kind == ShapeKind::Ellipse) {
        AddEllipse({ .origin = Flatten(shape.centre),
                       .u = Flatten(ToPoint(Row(shape.matrix, 0) * shape.radius)),
                       .v = Flatten(ToPoint(Row(shape.matrix, 1) * shape.secondRadius)),
                       .from = shape.startAngle,
                       .to = shape.endAngle,
                       .isRound = true,
                       .curve = curve },
            strokes);
    }
    // A curve whose flat ends meet is closed and gets no ends. The first test covers a curve that
    // left no strokes, such as a line seen end-on.
    if (strokes.size() > first && Distance(strokes[first].start, strokes.back().end) > resolution)
        strokes[first].startsCurve = strokes.back().endsCurve = true;
}

std::vector<Stroke> Frame::Flatten(const std::vector<Tag>& curves) const
{
    std::vector<Stroke> strokes;
    strokes.reserve(curves.size());
    for (const Tag curve : curves)
        Flatten(Headless::ShownShapeOf(curve), curve, strokes);
    return strokes;
}

Math::Point3 Frame::Lift(Point point) const
{
    // The rows of the axes are at right angles and of length 1, so the transposed matrix undoes
    // Flatten.
    return ToPoint(Transposed(axes) * Math::Vector3 { point.x, point.y, depth });
}

Shape Frame::Lift(const Step* first, const Step* last) const
{
    const Stroke& stroke = first->stroke;
    if (stroke.isRound) {
        // Angles must rise along the result, so for a reversed run the second axis and the normal
        // are both turned over, which keeps the axes right-handed. A reversed stroke from 0 to
        // pi/2 becomes an arc from -pi/2 to 0.
        const double sense = first->isReversed ? -1 : 1;
        const double startAngle = first->isReversed ? -stroke.to : stroke.from;
        // The lifted zero point is subtracted to take the depth out of a direction.
        const auto direction = [&](Point axis) { return Lift(axis * (1 / Length(axis))) - Lift(Point()); };
        const bool isCircle = std::abs(Length(stroke.u) - Length(stroke.v)) <= resolution;
        return { .kind = ShapeKind::Ellipse,
            .centre = Lift(stroke.origin),
            .matrix = Math::FromRows(direction(stroke.u), direction(stroke.v) * sense, Row(axes, 2) * sense),
            .radius = Length(stroke.u),
            .secondRadius = Length(isCircle ? stroke.u : stroke.v),
            .startAngle = startAngle,
            .endAngle = std::accumulate(first, last + 1, startAngle,
                [](double angle, const Step& step) { return angle + step.stroke.to - step.stroke.from; }) };
    }

    const auto turnsAfter = [](const Step& step, const Step& next) {
        return std::abs(SideOf(step.stroke)(next.GetEnd())) > resolution;
    };
    // The last step is included, so the search ends at last + 1 when no step leaves the line of
    // the one before. Such a run becomes a single line, any other a polyline with one point more
    // than steps.
    if (std::adjacent_find(first, last + 1, turnsAfter) > last)
        return { .kind = ShapeKind::Line, .start = Lift(first->GetStart()), .end = Lift(last->GetEnd()) };
    Shape spline { .kind = ShapeKind::Polyline, .points = { Lift(first->GetStart()) } };
    for (const Step* step = first; step <= last; step++)
        spline.points.push_back(Lift(step->GetEnd()));
    return spline;
}

std::optional<Shape> Frame::Project(const Shape& curve) const
{
    std::vector<Stroke> strokes;
    Flatten(curve, NULL_TAG, strokes);
    std::vector<Step> steps;
    // Strokes of one curve come in the order in which it runs, so they serve as steps without
    // being reversed.
    for (const Stroke& stroke : strokes)
        steps.push_back({ stroke });
    return steps.empty() ? std::nullopt : std::optional(Lift(&steps.front(), &steps.back()));
}

}
