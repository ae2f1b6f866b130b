/*
 * Converts points between the spaces with a view's matrix, zoom and zoom centre, and finds pixels
 * from the window's extent. DSS_VIEW_ask_vseq_of_tag enters a view in the session's list; until
 * then the maps can't find it by number. For a sequence without a view they answer the point
 * unchanged, and zooming does nothing.
 */
#include "host/display/device_maps.h"

#include "host/display/views.h"
#include "host/system/reset.h"

namespace Quor {

using namespace Math;

namespace {

System::SessionState<std::vector<Tag>> s_views;  // By sequence, which starts with 1

struct Window {
    Point2 corner1 { 0, 0 }, corner2 { 1000, 1000 };
};
System::SessionState<Window> s_window;

VIEW_base* FindView(int viewSequence)
{
    const bool known = viewSequence > 0 && viewSequence <= static_cast<int>(s_views->size());
    // Sequence 1 is at index 0. A number whose view is gone gives null, because its tag no longer
    // resolves.
    return known ? OM::TagToTypedPointer<VIEW_base>((*s_views)[viewSequence - 1]) : nullptr;
}

}

int DSS_VIEW_ask_vseq_of_tag(Tag view)
{
    auto* asked = OM::TagToTypedPointer<VIEW_base>(view);
    if (!asked)
        return 0;
    // The number is given at the first asking and kept in the view. Entries aren't taken out of
    // the list, so the numbers of other views don't shift.
    if (!asked->sequence) {
        s_views->push_back(view);
        asked->sequence = static_cast<int>(s_views->size());
    }
    return asked->sequence;
}

Point3 MAP_abs_to_vdc(int viewSequence, const Point3& point)
{
    const VIEW_base* view = FindView(viewSequence);
    return view ? MAP_view_to_vdc(viewSequence, ToPoint(view->matrix * ToVector(point))) : point;
}

Point3 MAP_view_to_vdc(int viewSequence, const Point3& point)
{
    const VIEW_base* view = FindView(viewSequence);
    return view ? ToPoint((point - view->zoomCentre) * view->zoom) : point;
}

Point3 MAP_vdc_to_view(int viewSequence, const Point3& point)
{
    const VIEW_base* view = FindView(viewSequence);
    return view ? view->zoomCentre + ToVector(point) * (1 / view->zoom) : point;
}

Point3 MAP_view_to_abs(int viewSequence, const Point3& point)
{
    const VIEW_base* view = FindView(viewSequence);
    // The transpose undoes the view's matrix because that is a pure rotation.
    return view ? ToPoint(Transposed(view->matrix) * ToVector(point)) : point;
}

void DSS_zoom_view(int viewSequence, const Point3& corner1, const Point3& corner2)
{
    VIEW_base* view = FindView(viewSequence);
    // A rectangle without width or height would lead to a division by zero below.
    if (!view || corner1.x == corner2.x || corner1.y == corner2.y)
        return;
    // The centre comes first, since MAP_vdc_to_view needs the old zoom and centre that the corners
    // refer to.
    view->zoomCentre = MAP_vdc_to_view(viewSequence, corner1 + (corner2 - corner1) * 0.5);
    // The smaller ratio lets the whole rectangle fit. In a window of 1000 by 1000, a rectangle of
    // 200 by 500 gives 5 and 2, so the zoom doubles.
    view->zoom = view->zoom
        * std::min((s_window->corner2.x - s_window->corner1.x) / std::abs(corner2.x - corner1.x),
            (s_window->corner2.y - s_window->corner1.y) / std::abs(corner2.y - corner1.y));
}

void DSS_DVC_map_device_point(int, int, const Point2& point, Point2& mapped)
{
    mapped = { s_window->corner1.x + point.x, s_window->corner1.y + point.y };
}

void DSS_DVC_ask_device_coordinates(int, int, Point2& corner1, Point2& corner2)
{
    corner1 = s_window->corner1;
    corner2 = s_window->corner2;
}

}

namespace Quor::Headless {

void SetWindow(const Math::Point2& corner1, const Math::Point2& corner2) { *s_window = { corner1, corner2 }; }

}
