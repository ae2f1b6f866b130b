#include "host/dialog/event_pass.h"
#include "host/dialog/framework.h"
#include "host/dialog/graphics_interpreter.h"
#include "host/dialog/scripted_user.h"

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

}

void ScriptedUser::MoveCursor(const Math::Point3& place, Tag view)
{
    MoveInFocus([&](UIFW_git& git) { git.MoveCursor(place, view); });
}

void ScriptedUser::RestCursor() { MoveInFocus(&UIFW_git::RestCursor); }

}
