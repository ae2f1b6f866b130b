#include "host/selection/selection_records.h"

#include "host/part/entity_records.h"

namespace Quor {

int SEL_ask_gesture(const KZUI_selection_s* selection) { return selection ? selection->gesture : SEL_none; }

int SEL_ask_selected_obj_gesture(const SEL_selected_object_s* pick) { return pick ? pick->gesture : SEL_none; }

KZUI_selection_s* SEL_ask_selection_of_cursor_window() { return nullptr; }

void SEL_initialize_selected_object_full(SEL_selected_object_s* record, Tag object)
{
    *record = {};
    record->object = object;
    RM_ask_entity_type_and_subtype(object, record->type, record->subtype);
}

void SEL_unhighlight_single(const SEL_selected_object_s*) {}

bool SelIsTDPTableObject(Tag) { return false; }

void SEL_set_application_option(KZUI_selection_s* selection, int option, bool on)
{
    if (!selection)
        return;
    const int bit = 1 << option;
    selection->applicationOptions = on ? selection->applicationOptions | bit : selection->applicationOptions & ~bit;
}

}
