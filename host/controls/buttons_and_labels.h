#pragma once

#include "host/dialog/component.h"

namespace Quor {

// A push button.
class UICOMP_button : public UICOMP {
    OM_CLASS(UICOMP_button, UICOMP)
public:
    // Presses the button from code.
    void OnMouseActivate() override;

    bool user_press();

    // One item while visible, which presses the button.
    int ask_num_popup_items(GIT_popup_event_s* event) override;
    int ask_popup_items(GIT_popup_event_s* event, DYN_POP_item_s** items) override;
};

struct UICOMP_buttonFactory {
    // Icon button made at run time; the name becomes its title.
    static UICOMP_button* ActionIcon(const UString& name, const char* bitmap);
    static UICOMP_button* ActionIcon(const char* bitmap);
};

// A text or icon label.
class UICOMP_label : public UICOMP {
    OM_CLASS(UICOMP_label, UICOMP)
};

// A line between controls, to which rows of buttons can be attached.
class UICOMP_separator : public UICOMP {
    OM_CLASS(UICOMP_separator, UICOMP)
};

}
