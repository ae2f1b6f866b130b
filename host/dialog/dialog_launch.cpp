#include "host/dialog/dialog_launch.h"

#include "host/dialog/command.h"
#include "host/dialog/component.h"
#include "host/dialog/event_pass.h"
#include "host/dialog/framework.h"
#include "host/dialog/scripted_user.h"
#include "host/object_model/undo_log.h"
#include "host/system/message_log.h"
#include "host/system/reset.h"

namespace Quor {

namespace {

// The last dialog was cancelled and has left nothing.
System::SessionState<bool> s_leftNothing;

void PlayUser()
{
    const auto play = MessageLog::Get().Take<std::function<void(ScriptedUser&)>>();
    if (!play)
        return;
    try {
        ScriptedUser user;
        (*play)(user);
    } catch (...) {
        ShowCaughtException(nullptr);
    }
}

}

int UIFW_create_command(
    const char* className, OM::MethodicObject* object, void* initializationData, JAX_BASE_BUILDER* parentBuilder)
{
    UIFW_ask_uifw()->TakePendingInput();
    const Tag launcher = OM_ask_object_tag(UIFW_ask_uifw()->FindInFocus(nullptr));
    int answer = UIFW_RESULT_cancel;
    const int mark = OM::UndoLog::SetMark("", UNDO_internal);
    RunModalLoop([&] {
        UIFW_command* command = nullptr;
        // The opening is no step of its own, or undo would stop in the middle of the action that launches the dialog.
        const bool isOpen = PerformOutsideDialogs([&] {
            command =
                UIFW_command::Open(className, { object, initializationData, parentBuilder, UIFW_command::Kind::modal });
            return true;
        });
        if (!isOpen)
            return;
        PlayUser();
        if (!command->IsDestroyed())
            PerformAction([=] {
                command->Cancel();
                return true;
            });
        answer = command->AskResult();
    });
    OM::UndoLog::Tidy();
    const bool leftNothing = answer == UIFW_RESULT_cancel && !OM::UndoLog::HasChangesSince(mark);
    OM::UndoLog::DeleteMark(mark);
    UIFW_ask_uifw()->SetFocus(OM::TagToTypedPointer<UICOMP>(launcher));
    if (UICOMP* dialog = UIFW_ask_uifw()->AskCurrentDialog())
        dialog->reactivate();
    *s_leftNothing = leftNothing;
    return answer;
}

bool EndsInCancelledDialog(const std::function<void()>& step)
{
    *s_leftNothing = false;
    step();
    return *s_leftNothing;
}

int UIFW_edit_with_undo_command(const char* className, OM::MethodicObject* object, void* initializationData)
{
    // Within a dialog, the action that launches it is that step.
    const bool standsAlone = !UIFW_ask_uifw()->AskPassingCommand();
    const int mark = standsAlone ? OM::UndoLog::SetMark("Edit", UNDO_visible) : 0;
    const int answer = UIFW_create_command(className, object, initializationData);
    if (answer == UIFW_RESULT_cancel)
        OM::UndoLog::DeleteMark(mark);
    return answer;
}

void MT_activate_dialog(DLG_cb_data_s* dialog, const std::function<void()>& call)
{
    UIFW_ask_uifw()->EnterCommand(*dialog->command);
    PerformAction([&] {
        call();
        return true;
    });
}

void mtEndEventLoop(DLG_cb_data_s* dialog, int result) { dialog->command->EndWith(result); }

}
