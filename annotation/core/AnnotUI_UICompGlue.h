#pragma once

#include <initializer_list>
#include <vector>

#include "common/mixed_in_interfaces.h"
#include "host/annotation/core/glue_builder.h"
#include "host/blocks/placement/edit_wrench.h"
#include "host/blocks/style/style_block.h"
#include "host/controls/buttons_and_labels.h"
#include "host/dialog/component.h"
#include "host/dialog/observers.h"
#include "host/math/points_and_matrices.h"
#include "host/system/errors.h"

namespace Quor {
class ANNOT_annotation;
class UICOMP_widget;
struct KZUI_selection_s;
}

namespace Quor::AnnotUI {

class UICompAssociatedObjects;
class UICompForeshorteningSymbol;
class UICompLeader;
class UICompOrigin;
class UICompTextWithSymbols;

// The top component of every annotation dialog: keeps one live annotation in step with the builder. While the dialog
// creates, that is a preview, which an apply keeps and a cancel deletes; otherwise it is the edited annotation.
//
// A dialog derives from this class and declares its blocks as children; they are found by their class, and each of them
// may be missing. Its init calls the one of this class first, then makes the builder and the tree. Where it differs
// from other dialogs, it overrides a protected operation.
class UICompGlue
    : public Mixing<UICOMP, UI::FW::IGestureObserver, IEditWrenchUtil, IEditWrenchService, IViewDependencyConfig>,
      public UIFWHelper::IKeystrokeObserver {
    OM_CLASS(UICompGlue, UICOMP)
public:
    // Life of the dialog

    void init(OM::MethodicObject* object) override;
    void set_default_configuration() override;
    void set_data_from_customer_default(PART_units units) override;
    void dialog_post_constructor(DLG_cb_data_s* data) override;
    void PostDuplicate() override;
    OM::UpdateResult update() override;
    void preview() override;
    int on_apply() override;
    KZUI_CB_RESPONSE on_cancel(bool flag) override;
    void set_in_use(bool inUse) override;

    // True when the dialog edits an existing object.
    virtual bool IsInEditMode() const { return ask_component() != nullptr; }

    // What the user may do in it

    UIFW_STEP_t step_status(UICOMP* child) override;
    void filter(UIFW_git_client* client, Tag object, bool* accept) override;
    int ask_num_popup_items(GIT_popup_event_s* event) override;
    int ask_popup_items(GIT_popup_event_s* event, DYN_POP_item_s** items) override;
    bool can_focus() override { return false; }
    UIFW_observer_owner* ask_default_focus() override;
    void focus_notify(OM::Object* object, bool gained) override;
    int ask_num_static_gwif_items() override { return 0; }
    bool SaveChildMemory(UICOMP* child) override;
    void OnKeystroke(UICOMP* component) override;
    void OnGesture(UIFW_git* git, UIFW_git_client* client, KZUI_SELECTION_GESTURE gesture) override;

    // Its blocks, none where it has no such block

    UICompOrigin* GetOrigin() const;
    UICompLeader* GetLeader() const;
    UICompStyle* GetStyle() const;
    UICompForeshorteningSymbol* GetForeshorteningSymbol() const;
    UICompAssociatedObjects* GetAssociatedObjects() const;

    // Only inside a text block with edit controls.
    UICompTextWithSymbols* GetTextWithSymbols() const;

    // The first direct child of the class or a class below it.
    static UICOMP* FindComponentOfClass(const UICOMP* parentComponent, int classId);
    template <class T> static T* FindComponent(const UICOMP* parentComponent)
    {
        return static_cast<T*>(FindComponentOfClass(parentComponent, T::ThisClassId));
    }

    // The live annotation, none while there is too little input for a preview

    Tag GetAnnotationObject() const { return m_annotationObject; }
    ANNOT_annotation* GetAnnotation() const;

    // The same as the origin block places it; none without an origin block.
    virtual Tag GetPreviewObject() const;

    // Pushes the builder's values into it.
    void UpdateAnnotation();

    // The location step follows "Place Automatically".
    void UpdateFromAutoPlacement();

    // Edit-wrench mode: the user changes the style on the screen before he places the annotation

    // Whether that mode is on. Whether the dialog edits an existing object, IsInEditMode says.
    bool GetEditMode() const { return m_editMode; }
    void RegisterEditWrenchClient(UICOMP_button* button) override { m_editWrenchButtons.Append(button); }
    void SetMB2FocusOnEditWrench() override;

    // The small dialog with the style and an edit-wrench button, none without a style block.
    UI::FW::SceneDialog* GetAgileSceneDialog() const;
    bool GetAgileSceneDialogVisibility() const;
    bool GetAllowAgileSceneDialog() const { return m_allowAgileSceneDialog; }
    void SetAllowAgileSceneDialog(bool allow);

    // It appears when the cursor rests in this selection.
    void SetAgileSceneDialogSelection(UICOMP* selection);

protected:
    // A double click on another annotation edits that one. Only for a dialog that edits.
    virtual void RegisterDoubleClickEditMethod();

    // A placement applies in the middle of an update; the dialog lives on until the user's action has ended.
    bool IsApplied() const;

    // The live annotation

    // Whether there may be a preview yet; if so, makes it, or none while input is missing.
    virtual bool CanCreatePreviewObject();
    virtual Tag CreatePreviewObject(const Annot::GlueBuilderData& data);
    virtual void PostCreatePreviewObject(ANNOT_annotation* annotation);

    // The same from the builder's present values, which are validated first.
    virtual Tag CreatePreviewObjectProtected();

    // What a failed creation means. An error that is not carried on passes to the caller.
    struct PreviewFailure {
        bool carryOn = false;
        bool report = false;
        Tag preview = NULL_TAG;
    };
    virtual PreviewFailure OnCreatePreviewObjectFailed(int code);

    // Makes the preview again, for example as another class. Neither touches an annotation that is the user's already.
    void RecreatePreviewObject();
    virtual void DeleteAnnotationObject();

    // Stores the live annotation and tells the blocks.
    virtual void SetAnnotationObject(Tag annotation);
    virtual void PostSetAnnotationObject(Tag annotation);

    virtual bool CanUpdateAnnotation() { return GetAnnotationObject() != NULL_TAG; }

    // Lets the blocks follow the updated annotation.
    virtual void PostUpdateAnnotation();

    // Where the dialog of a symbol shows the angle of its text, which a flag or a stack may lend it.
    virtual UICOMP_widget* GetAngleField() const { return nullptr; }

    // Tell the command where it is on the screen, and the plane block what lies on its plane.
    void UpdateBoundingBox();
    void UpdatePlanePreview();

    // Its placement

    // Whether the annotation can be placed as it is; asked after each change.
    struct Validation {
        int code = 0;  // 0 is valid
        bool showError = true;
    };
    virtual Validation PrePlacementValidation(bool isAutoPlacement);

    // With this code, as with that of an illegal driving value, a refused annotation also stands still after its small
    // dialog has gone.
    enum Refusal { identicalSketchDimension = Error::Code<1720012, "An identical sketch dimension exists."> };

    virtual bool CanDoAutoPlacement();

    // Whether one pick places and applies.
    bool IsReallyAutoCommit() const { return m_isReallyAutoCommit; }
    void SetIsReallyAutoCommit(bool on) { m_isReallyAutoCommit = on; }

    // Whether a placement applies the dialog although its options don't say so.
    virtual bool CanAutoCommitHWOnPlacement() { return !m_assocObjectsInitiallyRequired; }

    // Whether a placement that completes the dialog applies it, or only counts as a changed value.
    void SetPerformApplyFlag(bool performsApply) { m_performApplyFlag = performsApply; }

    // Kept for the host: false once an edit has changed more than the annotation's place and style.
    bool GetAutoApplyOnEdit() const { return m_autoApplyOnEdit; }
    void SetAutoApplyOnEdit(bool on) { m_autoApplyOnEdit = on; }

    // On each motion of the annotation.
    virtual void OriginChanged(const Math::Point3& origin);

    // Reactions. An override does its own step before that of the base in an update, and after it in a placement.

    virtual void CascadeUpdateFromOrigin();
    virtual void CascadeUpdateFromLeader();
    virtual void CascadePreProcessAutoPlacement() {}
    virtual void CascadePreProcessFinalOriginPlacement() {}
    virtual void CascadeProcessFinalOriginPlacement();

    // Runs all steps of that reaction, also for a dialog that has changed its origin block itself.
    void UpdateFromOrigin() { CascadeUpdateFromOrigin(); }

    void UpdateFromDisplayStyle();

    // Hand the leaders to the style block: with what has changed in them, or as they are.
    void UpdateStyleFromLeader();
    void UpdateStyleLeaderData();

    // For a child that a dialog may lack. The framework learns that its event was noticed.
    using UICOMP::HasChanged;
    bool HasChanged(UICOMP* child) const;
    template <class T> bool HasChanged() const { return HasChanged(FindComponent<T>(this)); }

    // Which blocks can be used, brought up to date after each change of the annotation.
    virtual void ManageChildSensitivities();

    // False for a retained annotation, which lost an attachment. Until it is mended, only the blocks below can be used.
    virtual bool AskSensitivityForRetainedState(Tag annotation);
    virtual std::vector<UICOMP*> GetSensitiveComponentsDuringRetainedState() const;
    void UpdateChildSensitivitiesForRetainedState();

    // For a menu in another order: the items of a block, none when it is missing or not shown.
    static int GetNumPopupItemsForComponent(UICOMP* component, GIT_popup_event_s* event);
    static int GetPopupItemsForComponent(UICOMP* component, GIT_popup_event_s* event, DYN_POP_item_s** items);

    // Controls on the screen

    virtual void SetEpicEditMode(bool on);
    void ExitEditMode();
    void SetEpicEditModeToggleValue(bool on);
    void SetEpicEditModeToggleVisibility(bool visible);

    // Whether the user has just pressed one of the edit-wrench buttons.
    bool IsEditModeToggleChanged() const;

    void SetAllowOnScreenControls(bool allow);
    virtual void UpdateOnScreenControls();

    // The small dialog appears when the cursor rests, beside a place on the screen: that of the cursor.
    virtual void ProcessStopMotionDuringSelection(const KZUI_selection_s* selection);
    virtual void SetAgileSceneDialogVisibility(bool show);
    virtual Math::Point3 GetAgileSceneDialogLocation() const;
    void AdjustAgileSceneLocation();

    // One for each dialog on the screen.
    std::vector<UICOMP_button*> GetEditWrenchButtons() const;

    // Adds the controls of one of the style's dialogs on the screen, in their order. The flags have no effect.
    virtual void GetStyleSceneDialogComponents(
        UICompStyle::OnScreenControlType type, int index, std::vector<UICOMP*>& components, std::vector<bool>& flags);
    void RefreshStyleSceneDialogComponents(UICompStyle::OnScreenControlType type, int index);

    // Leaders and placement of an annotation that may face the screen.
    void ManageConfigurationForVisualEffects();

    // What the leaders point at, as far as it can be associated.
    virtual std::vector<Tag> GetValidAssociatedObjectsFromTerminators();

    // The object to associate for one at which a leader points; false for none.
    virtual bool AskInferredAssociatedObject(Tag object, Tag& inferred);

    // None before init has set the builder.
    Annot::GlueBuilder* GetGlueBuilder() const { return OM::Cast<Annot::GlueBuilder>(ask_builder()); }

private:
    // Opening and closing

    void LinkBlocks();
    static void OriginChangedCb(const Math::Point3& point, void* dialog);
    void CreateFirstPreview();
    void StartBlocks();
    void StartOnScreenControls();
    void ConfigureAssociatedObjects();
    void ConfigureLeader();

    // The live annotation

    void BringAnnotationUpToDate();
    void CreateAnnotation();
    void SeedOriginFromPick();
    void PushBuilderIntoAnnotation();
    bool IsRetained() const;
    bool IsRetainedAndLocked() const;

    // Placement

    // Whether the annotation may be placed now; the user is told what is in the way.
    bool AllowValidPlacement();
    void AllowPlacement(bool allow);
    void PlaceAutomatically();
    void ProcessPlacement();
    void TakeObjectsOfStack();
    void ApplyAfterPlacement();

    // Leaders

    void PassLeaderToOrigin();
    void ConfigurePressDrag();
    bool InfersAssociatedObjects() const;
    void AddInferredObjects();
    void RemoveObjectsNoLongerInferred();

    // Style

    Annot::StyleBuilder* GetStyleBuilder() const;
    bool IsParallelToScreen() const;
    void ConfigureLeaderForScreen(UICompLeader& leader, bool isParallel, bool isFixed);

    // Edit-wrench mode

    void SwitchEditModeByButtons();
    UICOMP_button* FindAgileEditWrench() const;
    void PrepareSceneDialogForEditMode(bool on);
    void SwitchPlacement(bool on);

    // The small dialog

    static void StopMotionCb(KZUI_selection_s* selection);
    void OpenAgileSceneDialog(UI::FW::SceneDialog& dialog);
    void HideAgileSceneDialog();
    void ResumePlacement();
    bool IsCursorNearSceneDialog(const UIFW_git& git) const;

    // Sensitive blocks, menus

    void LockChildrenForRetainedState();
    void UnlockChildrenAfterRetainedState();
    void ManageOriginAndLeaderSensitivities();
    void ManageStackedLeaderSensitivity();
    bool IsMenuOfAnnotation(const GIT_popup_event_s& event) const;
    UICompForeshorteningSymbol* FindForeshorteningForMenu(const GIT_popup_event_s& event) const;
    std::vector<UICOMP*> GetBlocksWithMenuItems() const;

    void ListenToConversions();

    // Developers' lines under the flag of this class.
    static void Trace(std::initializer_list<const char*> lines);
    static void TraceUpdate(const char* source, const char* change);

    OM_TAG(m_annotationObject);
    OM_MEMBER(bool, m_autoApplyOnEdit) = true;
    OM_MEMBER(bool, m_assocObjectsInitiallyRequired) = false;

    // Children that this class has made insensitive, and only those.
    OM_REFERENCES(UICOMP, m_insensitiveItemsFromRetain);
    OM_REFERENCES(UICOMP, m_insensitiveItemsFromStacking);

    OM_CHILD(UICOMP_button, m_epicEditModeButton);
    OM_MEMBER(bool, m_editMode) = false;
    OM_UNLOGGED_MEMBER(bool, m_pmiContextSelectionScopePushed) = false;
    OM_MEMBER(bool, m_isReallyAutoCommit) = false;
    OM_MEMBER(bool, m_allowAgileSceneDialog) = true;
    OM_CHILDREN(UICOMP_button, m_editWrenchButtons);
    OM_MEMBER(bool, m_processingAnnotationPlacement) = false;
    OM_MEMBER(bool, m_performApplyFlag) = true;
    OM_UNLOGGED_MEMBER(void*, m_preClassConversionCbId) = nullptr;
    OM_UNLOGGED_MEMBER(void*, m_postClassConversionCbId) = nullptr;
};

}
