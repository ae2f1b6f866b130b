/*
 * Computes how a leader runs from its object to the text box of its annotation. Settle comes
 * first: on a copy of the definition it sets the view, the side, the stub length and, if locked,
 * the end. FindRoute then chains segments from the terminator over the jogs and the stub to the
 * join. The functions that use the stub's direction need a settled definition, because the side
 * must be left or right by then and the view decides how the end maps to the sheet.
 */
#include "host/annotation/leader/leader_geometry.h"

#include "host/annotation/core/annotation_object.h"
#include "host/annotation/core/annotation_preferences.h"
#include "host/annotation/leader/leader_kinds.h"
#include "host/display/view_dependency.h"
#include "host/display/views.h"
#include "host/drawing/drawing_maps.h"
#include "host/geometry/curve_evaluation.h"
#include "host/geometry/face_evaluation.h"
#include "host/geometry/shapes.h"
#include "host/math/angles.h"
#include "host/part/occurrences.h"

namespace Quor::Leader {

using namespace Math;
using Annot::KindOf;
using Annot::LeaderDefinition;

namespace {

bool HasStub(ANN_LEADER_type_t type)
{
    // The display preference takes the stub from datum leaders only; other types go by their table
    // row.
    const bool isHidden = type == leaderDatum && ANN_GBL_ask_drf_datum_display() == 1;
    return KindOf(type).hasStub && !isHidden;
}

// A flag has no stub, yet its extension route keeps a chosen side. A leaderWithoutStub has
// neither, so Settle works out its side anew each time.
bool HasSide(ANN_LEADER_type_t type) { return HasStub(type) || KindOf(type).route == extension; }

// Anything but leaderLeft counts as right, an unsettled leaderInferred too.
bool IsOnLeft(const LeaderDefinition& definition) { return definition.GetStubSide() == leaderLeft; }

bool EndsOnCurve(const LeaderDefinition& definition)
{
    return EVC_initialize(OCC_ask_original_of_occ(definition.GetTerminatorObject())).curve;
}

Tag FindSpaceOfEnd(const LeaderDefinition& definition)
{
    return MAP_ask_space_of_object(definition.GetTerminatorObject(), definition.GetTerminatorView());
}

// A place of the text box, from its upper left corner.
Point3 PlaceOnBox(const ANNOT_annotation& annotation, double right, double down)
{
    Point3 place = annotation.GetBoxCorner();
    // Down is negated because the annotation's second axis points up from the upper corner.
    ANNOT_translate_point(place, right, -down, 0, annotation.GetOrientation(), annotation.GetScale());
    return place;
}

// Where the leader joins the annotation.
Point3 FindJoin(const ANNOT_annotation& annotation, const LeaderDefinition& definition)
{
    const double height = annotation.GetBoxHeight();
    // Indexed by LEADER_vertical_attachment_t, so the order must match that enum. With a box
    // height of 10 and characters of 3, the distances are 0, 5, 10, 1.5 and 3.
    const double down[] = { 0, height / 2, height, annotation.GetCharacterSize() / 2, annotation.GetCharacterSize() };
    return PlaceOnBox(
        annotation, IsOnLeft(definition) ? 0 : annotation.GetBoxWidth(), down[definition.verticalAttachment]);
}

// The last bend before the stub, or the end of the leader.
Point3 BeforeStub(const LeaderDefinition& definition)
{
    // Jogs are already in the annotation's space, while the terminator has to be mapped there
    // first.
    return definition.GetJogs().empty() ? definition.GetTerminatorPointOnDrawing() : definition.GetJogs().back();
}

// The place of the object that faces the leader's next point; on curves as the view shows them.
Point3 FindFacingPlace(const ANNOT_annotation& annotation, const LeaderDefinition& definition, const Point3& next)
{
    const Tag view = FindSpaceOfEnd(definition);
    const bool isElsewhere = view && view != definition.annotationView;
    // The search runs in the object's own space, so the next point is brought there. The result
    // stays in that space, which is what SetTerminatorPoint takes.
    const Point3 from = isElsewhere ? MAP_between_views(definition.annotationView, view, next) : next;

    const Headless::Shape shape = Headless::ShownShapeOf(definition.GetTerminatorObject());
    if (Headless::IsFace(shape))
        return PointOnFace(shape, ClosestOnFace(shape, from));
    // An object that is neither face nor curve has no other place to offer, so the end stays where
    // it was picked.
    if (!EndsOnCurve(definition))
        return definition.GetTerminatorPoint();
    // The closest place on a curve is judged in the orientation of the view that shows it: the
    // annotation's own, unless the object is seen in another view.
    Matrix3 seen = annotation.GetOrientation();
    if (isElsewhere)
        VIEW_ask_matrix(view, seen);
    const Geometry::CurveWrapper evaluated(shape);
    return evaluated.GetPoint(evaluated.FindClosest(from, &seen));
}

}

bool ComesFromLeft(const ANNOT_annotation& annotation, const LeaderDefinition& definition)
{
    const Point3 middle = PlaceOnBox(annotation, annotation.GetBoxWidth() / 2, 0);
    // Only the distance along the text direction counts, so the height of the middle does not
    // matter. With the middle at 10, a bend at 4 gives -6 and comes from the left; a bend at
    // exactly 10 counts as right.
    return Dot(BeforeStub(definition) - middle, Row(annotation.GetOrientation(), 0)) < -EQ_ask_number_tolerance();
}

bool EndsBesideObject(const LeaderDefinition& definition)
{
    if (!EndsOnCurve(definition))
        return false;
    const Headless::Shape curve = Headless::ShownShapeOf(definition.GetTerminatorObject());
    const Geometry::CurveWrapper evaluated(curve);
    const Point3 onCurve = evaluated.GetPoint(evaluated.FindClosest(definition.GetTerminatorPoint()));
    // The end is beside the object when the closest point of the curve is a different place.
    return !Coincide(onCurve, definition.GetTerminatorPoint());
}

std::optional<double> FindFlagAngle(const ANNOT_annotation& annotation, const LeaderDefinition& definition)
{
    if (definition.GetLeaderType() != leaderFlag)
        return std::nullopt;
    if (!EndsOnCurve(definition))
        return std::nullopt;
    const Headless::Shape curve = Headless::ShownShapeOf(definition.GetTerminatorObject());
    const Geometry::CurveWrapper evaluated(curve);
    const Point3 end = definition.GetTerminatorPoint();
    const Tag view = FindSpaceOfEnd(definition), ownView = ES_VDG_ask_first_view(annotation.GetTag());
    const auto shown = [=](const Point3& place) { return view ? MAP_between_views(view, ownView, place) : place; };
    // The mapping takes points, not directions, so both ends of the tangent are mapped and
    // subtracted, which cancels any shift between the views. The orientation then expresses the
    // result in the annotation's axes.
    const Vector3 along =
        annotation.GetOrientation() * (shown(end + evaluated.GetTangent(evaluated.FindClosest(end))) - shown(end));

    const double tolerance = EQ_ask_number_tolerance();
    // Dividing drops the sense of the tangent: (1, 1) and (-1, -1) both give 45 degrees, and the
    // angle stays between -90 and 90. An upright curve would divide by zero and is handled below.
    if (std::abs(along.x) > tolerance)
        return std::atan(along.y / along.x);
    return std::abs(along.y) > tolerance ? std::optional(quarterTurn) : std::nullopt;
}

Vector3 FindStubUnit(const ANNOT_annotation& annotation, const LeaderDefinition& definition)
{
    // The length equals the annotation's scale, so multiplying by a stub size gives the true
    // offset.
    return Row(annotation.GetOrientation(), 0) * (IsOnLeft(definition) ? -1.0 : 1.0) * annotation.GetScale();
}

double FindPerpendicularStubSize(const ANNOT_annotation& annotation, const LeaderDefinition& definition)
{
    const Vector3 toLeader = BeforeStub(definition) - FindJoin(annotation, definition);
    const Vector3 unit = FindStubUnit(annotation, definition);
    // This projects the last bend onto the stub's line and counts in stub units. With scale 2 and
    // a bend 6 to the right of the join and 5 below it, 12 / 4 gives 3, and the stub ends 6 to the
    // right, straight above the bend.
    return Dot(toLeader, unit) / Dot(unit, unit);
}

LeaderDefinition Settle(const ANNOT_annotation& annotation, LeaderDefinition definition)
{
    // The view must be set before the side, since ComesFromLeft maps the terminator through it.
    // The join and the stub direction in turn need the side.
    definition.annotationView = ES_VDG_ask_first_view(annotation.GetTag());
    if (definition.GetStubSide() == leaderInferred || !HasSide(definition.GetLeaderType()))
        definition.SetStubSide(ComesFromLeft(annotation, definition) ? leaderLeft : leaderRight);

    const Point3 join = FindJoin(annotation, definition);
    const Vector3 along = FindStubUnit(annotation, definition);
    // A leader that comes from behind would give a negative length; its stub shrinks to 0 instead.
    if (definition.stubPerpendicular)
        definition.SetStubSize(std::max(0.0, FindPerpendicularStubSize(annotation, definition)));
    if (definition.perpendicularLock && !definition.IsAssocRetained()) {
        const std::vector<Point3>& jogs = definition.GetJogs();
        // The end faces its neighbour: the first jog, or the tip of the stub when there are no
        // jogs. That tip depends on the stub size, so the size is settled before this.
        const Point3 next = jogs.empty() ? join + along * definition.GetStubSize() : jogs.front();
        definition.SetTerminatorPoint(FindFacingPlace(annotation, definition, next));
    }
    return definition;
}

Route FindRoute(const ANNOT_annotation& annotation, const LeaderDefinition& definition)
{
    const ANN_LEADER_type_t type = definition.GetLeaderType();
    Route route { .kind = KindOf(type).route, .hasStub = HasStub(type) };
    route.hasExtensionLine =
        route.kind == extension || (route.kind == datumOnExtension && EndsBesideObject(definition));

    Point3 last = definition.GetTerminatorPointOnDrawing();
    // Each segment starts where the last one ended, as exchange returns the old place and stores
    // the new one. Two jogs and a stub give four segments.
    const auto leadTo = [&](const Point3& next) { route.segments.push_back({ std::exchange(last, next), next }); };
    for (const Point3& jog : definition.GetJogs())
        leadTo(jog);
    const Point3 join = FindJoin(annotation, definition);
    if (route.hasStub)
        leadTo(join + FindStubUnit(annotation, definition) * definition.GetStubSize());
    leadTo(join);
    return route;
}

}
