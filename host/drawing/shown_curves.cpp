/*
 * Collects the flat strokes that a view shows, and the box around them, in the plane of that view.
 * Both work through a list of pictures: a view that shows the model is its own picture, while a
 * sheet has one for each unbroken member view and one for each piece of a broken one. For strokes,
 * the window is taken back into the plane of each picture to narrow the search, and what is found
 * is clipped there and then mapped forward. Objects that lie on the asked view itself need no
 * picture and are added first.
 */
#include "host/drawing/shown_curves.h"

#include "host/drawing/broken_views.h"
#include "host/drawing/drawing_maps.h"
#include "host/drawing/sheets.h"
#include "host/geometry/curve_evaluation.h"
#include "host/geometry/curve_sections.h"
#include "host/part/component_index.h"
#include "host/part/occurrences.h"
#include "host/part/parts.h"

namespace Quor::Planar {

namespace {

// The limit of an unbroken view; cutting a box to it changes nothing.
constexpr Box everywhere { { -HUGE_VAL, -HUGE_VAL }, { HUGE_VAL, HUGE_VAL } };

// How the plane of a view shows what is seen in another one: enlarged, then moved.
struct Picture {
    Tag view;
    double scale = 1;
    Point shift {};
    Box limit = everywhere;  // In the other view, which is broken outside

    Point Show(Point point) const { return point * scale + shift; }
    Box Show(const Box& box) const { return Box::Around(Show(box.low), Show(box.high)); }
    // The way back from Show, cut to the limit. With scale 2 and shift 10, a window from 10 to 30
    // in x becomes 0 to 10, and a limit that ends at 6 leaves 0 to 6.
    Box FindShown(const Box& window) const
    {
        const auto back = [&](Point point) { return (point - shift) * (1 / scale); };
        return Box::Around(back(window.low), back(window.high)).Within(limit);
    }

    Stroke Show(Stroke stroke) const
    {
        // These three are places and take the shift too. The vectors u and v below are only
        // scaled, since a shift would change their length and direction.
        for (Point* place : { &stroke.origin, &stroke.start, &stroke.end })
            *place = Show(*place);
        stroke.u = stroke.u * scale;
        stroke.v = stroke.v * scale;
        return stroke;
    }
};

Picture PictureOf(Tag memberView, const Box& limit = everywhere)
{
    // The map is probed at two points of the x axis. If 0 lands at (100, 50) and 1 at (100.5, 50),
    // the shift is (100, 50) and the scale 0.5. This holds only while the map neither turns the
    // view nor scales its axes differently.
    const auto show = [=](double x) {
        const Math::Point3 onSheet = MAP_view_to_drawing(memberView, { x, 0, 0 });
        return Point { onSheet.x, onSheet.y };
    };
    return { memberView, show(1).x - show(0).x, show(0), limit };
}

// Those through which a view shows the model. A sheet without member views shows it by itself, in its own units.
std::vector<Picture> ListPictures(Tag view)
{
    // The factor is 1 for a view that is no sheet, so such a view shows its strokes unchanged.
    if (VIEW_shows_model(view))
        return { { view, DWG_ask_part_to_drawing_factor(view) } };
    std::vector<Picture> pictures;
    for (const Tag member : DWG_ask_views_of_drawing(view)) {
        // A view with a master is a piece of a broken view. It is skipped here because the loop
        // over the slaves of its master adds it, with its rectangle.
        const auto& shown = *OM::TagToTypedPointer<VIEW_base>(member);
        if (shown.master)
            continue;
        if (!Drawing::BrokenView::IsBroken(member))
            pictures.push_back(PictureOf(member));
        for (std::size_t i = 0; i < shown.slaves->size(); i++) {
            // Rectangles and slaves run in parallel: the one at index i limits the slave at index
            // i, so both lists must change together.
            const auto& [low, high] = shown.shownRectangles->at(i);
            pictures.push_back(PictureOf(shown.slaves->at(i), { { low.x, low.y }, { high.x, high.y } }));
        }
    }
    return pictures;
}

void AddStrokesOfComponent(
    Tag component, const Headless::ViewWindow& inside, const Frame& frame, std::vector<Stroke>& strokes)
{
    Headless::VisitAllEntities(OCC_ask_part_of_part_occ(component), inside, [&](Tag entity) {
        // Hidden state and curve are asked of the entity in the component's part, but shape and
        // tag come from its occurrence, so a stroke leads back to the object in the assembly.
        if (RM_is_hidden(entity) || !EVC_initialize(entity).curve)
            return;
        const Tag occurrence = OCC_ask_occ_of_proto_in_part_occ(entity, component);
        frame.Flatten(Headless::ShownShapeOf(occurrence), occurrence, strokes);
    });
}

// Those of a part or of a view, as a view of the part sees them.
void AddStrokesOf(Tag space, Tag view, const Headless::ViewWindow& seen, std::vector<Stroke>& strokes)
{
    const Frame frame = Frame::OfView(view);
    const auto& standIns = OM::TagToTypedPointer<VIEW_base>(view)->standIns.Get();
    Headless::VisitAllEntities(space, seen, [&](Tag entity) {
        if (!RM_is_hidden(entity) && !standIns.contains(entity))
            frame.Flatten(Headless::ShapeOf(entity), entity, strokes);
    });
}

void AddModelStrokes(Tag view, const Headless::ViewWindow& seen, std::vector<Stroke>& strokes)
{
    const Frame frame = Frame::OfView(view);
    const Tag part = PART_ask_part_of_object(view);
    AddStrokesOf(part, view, seen, strokes);
    Headless::VisitComponents(part, seen, [&](Tag component, const Headless::ViewWindow& inside) {
        // The inner window only narrows the search in the component's part. The strokes are still
        // flattened with the frame of the view.
        AddStrokesOfComponent(component, inside, frame, strokes);
    });
}

Headless::ViewWindow WindowIn(Tag view, const Box& window)
{
    return { Frame::OfView(view).axes, { window.low.x, window.low.y }, { window.high.x, window.high.y } };
}

}

void AddShownStrokes(Tag view, const Box& window, std::vector<Stroke>& strokes)
{
    if (!OM::TagToTypedPointer<VIEW_base>(view))
        return;
    AddStrokesOf(view, view, WindowIn(view, window), strokes);
    for (const Picture& picture : ListPictures(view)) {
        // A window that misses the picture's limit gives a box whose low end lies above its high
        // end.
        const Headless::ViewWindow seen = WindowIn(picture.view, picture.FindShown(window));
        std::vector<Stroke> shown;
        AddModelStrokes(picture.view, seen, shown);
        if (picture.view != view)
            AddStrokesOf(Drawing::BrokenView::AskMaster(picture.view), picture.view, seen, shown);
        // Clipped before Show, because the limit is given in the plane of the picture and not in
        // that of the sheet.
        for (Stroke& stroke : shown)
            if (Clip(stroke, picture.limit))
                strokes.push_back(picture.Show(stroke));
    }
}

Box FindShownBounds(Tag view)
{
    const auto boundsOf = [](Tag space, Tag seenIn) {
        return Headless::FindBounds(space, [=](Tag entity) { return DSS_IIF_is_displayed_in_a_view(entity, seenIn); });
    };
    Box bounds = Frame::OfView(view).Flatten(boundsOf(view, view));
    for (const Picture& picture : ListPictures(view)) {
        const Tag part = PART_ask_part_of_object(picture.view);
        Math::GrowingBox shown;
        shown.Add(boundsOf(part, picture.view));
        // The room of components is asked without a view, so the bounds can be wider than what the
        // view displays of them.
        shown.Add(Headless::FindRoomOfComponents(part));
        // When the view is its own picture, its objects are in the bounds already. For a piece of
        // a broken view those of the master count, as the master displays them.
        if (const Tag own = Drawing::BrokenView::AskMaster(picture.view); own != view)
            shown.Add(boundsOf(own, own));
        // Nothing shown inside the limit leaves low above high: 8 to 9 cut to a limit of 0 to 5
        // gives 8 to 5. Such a box must not be joined to the bounds.
        if (const Box flat = Frame::OfView(picture.view).Flatten(shown.Get()).Within(picture.limit);
            flat.low.x <= flat.high.x && flat.low.y <= flat.high.y)
            bounds = bounds.With(picture.Show(flat));
    }
    return bounds;
}

}
