// The context menus of a leader's handles.

#include "annotation/leader/AnnotUI_UICompLeader.h"
#include "annotation/leader/AnnotUI_UICompLeaderSelection.h"
#include "common/menu_items.h"
#include "host/annotation/leader/leader_builder.h"
#include "host/dialog/framework.h"
#include "host/dialog/handles.h"
#include "host/system/localisation.h"

namespace Quor::AnnotUI {

namespace {

// Context for the texts about the perpendicular lock. The other labels in these menus go through
// nat110.
constexpr System::L10N::SourceTexts Localize { "AnnotUI_UICompLeaderData", "Leader Terminator -> MB3" };

}

int UICompLeaderData::ask_num_popup_items(GIT_popup_event_s* event)
{
    // Counts by building the whole list, so the number follows the same conditions as the items
    // from ask_popup_items. Asking for it also selects the row and moves the focus, as
    // ListMenuItems does.
    return event ? static_cast<int>(ListMenuItems(*event).size()) : 0;
}

int UICompLeaderData::ask_popup_items(GIT_popup_event_s* event, DYN_POP_item_s** items)
{
    return event ? WriteMenuItems(ListMenuItems(*event), items) : 0;
}

std::vector<DYN_POP_item_s> UICompLeaderData::ListMenuItems(const GIT_popup_event_s& event)
{
    UICompLeader& block = *m_parentLeaderComponent;
    // An event without a handle counts as one on the leader's end.
    const bool isOnEnd = !event.handle || IsTerminatorHandle(event.handle);
    const bool isOnStub = event.handle && event.handle == OM_ask_object_tag(m_stubHandle);
    const UICOMP* group = block.GetParentGroup();
    // Leaves before selection and focus are touched, so that a menu with nothing to offer changes
    // nothing in the dialog.
    if (FindShownLeader() < 0 || !(isOnEnd || isOnStub || IsJogHandle(event.handle))
        || (group && !group->CanTakeInput()))
        return {};
    // The row becomes the selected one before its items are listed.
    block.GetLeaders()->set_selected_comp(this);
    UIFW_ask_uifw()->SetFocus(m_leader);

    // The row may be gone when the user chooses.
    std::vector<DYN_POP_item_s> items;
    // The action keeps the row's tag and a copy of the item, not a pointer to the row. If the tag
    // no longer leads to a row, choosing the item does nothing.
    for (const MenuItem& item : isOnEnd ? ListEndItems() : isOnStub ? ListStubItems() : ListJogItems(event.handle))
        items.push_back({ .label = item.label.utf8_str(), .icon = item.icon, .action = [row = GetTag(), item] {
                             if (auto* present = OM::TagToTypedPointer<UICompLeaderData>(row))
                                 item.action(*present);
                         } });
    return items;
}

std::vector<UICompLeaderData::MenuItem> UICompLeaderData::ListEndItems() const
{
    std::vector<MenuItem> items;
    // Index 0 is the segment at the leader's end, so the new jog comes before all others.
    if (CanAddJog())
        items.push_back({ nat110("Add Jog"), "constraint_coincident", [](UICompLeaderData& row) { row.AddJog(0); } });
    if (GetNumSelectedJogs() > 0)
        items.push_back({ nat110("Remove All Jogs"), "delete", &UICompLeaderData::RemoveAllJogs });
    if (CanLockLeaderPerpendicular())
        items.push_back({ Localize("LockPerpendicularID", "Lock Perpendicular"), "lock_perpendicular",
            &UICompLeaderData::LockLeaderPerpendicular });
    if (CanUnlockLeaderPerpendicular())
        items.push_back({ Localize("UnlockPerpendicularID", "Unlock Perpendicular"), "unlock_perpendicular",
            &UICompLeaderData::UnlockLeaderPerpendicular });
    if (m_parentLeaderComponent->CanUserDeleteLeaders())
        items.push_back({ nat110("Delete"), "delete", [](UICompLeaderData& row) {
                             // The same deletion as the button in the input box, but only this way
                             // also sets the flag for the pulldown.
                             row.DeleteLeader();
                             UIFW_git_set_pulldown_deleted(true);
                         } });
    return items;
}

std::vector<UICompLeaderData::MenuItem> UICompLeaderData::ListStubItems() const
{
    std::vector<MenuItem> items;
    // A locked stub offers nothing, neither a change of side nor of angle.
    if (GetLeaderData()->GetStubLock())
        return items;
    if (!IsStubSideHidden())
        items.push_back({ nat110("Reverse Direction"), "reverse_direction", &UICompLeaderData::ReverseStubDirection });
    // Offered only when a stub size that makes the leader perpendicular can be found.
    if (FindPerpendicularStubSize())
        items.push_back(
            { nat110("Make Perpendicular"), "constraint_perpendicular", &UICompLeaderData::MakeStubPerpendicular });
    return items;
}

std::vector<UICompLeaderData::MenuItem> UICompLeaderData::ListJogItems(Tag handle) const
{
    // Looked up now and copied into the actions, which run later. RemoveJog and AddJog check the
    // index against the jogs there are by then.
    const int jog = FindJogOfHandle(handle);
    std::vector<MenuItem> items;
    if (CanAddJog())
        items.push_back(
            { nat110("Add Jog"), "constraint_coincident", [=](UICompLeaderData& row) { row.AddJog(jog + 1); } });
    // Removing doesn't depend on CanAddJog(), so existing jogs can go even where new ones aren't
    // allowed.
    items.push_back({ nat110("Remove"), "delete", [=](UICompLeaderData& row) { row.RemoveJog(jog); } });
    items.push_back({ nat110("Remove All Jogs"), "delete", &UICompLeaderData::RemoveAllJogs });
    return items;
}

}
