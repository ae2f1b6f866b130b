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
template <class Action>
bool ActOnDialog(const Action& action, bool (*perform)(const std::function<bool()>&) = PerformAction)
{
    UIFW_command* command = UIFW_ask_uifw()->AskCurrentCommand();
    return command && perform([&] { return action(*command); });
}

// The default action of an active on-screen dialog goes before that of the dialog.
UICOMP* FindDefaultAction(const UIFW_command& command)
{
    for (UICOMP* component : AskTree(*command.AskDialog())) {
        const UI::FW::SceneDialog* onScreen = component->AskSceneDialog();
        if (onScreen && onScreen->IsActive() && onScreen->AskDefaultActionComp())
            return onScreen->AskDefaultActionComp();
    }
    UICOMP* button = command.AskDefaultAction();
    const UI::FW::SceneDialog* onScreen = button ? button->AskSceneDialog() : nullptr;
    return onScreen && !onScreen->IsActive() ? nullptr : button;
}

}

// The cancel of the open dialog may take the object away, when that is its preview.
UICOMP* ScriptedUser::Open(const char* className, OM::MethodicObject* object, void* initializationData)
{
    const Tag tag = OM_ask_object_tag(object);
    if (UIFW_command* running = UIFW_ask_uifw()->AskPassingCommand()) {
        if (running->IsModal())
            return nullptr;
        UIFW_ask_uifw()->CancelCommand(*running);
    }
    object = OM::TagToTypedPointer<OM::MethodicObject>(tag);
    if (tag && !object)
        return nullptr;
    return PerformOutsideDialogs([=] {
        return UIFW_command::Open(className, { object, initializationData }) != nullptr;
    })
        ? AskDialog()
        : nullptr;
}

void ScriptedUser::SwitchTo(UICOMP* dialog)
{
    if (const UIFW_command* current = UIFW_ask_uifw()->AskCurrentCommand(); current->IsModal())
        return;
    PerformAction([] { return true; });  // Leaves the field with typed text
    UIFW_ask_uifw()->EnterCommand(*dialog->ask_command());
    ActOnDialog([](UIFW_command& command) {
        command.AskDialog()->reactivate();
        return true;
    });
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
    if (UIFW_command* command = UIFW_ask_uifw()->AskCurrentCommand())
        UIFW_ask_uifw()->CancelCommand(*command);
}

void ScriptedUser::Panic()
{
    ActOnDialog(
        [](UIFW_command& command) {
            command.Panic();
            return true;
        },
        PerformWhileTyping);
}

bool ScriptedUser::Reset()
{
    return ActOnDialog([](UIFW_command& command) {
        command.PressReset();
        return true;
    });
}

void ScriptedUser::SetPreview(bool on)
{
    ActOnDialog([=](UIFW_command& command) {
        UIFW_preview_block& controls = *command.AskPreviewBlock();
        if (!controls.ask_visibility())
            return false;
        controls.SetPreviewOn(on);
        if (controls.IsDynamicPreviewAllowed())
            command.ShowPreview();
        else if (on)
            command.AskDialog()->preview();
        return true;
    });
}

void ScriptedUser::Undo()
{
    ActOnDialog(
        [](UIFW_command& command) {
            RunAfterAction(command, &UIFW_command::Undo);
            return true;
        },
        PerformWhileTyping);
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
    return ActOnDialog([=](UIFW_command& command) { return command.PressKey(accelerator, kind); }, PerformWhileTyping);
}

bool ScriptedUser::PressHotKey(int key, int modifier)
{
    return ActOnDialog([=](UIFW_command& command) { return command.PressHotKey(key, modifier); }, PerformWhileTyping);
}

bool ScriptedUser::DoubleClick(Tag object)
{
    return ActOnDialog([=](UIFW_command& command) {
        UICOMP* dialog = command.AskDialog();
        if (!dialog->double_click_filter(SEL_ask_selection_of_cursor_window(), object))
            return false;
        dialog->default_action(UIFW_ask_uifw()->FindInFocus(dialog), object);
        return true;
    });
}

bool ScriptedUser::MiddleClick()
{
    return ActOnDialog([](UIFW_command& command) {
        UICOMP* button = FindDefaultAction(command);
        if (!button || !button->CanTakeInput())
            return false;
        button->OnMouseActivate();
        return true;
    });
}

}
