/*
 * Draws a line object through the drawing calls of the temporary display, unless it is hidden, and
 * deletes objects given by their tags.
 */
#include "host/display/line_displays.h"

#include "host/object_model/object_life.h"
#include "host/object_model/schema.h"

namespace Quor {

OM_SCHEMA(DISP_OBJ_fixed_line, OM::ModelClass);
OM_SCHEMA(DISP_OBJ_line_display, OM::ModelClass);

namespace {

constexpr int handleColour = 211, activeHandleColour = 78;

}

DISP_OBJ_line_display::DISP_OBJ_line_display() { m_line = OM::NewObject<DISP_OBJ_fixed_line>(); }

bool DISP_OBJ_line_display::Draw(Tag)
{
    if (hidden)
        return false;
    // The location is the middle, so half the length goes to either side: x = 10, direction (1, 0,
    // 0) and length 4 give a line from x = 8 to x = 12.
    const Math::Vector3 half = m_line->direction.Get() * (m_line->length / 2);
    DSS_ATTR_set_color(colour);
    DSS_ATTR_set_line_style(lineFont, 0);
    DSS_LINE_draw_line(m_line->location.Get() + half * -1, m_line->location.Get() + half);
    return true;
}

void DISP_OBJ_delete_objects(const std::vector<Tag>& objects)
{
    for (const Tag object : objects)
        OM_delete_object(TAG_ask_pointer_of_tag(object));
}

int DISPLAY_ask_handle_color() { return handleColour; }
int DISPLAY_ask_handle_active_color() { return activeHandleColour; }

}
