/*
 * Turns the steps of a simulated user into actions on the command that is current at that moment.
 * ActOnDialog looks the command up and hands the work to PerformAction, or to PerformWhileTyping
 * for keys, undo and panic. Steps that can be refused go through Try, which makes an Outcome from
 * the answer, the caller's line and the messages shown; the Outcome raises its refusal when it
 * ends without being asked. The class keeps no pointer to a command or dialog between calls, so
 * the dialog is looked up anew for each step.
 */
#include "host/dialog/scripted_user.h"

#include "host/dialog/command.h"
#include "host/dialog/component_tree.h"
#include "host/dialog/event_pass.h"
#include "host/dialog/framework.h"
#include "host/dialog/preview_block.h"
#include "host/dialog/scene_dialog.h"
#include "host/selection/selection_records.h"
#include "host/system/message_log.h"
#include "host/system/near_words.h"
#include "host/system/text.h"

namespace Quor {

// A destructor is noexcept unless declared otherwise, and a throw from it would then end the
// program. Outcome can't be copied, so a returned refusal lives in one object and is raised once,
// at the end of the caller's statement if the result isn't kept.
Outcome::~Outcome() noexcept(false)
{
    // A throw while another exception unwinds the stack would end the program, so the refusal is
    // dropped in that case.
    if (!m_isAsked && !m_refusal.empty() && !std::uncaught_exceptions())
        throw std::runtime_error(m_refusal);
}

namespace {

// An action on the current dialog; refused without one.
template <class Action>
bool ActOnDialog(const Action& action, bool (*perform)(const std::function<bool()>&) = PerformAction)
{
    UIFW_command* command = UIFW_ask_uifw()->AskCurrentCommand();
    // std::invoke takes a pointer to a member function, such as &UIFW_command::Apply, as well as a
    // lambda with the command as its parameter.
    return command && perform([&] { return std::invoke(action, *command); });
}

std::string DescribeLine(const Error::Place& caller)
{
    const std::string_view file = caller.file_name();
    // Without a slash, rfind answers npos, and npos + 1 wraps to 0, so the whole name stays. For
    // "a/b.cpp" it answers 1, and the text starts at index 2 with "b.cpp".
    return STR_format(" (%s:%d)", file.data() + file.rfind('/') + 1, static_cast<int>(caller.line()));
}

std::string DescribeMissingSteps()
{
    std::string text;
    if (UICOMP* dialog = UIFW_ask_uifw()->AskCurrentDialog())
        for (const UICOMP* step : AskMissingSteps(*dialog))
            text += "\nThe dialog waits for " + AskPlace(*step);
    return text;
}

// The default action of an active on-screen dialog goes before that of the dialog.
UICOMP* FindDefaultAction(const UIFW_command& command)
{
    // The first match in the order of the tree wins when several on-screen dialogs are active.
    for (UICOMP* component : AskTree(*command.AskDialog())) {
        const UI::FW::SceneDialog* onScreen = component->AskSceneDialog();
        if (onScreen && onScreen->IsActive() && onScreen->AskDefaultActionComp())
            return onScreen->AskDefaultActionComp();
    }
    UICOMP* button = command.AskDefaultAction();
    const UI::FW::SceneDialog* onScreen = button ? button->AskSceneDialog() : nullptr;
    // A default button inside an inactive on-screen dialog counts as none; a button outside such
    // dialogs is answered as it is.
    return onScreen && !onScreen->IsActive() ? nullptr : button;
}

}

// The cancel of the open dialog may take the object away, when that is its preview.
UICOMP* ScriptedUser::Open(const char* className, OM::MethodicObject* object, void* initializationData)
{
    // The tag is taken before the cancel, because the pointer may no longer be valid after it.
    // Resolving the tag again tells whether the object is still there. A null tag means that there
    // was no object to lose, and the command opens without one.
    const Tag tag = OM_ask_object_tag(object);
    if (UIFW_command* running = UIFW_ask_uifw()->AskPassingCommand()) {
        // A modal command isn't cancelled: Open gives up before anything has changed.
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
    // ActOnDialog looks the current command up again, after EnterCommand, so a command asked for
    // earlier isn't used here.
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

// Control comes here both when the path leads nowhere and when the control has another class. In
// the second case the path itself can be among the nearest places listed. Without a dialog the
// list of places is empty, and the text has only the path and the line.
void ScriptedUser::RaiseMissing(const ControlPath& path) const
{
    std::vector<std::string> places;
    if (UICOMP* dialog = AskDialog())
        for (const UICOMP* component : AskTree(*dialog))
            places.push_back(AskPlace(*component));
    std::string text = "No control " + path.names + " of this class" + DescribeLine(path.caller);
    for (const std::string& near : System::FindNearest(path.names, places))
        text += "\n    " + near;
    throw std::runtime_error(text);
}

// The count of messages is taken before the act, so that the refusal can tell this step's messages
// from earlier ones. The explanation is asked for after the refusal, and so describes the dialog
// as the refused step left it.
Outcome ScriptedUser::Try(
    const std::string& step, Error::Place caller, const std::function<bool()>& act, std::string (*explain)())
{
    const std::size_t messages = MessageLog::Get().AskShown().size();
    if (act())
        return {};
    return Outcome(step + " is refused" + DescribeLine(caller) + (explain ? explain() : "")
        + MessageLog::Get().Describe(messages, messages));
}

Outcome ScriptedUser::Apply(Error::Place caller)
{
    return Try(
        "Apply", caller, [] { return ActOnDialog(&UIFW_command::Apply); }, DescribeMissingSteps);
}

Outcome ScriptedUser::Okay(Error::Place caller)
{
    return Try(
        "Okay", caller, [] { return ActOnDialog(&UIFW_command::Okay); }, DescribeMissingSteps);
}

void ScriptedUser::Cancel()
{
    // The cancel goes straight to the framework, not through ActOnDialog; without a command
    // nothing happens.
    if (UIFW_command* command = UIFW_ask_uifw()->AskCurrentCommand())
        UIFW_ask_uifw()->CancelCommand(*command);
}

void ScriptedUser::Panic()
{
    // PerformAction leaves a field with typed text, as SwitchTo relies on; PerformWhileTyping is
    // the way for actions that come in the middle of typing.
    ActOnDialog(
        [](UIFW_command& command) {
            command.Panic();
            return true;
        },
        PerformWhileTyping);
}

Outcome ScriptedUser::Reset(Error::Place caller)
{
    return Try("Reset", caller, [] {
        // The action itself answers true, so a refusal comes from a missing command or from
        // PerformAction.
        return ActOnDialog([](UIFW_command& command) {
            command.PressReset();
            return true;
        });
    });
}

void ScriptedUser::SetPreview(bool on)
{
    // A hidden preview block refuses the action before the setting changes, and the caller isn't
    // told. With dynamic preview allowed, ShowPreview is called for on and off alike; otherwise on
    // asks the dialog for one preview, and off does no more than change the setting.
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
            UndoAfterAction(command);
            return true;
        },
        PerformWhileTyping);
}

void ScriptedUser::Focus(UICOMP* component)
{
    // A component that can't take input leaves the focus where it was, without a word to the
    // caller.
    ActOnDialog([=](UIFW_command&) {
        if (!component->CanTakeInput())
            return false;
        UIFW_ask_uifw()->SetFocus(component);
        return true;
    });
}

Outcome ScriptedUser::PressKey(const char* accelerator, int kind, Error::Place caller)
{
    return Try(std::string("PressKey ") + accelerator, caller, [=] {
        return ActOnDialog(
            [=](UIFW_command& command) { return command.PressKey(accelerator, kind); }, PerformWhileTyping);
    });
}

Outcome ScriptedUser::PressHotKey(int key, int modifier, Error::Place caller)
{
    return Try("PressHotKey", caller, [=] {
        return ActOnDialog(
            [=](UIFW_command& command) { return command.PressHotKey(key, modifier); }, PerformWhileTyping);
    });
}

Outcome ScriptedUser::DoubleClick(Tag object, Error::Place caller)
{
    return Try("DoubleClick", caller, [=] {
        return ActOnDialog([=](UIFW_command& command) {
            UICOMP* dialog = command.AskDialog();
            // The filter comes first: when it turns the object down, the default action doesn't
            // run and the step is refused.
            if (!dialog->double_click_filter(SEL_ask_selection_of_cursor_window(), object))
                return false;
            dialog->default_action(UIFW_ask_uifw()->FindInFocus(dialog), object);
            return true;
        });
    });
}

Outcome ScriptedUser::MiddleClick(Error::Place caller)
{
    return Try("MiddleClick", caller, [] {
        return ActOnDialog([](UIFW_command& command) {
            // The button is looked up inside the action, so it is the one that is valid after
            // whatever PerformAction did beforehand.
            UICOMP* button = FindDefaultAction(command);
            if (!button || !button->CanTakeInput())
                return false;
            button->OnMouseActivate();
            return true;
        });
    });
}

}
