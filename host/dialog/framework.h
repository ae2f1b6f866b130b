#pragma once

#include <functional>
#include <set>
#include <string>
#include <vector>

#include "host/dialog/component_base.h"
#include "host/dialog/observers.h"
#include "host/system/host_callbacks.h"
#include "host/system/ustring.h"

namespace Quor {

struct MT_attributes_s;

// The framework object of the process.
UIFW* UIFW_ask_uifw();

// The framework object: messages, focus, events, and what a dialog asks of its surroundings.
class UIFW {
public:
    // Messages: recorded with their flag in the message log; the dialog stays open. Texts are never formats.

    // Error box; code 0 or -1 means text only; returnTo gets the focus.
    void error(UICOMP* component, int code, const char* text, bool flag = false, UICOMP* returnTo = nullptr);

    // Stays beside its component until DiagnosticUI takes it off.
    void warning(const UString& text, bool flag = false, UICOMP* component = nullptr);

    void alert(const UString& text, bool flag = false);
    void information(const UString& text, bool flag = false);

    // The framework's plain message display.
    void message(const UString& text, bool flag = false);

    // Focus

    // focus(false) on the old, focus(true) on the new, then their owners' focus_notify. A component that cannot take it
    // passes it to its default focus; one that has it already is not told again. A field gets the keyboard too.
    void SetFocus(UICOMP* component);

    // To the first step of the dialog that still waits for input; the focus stays where it is without one.
    void SetFocusOnOpenStep(UICOMP* dialog);

    void SetKeyboardFocus(UICOMP* component);

    // Component with the focus when it is root or lies below it; a null root means anywhere.
    UICOMP* FindInFocus(const UICOMP* root) const;

    // The same for the keyboard.
    UICOMP* FindInKeyboardFocus(const UICOMP* root) const;

    // The one that follows in the order of the dialog and takes input, none at the end.
    UICOMP* AskNextComponent(UICOMP* component) const;

    // Enters the text that is being typed.
    void TakePendingInput();

    // Events

    // Records an event, or passes on one just read, without starting a climb.
    void RecordEvent(UICOMP* component, UIFW_EVENT_t event);

    // Components that had an event in the running pass.
    std::vector<OM::Object*> GetEventObjects() const;

    // Owners above a changed object, lowest first.
    std::vector<UIFW_observer_owner*> AskOwnerChain(OM::Object* object) const;

    // The dialog's value changed: preview, no apply.
    void ValueChanged(UICOMP* dialog);

    // Runs after the menu closed and the pass ended.
    void QueueCall(std::function<void()> call);

    UI::FW::ServiceManager* AskServiceManager() { return &m_services; }

    // Life of dialogs

    // Apply from code, also inside update and while input is missing: on_apply and the commit are done when it returns,
    // the rest waits for the outermost callback to return.
    void PerformApply(UICOMP* dialog);

    // Opens the component's dialog as for the first time: what the user did and what is remembered is gone. Waits like
    // a close.
    void PerformReset(UICOMP* component);

    // Drops the tree and what it left in the model, and opens the dialog again; waits like a close.
    void RebuildDialog(UICOMP* dialog);

    // Opens a dialog that stays open beside others. It keeps its tree after an apply, and neither its closing nor the
    // cancel of another dialog takes back what it did.
    UIFW_command* CreatePersistentCommand(
        const char* className, OM::MethodicObject* input, const MT_attributes_s& attributes);
    void EndPersistentCommand(UIFW_command* command);

    // While the tree of a dialog goes because the user left it through undo.
    bool IsExitingUndoInProgress() const { return m_isExitingUndo; }

    // Whether a one-pick dialog has all it needs but the placement; no side effects.
    bool LightweightSensitivity(UICOMP* dialog) const;

    // True until a dialog with this memory token was applied in the outermost running command.
    bool BeforeInitialTransaction(UICOMP* dialog) const;

    // Off while a tool with an undo of its own runs: what the user does is then no step of the dialog's undo.
    void SetInterfaceUndoEnabled(bool enabled) { m_isInterfaceUndoEnabled = enabled; }

    // An edit or conversion made a new object, on which the fresh tree opens.
    void SetEditedObjectReplaced(bool replaced);

    // Stored only.
    enum Mode { annotationMode = 3, ordinateMode = 6 };
    void SetMode(int mode) { m_mode = mode; }
    int AskMode() const { return m_mode; }

    // Surroundings

    // Top component of the current dialog.
    UICOMP* AskCurrentDialog() const;

    // All of a class below a component.
    std::vector<UICOMP*> AskComponentsOfClass(UICOMP* root, int classId) const;

    // View in which a component's handles live; 0 removes it, as the annotation base does at its end.
    void SetView(UICOMP* component, Tag view);
    Tag AskView(UICOMP* component) const;

    // After an on-screen dialog was hidden or lost its default action.
    void RefreshCommand(UIFW_command* command);

    // Host side

    // Focus and keyboard of a dialog that has just opened.
    void EnterDialog(UICOMP& dialog);

    // The youngest open dialog, none without one.
    UIFW_command* AskCurrentCommand() const;

    // The same when it keeps the user's actions as steps of undo.
    UIFW_command* AskUndoableCommand() const;

    // The youngest one that isn't persistent.
    UIFW_command* AskPassingCommand() const;

    // Makes a command the current one, whether it is new or has been open beside others.
    void EnterCommand(UIFW_command& command);
    void CancelCommand(UIFW_command& command);
    void LeaveCommand(UIFW_command& command);
    void NoteTransaction(const std::string& memoryToken);
    void ForgetTransaction(const std::string& memoryToken);
    void SetExitingUndo(bool isExiting) { m_isExitingUndo = isExiting; }

private:
    void CancelCommandsOf(Tag part);

    std::vector<UIFW_command*> m_commands;  // The current one last
    CallbackRegistration m_partClosing;
    std::set<std::string> m_appliedDialogs;  // Memory tokens, since the outermost command started
    UI::FW::ServiceManager m_services;
    Tag m_focus = NULL_TAG, m_keyboardFocus = NULL_TAG;
    int m_mode = 0;
    bool m_isInterfaceUndoEnabled = true;
    bool m_isExitingUndo = false;
};

}
