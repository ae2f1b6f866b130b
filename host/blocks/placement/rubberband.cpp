/*
 * Moves an annotation with the cursor and keeps its origin definition, view, plane and leader side
 * in step. A record ties one component to its selection context: allocation registers the motion
 * callback there, and a motion runs through RUBBERBAND_rubber_cb into FollowCursor, which
 * placement and the end of a drag also call, with isPlaced set. FollowCursor acts only while the
 * record has an annotation, runs and tracks. The records also stand in a session list, whose
 * latest running one is the current rubberband. Moves outside a cursor motion are told to the
 * selection component through Synchronise.
 */
#include "host/annotation/core/annotation_preferences.h"
#include "host/annotation/core/origin_builder.h"
#include "host/annotation/core/plane_builder.h"
#include "host/annotation/dimension/dimension_sets.h"
#include "host/annotation/leader/leader_geometry.h"
#include "host/automation/journal.h"
#include "host/blocks/placement/placement.h"
#include "host/blocks/placement/rubberband_record.h"
#include "host/dialog/component.h"
#include "host/display/device_maps.h"
#include "host/display/highlighting.h"
#include "host/display/view_dependency.h"
#include "host/display/views.h"
#include "host/drawing/drawing_maps.h"
#include "host/drawing/member_views.h"
#include "host/geometry/coordinate_systems.h"
#include "host/object_model/schema.h"
#include "host/part/model_update.h"
#include "host/system/reset.h"

namespace Quor {

using Record = RUBBERBAND_rubberband_data_s;

OM_SCHEMA(RUBBERBAND_rubberband_data_s, OM::ModelClass);

namespace {

// The latest last.
System::SessionState<std::vector<Record*>> s_rubberbands;

// The record keeps a tag, so the annotation is looked up anew at each use. The result can be null
// and is checked before it is dereferenced.
ANNOT_annotation* AnnotationOf(const Record& data) { return OM::TagToTypedPointer<ANNOT_annotation>(data.annotation); }

// The cursor finds what lies below the moving annotation.
void UpdateCarried(const Record& data)
{
    // The context lives only as long as the component, so it is not touched once the component is
    // gone.
    if (RUBBERBAND_ask_component(&data))
        data.context->carried = data.isRunning ? data.annotation.Get() : NULL_TAG;
}

void Draw(const Record& data)
{
    // The two flags are independent: Redraw clears isUndrawn, yet nothing is drawn while
    // isSuppressed stays on.
    if (!data.isUndrawn && !data.isSuppressed)
        DSS_REGEN_regen_object(data.annotation);
}

// The annotation moved without a cursor motion.
void Synchronise(const Record& data)
{
    const ANNOT_annotation* annotation = AnnotationOf(data);
    UICOMP* selection = RUBBERBAND_ask_component(&data);
    if (annotation && selection && data.synchronise)
        data.synchronise(selection, annotation->GetOrigin());
}

void MoveTo(const Record& data, ANNOT_annotation& annotation, const Math::Point3& origin)
{
    // Taken before SetOrigin, as it needs the old origin. The companions move by the same step and
    // so keep their offset: when the annotation goes from (10, 10) to (15, 12), one at (30, 0)
    // goes to (35, 2).
    const Math::Vector3 step = origin - annotation.GetOrigin();
    annotation.SetOrigin(origin);
    for (const Tag tag : data.secondary.Get())
        if (auto* companion = OM::TagToTypedPointer<ANNOT_annotation>(tag))
            companion->SetOrigin(companion->GetOrigin() + step);
}

// Where a place in a view lies on the annotation's plane. Both are seen in the assembly; the annotation's own space may
// be that of a component.
Math::Point3 PutOnPlane(const ANNOT_annotation& annotation, Tag view, const Math::Point3& seen)
{
    // Plane and place must be in the same space for the projection, so orientation and origin are
    // taken to the assembly first. The inverse brings the result back into the space that
    // SetOrigin expects.
    const Math::Displacement toAssembly = Annot::ToAssembly();
    return toAssembly.GetInverse()(MAP_project_along_view(
        view, seen, toAssembly(annotation.GetOrientation()), toAssembly(annotation.GetOrigin())));
}

// The smallest step of a stretch into another one; a longer stretch keeps its start inside.
double StepInto(double low, double high, double from, double to)
{
    // In a window from 0 to 100, a stretch from -5 to 20 gives 5, one from 90 to 120 gives
    // max(-20, -90) = -20, and one inside gives 0. A stretch from 10 to 150 does not fit: max(-50,
    // -10) = -10 brings its start to 0 and lets the end stick out.
    return low < from ? from - low : std::max(std::min(to - high, 0.0), from - low);
}

// How far the annotation must move on the screen until the window shows its text.
Math::Vector3 StepIntoWindow(const ANNOT_annotation& annotation, int viewSequence)
{
    const Math::Displacement toAssembly = Annot::ToAssembly();
    // The bounds start inside out, so that the first corner sets both of them.
    Math::Point2 low { 1e10, 1e10 }, high { -1e10, -1e10 };
    // All four corners of the box are mapped, since in a turned view or plane any of them may be
    // the outermost on the screen.
    for (const double right : { 0.0, annotation.GetBoxWidth() })
        for (const double down : { 0.0, annotation.GetBoxHeight() }) {
            Math::Point3 corner = annotation.GetBoxCorner();
            ANNOT_translate_point(corner, right, -down, 0, annotation.GetOrientation(), annotation.GetScale());
            corner = MAP_abs_to_vdc(viewSequence, toAssembly(corner));
            Math::Point2 pixel;
            DSS_DVC_map_device_point(0, 0, { corner.x, corner.y }, pixel);
            low = { std::min(low.x, pixel.x), std::min(low.y, pixel.y) };
            high = { std::max(high.x, pixel.x), std::max(high.y, pixel.y) };
        }
    Math::Point2 from, to;
    DSS_DVC_ask_device_coordinates(0, 0, from, to);
    return { StepInto(low.x, high.x, from.x, to.x), StepInto(low.y, high.y, from.y, to.y), 0 };
}

// What the annotation aligned to keeps it there; the place where it touches is taken again when it is placed. Who
// places it at a snap point ties it to that.
void HoldOrigin(const Record& data, ANNOT_annotation& annotation, bool isPlaced)
{
    if (isPlaced && data.context->snap)
        return;
    // Without holdsOrigins the definition is empty, and an older one on the annotation is then
    // replaced by it instead of staying in force.
    Annot::OriginDefinition definition =
        data.helplines->holdsOrigins ? DraftingUI::Helpline::DefineOrigin(data.trail.inUse) : Annot::OriginDefinition();
    if (definition.type == originOffsetCharacter && !isPlaced)
        definition = {};  // A stack makes room when it is placed
    // During a motion an equal definition is not set again, which spares a change at each step of
    // the cursor. A placement sets it in any case.
    if (isPlaced || definition != annotation.GetOriginDefinition())
        annotation.SetOriginDefinition(definition);
    if (isPlaced)
        annotation.StandInStack();
}

// Each leader finds its side by itself; the first one's is reported.
ANN_GBL_leader_orientation_t InferLeaderSide(const Record& data, const ANNOT_annotation& annotation)
{
    // A fixed method wins over the geometry. Otherwise the first leader decides, and without one
    // the answer is leaderInferred, which ReportLeaderSide takes as nothing to report.
    if (data.inferMethod == RUBBERBAND_always_left)
        return leaderLeft;
    if (data.inferMethod == RUBBERBAND_always_right)
        return leaderRight;
    // This is a copy taken by RUBBERBAND_object_modified; leaders changed since then do not count
    // until that is called again.
    if (!data.firstLeader->has_value())
        return leaderInferred;
    return Leader::ComesFromLeft(annotation, data.firstLeader->value()) ? leaderLeft : leaderRight;
}

// Answers whether the side is another one than before.
bool ReportLeaderSide(Record& data, const ANNOT_annotation& annotation)
{
    const ANN_GBL_leader_orientation_t side = InferLeaderSide(data, annotation);
    // RUBBERBAND_change_annotation sets leaderSide back to leaderInferred, so the first side found
    // for an annotation is reported even if the former annotation had the same one.
    if (side == leaderInferred || side == data.leaderSide)
        return false;
    data.leaderSide = side;
    auto* leader = OM::TagToTypedPointer<UICOMP>(data.leaderBlock);
    // The side counts as reported, and the answer is true, even when no leader block is there to
    // hear of it. FollowCursor still passes the change on as a flag.
    if (leader && data.inferredSide)
        data.inferredSide(leader, side);
    return true;
}

// On a drawing the annotation changes to the view under the cursor. In the model it goes to the plane of another view,
// unless the user has chosen one or it belongs to a set. The view in which it was made has given it its plane.
void FollowView(Record& data, ANNOT_annotation& annotation)
{
    const auto* view = OM::TagToTypedPointer<VIEW_base>(data.context->view);
    if (!view || data.cursorView == view->GetTag())
        return;
    using Annot::PlaneBuilder;
    // On the first motion after a change of annotation cursorView is empty, and the work view
    // stands in as the former view.
    const Tag former = data.cursorView ? data.cursorView.Get() : DSS_VIEW_ask_work_view();
    const bool liesInView = annotation.GetPlaneMethod() == PlaneBuilder::modelView;
    // Noted before the view or plane is tried, so that a refusal is not tried again on every
    // motion inside the same view.
    data.cursorView = view->GetTag();
    if (annotation.IsViewDependent()) {
        DraftingUI::Rubberband::SetAnnotationView(&data, view->GetTag());
    } else if (PLACEMENT__ask_annotation_plane_option() == PlaneBuilder::modelView
        && (liesInView || former != view->GetTag()) && !DIM_SET_is_member_of_chain_or_baseline(annotation.GetTag())) {
        const Tag plane = Annot::GetViewPlane(annotation.GetOwningPart(), view->GetTag());
        Math::Matrix3 axes;
        XFORM_ask_xform(plane, axes);
        // A journalled annotation takes the plane only if it reads the same in the new axes; for
        // others this test is skipped. AcceptsPlane may still refuse.
        const bool keepsValue = !annotation.IsJournalled() || annotation.ReadsTheSameIn(axes);
        if (keepsValue && annotation.AcceptsPlane(plane))
            annotation.SetPlane(plane);
    }
}

void FollowCursor(Record& data, bool isPlaced = false)
{
    ANNOT_annotation* annotation = AnnotationOf(data);
    if (!annotation || !data.tracksCursor || !data.isRunning)
        return;

    // Declared outside the condition, so that a pause lasts to the end of the function and covers
    // the moved callback too.
    JAM::JournalPauser pauser;
    if (!data.isJournalled)
        pauser.Pause();
    if (data.followsCursorView)
        FollowView(data, *annotation);
    if (data.updatesPlane)
        ANN_update_matrix_and_origin_based_on_annot_plane(data.annotation);

    if (annotation->FindStackBase())
        annotation->RemoveAssociativeOrigin();  // The others close up, and it may come back among them
    // View and plane must be settled by now, since the cursor is put on the plane that the
    // annotation has at this moment. Align also notes trail.inUse, from which HoldOrigin makes its
    // definition, so it has to run before that.
    Math::Point3 origin = DraftingUI::Helpline::Align(
        data, *annotation, DraftingUI::Helpline::FindCursorOnPlane(*data.context, *annotation));
    MoveTo(data, *annotation, origin);
    HoldOrigin(data, *annotation, isPlaced);
    Draw(data);
    // Asked after the move, so that the side is judged with the annotation at its new place.
    const int flags = ReportLeaderSide(data, *annotation) ? RUBBERBAND_leader_side_changed : 0;
    if (data.moved)
        data.moved(&data, data.annotation, flags, &origin);
}

}

Math::Point3 DraftingUI::Helpline::FindCursorOnPlane(
    const KZUI_selection_s& context, const ANNOT_annotation& annotation)
{
    // A snap point takes the place of the cursor itself. The place then goes from device to view
    // to absolute coordinates, and from the view under the cursor to the annotation's own.
    const Math::Point3 device = context.snap ? context.snap->viewPosition : context.cursor;
    const Math::Point3 seen = MAP_view_to_abs(context.viewSequence, MAP_vdc_to_view(context.viewSequence, device));
    const Tag ownView = ES_VDG_ask_first_view(annotation.GetTag());
    // An annotation without a view of its own is projected along the view under the cursor.
    return PutOnPlane(annotation, ownView ? ownView : context.view, MAP_between_views(context.view, ownView, seen));
}

RUBBERBAND_rubberband_data_s* RUBBERBAND_allocate_rubber_data_for_component(
    UICOMP* component, KZUI_selection_s* context)
{
    // The list holds a plain pointer that cascade_destroy takes out again, so deletion has to pass
    // through there.
    Record* data = s_rubberbands->emplace_back(OM::NewObject<Record>());
    data->component = OM_ask_object_tag(component);
    data->context = context;
    data->helplines.Edit().holdsOrigins = ANNOT_ask_associative_alignment();
    // From here on motions on this context reach this record; one allocated earlier for the same
    // context gets no more of them.
    context->rubberband = data;
    RUBBERBAND_register_rubberband_callback(context, RUBBERBAND_rubber_cb);
    return data;
}

void RUBBERBAND_free_rubber_data(RUBBERBAND_rubberband_data_s* data) { OM_delete_object(data); }

void RUBBERBAND_rubberband_data_s::cascade_destroy()
{
    // The context is cleared only if the component still lives and the context still leads to this
    // record. A later record on the same context thus keeps its registration.
    if (RUBBERBAND_ask_component(this) && context->rubberband == this) {
        context->carried = NULL_TAG;
        context->motion = nullptr;
        context->rubberband = nullptr;
    }
    std::erase(*s_rubberbands, this);
    Base::cascade_destroy();
}

UICOMP* RUBBERBAND_ask_component(const RUBBERBAND_rubberband_data_s* data)
{
    return OM::TagToTypedPointer<UICOMP>(data->component);
}

RUBBERBAND_rubberband_data_s* RUBBERBAND_ask_current()
{
    // Searched from the back, so that of several running records the one allocated last wins. With
    // an empty list the search ends at once and the answer is null.
    const auto latest = std::find_if(s_rubberbands->rbegin(), s_rubberbands->rend(), RUBBERBAND_in_rubberbanding);
    return latest == s_rubberbands->rend() ? nullptr : *latest;
}

void RUBBERBAND_start(RUBBERBAND_rubberband_data_s* data)
{
    // Set before UpdateCarried, which reads it to choose between the annotation and none.
    data->isRunning = true;
    UpdateCarried(*data);
    RUBBERBAND_object_modified(data);
}

void RUBBERBAND_stop(RUBBERBAND_rubberband_data_s* data)
{
    // The helpline in use and a wait for a drop survive a stop; RUBBERBAND_cancel clears them.
    data->isRunning = false;
    data->isDragged = false;
    UpdateCarried(*data);
}

void RUBBERBAND_cancel(RUBBERBAND_rubberband_data_s* data)
{
    // The short list outlives a cancel; it is RUBBERBAND_restart that resets it.
    RUBBERBAND_stop(data);
    data->waitsForDrop = false;
    data->trail.isOverLatest = false;
    data->trail.inUse.reset();
    data->trail.dragReference = NULL_TAG;
}

void RUBBERBAND_restart(RUBBERBAND_rubberband_data_s* data)
{
    HELPLINE_reset_short_list(data);
    RUBBERBAND_start(data);
}

// Null counts as not running, while RUBBERBAND_is_dragged needs a record.
bool RUBBERBAND_in_rubberbanding(const RUBBERBAND_rubberband_data_s* data) { return data && data->isRunning; }

bool RUBBERBAND_is_dragged(const RUBBERBAND_rubberband_data_s* data) { return data->isDragged; }

Tag RUBBERBAND_ask_annotation(const RUBBERBAND_rubberband_data_s* data)
{
    return OM_ask_object_tag(AnnotationOf(*data));
}

void RUBBERBAND_change_annotation(RUBBERBAND_rubberband_data_s* data, Tag annotation)
{
    data->annotation = annotation;
    // What belonged to the former annotation is dropped, so that view and leader side are found
    // afresh. isRunning stays as it is: a running rubberband goes straight on with the new
    // annotation.
    data->cursorView = NULL_TAG;
    data->leaderSide = leaderInferred;
    UpdateCarried(*data);
    RUBBERBAND_object_modified(data);
}

void RUBBERBAND_set_cursor_tracking(RUBBERBAND_rubberband_data_s* data, bool on)
{
    if (data->tracksCursor != on)
        data->tracksCursor = on;
}

void RUBBERBAND_set_follow_cursor_view(RUBBERBAND_rubberband_data_s* data, bool on) { data->followsCursorView = on; }

void RUBBERBAND_process_annotation_placement(RUBBERBAND_rubberband_data_s* data, KZUI_selection_s*)
{
    // Has an effect only while the rubberband runs and tracks, so a placement must be processed
    // before RUBBERBAND_stop.
    FollowCursor(*data, true);
}

void RUBBERBAND_default_drag_gesture_handler(
    RUBBERBAND_rubberband_data_s* data, KZUI_selection_s* context, KZUI_SELECTION_GESTURE gesture)
{
    if (gesture == KZUI_drag_start) {
        const Tag dragged = context->candidate.object;
        // Compared before RUBBERBAND_change_annotation overwrites the stored tag. The end of the
        // drag reads it to decide whether the annotation is let go.
        data->hadAnnotation = RUBBERBAND_ask_annotation(data) == dragged;
        RUBBERBAND_change_annotation(data, dragged);
        RUBBERBAND_start(data);
        data->isDragged = true;
    } else if (gesture == KZUI_drag_end) {
        // The order counts: FollowCursor places only while isRunning is set, so it precedes the
        // cancel. The model is updated after that, when the annotation no longer follows the
        // cursor.
        FollowCursor(*data, true);
        RUBBERBAND_cancel(data);
        if (data->updatesModel)
            UPDATE_do_update_no_message();
        if (!data->hadAnnotation)
            RUBBERBAND_change_annotation(data, NULL_TAG);
    }
}

bool UI_ORIGIN_default_drag_filter(SEL_selected_object_s* selected, KZUI_selection_s* selection, GIT_presel_csr_hint_t*)
{
    const auto* annotation = OM::TagToTypedPointer<ANNOT_annotation>(selected->object);
    if (!annotation || annotation->IsInheritedPMI())
        return false;
    const Tag own = selection->rubberband ? RUBBERBAND_ask_annotation(selection->rubberband) : NULL_TAG;
    return !own || own == selected->object;
}

void RUBBERBAND_rubber_cb(KZUI_selection_s* context)
{
    Record* data = context->rubberband;
    if (!data)
        return;
    UpdateCarried(*data);  // An undo may have started or stopped the rubberband
    FollowCursor(*data);
    // Cleared only after FollowCursor, so that the alignment of this motion can still read it.
    data->trail.isOverLatest = false;
}

void RUBBERBAND_register_rubberband_callback(KZUI_selection_s* context, RUBBERBAND_motion_cb callback)
{
    context->motion = callback;
}

void RUBBERBAND_set_user_callback(RUBBERBAND_rubberband_data_s* data, RUBBERBAND_user_cb callback)
{
    data->moved = callback;
}

void RUBBERBAND_set_journal_supported(RUBBERBAND_rubberband_data_s* data, bool on) { data->isJournalled = on; }

void RUBBERBAND_set_leader_infer_method(RUBBERBAND_rubberband_data_s* data, RUBBERBAND_leader_infer_method_t method)
{
    data->inferMethod = method;
}

void RUBBERBAND_undraw(RUBBERBAND_rubberband_data_s* data) { data->isUndrawn = true; }

void RUBBERBAND_set_suppress_output(RUBBERBAND_rubberband_data_s* data, bool on)
{
    data->isSuppressed = on;
    // Does nothing when output has just been suppressed. When it is allowed again, this shows at
    // once what has moved meanwhile, unless isUndrawn still holds it back.
    Draw(*data);
}

void RUBBERBAND_set_undo_allowed(RUBBERBAND_rubberband_data_s* data, bool allowed) { data->allowsUndo = allowed; }

void RUBBERBAND_enable_collision_detection(RUBBERBAND_rubberband_data_s* data, KZUI_selection_s*, bool on)
{
    data->avoidsDialogs = on;
}

void RUBBERBAND_relocate_to_visible(RUBBERBAND_rubberband_data_s* data, KZUI_selection_s*)
{
    ANNOT_annotation* annotation = AnnotationOf(*data);
    if (!annotation)
        return;
    const Tag ownView = ES_VDG_ask_first_view(data->annotation);
    const Tag view = ownView ? ownView : DSS_VIEW_ask_work_view();
    const int sequence = DSS_VIEW_ask_vseq_of_tag(view);
    const Math::Vector3 step = StepIntoWindow(*annotation, sequence);
    // A zero step needs no move, so the annotation is neither touched nor reported.
    if (step == Math::Vector3())
        return;

    const Math::Point3 seen = Annot::ToAssembly()(annotation->GetOrigin());
    const Math::Point3 visible = MAP_vdc_to_view(sequence, MAP_abs_to_vdc(sequence, seen) + step);
    // A step across the screen can lead off the annotation's plane, so the place is projected back
    // onto it before the move.
    MoveTo(*data, *annotation, PutOnPlane(*annotation, view, MAP_view_to_abs(sequence, visible)));
    Draw(*data);
    Synchronise(*data);
}

void RUBBERBAND_object_modified(RUBBERBAND_rubberband_data_s* data)
{
    // Only the first leader is copied, as it alone decides the side. Without an annotation or
    // leader the copy is emptied, so that a leader of the former annotation has no say.
    const ANNOT_annotation* annotation = AnnotationOf(*data);
    if (annotation && annotation->GetNumLeaders() > 0)
        data->firstLeader = annotation->GetLeaderDefinition(0);
    else
        data->firstLeader = std::nullopt;
}

void RUBBERBAND_update_matrix_and_origin(RUBBERBAND_rubberband_data_s* data)
{
    if (ANN_update_matrix_and_origin_based_on_annot_plane(data->annotation))
        Synchronise(*data);
}

void RUBBERBAND_continually_update_plane(RUBBERBAND_rubberband_data_s* data, bool on, int) { data->updatesPlane = on; }

bool Annot::IsShownByRubberband(const ANNOT_annotation* annotation)
{
    // Only the latest running record counts: an annotation that belongs to an earlier one still
    // running gives false.
    const Record* running = RUBBERBAND_ask_current();
    return running && annotation && running->annotation == annotation->GetTag();
}

namespace DraftingUI::Rubberband {

void SetOriginComponent(RUBBERBAND_rubberband_data_s* data, UICOMP*,
    Tag (*pressDrag)(UICOMP* selection, const Annot::LeaderDefinition& leader),
    void (*synchronise)(UICOMP* selection, const Math::Point3& origin))
{
    // The component passed in is not kept; Synchronise hands its callback the one given at
    // allocation.
    data->pressDrag = pressDrag;
    data->synchronise = synchronise;
}

void SetLeaderComponent(RUBBERBAND_rubberband_data_s* data, UICOMP* leader,
    void (*inferredSide)(UICOMP* leader, ANN_GBL_leader_orientation_t side))
{
    // Kept as a tag, so that ReportLeaderSide can find the block gone and leave out the callback.
    data->leaderBlock = OM_ask_object_tag(leader);
    data->inferredSide = inferredSide;
}

void SetSecondaryObjects(RUBBERBAND_rubberband_data_s* data, const std::list<Tag>& objects, bool redraw)
{
    // Replaces the former list and moves nothing yet; the companions join in from the next MoveTo.
    // The redraw is for the main annotation only.
    data->secondary = objects;
    if (redraw)
        Draw(*data);
}

bool SetAnnotationView(RUBBERBAND_rubberband_data_s* data, Tag view)
{
    ANNOT_annotation* annotation = AnnotationOf(*data);
    if (!annotation || annotation->IsViewLocked() || !OM::TagToTypedPointer<VIEW_base>(view)
        || Drawing::ViewMember::IsViewMemberLocked(view))
        return false;
    const Tag former = ES_VDG_ask_first_view(data->annotation);
    // Counts as success without a change: the annotation is already in the view, or has no view to
    // be moved from.
    if (former == view || !former)
        return true;

    // Mapped while the origin still belongs to the former view. MoveTo applies the result after
    // the change of view.
    const Math::Point3 origin = MAP_between_views(former, view, annotation->GetOrigin());
    annotation->SetView(view);
    HELPLINE_reset_short_list(data);
    MoveTo(*data, *annotation, origin);
    Synchronise(*data);
    return true;
}

void Redraw(RUBBERBAND_rubberband_data_s* data, bool restart)
{
    if (restart)
        RUBBERBAND_restart(data);
    // Cleared before Draw, which would otherwise do nothing.
    data->isUndrawn = false;
    Draw(*data);
}

void SuppressUpdateOnDrag(RUBBERBAND_rubberband_data_s* data) { data->updatesModel = false; }

bool GetSuppressUpdateOnDrag(const RUBBERBAND_rubberband_data_s* data) { return !data->updatesModel; }

void AutoUpdateAutomaticBoundary(RUBBERBAND_rubberband_data_s* data, bool on) { data->updatesViewBoundary = on; }

void SetInBlockBasedEditMode(RUBBERBAND_rubberband_data_s* data, bool on) { data->movesEditedAnnotation = on; }

bool IsOriginSetByVMargin(const RUBBERBAND_rubberband_data_s* data)
{
    // Empty before the first alignment and after RUBBERBAND_cancel, so ask before cancelling.
    const auto& inUse = data->trail.inUse;
    return inUse && inUse->bit == Helpline::margin;
}

}

}
