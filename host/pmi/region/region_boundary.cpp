/*
 * Works out the boundary curves of a region from the faces, curves and points that define it.
 * RegionDefinition::FindBoundary first rules out lost objects, then goes by type to a flat shape,
 * a band on a cylinder or a set of arbitrary areas. The helpers pass plain shapes along, which
 * ShapeOf and ShapesOf fetch for the tags. An empty list is the common sign for "no region" and
 * goes up through the helpers to the caller, so a partial boundary isn't given.
 */
#include "host/pmi/region/region_boundary.h"

#include <algorithm>

#include "host/geometry/face_areas.h"
#include "host/geometry/face_evaluation.h"
#include "host/part/occurrences.h"

namespace Quor::PMI {

using namespace Headless;
using namespace Math;
using Annot::RegionType;

namespace {

using Curves = std::vector<Shape>;

void Append(Curves& all, const Curves& more) { all.insert(all.end(), more.begin(), more.end()); }

double DistanceToFace(const Shape& face, const Point3& place)
{
    return Distance(PointOnFace(face, ClosestOnFace(face, place)), place);
}

// Where a place meets the faces along a direction, as near to itself as can be.
std::optional<Point3> ProjectPlace(const Point3& place, const Curves& faces, const Vector3& direction)
{
    std::optional<Point3> nearest;
    const auto consider = [&](const Point3& hit) {
        if (!nearest || Distance(hit, place) < Distance(*nearest, place))
            nearest = hit;
    };
    // A place that already lies on a face is returned untouched, which lets ProjectCurves see that
    // nothing has moved. Otherwise the faces are pierced both ways, because a face may lie on
    // either side of the place.
    for (const Shape& face : faces) {
        // Rounding may put a place of the face's very border beside it.
        if (DistanceToFace(face, place) <= EQ_ask_number_tolerance())
            return place;
        for (const Vector3& way : { direction, -direction })
            if (const std::optional<FaceParameters> hit = PierceFace(face, place, way))
                consider(PointOnFace(face, *hit));
    }
    return nearest;
}

// Between the points of a spline too, since the faces may bend there.
std::vector<Point3> FindPlacesToProject(const Shape& curve)
{
    constexpr int fewestSteps = 48;
    const std::vector<Point3> samples = SampleCurve(curve);
    // Shares at least 48 steps or so among the stretches between samples. A line with 2 samples
    // gets 48 steps, a curve with 13 samples gets 48 / 12 = 4 for each stretch, and one with 100
    // samples gets the minimum of 1. The inner maximum keeps a single sample from causing a
    // division by zero.
    const int stepsBetween = std::max(1, fewestSteps / std::max<int>(1, std::ssize(samples) - 1));
    std::vector places { samples.front() };
    // Counts down to 0 so that a stretch ends exactly on its sample. With 4 steps the first place
    // has 3 left and lies a quarter of the way from the former sample.
    for (std::size_t i = 1; i < samples.size(); i++)
        for (int stepsLeft = stepsBetween - 1; stepsLeft >= 0; stepsLeft--)
            places.push_back(samples[i] + (samples[i - 1] - samples[i]) * (1.0 * stepsLeft / stepsBetween));
    return places;
}

// None when one of them runs off the faces. A curve that lies on them already keeps its shape.
Curves ProjectCurves(Curves curves, const Curves& faces, const Vector3& direction)
{
    for (Shape& curve : curves) {
        Shape projected { .kind = ShapeKind::Polyline };
        bool hasMoved = false;
        for (const Point3& place : FindPlacesToProject(curve)) {
            const std::optional<Point3> hit = ProjectPlace(place, faces, direction);
            // One miss gives up all the curves, since a boundary with a gap would bound nothing.
            if (!hit)
                return {};
            projected.points.push_back(*hit);
            hasMoved |= Distance(*hit, place) > EQ_ask_number_tolerance();
        }
        // Replaced only when some place has moved, so a circle on a flat face stays a circle
        // instead of becoming a polyline.
        if (hasMoved)
            curve = std::move(projected);
    }
    return curves;
}

// Rectangles, circles and rings

Curves LayOutFlat(const RegionDefinition& region, const Point3& origin, const Matrix3& axes)
{
    const bool isRectangle = region.type == RegionType::rectangular;
    const double width = isRectangle ? region.width : region.outerDiameter;
    const double height = isRectangle ? region.height : region.outerDiameter;
    // Circles and rings use the outer diameter for both sizes, so this one test covers the three
    // flat types.
    if (width <= 0 || height <= 0)
        return {};
    const int column = Annot::ColumnOfAnchor(region.anchor), row = Annot::RowOfAnchor(region.anchor);
    // The origin is the anchor, not the centre. With a width of 20 and a height of 10, column 0
    // and row 0 put the centre 10 along the first axis and 5 back along the second. Column 1 and
    // row 1 leave it on the origin.
    const Point3 centre = origin + Row(axes, 0) * (width * (1 - column) / 2) + Row(axes, 1) * (height * (row - 1) / 2);
    if (isRectangle)
        return FindBorder({ .kind = ShapeKind::Plane,
            .centre = centre,
            .matrix = axes,
            .radius = width / 2,
            .secondRadius = height / 2 });
    if (region.type == RegionType::circular)
        return { MakeCircle(centre, axes, width / 2) };
    // A ring needs a hole that is larger than nothing and smaller than the outer circle: 5 in 10
    // will do, 10 in 10 won't.
    if (region.innerDiameter <= 0 || region.innerDiameter >= width)
        return {};
    return { MakeCircle(centre, axes, width / 2), MakeCircle(centre, axes, region.innerDiameter / 2) };
}

Curves FindFlatBoundary(const RegionDefinition& region, const Matrix3& planeAxes)
{
    const Point3 origin = region.ShapeOf(region.origin).centre;
    const Curves faces = region.ShapesOf(region.faces);
    if (faces.empty())
        return LayOutFlat(region, origin, planeAxes);
    // The face nearest to the origin gives the axes and replaces the plane's. Taking the minimum
    // needs at least one face, which the return above ensures.
    const Shape nearest = std::ranges::min(faces, {}, [&](const Shape& face) { return DistanceToFace(face, origin); });
    const Matrix3 axes = FindAxesOfFace(nearest, origin);
    const Curves flat = LayOutFlat(region, origin, axes);
    if (!region.conformsToFaces)
        return flat;
    // The flat curves are projected along the third axis of that nearest face. Faces that don't
    // join smoothly give no boundary.
    return AreFacesSmooth(faces) ? ProjectCurves(flat, faces, Row(axes, 2)) : Curves();
}

// Bands on cylinders

Curves FindBand(const RegionDefinition& region)
{
    const Curves faces = region.ShapesOf(region.faces);
    if (faces.empty())
        return {};
    const Shape& wall = faces.front();
    const Point3 start = region.ShapeOf(region.startPoint).centre, end = region.ShapeOf(region.endPoint).centre;
    // The first face supplies the axis and radius of both circles, so the others must belong to
    // the same wall. Points that are level would not bound a band.
    if (!std::ranges::all_of(faces, std::bind_front(AreOneWall, wall)) || AreLevel(wall, start, end))
        return {};
    const auto around = [&](const Point3& place) {
        return MakeCircle(h400(wall.start, wall.end, place), wall.matrix, wall.radius);
    };
    return { around(start), around(end) };
}

// Arbitrary areas

// What is left of a curve of one face's border beside a curve of another one's.
Curves Subtract(const Shape& curve, const Shape& other)
{
    if (curve.kind != other.kind)
        return { curve };
    // Curves other than lines are taken away whole or not at all; a partial overlap isn't split.
    if (curve.kind != ShapeKind::Line) {
        const bool isSame =
            Coincide(curve.centre, other.centre) && std::abs(curve.radius - other.radius) <= EQ_ask_length_tolerance();
        return isSame ? Curves() : Curves { curve };
    }
    const auto isInLine = [&](const Point3& place) { return Coincide(place, h400(curve.start, curve.end, place)); };
    if (!isInLine(other.start) || !isInLine(other.end))
        return { curve };
    const Vector3 along = curve.end - curve.start;
    const auto fractionOf = [&](const Point3& place) {
        return std::clamp(Dot(place - curve.start, along) / Dot(along, along), 0.0, 1.0);
    };
    const double a = fractionOf(other.start), b = fractionOf(other.end);
    Curves rest { { .kind = ShapeKind::Line, .start = curve.start, .end = curve.start + along * std::min(a, b) },
        { .kind = ShapeKind::Line, .start = curve.start + along * std::max(a, b), .end = curve.end } };
    // Drops the pieces without length, which arise where the other line reaches an end of this
    // one.
    std::erase_if(rest, [](const Shape& piece) { return Coincide(piece.start, piece.end); });
    return rest;
}

Curves SubtractAll(Curves curves, const Curves& others)
{
    // The list is emptied and refilled for each of the others, so what one leaves over is what the
    // next one cuts.
    for (const Shape& other : others)
        for (const Shape& curve : std::exchange(curves, {}))
            Append(curves, Subtract(curve, other));
    return curves;
}

// Without the stretches that two of them share.
Curves FindOuterBorder(const Curves& faces)
{
    Curves outer;
    for (const Shape& face : faces) {
        // Both differences need the border as it was found so far. Were the shared stretch first
        // cut from it, the new face's border would keep that stretch. For edges 0 to 10 and 0 to 4
        // on one line, only 4 to 10 remains.
        const Curves border = FindBorder(face), added = SubtractAll(border, outer);
        outer = SubtractAll(outer, border);
        Append(outer, added);
    }
    return outer;
}

// A sphere or torus ends nowhere; its widest circle marks it.
Curves FindOutlineOfFaces(const Curves& faces)
{
    const Curves border = FindOuterBorder(faces);
    const Shape& face = faces.front();
    // Faces whose borders cancel one another out give an empty result; the circle is only for a
    // first face that has no border of its own. Radii of 10 and 2 give a circle of 12.
    if (!border.empty() || !FindBorder(face).empty())
        return border;
    return { MakeCircle(face.centre, face.matrix, face.radius + face.secondRadius) };
}

// As seen along the normal of the loop.
bool Encloses(const Curves& loop, const Vector3& normal, const Point3& point)
{
    // Counts how often a ray along the first axis crosses the sampled loop; an odd count means
    // inside. The point becomes the zero of the turned coordinates.
    const Matrix3 axes = UprightOrientation(normal);
    bool isInside = false;
    for (const Shape& curve : loop) {
        const std::vector<Point3> places = SampleCurve(curve);
        for (std::size_t i = 1; i < places.size(); i++) {
            const Vector3 a = axes * (places[i - 1] - point), b = axes * (places[i] - point);
            const bool isAAbove = a.y > EQ_ask_number_tolerance(), isBAbove = b.y > EQ_ask_number_tolerance();
            // Only a piece with one end above and one not can cross, so the two y values differ
            // and the division is sound. From (1, -1) to (3, 1) the crossing lies at 1 + 2 * 0.5 =
            // 2, which counts because it is above 0.
            if (isAAbove != isBAbove && a.x + (b.x - a.x) * a.y / (a.y - b.y) > 0)
                isInside = !isInside;
        }
    }
    return isInside;
}

// The loops that no other one parts from the seed; and the border of the faces, unless one of them runs around it.
Curves FindBoundaryAroundSeed(
    const std::vector<Curves>& loops, const Curves& faces, const Vector3& normal, const Point3& seed)
{
    Curves reached;
    for (const Curves& loop : loops) {
        // One place stands for the whole loop, which holds as long as the loops don't cross. With
        // a seed between two nested loops both are reached; a third loop within the inner one is
        // not, as the inner one encloses it but not the seed.
        const Point3 place = SampleCurve(loop.front()).front();
        const auto parts = [&](const Curves& other) {
            return &other != &loop && Encloses(other, normal, place) != Encloses(other, normal, seed);
        };
        if (std::ranges::none_of(loops, parts))
            Append(reached, loop);
    }
    Curves boundary = ProjectCurves(reached, faces, normal);
    const auto enclosesSeed = [&](const Curves& loop) { return Encloses(loop, normal, seed); };
    // The border of the faces is added only to a projected boundary that exists, so a failed
    // projection still gives none.
    if (!boundary.empty() && std::ranges::none_of(loops, enclosesSeed))
        Append(boundary, FindOuterBorder(faces));
    return boundary;
}

// Faces alone give their outline, and curves alone bound the area themselves if they form loops.
// With both, the point chooses the side, so it is required, as is a normal that the curves share.
Curves FindBoundaryOfArea(const RegionDefinition& region, const RegionArea& area)
{
    const Curves faces = region.ShapesOf(area.faces), curves = region.ShapesOf(area.curves);
    if (!AreFacesSmooth(faces))
        return {};
    if (curves.empty())
        return faces.empty() ? Curves() : FindOutlineOfFaces(faces);
    const std::vector<Curves> loops = FindLoops(curves);
    if (loops.empty())
        return {};
    if (faces.empty())
        return curves;
    const std::optional<Vector3> normal = FindCommonNormal(curves);
    return normal && area.point ? FindBoundaryAroundSeed(loops, faces, *normal, region.ShapeOf(area.point).centre)
                                : Curves();
}

Curves FindBoundaryOfAreas(const RegionDefinition& region)
{
    Curves all;
    for (const RegionArea& area : region.areas) {
        const Curves boundary = FindBoundaryOfArea(region, area);
        // A single area without a boundary voids the whole region, rather than leaving a smaller
        // one.
        if (boundary.empty())
            return {};
        Append(all, boundary);
    }
    return all;
}

}

std::vector<Tag> RegionDefinition::AskObjects() const
{
    std::vector objects { origin, startPoint, endPoint };
    std::ranges::copy(faces, std::back_inserter(objects));
    for (const RegionArea& area : areas) {
        std::ranges::copy(area.faces, std::back_inserter(objects));
        std::ranges::copy(area.curves, std::back_inserter(objects));
        objects.push_back(area.point);
    }
    // Inputs that aren't set are dropped here, so that HasLostObject doesn't take them for lost
    // ones.
    std::erase(objects, NULL_TAG);
    return objects;
}

void RegionDefinition::VisitObjects(const std::function<void(Tag)>& visit) const
{
    for (const Tag object : AskObjects()) {
        visit(object);
        if (OCC_is_occurrence(object))
            visit(OCC_ask_original_of_occ(object));
    }
}

bool RegionDefinition::HasLostObject() const
{
    // An object counts as lost when no original is found for it, and so does the region when a
    // component in seenFrom no longer has a pointer.
    return !std::ranges::all_of(AskObjects(), OCC_ask_original_of_occ)
        || std::ranges::any_of(seenFrom, [](const auto& seen) { return !TAG_ask_pointer_of_tag(seen.second); });
}

Shape RegionDefinition::ShapeOf(Tag object) const
{
    // An object without an entry is looked up with NULL_TAG for its component.
    const auto seen = seenFrom.find(object);
    return ShapeSeenFrom(seen == seenFrom.end() ? NULL_TAG : seen->second, object);
}

std::vector<Shape> RegionDefinition::ShapesOf(const std::vector<Tag>& objects) const
{
    std::vector<Shape> shapes;
    for (const Tag object : objects)
        shapes.push_back(ShapeOf(object));
    return shapes;
}

std::vector<Shape> RegionDefinition::FindBoundary(const Matrix3& planeAxes) const
{
    // Lost objects end the search before a shape is asked for. Callers take the empty result as a
    // reason to keep the former boundary.
    if (HasLostObject())
        return {};
    switch (type) {
    case RegionType::cylindrical: return startPoint && endPoint ? FindBand(*this) : Curves();
    case RegionType::arbitrary: return FindBoundaryOfAreas(*this);
    default: return origin ? FindFlatBoundary(*this, planeAxes) : Curves();
    }
}

}
