#pragma once

#include "host/controls/selection.h"
#include "host/math/points_and_matrices.h"

namespace Quor {
class ANNOT_annotation;
struct INFER_PT_data_s;
struct RUBBERBAND_rubberband_data_s;
}

namespace Quor::Annot {
class LeaderDefinition;
class OriginBuilder;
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

    // The origin block and its leader block, each none outside one.
    UICompOrigin* GetUICompOrigin() const;
    UICompLeader* GetUICompLeader() const;

    KZUI_selection_s* GetSelectionContext() const { return ask_git()->ask_context(); }
    RUBBERBAND_rubberband_data_s* GetRubberbandContext() const { return m_rubberbandContext; }
    Math::Point3 GetLastCursorPosition() const { return m_lastCursorPosition; }
    bool IsInOriginTool() const { return m_inOriginTool; }

    // The annotation that is being placed.
    Tag GetPreviewAnnotation() const { return m_previewObject; }
    virtual void SetPreviewAnnotation(Tag annotation);

    // The same, but the annotation doesn't follow the cursor.
    void SetPreviewObject(Tag annotation) { m_previewObject = annotation; }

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

    // Whether a click completes the placement.
    void SetPlacementAllowed(bool allowed) { m_allowPlacement = allowed; }

    // Picks that this selection has no use for go to the target; none ends that.
    virtual void SetSelectionShiftFocus(UICOMP_selection* target);
    UICOMP* GetShiftFocusTarget() override;
    bool SelectionShiftFocus(Tag object) override;

    // The builder learns where the annotation stands, without a journal entry.
    void SyncOriginFromRubberCb(const Math::Point3& origin);

private:
    friend class UICompOrigin;

    OM_MEMBER(Math::Point3, m_lastCursorPosition) = Math::Point3 {};
    OM_MEMBER(RUBBERBAND_rubberband_data_s*, m_rubberbandContext) = nullptr;
    OM_MEMBER(OriginCallback, m_clientRubberbandCb) = nullptr;
    OM_MEMBER(void*, m_clientRubberbandData) = nullptr;
    OM_REFERENCE(UICOMP_selection, m_shiftFocusTarget);
    OM_MEMBER(int, m_objectState) = 0;
    OM_TAG(m_previewObject);
    OM_TAG(m_helplineCandidate);
    OM_MEMBER(int, m_enabledSnapPointMask) = 0;
    OM_MEMBER(int, m_toggledSnapPointMask) = 0;
    OM_MEMBER(bool, m_inOriginTool) = false;
    OM_MEMBER(bool, m_allowLeadersToScreenPosition) = false;
    OM_MEMBER(bool, m_leaderAdded) = false;
    OM_MEMBER(bool, m_notifyOnOriginChange) = false;
    OM_MEMBER(bool, m_pressDragPermitted) = false;
    OM_MEMBER(bool, m_inRedraw) = false;
    OM_MEMBER(bool, m_allowPlacement) = false;
    OM_MEMBER(bool, m_selectionShiftFocus) = false;
    OM_MEMBER(bool, m_selectionUsingPointDialog) = false;
    OM_MEMBER(bool, m_isInPlacement) = false;
};

}
