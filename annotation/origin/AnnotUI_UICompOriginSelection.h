#pragma once

#include "common/mixed_in_interfaces.h"
#include "host/annotation/core/origin_builder.h"
#include "host/controls/selection.h"

namespace Quor {
class ANNOT_annotation;
struct RUBBERBAND_rubberband_data_s;
}

namespace Quor::Annot {
class IOriginHelperService;
class LeaderDefinition;
}

namespace Quor::AnnotUI {

class UICompLeader;
class UICompOrigin;

// "Specify Location" in the origin block: while it has the focus the annotation follows the cursor, and clicks, drags
// and snap points place it.
class UICompOriginSelection : public Mixing<UICOMP_selection, UI::Comp::IShiftFocusOrigin> {
    OM_CLASS(UICompOriginSelection, UICOMP_selection)
public:
    using OriginCallback = void (*)(const Math::Point3& origin, void* data);

    void init(OM::MethodicObject* builder) override;
    void set_default_configuration() override;
    void set_in_use(bool inUse) override;
    void cascade_destroy() override;

    OM::UpdateResult update() override;
    void preview() override { RedrawPreview(); }
    void delete_preview() override { UndrawPreview(); }

    void filter(UIFW_git_client* client, Tag object, bool* accept) override;
    void snap_filter(UIFW_git_client* client, Tag object, bool* accept) override;
    void drag_filter(SEL_selected_object_s* selected, KZUI_selection_s* selection, GIT_presel_csr_hint_t* hint,
        bool* accept) override;
    void gesture(Tag object, KZUI_SELECTION_GESTURE gesture) override;
    void InsertPoint(Tag point) override;

    // The block around the selection, and the leader block beside that.
    UICompOrigin* GetUICompOrigin() const;
    UICompLeader* GetUICompLeader() const;

    // Once the dialog stands.
    void CommandPostConstructor();

    KZUI_selection_s* GetSelectionContext() const { return ask_git()->ask_context(); }
    RUBBERBAND_rubberband_data_s* GetRubberbandContext() const { return m_rubberbandContext; }
    const Math::Point3& GetLastCursorPosition() const { return m_lastCursorPosition; }
    bool IsInOriginTool() const { return m_inOriginTool; }
    bool IsInPlacement() const { return m_isInPlacement; }

    // The annotation that is being placed.
    Tag GetPreviewAnnotation() const { return m_previewObject; }
    virtual void SetPreviewAnnotation(Tag annotation);

    // False when it can't go there.
    bool SetAnnotationView(Tag view);

    // Called on each motion of the annotation while notify is on.
    void SetNotifyOnOriginChange(OriginCallback callback, void* data, bool notify);

    // An edited annotation doesn't follow the cursor by itself.
    void StartPreview();
    void StopPreview();
    void RedrawPreview();
    bool IsPreviewActive() const;

    // Anew, with nothing to align to.
    void RestartPreview();

    // Until the next redraw.
    void UndrawPreview();

    // Redraws show nothing meanwhile.
    void SuppressPreview();
    void UnsuppressPreview();

    // It has other leaders, or another plane.
    void PreviewObjectChanged();
    void UpdatePreviewContextWithNewPlane();

    void RelocatePreviewToVisibleLocation();

    // Off: the annotation stands still while the cursor moves.
    void EnableCursorTracking();
    void DisableCursorTracking();

    // Whether the preview avoids the windows of dialogs.
    void EnableDialogCollisionDetection();
    void DisableDialogCollisionDetection();

    // Whether it changes to the view under the cursor; the third says so only in the model.
    void EnableFollowCursorView();
    void DisableFollowCursorView();
    void SetFollowCursorView();

    // What it aligns to

    void EnableHelplines();
    void DisableHelplines();
    void EnableSnapping() { allow_point_snaping(true); }
    void DisableSnapping() { allow_point_snaping(false); }
    void SetEnabledSnapPointMask(int mask);
    void SetToggledSnapPointMask(int mask);

    // After the kind of alignment has changed.
    void HandleSymbolPiercingAsPerAlignment();
    void InitializePointOptionsForSnapPointDialog();

    // How the user places it

    void SetOriginToolButtonSensitivity(bool sensitive);
    void HideOriginToolButton();

    // Pressing on an object and dragging makes a leader; that answers the annotation to go on with.
    void SetPressDragPermitted(bool permitted);
    virtual Tag AddLeaderPressDrag(const Annot::LeaderDefinition& leader);

    // Whether a click places the annotation.
    bool IsPlacementAllowed() const { return m_allowPlacement; }
    void SetPlacementAllowed(bool allowed) { m_allowPlacement = allowed; }

    // From now on the target takes the picks of all objects that it accepts; none ends that.
    virtual void SetSelectionShiftFocus(UICOMP_selection* target);
    virtual void SetSelectionShiftFocusWithFilter(UICOMP_selection* target, const std::vector<SEL_filter_triple_s>&)
    {
        SetSelectionShiftFocus(target);
    }
    UICOMP* GetShiftFocusTarget() override { return m_shiftFocusTarget; }
    bool SelectionShiftFocus(Tag object) override;

    // The builder learns where the annotation stands, without a journal entry.
    void SyncOriginFromRubberCb(const Math::Point3& origin);

    // The same with what holds the annotation there, and with the journal.
    void RecordAssociativeOrigin(
        const ANNOT_annotation& annotation, const Math::Point3& point, Annot::OriginBuilder& builder);

protected:
    // The builder always knows a place for the annotation; only a placement completes the step.
    bool holds_input() override { return false; }

private:
    friend class UICompOrigin;

    // How the annotation came to its place.
    enum class Placement {
        byCursor,
        atMargin,
        atPoint,
        byTool,
        automatic,
    };

    Annot::OriginBuilder* AskOriginBuilder() const;
    void MakeRubberband(KZUI_selection_s* context);
    void FilterAsRulesSay(Annot::IOriginHelperService& rules);
    void ShowCue();

    // False for an edited annotation, which waits until the user drags it or clicks.
    bool FollowsCursor() const;
    void ProcessRubberbandCb(Tag annotation, int flags, const Math::Point3& origin);
    void FollowPlane(const ANNOT_annotation& annotation);

    // What may be picked, snapped to and dragged

    // Own rules of the annotation for its origin, none for most.
    Annot::IOriginHelperService* AskOriginRules() const;
    bool AllowsOriginTool() const;
    bool CanAlignTo(Tag object) const;
    bool AcceptsReference(Tag object);
    bool AcceptsSnap(const INFER_PT_data_s& snap);
    bool AcceptsDrag(SEL_selected_object_s* selected, KZUI_selection_s* selection, GIT_presel_csr_hint_t* hint) const;

    // Press-drag: the press makes a leader, the drop places the annotation

    // Whether the gesture goes on as a placement.
    bool PassesPressDrag(Tag object, KZUI_SELECTION_GESTURE gesture);
    bool PassesPress(Tag object);
    bool CanTerminateToScreenPosition() const;

    // Moving and placing

    void StartDrag(Tag object);
    void Deselect();

    // A pick has written its own place into the builder, but the annotation hasn't gone there.
    void KeepOrigin();

    bool IsAssociative() const;
    void PlaceAtSnapPoint();
    bool MoveToSnapPoint(const INFER_PT_data_s& snap);
    Tag CreateSnapPoint(const INFER_PT_data_s& snap) const;

    // False when the annotation can't hang on the point.
    bool MoveToPoint(Tag point, Tag view);

    // While placement is refused, the annotation only keeps the hold that it was given; false then.
    bool TryToPlace(Placement way);
    void PlaceAndGoOn(Placement way);
    void ObjectPlaced(Placement way);
    Placement PlaceAtCursor();
    void PostProcessObjectPlaced(Placement way);
    void WriteOrigin(ANNOT_annotation& annotation, Placement way, Annot::OriginBuilder& builder);
    Math::Point3 FindPlacedOrigin(const ANNOT_annotation& annotation, Placement way) const;

    OM::UpdateResult LaunchOriginTool();
    bool RunOriginTool(bool isPlaced, int& toolType);

    OM_MEMBER(Math::Point3, m_lastCursorPosition) = Math::Point3 {};
    OM_REFERENCE(RUBBERBAND_rubberband_data_s, m_rubberbandContext);
    OM_MEMBER(OriginCallback, m_clientRubberbandCb) = nullptr;
    OM_MEMBER(void*, m_clientRubberbandData) = nullptr;
    OM_REFERENCE(UICOMP_selection, m_shiftFocusTarget);
    OM_TAG(m_previewObject);
    OM_TAG(m_helplineCandidate);
    OM_MEMBER(int, m_enabledSnapPointMask) = SnapToAnything;
    OM_MEMBER(int, m_toggledSnapPointMask) = SnapToCursor | SnapToUsualPoints;
    OM_MEMBER(bool, m_inOriginTool) = false;
    OM_MEMBER(bool, m_allowLeadersToScreenPosition) = false;
    OM_MEMBER(bool, m_leaderAdded) = false;
    OM_MEMBER(bool, m_notifyOnOriginChange) = false;
    OM_MEMBER(bool, m_pressDragPermitted) = false;
    OM_MEMBER(bool, m_inRedraw) = false;
    OM_MEMBER(bool, m_allowPlacement) = true;
    OM_MEMBER(bool, m_selectionShiftFocus) = false;
    OM_MEMBER(bool, m_selectionUsingPointDialog) = false;
    OM_MEMBER(bool, m_isInPlacement) = false;

    // In the class table only.
    OM_MEMBER(int, m_objectState) = 0;
};

}
