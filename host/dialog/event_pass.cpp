#include "host/dialog/event_pass.h"

#include <deque>

#include "host/dialog/command.h"
#include "host/dialog/component.h"
#include "host/dialog/framework.h"
#include "host/dialog/observers.h"
#include "host/dialog/pending_entry.h"
#include "host/system/errors.h"
#include "host/system/main_window.h"
#include "host/system/scoped_value.h"

namespace Quor {

namespace {

// What one event loop is about.
struct Loop {
    bool isInAction = false;
    int formerStep = 0;  // The last one before the user's latest action
    bool isInPass = false;
    std::deque<std::function<void()>> waitingCalls;
    std::vector<Tag> changedObjects;
    std::deque<Tag> laterChanges;  // Each gets a pass of its own after the running one
};

Loop s_loop;
std::uint32_t s_lastPass = 0;

bool RunShowingErrors(const std::function<bool()>& action)
{
    try {
        return action();
    } catch (...) {
        ShowCaughtException(nullptr);
        return false;
    }
}

// What the action has asked for goes with it.
void TakeBack(UIFW_command& command, int step, std::size_t waitingCalls)
{
    RunShowingErrors([&] {
        if (command.IsDestroyed() || !command.TakeBackAction(step))
            return false;
        s_loop.waitingCalls.resize(waitingCalls);
        return true;
    });
}

// None when the action has failed.
std::optional<bool> RunOrTakeBack(const std::function<bool()>& action, UIFW_command& command, int step)
{
    const std::size_t waitingCalls = s_loop.waitingCalls.size();
    try {
        return action();
    } catch (...) {
        ShowCaughtException(nullptr);
    }
    TakeBack(command, step, waitingCalls);
    return std::nullopt;
}

// The user's undo takes the action back as one step, together with the last one when it goes on with that. A refused
// action is no step, and takes back what it goes on with.
bool RunAsStep(const std::function<bool()>& action, bool (*goesOn)(int lastStep), bool failsWithLast = false)
{
    if (const UIFW_command* current = UIFW_ask_uifw()->AskCurrentCommand(); current && current->IsPersistentCommand()) {
        const OM::UndoLog::Unrecorded besideOthers;
        return RunShowingErrors(action);
    }
    UIFW_command* command = UIFW_ask_uifw()->AskUndoableCommand();
    if (!command)
        return RunShowingErrors(action);
    const int lastStep = command->AskLastAction();
    const bool joinsLast = lastStep && goesOn(lastStep);
    if (!joinsLast)
        s_loop.formerStep = lastStep;
    const int step = command->StartAction();
    const std::size_t waitingCalls = s_loop.waitingCalls.size();
    const std::optional<bool> isTaken = RunOrTakeBack(action, *command, step);
    if (joinsLast && !isTaken.value_or(!failsWithLast))
        TakeBack(*command, lastStep, waitingCalls);
    if (!command->IsDestroyed())
        command->EndAction(step, joinsLast || isTaken == false);
    return isTaken == true;
}

bool RunAsOwnStep(const std::function<bool()>& action)
{
    return RunAsStep(action, [](int) { return false; });
}

// What ends an action, or waits for its end, belongs to it, and takes it back when it fails.
bool RunInStepOfAction(const std::function<bool()>& action)
{
    return RunAsStep(
        action, [](int lastStep) { return lastStep > s_loop.formerStep; }, true);
}

// Unless the user has done something else since.
bool GoesOnWithTyping(int lastStep) { return lastStep <= PendingEntry::AskStep(); }

bool RunInStepOfTyping(const std::function<bool()>& action) { return RunAsStep(action, GoesOnWithTyping); }

// The end of the typing, which takes it back when it fails.
bool RunAsEntry(const std::function<bool()>& action) { return RunAsStep(action, GoesOnWithTyping, true); }

bool EnterPendingText()
{
    Entry entry = Entry::refused;
    RunAsEntry([&] {
        entry = PendingEntry::Enter();
        return entry == Entry::taken;
    });
    return entry != Entry::refused;
}

bool RunAfterEntry(const std::function<bool()>& action)
{
    return (!PendingEntry::AskField() || EnterPendingText()) && RunAsOwnStep(action);
}

// A drag that fails is taken back from its start.
bool RunInLastStep(const std::function<bool()>& action)
{
    UIFW_command* command = UIFW_ask_uifw()->AskUndoableCommand();
    return command && command->IsInteractionActive()
        ? RunOrTakeBack(action, *command, command->AskLastAction()).value_or(false)
        : RunShowingErrors(action);
}

void RunWaitingCalls()
{
    while (!s_loop.waitingCalls.empty()) {
        const std::function<void()> call = std::move(s_loop.waitingCalls.front());
        s_loop.waitingCalls.pop_front();
        RunShowingErrors([&] {
            call();
            return true;
        });
    }
}

void RunInEvent(const std::function<void()>& callback)
{
    const bool isOutermost = MB_start_event();
    callback();
    if (isOutermost) {
        OM::ReleaseDestroyed();
        MB_finish_event();
    }
}

bool RunOutermost(const std::function<bool()>& action, bool (*run)(const std::function<bool()>&))
{
    if (s_loop.isInAction)
        return action();
    bool isTaken = false;
    RunInEvent([&] {
        const ScopedValue inAction(s_loop.isInAction, true);
        isTaken = run(action);
        RunWaitingCalls();
    });
    return isTaken;
}

// What follows on typing in the same field belongs to it.
bool PerformInField(const UICOMP& field, const std::function<bool()>& action, bool (*run)(const std::function<bool()>&))
{
    return RunOutermost(action, PendingEntry::AskField() == &field ? run : RunAfterEntry);
}

void Wait(std::function<void()> call)
{
    PerformWhileTyping([&] {
        s_loop.waitingCalls.push_back(std::move(call));
        return true;
    });
}

}

bool PerformAction(const std::function<bool()>& action) { return RunOutermost(action, RunAfterEntry); }

bool PerformInField(const UICOMP& field, const std::function<bool()>& action)
{
    return PerformInField(field, action, RunInStepOfTyping);
}

bool PerformEntry(const UICOMP& field, const std::function<Entry()>& enter)
{
    Entry entry = Entry::refused;
    const auto action = [&] {
        entry = enter();
        return entry == Entry::taken;
    };
    PerformInField(field, action, RunAsEntry);
    return entry != Entry::refused;
}

bool PerformWhileTyping(const std::function<bool()>& action) { return RunOutermost(action, RunAsOwnStep); }

bool PerformOutsideDialogs(const std::function<bool()>& action) { return RunOutermost(action, RunShowingErrors); }

bool ContinueAction(const std::function<bool()>& action) { return RunOutermost(action, RunInLastStep); }

bool FinishAction(const std::function<bool()>& action) { return RunOutermost(action, RunInStepOfAction); }

void RunAfterAction(std::function<void()> call)
{
    Wait([call = std::move(call)] {
        RunInStepOfAction([&] {
            call();
            return true;
        });
    });
}

void RunAfterAction(const UIFW_command& command, void (UIFW_command::*call)())
{
    RunAfterAction([tag = command.GetTag(), call] {
        if (auto* open = OM::TagToTypedPointer<UIFW_command>(tag))
            (open->*call)();
    });
}

void UndoAfterAction(const UIFW_command& command)
{
    Wait([tag = command.GetTag()] {
        if (auto* open = OM::TagToTypedPointer<UIFW_command>(tag))
            open->Undo();
    });
}

void ShowCaughtException(UICOMP* component)
{
    const Error::Severe error = Error::Severe::Convert();
    if (error.IsHandled())
        return;
    // What went wrong inside is for the reports; it would tell the user nothing.
    const bool isInternal = error.askCode() == Error::internal;
    if (isInternal)
        ERROR_assertion_failed(error.what());
    UIFW_ask_uifw()->error(component, error.askCode(), isInternal ? ERROR_decode(Error::internal) : error.what());
}

void RunModalLoop(const std::function<void()>& body)
{
    struct Scope {
        Scope() { EventPass::StartAfresh(); }
        ~Scope()
        {
            s_loop = std::move(outer);
            UIFW_base::s_pass = outerPass;
        }

        Loop outer = std::exchange(s_loop, {});
        std::uint32_t outerPass = UIFW_base::s_pass;
    };
    RunInEvent([&] {
        const Scope scope;
        body();
    });
}

std::uint32_t UIFW_base::s_pass = ++s_lastPass;

void EventPass::StartAfresh()
{
    UIFW_base::s_pass = ++s_lastPass;
    s_loop.changedObjects.clear();
}

void EventPass::Record(UIFW_base& object, UIFW_EVENT_t event)
{
    const UIFW_EVENT_t former = object.ask_event();
    if (former == UIFW_EVENT_none)
        s_loop.changedObjects.push_back(object.GetTag());
    object.m_event = std::max(former, event);
    object.m_eventPass = UIFW_base::s_pass;
}

std::vector<OM::Object*> EventPass::GetEventObjects()
{
    std::vector<OM::Object*> objects;
    for (Tag tag : s_loop.changedObjects)
        if (OM::Object* object = TAG_ask_pointer_of_tag(tag))
            objects.push_back(object);
    return objects;
}

void EventPass::Report(UIFW_base& object, UIFW_EVENT_t event)
{
    if (s_loop.isInPass) {
        Record(object, event);
        Climb(object, event);
        return;
    }
    s_loop.laterChanges.clear();
    RunPass(object, event);
    while (!s_loop.laterChanges.empty()) {
        auto* changed = OM::TagToTypedPointer<UIFW_base>(s_loop.laterChanges.front());
        s_loop.laterChanges.pop_front();
        if (changed)
            RunPass(*changed, UIFW_EVENT_changed);
    }
}

void EventPass::RunPass(UIFW_base& object, UIFW_EVENT_t event)
{
    struct Pass {
        ~Pass() { StartAfresh(); }
        ScopedValue<bool> isRunning { s_loop.isInPass, true };
    };
    const Pass pass;
    UIFW_ask_uifw()->AskServiceManager()->PreUpdate({ &object });
    Record(object, event);
    Climb(object, event);

    UIFW_command* command = object.ask_command();
    if (command && command->IsSetUp())
        command->ShowPreview();
}

// An owner whose update is running is not entered again; it still sees the event.
void EventPass::Climb(const UIFW_base& object, UIFW_EVENT_t event)
{
    auto* owner = OM::Cast<UICOMP>(object.GetOwner());
    while (owner && !owner->m_isUpdating) {
        UICOMP* next = owner->ask_parent();
        {
            const ScopedValue updating(owner->m_isUpdating, true);
            if (owner->update() == OM::UpdateResult::handled)
                return;
        }
        Record(*owner, event);
        owner = next;
    }
}

void UIFW_observer_owner::changed(UICOMP* component, UIFW_EVENT_t event)
{
    if (!component || component->IsDestroyed())
        return;
    PerformWhileTyping([&] {
        EventPass::Report(*component, event);
        return true;
    });
}

void UIFW_observer_owner::changed_after_update(UICOMP* component)
{
    if (s_loop.isInPass)
        s_loop.laterChanges.push_back(OM_ask_object_tag(component));
    else
        changed(component, UIFW_EVENT_changed);
}

}
