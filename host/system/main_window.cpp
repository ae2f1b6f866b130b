#include "host/system/main_window.h"

#include <set>
#include <utility>

#include "host/system/reset.h"
#include "host/system/text_map.h"

namespace Quor {

struct MB_menubar_s {
    std::set<int> states;
};

namespace {

// The ids of the others follow it.
constexpr int draftingApplication = 1;

struct MainWindow {
    MB_menubar_s menubar;
    std::vector<int> waitingButtons, pressedButtons;
    std::vector<std::function<void()>> waitingCalls;
    bool isInEvent = false;
    bool working = false;
    int baseApplication = draftingApplication;
    bool pmiApplication = false;
};

System::SessionState<MainWindow> window;

}

MB_menubar_s* MB_ask_main_menubar() { return &window->menubar; }

bool smUIinState(MB_menubar_s* menubar, int state) { return menubar->states.contains(state); }
void smUIenterState(MB_menubar_s* menubar, int state) { menubar->states.insert(state); }
void smUIexitState(MB_menubar_s* menubar, int state) { menubar->states.erase(state); }

void MB_main_activate_button_from_event_loop(int button) { window->waitingButtons.push_back(button); }
const std::vector<int>& MB_ask_pressed_buttons() { return window->pressedButtons; }

void MT_set_working_indicator(bool on) { window->working = on; }
bool MT_ask_working_indicator() { return window->working; }

bool MB_start_event() { return !std::exchange(window->isInEvent, true); }

void MB_finish_event()
{
    window->isInEvent = false;
    window->working = false;
    for (const int button : std::exchange(window->waitingButtons, {}))
        window->pressedButtons.push_back(button);
    for (const std::function<void()>& call : std::exchange(window->waitingCalls, {}))
        call();
}

void MB_run_after_event(std::function<void()> call)
{
    if (window->isInEvent)
        window->waitingCalls.push_back(std::move(call));
    else
        call();
}

int APP_get_id(const char* name)
{
    static System::TextMap<int> ids;
    return ids.try_emplace(name, draftingApplication + 1 + ids.size()).first->second;
}

int APP_ask_base_application() { return window->baseApplication; }

bool APP_is_drawing_application()
{
    return window->baseApplication == draftingApplication || window->baseApplication == APP_get_id(KZ_APP_Orvo_LAYOUT);
}

void APP_set_base_application(int application) { window->baseApplication = application; }

bool APP_is_pmi_application() { return window->pmiApplication; }
void APP_set_pmi_application(bool current) { window->pmiApplication = current; }

}
