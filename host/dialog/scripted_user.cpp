#include "host/dialog/scripted_user.h"

#include "host/dialog/command.h"
#include "host/dialog/component_tree.h"
#include "host/dialog/event_pass.h"
#include "host/dialog/framework.h"
#include "host/dialog/preview_block.h"
#include "host/dialog/scene_dialog.h"
#include "host/selection/selection_records.h"

namespace Quor {

namespace {

// An action on the current dialog; refused without one.
template <class Action> bool ActOnDialog(const Action& action)
{
    UIFW_command* command = UIFW_ask_uifw()->AskCurrentCommand();
    return command && PerformAction([&] { return action(*command); });
}

// Every object is when no kind is named.
bool IsOfKind(Tag object, const SEL::FilterList& kinds)
{
    SEL_filter_s filter;
    if (!kinds.Names().empty())
        SEL_disable_all_types(&filter);
    SEL::FilterManager::EnableInFilter(kinds, &filter);
    return Headless::Accepts(&filter, object);
}

}

UICOMP* ScriptedUser::Open(const char* className, OM::MethodicObject* object, void* initializationData)
{
    if (const UIFW_command* running = UIFW_ask_uifw()->AskCurrentCommand(); running && running->IsModal())
        return nullptr;
    Cancel();
    PerformAction([=] { return UIFW_command::Open(className, object, initializationData) != nullptr; });
    return AskDialog();
}

UICOMP* ScriptedUser::AskDialog() const { return UIFW_ask_uifw()->AskCurrentDialog(); }

UICOMP* ScriptedUser::FindComponent(const char* path) const
{
    UICOMP* dialog = AskDialog();
    return dialog ? FindPlace(*dialog, path) : nullptr;
}

bool ScriptedUser::Apply()
{
    return ActOnDialog([](UIFW_command& command) { return command.Apply(); });
}

bool ScriptedUser::Okay()
{
    return ActOnDialog([](UIFW_command& command) { return command.Okay(); });
}

void ScriptedUser::Cancel()
{
    ActOnDialog([](UIFW_command& command) {
        command.Cancel();
        return true;
    });
}

bool ScriptedUser::Reset()
{
    return ActOnDialog([](UIFW_command& command) {
        UIFW_ask_uifw()->PerformReset(command.AskDialog());
        return true;
    });
}

void ScriptedUser::SetPreview(bool on)
{
    ActOnDialog([=](UIFW_command& command) {
        command.AskPreviewBlock()->SetPreviewOn(on);
        command.ShowPreview();
        return true;
    });
}

void ScriptedUser::Undo()
{
    ActOnDialog([](UIFW_command& command) {
        RunAfterAction(command, &UIFW_command::Undo);
        return true;
    });
}

void ScriptedUser::Focus(UICOMP* component)
{
    ActOnDialog([=](UIFW_command&) {
        if (!component->CanTakeInput())
            return false;
        UIFW_ask_uifw()->SetFocus(component);
        return true;
    });
}

bool ScriptedUser::PressKey(const char* accelerator, int kind)
{
    return ActOnDialog([=](UIFW_command& command) { return command.PressKey(accelerator, kind); });
}

bool ScriptedUser::DoubleClick(Tag object)
{
    return ActOnDialog([=](UIFW_command& command) {
        const UIFW_options::EditObjectList& list = command.AskOptions()->AskEditObjectList();
        if (!list.launcher || !IsOfKind(object, list.objects)
            || !list.accepts(SEL_ask_selection_of_cursor_window(), object))
            return false;
        list.launcher(object);
        return true;
    });
}

bool ScriptedUser::MiddleClick()
{
    return ActOnDialog([](UIFW_command& command) {
        UICOMP* button = command.AskDefaultAction();
        if (!button || !button->CanTakeInput())
            return false;
        if (const UI::FW::SceneDialog* onScreen = button->AskSceneDialog(); onScreen && !onScreen->IsActive())
            return false;
        button->OnMouseActivate();
        return true;
    });
}

}
