#pragma once

#include <concepts>
#include <functional>
#include <string>
#include <vector>

#include "host/dialog/component.h"
#include "host/system/errors.h"

namespace Quor::Math {
struct Point3;
}

namespace Quor {

class UIFW_gwif_dialog;
class UIFW_handle;

// What became of a step of the user: true when the dialog has taken it. A step that must succeed needs no check: when
// nobody asks, a refusal is raised, with the step's name and what the dialog said.
class Outcome {
public:
    Outcome() = default;
    explicit Outcome(std::string refusal) : m_refusal(std::move(refusal)) {}
    Outcome(const Outcome&) = delete;
    ~Outcome() noexcept(false);

    operator bool() const
    {
        m_isAsked = true;
        return m_refusal.empty();
    }

    // The step may be refused or not.
    void Ignore() const { m_isAsked = true; }

private:
    std::string m_refusal;
    mutable bool m_isAsked = false;
};

// The member names that lead from the dialog to a control, "m_origin/m_plane", and the line that asks for it.
struct ControlPath {
    template <std::convertible_to<std::string> Text>
    ControlPath(const Text& names, Error::Place caller = Error::Place::current()) : names(names), caller(caller)
    {}

    std::string names;
    Error::Place caller;
};

enum MouseButton { buttonReleased, buttonHeld };

// Drives the current dialog through the same paths as a real user: each call is one action and so one pass.
class ScriptedUser {
public:
    // Dialogs

    // Cancels the open dialog, unless that is persistent, and starts a command; answers its top component, none when it
    // didn't open.
    UICOMP* Open(const char* className, OM::MethodicObject* object = nullptr, void* initializationData = nullptr);

    // Goes into another of the dialogs that are open beside each other.
    void SwitchTo(UICOMP* dialog);

    // Current top component; ask again after an apply.
    UICOMP* AskDialog() const;

    Outcome Apply(Error::Place caller = Error::Place::current());
    Outcome Okay(Error::Place caller = Error::Place::current());
    void Cancel();
    Outcome Reset(Error::Place caller = Error::Place::current());
    void SetPreview(bool on);

    // The host ends the dialog in an emergency.
    void Panic();

    // Takes back the last action in the open dialog.
    void Undo();

    // Controls

    Outcome Press(const ControlPath& button);
    Outcome Switch(const ControlPath& toggle, bool on);

    // An entry of a choice, or one of the texts that a field offers: by its number from 0, or as the user reads it.
    Outcome Choose(const ControlPath& choice, int entry);
    Outcome Choose(const ControlPath& choice, const char* title);

    // A text in place of what the field holds.
    Outcome Enter(const ControlPath& field, const UString& text);

    // Keys at the cursor; the field waits for more.
    Outcome Type(const ControlPath& field, const UString& keys);

    // An object, or a place: { .point = { 40, 30, 0 } }.
    Outcome Pick(const ControlPath& selection, Tag object);
    Outcome Pick(const ControlPath& selection, const SEL_selected_object_s& pick);
    Outcome Pick(const ControlPath& selection, const SEL_selected_object_s& pick, KZUI_SELECTION_GESTURE gesture);
    Outcome Deselect(const ControlPath& selection, Tag object);

    // Rows of a list, counted from 0; the selected one is deleted.
    Outcome Select(const ControlPath& list, int row);
    Outcome Add(const ControlPath& list);
    Outcome Delete(const ControlPath& list);

    // For what else a control offers, and for its state. Raises a missing one, or one of another class.
    template <class T = UICOMP> T& Control(const ControlPath& path) const
    {
        if (T* control = Find<T>(path.names.c_str()))
            return *control;
        RaiseMissing(path);
    }

    bool IsShown(const ControlPath& path) const { return Control(path).IsActive(); }

    // The same, but none instead of a missing one.
    template <class T = UICOMP> T* Find(const char* path) const { return OM::Cast<T>(FindComponent(path)); }

    // Focus, keys and mouse

    void Focus(UICOMP* component);
    Outcome PressKey(const char* accelerator, int kind, Error::Place caller = Error::Place::current());
    Outcome PressHotKey(int key, int modifier, Error::Place caller = Error::Place::current());

    // Over a place of the model, seen in a view, 0 for the work view; the selection in focus follows.
    void MoveCursor(const Math::Point3& place, Tag view = NULL_TAG);

    void RestCursor();

    Outcome DoubleClick(Tag object, Error::Place caller = Error::Place::current());

    // Default action of the active on-screen dialog, else of the dialog.
    Outcome MiddleClick(Error::Place caller = Error::Place::current());

    // The items that the dialog offers there; valid until the next menu opens. What is neither in the part nor among
    // the dialog's candidates is not found under the cursor.
    std::vector<DYN_POP_item_s*> OpenMenu(GIT_popup_event_s event);

    // Those of a list's row.
    std::vector<DYN_POP_item_s*> OpenRowMenu(UICOMP& row);

    Outcome RunMenuItem(const DYN_POP_item_s* item, Error::Place caller = Error::Place::current());

    // Handles and on-screen boxes

    Outcome Click(UIFW_handle* handle, Error::Place caller = Error::Place::current());

    // While the mouse button is held, the drag goes on.
    Outcome Drag(UIFW_handle* handle, const Math::Point3& to, MouseButton after = buttonReleased,
        Error::Place caller = Error::Place::current());

    // Along its direction or path.
    Outcome DragTo(UIFW_handle* handle, double value, MouseButton after = buttonReleased,
        Error::Place caller = Error::Place::current());

    // Also chooses an option.
    Outcome EnterInBox(UIFW_gwif_dialog* box, int item, double value, Error::Place caller = Error::Place::current());
    Outcome PressInBox(UIFW_gwif_dialog* box, int item, Error::Place caller = Error::Place::current());

private:
    // The step's name is for the text of its refusal.
    static Outcome Try(const std::string& step, Error::Place caller, const std::function<bool()>& act,
        std::string (*explain)() = nullptr);
    template <class T, class... Parameters, class... Arguments>
    Outcome Use(
        const std::string& step, const ControlPath& path, bool (T::*act)(Parameters...), const Arguments&... arguments);

    UICOMP* FindComponent(const char* path) const;
    [[noreturn]] void RaiseMissing(const ControlPath& path) const;
};

}
