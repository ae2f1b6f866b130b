#pragma once

#include <functional>
#include <memory>
#include <string>
#include <vector>

#include "host/dialog/dialog_memory.h"
#include "host/dialog/dialog_tree.h"
#include "host/math/points_and_matrices.h"
#include "host/selection/type_filters.h"

namespace Quor {

class JAX_BASE_BUILDER;
class UIFW_options;
class UIFW_preview_block;

// How the window of a dialog stands on the screen.
struct MT_attributes_s {
    int code = 0;  // Tells the window from others
    bool blocksOthers = true;
    int mode = 0;
    bool keepsOpen = false;
    int placement = 0;
    DLG_cb_data_s* parent = nullptr;  // The window to which it belongs
};

inline void MT_init_attributes(MT_attributes_s* attributes, int code) { *attributes = { .code = code }; }

// One open dialog: opens its tree, applies or cancels it, and holds what belongs to the dialog as a whole.
class UIFW_command : public OM::Object {
    OM_CLASS(UIFW_command, OM::Object)
public:
    // Its top component; another one after an apply.
    UICOMP* AskDialog() const { return Tree().dialog; }

    // False until the opening is complete.
    bool IsSetUp() const { return Tree().stage == UIFW_dialog_tree::Stage::open; }

    // From a successful apply until the running action has ended and the tree goes.
    bool IsApplied() const { return m_ending == Ending::freshTree || m_ending == Ending::kept; }

    // While true a leader row cannot take the focus; false unless a handle is dragged.
    bool IsInteractionActive() const { return m_isInteractionActive; }
    void SetInteractionActive(bool active) { m_isInteractionActive = active; }

    // The step with which the user places what the dialog makes, none in most dialogs.
    void SetPlacementStep(const UICOMP* step);
    UICOMP* AskPlacementStep() const;

    // What the fresh tree after an apply gets as its initialization data; that of the launch may be gone by then.
    void KeepInitializationData(std::shared_ptr<void> data) { m_keptInitializationData = std::move(data); }

    // Screen box of the preview.
    void SetPreviewBBox(const Math::Point3& corner1, const Math::Point3& corner2);
    const std::vector<Math::Point3>& AskPreviewBBox() const { return m_previewBox; }

    // An on-screen dialog is in use.
    void SetSceneDialogShown(bool shown) { Tree().isSceneDialogShown = shown; }
    bool IsSceneDialogShown() const { return Tree().isSceneDialogShown; }

    // The dialog changed the edited object past its builder.
    void SetChanged(bool changed) { Tree().isChanged = changed; }
    bool IsChanged() const { return Tree().isChanged; }

    // Of a sub-dialog: the builder of the dialog that launched it, when that gave it.
    JAX_BASE_BUILDER* AskParentBuilder() const;

    // Host side

    enum class Kind {
        plain,
        modal,       // Its launcher waits for it
        persistent,  // Stays open beside others, outside undo
    };

    struct Launch {
        OM::MethodicObject* object = nullptr;
        void* initializationData = nullptr;
        JAX_BASE_BUILDER* parentBuilder = nullptr;
        Kind kind = Kind::plain;
        MT_attributes_s attributes {};
    };

    // Starts a dialog by class name. An exception of its init leaves nothing behind and passes on.
    static UIFW_command* Open(const char* className, const Launch& launch);

    bool IsModal() const { return m_kind == Kind::modal; }
    bool IsPersistentCommand() const { return m_kind == Kind::persistent; }

    // It was opened on the part, on a component that the part shows, or on an object of the part.
    bool WorksIn(Tag part) const;

    const MT_attributes_s& AskAttributes() const { return m_attributes; }

    // After the dialog has closed: a UIFW_RESULT_t, or what it ended itself with.
    int AskResult() const { return m_result; }

    // What the user's buttons do; false when the dialog refused. Closing, and replacing the tree by a fresh one, wait
    // until the running action has ended.
    bool Apply();
    bool Okay();
    void Cancel();
    void PressReset();

    // From code: closes without apply or cancel, and keeps what the dialog wrote.
    void EndWith(int result);

    // Opens the dialog again, and leaves nothing of what the tree has done to the model.
    void Rebuild();

    // The same as for the first time: what the dialog remembers is forgotten.
    void Reset();

    // The host's emergency exit.
    void Panic();

    // From code; the dialog may still wait for input.
    bool ApplyAsItIs();

    // Takes back the user's last action; the dialog is left when there is none. An apply, a reset and another type are
    // actions like the others.
    void Undo();

    // Around each action of the user, which is one step of undo, alone or together with what was before.
    int StartAction();
    void EndAction(int action, bool joinsFormer);

    // The last one, 0 without one.
    int AskLastAction() const { return m_actions.empty() ? 0 : m_actions.back().mark; }

    // Part and dialog become what they were before an action. False when it has got too far for that: it has applied or
    // ended the dialog.
    bool TakeBackAction(int action);

    void SetResetter(UI::FW::IResetter* resetter) { Tree().resetter = resetter; }
    bool IsInReset() const { return m_isInReset; }

    DLG_cb_data_s* AskCallbackData() { return &m_callbackData; }

    bool IsEditing() const;
    void SetEditing(bool isEditing);

    OM::MethodicObject* AskEditObject() const { return Tree().editObject; }
    void SetEditObject(OM::MethodicObject* object) { Tree().editObject = object; }
    void SetEditedObjectReplaced(bool replaced) { Tree().isEditObjectReplaced = replaced; }

    // View in which the handles of the dialog live.
    Tag AskView() const { return Tree().view; }
    void SetView(Tag view) { Tree().view = view; }

    UIFW_options* AskOptions() const { return Tree().options; }

    // Made when somebody first asks.
    UIFW_preview_block* AskPreviewBlock();
    UIFW_dialog_states& AskStates();

    // After a change, when the user has switched it on.
    void ShowPreview();

    // Last set-up of components that have found their place in the tree.
    void Join(UICOMP& component) { Tree().Join(component); }
    bool IsJoinable() const { return Tree().stage != UIFW_dialog_tree::Stage::building; }

    // The component that a middle click presses.
    UICOMP* AskDefaultAction() const { return Tree().defaultAction; }
    void SetDefaultAction(UICOMP* component) { Tree().defaultAction = component; }

    bool PressKey(const std::string& key, int kind) { return Tree().PressKey(key, kind); }
    bool PressHotKey(int key, int modifier) { return Tree().PressHotKey(key, modifier); }

    void cascade_destroy() override;

private:
    enum class Ending { none, freshTree, rebuilt, kept, takenBack };

    struct Action {
        int mark;
        Tag formerFocus;
        std::size_t formerEntries;  // Of the journal
    };

    // The one that the user works with.
    UIFW_dialog_tree& Tree() const { return *m_trees.back(); }

    void SetOpeningMark();
    void OpenTree(OM::MethodicObject* object, bool isFresh);
    void MakeDialog(OM::MethodicObject* object, bool isFresh);
    void StartTree();
    void PutTreeAside();
    void ForgetTreesBut(std::size_t lastOnes);
    void LeaveByUndo();

    bool IsComplete();
    bool Commit(int (UICOMP::*hook)(), Ending ending);
    bool RunHook(int (UICOMP::*hook)());
    void ForgetActions(int last);
    void ForgetLostActions();
    void GoBackBefore(std::size_t action);
    void KeepChanges();
    void EndLater(Ending ending);
    void End();
    void ReplaceTree();
    void OpenAgain();
    void RevertToOpening();
    OM::MethodicObject* AskNextObject() const;
    void Close(bool keepsChanges);

    DLG_cb_data_s m_callbackData { this };
    int m_dialogClass = 0;
    void* m_initializationData = nullptr;
    std::shared_ptr<void> m_keptInitializationData;
    Tag m_parentBuilder = NULL_TAG;
    Kind m_kind = Kind::plain;
    std::vector<Tag> m_parts;
    MT_attributes_s m_attributes;
    int m_result = 0;
    bool m_isLeftByUndo = false;
    Ending m_ending = Ending::none;
    std::vector<UIFW_dialog_tree*> m_trees;  // Those that an undo can bring back, and the present one
    std::vector<Action> m_actions;
    int m_stepBeforeTrees = 0;  // The mark of the last apply before them, 0 without one
    bool m_isInReset = false;
    bool m_isInteractionActive = false;
    std::vector<Math::Point3> m_previewBox;

    OM::OwnedField<UIFW_preview_block> m_previewBlock { this };
    OM::ReferenceField<OM::MethodicObject> m_inputObject { this };
};

// Options of one dialog.
class UIFW_options : public OM::Object {
    OM_CLASS(UIFW_options, OM::Object)
public:
    // All false at first; those without a comment are only stored.
    enum Flag {
        // Placing the annotation applies the dialog; what UICompGlue::CanDoAutoPlacement reads.
        commitOnPlacement,

        editMode,            // Set by the framework: the dialog edits an existing object
        keepsRowLeaderType,  // The leader block does not take the selected row's type as default
        nextStep,            // The selection goes on to the next step after a mouse activation
        annotationDialog,    // On at the start of every annotation dialog
        createsObject,       // On when creating
        keepsLayout,         // Cleared before each change of width or layout
        textEditor,
        attributeEditor,
        toolDialog,
        playback,              // A journal is played back
        resetsCursorLocation,  // An opened boundary block puts its cursor location to (0, 0, 0)
        hasDefinedSets,        // Told by the boundary block
        hatchUpdatesView,
        weldConfigured,
        freeAxis,
        editsMasterSymbol,
        hidesApply,  // OK and Cancel only: Apply is refused; the property "HideApply"
        actsAtOnce,  // The dialog has nothing to apply: what it did stays when it is closed
    };

    bool Is(Flag flag) const { return m_flags >> flag & 1; }
    void Set(Flag flag, bool on) { m_flags = on ? m_flags | 1u << flag : m_flags & ~(1u << flag); }

    // In characters, 0 automatic; also the property "DialogWidth".
    int AskDialogWidth() const { return m_dialogWidth; }
    void SetDialogWidth(int width) { m_dialogWidth = width; }

    // What only a screen would show.
    void SetDialogHeight(int) {}

    // What a double click in the open dialog may start to edit: types (may be empty), command, test.
    struct EditObjectList {
        SEL::FilterList objects;
        void (*launcher)(Tag object) = nullptr;
        std::function<bool(KZUI_selection_s*, Tag)> accepts;
    };
    void SetEditObjectList(EditObjectList list) { m_editObjectList = std::move(list); }
    const EditObjectList& AskEditObjectList() const { return m_editObjectList; }

private:
    EditObjectList m_editObjectList;
    OM::Field<unsigned int> m_flags { this };
    OM::Field<int> m_dialogWidth { this };
};

}
