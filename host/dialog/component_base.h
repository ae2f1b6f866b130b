#pragma once

#include "host/object_model/managed_members.h"

namespace Quor {

struct GIT_presel_csr_hint_t;
enum KZUI_SELECTION_GESTURE : int;
struct KZUI_selection_s;
struct SEL_selected_object_s;
class UICOMP;
class UIFW;
class UIFW_command;
class UIFW_observer;

// What happened to a component or a handle.
enum UIFW_EVENT_t : std::uint8_t {
    UIFW_EVENT_none = 0,
    UIFW_EVENT_dragging = 1,  // A handle is being dragged; written to the model without journal
    UIFW_EVENT_changed = 2,   // Value changed, button pressed, pick made or drag ended
};

// Status of a step; also the numbers of the property "StepStatus".
enum UIFW_STEP_t : std::uint8_t {
    UIFW_STEP_required = 0,  // Open: OK and Apply wait for it
    UIFW_STEP_optional = 1,
    UIFW_STEP_satisfied = 2,
};

// Answer of on_cancel, passed on unchanged.
enum KZUI_CB_RESPONSE {
    KZUI_CB_go_on = 0,
    KZUI_CB_done = 1,  // What the base answers
};

// An open dialog, as callbacks and host functions hand it around.
struct DLG_cb_data_s {
    UIFW_command* command;
};

// What components, handles and value observers have in common: their place in a dialog, and what happened to them.
class UIFW_base : public OM::SubObject {
    OM_CLASS(UIFW_base, OM::SubObject)
public:
    // Event of this object in the running pass; asked on the child by its parent. Answers the same at every class level
    // until the pass ends, for several children at once.
    UIFW_EVENT_t ask_event() const { return m_eventPass == s_pass ? m_event : UIFW_EVENT_none; }
    bool HasChanged() const { return ask_event() != UIFW_EVENT_none; }

    // Running command of the dialog, none outside one. What a factory makes while a dialog opens belongs to that dialog
    // before it has an owner.
    UIFW_command* ask_command() const;

    // Framework object, none outside a dialog.
    UIFW* ask_framework() const;

private:
    friend class EventPass;
    friend void RunModalLoop(const std::function<void()>& body);

    // An event counts only in the pass in which it was recorded, so that nobody has to clear it.
    static std::uint32_t s_pass;

    std::uint32_t m_eventPass = 0;
    UIFW_EVENT_t m_event = UIFW_EVENT_none;
};

// What can own value observers and take the focus.
class UIFW_observer_owner {
public:
    virtual ~UIFW_observer_owner();

    // Reports a change made by code as if the user had made it. A component reports itself with changed(this,
    // UIFW_EVENT_changed).
    void changed(UICOMP* component, UIFW_EVENT_t event);

    // An update that is running is not entered again for such a change. This one is reported once the running pass has
    // ended, as a pass of its own within the same action of the user.
    void changed_after_update(UICOMP* component);

    // Asked on each owner of a numeric field, up to the dialog, before a typed or dragged number is taken; false keeps
    // the old value.
    virtual bool value_changed(UIFW_observer* observer, double* values, int count, UIFW_EVENT_t event);

    // Component that gets the focus when the dialog opens or the block is entered; base: none, then the first open
    // step.
    virtual UIFW_observer_owner* ask_default_focus();

    // Field that gets the keyboard then; base: none.
    virtual UIFW_observer_owner* ask_default_keyboard_focus();
};

// What takes part in picking; client is the selection that asks and can be compared with one.
class UIFW_git_client {
public:
    virtual ~UIFW_git_client();

    // Asked for each candidate under the cursor: the selection, then each owner up to the dialog. A refusal is final;
    // the base changes nothing.
    virtual void filter(UIFW_git_client* client, Tag object, bool* accept);

    // The same for snap candidates.
    virtual void snap_filter(UIFW_git_client* client, Tag object, bool* accept);

    // Whether a drag may start; also on handles.
    virtual void drag_filter(
        SEL_selected_object_s* selected, KZUI_selection_s* selection, GIT_presel_csr_hint_t* hint, bool* accept);

    // Whether a selected object may be taken out.
    virtual void delete_filter(UIFW_git_client* client, Tag& object, bool& accept);

    // Asked of the dialog: whether a double click starts the object's default action; base: what the edit-object list
    // of UIFW_options accepts.
    virtual bool double_click_filter(KZUI_selection_s* selection, Tag object);

    // That action; base: the launcher of the list.
    virtual void default_action(UIFW_git_client* client, Tag object);

    // One gesture on an accepted object (0 for none): told to the selection, then to each owner up to the dialog. The
    // owners of a clicked handle hear KZUI_handle_click with its id.
    virtual void gesture(Tag object, KZUI_SELECTION_GESTURE gesture);
};

}
