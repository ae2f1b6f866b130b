#pragma once

#include <list>

#include "host/annotation/leader/leader_definition.h"
#include "host/object_model/objects.h"
#include "host/selection/selection_records.h"
#include "host/selection/snapping.h"

namespace Quor::DraftingUI::Helpline {
struct Reference;
}

namespace Quor {

class UICOMP;

// Lets an annotation follow the cursor of one selection component. While it runs and tracks, every cursor motion on the
// selection context moves the annotation's origin to the cursor, on the annotation's plane, or onto a helpline, snap
// point or margin near it.
struct RUBBERBAND_rubberband_data_s;

// On which side of the annotation its leaders leave.
enum RUBBERBAND_leader_infer_method_t : int {
    RUBBERBAND_side_of_leader_end = 0,
    RUBBERBAND_always_left = 2,
    RUBBERBAND_always_right = 3,
};

// Flag of a motion: leaders now leave on the other side.
constexpr int RUBBERBAND_leader_side_changed = 2;

// Called after each motion with the new origin. The result is not used.
using RUBBERBAND_user_cb = bool (*)(RUBBERBAND_rubberband_data_s* data, Tag annotation, int flags, Math::Point3* point);
using RUBBERBAND_motion_cb = void (*)(KZUI_selection_s* context);

// Life

// For the whole life of the component, which frees it.
RUBBERBAND_rubberband_data_s* RUBBERBAND_allocate_rubber_data_for_component(
    UICOMP* component, KZUI_selection_s* context);

// Stops it and takes its callbacks off the context.
void RUBBERBAND_free_rubber_data(RUBBERBAND_rubberband_data_s* data);

// None after the component died.
UICOMP* RUBBERBAND_ask_component(const RUBBERBAND_rubberband_data_s* data);

// Running

// The running rubberband, none when nothing runs.
RUBBERBAND_rubberband_data_s* RUBBERBAND_ask_current();

// The annotation follows the cursor from now on.
void RUBBERBAND_start(RUBBERBAND_rubberband_data_s* data);

// The annotation stays where it is.
void RUBBERBAND_stop(RUBBERBAND_rubberband_data_s* data);

// Stops it and forgets the helpline and leader in progress.
void RUBBERBAND_cancel(RUBBERBAND_rubberband_data_s* data);

// Starts anew with the same annotation, and with nothing to align to.
void RUBBERBAND_restart(RUBBERBAND_rubberband_data_s* data);

bool RUBBERBAND_in_rubberbanding(const RUBBERBAND_rubberband_data_s* data);

// It runs because the user has pressed on the annotation and not let go yet.
bool RUBBERBAND_is_dragged(const RUBBERBAND_rubberband_data_s* data);

// May change while a placement is processed.
Tag RUBBERBAND_ask_annotation(const RUBBERBAND_rubberband_data_s* data);
void RUBBERBAND_change_annotation(RUBBERBAND_rubberband_data_s* data, Tag annotation);

// Off: running, but the annotation stands still.
void RUBBERBAND_set_cursor_tracking(RUBBERBAND_rubberband_data_s* data, bool on);

// The annotation also changes to the view under the cursor.
void RUBBERBAND_set_follow_cursor_view(RUBBERBAND_rubberband_data_s* data, bool on);

// Fixes the annotation where it is shown; with associative origins on, the helpline in use holds it there.
void RUBBERBAND_process_annotation_placement(RUBBERBAND_rubberband_data_s* data, KZUI_selection_s* context);

// The start of a drag takes the annotation under the cursor and starts; its end places the annotation, stops, and
// lets it go unless the rubberband had it before.
void RUBBERBAND_default_drag_gesture_handler(
    RUBBERBAND_rubberband_data_s* data, KZUI_selection_s* context, KZUI_SELECTION_GESTURE gesture);

// Whether an annotation may be dragged by its origin: live, not inherited, and the rubberband's own when the context's
// rubberband has one.
bool UI_ORIGIN_default_drag_filter(
    SEL_selected_object_s* selected, KZUI_selection_s* selection, GIT_presel_csr_hint_t* hint);

// Cursor motion

// The motion itself; the driver's cursor move calls what is registered.
void RUBBERBAND_rubber_cb(KZUI_selection_s* context);

void RUBBERBAND_register_rubberband_callback(KZUI_selection_s* context, RUBBERBAND_motion_cb callback);
void RUBBERBAND_set_user_callback(RUBBERBAND_rubberband_data_s* data, RUBBERBAND_user_cb callback);

// Off: nothing that happens during a motion gets into the journal.
void RUBBERBAND_set_journal_supported(RUBBERBAND_rubberband_data_s* data, bool on);

void RUBBERBAND_set_leader_infer_method(RUBBERBAND_rubberband_data_s* data, RUBBERBAND_leader_infer_method_t method);

// Display and plane

// Hides until the next redraw.
void RUBBERBAND_undraw(RUBBERBAND_rubberband_data_s* data);

// Hides until it is switched off, whatever is redrawn.
void RUBBERBAND_set_suppress_output(RUBBERBAND_rubberband_data_s* data, bool on);

// Moves the annotation into the view's visible area.
void RUBBERBAND_relocate_to_visible(RUBBERBAND_rubberband_data_s* data, KZUI_selection_s* context);

// Reads the leaders of the annotation again.
void RUBBERBAND_object_modified(RUBBERBAND_rubberband_data_s* data);

// Takes over the annotation's present plane.
void RUBBERBAND_update_matrix_and_origin(RUBBERBAND_rubberband_data_s* data);

// The same on every motion; the option has no effect.
void RUBBERBAND_continually_update_plane(RUBBERBAND_rubberband_data_s* data, bool on, int option);

// Uses this helpline and puts its object on the short list.
void RUBBERBAND_update_cursor(RUBBERBAND_rubberband_data_s* data, const DraftingUI::Helpline::Reference& helpline);

// The user may undo while it runs.
void RUBBERBAND_set_undo_allowed(RUBBERBAND_rubberband_data_s* data, bool allowed);

// The annotation keeps clear of the windows of dialogs.
void RUBBERBAND_enable_collision_detection(RUBBERBAND_rubberband_data_s* data, KZUI_selection_s* context, bool on);

}

namespace Quor::Annot {

// Whether the running rubberband moves this annotation.
bool IsShownByRubberband(const ANNOT_annotation* annotation);

}

namespace Quor::DraftingUI::Rubberband {

// The location selection. pressDrag: a press-drag made this leader; answers the annotation to go on with. synchronise:
// the annotation was moved without a cursor motion (view, plane, relocation).
void SetOriginComponent(RUBBERBAND_rubberband_data_s* data, UICOMP* selection,
    Tag (*pressDrag)(UICOMP* selection, const Annot::LeaderDefinition& leader),
    void (*synchronise)(UICOMP* selection, const Math::Point3& origin));

// The leader block. inferredSide: called on a motion when the side for leaders changes.
void SetLeaderComponent(RUBBERBAND_rubberband_data_s* data, UICOMP* leader,
    void (*inferredSide)(UICOMP* leader, ANN_GBL_leader_orientation_t side));

// Annotations that move along.
void SetSecondaryObjects(RUBBERBAND_rubberband_data_s* data, const std::list<Tag>& objects, bool redraw);

// View of the placement; false when the annotation cannot go there.
bool SetAnnotationView(RUBBERBAND_rubberband_data_s* data, Tag view);

// Shows it again at its place, after a restart if wanted.
void Redraw(RUBBERBAND_rubberband_data_s* data, bool restart);

// No model update while dragging.
void SuppressUpdateOnDrag(RUBBERBAND_rubberband_data_s* data);
bool GetSuppressUpdateOnDrag(const RUBBERBAND_rubberband_data_s* data);

// The last motion put the origin on a virtual margin.
bool IsOriginSetByVMargin(const RUBBERBAND_rubberband_data_s* data);

// The border of the annotation's view grows with it.
void AutoUpdateAutomaticBoundary(RUBBERBAND_rubberband_data_s* data, bool on);

// The annotation is one that a dialog edits.
void SetInBlockBasedEditMode(RUBBERBAND_rubberband_data_s* data, bool on);

}
