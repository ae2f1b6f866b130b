/*
 * Sets up both references of an angle in the same way, from one list of kinds. The loop gives each
 * selection its kinds, the snap filter if asked for, facets, and the scope that depends on the
 * driving value.
 */
#include "annotation/dimension/AnnotUI_IAngularDimensionSelection.h"

#include "annotation/dimension/AnnotUI_ReferenceKinds.h"
#include "host/controls/selection.h"
#include "host/system/errors.h"

namespace Quor::AnnotUI {

using namespace ReferenceKinds;

namespace {

// Shared by both selections, so a kind added here can be picked for either leg.
const Kinds withDirection { line, spline, anyEdge, sectionEdge, silhouette, Centerline(RM_center_mark),
    Centerline(RM_full_bolt_circle), Centerline(RM_partial_bolt_circle), otherDirectedPointCenterline,
    Centerline(RM_axis_centerline), directedPointCenterline, lineCenterline, otherAxisCenterline, sectionLine,
    dimension, planarFace, cylindricalFace, datumAxis, datumPlane };

}

void IAngularDimensionSelection::ConfigureAngularSelections(UICOMP_selection* firstSelection,
    UICOMP_selection* secondSelection, bool withSnapFilter, const UICompDrivingValue* drivingValue) const
{
    // Both pointers are checked before either selection is touched, so a null one never leaves the
    // pair half configured.
    if (!ERROR_check(firstSelection != nullptr, "firstSelection != NULL")
        || !ERROR_check(secondSelection != nullptr, "secondSelection != NULL"))
        return;
    for (UICOMP_selection* selection : { firstSelection, secondSelection }) {
        Enable(*selection, withDirection);
        if (withSnapFilter)
            ConfigureDefaultSnapFilter(*selection);
        // Facets go only into the selection filter here, whereas the linear references also get
        // them in the snap filter.
        EnableFacets(selection->ask_filter());
        ConfigureScope(*selection, drivingValue);
        SEL_set_find_all_faces(selection->ask_git()->ask_context(), true);
    }
}

}
