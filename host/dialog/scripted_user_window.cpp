/*
 * Plays the user's cursor, menus, handles and on-screen boxes. Cursor moves go to the selection in
 * focus and are lost when there is none. A drag can span several calls: the command's interaction
 * flag, which outlives the call, tells DragHandle whether to begin an action or continue one. Menu
 * items are filled into session storage, from which RunMenuItem later runs one.
 */
#include "host/dialog/command.h"
#include "host/dialog/context_menu.h"
#include "host/dialog/event_pass.h"
#include "host/dialog/framework.h"
#include "host/dialog/graphics_interpreter.h"
#include "host/dialog/handles.h"
#include "host/dialog/input_box.h"
#include "host/dialog/scripted_user.h"
#include "host/selection/snapping.h"
#include "host/system/message_log.h"
#include "host/system/reset.h"

namespace Quor {

namespace {

// The selection in focus hears of the cursor.
void MoveInFocus(const std::function<void(UIFW_git&)>& move)
{
    const UICOMP* focused = UIFW_ask_uifw()->FindInFocus(nullptr);
    if (UIFW_git* git = focused ? focused->ask_git() : nullptr)
        ContinueAction([&] {
            move(*git);
            return true;
        });
}

// Held, then released: the first call finds the flag unset, begins with PerformAction, sets the
// flag and sends UIFW_EVENT_dragging. The second finds it set, goes on with ContinueAction, clears
// it and sends UIFW_EVENT_changed.
bool DragHandle(UIFW_handle& handle, const Math::Point3& to, MouseButton after)
{
    const bool end = after == buttonReleased;
    UIFW_command* command = handle.ask_command();
    if (!command)
        return false;
    // Read once before the drag, since the lambda changes the flag and still needs the former
    // state.
    const bool isRunning = command->IsInteractionActive();
    const auto drag = [&] {
        // Asked just at the start; a drag under way isn't stopped by it.
        if (!isRunning && !handle.CanBeDragged())
            return false;
        // Set before the handle moves, so that code called from Drag already sees the new state.
        command->SetInteractionActive(!end);
        if (handle.Drag(to, end ? UIFW_EVENT_changed : UIFW_EVENT_dragging))
            return true;
        // After a failed move the flag stays set just for a running drag whose button is still
        // held. A failed start clears it, and a failed release also drops the handle.
        command->SetInteractionActive(isRunning && !end);
        if (isRunning && end)
            handle.Drop();
        return false;
    };
    return isRunning ? ContinueAction(drag) : PerformAction(drag);
}

bool CanHaveMenu(UICOMP& dialog, Tag object)
{
    std::vector<Tag> candidates;
    dialog.ask_popup_cand(candidates);
    // A candidate of the dialog is accepted even when its tag doesn't resolve to an object.
    return OM::TagToTypedPointer<OM::TaggedObject>(object) || std::ranges::find(candidates, object) != candidates.end();
}

// Outlives the call because the pointers handed out lead into it; the next menu overwrites the
// items.
System::SessionState<std::vector<DYN_POP_item_s>> s_menu;

std::vector<DYN_POP_item_s*> AskMenuOf(UICOMP& component, GIT_popup_event_s event)
{
    // A count that is too low does no harm.
    constexpr int room = 100;
    // The full size is set before the addresses are taken, as later growth would move the items
    // and leave the pointers dangling.
    s_menu->assign(room, {});
    std::vector<DYN_POP_item_s*> items;
    for (DYN_POP_item_s& item : *s_menu)
        items.push_back(&item);

    int offered = 0;
    PerformAction([&] {
        const int announced = component.ask_num_popup_items(&event);
        offered = component.ask_popup_items(&event, items.data());
        if (offered > announced)
            MessageLog::Get().Show({ .kind = MessageKind::note,
                .text = STR_format("%d menu items announced, %d given", announced, offered),
                .component = &component });
        return true;
    });
    items.resize(offered);
    return items;
}

}

void ScriptedUser::MoveCursor(const Math::Point3& place, Tag view)
{
    MoveInFocus([&](UIFW_git& git) { git.MoveCursor(place, view); });
}

void ScriptedUser::RestCursor() { MoveInFocus(&UIFW_git::RestCursor); }

std::vector<DYN_POP_item_s*> ScriptedUser::OpenMenu(GIT_popup_event_s event)
{
    UICOMP* dialog = AskDialog();
    if (!dialog)
        return {};
    if (!CanHaveMenu(*dialog, event.object))
        event.object = NULL_TAG;
    return AskMenuOf(*dialog, event);
}

std::vector<DYN_POP_item_s*> ScriptedUser::OpenRowMenu(UICOMP& row) { return AskMenuOf(row, {}); }

Outcome ScriptedUser::RunMenuItem(const DYN_POP_item_s* item, Error::Place caller)
{
    return Try(std::string("RunMenuItem ") + item->label, caller, [=] {
        // An item without an action is refused. The action is copied, so it stays alive even if it
        // opens another menu, which overwrites the item.
        return item->action && PerformAction([action = item->action] {
            action();
            return true;
        });
    });
}

Outcome ScriptedUser::Click(UIFW_handle* handle, Error::Place caller)
{
    return Try("Click", caller, [=] { return PerformAction([=] { return handle->Click(); }); });
}

Outcome ScriptedUser::Drag(UIFW_handle* handle, const Math::Point3& to, MouseButton after, Error::Place caller)
{
    // Capturing by reference works because Try runs the act before it returns.
    return Try("Drag", caller, [&] { return DragHandle(*handle, to, after); });
}

Outcome ScriptedUser::DragTo(UIFW_handle* handle, double value, MouseButton after, Error::Place caller)
{
    // Goes through Drag, so a refusal is reported under the name "Drag", though with this caller's
    // line.
    return Drag(handle, handle->AskPlaceOf(value), after, caller);
}

Outcome ScriptedUser::EnterInBox(UIFW_gwif_dialog* box, int item, double value, Error::Place caller)
{
    return Try("EnterInBox", caller, [=] { return PerformAction([=] { return box->Enter(item, value); }); });
}

Outcome ScriptedUser::PressInBox(UIFW_gwif_dialog* box, int item, Error::Place caller)
{
    return Try("PressInBox", caller, [=] { return PerformAction([=] { return box->Press(item); }); });
}

}
