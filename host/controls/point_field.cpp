/*
 * Turns whatever the user picks into one point object, so that the base selection only ever stores
 * a point. A pick is first moved from the assembly into the work part where possible, then yields
 * the picked point itself, a new point that follows the picked geometry, or a fixed point where
 * there is nothing to follow. The place is read back from the held point, and before there is one
 * from the snap or the cursor.
 */
#include "host/controls/point_field.h"

#include "host/annotation/leader/attachment_points.h"
#include "host/display/device_maps.h"
#include "host/geometry/smart_points.h"
#include "host/interfaces/points_and_sections.h"
#include "host/object_model/schema.h"
#include "host/part/occurrences.h"
#include "host/part/part_context.h"

namespace Quor {

using namespace Headless;

namespace {

constexpr int updateOption = 1;

// A point on what the assembly shows of the work part follows the part's own object, and so needs no assembly.
SEL_selected_object_s InWorkPart(SEL_selected_object_s pick)
{
    const Tag component = CONTEXT_ask_work_occ();
    const auto isOwn = [=](Tag object) { return OCC_ask_parent_part_occ(object) == component; };
    // With two curves both must belong to the work part's occurrence; if one lies elsewhere, the
    // pick stays as it is, in assembly terms.
    if (!component || !isOwn(pick.object) || (pick.second && !isOwn(pick.second)))
        return pick;
    pick.object = OCC_ask_prototype_of_occ(pick.object);
    pick.second = OCC_ask_prototype_of_occ(pick.second);
    // Objects and place change together, so that the place is in the part's coordinates like the
    // prototypes.
    pick.point = OCC_map_to_prototype(component, pick.point);
    return pick;
}

// 0 where nothing is to be followed.
Tag CreatePointOn(const SEL_selected_object_s& pick)
{
    // What is still an occurrence here wasn't brought into the work part, so it gets an attachment
    // point instead of a smart point.
    if (OCC_is_entity_occurrence(pick.object))
        return LEADER_create_attachment_point(pick.object, pick.point);
    const Tag part = CONTEXT_ask_work_part();
    auto& points = Journalled<JA::PointCollection>();
    switch (pick.pointType) {
    case INFER_PT_centre: return points.CreateArcCenterPoint(part, pick.object, updateOption);
    case INFER_PT_intersection:
        return points.CreateIntersectionPoint(part, pick.object, pick.second, pick.point, updateOption);
    default:
        return pick.object ? points.CreatePointNearObject(part, pick.point, pick.object, NULL_TAG, updateOption)
                           : NULL_TAG;
    }
}

}

Tag FindOrCreatePoint(const SEL_selected_object_s& picked)
{
    const SEL_selected_object_s pick = InWorkPart(picked);
    // A picked point is returned before the hiding below, so it keeps its visibility.
    if (ShapeOf(pick.object).kind == ShapeKind::Point)
        return pick.object;
    const Tag following = CreatePointOn(pick);
    // Takes the place from picked, not from pick, which InWorkPart may have mapped already;
    // otherwise it could be mapped twice.
    const Tag point = following ? following
                                : Journalled<JA::PointCollection>().CreatePoint(CONTEXT_ask_work_part(),
                                    OCC_map_to_prototype(CONTEXT_ask_work_occ(), picked.point), updateOption);
    OM::TagToTypedPointer<RM_entity>(point)->hidden = true;
    return point;
}

void UICOMP_point::init(OM::MethodicObject* object)
{
    Base::init(object);
    SetStepStatus(UIFW_STEP_required);
    allow_point_snaping(true);
    ask_git()->ask_context()->snapsInComponents = true;
}

Math::Point3 UICOMP_point::ask_point() const
{
    // The order is the held point, then the snap position, then the cursor mapped from device to
    // view to absolute coordinates, and the origin while there is no view.
    if (const Tag point = ask_point_tag())
        return ShapeOf(point).centre;
    const KZUI_selection_s& context = *ask_git()->ask_context();
    if (context.snap)
        return context.snap->modelPosition;
    if (!context.view)
        return {};
    return MAP_view_to_abs(context.viewSequence, MAP_vdc_to_view(context.viewSequence, context.cursor));
}

void UICOMP_point::snap_filter(UIFW_git_client*, Tag object, bool* accept)
{
    *accept = *accept && Accepts(ask_filter(), object, ask_git()->ask_context()) && PassesFilters(*this, object);
}

bool UICOMP_point::take_pick(const SEL_selected_object_s& pick, KZUI_SELECTION_GESTURE gesture)
{
    // The base gets the place of the point, not of the click: for a picked arc centre that is the
    // centre, away from the cursor.
    const Tag point = FindOrCreatePoint(pick);
    return Base::take_pick({ .object = point,
                               .type = RM_point,
                               .viewSequence = pick.viewSequence,
                               .view = pick.view,
                               .point = ShapeOf(point).centre },
        gesture);
}

OM_SCHEMA(UICOMP_point, OM::Component);

}
