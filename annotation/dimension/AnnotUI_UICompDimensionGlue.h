#pragma once

#include <array>
#include <map>
#include <optional>
#include <vector>

#include "annotation/core/AnnotUI_UICompGlue.h"
#include "annotation/origin/AnnotUI_IMoveOriginOverlay.h"
#include "annotation/plane/AnnotUI_UICompPlane.h"
#include "common/mixed_in_interfaces.h"
#include "host/annotation/core/annotation_services.h"
#include "host/annotation/dimension/dimension_builder.h"
#include "host/annotation/dimension/dimension_object.h"
#include "host/blocks/dimension/snap_sorter.h"
#include "host/controls/group.h"
#include "host/controls/selection.h"
#include "host/dialog/context_menu.h"
#include "host/interfaces/builder_collections.h"
#include "host/system/localisation.h"

namespace Quor {
class UICOMP_enum;
class UICOMP_toggle;
}

namespace Quor::JA {
struct SelectObject;
}

namespace Quor::AnnotUI {

class UICompAppendedText;
class UICompAssociatedObjectsSets;
class UICompDimensionMeasurement;
class UICompDimensionSet;
class UICompDrivingValue;

// What all dimension dialogs share: turns the picks of one to three reference selections into the associativities of a
// dimension, infers its class from them and from the cursor, and keeps the dialog's other blocks in step.
//
// Each kind of dimension has a base on this class, which declares the selections and blocks, and a leaf each for
// drawings and PMI, which makes the builder. References count from 0, the associativities of a dimension from 1.
class UICompDimensionGlue : public Mixing<UICompGlue, IMoveOriginOverlay, ISnapSorter> {
    OM_CLASS(UICompDimensionGlue, UICompGlue)
public:
    // Life of the dialog

    // The pick with which the user started to edit, or none: it says which text of the dimension he means.
    void SetInitializationData(void* pick) override;

    void set_default_configuration() override;
    void set_data_from_customer_default(PART_units units) override;
    void PostDialogMemory() override;
    void dialog_post_constructor(DLG_cb_data_s* data) override;
    void PostDuplicate() override;
    OM::UpdateResult update() override;
    int on_apply() override;
    void set_in_use(bool inUse) override;
    void on_undo() override;
    void cascade_destroy() override;

    void ask_properties(Property::List* list) override;
    void set_property(const Property::Value* value) override;

    // What the user may do in it

    UIFW_STEP_t step_status(UICOMP* child) override;
    void filter(UIFW_git_client* client, Tag object, bool* accept) override;
    void snap_filter(UIFW_git_client* client, Tag object, bool* accept) override;
    void drag_filter(SEL_selected_object_s* selected, KZUI_selection_s* selection, GIT_presel_csr_hint_t* hint,
        bool* accept) override;
    void delete_filter(UIFW_git_client* client, Tag& object, bool& accept) override;
    bool double_click_filter(KZUI_selection_s* selection, Tag object) override;
    void default_action(UIFW_git_client* client, Tag object) override;
    void gesture(Tag object, KZUI_SELECTION_GESTURE gesture) override;

    void focus_notify(OM::Object* object, bool gained) override;
    UIFW_observer_owner* ask_default_focus() override;
    UIFW_observer_owner* ask_default_keyboard_focus() override;

    std::vector<Accelerator> ask_accelerators() override;
    void on_accelerator(const char* key, int kind) override;
    std::vector<HotKey> ask_hot_key() override;
    void on_hot_key(int key, int modifier) override;

    // Kinds add their items in ListMenuItems.
    int ask_num_popup_items(GIT_popup_event_s* event) override;
    int ask_popup_items(GIT_popup_event_s* event, DYN_POP_item_s** items) override;

    // Its references and blocks, none where it has no such block

    int GetNumAssociativities() const;
    UICOMP_selection* GetNthAssociativity(int n) const;

    UICompDimensionMeasurement* GetDimensionMeasurement() const;
    UICompDimensionSet* GetDimensionSet() const;
    UICompDrivingValue* GetDrivingValue() const;
    UICompAppendedText* GetAppendedText() const;
    virtual UICompAssociatedObjectsSets* GetAssociatedObjectsSets() const;
    virtual UICOMP_selection* GetInheritSelectionComponent() const { return nullptr; }

    // For the end of a kind's update.
    virtual void ApplyEdits();

    // Where the marker of a reference stands; starts with the place of its pick.
    static void GetOutOfFocusHandleLocation(const UICOMP_selection& selection, Math::Point3& point);

    // Dragging existing annotations over the first reference

    UICOMP_selection* GetMoveOriginSelectionContext() const override;
    RUBBERBAND_rubberband_data_s* GetMoveOriginRubberbandContext() const override { return m_rubberbandContext; }
    void DoMoveOriginApply() override;
    bool GetDoApplyForRubber() const { return m_doApplyForRubber; }
    bool GetViewSelectionStatusInTypeFilter() const override { return false; }

    // Reactions of all classes of the dialog to a changed block, or to what the edited dimension is
    //
    // Dialogs of other libraries build on each of the three forms, also where one only leads to the next: "UpdateFrom"
    // makes the whole dialog react, its "Cascade" is overridden by a class that takes part, and "Implement" is the step
    // of this class alone.

    virtual void UpdateFromDimensionMeasurement() { CascadeUpdateFromDimensionMeasurement(); }
    virtual void UpdateFromDimensionSet() { CascadeUpdateFromDimensionSet(); }
    virtual void UpdateFromDrivingValue() { CascadeUpdateFromDrivingValue(); }
    virtual void UpdateFromAssociativity(int index) { CascadeUpdateFromAssociativity(index); }
    virtual void ForceAssociativitiesInsensitive() { CascadeForceAssociativitiesInsensitive(); }
    virtual void ConfigureForInheritedPMI() { CascadeConfigureForInheritedPMI(); }
    virtual void ConfigureBasedOnContext(Annot::Context::Type type) { CascadeConfigureBasedOnContext(type); }

protected:
    // An override does its own step before that of the base, but after it in a configuration.
    virtual void CascadeUpdateFromDimensionMeasurement();
    virtual void CascadeUpdateFromDimensionSet() { ImplementUpdateFromDimensionSet(); }
    virtual void CascadeUpdateFromDrivingValue();
    virtual void CascadeUpdateFromAssociativity(int index) { ImplementUpdateFromAssociativity(index); }
    virtual void CascadeForceAssociativitiesInsensitive();
    virtual void CascadeConfigureForInheritedPMI();
    virtual void CascadeConfigureBasedOnContext(Annot::Context::Type type);
    void CascadeUpdateFromOrigin() override;
    void CascadePreProcessAutoPlacement() override;
    void CascadePreProcessFinalOriginPlacement() override;

    void ImplementUpdateFromDimensionSet();
    void ImplementUpdateFromAssociativity(int index);
    void ImplementUpdateFromOrigin();

    // The same for what the framework asks.
    void implement_filter(UIFW_git_client* client, Tag object, bool* accept);
    void implement_snap_filter(UIFW_git_client* client, Tag object, bool* accept);
    void implement_drag_filter(
        SEL_selected_object_s* selected, KZUI_selection_s* selection, GIT_presel_csr_hint_t* hint, bool* accept);
    void implement_delete_filter(UIFW_git_client* client, Tag& object, bool& accept);
    void implement_focus_notify(OM::Object* object, bool gained);
    void implement_ask_properties(Property::List* list);

    // False for a property that isn't one of this class.
    bool implement_set_property(const Property::Value* value);

    // The dimension and its builder

    using Associativity = ANNOT_associativity_s;

    // None before init has set the builder.
    Annot::DimensionGlueBuilder* GetDimensionBuilder() const;
    Annot::DimensionStyleBuilder* GetDimensionStyleBuilder() const;

    // The live annotation, when it is of this class.
    template <class T = Annot::BaseDimension> T* GetDimension() const { return OM::Cast<T>(GetAnnotation()); }

    // For the set-up and the update of a kind

    void ConfigureSelectionForReference(UICOMP_selection* selection);
    void ConfigureSelectionForInherit(UICOMP_selection* selection);

    // A feature or a sketch says what such a dimension measures.
    bool IsGovernedByContext(Annot::Context::Type type) const;

    // For the update of a kind: when its inherit selection has changed.
    void UpdateFromInherit(UICOMP_selection* selection);

    // The live dimension

    void SetAnnotationObject(Tag annotation) override;
    bool CanUpdateAnnotation() override;
    PreviewFailure OnCreatePreviewObjectFailed(int code) override;
    Validation PrePlacementValidation(bool isPlacing) override;

    // Its class follows the cursor.
    void OriginChanged(const Math::Point3& cursor) override;

    // Makes the preview again, or deletes it when a reference is missing. An edited dimension stays.
    void RenewPreview();

    std::vector<UICOMP*> GetSensitiveComponentsDuringRetainedState() const override;
    virtual std::vector<UICOMP*> GetSensitiveComponentsForRetainedProductDefinition() const;
    void ManageChildSensitivities() override { UpdateChildSensitivitiesForRetainedState(); }
    void SetEpicEditMode(bool on) override;

    // References

    std::vector<UICOMP_selection*> GetReferences() const;

    SELECT_OBJECT* GetPick(int n) const { return GetDimensionBuilder()->GetNthAssociativityObject(n); }

    // -1 for what is none of them.
    int FindReference(const UIFW_git_client* client) const;

    // New records by reference, to be written into its pick. The quiet form doesn't count as the user's edit.
    using Records = std::map<int, Associativity>;
    void RewriteAssociativitiesToBuilder(const Records& records);
    void RewriteAssociativitiesToBuilderQuiet(const Records& records);

    // The same without journal, for what a set says about its member.
    void SetDimensionSetAssociativityToBuilder(const Records& records);

    void ResetAssociativities(bool alsoAssociatedObjects);
    void FocusOnReference(int n);
    virtual bool IsEditingAssociativitiesAllowed();
    virtual void SetPartOccFromSelectionToBuilder();

    virtual void GetDimAssociativityForSelection(const UICOMP_selection& selection, Associativity& record) const;

    Associativity AskFirstAsPicked() const;

    // After a pick: warns when the value may be scaled by a view.
    virtual void ShowAssociativityAlert(bool flag) const;
    void ShowSingleAssociativityAlert(const Associativity& record, bool flag) const;
    void ShowMultipleAssociativityAlert(const std::vector<Associativity>& records, bool flag) const;

    // Inference

    // What the inference is asked with, beside the references.
    struct Inference {
        std::vector<Annot::ClassType> classTypes;
        Annot::DimensionKind kind;
        Math::Matrix3 plane;
        bool usesPlane;

        const Math::Matrix3* GetMatrix() const { return usesPlane ? &plane : nullptr; }

        // 0 when the references give no dimension.
        Annot::ClassType InferClass(const Associativity& first, const Associativity& second) const;
    };
    Inference AskInference() const;

    // While the plane can still follow the references.
    bool NeedValidateWithoutMatrix() const;

    bool CanInferAssociativities() const { return m_canInferAssociativities; }
    void SetInferAssociativities(bool infers) { m_canInferAssociativities = infers; }

    // The pick was made while the user placed the dimension, and handed over.
    bool IsShiftFocusSelection(const UICOMP_selection* selection) const;

    // That of the first reference before the inference rewrote it; none unless the selection's pick is handed over.
    std::optional<ANNOT_assoc_point_type_e> GetCachedPointType(const UICOMP_selection* selection) const;

    // Filters and markers

    // Lets the references take what goes with the dialog's choices, as far as undo doesn't bring it back.
    virtual void ConfigureFilters() {}

    virtual bool FilterSelectionCandidate(UIFW_git_client* client, Tag object, bool isSnap) const;
    virtual bool FilterTwoCurveIntersectionCandidate(UICOMP_selection* selection, Tag object);

    virtual void SetOutOfFocusHandleVisibility(UICOMP_selection* selection);
    virtual bool UseDimAssociativityForOOFHandle(const UICOMP_selection& selection) const;
    void UpdateOutOfFocusHandles();

    // Associated objects follow the references until the user picks one himself.

    virtual bool InferAssociatedObjectFromAssociativity(Tag object, const Associativity& record, Tag& inferred);
    virtual void GetAssociatedObjectsToSet(std::vector<Tag>& objects);
    virtual void ImplicitlyUpdateAssociatedObjects();
    virtual void ImplicitlyUpdateAssociatedObjectsSets();

    // Controls on the screen, and the menu

    void GetStyleSceneDialogComponents(UICompStyle::OnScreenControlType type, int index,
        std::vector<UICOMP*>& components, std::vector<bool>& flags) override;
    virtual void GetTextSceneDialogCommonComponents(std::vector<UICOMP*>& components, std::vector<bool>& flags) const;
    virtual void GetTextSceneDialogCommandSpecificComponents(
        std::vector<UICOMP*>& components, std::vector<bool>& flags) const;
    UICOMP_group* GetTextSceneDialogCommonExtraGroup() const { return m_textSceneDialogCommonExtraGroup; }
    void UpdateSceneDialogFromHoleCalloutSettings(bool fromCallout);

    using MenuItems = std::vector<DYN_POP_item_s>;
    virtual MenuItems ListMenuItems(GIT_popup_event_s& event);
    static void AppendMenuItems(MenuItems& items, UICOMP* block, GIT_popup_event_s& event);

    // The menu opens on the dimension or on nothing.
    bool IsOwnMenu(const GIT_popup_event_s& event) const;

    // What kinds ask about the dialog's state

    // 0 without the block.
    int GetMeasurementMethod() const;
    int GetDimensionSetMethod() const;

    // While the user edits a sketch, with a driving value.
    bool KeepsReferenceScope() const;

    Tag GetLastCreatedDimension() const { return m_lastCreatedDimension; }
    bool IsNonWorkViewDimension() const { return m_nonWorkViewDimension; }
    bool IsPreviewRetained() const;

    // A new PMI dimension goes to a plane that shows its true value.
    virtual void SetValidPlaneFromDimensionGlueData(const Annot::DimensionGlueBuilderData& data);
    void TakePossiblePlane(const Annot::DimensionGlueBuilderData& data);

    // A component without a group is left alone.
    static void SetParentGroupVisibility(UICOMP* component, bool visible);

private:
    // Opening

    void StartReferences();
    void StartIntersectionHelper();
    void StartOrigin();
    void StartMeasurement();
    void StartDimensionSet();
    void StartStyle();
    void StartEditedDimension();
    void LockReferencesOutsideWorkView();

    // Update

    // What an update has found, for its later steps.
    struct Change {
        bool ofWhatIsMeasured = false;
        bool ofReference = false;
        bool needsAlert = false;
        std::optional<std::array<Associativity, 2>> beforeConversion = {};
    };
    Change ReactToChange();
    void ReactToDrivingValue();
    void ReactToReference(int index);
    void UpdateAnnotationAndShowErrors();
    Tag FindForbiddenTwin();
    void FinishUpdate(const Change& change);
    void ShowApproximationAlert() const;
    void ConfigureForContextOfPreview();
    void HideMeasuringBlocks(bool withAssociatedObjects);
    void TakeOverPlacement();
    void JournalAutomaticPlacement();
    void UpdateStyleComponentTypes();
    void UpdateOriginToolAvailability();

    // Plane

    void ChooseValidPlane();
    Tag RetryPreviewInFormerPlane();

    // The user has chosen none, or has yet to pick what fits into it.
    bool FindsPlaneItself() const;

    // That of the view in which he works now takes its place.
    void ForgetPlaneOfFormerView();

    // None when it may stay where it is.
    std::optional<UICompPlane::OrientationMethod> FindOtherPlane(const Annot::DimensionGlueBuilderData& data) const;

    // References

    bool HasOpenReference();
    void WritePicks(const Records& records, const JA::SelectObject& picks);
    Associativity AskPickedAssociativity(int n) const;
    void InferFromReference(int index);
    bool GivesAnotherClass(const Inference& inference) const;
    bool UpdateIntersectionPointFromSection(int n, Associativity& record);
    void FocusOnNextLostReference(int mended);
    void SetInferCache(const Associativity& record);
    Associativity GetInferCache() const;
    void PassPartOccurrence(Tag object, UICOMP_selection* selection);
    void MoveReferencesToAnnotationView();
    void UpdateAnnotationViewSensitivity();
    bool ConvertPreview(Annot::ClassType newClass);
    void HandOverTangentPoints();

    // Measurement methods

    void ReevaluateUIConfiguration();
    UString FindConflictWithoutPreview();
    UString FindConflictWithPreview();
    UString FindConflictOfConversion();
    bool IsReferenceInvalid(int n) const;
    std::optional<std::array<Associativity, 2>> CheckAssociativityAfterClassConversion() const;
    void RewriteConvertedReferences(const std::array<Associativity, 2>& before);
    void UpdateMeasurementSensitivities();
    void UpdateDrivingValueVisibility();

    // Dimension sets

    bool HasLostSet() const;
    bool GoesOnFromMember() const;
    void JoinPickedSet();
    void RefuseOrConvertSet(Tag set);
    void ContinueFromMember(Tag member);
    void TakeFirstReferenceFromMember(Tag member);
    void FocusAfterLeavingSet();
    void UpdateSetSelectionSensitivity();
    void UpdateDimensionSetAssociativities();
    void UpdateDimensionSetFromAnnotationPlane(Tag plane);
    void UpdateDimensionSetVisibility();
    void GiveChoiceBackToUser();

    // Associated objects

    void InferAssociatedObjects();
    bool DoAssociatedObjectsFollow() const;
    std::vector<Tag> InferObjectsOfReference(int n);

    // Filters and markers

    bool AcceptsCandidate(UIFW_git_client* client, Tag object);
    bool AcceptsAsReference(int n, Tag object, bool isSnap) const;
    bool AcceptsForInference(int n, Tag object, bool isSnap) const;
    bool IsInAnnotationView(Tag object, Tag pickedView) const;
    Associativity DescribeCandidate(UICOMP_selection& selection, Tag object, bool isSnap) const;
    bool IsDraggingAnnotation() const;
    bool CanEditBetweenCreate(const Annot::BaseDimension* dimension) const;
    void ComputeHandleLocation(const Associativity& record, Math::Point3& point) const;
    static constexpr const char* filterTrace = "Dimension: Filter";
    static void TraceFilter(const char* line);

    // On the screen

    void ConfigureCommonRows();
    void ConfigureAppendedTextRows();
    void ConfigureCommandSpecificRow();
    UICOMP* FindFieldOfInitialText() const;
    MenuItems ListGuardedMenuItems(GIT_popup_event_s& event);
    void FocusOnReferenceOfHotspot(Tag handle);

    void StartPressDrag();
    void NullMoveOriginRubberbandContext() override;

    OM_CHILD(UICOMP_group, m_textSceneDialogCommonGroup);
    OM_CHILD(UICOMP_group, m_textSceneDialogCommonExtraGroup);
    OM_CHILD(UICOMP_group, m_textSceneDialogAppendedTextGroup);
    OM_CHILD(UICOMP_group, m_textSceneDialogMiddleAppendedTextGroup);
    OM_CHILD(UICOMP_group, m_textSceneDialogToleranceGroup);
    OM_CHILD(UICOMP_group, m_textSceneDialogToleranceValuesGroup);
    OM_CHILD(UICOMP_group, m_textSceneDialogCommandSpecificGroup);

    OM_REFERENCES(UICOMP_selection, m_cachedAssociativities);
    OM_TAGS(m_lastAssociativityValues);  // By reference: its object, when it holds exactly one

    // The first reference as the user picked it.
    OM_TAG(m_associativityObject1BeforeInfer);
    OM_TAG(m_associativityObject2BeforeInfer);
    OM_TAG(m_associativityViewBeforeInfer);
    OM_MEMBER(Math::Point3, m_associativityPointBeforeInfer) = Math::Point3 {};
    OM_MEMBER(ANNOT_assoc_point_type_e, m_associativityPointTypeBeforeInfer) = assocObject;
    OM_MEMBER(ANNOT_assoc_line_type_e, m_associativityLineTypeBeforeInfer) = assocNoLine;
    OM_MEMBER(bool, m_canInferAssociativities) = true;

    OM_REFERENCE(RUBBERBAND_rubberband_data_s, m_rubberbandContext);
    OM_TAG(m_rubbberbandObject);                  // The annotation that is being dragged
    OM_MEMBER(bool, m_doApplyForRubber) = false;  // The next apply only keeps it where it was dropped

    OM_TAG(m_lastCreatedDimension);
    OM_MEMBER(ANN_TEXT_text_type_t, m_initialTextType) = ANN_TEXT_none;
    OM_MEMBER(bool, m_dimensionSetClassConversion) = false;  // In the running update
    OM_MEMBER(bool, m_nonWorkViewDimension) = false;         // Its references stay locked
    OM_MEMBER(bool, m_applyEdits) = false;                   // A driving change waits to be committed
    OM_MEMBER(bool, m_applyingEdits) = false;

    // Undo brings this back, but not the rubberband.
    OM::Field<bool> m_isPressDragOn { this };

    // Of the edited dimension: one that drives its sketch in the same way, as it did before this change.
    OM::Field<Tag> m_knownTwin { this };

    // While a set chooses both for its new members.
    struct Choice {
        int method;
        bool isPlacedAutomatically;
    };
    OM::Field<std::optional<Choice>> m_choiceOfUser { this };
};

}
