/*
 * Enables the selection filter of one reference for a radius, a diameter or a hole callout and
 * sets its scope. A mask with bits of both groups runs both steps, so their kinds add up, and the
 * callout step, which comes last, decides the inter-part setting and the scope.
 */
#include "annotation/dimension/AnnotUI_IRadialDimensionSelection.h"

#include "annotation/dimension/AnnotUI_ReferenceKinds.h"
#include "host/blocks/dimension/dimension_measurement_block.h"
#include "host/controls/selection.h"
#include "host/system/errors.h"

namespace Quor::AnnotUI {

using namespace ReferenceKinds;

namespace {

constexpr Kind roundSectionLine { sectionLine.type, 3, any };
const Kinds withRadius { arc, conic, spline, anyEdge, cylindricalFace, sphericalFace, toroidalFace, circleCenterline,
    partialCircleCenterline, Centerline(RM_full_bolt_circle), Centerline(RM_partial_bolt_circle),
    Centerline(RM_axis_centerline), otherAxisCenterline, roundSectionLine, silhouette, sectionEdge, dimension };

}

void IRadialDimensionSelection::ConfigureRadialSelectionsFromMeasurement(
    UICOMP_selection* firstSelection, int methodMask, const UICompDrivingValue* drivingValue) const
{
    if (!ERROR_check(firstSelection != nullptr, "firstSelection != NULL"))
        return;
    KZUI_selection_s* context = firstSelection->ask_git()->ask_context();
    if (methodMask & MaskOf({ MethodRadius, MethodDiameter })) {
        Enable(*firstSelection, withRadius);
        EnableFacets(firstSelection->ask_filter());
        ConfigureScope(*firstSelection, drivingValue);
        SEL_set_interpart_selection(context, false);
    }
    if (methodMask & MaskOf({ MethodCallout })) {
        Enable(*firstSelection, holeFeatures);
        SEL_set_interpart_selection(context, true);
        // Null leaves the driving value out, so the scope is set from the work context even where
        // a driving value would have kept it.
        ConfigureScope(*firstSelection, nullptr);
    }
}

}
