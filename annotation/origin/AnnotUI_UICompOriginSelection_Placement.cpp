/*
 * Turns gestures, snap points and the origin tool into a placed annotation and writes its origin
 * to the builder. gesture() first lets PassesPressDrag take presses and drops that belong to a new
 * leader, then sends the rest to placing, dragging or deselecting. Most ways of placing run
 * through TryToPlace into ObjectPlaced, which stops the rubberband, updates the model and hands
 * over to PostProcessObjectPlaced for the builder and the notice to the owner. They share
 * m_previewObject, which placement may replace by another annotation, so it has to be read again
 * after such a step.
 */
#include "annotation/leader/AnnotUI_UICompLeader.h"
#include "annotation/origin/AnnotUI_HelplineReferences.h"
#include "annotation/origin/AnnotUI_SnapPoint.h"
#include "annotation/origin/AnnotUI_UICompOrigin.h"
#include "annotation/origin/AnnotUI_UICompOriginSelection.h"
#include "annotation/plane/AnnotUI_UICompPlane.h"
#include "common/guarded_steps.h"
#include "common/model_update.h"
#include "host/annotation/core/annotation_object.h"
#include "host/annotation/core/annotation_services.h"
#include "host/annotation/core/plane_builder.h"
#include "host/annotation/core/virtual_margins.h"
#include "host/annotation/dimension/dimension_object.h"
#include "host/blocks/placement/helplines.h"
#include "host/blocks/placement/origin_tool.h"
#include "host/blocks/placement/placement.h"
#include "host/blocks/placement/rubberband.h"
#include "host/dialog/event_pass.h"
#include "host/dialog/framework.h"
#include "host/display/view_dependency.h"
#include "host/interfaces/origin_and_leaders.h"
#include "host/interfaces/session.h"
#include "host/part/model_update.h"
#include "host/pmi/stacks.h"
#include "host/system/errors.h"
#include "host/system/localisation.h"
#include "host/system/trace.h"

namespace Quor::AnnotUI {

namespace {

// While the origin tool runs, which has an undo of its own.
class InterfaceUndoPause {
public:
    // The destructor switches undo on whatever it was before, so pauses must not be nested: the
    // end of an inner one would end the outer one too. That is also why copying is ruled out.
    InterfaceUndoPause() { UIFW_ask_uifw()->SetInterfaceUndoEnabled(false); }
    InterfaceUndoPause(const InterfaceUndoPause&) = delete;
    ~InterfaceUndoPause() { UIFW_ask_uifw()->SetInterfaceUndoEnabled(true); }
};

}

void UICompOriginSelection::gesture(Tag object, KZUI_SELECTION_GESTURE gesture)
{
    if (RDEBUG_ask_flag("PLACEMENT - Component"))
        listUIprintf("Gesture: %d", gesture);
    // The candidate is taken and cleared before the first return, so it serves one gesture and
    // can't leak into a later one.
    const Tag candidate = m_helplineCandidate;
    m_helplineCandidate = NULL_TAG;
    if (!PassesPressDrag(object, gesture))
        return;
    // The alignment that the filter chose is renewed just before placing. A drag start places
    // nothing yet and goes without it.
    if (object && candidate && gesture != KZUI_drag_start)
        AlignTo(m_rubberbandContext, candidate);

    switch (gesture) {
    case KZUI_pick: PlaceAndGoOn(Placement::byCursor); break;
    case KZUI_deselect: Deselect(); break;
    case KZUI_snap_pick:
    case KZUI_snap_pick_again: PlaceAtSnapPoint(); break;
    case KZUI_drag_start: StartDrag(object); break;
    case KZUI_drag_end: ObjectPlaced(Placement::byCursor); break;
    default: break;
    }
}

// Press-drag: the press makes a leader, the drop places the annotation

bool UICompOriginSelection::PassesPressDrag(Tag object, KZUI_SELECTION_GESTURE gesture)
{
    const bool isDrag = gesture == KZUI_drag_start || gesture == KZUI_drag_end;
    const bool followsCursor = IsPreviewActive() && !RUBBERBAND_is_dragged(m_rubberbandContext);
    // True hands the gesture on to the switch in gesture(). Drags that don't concern a leader pass
    // here: those without a leader block, in edit mode, or of an annotation that is itself being
    // dragged.
    if (!isDrag || !followsCursor || !GetUICompLeader() || GetUICompOrigin()->IsInEditMode())
        return true;
    if (!m_pressDragPermitted)
        return false;
    if (gesture == KZUI_drag_start)
        return PassesPress(object);
    if (!m_leaderAdded)
        return true;
    // The press made a leader, so this drop belongs to it. The mark is cleared before the
    // callback, and the annotation is placed only if the answer is to go on.
    m_leaderAdded = false;
    return PLACEMENT_selection_cb(m_rubberbandContext, GetSelectionContext()) == PLACEMENT_go_on;
}

bool UICompOriginSelection::PassesPress(Tag object)
{
    if (!object && !CanTerminateToScreenPosition())
        return false;
    Annot::IOriginHelperService* rules = AskOriginRules();
    if (rules && rules->AcceptObject(m_previewObject, object))
        if (const Tag substitute = rules->AskTerminatorObject(object))
            GetSelectionContext()->candidate.object = substitute;
    const PLACEMENT_answer_t answer = PLACEMENT_selection_cb(m_rubberbandContext, GetSelectionContext());
    // When the answer is to wait for the drop, this is true and the result false: StartDrag is not
    // run, and PassesPressDrag finds the mark when the button is released.
    m_leaderAdded = answer == PLACEMENT_wait_for_drop;
    return answer == PLACEMENT_go_on;
}

// Needs a leader block, which PassesPressDrag has made sure of before PassesPress asks. Flags and
// datums need an object to end on, even where screen positions are allowed.
bool UICompOriginSelection::CanTerminateToScreenPosition() const
{
    if (!m_allowLeadersToScreenPosition)
        return false;
    switch (GetUICompLeader()->GetLeaderTypeFromSelectedItem()) {
    case UICompLeaderData::flag:
    case UICompLeaderData::datum:
    case UICompLeaderData::dotTerminatedDatum: return false;
    default: return true;
    }
}

Tag UICompOriginSelection::AddLeaderPressDrag(const Annot::LeaderDefinition& leader)
{
    if (!GetUICompLeader()) {
        // The report depends on the checking level, but the null result doesn't, so callers have
        // to expect it.
        if (ERROR_ask_checking_level() > 0)
            ERROR_assertion_failed(
                "Attempt to add a leader to an annotation outside the context of a leader component.");
        return NULL_TAG;
    }
    GetUICompLeader()->AddLeaderPressDrag(leader, m_previewObject);
    UIFW_ask_uifw()->SetFocus(this);
    return m_previewObject;  // Another one when the leader has made a label of a note
}

// Moving

void UICompOriginSelection::StartDrag(Tag object)
{
    const auto* annotation = OM::TagToTypedPointer<ANNOT_annotation>(object);
    // Only the annotation being placed can be moved, whatever else the press has hit.
    if (!annotation || object != m_previewObject)
        return;
    RUBBERBAND_default_drag_gesture_handler(m_rubberbandContext, GetSelectionContext(), KZUI_drag_start);
    EnableCursorTracking();
    DraftingUI::Helpline::UpdateRelativeToGeomOriginForInferFromLeader(
        m_rubberbandContext, annotation->GetOriginDefinition().associatedObject);
    // The reason has to be set before changed(), so that whoever is told can find out that a drag
    // has begun and nothing is placed yet.
    GetUICompOrigin()->SetUpdateReason(UICompOrigin::BEGIN_DRAG);
    changed(this, UIFW_EVENT_changed);
}

// The annotation stays where it is although the object that was picked with its place is given up.
void UICompOriginSelection::Deselect()
{
    KeepOrigin();
    if (m_allowPlacement && IsPreviewActive())
        ObjectPlaced(Placement::byCursor);
}

// Carries the annotation's present origin back into the block, for the cases where a pick or a
// move came to nothing. Without an annotation it has no effect.
void UICompOriginSelection::KeepOrigin()
{
    if (const auto* annotation = OM::TagToTypedPointer<ANNOT_annotation>(m_previewObject))
        SyncOriginFromRubberCb(annotation->GetOrigin());
}

// Points

bool UICompOriginSelection::IsAssociative() const
{
    // Off counts as associative here, unlike in WriteOrigin, which keeps a hold just for
    // Associative or the origin tool.
    return GetUICompOrigin()->GetDefaultAlignmentType() != UICompOrigin::nonAssociative;
}

void UICompOriginSelection::PlaceAtSnapPoint()
{
    const INFER_PT_data_s* snap = GIT_ask_snap_data(GetSelectionContext());
    if (snap && snap->first.tag && m_previewObject && MoveToSnapPoint(*snap))
        PlaceAndGoOn(Placement::atPoint);
    else
        KeepOrigin();
}

bool UICompOriginSelection::MoveToSnapPoint(const INFER_PT_data_s& snap)
{
    // A point that the annotation doesn't follow leaves no trace, neither in the model nor in the journal.
    JAM::JournalPauser pauser;
    if (!IsAssociative())
        pauser.Pause();
    const Tag point = CreateSnapPoint(snap);
    const bool hasMoved = point && MoveToPoint(point, snap.view);
    // The point outlives this call only if the annotation has moved to it and follows it. With
    // nonAssociative the move succeeds, the point is deleted and the result is still true, so the
    // caller goes on to place.
    if (point && !(hasMoved && IsAssociative()))
        UPDATE_delete_objects_immediately({ point });
    return hasMoved;
}

Tag UICompOriginSelection::CreateSnapPoint(const INFER_PT_data_s& snap) const
{
    Annot::IOriginHelperService* rules = AskOriginRules();
    // Rules that accept the object also make the point, so it can differ from the general smart
    // point below.
    if (rules && rules->AcceptObject(m_previewObject, snap.first.tag))
        return rules->CreateSnapPoint(snap.snapType, snap.first.tag, snap.modelPosition, m_previewObject);
    return AnnotUI::CreateSnapPoint(snap, ask_smart_object_update_option());
}

bool UICompOriginSelection::MoveToPoint(Tag point, Tag view)
{
    const Tag ownView = ES_VDG_ask_first_view(m_previewObject);
    try {
        // The view is passed on only if the annotation has a view of its own and the point lies in
        // another; in the same view a null tag goes in its place.
        ANN_ORIGIN_associate_to_point(
            m_previewObject, point, ownView && ownView != view ? view : NULL_TAG, IsAssociative());
        return true;
    } catch (const Error::Exception& error) {
        // Errors of the origin family mean an unsuitable target and become a message and false.
        // Others are not for this method to judge and go on to the caller.
        if (!ANN_ORIGIN_is_ann_origin_error_code(error.askCode()))
            throw;
        UIFW_ask_uifw()->error(
            this, error.askCode(), nat110("The selected object is not a valid target for the associative origin."));
        return false;
    }
}

void UICompOriginSelection::InsertPoint(Tag point)
{
    try {
        // While the flag is set, filter() doesn't test objects as references, because they are
        // picked to define the point. It has to fall again before the annotation is moved.
        const FlagSetWhile usesPointDialog(m_selectionUsingPointDialog);
        Base::InsertPoint(point);
    } catch (...) {
        ShowCaughtException(this);
    }
    if (m_previewObject && MoveToPoint(point, GetSelectionContext()->view))
        TryToPlace(Placement::atPoint);
    else
        KeepOrigin();
}

// Placement

bool UICompOriginSelection::TryToPlace(Placement way)
{
    // True means that the annotation was really placed, and PlaceAndGoOn moves to the next step
    // only then. Otherwise a point or the tool may still change the origin in the builder, while a
    // place by cursor is dropped in favour of the present origin.
    if (m_allowPlacement) {
        ObjectPlaced(way);
        return true;
    }
    auto* annotation = OM::TagToTypedPointer<ANNOT_annotation>(m_previewObject);
    if (way == Placement::byCursor || !annotation || !AskOriginBuilder()) {
        KeepOrigin();
    } else {
        WriteOrigin(*annotation, way, *AskOriginBuilder());
        UpdateAtOnce(m_previewObject);
    }
    return false;
}

void UICompOriginSelection::PlaceAndGoOn(Placement way)
{
    if (TryToPlace(way))
        GetOptions()->SetNextStep();
}

void UICompOriginSelection::ObjectPlaced(Placement way)
{
    if (!m_previewObject)
        return;
    {
        // The inner block ends the flag before PostProcessObjectPlaced, so the owner is not told
        // of the change while placement still counts as running.
        const FlagSetWhile isInPlacement(m_isInPlacement);
        if (way == Placement::byCursor)
            way = PlaceAtCursor();
        // Cancelling has to wait until PlaceAtCursor has read the position from the rubberband,
        // and comes before the update so that the annotation no longer follows the cursor.
        RUBBERBAND_cancel(m_rubberbandContext);
        if (!DraftingUI::Rubberband::GetSuppressUpdateOnDrag(m_rubberbandContext))
            UpdateAtOnce(m_previewObject);
    }
    PostProcessObjectPlaced(way);
}

UICompOriginSelection::Placement UICompOriginSelection::PlaceAtCursor()
{
    // A place at the cursor is worked out by the rubberband, so one is started if none is running,
    // as after a drop in edit mode.
    if (!IsPreviewActive())
        RUBBERBAND_start(m_rubberbandContext);
    RUBBERBAND_process_annotation_placement(m_rubberbandContext, GetSelectionContext());
    if (const Tag placed = RUBBERBAND_ask_annotation(m_rubberbandContext))
        m_previewObject = placed;
    // The margin may have caught the annotation on the way. ObjectPlaced goes on with this answer,
    // since FindPlacedOrigin treats the two differently.
    return DraftingUI::Rubberband::IsOriginSetByVMargin(m_rubberbandContext) ? Placement::atMargin
                                                                             : Placement::byCursor;
}

void UICompOriginSelection::PostProcessObjectPlaced(Placement way)
{
    UICompOrigin* block = GetUICompOrigin();
    auto* annotation = OM::TagToTypedPointer<ANNOT_annotation>(m_previewObject);
    if (!annotation)
        return;
    // The builder gets the origin before the owner hears of the change. An automatic placement is
    // written just the same but raises no event.
    if (Annot::OriginBuilder* builder = block->AskOriginBuilder())
        WriteOrigin(*annotation, way, *builder);
    block->SetUpdateReason(UICompOrigin::OBJECT_PLACED);
    SetStepStatus(UIFW_STEP_satisfied);
    if (way != Placement::automatic)
        changed(this, UIFW_EVENT_changed);
    // In edit mode with automatic dragging, the annotation is taken up again at once and follows
    // the cursor to its next place.
    if (block->IsAutoDragInEdit() && block->IsInEditMode())
        StartPreview();
}

void UICompOriginSelection::WriteOrigin(ANNOT_annotation& annotation, Placement way, Annot::OriginBuilder& builder)
{
    const bool keepsHold =
        way == Placement::byTool || GetUICompOrigin()->GetDefaultAlignmentType() == UICompOrigin::Associative;
    // The hold has to go before RecordAssociativeOrigin, which copies the annotation's definition
    // and would otherwise write the old hold to the builder.
    if (!keepsHold)
        annotation.RemoveAssociativeOrigin();
    if (way == Placement::byTool)
        builder.SetInferredFromLeader(Annot::Origin::IsOriginInferredFromLeader(&annotation));

    // Read first because recording replaces the definition, and released last, when the builder
    // has its new definition.
    const Tag formerPoint = builder.GetDefinition().relativePoint;
    RecordAssociativeOrigin(annotation, FindPlacedOrigin(annotation, way), builder);
    ReleaseSnapPoint(formerPoint);
    if (PMI::PmiStackManager::IsPmiSymbolTopOfStack(annotation.GetTag()))
        GetUICompOrigin()->GetPlaneComponent()->TakePlaneOf(annotation);
}

// A dimension that no point holds may take the place of the cursor, and beside a margin only its distance from the
// model.
Math::Point3 UICompOriginSelection::FindPlacedOrigin(const ANNOT_annotation& annotation, Placement way) const
{
    constexpr int atCursor = 1;
    enum { beside = 1, aboveOrBelow = 2 };
    const Math::Point3& own = annotation.GetOrigin();
    const auto* dimension = OM::Cast<const Annot::BaseDimension>(&annotation);
    const bool hasPlace = way == Placement::atPoint || way == Placement::byTool;
    if (!dimension || dimension->GetOriginMode() != atCursor || hasPlace)
        return own;
    // With the cursor at (120, 45) and the dimension's own origin at (80, 60), a place by cursor
    // gives (120, 45). On a margin beside the model it gives (120, 60), on one above or below (80,
    // 45).
    Math::Point3 origin = m_lastCursorPosition;
    if (way == Placement::atMargin)
        switch (Annot::VirtualMargin::DetermineAnnotationOrientation(annotation.GetTag(), origin)) {
        case beside: origin.y = own.y; break;
        case aboveOrBelow: origin.x = own.x; break;
        default: break;
        }
    return origin;
}

void UICompOriginSelection::RecordAssociativeOrigin(
    const ANNOT_annotation& annotation, const Math::Point3& point, Annot::OriginBuilder& builder)
{
    const JA::OriginBuilder& origins = UICompOrigin::JournalledBuilder();
    // The value is the one the builder already has; setting it again through the journalled
    // builder is what gets it recorded along with the definition.
    if (annotation.HasAssociativeOrigin())
        origins.SetInferredFromLeader(&builder, builder.GetInferredFromLeader());
    origins.SetDefinition(&builder, annotation.GetOriginDefinition());
    Journalled<JA::SelectObject>().SetValue(builder.GetOrigin(), NULL_TAG, NULL_TAG, point);
}

// Origin tool

OM::UpdateResult UICompOriginSelection::update()
{
    GetUICompOrigin()->SetUpdateReason(UICompOrigin::OTHER_CHANGE);
    return ask_button()->HasChanged() ? LaunchOriginTool() : OM::UpdateResult::tellOwner;
}

OM::UpdateResult UICompOriginSelection::LaunchOriginTool()
{
    // Others may have deleted it.
    if (!m_previewObject) {
        UIFW_ask_uifw()->error(
            this, 0, "Unable to launch the origin tool because for some reason, the preview object has been lost!");
        return OM::UpdateResult::handled;
    }
    // A step no longer required has a placed annotation, which the tool edits; otherwise the tool
    // works with the rubberband that is still placing it.
    const bool isPlaced = AskStepStatus() != UIFW_STEP_required;
    int toolType = GetUICompOrigin()->m_lastUsedOriginType;
    if (!RunOriginTool(isPlaced, toolType)) {
        // Without a result from the tool, the rubberband callback is registered again so that the
        // preview can go on. The owner is told only if nothing was placed yet.
        RUBBERBAND_register_rubberband_callback(GetSelectionContext(), RUBBERBAND_rubber_cb);
        return OM::TellOwnerIf(!isPlaced);
    }
    GetUICompOrigin()->SetLastUsedOriginType(static_cast<ANN_ORIGIN_type_t>(toolType));
    TryToPlace(Placement::byTool);
    return OM::UpdateResult::handled;
}

bool UICompOriginSelection::RunOriginTool(bool isPlaced, int& toolType)
{
    const InterfaceUndoPause undoPause;
    // Both guards stand outside the try block, so they still hold while an exception is shown. A
    // failure then counts like a tool that was cancelled.
    const FlagSetWhile inOriginTool(m_inOriginTool);
    try {
        // The variable goes in as the type to start with and comes back as the type last used. The
        // second call reports success by the number 1, not by a truth value.
        return isPlaced ? Origin::LaunchFromBlockForEdit(m_previewObject, toolType, &toolType)
                        : Origin::LaunchFromBlock(m_rubberbandContext, toolType, &toolType) == 1;
    } catch (...) {
        ShowCaughtException(this);
        return false;
    }
}

}
