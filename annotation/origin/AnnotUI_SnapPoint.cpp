/*
 * Builds an associative point from the record of a cursor snap. CreateSnapPoint first maps the
 * record to the work part, then a short-lived SnapPointMaker chooses the construction by the type
 * of snap: on a curve, at a centre, quadrant or intersection, on a face, or at a bare position.
 * Scalars carry the parameters of points on curves and faces. ReleaseSnapPoint is the counterpart
 * that disposes of a point no longer needed.
 */
#include "annotation/origin/AnnotUI_SnapPoint.h"

#include <numbers>
#include <optional>

#include "host/annotation/core/associativity.h"
#include "host/geometry/curve_evaluation.h"
#include "host/geometry/shape_tests.h"
#include "host/geometry/smart_points.h"
#include "host/interfaces/points_and_sections.h"
#include "host/part/entity_records.h"
#include "host/part/model_update.h"
#include "host/part/occurrences.h"
#include "host/part/part_context.h"
#include "host/pmi/design_in_context.h"
#include "host/selection/snapping.h"

namespace Quor::AnnotUI {

namespace {

using InContext = PMI::IPMIDesignInContextManager;

// Snaps that are made like others.
enum {
    alsoOnCurve = 9,
    alsoIntersection = 19,
};

// Where objects of another component take part, the point hangs on what the assembly shows.
INFER_PT_data_s MapToWorkPart(INFER_PT_data_s snap)
{
    const Tag first = InContext::AsWorkPartHasIt(snap.first.tag), second = InContext::AsWorkPartHasIt(snap.second.tag);
    // A second object of 0 doesn't count as unchanged, or a snap to a single object could be taken
    // for one that needs no mapping.
    if (first == snap.first.tag || (second && second == snap.second.tag))
        return snap;
    snap.first.tag = first;
    snap.second.tag = second;
    // The position must move together with the tags, because free points and the projection onto
    // curves use it.
    InContext::TransformPointToWorkPart(snap.modelPosition, snap.modelPosition);
    return snap;
}

// Makes one point for one snap. It keeps a reference to the record, so it mustn't outlive it;
// CreateSnapPoint uses it within a single expression, to the end of which the mapped record lives.
class SnapPointMaker {
public:
    SnapPointMaker(const INFER_PT_data_s& snap, int updateOption)
        : m_snap(snap), m_object(snap.first.tag), m_part(CONTEXT_ask_work_part()), m_updateOption(updateOption)
    {
        Math::Point3 onScreen;
        // Of the two results only the rectified model position is kept; the one on the screen is
        // dropped.
        INFER_PT_ask_rectified_pos(&snap, onScreen, m_position);
    }

    Tag Make() const
    {
        // The cast to int lets the plain values 9 and 19 stand as cases beside the named types.
        switch (static_cast<int>(m_snap.snapType)) {
        // Rounding takes the end nearer to the cursor, whichever way the curve runs: a fraction of
        // 0.2 gives 0, one of 0.8 gives 1, for start and end alike. The two differ only in the
        // fallback when no fraction is found.
        case INFER_PT_start: return MakeOnCurve(std::round(FindFraction().value_or(0)));
        case INFER_PT_end: return MakeOnCurve(std::round(FindFraction().value_or(1)));
        case INFER_PT_middle: return MakeOnCurve(0.5);
        case INFER_PT_on_curve:
        // Here no fallback makes sense, so without a fraction there is no point.
        case alsoOnCurve: return FindFraction() ? MakeOnCurve(*FindFraction()) : NULL_TAG;
        case INFER_PT_centre: return m_points.CreateArcCenterPoint(m_part, m_object, m_updateOption);
        case INFER_PT_existing_point: return MakeOnObject();
        case INFER_PT_quadrant: return MakeOnQuadrant();
        case INFER_PT_intersection:
        case alsoIntersection:
            return m_points.CreateIntersectionPoint(m_part, m_object, m_snap.second.tag, m_position, m_updateOption);
        case INFER_PT_on_face: return MakeOnFace();
        case INFER_PT_at_position: return m_points.CreatePoint(m_part, m_position, m_updateOption);
        default: return NULL_TAG;
        }
    }

private:
    Tag MakeScalar(double value) const { return m_scalars.CreateScalar(m_part, value, m_updateOption); }

    Tag MakeOnCurve(double fraction) const
    {
        return m_points.CreatePointOnCurve(m_part, m_object, MakeScalar(fraction), m_updateOption);
    }

    Tag MakeOnFace() const
    {
        const Tag u = MakeScalar(m_snap.u);
        const Tag v = MakeScalar(m_snap.v);
        return m_points.CreatePointOnFace(m_part, m_object, u, v, m_updateOption);
    }

    // Where on the curve the cursor is, none on an object that is no curve.
    std::optional<double> FindFraction() const
    {
        // The curve is evaluated on the original, so the cursor position has to be mapped from the
        // occurrence to the prototype before it is projected.
        const EVC_evaluator_s curve = EVC_initialize(OCC_ask_original_of_occ(m_object));
        double parameter = 0;
        if (!EVC_project_point(curve, OCC_map_to_prototype(m_object, m_position), parameter))
            return std::nullopt;
        return EVC_normalize_parameter(curve, parameter);
    }

    Tag MakeOnObject() const
    {
        constexpr int withoutPointOfItsOwn = 162;
        POINT_annotation_parms_s place;
        // An object with a place on an annotation is settled here and doesn't reach the test of
        // its type: it gives a point on that annotation if SelIsTDPTableObject accepts it,
        // otherwise 0.
        if (POINT_on_annotation_parms(m_object, &place))
            return SelIsTDPTableObject(place.annotation) ? m_points.CreatePointOnAnnotation(m_part, place.annotation,
                       place.positionKind, place.blockKind, MakeScalar(place.parameter), m_updateOption)
                                                         : NULL_TAG;
        int type = 0, subtype = 0;
        RM_ask_entity_type_and_subtype(m_object, type, subtype);
        // Objects of this one type get a point at the snapped position, which doesn't follow them.
        return type == withoutPointOfItsOwn ? m_points.CreatePoint(m_part, m_position, m_updateOption)
                                            : m_points.CreatePointFromObject(m_part, m_object, 0, m_updateOption);
    }

    // The quadrant at which the cursor is; a little before its point already counts.
    Tag MakeOnQuadrant() const
    {
        const Tag original = OCC_ask_original_of_occ(m_object);
        const auto* arc = OM::TagToTypedPointer<RM_displayable_entity>(original);
        Math::Point3 centre;
        double radius = 0;
        if (!arc || !CONSTRAINT_ask_circle_data(original, centre, radius))
            return NULL_TAG;
        // The orientation turns the vector from the centre into the arc's own axes, so the angle
        // counts from the arc's x direction and not from that of the part.
        const Math::Vector3 toCursor = arc->GetOrientation() * (OCC_map_to_prototype(m_object, m_position) - centre);
        const double turns = std::atan2(toCursor.y, toCursor.x) / (2 * std::numbers::pi);
        // Turns are brought to 0 up to 1 and counted in quarters; the added 0.1 is 9 degrees of
        // tolerance. At 85 degrees 0.94 + 0.1 gives quadrant 1, at 80 degrees 0.89 + 0.1 still
        // gives 0. At 355 degrees the sum is 4.04, which the remainder brings back to 0.
        const int quadrant = static_cast<int>((turns < 0 ? turns + 1 : turns) * 4 + 0.1) % 4;
        return m_points.CreateQuadrantPoint(m_part, m_object, quadrant, m_updateOption);
    }

    const INFER_PT_data_s& m_snap;
    Tag m_object, m_part;
    int m_updateOption;
    Math::Point3 m_position;
    JA::PointCollection& m_points = Journalled<JA::PointCollection>();
    JA::ScalarCollection& m_scalars = Journalled<JA::ScalarCollection>();
};

}

Tag CreateSnapPoint(const INFER_PT_data_s& snap, int updateOption)
{
    return SnapPointMaker(MapToWorkPart(snap), updateOption).Make();
}

void ReleaseSnapPoint(Tag point)
{
    std::vector<Tag> held;
    Annot::AssociativityUtils::GetAnnotationsToObject(point, held);
    // A point that still holds an annotation stays, and so does one that isn't smart, even if
    // nothing hangs on it.
    if (held.empty() && POINT_is_smart(point))
        UPDATE_log_entity_to_delete(point);
}

}
