#include "host/dialog/dialog_launch.h"

#include "host/dialog/command.h"
#include "host/dialog/component.h"
#include "host/dialog/event_pass.h"
#include "host/dialog/framework.h"
#include "host/dialog/scripted_user.h"
#include "host/system/message_log.h"

namespace Quor {

namespace {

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

int UIFW_create_command(const char* className, OM::MethodicObject* object, void* initializationData)
{
    const Tag launcher = OM_ask_object_tag(UIFW_ask_uifw()->FindInFocus(nullptr));
    int answer = UIFW_RESULT_cancel;
    RunModalLoop([&] {
        UIFW_command* command = nullptr;
        const bool isOpen = PerformAction([&] {
            command = UIFW_command::Open(className, object, initializationData, true);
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
        answer = command->IsKept() ? UIFW_RESULT_okay : UIFW_RESULT_cancel;
    });
    UIFW_ask_uifw()->SetFocus(OM::TagToTypedPointer<UICOMP>(launcher));
    return answer;
}

}
