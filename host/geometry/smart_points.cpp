/*
 * Makes points that follow other objects. Each creator checks its input and hands CreateSmartPoint
 * a function that finds the place; Dependence keeps this function with the parents and runs it at
 * once and again on Recompute. The functions read the parents' shapes afresh on each run, so they
 * capture tags and parameters instead of geometry.
 */
#include "host/geometry/smart_points.h"

#include <algorithm>
#include <cmath>

#include "host/geometry/curve_evaluation.h"
#include "host/geometry/face_evaluation.h"
#include "host/math/angles.h"
#include "host/object_model/schema.h"
#include "host/part/occurrences.h"
#include "host/part/part_context.h"

namespace Quor {

using namespace Math;

bool POINT_is_smart(Tag point) { return OM::TagToTypedPointer<Headless::SmartPoint>(point) != nullptr; }

bool POINT_on_annotation_parms(Tag smartPoint, POINT_annotation_parms_s* parms)
{
    const auto* point = OM::TagToTypedPointer<Headless::SmartPoint>(smartPoint);
    if (!point || !point->onAnnotation.Get())
        return false;
    // Callers that only want the yes or no pass null. On a false answer the parms are left
    // untouched.
    if (parms)
        *parms = *point->onAnnotation.Get();
    return true;
}

namespace Headless {

OM_SCHEMA(SmartPoint, OM::ModelClass);

namespace {

// Looks at the original, so an occurrence of a curve passes too.
bool IsCurve(Tag object) { return EVC_initialize(OCC_ask_original_of_occ(object)).curve; }

// An occurrence also counts as dead when it no longer leads to an original.
bool IsDead(const RM_entity* parent) { return !parent || !OCC_ask_original_of_occ(parent->GetTag()); }

Tag TagOf(const SmartPoint* point) { return point ? point->GetTag() : NULL_TAG; }

}

Point3 MiddleOf(Tag object)
{
    // The middle is found in the space of the original and then carried over by the transform, so
    // for a turned component it is not the middle of a newly measured box.
    if (const Tag original = OCC_ask_original_of_occ(object); original && OCC_is_entity_occurrence(object))
        return Transform(OCC_ask_transform_of_occ(object), MiddleOf(original));
    if (const Shape& shape = ShapeOf(object); shape.kind == ShapeKind::Point)
        return shape.centre;
    const auto* entity = OM::TagToTypedPointer<RM_displayable_entity>(object);
    return entity ? BOX3_centre(entity->extent->GetBox()) : Point3 {};
}

void Dependence::Set(const std::vector<RM_entity*>& parents, std::function<void()> place)
{
    // The fields know the object they belong to, which is the smart object itself. Parents must
    // not be null here, as each is dereferenced to follow it.
    auto* smartObject = static_cast<RM_entity*>(m_parents.GetObject());
    for (RM_entity* parent : parents) {
        m_parents.Append(parent);
        smartObject->Follow(*parent);
    }
    // Has to run before the move, which empties it. What the function remembers from this first
    // run is stored along with it.
    place();
    m_place = std::move(place);
}

void Dependence::Recompute()
{
    // One dead parent is enough. The place is then not computed again, so the object stays where
    // it last was.
    if (std::ranges::any_of(GetParents(), IsDead))
        static_cast<RM_entity*>(m_parents.GetObject())->gotDumb = true;
    else if (m_place.Get())
        m_place.Get()();
}

SmartPoint* CreateSmartPoint(Tag part, const std::vector<Tag>& parentTags, std::function<Point3()> findPlace)
{
    std::vector<RM_entity*> parents;
    for (Tag tag : parentTags)
        parents.push_back(OM::TagToTypedPointer<RM_entity>(tag));
    // Checked before the point is created, so a refusal leaves no object behind. An empty list
    // passes, and such a point is placed once without following anything.
    if (std::ranges::any_of(parents, IsDead))
        return nullptr;
    auto* point = OM::NewObject<SmartPoint>();
    point->SetEntityType(RM_point, 0);
    point->SetOwningPart(part ? part : CONTEXT_ask_work_part());

    // Parents in the assembly around the work part are in another space.
    const bool isAround = !parents.empty() && parents.front()->GetOwningPart() == Part::Context::GetCoreRootPartTag()
        && point->GetOwningPart() == CONTEXT_ask_work_part();
    // Settled at creation and captured below, so a later change of work part doesn't alter how the
    // point is mapped. Only the first parent decides.
    const Tag shownPart = isAround ? CONTEXT_ask_work_occ() : NULL_TAG;
    point->dependence.Set(parents,
        [=] { point->SetShape({ .kind = ShapeKind::Point, .centre = OCC_map_to_prototype(shownPart, findPlace()) }); });
    return point;
}

Tag CreatePointOnCurve(Tag part, Tag curve, double fraction)
{
    if (!IsCurve(curve))
        return NULL_TAG;
    // The fraction is kept, not the position: a point made with 1 stays at the end when the curve
    // is lengthened.
    return TagOf(CreateSmartPoint(part, { curve }, [=] {
        const Shape shape = ShownShapeOf(curve);
        const Geometry::CurveWrapper evaluated(shape);
        return evaluated.GetPoint(evaluated.ToParameter(fraction));
    }));
}

Tag CreatePointOnFace(Tag part, Tag face, double u, double v)
{
    if (!IsFace(ShownShapeOf(face)))
        return NULL_TAG;
    return TagOf(CreateSmartPoint(part, { face }, [=] { return PointOnFace(ShownShapeOf(face), { u, v }); }));
}

Tag CreateArcCentrePoint(Tag part, Tag arc)
{
    if (ShownShapeOf(arc).kind != ShapeKind::Ellipse)
        return NULL_TAG;
    return TagOf(CreateSmartPoint(part, { arc }, [=] { return ShownShapeOf(arc).centre; }));
}

Tag CreateQuadrantPoint(Tag part, Tag arc, int quadrant)
{
    if (ShownShapeOf(arc).kind != ShapeKind::Ellipse)
        return NULL_TAG;
    // Quadrant 0 lies in the x direction of the arc's axes, 1 a quarter turn further, 3 three
    // quarters.
    const double angle = quadrant * quarterTurn;
    return TagOf(
        CreateSmartPoint(part, { arc }, [=] { return Geometry::CurveWrapper(ShownShapeOf(arc)).GetPoint(angle); }));
}

Tag CreateIntersectionPoint(Tag part, Tag first, Tag second, const Point3& near)
{
    Point3 start;
    // Searches from a given place, which decides between several intersections of the same two
    // curves.
    const auto find = [=](const Point3& from, Point3& intersection) {
        const Shape one = ShownShapeOf(first), other = ShownShapeOf(second);
        return IsCurve(first) && IsCurve(second)
            && Geometry::CurveWrapper(one).FindIntersection(Geometry::CurveWrapper(other), from, intersection);
    };
    if (!find(near, start))
        return NULL_TAG;

    // Stays with its intersection, and where it is while the curves don't meet.
    return TagOf(CreateSmartPoint(part, { first, second }, [=, last = start]() mutable {
        // Starts from the previous answer instead of near, so the point keeps to its own crossing
        // as the curves move. The lambda is mutable because it updates its captured last.
        find(last, last);
        return last;
    }));
}

Tag CreatePointFromObject(Tag part, Tag object)
{
    if (!OM::TagToTypedPointer<RM_displayable_entity>(object))
        return NULL_TAG;
    return TagOf(CreateSmartPoint(part, { object }, [=] { return MiddleOf(object); }));
}

Tag CreatePointNearObject(Tag part, const Point3& position, Tag object)
{
    const Shape& shape = ShapeOf(object);
    // Faces are tried first, then curves; the middle of the object is the last resort. The closest
    // place is sought just once: afterwards the point keeps its u and v or its fraction, and no
    // longer depends on the position.
    if (IsFace(shape)) {
        const FaceParameters place = ClosestOnFace(shape, position);
        return CreatePointOnFace(part, object, place.u, place.v);
    }
    const EVC_evaluator_s curve = EVC_initialize(object);
    double parameter;
    // The parameter is used only after a successful projection, and is turned into the fraction
    // from 0 to 1 that CreatePointOnCurve expects.
    if (EVC_project_point(curve, position, parameter))
        return CreatePointOnCurve(part, object, EVC_normalize_parameter(curve, parameter));
    return CreatePointFromObject(part, object);
}

}

}
