/*
 * Adapts the picking of a leader's end to the leader block around it. The block is found anew by
 * way of the parents on each call, and the answers to the base's questions come from it, with a
 * fallback for a row that has none. The filter follows the row's leader type and is set up again
 * when the dialog is built, when focus arrives and when the drag of another handle ends.
 */
#include "annotation/leader/AnnotUI_UICompLeaderSelection.h"

#include "annotation/leader/AnnotUI_UICompLeader.h"
#include "annotation/origin/AnnotUI_UICompOrigin.h"
#include "host/annotation/core/annotation_object.h"
#include "host/blocks/placement/placement.h"
#include "host/interfaces/session.h"

namespace Quor::AnnotUI {

const UICompLeader* UICompLeaderSelection::GetUICompLeader() const
{
    const UICOMP* row = ask_parent();
    const UICOMP* list = row ? row->ask_parent() : nullptr;
    return list ? OM::Cast<UICompLeader>(list->ask_parent()) : nullptr;
}

void UICompLeaderSelection::dialog_post_constructor(DLG_cb_data_s*)
{
    ReconfigureSelectionFromType(GetLeaderType(), false);
}

void UICompLeaderSelection::focus(bool gained)
{
    Base::focus(gained);
    // The type may have changed since the row last had focus, so the filter is set up again.
    if (gained)
        ReconfigureSelectionFromType(GetLeaderType(), false);
    const UICompLeader* block = GetUICompLeader();
    const UICompLeaderData* current = block ? block->GetCurrentUICompLeaderData() : nullptr;
    const bool isEditing = current && !block->IsNewLeaderInstance(current);
    set_cue(isEditing ? "Select an object to edit the leader" : "Select an object to create a leader");
}

void UICompLeaderSelection::SetEnd(const SELECT_OBJECT_pick_s& end, bool journalled)
{
    JournalledIf<JA::SelectObject>(journalled).SetPick(OM::Cast<SELECT_OBJECT>(ask_component()), end);
    refresh_dialog();
}

void UICompLeaderSelection::SetDraggingNonLeaderHandle(bool dragging)
{
    // Repeated calls with the same state stop here, so the filter is not rebuilt on each step of a
    // drag.
    if (dragging == m_draggingNonLeaderHandle)
        return;
    m_draggingNonLeaderHandle = dragging;
    ask_git()->ask_context()->pickAllowed = !dragging;
    if (dragging) {
        // Nothing is saved for later: when the drag ends, the filter is built anew from the leader
        // type.
        SEL_disable_all_types(ask_filter());
        allow_point_snaping(false);
    } else {
        ReconfigureSelectionFromType(GetLeaderType(), false);
    }
}

// What the base asks

void UICompLeaderSelection::GetPreviewObject(Tag& annotation)
{
    const UICompLeader* block = GetUICompLeader();
    annotation = block ? OM_ask_object_tag(block->GetPreviewAnnotation()) : NULL_TAG;
}

void UICompLeaderSelection::CanTerminateToScreenPosition(bool& allowed)
{
    const UICompLeader* block = GetUICompLeader();
    allowed = block && block->CanTerminateToScreenPosition();
}

void UICompLeaderSelection::FilterForDatumFeature(Tag object, Tag other, bool& accept)
{
    accept = DraftingUI::Placement::FilterForDatumFeature(object, other);
}

void UICompLeaderSelection::ConfigureSelectionFilter(KZUI_selection_s* context)
{
    const UICompLeader* block = GetUICompLeader();
    // The broad choice of objects is for a block without leader rules, or for a row that has no
    // block yet. With rules in place the filter is left as it stands.
    if (!block || !block->GetLeaderRules())
        SEL_enable_rm_subtypes(&context->filter, { SEL_points, SEL_curves, SEL_edges, SEL_faces, SEL_annotations });
}

bool UICompLeaderSelection::IsLeaderParallelToScreen()
{
    const UICompLeader* block = GetUICompLeader();
    return block && block->IsParallelToScreen();
}

}
