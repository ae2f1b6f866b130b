/*
 * Keeps a log of the planes, lines and markers drawn beside the model. To redraw an object, its
 * old entries are dropped, the pen gets its tag and the work view, and its Draw makes drawing
 * calls that copy the pen into new entries. Markers don't use the pen and so have no owner, which
 * is how erasing tells them from what objects drew. Entries of deleted objects stay until the next
 * redraw or query sweeps them out.
 */
#include "host/display/temporary_display.h"

#include <algorithm>
#include <cmath>

#include "host/display/device_maps.h"
#include "host/display/views.h"
#include "host/system/reset.h"

namespace Quor {

using namespace Math;

namespace {

struct Display {
    std::vector<Headless::Drawn> drawn;

    // With this style and for this object the next drawing calls draw.
    Headless::Drawn pen;
};
System::SessionState<Display> s_display;

bool (*s_isShown)(Tag object) = nullptr;

// An entry without an owner never counts as gone, so markers survive the sweep.
bool IsGone(const Headless::Drawn& drawn) { return drawn.owner && !TAG_ask_pointer_of_tag(drawn.owner); }

DISP_OBJ_drawable* FindDrawable(Tag object) { return dynamic_cast<DISP_OBJ_drawable*>(TAG_ask_pointer_of_tag(object)); }

// Measures to the segment, not to the endless line: the clamp keeps the closest place between the
// ends. Cursor (5, 3) and a segment from (0, 0) to (4, 0) give 20 / 16, clamped to 1, so the
// distance is (1, 3) and the result 10. A segment without length counts as its start, which avoids
// a division by zero.
double DistanceSquared(const Point3& cursor, const Point3& start, const Point3& end)
{
    const Vector3 line = end - start, toCursor = cursor - start;
    const double lengthSquared = Dot(line, line);
    const double along = lengthSquared > 0 ? std::clamp(Dot(toCursor, line) / lengthSquared, 0.0, 1.0) : 0.0;
    const Vector3 distance = toCursor - line * along;
    return Dot(distance, distance);
}

}

void DSS_TEMP_set_test(bool (*isShown)(Tag object)) { s_isShown = isShown; }

bool DSS_TEMP_shows(Tag object) { return s_isShown && s_isShown(object); }

void DISP_OBJ_update_object_geometry(const std::vector<Tag>& objects, bool redraw)
{
    if (!redraw)
        return;
    for (Tag object : objects) {
        DISP_OBJ_drawable* drawable = FindDrawable(object);
        if (!drawable)
            continue;
        // Must come before Draw, or the object would be in the log twice. An object that now draws
        // nothing, such as a hidden line, vanishes by this alone.
        std::erase_if(
            s_display->drawn, [=](const Headless::Drawn& drawn) { return drawn.owner == object || IsGone(drawn); });
        const Tag view = DSS_VIEW_ask_work_view();
        s_display->pen = {};
        s_display->pen.owner = object;
        s_display->pen.viewSequence = DSS_VIEW_ask_vseq_of_tag(view);
        drawable->Draw(view);
        // Later drawing calls from elsewhere must not be booked to this object.
        s_display->pen = {};
    }
}

bool DISP_OBJ_ask_bounding_box_for_polyline(const DISP_OBJ_polyline_s& line, BOX3_box& box)
{
    if (line.points.empty())
        return false;
    const auto range = [&](double Point3::*axis) {
        const auto [low, high] = std::ranges::minmax(line.points, {}, axis);
        return std::pair(low.*axis, high.*axis);
    };
    // The box holds low and high in turn for x, y and z.
    std::tie(box[0], box[1]) = range(&Point3::x);
    std::tie(box[2], box[3]) = range(&Point3::y);
    std::tie(box[4], box[5]) = range(&Point3::z);
    return true;
}

bool DISP_OBJ_ask_distance_squared_for_polyline(
    const DISP_OBJ_polyline_s& line, int viewSequence, const Point3& cursor, double& distanceSquared)
{
    if (line.points.empty())
        return false;
    // Depth is dropped, so that only the distance on the screen counts.
    const auto onScreen = [](const Point3& device) { return Point3 { device.x, device.y, 0 }; };
    Point3 previous = onScreen(MAP_abs_to_vdc(viewSequence, line.points.front()));
    // Gives the minimum below a start value, since the caller's variable may hold anything. The
    // first turn of the loop measures this same point again, without harm.
    distanceSquared = DistanceSquared(onScreen(cursor), previous, previous);
    for (const Point3& point : line.points) {
        const Point3 next = onScreen(MAP_abs_to_vdc(viewSequence, point));
        distanceSquared = std::min(distanceSquared, DistanceSquared(onScreen(cursor), previous, next));
        previous = next;
    }
    return true;
}

void DSS_ATTR_set_exempt_from_sectioning(Tag object, bool exempt)
{
    if (DISP_OBJ_drawable* drawable = FindDrawable(object))
        drawable->exemptFromSectioning = exempt;
}

void DSS_ATTR_set_color(int color) { s_display->pen.color = color; }

void DSS_ATTR_set_line_style(int lineFont, int lineWidth)
{
    s_display->pen.lineFont = lineFont;
    s_display->pen.lineWidth = lineWidth;
}

void DSS_PRIM_draw_rectangular_plane(const std::vector<Point3>& fivePoints, int translucency)
{
    Headless::Drawn& drawn = s_display->drawn.emplace_back(s_display->pen);
    drawn.kind = "plane";
    drawn.translucency = translucency;
    drawn.points = fivePoints;
}

void DSS_LINE_draw_line(const Point3& start, const Point3& end)
{
    Headless::Drawn& drawn = s_display->drawn.emplace_back(s_display->pen);
    drawn.kind = "line";
    drawn.points = { start, end };
}

void DSS_TEMP_display_markers(int viewSequence, int, int, const std::vector<Point3>& points, int marker)
{
    // Starts from an empty entry instead of the pen, so that it has no owner even when called
    // during a Draw.
    Headless::Drawn& drawn = s_display->drawn.emplace_back();
    drawn.kind = "marker";
    drawn.viewSequence = viewSequence;
    drawn.marker = marker;
    drawn.points = points;
}

void DSS_TEMP_erase_temp_display(Tag view)
{
    std::erase_if(s_display->drawn, [=](const Headless::Drawn& drawn) {
        return !drawn.owner && (!view || drawn.viewSequence == DSS_VIEW_ask_vseq_of_tag(view));
    });
}

}

namespace Quor::Headless {

std::vector<Drawn> DisplayLog::All()
{
    std::erase_if(s_display->drawn, IsGone);
    return s_display->drawn;
}

std::vector<Drawn> DisplayLog::Markers()
{
    std::vector<Drawn> markers = All();
    std::erase_if(markers, [](const Drawn& drawn) { return drawn.kind != "marker"; });
    return markers;
}

}
