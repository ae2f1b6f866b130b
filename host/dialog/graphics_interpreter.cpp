#include "host/dialog/graphics_interpreter.h"

#include "host/dialog/component.h"
#include "host/dialog/observers.h"
#include "host/display/device_maps.h"
#include "host/display/views.h"
#include "host/selection/cursor.h"
#include "host/selection/snapping.h"

namespace Quor {

namespace {

// Asks the component and each owner up to the dialog; a refusal is final.
template <class Filter> bool AcceptUpwards(UICOMP& component, const Filter& filter)
{
    bool isAccepted = true;
    for (UICOMP* level = &component; level && isAccepted; level = level->ask_parent())
        filter(*level, isAccepted);
    return isAccepted;
}

// What a filter reads as the gesture while it is asked.
class AskedGesture {
public:
    AskedGesture(KZUI_selection_s& selection, SEL_gesture_t gesture)
        : m_selection(selection), m_former(std::exchange(selection.gesture, gesture))
    {}
    AskedGesture(const AskedGesture&) = delete;
    ~AskedGesture() { m_selection.gesture = m_former; }

private:
    KZUI_selection_s& m_selection;
    int m_former;
};

bool IsSnap(KZUI_SELECTION_GESTURE gesture) { return gesture == KZUI_snap_pick || gesture == KZUI_snap_pick_again; }

}

bool PassesFilters(UICOMP& client, Tag object)
{
    return AcceptUpwards(client, [&](UICOMP& level, bool& isAccepted) { level.filter(&client, object, &isAccepted); });
}

UIFW_git::UIFW_git(UICOMP& component) : m_component(component)
{
    m_context.acceptsSnapObject = [this](Tag object) {
        return AcceptUpwards(m_component,
            [&](UICOMP& level, bool& isAccepted) { level.snap_filter(&m_component, object, &isAccepted); });
    };
}

void UIFW_git::PutCursor(const Math::Point3& place, Tag view, Tag meant)
{
    const Tag seenIn = view ? view : DSS_VIEW_ask_work_view();
    Headless::MoveCursor(m_context, MAP_abs_to_vdc(DSS_VIEW_ask_vseq_of_tag(seenIn), place), seenIn, meant);
}

void UIFW_git::MoveCursor(const Math::Point3& place, Tag view)
{
    PutCursor(place, view);
    const Tag object = Headless::FindObjectUnderCursor(m_context);
    if (object) {
        SetCandidate({ .object = object, .point = place }, KZUI_preselect);
        AcceptsCandidate(KZUI_preselect);
    }
    FollowCursor();
    NotifyObserver(object ? KZUI_preselect : KZUI_cursor_moved);
}

void UIFW_git::RestCursor()
{
    if (m_context.stopMotion)
        m_context.stopMotion(&m_context);
}

void UIFW_git::FollowCursor()
{
    if (m_context.motion)
        m_context.motion(&m_context);
}

std::optional<SEL_selected_object_s> UIFW_git::Pick(const SEL_selected_object_s& pick, KZUI_SELECTION_GESTURE gesture)
{
    m_context.lastInput = { pick, gesture };
    PutCursor(pick.point, pick.view, pick.object);
    if (gesture == KZUI_pick)
        m_context.snap = nullptr;
    if (IsSnap(gesture) && !m_context.snap)
        return std::nullopt;
    SetCandidate(pick, gesture);
    if (!m_context.pickAllowed || !AcceptsCandidate(gesture))
        return std::nullopt;
    FollowCursor();
    return m_context.candidate;
}

std::vector<SEL_selected_object_s> UIFW_git::PickMany(const std::vector<Tag>& objects, Tag view)
{
    std::vector<SEL_selected_object_s> picks;
    m_context.view = view ? view : DSS_VIEW_ask_work_view();
    m_context.viewSequence = DSS_VIEW_ask_vseq_of_tag(m_context.view);
    for (Tag object : objects) {
        SetCandidate({ .object = object, .point = Headless::FindPlaceOn(object) }, KZUI_pick);
        if (m_context.pickAllowed && AcceptsCandidate(KZUI_pick, SEL_rectangle))
            picks.push_back(m_context.candidate);
    }
    return picks;
}

void UIFW_git::SetCandidate(const SEL_selected_object_s& pick, KZUI_SELECTION_GESTURE gesture)
{
    SEL_selected_object_s& candidate = m_context.candidate;
    const INFER_PT_data_s* snap = IsSnap(gesture) ? m_context.snap.get() : nullptr;
    SEL_initialize_selected_object_full(&candidate, snap ? snap->first.tag : pick.object);
    candidate.view = m_context.view;
    candidate.viewSequence = m_context.viewSequence;
    candidate.point = snap ? snap->modelPosition : pick.point;
    if (snap) {
        candidate.second = snap->second.tag;
        candidate.pointType = snap->snapType;
    }
}

bool UIFW_git::AcceptsCandidate(KZUI_SELECTION_GESTURE gesture, SEL_gesture_t step)
{
    SEL_selected_object_s& candidate = m_context.candidate;
    const AskedGesture asked(m_context, step);
    if (gesture == KZUI_drag_start) {
        GIT_presel_csr_hint_t hint;
        return AcceptUpwards(m_component,
            [&](UICOMP& level, bool& isAccepted) { level.drag_filter(&candidate, &m_context, &hint, &isAccepted); });
    }
    const bool isFiltered = candidate.object && (gesture == KZUI_pick || gesture == KZUI_preselect);
    return !isFiltered
        || (Headless::Accepts(&m_context.filter, candidate.object, &m_context)
            && PassesFilters(m_component, candidate.object));
}

bool UIFW_git::AcceptsDeselection(const SEL_selected_object_s& pick)
{
    const AskedGesture asked(m_context, SEL_deselect);
    const SEL_filter_s& filter = m_context.filter;
    if (filter.function && !filter.function(pick.object, pick.type, pick.subtype, filter.functionData, &m_context))
        return false;
    Tag object = pick.object;
    return AcceptUpwards(
        m_component, [&](UICOMP& level, bool& isAccepted) { level.delete_filter(&m_component, object, isAccepted); });
}

void UIFW_git::NotifyObserver(KZUI_SELECTION_GESTURE gesture)
{
    if (m_observer)
        m_observer->OnGesture(this, &m_component, gesture);
}

}
