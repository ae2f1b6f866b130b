#pragma once

#include "host/selection/selection_records.h"

namespace Quor::UI::FW {
class IGestureObserver;
}

namespace Quor {

class UICOMP;

// Asks the filter of the component and of each owner up to the dialog; a refusal is final.
bool PassesFilters(UICOMP& client, Tag object);

// What a component has of the graphics window: the cursor in its selection context, the filters that a candidate passes
// on its way to the dialog, and an observer of the gestures.
class UIFW_git {
public:
    explicit UIFW_git(UICOMP& component);
    UIFW_git(const UIFW_git&) = delete;

    // Selection record that the flat selection functions take.
    KZUI_selection_s* ask_context() { return &m_context; }

    // In device coordinates.
    Math::Point3 AskCursorPosition() const { return m_context.cursor; }

    // One observer; a later one replaces it.
    void SetGestureObserver(UI::FW::IGestureObserver* observer) { m_observer = observer; }

    // Host side

    // The cursor passes over a place of the model, seen in a view, and what lies there.
    void MoveCursor(const Math::Point3& place, Tag view);
    void RestCursor();

    // The user does something at a place. Answers what is picked there, none when a filter refuses it: the type filter
    // and the filters of the component and its owners, for a drag their drag_filter, for a snap their snap_filter.
    std::optional<SEL_selected_object_s> Pick(const SEL_selected_object_s& pick, KZUI_SELECTION_GESTURE gesture);

    // The objects in a rectangle that pass the filters, which read SEL_rectangle as the gesture; 0 is the work view.
    std::vector<SEL_selected_object_s> PickMany(const std::vector<Tag>& objects, Tag view = NULL_TAG);

    // Whether a selected object may be taken out.
    bool AcceptsDeselection(const SEL_selected_object_s& pick);

    void NotifyObserver(KZUI_SELECTION_GESTURE gesture);

private:
    void PutCursor(const Math::Point3& place, Tag view, Tag meant = NULL_TAG);
    void FollowCursor();
    void SetCandidate(const SEL_selected_object_s& pick, KZUI_SELECTION_GESTURE gesture);
    bool AcceptsCandidate(KZUI_SELECTION_GESTURE gesture, SEL_gesture_t step = SEL_none);

    UICOMP& m_component;
    KZUI_selection_s m_context;
    UI::FW::IGestureObserver* m_observer = nullptr;
};

}
