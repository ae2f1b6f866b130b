/*
 * Answers questions about the faces and curves around an area: whether they share a plane, close
 * into loops, join smoothly or form one cylindrical wall. The functions that take tags first bring
 * the objects into the space of the work part, then pass plain shapes to the geometric functions.
 * Planes and joints are judged on sampled places rather than exactly, so the sampling density and
 * the tolerances decide borderline cases.
 */
#include "host/geometry/face_areas.h"

#include <algorithm>
#include <cmath>

#include "host/geometry/curve_evaluation.h"
#include "host/geometry/curve_sections.h"
#include "host/geometry/face_evaluation.h"
#include "host/math/displacement.h"
#include "host/part/occurrences.h"
#include "host/part/part_context.h"
#include "host/part/parts.h"

namespace Quor {

using namespace Math;
using namespace Headless;

namespace {

// Gives 49 places on a curve, since both ends are included.
constexpr int sampleSteps = 48;
constexpr double largestKink = 1e-3;  // Its sine

// For vectors of length 1 the cross product has the sine of the angle as its length. Opposite
// vectors pass as well, so it doesn't matter which way two faces point.
bool AreParallel(const Vector3& a, const Vector3& b) { return Length(Cross(a, b)) <= largestKink; }

enum class Joint { none, smooth, kinked };

// Faces that share a single corner don't join.
Joint FindJoint(const Shape& first, const Shape& second)
{
    std::vector<Point3> contacts;
    // Both directions are needed: a short border may touch the inside of a larger face whose own
    // border lies elsewhere, and a sphere has no border to offer.
    for (const auto& [one, other] : { std::pair(&first, &second), std::pair(&second, &first) })
        for (const Shape& border : FindBorder(*one))
            for (const Point3& place : SampleCurve(border))
                if (Coincide(place, PointOnFace(*other, ClosestOnFace(*other, place))))
                    contacts.push_back(place);
    // Also true for an empty list, so faces without contact end here before the front is read.
    if (std::ranges::all_of(contacts, [&](const Point3& place) { return Coincide(place, contacts.front()); }))
        return Joint::none;
    const auto isSmooth = [&](const Point3& place) {
        return AreParallel(Row(FindAxesOfFace(first, place), 2), Row(FindAxesOfFace(second, place), 2));
    };
    return std::ranges::all_of(contacts, isSmooth) ? Joint::smooth : Joint::kinked;
}

}

Shape Headless::ShapeSeenFrom(Tag component, Tag object)
{
    const Shape shape = ShownShapeOf(object);
    if (!component || PART_ask_part_of_object(object) != PART_ask_part_of_object(component))
        return shape;
    // The transform leads from the component's part to the assembly, so its inverse leads back.
    // With a component moved by (100, 0, 0), an object shown at (130, 0, 0) lies at (30, 0, 0) in
    // the part.
    return Moved(shape, Displacement(OCC_ask_transform_of_occ(component)).GetInverse());
}

std::vector<Shape> Headless::ShapesInWorkPart(const std::vector<Tag>& objects)
{
    std::vector<Shape> shapes;
    for (const Tag object : objects)
        shapes.push_back(ShapeSeenFrom(CONTEXT_ask_work_occ(), object));
    return shapes;
}

std::vector<Point3> Headless::SampleCurve(const Shape& curve)
{
    if (curve.kind == ShapeKind::Polyline)
        return curve.points;
    const Geometry::CurveWrapper wrapper(curve);
    std::vector<Point3> places;
    for (int i = 0; i <= sampleSteps; i++)
        places.push_back(wrapper.GetPoint(wrapper.ToParameter(static_cast<double>(i) / sampleSteps)));
    return places;
}

std::vector<Shape> Headless::FindBorder(const Shape& face)
{
    const auto side = [&](const FaceParameters& from, const FaceParameters& to) {
        return Shape { .kind = ShapeKind::Line, .start = PointOnFace(face, from), .end = PointOnFace(face, to) };
    };
    switch (face.kind) {
    case ShapeKind::Plane:
        // The sides run around the rectangle, each starting where the one before it ends.
        return { side({ 0, 0 }, { 1, 0 }), side({ 1, 0 }, { 1, 1 }), side({ 1, 1 }, { 0, 1 }),
            side({ 0, 1 }, { 0, 0 }) };
    case ShapeKind::Disc: return { MakeCircle(face.centre, face.matrix, face.radius) };
    case ShapeKind::Cylinder:
        return { MakeCircle(face.start, face.matrix, face.radius), MakeCircle(face.end, face.matrix, face.radius) };
    default: return {};
    }
}

Matrix3 Headless::FindAxesOfFace(const Shape& face, const Point3& near)
{
    constexpr double step = 1e-5;
    const auto [u, v] = ClosestOnFace(face, near);
    // The differences reach a little past the edge of the face when the place lies on its border.
    // That works because PointOnFace accepts parameters outside 0 to 1.
    const Vector3 x = Unit(PointOnFace(face, { u + step, v }) - PointOnFace(face, { u - step, v }));
    const Vector3 y = Unit(PointOnFace(face, { u, v + step }) - PointOnFace(face, { u, v - step }));

    // At the pole of a sphere the first parameter leads nowhere.
    return Length(Cross(x, y)) < largestKink ? face.matrix : FromRows(x, y, Cross(x, y));
}

// Spans a plane by the place farthest from the first one and the place farthest from the line
// through those two, then tests every place against it. For (0, 0, 0), (4, 0, 0) and (4, 3, 0) the
// line runs along (0.8, 0.6, 0), the widest cross product is (0, 0, -2.4), and the normal is (0,
// 0, -1). Its sign depends on the order of the places, so callers that need a certain side must
// choose it themselves.
std::optional<Vector3> Headless::FindCommonNormal(const std::vector<Shape>& curves)
{
    std::vector<Point3> places;
    for (const Shape& curve : curves)
        std::ranges::copy(SampleCurve(curve), std::back_inserter(places));
    if (places.empty())
        return std::nullopt;

    const Point3 first = places.front();
    const Vector3 along =
        Unit(std::ranges::max(places, {}, [&](const Point3& p) { return Distance(p, first); }) - first);
    const auto across = [&](const Point3& place) { return Cross(along, place - first); };
    const Vector3 widest = across(std::ranges::max(places, {}, [&](const Point3& p) { return Length(across(p)); }));
    // Places on one straight line fit many planes. One of these is picked, so a single line still
    // has a normal.
    const Vector3 normal =
        Length(widest) > EQ_ask_length_tolerance() ? Unit(widest) : Row(UprightOrientation(along), 0);
    const auto liesInPlane = [&](const Point3& p) {
        return std::abs(Dot(p - first, normal)) <= EQ_ask_length_tolerance();
    };
    return std::ranges::all_of(places, liesInPlane) ? std::optional(normal) : std::nullopt;
}

// Walks from the free end of a curve to any unused curve that touches it, until the start is
// reached again. A closed curve such as a circle is a loop by itself. Where several curves meet,
// the first unused one in the list is followed.
std::vector<std::vector<Shape>> Headless::FindLoops(std::vector<Shape> curves)
{
    std::vector<std::pair<Point3, Point3>> ends;
    std::ranges::transform(curves, std::back_inserter(ends), EndsOf);

    // Those that are used stand in front.
    std::vector<std::vector<Shape>> loops;
    for (std::size_t used = 0; used < curves.size();) {
        auto [start, reached] = ends[used];
        std::vector<Shape>& loop = loops.emplace_back(1, curves[used++]);
        while (!Coincide(reached, start)) {
            std::size_t next = used;
            while (next < ends.size() && !Coincide(ends[next].first, reached) && !Coincide(ends[next].second, reached))
                next++;
            // One open end discards the loops already found as well, so callers can read an empty
            // result as not closed. An empty input gives the same result.
            if (next == ends.size())
                return {};
            // A curve may be met at its end, in which case the walk goes on from its start. The
            // curve itself is not turned round, so neighbours in a loop can run in opposite
            // directions.
            reached = Coincide(ends[next].first, reached) ? ends[next].second : ends[next].first;
            // Ends and curves are swapped together, because they are matched by index.
            std::swap(ends[used], ends[next]);
            std::swap(curves[used], curves[next]);
            loop.push_back(curves[used++]);
        }
    }
    return loops;
}

bool Headless::AreFacesSmooth(std::vector<Shape> faces)
{
    // Those that have been reached stand in front.
    std::size_t reached = 1;
    // Spreads from the first face over smooth joints. If face 0 joins only face 2, and face 2
    // joins face 1, the order becomes 0, 2, 1 and all three are reached. Pairs of faces already
    // reached are still tested, since they may meet in a kink elsewhere.
    for (std::size_t from = 0; from < reached && from < faces.size(); from++)
        for (std::size_t to = from + 1; to < faces.size(); to++) {
            const Joint joint = FindJoint(faces[from], faces[to]);
            if (joint == Joint::kinked)
                return false;
            // The face that moves back to this index has already been compared with the current
            // one, so the swap skips no pair.
            if (joint == Joint::smooth && to >= reached)
                std::swap(faces[reached++], faces[to]);
        }
    return reached >= faces.size();
}

bool Headless::AreOneWall(const Shape& first, const Shape& second)
{
    // Both ends of the second axis are tested against the first, so cylinders that run in opposite
    // directions still match. Their extents are not compared, so the two may lie apart along the
    // axis.
    const auto isOnAxis = [&](const Point3& place) { return Coincide(place, h400(first.start, first.end, place)); };
    return first.kind == ShapeKind::Cylinder && second.kind == ShapeKind::Cylinder && isOnAxis(second.start)
        && isOnAxis(second.end) && std::abs(first.radius - second.radius) <= EQ_ask_length_tolerance();
}

bool Headless::AreLevel(const Shape& wall, const Point3& first, const Point3& second)
{
    return Coincide(h400(wall.start, wall.end, first), h400(wall.start, wall.end, second));
}

bool CMP_ask_curves_coplanar(const std::vector<Tag>& curves)
{
    // An empty list has no normal and therefore counts as not coplanar.
    return FindCommonNormal(ShapesInWorkPart(curves)).has_value();
}

bool CONSTRAINT_faces_are_cyl_wall(Tag first, Tag second)
{
    const std::vector<Shape> faces = ShapesInWorkPart({ first, second });
    return AreOneWall(faces[0], faces[1]);
}

bool Annot::Geometry::AreFacesG1Continuous(const std::vector<Tag>& faces)
{
    return AreFacesSmooth(ShapesInWorkPart(faces));
}

bool Annot::Geometry::ArePointsCoincidentOnAxis(const std::vector<Tag>& faces, Tag start, Tag end)
{
    // Only the first face is used, and the list must hold at least one.
    const std::vector<Shape> shapes = ShapesInWorkPart({ faces.front(), start, end });
    return AreLevel(shapes[0], shapes[1].centre, shapes[2].centre);
}

}
