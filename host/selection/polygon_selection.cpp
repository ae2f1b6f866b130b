#include "host/selection/polygon_selection.h"

#include <set>

#include "host/display/device_maps.h"
#include "host/drawing/shown_curves.h"
#include "host/geometry/planar_regions.h"

namespace Quor {

using namespace Planar;

std::vector<Tag> DoPolygonSelection(const SEL_filter_s& filter, Tag view, const std::vector<Math::Point3>& polygon)
{
    const auto corner = [&](std::size_t i) {
        const Math::Point3 place = MAP_vdc_to_view(DSS_VIEW_ask_vseq_of_tag(view), polygon[i]);
        return Point { place.x, place.y };
    };
    std::vector<Stroke> sides;
    Box window;
    for (std::size_t i = 1; i < polygon.size(); i++)
        if (Distance(corner(i - 1), corner(i)) > resolution)
            window = window.With(sides.emplace_back(Stroke::Between(corner(i - 1), corner(i))).GetBox());
    if (sides.empty())
        return {};

    const Outline outline(sides);
    const auto reachesIn = [&](const Stroke& stroke) {
        std::vector<Encounter> encounters;
        for (const Stroke& side : sides)
            FindEncounters(stroke, side, 0, encounters);
        return !encounters.empty() || outline.Encloses(stroke.start);
    };
    std::vector<Stroke> strokes;
    AddShownStrokes(view, window, strokes);
    std::set<Tag> selected;
    for (const Stroke& stroke : strokes)
        if (window.Meets(stroke.GetBox()) && reachesIn(stroke) && Headless::Accepts(&filter, stroke.curve))
            selected.insert(stroke.curve);
    return { selected.begin(), selected.end() };
}

}
