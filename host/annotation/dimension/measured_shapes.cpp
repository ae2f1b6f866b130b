/*
 * Finds the shape that a reference of a dimension means, and keeps a picked point in its place on
 * that shape while the object changes. A measurable object offers shapes of its own, among which
 * the point and the line type choose; other objects are left to the drawing. Anchor remembers the
 * choice and the relative place, and evaluates them later on the shape as it is then. FollowedPick
 * keeps one anchor for a pick and renews it when the pick changes.
 */
#include "host/annotation/dimension/measured_shapes.h"

#include "host/annotation/core/spline_arcs.h"
#include "host/annotation/dimension/dimension_figures.h"
#include "host/drawing/member_views.h"
#include "host/drawing/view_curves.h"
#include "host/geometry/curve_evaluation.h"
#include "host/geometry/face_evaluation.h"
#include "host/geometry/seen_arcs.h"
#include "host/geometry/shape_tests.h"
#include "host/part/occurrences.h"
#include "host/part/parts.h"

namespace Quor::Annot {

using namespace Math;
using Geometry::CurveWrapper;
using Headless::Shape;
using Headless::ShapeKind;

// Null for objects that don't offer shapes of their own; the callers then take another way.
static const IMeasurable* FindMeasurable(Tag object)
{
    return dynamic_cast<const IMeasurable*>(TAG_ask_pointer_of_tag(object));
}

Shape FindMeasuredShape(Tag object, const Point3& picked)
{
    return FindMeasuredShape({ .assoc_object_1 = object, .point = picked });
}

Shape FindMeasuredShape(const ANNOT_associativity_s& reference)
{
    const IMeasurable* measurable = FindMeasurable(reference.assoc_object_1);
    if (!measurable)
        return Drawing::FindShapeMeant(reference.assoc_object_1);
    const std::vector<Shape> shapes = measurable->GetMeasuredShapes();
    // The index is asked for only when there are shapes. A measurable object without them gives a
    // default shape.
    return shapes.empty() ? Shape() : shapes[measurable->FindMeasuredShape(reference.point, reference.lineType)];
}

double AskShortestLength(const ANNOT_associativity_s& reference)
{
    constexpr double shortestInInches = 0.0004;  // About a hundredth of a millimetre
    // The part of the object decides the units; the view stands in when the reference has no
    // object.
    const Tag holder = PART_ask_part_of_object(reference.assoc_object_1 ? reference.assoc_object_1 : reference.view);
    return PART_ask_units(holder) == PART_inches ? shortestInInches : EQ_ask_length_tolerance();
}

void MeanLine(ANNOT_associativity_s& reference, ANNOT_assoc_line_type_e lineType)
{
    const IMeasurable* measurable =
        reference.pointType == assocObject ? FindMeasurable(reference.assoc_object_1) : nullptr;
    // The line type is set only if one of the shapes is an arc. Otherwise the reference stays as
    // it was.
    if (measurable && std::ranges::count(measurable->GetMeasuredShapes(), ShapeKind::Ellipse, &Shape::kind) > 0)
        reference.lineType = lineType;
}

bool IsLost(const ANNOT_associativity_s& reference)
{
    // An empty tag is not a loss, so a reference to a view alone is lost only with that view.
    const auto isGone = [](Tag object) { return object && !OCC_ask_original_of_occ(object); };
    return isGone(reference.assoc_object_1) || isGone(reference.assoc_object_2)
        || Drawing::ViewMember::IsDeleted(reference.view);
}

Anchor::Anchor(const ANNOT_associativity_s& reference)
{
    if (const IMeasurable* measurable = FindMeasurable(reference.assoc_object_1)) {
        m_shapeIndex = measurable->FindMeasuredShape(reference.point, reference.lineType);
        // The count is kept to notice later that the object offers other shapes than now, which
        // makes the index meaningless.
        m_shapeCount = measurable->GetMeasuredShapes().size();
    }
    const Shape shape = FindMeasuredShape(reference);
    if (Headless::IsFace(shape)) {
        const Headless::FaceParameters place = ClosestOnFace(shape, reference.point);
        m_u = place.u;
        m_v = place.v;
    } else {
        const CurveWrapper curve(shape);
        // A fraction survives a change of length. A point at 4 on a line of 10 is kept as 0.4 and
        // lies at 8 once the line is 20 long.
        m_u = curve.ToFraction(curve.FindClosest(reference.point));
    }
}

// After a long way, another line may be nearer to the former point than the one that was meant.
Shape Anchor::FindShape(const ANNOT_associativity_s& reference) const
{
    const IMeasurable* measurable = FindMeasurable(reference.assoc_object_1);
    const std::vector<Shape> shapes = measurable ? measurable->GetMeasuredShapes() : std::vector<Shape>();
    // Index 2 of 4 shapes is used while there are still 4; with 5, the reference chooses anew by
    // its point. Objects that are not measurable have a count of 0 and always go that way.
    return m_shapeIndex < m_shapeCount && shapes.size() == m_shapeCount ? shapes[m_shapeIndex]
                                                                        : FindMeasuredShape(reference);
}

Point3 Anchor::FindPoint(const ANNOT_associativity_s& reference) const
{
    const Shape shape = FindShape(reference);
    // Without a shape the former point is the best answer, as it is below when no crossing or arc
    // is found.
    if (shape.kind == ShapeKind::None)
        return reference.point;
    if (reference.pointType == assocIntersection)
        return FindCrossing(reference.assoc_object_1, reference.assoc_object_2, reference.view, reference.point)
            .value_or(reference.point);
    // Must come before the general case, since the centre of an arc drawn as a polyline has to be
    // found from its points.
    if (reference.pointType == assocCentre && shape.kind == ShapeKind::Polyline) {
        const auto arc = FindSeenArc(shape, ANN_ask_arc_projection_matrix(reference.view), EQ_ask_length_tolerance());
        return arc ? arc->centre : reference.point;
    }
    // The centre of a cylinder is a place on its axis: with 0.25 and an axis of 40, it lies 10
    // from the start.
    if (reference.pointType == assocCentre)
        return shape.kind == ShapeKind::Cylinder ? shape.start + (shape.end - shape.start) * m_v : shape.centre;
    if (Headless::IsFace(shape))
        return PointOnFace(shape, { m_u, m_v });
    const CurveWrapper curve(shape);
    return curve.GetPoint(curve.ToParameter(m_u));
}

ANNOT_associativity_s FollowedPick::BringUpToDate(const ANNOT_associativity_s& picked)
{
    if (!picked.assoc_object_1)
        return picked;
    // The caller has to pass the original pick each time. A followed one with a moved point would
    // count as a new pick and be anchored again.
    if (picked != m_picked) {
        m_picked = picked;
        m_anchor = Anchor(picked);
        // The anchor's own point is kept for comparison, because the pick may lie slightly beside
        // the shape. While the shape stays, the pick is thus returned exactly as it was made.
        m_anchoredAt = m_anchor.FindPoint(picked);
        return picked;
    }
    ANNOT_associativity_s followed = picked;
    if (const Point3 now = m_anchor.FindPoint(picked); now != m_anchoredAt)
        followed.point = now;
    return followed;
}

}
