#pragma once

#include <functional>
#include <vector>

namespace Quor {

struct MB_menubar_s;

MB_menubar_s* MB_ask_main_menubar();

// State of the menu bar while an annotation dialog forbids expanding a view.
constexpr int viewsCannotExpand = 48;

// Whether the menu bar is in a state: that one, or 478 for the inter-part
// linker.
bool smUIinState(MB_menubar_s* menubar, int state);
void smUIenterState(MB_menubar_s* menubar, int state);

// Harmless when not set.
void smUIexitState(MB_menubar_s* menubar, int state);

// Presses a button of the main window once the running event is over; 17555 starts view creation.
void MB_main_activate_button_from_event_loop(int button);

// Buttons that were pressed this way, the oldest first.
const std::vector<int>& MB_ask_pressed_buttons();

// Busy sign; the host switches it off when the callback returns.
void MT_set_working_indicator(bool on);
bool MT_ask_working_indicator();

// Host side. A callback answers whether it is the outermost one: then an event begins with it and ends when it has
// returned. The busy sign goes off, waiting buttons are pressed, and what could not happen beneath it does now.
bool MB_start_event();
void MB_finish_event();

// For what would pull the ground from under running code; at once without an event.
void MB_run_after_event(std::function<void()> call);

constexpr const char* KZ_APP_Orvo_LAYOUT = "KZ_APP_Orvo_LAYOUT";  // Name of the layout application

// Id of an application, the same for the same name.
int APP_get_id(const char* name);

// Running application; 1 at start.
int APP_ask_base_application();
void APP_set_base_application(int application);

// It is one in which drawings are made: the one of the start, or the layout application.
bool APP_is_drawing_application();

// The PMI application is current; false at start.
bool APP_is_pmi_application();
void APP_set_pmi_application(bool current);

}
