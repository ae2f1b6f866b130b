#include "host/selection/selection_records.h"

#include "host/display/highlighting.h"
#include "host/display/views.h"
#include "host/part/entity_records.h"
#include "host/part/occurrences.h"
#include "host/system/reset.h"

namespace Quor {

namespace {

constexpr int tabularNote = 165;  // Entity type

System::SessionState<KZUI_selection_s*> s_ofCursorWindow;

}

KZUI_selection_s::~KZUI_selection_s()
{
    if (*s_ofCursorWindow == this)
        *s_ofCursorWindow = nullptr;
}

int SEL_ask_gesture(const KZUI_selection_s* selection) { return selection ? selection->gesture : SEL_none; }

int SEL_ask_selected_obj_gesture(const SEL_selected_object_s* pick) { return pick ? pick->gesture : SEL_none; }

KZUI_selection_s* SEL_ask_selection_of_cursor_window() { return *s_ofCursorWindow; }

void SEL_initialize_selected_object_full(SEL_selected_object_s* record, Tag object)
{
    *record = {};
    record->object = object;
    RM_ask_entity_type_and_subtype(object, record->type, record->subtype);
    record->view = DSS_VIEW_ask_work_view();
}

void SEL_highlight_single(const SEL_selected_object_s* pick) { DSS_HILT_highlight_object(pick->object); }

void SEL_unhighlight_single(const SEL_selected_object_s* pick)
{
    if (pick)
        DSS_HILT_unhighlight_object(pick->object);
}

bool SelIsTDPTableObject(Tag object)
{
    const auto* entity = OM::TagToTypedPointer<OM::TaggedObject>(object);
    return entity && entity->GetEntityType() == tabularNote;
}

void SEL_add_to_options_mask(KZUI_selection_s* selection, unsigned int mask) { selection->optionsMask |= mask; }

void SEL_remove_from_options_mask(KZUI_selection_s* selection, unsigned int mask) { selection->optionsMask &= ~mask; }

void SEL_set_find_all_faces(KZUI_selection_s* selection, bool on) { selection->findsAllFaces = on; }

void SEL_set_interpart_selection(KZUI_selection_s* selection, bool on) { selection->takesOtherParts = on; }

SEL_selected_object_s* SEL_ask_filter_sel_obj(KZUI_selection_s* selection) { return &selection->candidate; }

Tag SEL_ask_selected_part_occ(const SEL_selected_object_s* pick) { return OCC_ask_parent_part_occ(pick->object); }

void SEL_set_application_option(KZUI_selection_s* selection, int option, bool on)
{
    if (!selection)
        return;
    const int bit = 1 << option;
    selection->applicationOptions = on ? selection->applicationOptions | bit : selection->applicationOptions & ~bit;
}

}

namespace Quor::Headless {

void SetSelectionOfCursorWindow(KZUI_selection_s& selection) { *s_ofCursorWindow = &selection; }

}
