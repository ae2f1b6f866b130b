#pragma once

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
class UICompOriginSelection : public UICOMP_selection, public UI::Comp::IShiftFocusOrigin {
    OM_CLASS(UICompOriginSelection, UICOMP_selection)
public:
    using OriginCallback = void (*)(const Math::Point3& origin, void* data);

    void init(OM::MethodicObject* builder) override;
    void set_default_configuration() override;
    void cascade_destroy() override;

    OM::UpdateResult update() override;
    void preview() override { RedrawPreview(); }
    void delete_preview() override;

    void filter(UIFW_git_client* client, Tag object, bool* accept) override;
    void snap_filter(UIFW_git_client* client, Tag object, bool* accept) override;
    void drag_filter(SEL_selected_object_s* selected, KZUI_selection_s* selection, GIT_presel_csr_hint_t* hint,
        bool* accept) override;
    void gesture(Tag object, KZUI_SELECTION_GESTURE gesture) override;
    void InsertPoint(Tag point) override;

    // The block around the selection.
    UICompOrigin* GetUICompOrigin() const;

    KZUI_selection_s* GetSelectionContext() const { return ask_git()->ask_context(); }
    RUBBERBAND_rubberband_data_s* GetRubberbandContext() const { return m_rubberbandContext; }
    const Math::Point3& GetLastCursorPosition() const { return m_lastCursorPosition; }
    bool IsInOriginTool() const { return m_inOriginTool; }

    // The annotation that is being placed.
    Tag GetPreviewAnnotation() const { return m_previewObject; }
    void SetPreviewAnnotation(Tag annotation);

    // An edited annotation doesn't follow the cursor by itself.
    void StartPreview();
    void StopPreview();
    void RedrawPreview();
    bool IsPreviewActive() const;

    // Off: the annotation stands still while the cursor moves.
    void EnableCursorTracking();
    void DisableCursorTracking();

    // The preview no longer avoids the windows of dialogs.
    void DisableDialogCollisionDetection();

    void HideOriginToolButton();

    // Whether a click places the annotation.
    void SetPlacementAllowed(bool allowed) { m_allowPlacement = allowed; }

    // From now on the target takes the picks of all objects that it accepts; none ends that.
    void SetSelectionShiftFocus(UICOMP_selection* target);
    UICOMP* GetShiftFocusTarget() override { return m_shiftFocusTarget; }
    bool SelectionShiftFocus(Tag object) override;

    // The builder learns where the annotation stands, without a journal entry.
    void SyncOriginFromRubberCb(const Math::Point3& origin);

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

    UICompLeader* GetUICompLeader() const;
    Annot::OriginBuilder* AskOriginBuilder() const;
    void MakeRubberband(KZUI_selection_s* context);
    void CommandPostConstructor();
    void FilterAsRulesSay(Annot::IOriginHelperService& rules);
    void ShowCue();
    void SetPressDragPermitted(bool permitted);
    void SetNotifyOnOriginChange(OriginCallback callback, void* data, bool notify);
    void HandleSymbolPiercingAsPerAlignment();
    void InitializePointOptionsForSnapPointDialog();

    // False for an edited annotation, which waits until the user drags it or clicks.
    bool FollowsCursor() const;
    void UpdatePreviewContextWithNewPlane();
    void ProcessRubberbandCb(Tag annotation, int flags, const Math::Point3& origin);
    void FollowPlane(const ANNOT_annotation& annotation);

    // What may be picked, snapped to and dragged

    // Own rules of the annotation for its origin, none for most.
    Annot::IOriginHelperService* AskOriginRules() const;
    bool AllowsOriginTool() const;
    bool CanAlignTo(Tag object) const;
    bool AcceptsReference(Tag reference);
    bool AcceptsSnap(const INFER_PT_data_s& snap);
    bool AcceptsDrag(SEL_selected_object_s* selected, KZUI_selection_s* selection, GIT_presel_csr_hint_t* hint) const;

    // Press-drag: the press makes a leader, the drop places the annotation

    // Whether the gesture goes on as a placement.
    bool PassesPressDrag(Tag object, KZUI_SELECTION_GESTURE gesture);
    bool PassesPress(Tag object);
    bool CanTerminateToScreenPosition() const;
    Tag AddLeaderPressDrag(const Annot::LeaderDefinition& leader);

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

    void Place(Placement way);
    void ObjectPlaced(Placement way);
    Placement PlaceAtCursor();
    void PostProcessObjectPlaced(Placement way);
    void WriteOrigin(ANNOT_annotation& annotation, Placement way, Annot::OriginBuilder& builder);
    Math::Point3 FindPlacedOrigin(const ANNOT_annotation& annotation, Placement way) const;
    void RecordAssociativeOrigin(
        const ANNOT_annotation& annotation, const Math::Point3& point, Annot::OriginBuilder& builder);

    OM::UpdateResult LaunchOriginTool();
    bool RunOriginTool(bool isPlaced, int& toolType);

    OM_MEMBER(Math::Point3, m_lastCursorPosition) = Math::Point3 {};
    OM_MEMBER(RUBBERBAND_rubberband_data_s*, m_rubberbandContext) = nullptr;
    OM_MEMBER(OriginCallback, m_clientRubberbandCb) = nullptr;
    OM_MEMBER(void*, m_clientRubberbandData) = nullptr;
    OM_REFERENCE(UICOMP_selection, m_shiftFocusTarget);
    OM_MEMBER(int, m_objectState) = 0;
    OM_TAG(m_previewObject);
    OM_TAG(m_helplineCandidate);
    OM_MEMBER(int, m_enabledSnapPointMask) = SnapToAnything;
    OM_MEMBER(int, m_toggledSnapPointMask) = SnapToUsualPoints;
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
};

}
