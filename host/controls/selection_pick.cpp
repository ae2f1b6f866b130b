#include "host/controls/selection.h"
#include "host/dialog/event_pass.h"
#include "host/dialog/framework.h"
#include "host/drawing/drawing_maps.h"
#include "host/geometry/coordinate_systems.h"
#include "host/part/part_context.h"
#include "host/part/parts.h"
#include "host/pmi/design_in_context.h"

namespace Quor {

namespace {

using InContext = PMI::IPMIDesignInContextManager;

bool IsLimitedToWorkPart(const UICOMP_selection& selection)
{
    if (selection.ask_scope() == SEL_scope_any)
        return !selection.ask_git()->ask_context()->takesOtherParts;
    return selection.ask_scope() == SEL_scope_work_part || selection.ask_scope() == SEL_scope_work_part_only;
}

// While the user works on a component inside its assembly, what that shows stands for the objects of the work part.
void TakeOwnObjects(SEL_selected_object_s& pick)
{
    const Tag own = InContext::AsWorkPartHasIt(pick.object);
    if (std::exchange(pick.object, own) == own)
        return;
    InContext::MapObjectToWorkPart(pick.second, pick.second);
    InContext::TransformPointToWorkPart(pick.point, pick.point);
}

}

bool UICOMP_selection::ActInWindow(const std::function<bool()>& action)
{
    return PerformAction([&] {
        if (!CanTakeInput())
            return false;
        UIFW_ask_uifw()->SetFocus(this);
        return UIFW_ask_uifw()->FindInFocus(this) == this && action();
    });
}

bool UICOMP_selection::user_pick(const SEL_selected_object_s& pick, KZUI_SELECTION_GESTURE gesture)
{
    const bool isDrag = gesture == KZUI_drag_start || gesture == KZUI_drag_end;
    const auto act = [&] {
        if (gesture == KZUI_pick && !pick.object && !TakesFreePoints())
            return false;
        std::optional<SEL_selected_object_s> picked = m_git.Pick(pick, gesture);
        const bool meansObject = gesture == KZUI_pick ? pick.object != NULL_TAG : gesture == KZUI_snap_pick;
        if (meansObject && HandOver(pick.object))
            return true;
        if (!picked)
            return false;
        if (!picked->object)
            picked->point = PutOnPointPlane(*picked);
        m_git.ask_context()->state = gesture;
        if (!isDrag)
            return take_pick(*picked, gesture);
        Tell(picked->object, gesture);
        return true;
    };
    return gesture == KZUI_drag_end ? FinishAction([&] { return ActInWindow(act); }) : ActInWindow(act);
}

bool UICOMP_selection::take_pick(const SEL_selected_object_s& pick, KZUI_SELECTION_GESTURE gesture)
{
    if (!SelectByUser({ pick }, SEL_single))
        return false;
    Tell(pick.object, gesture);
    Progress();
    return true;
}

void UICOMP_selection::Tell(Tag object, KZUI_SELECTION_GESTURE gesture)
{
    for (UICOMP* level = this; level; level = level->ask_parent())
        level->gesture(object, gesture);
    m_git.NotifyObserver(gesture);
}

bool UICOMP_selection::HandOver(Tag object)
{
    auto* origin = dynamic_cast<UI::Comp::IShiftFocusOrigin*>(this);
    return origin && origin->SelectionShiftFocus(object);
}

bool UICOMP_selection::user_pick_many(const std::vector<Tag>& objects, Tag view)
{
    return m_takesMany && ActInWindow([&] {
        const Picks picks = m_git.PickMany(objects, view);
        if (!SelectByUser(picks, SEL_rectangle))
            return false;
        Tell(picks.back().object, KZUI_pick);
        return true;
    });
}

bool UICOMP_selection::user_deselect(Tag object)
{
    return ActInWindow([&] {
        auto pick = std::ranges::find(ask_picks(), object, &SEL_selected_object_s::object);

        // What the assembly shows stands for the object of the work part.
        if (pick == ask_picks().end()) {
            object = InContext::AsWorkPartHasIt(object);
            pick = std::ranges::find(ask_picks(), object, &SEL_selected_object_s::object);
        }
        if (pick == ask_picks().end() || !m_git.AcceptsDeselection(*pick) || !Remove({ object }, true))
            return false;
        m_git.ask_context()->gesture = SEL_deselect;
        Tell(object, KZUI_deselect);
        return true;
    });
}

bool UICOMP_selection::SelectByUser(Picks picks, SEL_gesture_t gesture)
{
    const bool picksBaseline = m_git.ask_context()->optionsMask & SEL_picks_baseline;
    for (SEL_selected_object_s& pick : picks) {
        pick.gesture = picksBaseline ? SEL_baseline : gesture;
        if (IsLimitedToWorkPart(*this))
            TakeOwnObjects(pick);
    }
    m_git.ask_context()->gesture = gesture;
    return Add(picks, true);
}

// Without snapping, the selection still hears of free points when it has asked for them.
bool UICOMP_selection::TakesFreePoints()
{
    const KZUI_selection_s& context = *m_git.ask_context();
    if (m_reference->Get().needsObject)
        return context.snapMask & SnapToCursor;
    return m_snaps || context.gestureMask & GIT_free_points;
}

Math::Point3 UICOMP_selection::PutOnPointPlane(const SEL_selected_object_s& pick) const
{
    if (!m_pointPlane)
        return pick.point;
    Math::Point3 origin;
    Math::Matrix3 axes;
    XFORM_ask_point(m_pointPlane, origin);
    XFORM_ask_xform(m_pointPlane, axes);

    // The plane is one of the work part, and the pick one in the assembly that shows it.
    Math::Vector3 normal;
    InContext::TransformVectorToAssembly(Row(axes, 2), normal);
    InContext::TransformPointToAssembly(origin, origin);
    return MAP_project_along_view(pick.view, pick.point, Math::UprightOrientation(normal), origin);
}

void UICOMP_selection::SetGestureTypesForFocus()
{
    m_git.ask_context()->insertQuietly = [this](const SEL_selected_object_s& pick, KZUI_SELECTION_GESTURE gesture) {
        const std::optional<SEL_selected_object_s> picked = CanTakeInput() ? m_git.Pick(pick, gesture) : std::nullopt;
        return picked && SelectByUser({ *picked }, SEL_single);
    };
}

void UICOMP_selection::focus(bool gained)
{
    Base::focus(gained);
    if (gained)
        Headless::SetSelectionOfCursorWindow(*m_git.ask_context());
}

bool UICOMP_selection::IsInScope(Tag object) const
{
    const bool isLimited = IsLimitedToWorkPart(*this);
    if (isLimited)
        InContext::MapObjectToWorkPart(object, object);
    else if (m_scope != SEL_scope_work_part_in_context)
        return true;
    const Tag part = PART_ask_part_of_object(object);
    return part == CONTEXT_ask_work_part() || (!isLimited && part == Part::Context::GetCoreRootPartTag());
}

void UICOMP_selection::filter(UIFW_git_client*, Tag object, bool* accept)
{
    *accept = *accept && ask_sensitivity() && IsInScope(object);
}

void UICOMP_selection::snap_filter(UIFW_git_client*, Tag object, bool* accept)
{
    *accept = *accept && ask_sensitivity() && IsInScope(object);
}

void UICOMP_selection::drag_filter(SEL_selected_object_s*, KZUI_selection_s*, GIT_presel_csr_hint_t*, bool* accept)
{
    *accept = *accept && ask_sensitivity();
}

void UICOMP_selection::gesture(Tag, KZUI_SELECTION_GESTURE gesture)
{
    const bool isPick = gesture == KZUI_pick || gesture == KZUI_snap_pick || gesture == KZUI_snap_pick_again;
    if (isPick || gesture == KZUI_deselect)
        changed(this, UIFW_EVENT_changed);
}

}
