#include "host/controls/buttons_and_labels.h"

#include "host/dialog/context_menu.h"
#include "host/dialog/dialog_launch.h"
#include "host/dialog/event_pass.h"
#include "host/dialog/framework.h"
#include "host/object_model/schema.h"
#include "host/system/errors.h"

namespace Quor {

void UICOMP_button::OnMouseActivate()
{
    auto& button = static_cast<UICOMP_button&>(ask_original());
    if (const int code = button.m_activate ? button.m_activate() : 0)
        UIFW_ask_uifw()->error(&button, code, ERROR_decode(code));
    else
        changed(&button, UIFW_EVENT_changed);
}

void UICOMP_button::set_property(const Property::Value* value)
{
    if (!keep_if_named(*value, { "BitmapOnly", "PaletteOption" }))
        Base::set_property(value);
}

// To open a dialog and cancel it is no step of undo, whatever the button had made ready for it.
bool UICOMP_button::user_press()
{
    bool isPressed = false;
    PerformAction([&] {
        if (!CanTakeInput())
            return false;
        const bool isStep = !EndsInCancelledDialog([this] { OnMouseActivate(); });
        isPressed = true;
        return isStep;
    });
    return isPressed;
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

void UICOMP_label::set_property(const Property::Value* value)
{
    if (!keep_if_named(*value, { "DisplayBitmapLabel" }))
        Base::set_property(value);
}

UICOMP_separator* UICOMP_separatorFactory::Create() { return OM::NewObject<UICOMP_separator>(); }

OM_SCHEMA(UICOMP_button, OM::Component);
OM_SCHEMA(UICOMP_label, OM::Component);
OM_SCHEMA(UICOMP_separator, OM::Component);

}
