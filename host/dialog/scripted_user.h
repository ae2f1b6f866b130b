#pragma once

#include <vector>

#include "host/dialog/component.h"

namespace Quor::Math {
struct Point3;
}

namespace Quor {

class UIFW_gwif_dialog;
class UIFW_handle;

// Drives the current dialog through the same paths as a real user: each call is one action and so one pass, and answers
// false when the action was refused. What a control offers itself is done on the control that Find answers, through its
// user_ operations.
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

    // Component by member names, "m_origin/m_plane"; none when it does not exist or is of another class.
    template <class T = UICOMP> T* Find(const char* path) const { return OM::Cast<T>(FindComponent(path)); }

    bool Apply();
    bool Okay();
    void Cancel();
    bool Reset();
    void SetPreview(bool on);

    // The host ends the dialog in an emergency.
    void Panic();

    // Takes back the last action in the open dialog.
    void Undo();

    // Focus, keys and mouse

    void Focus(UICOMP* component);
    bool PressKey(const char* accelerator, int kind);
    bool PressHotKey(int key, int modifier);

    // Over a place of the model, seen in a view, 0 for the work view; the selection in focus follows.
    void MoveCursor(const Math::Point3& place, Tag view = NULL_TAG);

    void RestCursor();

    bool DoubleClick(Tag object);

    // Default action of the active on-screen dialog, else of the dialog.
    bool MiddleClick();

    // The items that the dialog offers there; valid until the next menu opens. What is neither in the part nor among
    // the dialog's candidates is not found under the cursor.
    std::vector<DYN_POP_item_s*> OpenMenu(GIT_popup_event_s event);

    bool RunMenuItem(const DYN_POP_item_s* item);

    // Handles and on-screen boxes

    bool Click(UIFW_handle* handle);

    // Without end the drag goes on. Without askFilter also a handle moves that refuses in drag_filter and still reacts
    // to a drag.
    bool Drag(UIFW_handle* handle, const Math::Point3& to, bool end = true, bool askFilter = true);

    // Along its direction or path.
    bool DragTo(UIFW_handle* handle, double value, bool end = true);

    // Also chooses an option.
    bool EnterInBox(UIFW_gwif_dialog* box, int item, double value);
    bool PressInBox(UIFW_gwif_dialog* box, int item);

private:
    UICOMP* FindComponent(const char* path) const;
};

}
