#pragma once

#include <initializer_list>
#include <string>
#include <vector>

#include "host/annotation/core/glue_builder.h"
#include "host/blocks/placement/edit_wrench.h"
#include "host/blocks/style/style_block.h"
#include "host/controls/buttons_and_labels.h"
#include "host/dialog/component.h"
#include "host/dialog/observers.h"
#include "host/math/points_and_matrices.h"

namespace Quor {
class ANNOT_annotation;
struct KZUI_selection_s;
}

namespace Quor::AnnotUI {

class UICompAssociatedObjects;
class UICompForeshorteningSymbol;
class UICompLeader;
class UICompOrigin;
class UICompOriginSelection;
class UICompTextWithSymbols;

// The top component of every annotation dialog: binds the builder, its blocks and one live annotation, which is a
// preview while the dialog creates and the edited annotation otherwise.
//
// Dialogs take part in a reaction by overriding its chain. In the update chains the most derived class reacts first, in
// the placement chains last.
class UICompGlue : public UICOMP,
                   public UIFWHelper::IKeystrokeObserver,
                   public UI::FW::IGestureObserver,
                   public IEditWrenchUtil,
                   public IEditWrenchService,
                   public IViewDependencyConfig {
    OM_CLASS(UICompGlue, UICOMP)
public:
    void* GetInterfaceByName(const char* interfaceName) override;
    void* GetInterfaceByTypeInfo(const std::type_info& type) override;

    // Set-up and end of the dialog

    void init(OM::MethodicObject* object) override;
    void set_default_configuration() override;
    void set_data_from_customer_default(PART_units units) override;
    void dialog_post_constructor(DLG_cb_data_s* data) override;
    void PostDuplicate() override;
    void cascade_destroy() override;

    // True when the dialog edits an existing object.
    bool IsInEditMode() const { return ask_component() != nullptr; }

    // Reaction, apply and cancel

    OM::UpdateResult update() override;
    void preview() override;
    int on_apply() override;
    KZUI_CB_RESPONSE on_cancel(bool flag) override;
    UIFW_STEP_t step_status(UICOMP* child) override;

    // What the user may do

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

    // The blocks of the dialog; none when it has no such block.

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

    // The live annotation

    Tag GetAnnotationObject() const { return m_annotationObject; }

    // Stores the live annotation and tells the blocks.
    void SetAnnotationObject(Tag annotation);

    // Pushes the builder's values into the live annotation.
    void UpdateAnnotation();

    // Lets the blocks follow the updated annotation.
    virtual void PostUpdateAnnotation();

    // Deletes the preview annotation.
    virtual void DeleteAnnotationObject();

    // Deletes and makes it again, for example as another class.
    void RecreatePreviewObject();

    // As the origin block knows it.
    virtual Tag GetPreviewObject() const;

    // Edit-wrench mode: the on-screen controls of the style act on the preview while the user still places it.

    bool GetEditMode() const { return m_editMode; }
    virtual void SetEpicEditMode(bool on);
    void ExitEditMode();
    void RegisterEditWrenchClient(UICOMP_button* button) override { m_editWrenchButtons.Append(button); }
    void SetMB2FocusOnEditWrench() override;

    // On-screen controls

    // Refreshes those of the style.
    virtual void UpdateOnScreenControls();
    void SetAllowOnScreenControls(bool allow);

    // The small dialog beside the resting cursor.
    UI::FW::SceneDialog* GetAgileSceneDialog() const;
    void SetAllowAgileSceneDialog(bool allow);

    // The selection at whose cursor it appears.
    void SetAgileSceneDialogSelection(UICOMP* selection);

    void UpdateFromAutoPlacement();

protected:
    // Hooks of the preview

    virtual bool CanUpdateAnnotation() { return GetAnnotationObject() != NULL_TAG; }
    virtual bool CanCreatePreviewObject();
    virtual Tag CreatePreviewObject(const Annot::GlueBuilderData& data);
    virtual void PostCreatePreviewObject(ANNOT_annotation* annotation);
    virtual void PostSetAnnotationObject(Tag annotation);

    // What a failed creation means: an error that is neither reported nor carried on passes to the caller.
    struct PreviewFailure {
        bool carryOn = false;
        bool report = false;
        Tag preview = NULL_TAG;
    };
    virtual PreviewFailure OnCreatePreviewObjectFailed(int code);

    // Hooks of the placement

    struct Validation {
        int code = 0;  // 0 is valid
        bool showError = true;
    };
    virtual Validation PrePlacementValidation(bool isAutoPlacement);
    virtual bool CanDoAutoPlacement();
    virtual bool CanAutoCommitHWOnPlacement() { return !m_assocObjectsInitiallyRequired; }
    virtual void OriginChanged(const Math::Point3& origin);

    // Chains of the reactions

    virtual void CascadeUpdateFromOrigin();
    virtual void CascadeUpdateFromLeader();
    virtual void CascadePreProcessAutoPlacement() {}
    virtual void CascadePreProcessFinalOriginPlacement() {}
    virtual void CascadeProcessFinalOriginPlacement();

    // Hooks of the sensitivities

    virtual void ManageChildSensitivities();
    virtual bool AskSensitivityForRetainedState(Tag annotation);
    virtual void GetSensitiveComponentsDuringRetainedState(std::vector<UICOMP*>& components);

    // Hooks of the on-screen side

    virtual Math::Point3 GetAgileSceneDialogLocation();
    virtual void SetAgileSceneDialogVisibility(bool show);
    virtual void ProcessStopMotionDuringSelection(KZUI_selection_s* selection);
    virtual void GetStyleSceneDialogComponents(
        UICompStyle::OnScreenControlType type, int index, std::vector<UICOMP*>& components, std::vector<bool>& flags);

    // Lets a double click on another annotation start to edit it.
    virtual void RegisterDoubleClickEditMethod();

    // Hooks of the associated objects

    // Objects to associate, inferred from the ends of the leaders.
    virtual std::vector<Tag> GetValidAssociatedObjectsFromTerminators();
    virtual bool AskInferredAssociatedObject(Tag object, Tag& inferred);

    // Services for dialogs

    Annot::GlueBuilder* GetGlueBuilder() const { return OM::Cast<Annot::GlueBuilder>(ask_builder()); }
    Annot::StyleBuilder* GetStyleBuilder() const;

    // True when the child had an event, which is then passed on for the owners above.
    bool HasChanged(UICOMP* child) const;
    template <class T> bool HasChanged() const { return HasChanged(FindComponent<T>(this)); }

    void RefreshStyleSceneDialogComponents(UICompStyle::OnScreenControlType type, int index);
    bool IsParallelToScreen() const;
    void ManageConfigurationForVisualEffects();
    void UpdateStyleLeaderData();
    void UpdateBoundingBox();
    void SetPerformApplyFlag(bool performsApply) { m_performApplyFlag = performsApply; }

private:
    void implement_init(OM::MethodicObject* object);
    void implement_destroy();
    void implement_filter(UIFW_git_client* client, Tag object, bool* accept);

    // Developers' lines under the flag of this class.
    static void Trace(std::initializer_list<std::string> lines);
    static void TraceUpdate(const char* source, const char* change);

    void LinkBlocks();
    void CreateFirstPreview();
    void ConfigureAssociatedObjects();
    void HideBlockUnlessInUse(UICOMP* block, bool inUse);
    void ShowRetainedMessage(const char* ending) const;
    bool IsRetainedAndLocked() const;

    Tag CreatePreviewObjectProtected();
    void PushBuilderIntoAnnotation();
    void SeedOriginFromPick();
    void SwitchEditModeByButtons();
    void CreateAnnotation();
    void ValidatePlacement();
    void PlaceAutomatically();
    void JournalStyleForStack(double angle);

    void ImplementUpdateFromOrigin();
    void ImplementUpdateFromLeader();
    void ImplementProcessFinalOriginPlacement();
    void ProcessPlacement();
    void TakeOverFromStack();
    void ApplyAfterPlacement();
    void UpdateFromDisplayStyle();
    void ConfigureLeaderForScreen(UICompLeader& leader, bool isParallel, bool isFixed);
    void UpdateStyleFromLeader();
    void ConfigurePressDrag();
    void PassLeaderToOrigin();
    void InferAssociatedObjects(bool adds, bool removes);

    void SetEpicEditModeToggleValue(bool on);
    void SetEpicEditModeToggleVisibility(bool visible);
    void PrepareSceneDialogForEditMode(bool on);
    void SwitchPlacement(bool on);
    void AdjustAgileSceneLocation();
    bool IsCursorNearSceneDialog(const UIFW_git& git) const;
    void HideAgileSceneDialog();
    static void StopMotionCb(KZUI_selection_s* selection);

    std::vector<UICOMP*> GetBlocksWithMenuItems(const GIT_popup_event_s& event) const;

    void UpdateChildSensitivitiesForRetainedState();
    void LockChildrenForRetainedState();
    void UnlockChildrenAfterRetainedState();
    void ManageOriginAndLeaderSensitivities();
    void ManageStackedLeaderSensitivity();

    OM_TAG(m_annotationObject);
    OM_MEMBER(bool, m_autoApplyOnEdit) = true;
    OM_MEMBER(bool, m_assocObjectsInitiallyRequired) = false;

    // Children that this class has made insensitive, and only those.
    OM_REFERENCES(UICOMP, m_insensitiveItemsFromRetain);
    OM_REFERENCES(UICOMP, m_insensitiveItemsFromStacking);

    OM_CHILD(UICOMP_button, m_epicEditModeButton);
    OM_MEMBER(bool, m_editMode) = false;
    OM_UNLOGGED_MEMBER(bool, m_pmiContextSelectionScopePushed) = false;

    // The dialog places and applies with one pick.
    OM_MEMBER(bool, m_isReallyAutoCommit) = false;

    OM_MEMBER(bool, m_allowAgileSceneDialog) = true;
    OM_CHILDREN(UICOMP_button, m_editWrenchButtons);
    OM_MEMBER(bool, m_processingAnnotationPlacement) = false;

    // Whether a final placement applies the dialog or only reports a changed value.
    OM_MEMBER(bool, m_performApplyFlag) = true;

    OM_MEMBER(void*, m_preClassConversionCbId) = nullptr;
    OM_MEMBER(void*, m_postClassConversionCbId) = nullptr;
};

}
