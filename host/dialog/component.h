#pragma once

#include <optional>
#include <vector>

#include "host/automation/builder_base.h"
#include "host/dialog/component_base.h"
#include "host/dialog/dialog_layout.h"
#include "host/object_model/on_demand.h"
#include "host/system/ustring.h"

namespace Quor::UI::FW {
class IResetter;
class SceneDialog;
}

namespace Quor {

struct DYN_POP_item_s;
struct GIT_popup_event_s;
struct MT_item_s;
enum PART_units : int;
class UIFW_dialog_states;
class UIFW_dialog_store;
class UIFW_git;
class UIFW_options;
class UIFW_preview_block;
class UIFW_types_block;

// Base of every dialog component: a node of the component tree with owned children from its class's attribute table.
class UICOMP : public UIFW_base, public UIFW_observer_owner, public UIFW_git_client {
    OM_CLASS(UICOMP, UIFW_base)
public:
    // Life

    // Data from the caller that launches the dialog (a pick, a record, a context text), before init; null for a plain
    // start.
    virtual void SetInitializationData(void* data);

    // First call: stores the object for ask_component: the edited object of a dialog (none = creating), the sub-builder
    // of a block. Qualified calls bind it again.
    virtual void init(OM::MethodicObject* object);

    // Second half for a component made by a factory: configuration and customer defaults unless done, then what is
    // remembered under its token; dialog_post_constructor follows once it hangs in an open dialog.
    virtual void post_init();

    // Makes the declared children in the order of the attribute table, binds and configures them. The builder may be an
    // input object or none. A child with a builder of its own, such as an embedded dialog, stays bound to that.
    void create_tree(OM::MethodicObject* builder, bool editing);

    // One declared child; base: an object of the declared class. None leaves the child out.
    virtual UICOMP* create_child_component(const OM::AttributeId& key);

    // Titles, choices, groups, layout; once per component, again only on reset.
    virtual void set_default_configuration();

    // Starting values. The framework calls it on the top component only; the base hands it to the children, an override
    // hands it on itself.
    virtual void set_data_from_customer_default(PART_units units);

    // Last set-up call; the framework calls every component, so overrides need not call the base.
    virtual void dialog_post_constructor(DLG_cb_data_s* data);

    // After the on-screen copies of the controls were made.
    virtual void PostDuplicate();

    // Before the tree is replaced after an apply: hand over what must survive.
    virtual void OnDialogTransferPre(UIFW_dialog_store& store);

    // In the fresh tree, once it stands: take it back.
    virtual void OnDialogTransferPost(UIFW_dialog_store& store);

    // An undo brought the members back while the dialog is open.
    virtual void on_undo();

    // In use is a component from its init until it dies, but not while a fresh tree has taken the place of its own.
    // What it holds outside the dialog, such as callbacks, menu states and highlighting, it takes and gives back here.
    virtual void set_in_use(bool inUse);

    // A dialog has three: the bound object, the object it edits (the same at first) and its builder.

    // Bound object: init's argument or what was bound later.
    OM::MethodicObject* ask_component() const { return m_component; }

    // Binds to another one.
    void set_component(OM::MethodicObject* object) { m_component = object; }

    // Object that the whole dialog edits, asked at any level.
    OM::MethodicObject* ask_edit_object() const;

    // Replaces it, after an edit made a new object.
    void set_edit_object(OM::MethodicObject* object);

    // Gives the dialog its builder, which lives until the tree goes: apply commits it, cancel discards it. None is
    // allowed.
    void SetBuilder(JAX_BASE_BUILDER* builder);

    // Before SetBuilder; false for a builder that belongs to somebody else, as a sub-dialog's may.
    void set_delete_builder_on_destroy(bool deletes) { m_deletesBuilder = deletes; }

    // That builder; callers cast with a class check and treat another class as none.
    JAX_BASE_BUILDER* ask_builder() const;

    // Reads the values of the component and all below it, lists included, from the builder again, without events.
    virtual void refresh_dialog();

    // Name of the builder property that a field is bound to; empty when unbound. Keystroke observers write it with
    // JAX_BASE_BUILDER::SetProperty.
    const char* ask_builder_property() const { return m_property->GetName(); }

    // Binds a field to this property of a builder and shows its value; an unknown name leaves it unbound.
    void set_parent_builder(JAX_BASE_BUILDER* builder, const char* property);

    // Name under which a child's value is bound and journalled; base: member name without m_.
    virtual const char* ask_property_name_by_attribute(const OM::AttributeId& key);

    // Names

    // Name by which builders and dialog definitions refer to the block; base: none.
    virtual const char* AskBlockName();

    // Base: the name under which its class is registered.
    virtual std::string ask_user_class_name();

    // Identifier text of the component, attached to on-screen items: its class and tag.
    std::string GetSidOfComp() const;

    // Place

    // Owner by attribute table, never the group; row, list, block, dialog.
    UICOMP* ask_parent() const;

    // The child in the member of this key, none when it wasn't made.
    UICOMP* ask_child(const OM::AttributeId& key) const;

    // Direct child components in table order, owned lists included, other sub-objects left out.
    std::vector<UICOMP*> ask_children() const;

    // Group that lists the component, none without one.
    UICOMP* GetParentGroup() const { return m_group; }

    // From the group that takes it into its list.
    void SetParentGroup(UICOMP* group) { m_group = group; }

    // Handle of the running dialog, none outside one.
    DLG_cb_data_s* ask_dialog() const;

    // Options of the dialog, none outside one.
    UIFW_options* ask_ui_options() const;

    // Layout record of the component, made when somebody first asks.
    UIFW_dialog_layout* ask_dialog_layout();

    // What the values of the dialog's controls hide or make insensitive; none outside a dialog.
    UIFW_dialog_states* ask_dialog_states() const;

    // Preview controls, none for a dialog without preview.
    UIFW_preview_block* ask_preview_block() const;

    // The dialog's choice of its type; made when somebody first asks, or with the tree of a dialog that has types.
    UIFW_types_block* ask_types_block();
    UICOMP* AskTypesIfAny() const { return static_cast<UICOMP*>(m_types.Get()); }

    // Graphics interpreter of a selection, point or set; base: none.
    virtual UIFW_git* ask_git() const;

    // Appearance; the named property of the same role is the same state and reads back what has no getter.

    // Title of dialog or block; a leading "##nn" stays in the text.
    void set_title(UString title) { m_title = std::move(title); }
    virtual const char* ask_title();

    // Cue line while the component has the focus.
    void set_cue(const UString& cue);
    virtual const char* ask_cue();

    // Bitmap name.
    void set_icon(const char* bitmap);
    virtual const char* ask_icon();

    // Label beside a selection.
    void set_label_string(const UString& label);
    virtual const char* ask_label_string();
    void SetTooltipText(const UString& text);
    void set_visibility(bool visible) { ChangeAppearance(&Appearance::isVisible, visible); }

    // For the dialog only, not for the on-screen copy.
    void set_dialog_visibility(bool visible) { ChangeAppearance(&Appearance::isInDialog, visible); }

    // The component's own setting, whatever its group says.
    bool ask_visibility() const { return m_appearance->isVisible; }

    // An insensitive component takes no input.
    void set_sensitivity(bool sensitive) { ChangeAppearance(&Appearance::isSensitive, sensitive); }
    bool ask_sensitivity() const { return m_appearance->isSensitive; }

    // The same with the groups that show it.
    bool IsShownByOwner() const;

    // Whether its owner waits for it when it is required: it and its groups are shown and sensitive.
    bool CountsAsStep() const;

    // Whether the user sees the component: it, its owners and its groups are shown.
    bool IsActive() const;

    // Whether the user can act on the component: it, its owners and its groups are shown and sensitive.
    bool CanTakeInput() const;

    // On groups, lists and selections; collapsed is not hidden.
    void set_group_expanded_state(bool expanded) { ChangeAppearance(&Appearance::isExpanded, expanded); }
    bool ask_group_expanded_state() const { return m_appearance->isExpanded; }

    // False: no frame of its own; the property "Group".
    void set_with_group(bool framed);

    // Of a selection or point, a SEL_scope_t.
    virtual void set_scope(int scope);

    // Shows or hides the on-screen handles as show says; flag has no effect.
    virtual void set_handle_visibility(bool flag, bool show);

    // Reaction; update, inherited, tells that a child had an event. It is never called on the component that had the
    // event.

    // Activated with the mouse in the graphics window, or pressed by code.
    virtual void OnMouseActivate();

    // Makes or redraws the preview.
    virtual void preview();

    // Preview of the body that a feature dialog makes.
    virtual void preview_body(Tag body);

    // Removes the preview: switch off, dialog incomplete, before a commit, on cancel.
    virtual void delete_preview();

    // Steps

    // The component's own declared status.
    virtual void SetStepStatus(UIFW_STEP_t status) { ChangeAppearance(&Appearance::step, status); }
    virtual UIFW_STEP_t AskStepStatus() const { return m_appearance->step; }

    // A step that counts also while it is insensitive, as the placement does, which only waits for other input.
    void SetIndispensable() { ChangeAppearance(&Appearance::isIndispensable, true); }

    // Base: required when the child's okay is false, satisfied when its declared status is not optional, else optional.
    virtual UIFW_STEP_t step_status(UICOMP* child);

    // Base: false while the own status is required (a selection, point or list counts as satisfied when it holds
    // something) or a child that counts as a step answers required.
    virtual bool okay();

    // Marks the selection whose pick finishes a one-click dialog. The dialog applies itself, since only it knows
    // whether the pick placed something.
    void SetAutoCommit(bool on) { ChangeAppearance(&Appearance::appliesDialog, on); }
    bool IsAutoCommit() const { return m_appearance->appliesDialog; }

    // The middle mouse button presses this button.
    void set_default_action();

    // Types

    // Entries of the types block; base: 0, no such block.
    virtual int ask_num_types();

    // Appends one entry for each type; answers start plus their number.
    virtual int ask_types(
        int start, std::vector<UICOMP*>& components, std::vector<UString>& names, std::vector<UString>& icons);

    // The user chose another type, which the builder holds already; update follows.
    virtual void type_changed(int type);

    // End of the dialog

    // Base: commits this component's builder. Does not apply embedded dialogs: their owners do. 0 is success; any other
    // answer keeps the dialog open. An error code takes back what was done and is shown unless the user was told; a
    // negative answer, such as that of a declined question, is silent.
    virtual int on_apply();

    // Base: on_apply; 0 closes.
    virtual int on_okay();

    // Writes what code has given the bound fields to the journal, which has only what the user entered; called on the
    // dialog before on_apply and on_okay.
    virtual void journal_ja();

    // Of the step of undo that an apply makes; base: the title.
    virtual const char* ask_undo_name();

    // Topic that the help button shows; base: none.
    virtual const char* ask_help_context();

    // Base: on_cancel of the children. The builder, not committed, goes with the tree.
    virtual KZUI_CB_RESPONSE on_cancel(bool flag);

    // Reset button, asked of the dialog: whether it shall open again as for the first time; base: true. One that has
    // reset itself answers false.
    virtual bool reset();

    // Who handles the reset button in place of the framework, as long as the tree lives.
    void set_reset_resetter(UI::FW::IResetter* resetter);

    // Whether the dialog opens because of a reset.
    bool IsInReset() const;

    // The dialog is the current one again after another command; base: tells the children.
    virtual void reactivate();

    // The host ends the dialog in an emergency, without a cancel; base: tells the children.
    virtual void on_panic();

    // Focus

    // The component gained or lost the focus.
    virtual void focus(bool gained);

    // Whether the focus is on the component or below it.
    bool ask_focus() const;

    // Takes the keyboard, or gives it up.
    void keyboard_focus(bool take);

    // A validator refused the field's entry; base: the field takes the keyboard back.
    virtual void on_hijack();

    // Told to all its owners, lowest first.
    virtual void focus_notify(OM::Object* object, bool gained);

    // Told to all owners of the field.
    virtual void keyboard_focus_notify(OM::Object* object, bool gained);

    // False: only parts of the component take the focus; base: true.
    virtual bool can_focus();

    // Base: false, text and number fields true.
    virtual bool can_keyboard_focus();

    // Keys

    struct Accelerator {
        std::string key;  // "b", "0"; an "&" in it is for the label only
        int kind;
    };

    // Asked once when the dialog opens.
    virtual std::vector<Accelerator> ask_accelerators();

    // The key without "&"; only shown, sensitive components hear it.
    virtual void on_accelerator(const char* name, int kind);

    struct HotKey {
        int key;
        int modifier;
    };

    // The same for keys that are no letters.
    virtual std::vector<HotKey> ask_hot_key();
    virtual void on_hot_key(int key, int modifier);

    // Context menu

    // Adds what the dialog itself shows in the graphics window, so that a menu can open on it; base: the children's.
    virtual void ask_popup_cand(std::vector<Tag>& candidates);

    // Upper bound of the items; base: 0, buttons, toggles and groups 1.
    virtual int ask_num_popup_items(GIT_popup_event_s* event);

    // Fills the records from the first free one; the answer is the number that counts.
    virtual int ask_popup_items(GIT_popup_event_s* event, DYN_POP_item_s** items);

    // Dialog memory

    // Adds the named properties with their values; called when the values are remembered.
    virtual void ask_properties(Property::List* list);

    // Takes one remembered or defined property; names compare without case. A class takes its own names and hands the
    // others to its base; an unknown one has no effect and leaves a note in the message log.
    virtual void set_property(const Property::Value* value);

    // Present value under the name, none when never set; for tests.
    std::optional<Property::Value> ask_property(const char* name);

    // Key of the remembered values; base: the class name.
    virtual const char* ask_memory_token();

    // Whether a child's value is remembered; base: unless "RetainValue" is false.
    virtual bool SaveChildMemory(UICOMP* child);

    // After the component and those below it got remembered values back.
    virtual void PostDialogMemory();

    // Remembers the present values under the token, as an apply does for the dialog; for rows, which their dialog
    // leaves out.
    void update_memory_properties();

    // Forgets what is remembered under the token.
    void reset_memory_properties();

    // On-screen side

    // The control also gets a copy for an on-screen dialog, with layout and looks of its own, once it has joined its
    // dialog. The copy shows the control's value, and what the user does to it happens to the control.
    void mark_scene_item() { m_details.Edit().Edit().isSceneItem = true; }
    UICOMP* AskSceneCopy() const { return static_cast<UICOMP*>(m_sceneCopy.Get()); }

    // On-screen dialog that shows the component, none without one.
    UI::FW::SceneDialog* AskSceneDialog() const;

    // A small on-screen dialog of controls, still closed; it lives as long as this component.
    UI::FW::SceneDialog* CreateSceneDialog(const std::vector<UICOMP*>& members);

    // Step model

    // Base: number of top-level groups.
    virtual int ask_num_dialog_items();

    // Fills them in display order.
    virtual void ask_dialog_items(MT_item_s* items);

    // Fixed on-screen items; base: 0.
    virtual int ask_num_static_gwif_items();

    virtual void ask_static_gwif_items(MT_item_s* items);

    // The dialog that shows them, none without such items.
    DLG_cb_data_s* ask_static_dialog();

    // Base: 0.
    virtual int ask_num_steps_items();

    virtual void ask_steps_items(MT_item_s* items);

    // Host side

    void cascade_destroy() override;

    // For rows and other components made while the dialog is open: dialog_post_constructor, once they have an owner.
    void join_dialog();

protected:
    // Takes the value of the bound builder property, without event and journal entry; when bound and on each refresh.
    virtual void show_bound_value(const Property::Value& value);

    // The same on the control and its on-screen copy.
    void show_value(const Property::Value& value);

    // The component itself, but for an on-screen copy the control of which it is one.
    UICOMP& ask_original();

    // Writes the control's value to the bound property; journalled when the user committed it. While an edited dialog
    // is being configured nothing is written.
    void write_bound_value(const Property::Value& value, bool byUser);

    // Keeps a setting that only a screen would show, for ask_property.
    void keep_property(const char* name, const Property::Value& value);

    // For set_property: keeps the value when it has one of the names.
    bool keep_if_named(const Property::Value& value, std::initializer_list<const char*> names);

    // Whether a required selection, point or list holds something, so that the dialog need not wait for it.
    virtual bool holds_input() { return false; }

    // From init of a control that shows a list of the builder: refresh_dialog runs once the whole tree is configured.
    void refresh_when_tree_stands();

private:
    friend class EventPass;
    friend class UI::FW::SceneDialog;
    friend class UIFW_dialog_states;
    friend class UIFW_dialog_tree;

    struct Appearance {
        bool isVisible = true;
        bool isInDialog = true;
        bool isSensitive = true;
        bool isExpanded = true;
        bool appliesDialog = false;
        bool isIndispensable = false;
        bool followsStates = false;
        UIFW_STEP_t step = UIFW_STEP_optional;
    };

    // Dialogs lay themselves out anew at each key, which seldom changes anything that undo would have to keep.
    template <class T> void ChangeAppearance(T Appearance::*trait, T value)
    {
        if (m_appearance.Get().*trait != value)
            m_appearance.Edit().*trait = value;
    }

    // What few components have.
    struct Details {
        UString cue, icon, label;
        Property::List properties;
        Tag sceneDialog = NULL_TAG;
        bool isSceneItem = false;
    };

    OM_MEMBER(Appearance, m_appearance);
    OM_MEMBER(UString, m_title);
    OM_MEMBER(OM::OnDemand<Details>, m_details);
    OM_MEMBER(BuilderProperty, m_property);
    OM_REFERENCE(OM::MethodicObject, m_component);
    OM_REFERENCE(UICOMP, m_group);
    OM_REFERENCE(JAX_BASE_BUILDER, m_builder);
    OM_CHILD(JAX_BASE_BUILDER, m_ownBuilder);
    OM_CHILD(OM::SubObject, m_sceneCopy);  // No part of the component tree
    OM_CHILD(OM::SubObject, m_types);      // In the tree once it is there
    OM_CHILDREN(OM::SubObject, m_sceneDialogs);

    void ChangeUse(bool inUse);
    bool IsShownItself() const;
    bool IsSensitiveItself() const;
    void CreateDialogTree(OM::MethodicObject* builder, bool editing);
    void CreateLateTree(OM::MethodicObject* builder);
    void MakeChildren(OM::MethodicObject* builder);
    void StartTypesBlock(JAX_BASE_BUILDER* builder);
    void StartOn(const BuilderProperty& property);
    void BindAgain(const BuilderProperty& property);
    void ShowBoundValue();
    void MakeSceneCopy();
    void Configure();
    void StartWithCustomerDefaults();

    std::unique_ptr<UIFW_dialog_layout> m_layout;

    bool m_deletesBuilder = true;

    // How far the component has come; undo does not take that back.
    bool m_hasTree = false;
    bool m_isConfigured = false;
    bool m_hasDefaults = false;
    bool m_hasJoinedDialog = false;
    bool m_isUpdating = false;
    bool m_isInUse = false;
};

}
