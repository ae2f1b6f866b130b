/*
 * Recognises a faceted spline on a member view as the arc it follows when seen in the direction of
 * that view, within one fixed tolerance, and offers that arc in place of the polyline.
 */
#include "host/drawing/view_curves.h"

#include "host/display/view_dependency.h"
#include "host/display/views.h"
#include "host/geometry/seen_arcs.h"

namespace Quor::Drawing {

using namespace DraftingCurveUtilities;

namespace {

constexpr double toleranceOfFacets = 0.05;

const VIEW_base* ViewOf(Tag curve) { return OM::TagToTypedPointer<VIEW_base>(ES_VDG_ask_first_view(curve)); }

std::optional<Headless::Shape> FindArcOfPolyline(Tag curve)
{
    if (!IsLightweightDraftingVDCurve(curve))
        return std::nullopt;
    // The view can be used without a test, since the check above has already found it.
    return Headless::FindSeenArc(Headless::ShapeOf(curve), ViewOf(curve)->matrix, toleranceOfFacets);
}

}

bool DraftingCurveUtilities::IsLightweightDraftingVDCurve(Tag curve)
{
    // The view is looked up only for splines; other entities are answered at once.
    const VIEW_base* view = RM_ask_entity_type(curve) == RM_spline ? ViewOf(curve) : nullptr;
    return view && view->sheet && view->isFaceted;
}

bool DraftingCurveUtilities::IsCircularPolylineVDCurve(Tag curve) { return FindArcOfPolyline(curve).has_value(); }

double DraftingCurveUtilities::GetLightweightConcentricCircleTolerance() { return toleranceOfFacets; }

Headless::Shape FindShapeMeant(Tag object)
{
    const std::optional<Headless::Shape> arc = FindArcOfPolyline(object);
    // Whatever yields no arc keeps the shape it is shown with.
    return arc ? *arc : Headless::ShownShapeOf(object);
}

}
