#pragma once

#include "host/controls/entry_field.h"

namespace Quor {

// An on/off field, bound to a flag of the builder or free.
class UICOMP_toggle : public UICOMP_widget {
    OM_CLASS(UICOMP_toggle, UICOMP_widget)
public:
    bool ask_value() const { return m_isOn; }
    void set_value(bool on) { SetByCode(on); }

    // Explanations, off first; also "BalloonTooltipOffText" and "BalloonTooltipOnText".
    void set_state_tooltips(const UString& off, const UString& on);

    bool user_switch(bool on) { return TakeEntry(on); }

    void set_property(const Property::Value* value) override;

    // One item while visible, which switches the toggle over.
    int ask_num_popup_items(GIT_popup_event_s* event) override;
    int ask_popup_items(GIT_popup_event_s* event, DYN_POP_item_s** items) override;

protected:
    Property::Value ask_bound_value() const override { return ask_value(); }
    void show_bound_value(const Property::Value& value) override { m_isOn = value.GetLogical(); }

private:
    OM_MEMBER(bool, m_isOn) = false;
};

struct UICOMP_toggleFactory {
    static UICOMP_toggle* Create(const UString& title, bool value);
};

// A toggle that is shown as an icon.
class UICOMP_icon_toggle : public UICOMP_toggle {
    OM_CLASS(UICOMP_icon_toggle, UICOMP_toggle)
};

struct UICOMP_icon_toggleFactory {
    static UICOMP_icon_toggle* Create(const UString& title, const char* bitmap);
};

}
