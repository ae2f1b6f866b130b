/*
 * Decides what the two references of a linear dimension take, from a mask of measurement methods.
 * A table lists the kinds for groups of methods, and each group that shares a bit with the mask is
 * applied in turn. Callouts have no row and are handled after the table. Infer point options,
 * facets and scope come last, for both selections, because they do not depend on a single group.
 */
#include "annotation/dimension/AnnotUI_ILinearDimensionSelection.h"

#include "annotation/dimension/AnnotUI_ReferenceKinds.h"
#include "host/annotation/core/annotation_preferences.h"
#include "host/blocks/dimension/dimension_measurement_block.h"
#include "host/blocks/dimension/driving_value_block.h"
#include "host/controls/selection.h"
#include "host/drawing/sheets.h"
#include "host/part/part_context.h"
#include "host/system/errors.h"

namespace Quor::AnnotUI {

using namespace ReferenceKinds;

namespace {

constexpr Kind perpendicularDimension { RM_dimension, Annot::perpendicularSubtype, any };
const Kinds onCylinder { line, linearEdge, spline, Centerline(RM_axis_centerline), lineCenterline, otherAxisCenterline,
    sectionEdge, silhouette, sectionLine, planarFace, cylindricalFace, dimension };

// What the references take under some measurement methods.
struct MethodGroup {
    // One bit for each method; a single bit in common with the mask is enough for the group to
    // apply.
    int methods;
    Kinds first, second;
    bool takesFacets;
    // Decides about the first reference only; the second one snaps in every group.
    bool snapsOnFirst;
};

// Groups add up. A mask of MethodHorizontal and MethodCylinder applies the first and third rows,
// so the first reference takes arcs from the one and axis centerlines from the other.
const MethodGroup methodGroups[] {
    { .methods = MaskOf({ MethodHorizontal, MethodVertical, MethodParallel }),
        .first = { line, arc, conic, spline, silhouette, sectionEdge, sectionLine, anyEdge, planarFace, cylindricalFace,
            Centerline(RM_center_mark), targetArea, dimension },
        .second = { dimension, planarFace, cylindricalFace },
        .takesFacets = true,
        .snapsOnFirst = true },
    { .methods = MaskOf({ MethodPerpendicular }),
        .first = { line, spline, linearEdge, Centerline(RM_axis_centerline), lineCenterline, otherAxisCenterline,
            Centerline(RM_center_mark), perpendicularDimension, sectionEdge, silhouette, sectionLine, planarFace,
            cylindricalFace, datumAxis, datumPlane },
        .second = { planarFace, cylindricalFace, datumAxis, datumPlane, dimension },
        .takesFacets = false,
        .snapsOnFirst = false },
    { .methods = MaskOf({ MethodCylinder }),
        .first = onCylinder,
        .second = onCylinder,
        .takesFacets = false,
        .snapsOnFirst = true },
};

void EnableFacetEdgesAndFaces(UICOMP_selection& selection)
{
    SEL::FilterList facets("Orvo_FE_FACET_EDGE");
    facets.AddFilter("Orvo_FE_FACET_FACE");
    selection.SetAllowMeshedEntities(true);
    // The same list goes into both filters, so that facets can be picked directly and also snapped
    // to.
    SEL::FilterManager::EnableInFilter(facets, selection.ask_filter());
    SEL::FilterManager::EnableInFilter(facets, selection.AskSnapFilter());
}

void ConfigureReferenceSnapping(UICOMP_selection& selection, const UICompDrivingValue* drivingValue)
{
    const bool isOnSketch = drivingValue && drivingValue->IsSketch();
    // Without a driving value this is the mask for reference points, and the function ends before
    // it touches the snap types.
    selection.set_snap_mask(isOnSketch ? SnapToSketchPoints : SnapToReferencePoints);
    if (!drivingValue)
        return;
    KZUI_selection_s* context = selection.ask_git()->ask_context();
    selection.set_toggle_mask(GIT_ask_snap_toggles_mask(context));
    if (isOnSketch)
        GIT_remove_snap_types(context, INFER_PT_on_curve);
    else
        GIT_add_snap_types(context, INFER_PT_on_curve);
    // On a sketch, points on curves are removed and points on sketch curves added. Off a sketch,
    // points on curves are added, and those on sketch curves only if the method is inferred.
    if (isOnSketch || drivingValue->GetMethod() == Annot::DrivingValue::inferred)
        GIT_add_snap_types(context, INFER_PT_on_sketch_curve);
}

void Configure(
    UICOMP_selection& first, UICOMP_selection& second, const MethodGroup& group, const UICompDrivingValue* drivingValue)
{
    Enable(first, group.first);
    Enable(second, group.second);
    for (UICOMP_selection* selection : { &first, &second }) {
        ConfigureDefaultSnapFilter(*selection);
        if (group.takesFacets)
            EnableFacetEdgesAndFaces(*selection);
        SEL_set_find_all_faces(selection->ask_git()->ask_context(), true);
        // For MethodPerpendicular alone the first selection is skipped here, and only the second
        // gets reference snapping.
        if (group.snapsOnFirst || selection == &second)
            ConfigureReferenceSnapping(*selection, drivingValue);
    }
    // Applies to the second reference only; the callout case below turns the same setting on for
    // the first.
    SEL_set_interpart_selection(second.ask_git()->ask_context(), false);
}

// On drawings the cursor also snaps to splines that a view shows as arcs.
int AskInferPointOptions(const UICompDrivingValue* drivingValue)
{
    const bool takesSplineArcs = Drafting::ContextUtils::GetActiveDrawing(Part::Context::GetCoreRootPartTag())
        && Annot::GlobalPreference::GetAllowProjectedToSplarc() != splineArcsRefused
        && !(drivingValue && drivingValue->IsSketch());
    // On a drawing, outside a sketch and with the preference not refusing, both flags are set. In
    // any other case only INFER_PT_for_dimension remains.
    return INFER_PT_for_dimension | (takesSplineArcs ? INFER_PT_spline_arcs : 0);
}

}

void ILinearDimensionSelection::ConfigureLinearSelectionsFromMeasurement(UICOMP_selection* firstSelection,
    UICOMP_selection* secondSelection, int methodMask, const UICompDrivingValue* drivingValue) const
{
    if (!ERROR_check(firstSelection != nullptr, "firstSelection != NULL")
        || !ERROR_check(secondSelection != nullptr, "secondSelection != NULL"))
        return;
    for (const MethodGroup& group : methodGroups)
        if (methodMask & group.methods)
            Configure(*firstSelection, *secondSelection, group, drivingValue);
    // A callout is made from one hole feature, so only the first selection is changed, and it may
    // reach into other parts.
    constexpr int callout = MaskOf({ MethodCallout });
    if (methodMask & callout) {
        Enable(*firstSelection, holeFeatures);
        SEL_set_interpart_selection(firstSelection->ask_git()->ask_context(), true);
    }
    for (UICOMP_selection* selection : { firstSelection, secondSelection }) {
        GIT_set_default_infer_pt_options(selection->ask_git()->ask_context(), AskInferPointOptions(drivingValue));
        // Compares the whole mask, not one bit: a pure callout takes no facets, but a callout
        // together with MethodHorizontal still does.
        if (methodMask != callout) {
            EnableFacets(selection->ask_filter());
            EnableFacets(selection->AskSnapFilter());
        }
        ConfigureScope(*selection, drivingValue);
    }
}

}
