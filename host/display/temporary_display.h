#pragma once

#include <string>
#include <vector>

#include "host/math/boxes_and_planes.h"
#include "host/object_model/objects.h"

namespace Quor {

struct DISP_OBJ_polyline_s {
    std::vector<Math::Point3> points;
};

// Mixed in by objects that draw themselves, handles above all.
class DISP_OBJ_drawable {
public:
    // Runs at each redraw and calls the drawing functions below; false when nothing was drawn.
    virtual bool Draw(Tag view) = 0;

    // A section view does not cut it.
    bool exemptFromSectioning = false;

protected:
    ~DISP_OBJ_drawable() = default;
};

// Takes over changed geometry: the drawn objects among them are drawn anew.
void DISP_OBJ_update_object_geometry(const std::vector<Tag>& objects, bool redraw = true);

// False without points.
bool DISP_OBJ_ask_bounding_box_for_polyline(const DISP_OBJ_polyline_s& line, BOX3_box& box);

// Device distance of the cursor; false without points.
bool DISP_OBJ_ask_distance_squared_for_polyline(
    const DISP_OBJ_polyline_s& line, int viewSequence, const Math::Point3& cursor, double& distanceSquared);

void DSS_ATTR_set_exempt_from_sectioning(Tag object, bool exempt);

// Drawing state for the next calls of the object that draws itself.
void DSS_ATTR_set_color(int color);
void DSS_ATTR_set_line_style(int lineFont, int lineWidth);

// Translucent closed rectangle.
void DSS_PRIM_draw_rectangular_plane(const std::vector<Math::Point3>& fivePoints, int translucency);

void DSS_LINE_draw_line(const Math::Point3& start, const Math::Point3& end);

// From the PMI library: what the work view shows for a while, also when it leaves that out.
void DSS_TEMP_set_test(bool (*isShown)(Tag object));
bool DSS_TEMP_shows(Tag object);

// Temporary markers.
void DSS_TEMP_display_markers(
    int viewSequence, int zero, int geometryContext, const std::vector<Math::Point3>& points, int marker);

// Erases the markers of a view, 0 of all.
void DSS_TEMP_erase_temp_display(Tag view);

}

namespace Quor::Headless {

struct Drawn {
    std::string kind;  // "plane", "line", "marker"
    Tag owner = NULL_TAG;
    int viewSequence = 0, marker = 0, color = 0, lineFont = 1, lineWidth = 0, translucency = 0;
    std::vector<Math::Point3> points;
};

// What the screen shows beside the model.
class DisplayLog {
public:
    static std::vector<Drawn> All();

    // Those not yet erased.
    static std::vector<Drawn> Markers();
};

}
