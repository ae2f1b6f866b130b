// What a selection does as a reference of an annotation: intersections, the marker, and the way to the next step.

#include "host/controls/selection.h"
#include "host/dialog/command.h"
#include "host/dialog/framework.h"
#include "host/display/views.h"

namespace Quor {

void UICOMP_selection::Progress()
{
    const UIFW_command* command = ask_command();
    if (m_reference->Get().progresses && command && !command->IsApplied() && ask_framework()->FindInFocus(this))
        ask_framework()->SetFocusOnOpenStep(command->AskDialog());
}

bool UICOMP_selection::In2CurvesInt() const
{
    const std::optional<SEL_selected_object_s> last = ask_last();
    return m_reference->Get().isPickingCurves || (last && last->pointType == INFER_PT_two_curves);
}

const std::array<SEL_selected_object_s, 2>& UICOMP_selection::ask_intersected_curves() const
{
    return m_reference->Get().curves;
}

bool UICOMP_selection::user_pick_intersection(const SEL_selected_object_s& first, const SEL_selected_object_s& second)
{
    return ActInWindow([&] {
        const KZUI_selection_s* context = m_git.ask_context();
        if (!(context->snapMask & GIT_ask_snap_toggles_mask(context) & SnapToTwoCurves))
            return false;
        std::array curves { first, second };
        m_reference.Edit().Edit().isPickingCurves = true;
        const bool areAccepted =
            first.object != second.object && AcceptsIntersectedCurve(curves[0]) && AcceptsIntersectedCurve(curves[1]);
        m_reference.Edit().Edit().isPickingCurves = false;
        if (!areAccepted)
            return false;

        m_reference.Edit().Edit().curves = curves;

        // Picks are told apart by their first object.
        if (m_takesMany && m_pickedObjects.contains(first.object))
            std::swap(curves[0], curves[1]);
        SEL_selected_object_s pick = curves[0];
        pick.second = curves[1].object;
        pick.pointType = INFER_PT_two_curves;
        SelectByUser({ pick }, SEL_single);
        Tell(pick.object, KZUI_snap_pick);
        Progress();
        return true;
    });
}

bool UICOMP_selection::AcceptsIntersectedCurve(SEL_selected_object_s& curve)
{
    if (!curve.view)
        curve.view = DSS_VIEW_ask_work_view();
    KZUI_selection_s* context = m_git.ask_context();
    context->candidate = curve;
    bool isAccepted = Headless::Accepts(&context->snapFilter, curve.object, context);
    UIFW_git_client curveStep;
    for (UICOMP* level = this; level && isAccepted; level = level->ask_parent())
        level->filter(&curveStep, curve.object, &isAccepted);
    return isAccepted;
}

void UICOMP_selection::RegisterGetOutOfFocusHandleLocationCallBack(HandleLocation callback)
{
    m_reference.Edit().Edit().locateMarker = callback;
}

void UICOMP_selection::update_handle_location()
{
    const std::optional<SEL_selected_object_s> last = ask_last();
    Math::Point3 location = last ? last->point : ask_handle_location();
    if (const HandleLocation locate = m_reference->Get().locateMarker)
        locate(*this, location);
    if (location != ask_handle_location())
        m_reference.Edit().Edit().markerLocation = location;
}

}
