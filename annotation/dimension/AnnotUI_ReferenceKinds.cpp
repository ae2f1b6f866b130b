/*
 * Turns lists of object kinds into settings of a selection's two filters, one for what can be
 * picked and one for what the cursor can snap to, and sets the scope. Enabling adds to what a
 * filter accepts, so a caller who changes the kinds runs DisableAll first.
 */
#include "annotation/dimension/AnnotUI_ReferenceKinds.h"

#include "common/associable_objects.h"
#include "host/blocks/dimension/driving_value_block.h"
#include "host/controls/selection.h"
#include "host/pmi/design_in_context.h"

namespace Quor::AnnotUI::ReferenceKinds {

void Enable(UICOMP_selection& selection, const Kinds& kinds)
{
    SEL_enable_filter_triples(selection.ask_filter(), kinds, true);
}

void ConfigureDefaultSnapFilter(UICOMP_selection& selection)
{
    static const Kinds withSnapPoints { line, point, arc, conic, spline, pattern, anyEdge, targetArea, sectionEdge,
        silhouette, sectionLine, planarFace, cylindricalFace, datumAxis, datumPlane, Centerline(RM_center_mark),
        Centerline(RM_full_bolt_circle), Centerline(RM_partial_bolt_circle), circleCenterline, partialCircleCenterline,
        Centerline(RM_axis_centerline), lineCenterline, directedPointCenterline, pointCenterline,
        otherDirectedPointCenterline, otherAxisCenterline };
    SEL_enable_filter_triples(selection.AskSnapFilter(), withSnapPoints, true);
    SEL_enable_filter_triples(selection.AskSnapFilter(), routingKinds, true);
}

void EnableFacets(SEL_filter_s* filter)
{
    if (DMV_facet_ask_load_DMV_facet_rep_solid_on_selection())
        SEL_enable_filter_triples(filter, { facet }, true);
}

void DisableAll(UICOMP_selection& selection)
{
    SEL_disable_all_types(selection.ask_filter());
    // Both filters have to be emptied, or the cursor would still snap to kinds that can't be
    // picked any more.
    SEL_disable_all_types(selection.AskSnapFilter());
}

void ConfigureScope(UICOMP_selection& selection, const UICompDrivingValue* drivingValue)
{
    // Null doesn't keep the scope: it is then set by the context below.
    if (drivingValue && drivingValue->KeepsReferenceScope())
        return;
    selection.set_scope(PMI::IPMIDesignInContextManager::IsDesignInContext() ? SEL_scope_work_part_in_context
                                                                             : SEL_scope_work_part_only);
}

}
