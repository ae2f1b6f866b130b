#pragma once

#include <functional>

#include "host/dialog/component.h"

namespace Quor {

// A push button.
class UICOMP_button : public UICOMP {
    OM_CLASS(UICOMP_button, UICOMP)
public:
    // Presses the button from code.
    void OnMouseActivate() override;

    bool user_press();

    // The builder's operation that a press runs before the dialog hears of it. An answer other than 0 is shown as an
    // error and ends the press.
    using ActivationCallback = std::function<int()>;
    void set_activation_callback(ActivationCallback callback) { m_activate = std::move(callback); }

    void set_icon_size(int width, int height) { keep_property("IconSize", std::vector { width, height }); }

    void set_property(const Property::Value* value) override;

    // One item while visible, which presses the button.
    int ask_num_popup_items(GIT_popup_event_s* event) override;
    int ask_popup_items(GIT_popup_event_s* event, DYN_POP_item_s** items) override;

private:
    ActivationCallback m_activate;
};

struct UICOMP_buttonFactory {
    // Icon button made at run time; the name becomes its title.
    static UICOMP_button* ActionIcon(const UString& name, const char* bitmap);
    static UICOMP_button* ActionIcon(const char* bitmap);
};

// A text or icon label.
class UICOMP_label : public UICOMP {
    OM_CLASS(UICOMP_label, UICOMP)
public:
    void set_property(const Property::Value* value) override;
};

// A line between controls, to which rows of buttons can be attached.
class UICOMP_separator : public UICOMP {
    OM_CLASS(UICOMP_separator, UICOMP)
};

struct UICOMP_separatorFactory {
    static UICOMP_separator* Create();
};

}
