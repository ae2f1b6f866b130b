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

UString LocalizeLock(const char* key, const char* text)
{
    return System::L10N::Localize("AnnotUI_UICompLeaderData", key, text, "Leader Terminator -> MB3");
}

}

int UICompLeaderData::ask_num_popup_items(GIT_popup_event_s* event)
{
    return event ? static_cast<int>(ListMenuItems(*event).size()) : 0;
}

int UICompLeaderData::ask_popup_items(GIT_popup_event_s* event, DYN_POP_item_s** items)
{
    return WriteMenuItems(ListMenuItems(*event), items);
}

std::vector<DYN_POP_item_s> UICompLeaderData::ListMenuItems(const GIT_popup_event_s& event)
{
    UICompLeader& block = *m_parentLeaderComponent;
    const bool isOnEnd = !event.handle || IsTerminatorHandle(event.handle);
    const bool isOnStub = event.handle && event.handle == OM_ask_object_tag(m_stubHandle);
    const UICOMP* group = block.GetParentGroup();
    if (FindShownLeader() < 0 || !(isOnEnd || isOnStub || IsJogHandle(event.handle))
        || (group && !group->CanTakeInput()))
        return {};
    block.GetLeaders()->set_selected_comp(this);
    UIFW_ask_uifw()->SetFocus(m_leader);

    std::vector<DYN_POP_item_s> items;
    const auto offer = [&](const UString& label, const char* icon, std::function<void(UICompLeaderData & row)> action) {
        items.push_back({ .label = label.utf8_str(), .icon = icon, .action = [row = GetTag(), action] {
                             if (auto* present = OM::TagToTypedPointer<UICompLeaderData>(row))
                                 action(*present);
                         } });
    };
    const auto offerJogRemoval = [&] { offer(nat110("Remove All Jogs"), "delete", &UICompLeaderData::RemoveAllJogs); };

    if (isOnEnd) {
        if (CanHaveJogs())
            offer(nat110("Add Jog"), "constraint_coincident", [](UICompLeaderData& row) { row.AddJog(0); });
        if (GetNumSelectedJogs() > 0)
            offerJogRemoval();
        if (CanSetPerpendicularLock(true))
            offer(LocalizeLock("LockPerpendicularID", "Lock Perpendicular"), "lock_perpendicular",
                [](UICompLeaderData& row) { row.SetPerpendicularLock(true); });
        if (CanSetPerpendicularLock(false))
            offer(LocalizeLock("UnlockPerpendicularID", "Unlock Perpendicular"), "unlock_perpendicular",
                [](UICompLeaderData& row) { row.SetPerpendicularLock(false); });
        if (CanBeDeleted())
            offer(nat110("Delete"), "delete", [](UICompLeaderData& row) {
                row.DeleteLeader();
                UIFW_git_set_pulldown_deleted(true);
            });
    } else if (isOnStub) {
        if (GetLeaderData()->GetStubLock())
            return {};
        if (!IsStubSideHidden())
            offer(nat110("Reverse Direction"), "reverse_direction", &UICompLeaderData::ReverseStubDirection);
        if (CanMakeStubPerpendicular())
            offer(nat110("Make Perpendicular"), "constraint_perpendicular", &UICompLeaderData::MakeStubPerpendicular);
    } else {
        const auto onJog = [handle = event.handle](auto change) {
            return [=](UICompLeaderData& row) {
                if (const int jog = row.FindJogOfHandle(handle); jog >= 0)
                    change(row, jog);
            };
        };
        if (CanHaveJogs())
            offer(nat110("Add Jog"), "constraint_coincident",
                onJog([](UICompLeaderData& row, int jog) { row.AddJog(jog + 1); }));
        offer(nat110("Remove"), "delete", onJog([](UICompLeaderData& row, int jog) { row.RemoveJog(jog); }));
        offerJogRemoval();
    }
    return items;
}

}
