#include "host/controls/toggles.h"

#include "host/dialog/context_menu.h"
#include "host/object_model/schema.h"

namespace Quor {

void UICOMP_toggle::set_state_tooltips(const UString& off, const UString& on)
{
    keep_property("BalloonTooltipOffText", off);
    keep_property("BalloonTooltipOnText", on);
}

void UICOMP_toggle::set_property(const Property::Value* value)
{
    if (!keep_if_named(*value, { "BalloonTooltipOffText", "BalloonTooltipOnText", "PaletteOption" }))
        Base::set_property(value);
}

int UICOMP_toggle::ask_num_popup_items(GIT_popup_event_s*) { return IsActive() ? 1 : 0; }

int UICOMP_toggle::ask_popup_items(GIT_popup_event_s* event, DYN_POP_item_s** items)
{
    if (ask_num_popup_items(event) == 0)
        return 0;
    *items[0] = { .type = DYN_POP_item_s::toggle,
        .state = ask_value() ? DYN_POP_item_s::on : DYN_POP_item_s::off,
        .label = ask_title(),
        .icon = ask_icon(),
        .action = [this] { user_switch(!ask_value()); } };
    return 1;
}

UICOMP_toggle* UICOMP_toggleFactory::Create(const UString& title, bool value)
{
    auto* toggle = OM::NewObject<UICOMP_toggle>();
    toggle->set_title(title);
    toggle->set_value(value);
    return toggle;
}

UICOMP_icon_toggle* UICOMP_icon_toggleFactory::Create(const UString& title, const char* bitmap)
{
    auto* toggle = OM::NewObject<UICOMP_icon_toggle>();
    toggle->set_title(title);
    toggle->set_icon(bitmap);
    return toggle;
}

OM_SCHEMA(UICOMP_toggle, OM::Component, OM_ATTRIBUTE(0, m_isOn));
OM_SCHEMA(UICOMP_icon_toggle, OM::Component);

}
