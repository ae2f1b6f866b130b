#pragma once

#include "host/selection/selection_records.h"

namespace Quor::UI::FW {
class IGestureObserver;
}

namespace Quor {

class UIFW_git_client;

// What a selection has of the graphics window: its context, and who hears its gestures.
class UIFW_git {
public:
    // Selection record that the flat selection functions take.
    KZUI_selection_s* ask_context() { return &m_context; }

    // In window coordinates.
    Math::Point3 AskCursorPosition() const { return m_context.cursor; }

    // One observer; a later one replaces it.
    void SetGestureObserver(UI::FW::IGestureObserver* observer) { m_observer = observer; }

    void NotifyGesture(UIFW_git_client* client, KZUI_SELECTION_GESTURE gesture);

private:
    KZUI_selection_s m_context;
    UI::FW::IGestureObserver* m_observer = nullptr;
};

}
