/*
 * Cuts bodies and curves with planes, and measures how far they reach along a direction. Intersect
 * takes the faces of a body where its occurrence shows them, picks those that the plane reaches
 * and hands each to the method for its kind, which answers with lines, ellipses or polylines.
 * Rectangles and cylinder walls are first cut as if they went on further, then trimmed to their
 * borders by half spaces. Trimming looks at the reach of a curve first, so the methods that split
 * one can count on points clearly on both sides of the plane.
 */
#include "host/geometry/body_sections.h"

#include <algorithm>
#include <array>
#include <cmath>
#include <optional>

#include "host/geometry/face_areas.h"
#include "host/geometry/planar_curves.h"
#include "host/math/angles.h"
#include "host/math/displacement.h"
#include "host/part/occurrences.h"

namespace Quor::Headless {

using namespace Math;
using Planar::resolution;
using Shapes = std::vector<Shape>;

namespace {

// In radians. Also compared with sines and cosines, which near zero are as good as the angle
// itself.
constexpr double smallestAngle = 1e-6;

Shape MakeLine(const Point3& start, const Point3& end)
{
    return { .kind = ShapeKind::Line, .start = start, .end = end };
}

Shape MakePolyline(std::vector<Point3> points) { return { .kind = ShapeKind::Polyline, .points = std::move(points) }; }

// The normal must be one long, or the distances measured from the plane are no lengths.
HalfSpace Behind(const Point3& place, const Vector3& normal) { return { normal, Dot(ToVector(place), normal) }; }

Shapes ShownFacesOf(Tag body)
{
    // Faces are found with the original; the transform brings them to where the occurrence shows
    // them, the space in which planes and places are given.
    const Displacement toShown(OCC_ask_transform_of_occ(body));
    Shapes faces;
    for (const Tag face : FacesOf(OCC_ask_original_of_occ(body)))
        faces.push_back(Moved(ShapeOf(face), toShown));
    return faces;
}

// Trimming

void TrimLine(const Shape& line, const HalfSpace& side, Shapes& pieces)
{
    // The ends lie on opposite sides, as Trim has checked, so the divisor can't be zero. With
    // distances -2 and 6 the crossing is at -2 / -8 = 0.25 of the way, and the first quarter is
    // kept.
    const double atStart = side.GetDistance(line.start), atEnd = side.GetDistance(line.end);
    const Point3 crossing = line.start + (line.end - line.start) * (atStart / (atStart - atEnd));
    pieces.push_back(atStart < 0 ? MakeLine(line.start, crossing) : MakeLine(crossing, line.end));
}

// The angles between which a whole ellipse is inside; none unless the plane meets it.
std::optional<Reach> FindAnglesWithin(const Shape& ellipse, const HalfSpace& side)
{
    // In the axes of the ellipse the distance of the point at an angle is that of the centre plus
    // x cos + y sin, a single cosine wave whose top is at atan2(y, x).
    const Vector3 normal = ellipse.matrix * side.normal;
    const double x = normal.x * ellipse.radius, y = normal.y * ellipse.secondRadius;
    const double cosine = -side.GetDistance(ellipse.centre) / std::hypot(x, y);
    // Put this way round, the test also turns down NaN, which 0 / 0 gives when the ellipse lies in
    // the plane.
    if (!(std::abs(cosine) <= 1))
        return std::nullopt;
    // Radius 2, the centre 1 behind the plane and the normal along x: the cosine is 0.5, so 60
    // degrees to either side of 0 are outside and 60 to 300 are kept.
    const double highest = std::atan2(y, x), outside = std::acos(cosine);
    return Reach { highest + outside, highest + fullTurn - outside };
}

void TrimEllipse(const Shape& ellipse, const HalfSpace& side, Shapes& pieces)
{
    const std::optional<Reach> inside = FindAnglesWithin(ellipse, side);
    if (!inside)
        return;
    // Also drops ranges that end before they begin, which is how two that don't overlap come out
    // below.
    const auto addArc = [&](double from, double to) {
        if (to - from < smallestAngle)
            return;
        Shape& arc = pieces.emplace_back(ellipse);
        arc.startAngle = from;
        arc.endAngle = to;
    };
    // A whole ellipse has no ends to respect, so it gives one arc, not two that meet at its start
    // angle.
    if (ellipse.endAngle - ellipse.startAngle > fullTurn - smallestAngle)
        return addArc(inside->low, inside->high);
    // The range inside comes back every turn, and an arc can meet two of its copies: the last that
    // begins at or before the arc, and the next. An arc from 90 to 440 degrees with 60 to 300
    // inside gives 90 to 300 and 420 to 440.
    const double turns = fullTurn * std::floor((ellipse.startAngle - inside->low) / fullTurn);
    for (const double shift : { turns, turns + fullTurn })
        addArc(std::max(inside->low + shift, ellipse.startAngle), std::min(inside->high + shift, ellipse.endAngle));
}

void TrimPolyline(const Shape& polyline, const HalfSpace& side, Shapes& pieces)
{
    std::vector<Point3> run;
    // Also called before the first stretch that is kept, when there is no run yet to store.
    const auto endRun = [&] {
        if (run.size() > 1)
            pieces.push_back(MakePolyline(run));
        run.clear();
    };
    for (std::size_t i = 1; i < polyline.points.size(); i++)
        for (const Shape& kept : Trim({ MakeLine(polyline.points[i - 1], polyline.points[i]) }, { &side, 1 })) {
            // A stretch that begins where the last piece ended carries the run on. One that was
            // cut at its start comes in from outside and begins a new run.
            if (run.empty() || run.back() != kept.start) {
                endRun();
                run.push_back(kept.start);
            }
            run.push_back(kept.end);
        }
    endRun();
}

void Trim(const Shape& curve, const HalfSpace& side, Shapes& pieces)
{
    const Reach reach = ReachOf(curve, side.normal);
    // A curve that only touches the plane from behind, or lies in it, is kept whole. The next test
    // then drops what has nothing behind the plane, such as a line from the plane outwards.
    if (reach.high <= side.height + resolution)
        return pieces.push_back(curve);
    if (!reach.Spans(side.height))
        return;
    switch (curve.kind) {
    case ShapeKind::Line: return TrimLine(curve, side, pieces);
    case ShapeKind::Ellipse: return TrimEllipse(curve, side, pieces);
    default: return TrimPolyline(curve, side, pieces);
    }
}

// A plane and one face, which reaches it

// Of a circle about the centre, in the plane with the normal.
Shapes FindChord(const Point3& centre, const Vector3& normal, double radius, const HalfSpace& plane)
{
    // The direction in which the two planes meet. The chord runs this way from start to end, an
    // order on which TorusSection relies.
    Vector3 along = Cross(plane.normal, normal);
    VEC3_unitize(along);
    const Vector3 across = Cross(normal, along);
    // How far to go from the centre, within the circle's plane and at right angles to the chord,
    // to reach the other plane. With radius 5 and distance 3 half the chord is 4 long. A plane
    // that just touches the circle gives none, nor does a NaN.
    const double distance = -plane.GetDistance(centre) / Dot(plane.normal, across);
    if (!(std::abs(distance) < radius - resolution))
        return {};
    const Point3 middle = centre + across * distance;
    const Vector3 half = along * std::sqrt(radius * radius - distance * distance);
    return { MakeLine(middle - half, middle + half) };
}

Shapes IntersectRectangle(const Shape& face, const HalfSpace& plane)
{
    const Vector3 x = Row(face.matrix, 0), y = Row(face.matrix, 1);
    const std::array sides { Behind(face.centre + x * face.radius, x), Behind(face.centre - x * face.radius, -x),
        Behind(face.centre + y * face.secondRadius, y), Behind(face.centre - y * face.secondRadius, -y) };
    // A circle with the sum of the half sides as radius holds the whole rectangle: for 3 and 4 it
    // is 7, while the corners are 5 away. Its chord is thus long enough to be cut at the four
    // sides.
    return Trim(FindChord(face.centre, Row(face.matrix, 2), face.radius + face.secondRadius, plane), sides);
}

Shapes IntersectCylinder(const Shape& wall, const HalfSpace& plane)
{
    const Vector3 length = wall.end - wall.start, axis = length * (1 / Length(length));
    const double cosine = Dot(axis, plane.normal);
    // A plane along the axis cuts the wall in two straight lines, through the ends of the chord in
    // the circle at its start. Dividing by the cosine further down would fail here.
    if (std::abs(cosine) < smallestAngle) {
        Shapes lines;
        for (const Shape& chord : FindChord(wall.start, axis, wall.radius, plane))
            for (const Point3& foot : { chord.start, chord.end })
                lines.push_back(MakeLine(foot, foot + length));
        return lines;
    }
    // The short axis lies in the plane and at right angles to the cylinder. When the plane is
    // square to the axis the section is a circle, and a direction from the wall's own matrix will
    // do.
    Vector3 minor = Cross(plane.normal, axis);
    if (VEC3_unitize(minor) < smallestAngle)
        minor = Row(wall.matrix, 1);
    // The centre is where the axis meets the plane. Only the first radius grows with the slant: a
    // wall of radius 2 with cosine 0.5 gives an ellipse of 4 by 2.
    Shape ellipse = MakeCircle(wall.start - axis * (plane.GetDistance(wall.start) / cosine),
        FromRows(Cross(minor, plane.normal), minor, plane.normal), wall.radius);
    ellipse.radius /= std::abs(cosine);
    return Trim({ ellipse }, std::array { Behind(wall.start, -axis), Behind(wall.end, axis) });
}

Shapes IntersectSphere(const Shape& sphere, const HalfSpace& plane)
{
    // The plane must pass through the sphere, or the root is of a negative number. Intersect
    // checks this for a body that is a single sphere. Radius 5 at distance 3 gives a circle of
    // radius 4.
    const double distance = plane.GetDistance(sphere.centre);
    return { MakeCircle(sphere.centre - plane.normal * distance, UprightOrientation(plane.normal),
        std::sqrt(sphere.radius * sphere.radius - distance * distance)) };
}

// A torus is swept by circles: those around its tube, or those around its axis. The plane crosses each twice or not at
// all, and the family is taken that it crosses more steeply.
class TorusSection {
public:
    // Keeps references, so the torus and the plane must outlive it.
    TorusSection(const Shape& torus, const HalfSpace& plane) : m_torus(torus), m_plane(plane) {}

    Shapes FindLoops() const
    {
        // Starting at a circle that the plane misses keeps a loop from being split at the start.
        // The walk ends at that same circle again, which closes the last loop. If no circle is
        // missed, the last step repeats the first points and so closes both branches.
        int first = 0;
        while (first < steps && FindCrossings(first))
            first++;
        Shapes loops;
        Branches branches;
        for (int step = first; step <= first + steps; step++)
            if (const auto crossings = FindCrossings(step)) {
                branches[0].push_back((*crossings)[0]);
                branches[1].push_back((*crossings)[1]);
            } else if (!branches[0].empty()) {
                loops.push_back(Join(std::exchange(branches, {})));
            }
        // Branches that go all the way round are loops by themselves.
        return branches[0].empty() ? loops : Shapes { MakePolyline(branches[0]), MakePolyline(branches[1]) };
    }

private:
    static constexpr int steps = 360;
    using Branches = std::array<std::vector<Point3>, 2>;

    static Shape Join(Branches branches)
    {
        // Out along one branch and back along the other, then to the first point again.
        std::vector<Point3>& points = branches[0];
        points.insert(points.end(), branches[1].rbegin(), branches[1].rend());
        points.push_back(points.front());
        return MakePolyline(std::move(points));
    }

    Shape GetCircle(int step) const
    {
        const double angle = fullTurn * (step % steps) / steps, cosine = std::cos(angle), sine = std::sin(angle);
        const Vector3 axis = Row(m_torus.matrix, 2);
        const double tube = m_torus.secondRadius;
        // Depends on the torus and the plane alone, so the steps don't mix the two families. Below
        // 45 degrees between plane and axis the circles are those around the axis: with radius 10
        // and tube 2, the one at 90 degrees has radius 10 and lies 2 up.
        if (std::abs(Dot(axis, m_plane.normal)) < std::numbers::sqrt2 / 2)
            return MakeCircle(m_torus.centre + axis * (tube * sine), m_torus.matrix, m_torus.radius + tube * cosine);
        const Vector3 outwards = Row(m_torus.matrix, 0) * cosine + Row(m_torus.matrix, 1) * sine;
        return MakeCircle(
            m_torus.centre + outwards * m_torus.radius, FromRows(outwards, axis, Cross(outwards, axis)), tube);
    }

    std::optional<std::array<Point3, 2>> FindCrossings(int step) const
    {
        const Shape circle = GetCircle(step);
        const Shapes chord = FindChord(circle.centre, Row(circle.matrix, 2), circle.radius, m_plane);
        // The ends keep their order from step to step, so each branch stays on its own side.
        return chord.empty() ? std::nullopt : std::optional(std::array { chord[0].start, chord[0].end });
    }

    const Shape& m_torus;
    const HalfSpace& m_plane;
};

Shapes IntersectFace(const Shape& face, const HalfSpace& plane)
{
    switch (face.kind) {
    case ShapeKind::Plane: return IntersectRectangle(face, plane);
    case ShapeKind::Disc: return FindChord(face.centre, Row(face.matrix, 2), face.radius, plane);
    case ShapeKind::Cylinder: return IntersectCylinder(face, plane);
    case ShapeKind::Sphere: return IntersectSphere(face, plane);
    case ShapeKind::Torus: return TorusSection(face, plane).FindLoops();
    default: return {};
    }
}

// Negative on the side of the material.
double FindDistance(const Point3& place, const Shape& face)
{
    // Planes and discs count as unbounded here, with the normal pointing out of the material.
    const Vector3 local = face.matrix * (place - face.centre);
    switch (face.kind) {
    case ShapeKind::Cylinder: return std::hypot(local.x, local.y) - face.radius;
    case ShapeKind::Sphere: return Length(local) - face.radius;
    case ShapeKind::Torus: return std::hypot(std::hypot(local.x, local.y) - face.radius, local.z) - face.secondRadius;
    default: return local.z;
    }
}

}

// Touching within the resolution doesn't count.
bool Reach::Spans(double place) const { return low < place - resolution && high > place + resolution; }

Reach ReachOf(const Shape& shape, const Vector3& direction)
{
    // Turns the shape until the direction is upright, then reads the height of its box. Nothing is
    // shifted, so heights still count from the origin, as in HalfSpace.
    const Matrix3 axes = UprightOrientation(direction);
    const auto& m = axes.m;
    const Displacement toAxes(
        Matrix4 { { m[0], m[1], m[2], 0, m[3], m[4], m[5], 0, m[6], m[7], m[8], 0, 0, 0, 0, 1 } });
    const BOX3_box box = BoxAround(Moved(shape, toAxes));
    return { BOX3_ZMIN(&box), BOX3_ZMAX(&box) };
}

Reach ReachOf(const std::vector<Tag>& bodies, const Vector3& direction)
{
    // Starts inside out so that the first face sets both ends; still inside out afterwards means
    // that there were no faces.
    Reach all { HUGE_VAL, -HUGE_VAL };
    for (const Tag body : bodies)
        for (const Shape& face : ShownFacesOf(body)) {
            const Reach reach = ReachOf(face, direction);
            all = { std::min(all.low, reach.low), std::max(all.high, reach.high) };
        }
    return all.low <= all.high ? all : Reach {};
}

BOX3_box BoxAround(const std::vector<Tag>& bodies)
{
    GrowingBox box;
    for (const Tag body : bodies)
        for (const Shape& face : ShownFacesOf(body))
            box.Add(BoxAround(face));
    return box.Get();
}

// A body is convex, or has a single face.
bool IsInside(const Point3& place, Tag body)
{
    const Shapes faces = ShownFacesOf(body);
    // Without faces the test of all of them would hold for every place.
    return !faces.empty()
        && std::ranges::all_of(faces, [&](const Shape& face) { return FindDistance(place, face) < -resolution; });
}

Shapes Intersect(Tag body, const HalfSpace& plane)
{
    Shapes curves;
    // Asked of the whole body, as a single face may end at the plane while the body goes on. With
    // the plane at 10, a face from 0 to 10 is then cut and its neighbour from 10 to 20 is not.
    if (!ReachOf(std::vector { body }, plane.normal).Spans(plane.height))
        return curves;
    // An edge in the plane comes once: with the face that lies behind it.
    for (const Shape& face : ShownFacesOf(body))
        if (const Reach reach = ReachOf(face, plane.normal);
            reach.low < plane.height - resolution && reach.high > plane.height - resolution)
            std::ranges::move(IntersectFace(face, plane), std::back_inserter(curves));
    return curves;
}

Shapes FindCoplanarBorders(Tag body, const HalfSpace& plane)
{
    // The plane and its reverse together leave room only for faces within the resolution of it.
    Shapes curves;
    for (const Shape& face : ShownFacesOf(body))
        if (LiesWithin(face, std::array { plane, HalfSpace { -plane.normal, -plane.height } }))
            std::ranges::move(FindBorder(face), std::back_inserter(curves));
    return curves;
}

bool LiesWithin(const Shape& curve, std::span<const HalfSpace> sides)
{
    return std::ranges::all_of(
        sides, [&](const HalfSpace& side) { return ReachOf(curve, side.normal).high <= side.height + resolution; });
}

Shapes Trim(Shapes curves, std::span<const HalfSpace> sides)
{
    // Each side cuts what the sides before it left. The exchange empties the list for the new
    // pieces while the old ones live on until the inner loop ends.
    for (const HalfSpace& side : sides)
        for (const Shape& curve : std::exchange(curves, {}))
            Trim(curve, side, curves);
    return curves;
}

}
