#include "host/geometry/shown_curves.h"

#include "host/display/views.h"
#include "host/geometry/curve_evaluation.h"
#include "host/geometry/curve_sections.h"
#include "host/part/occurrences.h"
#include "host/part/parts.h"

namespace Quor::Planar {

namespace {

template <class Visitor>
void VisitWindow(Tag partOrView, const Math::Matrix3& axes, const Box& box, const Visitor& visit)
{
    const Headless::ViewWindow window { axes, { box.low.x, box.low.y }, { box.high.x, box.high.y } };
    Headless::VisitAllEntities(partOrView, window, visit);
}

// The component's part is searched with the window as it lies there.
void AddStrokesOfComponent(Tag component, const Frame& frame, const Box& window, std::vector<Stroke>& strokes)
{
    if (RM_is_hidden(component))
        return;
    const Math::Point3 origin = Transform(OCC_ask_transform_of_occ(component), {});
    const auto axis = [&](int row) { return ToVector(OCC_map_to_prototype(component, origin + Row(frame.axes, row))); };
    const Point shift = frame.Flatten(origin);
    const Tag part = OCC_ask_part_of_part_occ(component);
    VisitWindow(
        part, Math::FromRows(axis(0), axis(1), axis(2)), { window.low - shift, window.high - shift }, [&](Tag entity) {
            if (RM_is_hidden(entity) || !EVC_initialize(entity).curve)
                return;
            const Tag occurrence = OCC_ask_occ_of_proto_in_part_occ(entity, component);
            frame.Flatten(Headless::ShownShapeOf(occurrence), occurrence, strokes);
        });
    for (const Tag inner : Headless::ComponentsOf(part))
        AddStrokesOfComponent(OCC_ask_occ_of_proto_in_part_occ(inner, component), frame, window, strokes);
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
    VisitWindow(view, frame.axes, window, add);
    VisitWindow(part, frame.axes, window, add);
    for (const Tag component : Headless::ComponentsOf(part))
        AddStrokesOfComponent(component, frame, window, strokes);
}

Box FindShownBounds(Tag view)
{
    BOX3_box bounds;
    DSS_FIT_ask_view_model_bounds(view, bounds);
    return Frame::OfView(view).Flatten(bounds);
}

}
