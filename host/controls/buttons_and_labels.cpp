#include "host/controls/buttons_and_labels.h"

#include "host/dialog/context_menu.h"
#include "host/dialog/event_pass.h"
#include "host/object_model/schema.h"

namespace Quor {

void UICOMP_button::OnMouseActivate() { changed(&ask_original(), UIFW_EVENT_changed); }

bool UICOMP_button::user_press()
{
    return PerformAction([this] {
        if (!CanTakeInput())
            return false;
        OnMouseActivate();
        return true;
    });
}

int UICOMP_button::ask_num_popup_items(GIT_popup_event_s*) { return IsActive() ? 1 : 0; }

int UICOMP_button::ask_popup_items(GIT_popup_event_s* event, DYN_POP_item_s** items)
{
    if (ask_num_popup_items(event) == 0)
        return 0;
    *items[0] = { .label = ask_title(), .icon = ask_icon(), .action = [this] { user_press(); } };
    return 1;
}

UICOMP_button* UICOMP_buttonFactory::ActionIcon(const UString& name, const char* bitmap)
{
    auto* button = OM::NewObject<UICOMP_button>();
    button->set_title(name);
    button->set_icon(bitmap);
    return button;
}

UICOMP_button* UICOMP_buttonFactory::ActionIcon(const char* bitmap) { return ActionIcon(UString(), bitmap); }

OM_SCHEMA(UICOMP_button, OM::Component);
OM_SCHEMA(UICOMP_label, OM::Component);
OM_SCHEMA(UICOMP_separator, OM::Component);

}
