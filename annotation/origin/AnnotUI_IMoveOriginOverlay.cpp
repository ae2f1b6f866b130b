/*
 * Moves existing annotations by press-drag, through a rubberband that the dialog stores and this
 * class sets up and frees. The drag filter decides whether a drag may start, the object filter
 * aligns the annotation while it runs, and the gesture handler applies the move at its end. A
 * change of a selection in the dialog switches press-drag off.
 */
#include "annotation/origin/AnnotUI_IMoveOriginOverlay.h"

#include <algorithm>

#include "annotation/origin/AnnotUI_HelplineReferences.h"
#include "host/annotation/core/annotation_object.h"
#include "host/blocks/placement/helplines.h"
#include "host/blocks/placement/placement.h"
#include "host/blocks/placement/rubberband.h"
#include "host/controls/selection.h"
#include "host/dialog/framework.h"
#include "host/interfaces/session.h"
#include "host/object_model/undo_log.h"
#include "host/system/errors.h"

namespace Quor::AnnotUI {

namespace {

namespace Helpline = DraftingUI::Helpline;

// What an annotation that is dragged may align to: all but views and snap points.
constexpr int helplines = Helpline::horizontal | Helpline::vertical | Helpline::dimensionLine
    | Helpline::relativeToGeometry | Helpline::stacking | Helpline::margin;

// Serves a new rubberband and one that is set up again, so both get the same settings. With
// takesViews the selection's filter is left as it is; views aren't added to it.
void SetUp(RUBBERBAND_rubberband_data_s* rubberband, UICOMP_selection& selection, bool takesViews)
{
    KZUI_selection_s* context = selection.ask_git()->ask_context();
    RUBBERBAND_set_journal_supported(rubberband, true);
    RUBBERBAND_set_undo_allowed(rubberband, true);
    Helpline::SetUp(rubberband, context, helplines);
    if (!takesViews)
        SEL_enable_filter_triples(selection.ask_filter(), { { RM_view, RM_any, RM_any } }, false);
    GIT_add_gesture_bits(context, GIT_free_points);
    HELPLINE_enable_helper_lines(rubberband, true);
    DraftingUI::Placement::SetToolbarUseAllowed(false);
}

// The step of the user's undo list that holds what has just been done.
void NameUndoStep(const char* name)
{
    // The search runs from the newest mark backwards and skips those the user doesn't see: of
    // visible, visible, hidden, the second gets the name. Without a visible mark nothing is
    // renamed.
    const std::vector<OM::UndoMark> marks = OM::UndoLog::GetMarks();
    const auto step = std::find_if(
        marks.rbegin(), marks.rend(), [](const OM::UndoMark& mark) { return mark.visibility == UNDO_visible; });
    if (step != marks.rend())
        Journalled<JA::Session>().SetUndoMarkName(step->id, name);
}

}

RUBBERBAND_rubberband_data_s* IMoveOriginOverlay::EnablePressDrag()
{
    UICOMP_selection* selection = GetMoveOriginSelectionContext();
    if (!selection)
        return nullptr;
    // The dialog must store the result, because the other methods reach it through
    // GetMoveOriginRubberbandContext.
    RUBBERBAND_rubberband_data_s* rubberband =
        RUBBERBAND_allocate_rubber_data_for_component(selection, selection->ask_git()->ask_context());
    SetUp(rubberband, *selection, GetViewSelectionStatusInTypeFilter());
    return rubberband;
}

void IMoveOriginOverlay::ReEnablePressDrag() const
{
    // A stored rubberband implies that the selection exists too, since it is used here without a
    // test.
    if (RUBBERBAND_rubberband_data_s* rubberband = GetMoveOriginRubberbandContext())
        SetUp(rubberband, *GetMoveOriginSelectionContext(), GetViewSelectionStatusInTypeFilter());
}

void IMoveOriginOverlay::DisablePressDrag()
{
    if (RUBBERBAND_rubberband_data_s* rubberband = GetMoveOriginRubberbandContext()) {
        // The dialog's pointer is cleared right after the release, so it doesn't dangle and a
        // second call does nothing.
        RUBBERBAND_free_rubber_data(rubberband);
        NullMoveOriginRubberbandContext();
    }
}

bool IMoveOriginOverlay::DragObjectFilter(Tag object) const
{
    RUBBERBAND_rubberband_data_s* rubberband = GetMoveOriginRubberbandContext();
    if (!RUBBERBAND_in_rubberbanding(rubberband))
        return false;
    const Tag reference = AskHelplineReference(object);
    // The verdict is asked for the reference, which may be a prototype, while AlignTo gets the
    // object under the cursor, whose place in the assembly counts.
    const HELPLINE_verdict_t verdict =
        HELPLINE_filter_cb(reference, rubberband, GetMoveOriginSelectionContext()->ask_git()->ask_context());
    if (verdict == HELPLINE_given)
        AlignTo(rubberband, object);
    // An object that gives no helpline but isn't refused either is still accepted, without
    // aligning.
    return verdict != HELPLINE_refused;
}

bool IMoveOriginOverlay::DragObjectDragFilter(
    SEL_selected_object_s* selected, KZUI_selection_s* selection, GIT_presel_csr_hint_t* hint) const
{
    const RUBBERBAND_rubberband_data_s* rubberband = GetMoveOriginRubberbandContext();
    // A second drag can't start while one is running.
    return rubberband && !RUBBERBAND_in_rubberbanding(rubberband)
        && UI_ORIGIN_default_drag_filter(selected, selection, hint);
}

void IMoveOriginOverlay::DragObjectGesture(Tag object, KZUI_SELECTION_GESTURE gesture)
{
    RUBBERBAND_rubberband_data_s* rubberband = GetMoveOriginRubberbandContext();
    if (!rubberband || (gesture != KZUI_drag_start && gesture != KZUI_drag_end))
        return;
    const bool isAnnotation = OM::TagToTypedPointer<ANNOT_annotation>(object);
    if (ERROR_check(isAnnotation, "isAnnotation"))
        RUBBERBAND_default_drag_gesture_handler(
            rubberband, GetMoveOriginSelectionContext()->ask_git()->ask_context(), gesture);
    // The start needs no more than the handler above; what follows belongs to the end of the drag.
    if (gesture == KZUI_drag_start)
        return;

    // The focus is noted before the move is applied and set again at the end, so the user goes on
    // in the same field. The undo step gets its name after the apply, when the step exists.
    UICOMP* focus = UIFW_ask_uifw()->FindInFocus(UIFW_ask_uifw()->AskCurrentDialog());
    DoMoveOriginApply();
    NameUndoStep("Edit Object Origin");
    UIFW_ask_uifw()->SetFocus(focus);
}

void IMoveOriginOverlay::HandleUpdate()
{
    const std::vector<OM::Object*> changed = UIFW_ask_uifw()->GetEventObjects();
    if (std::ranges::any_of(changed, [](const OM::Object* object) { return OM::Cast<UICOMP_selection>(object); }))
        DisablePressDrag();
}

}
