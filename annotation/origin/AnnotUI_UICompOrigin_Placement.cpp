/*
 * Steers where an annotation goes: it reacts to the controls of the block, chooses between
 * automatic placement and a preview that follows the cursor, and passes a new plane on to the
 * annotation. A change enters through update(), ReactToChange deals with the first changed control
 * it finds, and its answer decides whether the owner hears of it. The preview object is shared
 * with the plane block and the origin selection, so it is set for all of them together. Whether
 * the preview runs depends on that object and on the automatic placement option.
 */
#include "annotation/leader/AnnotUI_UICompLeader.h"
#include "annotation/origin/AnnotUI_UICompOrigin.h"
#include "annotation/origin/AnnotUI_UICompOriginSelection.h"
#include "annotation/plane/AnnotUI_UICompPlane.h"
#include "common/model_update.h"
#include "host/annotation/core/annotation_object.h"
#include "host/annotation/core/virtual_margins.h"
#include "host/annotation/dimension/dimension_sets.h"
#include "host/blocks/placement/drafting_view_selection.h"
#include "host/blocks/placement/helplines.h"
#include "host/blocks/placement/placement.h"
#include "host/blocks/placement/rubberband.h"
#include "host/controls/choice_field.h"
#include "host/controls/toggles.h"
#include "host/display/highlighting.h"

namespace Quor::AnnotUI {

void UICompOrigin::SetUICompLeader(UICompLeader* leader) { m_leaderComponent = leader; }

RUBBERBAND_rubberband_data_s* UICompOrigin::AskRubberband() const { return m_origin->GetRubberbandContext(); }

Math::Point3 UICompOrigin::GetLastCursorPosition() const { return m_origin->GetLastCursorPosition(); }

void UICompOrigin::SetNotifyOnOriginChange(
    void (*callback)(const Math::Point3& origin, void* data), void* data, bool notify)
{
    m_origin->SetNotifyOnOriginChange(callback, data, notify);
}

OM::UpdateResult UICompOrigin::update()
{
    // The sensitivities are refreshed after every reaction, also when the owner is not told.
    const bool concernsDialog = ReactToChange();
    UpdateAllSensitivities();
    return OM::TellOwnerIf(concernsDialog);
}

// Answers true when the dialog has to react. Only one control is dealt with per call, in the order
// of the checks, and m_updateReason tells the owner which kind of change it was.
bool UICompOrigin::ReactToChange()
{
    if (m_anchor->HasChanged()) {
        m_updateReason = ANCHOR_CHANGED;
        return true;
    }
    // The alignment type and the helpline toggles below are dealt with completely in here, so they
    // answer false and the owner is left alone.
    if (m_autoAlignment->HasChanged()) {
        SetDefaultAlignmentType(static_cast<AlignmentType>(m_autoAlignment->ask_value()));
        JournalRelativeToGeometry();
        m_origin->InitializePointOptionsForSnapPointDialog();
        return false;
    }
    if (m_origin->HasChanged())
        return true;
    // Switching automatic placement on ends the cursor preview, switching it off brings it back.
    if (m_autoPlacement->HasChanged()) {
        m_updateReason = AUTO_PLACEMENT_CHANGED;
        StartOrStopPreview();
        return true;
    }
    for (const AlignmentToggle& alignment : AskAlignmentToggles())
        if (alignment.toggle->HasChanged()) {
            UpdateHelplineMask(alignment.helplines, alignment.toggle->ask_value());
            JournalRelativeToGeometry();
            if (alignment.helplines == DraftingUI::Helpline::snapPoint)
                UpdateSnapping();
            return false;
        }
    // The new plane or view reaches the previewed annotation before the owner is told.
    if (m_plane->HasChanged())
        UpdateFromPlane();
    else if (m_annotationView->HasChanged())
        UpdateFromAnnotationView();
    else
        m_updateReason = OTHER_CHANGE;
    return true;
}

void UICompOrigin::UpdateFromPlane()
{
    m_updateReason = PLANE_CHANGED;
    // Without a plane the annotation keeps the one it has. If it refuses the new plane it also
    // keeps its own, but the preview context is updated all the same.
    if (const Tag plane = GetAnnotationPlane()) {
        auto* annotation = OM::TagToTypedPointer<ANNOT_annotation>(m_origin->GetPreviewAnnotation());
        if (annotation && annotation->AcceptsPlane(plane)) {
            annotation->SetPlane(plane);
            UpdateAtOnce(annotation->GetTag());
        }
        m_origin->UpdatePreviewContextWithNewPlane();
    }
    PLACEMENT__set_annotation_plane_option(m_plane->GetPlaneMethod());
}

// Automatic placement

UIFW_STEP_t UICompOrigin::step_status(UICOMP* child)
{
    // With automatic placement nobody has to pick a point, so the origin must not hold up the
    // dialog.
    return child == m_origin && GetAutoPlacementOption() ? UIFW_STEP_optional : Base::step_status(child);
}

void UICompOrigin::SetHasAutoPlacement(bool hasAutoPlacement)
{
    m_hasAutoPlacement = hasAutoPlacement;
    m_autoPlacement->set_visibility(CanPlaceAutomatically());
}

bool UICompOrigin::CanPlaceAutomatically() const
{
    return m_hasAutoPlacement && !m_isInEditMode && !m_showSelectionOnly;
}

// A hidden toggle counts as on: a block that can place automatically but doesn't show the choice
// does so. A visible toggle that is insensitive counts as off, even when it is ticked.
bool UICompOrigin::GetAutoPlacementOption() const
{
    if (!CanPlaceAutomatically())
        return false;
    if (!m_autoPlacement->ask_visibility())
        return true;
    return m_autoPlacement->ask_sensitivity() && m_autoPlacement->ask_value();
}

void UICompOrigin::SetAutoPlacementOption(bool on)
{
    if (m_hasAutoPlacement)
        m_autoPlacement->set_value(on);
}

// False means that the caller has to place the annotation in another way. When no free location is
// found the annotation keeps its origin, yet it is still reported as placed and the answer is
// true.
bool UICompOrigin::DoAutoPlacement()
{
    if (!GetAutoPlacementOption() || !m_previewObject)
        return false;
    Math::Point3 place;
    if (Annot::VirtualMargin::GetNearestVMLocation(m_previewObject, &place)) {
        // Later calls of GetLastCursorPosition give the computed place, as if the user had clicked
        // there.
        m_origin->m_lastCursorPosition = place;
        auto* annotation = OM::TagToTypedPointer<ANNOT_annotation>(m_previewObject);
        // Members of a chain or baseline set keep their associative origin, since moving one alone
        // would take it out of its row.
        if (!DIM_SET_is_member_of_chain_or_baseline(m_previewObject)) {
            annotation->RemoveAssociativeOrigin();
            annotation->SetOrigin(place);
        }
        if (auto* dimension = OM::Cast<Annot::MeasurementDimension>(annotation);
            dimension && !dimension->GetShipDimension())
            dimension->SetAutomaticPlacement(true);
    }
    m_origin->ObjectPlaced(UICompOriginSelection::Placement::automatic);
    return true;
}

// Preview

void UICompOrigin::SetPreviewObject(Tag annotation)
{
    TakePreviewObject(annotation);
    StartOrStopPreview();
}

void UICompOrigin::SetPreviewObjectNoRubberband(Tag annotation)
{
    TakePreviewObject(annotation);
    m_origin->StopPreview();
}

// All parts that refer to the preview object change together. The secondary objects belonged to
// the former annotation and are dropped.
void UICompOrigin::TakePreviewObject(Tag annotation)
{
    m_previewObject = annotation;
    m_plane->SetPreviewObject(annotation);
    m_origin->SetPreviewAnnotation(annotation);
    SetSecondaryPreviewObjects({});
}

void UICompOrigin::StartOrStopPreview()
{
    if (!m_previewObject || GetAutoPlacementOption()) {
        m_origin->StopPreview();
        return;
    }
    m_origin->StartPreview();
    RedrawPreview();
}

void UICompOrigin::SetSecondaryPreviewObjects(const std::list<Tag>& annotations)
{
    DraftingUI::Rubberband::SetSecondaryObjects(AskRubberband(), annotations, false);
}

// Takes the rubberband away for a while and regenerates the object itself. RestartPreview is the
// counterpart; both do nothing in edit mode or without an object.
void UICompOrigin::StopPreview()
{
    if (m_isInEditMode || !m_previewObject)
        return;
    m_origin->StopPreview();
    DSS_REGEN_regen_object(m_previewObject);
    ReportOtherChange();
}

void UICompOrigin::RestartPreview()
{
    if (m_isInEditMode || !m_previewObject)
        return;
    // Starts the preview whatever the automatic placement option says, unlike StartOrStopPreview.
    m_origin->SetPreviewAnnotation(m_previewObject);
    m_origin->StartPreview();
    m_origin->RedrawPreview();
    ReportOtherChange();
}

void UICompOrigin::ReportOtherChange()
{
    // The reason is set first, because whoever handles the event may read it.
    m_updateReason = OTHER_CHANGE;
    changed(this, UIFW_EVENT_changed);
}

void UICompOrigin::RedrawPreview()
{
    if (!m_origin->IsPreviewActive())
        return;
    // Set after a change of view, when a plain redraw is not enough. It works once, and while the
    // preview is inactive it stays set for the next redraw.
    if (m_completelyResetRubberOnNextRedraw)
        m_origin->RestartPreview();
    m_completelyResetRubberOnNextRedraw = false;
    m_origin->UpdatePreviewContextWithNewPlane();
    m_origin->PreviewObjectChanged();
    m_origin->RedrawPreview();
}

void UICompOrigin::RelocatePreviewToVisibleLocation() { m_origin->RelocatePreviewToVisibleLocation(); }
void UICompOrigin::HidePreview() { m_origin->SuppressPreview(); }
void UICompOrigin::ShowPreview() { m_origin->UnsuppressPreview(); }

void UICompOrigin::ForceUpdateOfPlaneOnDrag(bool force)
{
    RUBBERBAND_continually_update_plane(AskRubberband(), force, 2);
}

void UICompOrigin::SuppressUpdateOnDrag() { DraftingUI::Rubberband::SuppressUpdateOnDrag(AskRubberband()); }

}
