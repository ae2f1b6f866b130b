/*
 * Turns the definition of a region into the curves that bound it. Rectangles, circles and rings
 * are laid out flat and, on request, projected onto the faces; a band becomes two circles; an
 * arbitrary region gathers the loops of its areas. An empty result is the sign of failure, and the
 * helpers pass it up, so one part that cannot be made leaves the whole region without a boundary.
 * Lost objects are ruled out first, since the helpers look up shapes by tag without asking again.
 */
#include "host/pmi/region_boundary.h"

#include <algorithm>

#include "host/geometry/face_areas.h"
#include "host/geometry/face_evaluation.h"

namespace Quor::PMI {

using namespace Headless;
using namespace Math;
using Annot::RegionType;

namespace {

using Curves = std::vector<Shape>;

// Where a place meets the faces along a direction, as near to itself as can be.
std::optional<Point3> ProjectPlace(const Point3& place, const Curves& faces, const Vector3& direction)
{
    std::optional<Point3> nearest;
    const auto consider = [&](const Point3& hit) {
        if (!nearest || Distance(hit, place) < Distance(*nearest, place))
            nearest = hit;
    };
    for (const Shape& face : faces) {
        // Rounding may put a place of the face's very border beside it.
        if (Distance(PointOnFace(face, ClosestOnFace(face, place)), place) <= EQ_ask_number_tolerance())
            return place;
        // The place may lie on either side of the face, so both ways are tried. Of a hit 3 ahead
        // and one 1 behind, the latter wins.
        for (const Vector3& way : { direction, -direction })
            if (const std::optional<FaceParameters> hit = PierceFace(face, place, way))
                consider(PointOnFace(face, *hit));
    }
    return nearest;
}

// None when one of them runs off the faces. A curve that lies on them already keeps its shape.
Curves ProjectCurves(Curves curves, const std::vector<Tag>& objects, const Vector3& direction)
{
    Curves faces;
    std::ranges::transform(objects, std::back_inserter(faces), ShownShapeOf);
    for (Shape& curve : curves) {
        Shape projected { .kind = ShapeKind::Polyline };
        bool hasMoved = false;
        for (const Point3& place : SampleCurve(curve)) {
            const std::optional<Point3> hit = ProjectPlace(place, faces, direction);
            if (!hit)
                return {};
            projected.points.push_back(*hit);
            hasMoved |= Distance(*hit, place) > EQ_ask_number_tolerance();
        }
        // A circle that lies on the faces stays a true circle. Once a single sample has moved, the
        // polyline through the hits replaces the curve.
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
    if (width <= 0 || height <= 0)
        return {};
    // The anchor counts row by row through a grid of 3 by 3 and tells where on the shape the
    // origin sits. Anchor 5 gives column 2 and row 1: with a width of 40 the centre lies 20 back
    // along the first axis, at the height of the origin. Anchor 4 puts the centre on the origin.
    const int column = region.anchor % 3, row = region.anchor / 3;
    const Point3 centre = origin + Row(axes, 0) * (width * (1 - column) / 2) + Row(axes, 1) * (height * (row - 1) / 2);
    if (isRectangle)
        return FindBorder({ .kind = ShapeKind::Plane,
            .centre = centre,
            .matrix = axes,
            .radius = width / 2,
            .secondRadius = height / 2 });
    if (region.type == RegionType::circular)
        return { MakeCircle(centre, axes, width / 2) };
    // A ring needs a real hole: outer 20 with inner 20 gives nothing, and neither does inner 0.
    if (region.innerDiameter <= 0 || region.innerDiameter >= width)
        return {};
    return { MakeCircle(centre, axes, width / 2), MakeCircle(centre, axes, region.innerDiameter / 2) };
}

Curves FindFlatBoundary(const RegionDefinition& region, const Matrix3& planeAxes)
{
    const Point3 origin = ShownShapeOf(region.origin).centre;
    if (region.faces.empty())
        return LayOutFlat(region, origin, planeAxes);
    // Once a face is picked, the axes of the plane no longer matter. The third row of these axes
    // is also the direction of projection below.
    const Matrix3 axes = FindAxesOfFace(ShownShapeOf(region.faces.front()), origin);
    const Curves flat = LayOutFlat(region, origin, axes);
    if (!region.conformsToFaces)
        return flat;
    return Annot::Geometry::AreFacesG1Continuous(region.faces) ? ProjectCurves(flat, region.faces, Row(axes, 2))
                                                               : Curves();
}

// Bands on cylinders

Curves FindBand(const RegionDefinition& region)
{
    if (region.faces.empty()
        || Annot::Geometry::ArePointsCoincidentOnAxis(region.faces, region.startPoint, region.endPoint))
        return {};
    // The points settle only the centres of the circles; axes and radius come from the first face.
    const Shape wall = ShownShapeOf(region.faces.front());
    Curves circles;
    for (const Tag point : { region.startPoint, region.endPoint })
        circles.push_back(MakeCircle(h400(wall.start, wall.end, ShownShapeOf(point).centre), wall.matrix, wall.radius));
    return circles;
}

// Arbitrary areas

bool IsSameCurve(const Shape& first, const Shape& second)
{
    const auto isNear = [](const Point3& a, const Point3& b) { return Distance(a, b) <= EQ_ask_length_tolerance(); };
    if (first.kind != second.kind)
        return false;
    // Two faces may run along their shared line in opposite directions, so swapped ends match too.
    if (first.kind == ShapeKind::Line)
        return (isNear(first.start, second.start) && isNear(first.end, second.end))
            || (isNear(first.start, second.end) && isNear(first.end, second.start));
    return isNear(first.centre, second.centre) && std::abs(first.radius - second.radius) <= EQ_ask_length_tolerance();
}

// Without the borders that two of them share.
Curves FindOuterBorder(const std::vector<Tag>& faces)
{
    Curves outer;
    // A border that is met again removes its twin and isn't added itself. Of two rectangles side
    // by side, the first leaves 4 lines; the second takes away the shared one and adds 3, which
    // makes 6.
    for (const Tag face : faces)
        for (const Shape& border : FindBorder(ShownShapeOf(face)))
            if (std::erase_if(outer, [&](const Shape& known) { return IsSameCurve(known, border); }) == 0)
                outer.push_back(border);
    return outer;
}

// As seen along the normal of the loop.
bool Encloses(const Curves& loop, const Vector3& normal, const Point3& point)
{
    const Matrix3 axes = UprightOrientation(normal);
    bool isInside = false;
    // Counts where the loop crosses a ray from the point along the first axis; an odd number means
    // inside. The order and direction of the curves don't matter.
    for (const Shape& curve : loop) {
        const std::vector<Point3> places = SampleCurve(curve);
        for (std::size_t i = 1; i < places.size(); i++) {
            const Vector3 a = axes * (places[i - 1] - point), b = axes * (places[i] - point);
            // A place level with the ray counts as below, so a corner on it isn't counted twice.
            // From (2, 1) to (4, -1) the crossing is at 2 + 2 * 1 / 2 = 3, ahead of the point.
            const bool isAAbove = a.y > EQ_ask_number_tolerance(), isBAbove = b.y > EQ_ask_number_tolerance();
            if (isAAbove != isBAbove && a.x + (b.x - a.x) * a.y / (a.y - b.y) > 0)
                isInside = !isInside;
        }
    }
    return isInside;
}

Curves FindBoundaryOfArea(const RegionArea& area)
{
    if (!Annot::Geometry::AreFacesG1Continuous(area.faces))
        return {};
    if (area.curves.empty())
        return FindOuterBorder(area.faces);
    if (!AreCurvesClosed(area.curves))
        return {};
    Curves loop;
    std::ranges::transform(area.curves, std::back_inserter(loop), ShownShapeOf);
    if (area.faces.empty())
        return loop;

    // Curves on faces need a common normal, as the direction to project along, and a seed point
    // that tells which side of the loop is meant.
    const std::optional<Vector3> normal = FindCommonNormal(area.curves);
    Curves boundary = normal && area.point ? ProjectCurves(loop, area.faces, *normal) : Curves();
    // With the seed outside the loop, the loop is a hole in the area, so the outer border of the
    // faces bounds it as well.
    if (!boundary.empty() && !Encloses(loop, *normal, ShownShapeOf(area.point).centre))
        std::ranges::move(FindOuterBorder(area.faces), std::back_inserter(boundary));
    return boundary;
}

Curves FindBoundaryOfAreas(const std::vector<RegionArea>& areas)
{
    Curves all;
    // An area with nothing picked has no boundary either and would empty the whole result, so such
    // areas must be left out beforehand.
    for (const RegionArea& area : areas) {
        Curves boundary = FindBoundaryOfArea(area);
        if (boundary.empty())
            return {};
        std::ranges::move(boundary, std::back_inserter(all));
    }
    return all;
}

}

// Passes on unset objects as 0, and also those that the present type doesn't use, so a visitor
// must cope with both.
void RegionDefinition::VisitObjects(const std::function<void(Tag)>& visit) const
{
    std::ranges::for_each(std::array { origin, startPoint, endPoint }, visit);
    std::ranges::for_each(faces, visit);
    for (const RegionArea& area : areas) {
        std::ranges::for_each(area.faces, visit);
        std::ranges::for_each(area.curves, visit);
        visit(area.point);
    }
}

bool RegionDefinition::HasLostObject() const
{
    bool isLost = false;
    // 0 means that nothing was picked, which is no loss. Lost is a tag that no longer leads to an
    // object.
    VisitObjects([&](Tag object) { isLost |= object && !TAG_ask_pointer_of_tag(object); });
    return isLost;
}

std::vector<Shape> RegionDefinition::FindBoundary(const Matrix3& planeAxes) const
{
    if (HasLostObject())
        return {};
    switch (type) {
    case RegionType::cylindrical: return startPoint && endPoint ? FindBand(*this) : Curves();
    case RegionType::arbitrary: return FindBoundaryOfAreas(areas);
    default: return origin ? FindFlatBoundary(*this, planeAxes) : Curves();
    }
}

}
