#pragma once

#include <functional>
#include <vector>

#include "host/dialog/component_base.h"
#include "host/dialog/pending_entry.h"

namespace Quor {

// The way into dialogs for every action of the user, and for calls from outside. The action answers whether it was
// taken. An exception takes it back and is shown in the error box. When the outermost action has returned, what waited
// for it runs (closing, fresh trees, queued calls), and the memory of destroyed components goes.
bool PerformAction(const std::function<bool()>& action);

// The same for what the user does within a field without leaving it: typing, moving its cursor, Enter. Every other
// action first enters the text that was typed, and is refused when the field refuses that.
bool PerformInField(const UICOMP& field, const std::function<bool()>& action);

// The same for a value that the user enters into a field, also by typing it.
bool PerformEntry(const UICOMP& field, const std::function<Entry()>& enter);

// The same for what leaves typed text as it is: keys that the dialog hears, undo, cancel.
bool PerformWhileTyping(const std::function<bool()>& action);

// The same for what belongs to no open dialog, such as the start of one.
bool PerformOutsideDialogs(const std::function<bool()>& action);

// The same for what goes on with the user's last action, so that undo takes back both: moves of the cursor, a drag.
bool ContinueAction(const std::function<bool()>& action);

// The same for what ends it, as a drop ends a drag: when it is refused or fails, both are taken back.
bool FinishAction(const std::function<bool()>& action);

// Runs when the outermost action has returned, at once without one; it too happens whole or not at all.
void RunAfterAction(std::function<void()> call);

// The same for what a dialog does then, unless it has closed by then.
void RunAfterAction(const UIFW_command& command, void (UIFW_command::*call)());

// The user's undo waits in the same way, and is no step itself.
void UndoAfterAction(const UIFW_command& command);

// Inside catch (...): the error box with the text of the exception, unless it was handled.
void ShowCaughtException(UICOMP* component);

// Runs a modal dialog in an event loop of its own: its actions end while the one that launched it still runs.
void RunModalLoop(const std::function<void()>& body);

// One change and the reactions to it: events are recorded, and the updates of the owners run, lowest first.
class EventPass {
public:
    // Takes part in the running pass, or is one of its own.
    static void Report(UIFW_base& object, UIFW_EVENT_t event);

    static void Record(UIFW_base& object, UIFW_EVENT_t event);
    static std::vector<OM::Object*> GetEventObjects();

private:
    friend void RunModalLoop(const std::function<void()>& body);

    static void RunPass(UIFW_base& object, UIFW_EVENT_t event);
    static void Climb(const UIFW_base& object, UIFW_EVENT_t event);

    // From here on no object reads as changed.
    static void StartAfresh();
};

}
