/*
 * Collects what a view shows as strokes flattened into the frame of the view, and finds the bounds
 * of it. Both draw on three sources: the view's own geometry, that of its part, and the components
 * of the part.
 */
#include "host/geometry/shown_curves.h"

#include "host/display/views.h"
#include "host/geometry/curve_evaluation.h"
#include "host/geometry/curve_sections.h"
#include "host/part/component_index.h"
#include "host/part/occurrences.h"
#include "host/part/parts.h"

namespace Quor::Planar {

namespace {

void AddStrokesOfComponent(
    Tag component, const Headless::ViewWindow& inside, const Frame& frame, std::vector<Stroke>& strokes)
{
    Headless::VisitAllEntities(OCC_ask_part_of_part_occ(component), inside, [&](Tag entity) {
        // Components contribute curves only; points, faces and bodies in them are passed over.
        if (RM_is_hidden(entity) || !EVC_initialize(entity).curve)
            return;
        // The stroke carries the tag of the occurrence rather than of the original, so that two
        // components of the same part remain distinct.
        const Tag occurrence = OCC_ask_occ_of_proto_in_part_occ(entity, component);
        frame.Flatten(Headless::ShownShapeOf(occurrence), occurrence, strokes);
    });
}

}

void AddShownStrokes(Tag view, const Box& window, std::vector<Stroke>& strokes)
{
    const Frame frame = Frame::OfView(view);
    const Tag part = PART_ask_part_of_object(view);
    const auto* seenIn = OM::TagToTypedPointer<VIEW_base>(view);
    if (!seenIn)
        return;
    const auto add = [&](Tag entity) {
        if (!RM_is_hidden(entity) && !seenIn->standIns->contains(entity))
            frame.Flatten(Headless::ShapeOf(entity), entity, strokes);
    };
    const Headless::ViewWindow seen { frame.axes, { window.low.x, window.low.y }, { window.high.x, window.high.y } };
    Headless::VisitAllEntities(view, seen, add);
    Headless::VisitAllEntities(part, seen, add);
    Headless::VisitComponents(part, seen, [&](Tag component, const Headless::ViewWindow& inside) {
        AddStrokesOfComponent(component, inside, frame, strokes);
    });
}

Box FindShownBounds(Tag view)
{
    const Tag part = PART_ask_part_of_object(view);
    Math::GrowingBox bounds;
    for (const Tag space : { view, part })
        bounds.Add(
            Headless::FindBounds(space, [=](Tag entity) { return DSS_IIF_is_displayed_in_a_view(entity, view); }));
    // Components are counted with their whole room, without the display test applied above.
    bounds.Add(Headless::FindRoomOfComponents(part));
    return Frame::OfView(view).Flatten(bounds.Get());
}

}
