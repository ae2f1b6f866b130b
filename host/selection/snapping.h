#pragma once

#include "host/math/points_and_matrices.h"
#include "host/object_model/objects.h"
#include "host/selection/selection_records.h"

namespace Quor {

// Cursor that a drag filter may ask for.
struct GIT_presel_csr_hint_t {
    int cursor = 0;
};

// Bits of the snap masks, and the masks that several selections use.
enum SnapKind : int {
    SnapToInferredPoint = 2,
    SnapToCursor = 4,
    SnapToEnd = 8,
    SnapToMiddle = 16,
    SnapToControlPoint = 32,  // Existing points, ends, middles and the knots of splines
    SnapToIntersection = 64,
    SnapToCentre = 128,
    SnapToQuadrant = 256,
    SnapToPoint = 512,
    SnapToCurve = 1024,
    SnapToFace = 2048,
    SnapToTangent = 8192,
    SnapToTwoCurves = 16384,    // Their intersection, picked curve by curve
    SnapsOfSketches = 0x48000,  // Two kinds of points that only sketches have

    SnapToAnyGeometry = 8184,
    SnapToAnything = SnapToCursor | SnapToAnyGeometry,
    SnapToUsualPoints = SnapToEnd | SnapToMiddle | SnapToCentre | SnapToPoint,

    // What the references of dimensions offer, outside of sketches and in them.
    SnapToReferencePoints = SnapToEnd | SnapToMiddle | SnapToControlPoint | SnapToIntersection | SnapToCentre
        | SnapToPoint | SnapToTangent | SnapToTwoCurves,
    SnapToSketchPoints =
        SnapsOfSketches | SnapToEnd | SnapToMiddle | SnapToControlPoint | SnapToCentre | SnapToPoint | SnapToTwoCurves,
    SnapToUsualReferencePoints = SnapToControlPoint | SnapToIntersection | SnapToCentre | SnapToTwoCurves,
};

// Bits of the infer-point options.
enum INFER_PT_option_t : int {
    INFER_PT_for_vector = 16,
    INFER_PT_spline_arcs = 32,
    INFER_PT_pierces_symbols = 1024,
    INFER_PT_for_dimension = 4096,
};

enum INFER_PT_snap_type_t : int {
    INFER_PT_none = 0,
    INFER_PT_start = 1,
    INFER_PT_end = 2,
    INFER_PT_middle = 3,
    INFER_PT_on_curve = 4,
    INFER_PT_centre = 5,
    INFER_PT_existing_point = 6,
    INFER_PT_quadrant = 7,
    INFER_PT_intersection = 8,
    INFER_PT_on_face = 10,
    INFER_PT_at_position = 11,  // On no object
    INFER_PT_tangent = 13,
    INFER_PT_on_sketch_curve = 15,
    INFER_PT_two_curves = 19,
};

struct INFER_PT_object_s {
    Tag tag = NULL_TAG;
    int type = 0;
};

// The point to which the cursor snapped.
struct INFER_PT_data_s {
    INFER_PT_snap_type_t snapType = INFER_PT_none;
    INFER_PT_object_s first, second;  // Second: the other curve of an intersection
    Tag view = NULL_TAG;
    Math::Point3 viewPosition, modelPosition;
    double u = 0, v = 0;  // Parameters on a face
};

// Snap of the last pick or under the cursor, null for none.
INFER_PT_data_s* GIT_ask_snap_data(KZUI_selection_s* selection);

// Exact position of the snap point, in device coordinates and in the model.
void INFER_PT_ask_rectified_pos(const INFER_PT_data_s* snap, Math::Point3& viewPosition, Math::Point3& modelPosition);

// The kinds of snap points that are switched on; all that are offered until somebody says otherwise.
int GIT_ask_snap_toggles_mask(const KZUI_selection_s* selection);

// Points on curves are offered beside the kinds of the snap mask, or no longer.
void GIT_add_snap_types(KZUI_selection_s* selection, INFER_PT_snap_type_t type);
void GIT_remove_snap_types(KZUI_selection_s* selection, INFER_PT_snap_type_t type);

// Whether the user is shown the switches of the kinds of snap points.
void GIT_set_snap_toolbar(KZUI_selection_s* selection, bool shown);

void GIT_set_snap_remote_bit(KZUI_selection_s* selection, bool on);

// Bits that only are stored.
int GIT_ask_default_infer_pt_options(const KZUI_selection_s* selection);
void GIT_set_default_infer_pt_options(KZUI_selection_s* selection, int options);

// More kinds of gestures are reported, such as clicks on no object.
constexpr int GIT_free_points = 1;
void GIT_add_gesture_bits(KZUI_selection_s* selection, int bits);
int GIT_ask_gesture_mask(const KZUI_selection_s* selection);
void GIT_set_gesture_mask(KZUI_selection_s* selection, int mask);

// The handle that is being dragged, 0 none.
Tag GIT_ask_drag_handle(const KZUI_selection_s* selection);

using GIT_snap_candidate_cb = bool (*)(KZUI_selection_s* selection, INFER_PT_data_s* snap);

// Accepts or refuses each snap candidate; null ends it.
void GIT_register_snap_candidate_cb(KZUI_selection_s* selection, GIT_snap_candidate_cb callback);

// Called when the cursor rests.
void GIT_register_stop_motion_cb(KZUI_selection_s* selection, void (*callback)(KZUI_selection_s*), int delay);

}

namespace Quor::GIT {

// A recorded pick that can be replayed; the target selection keeps it after a hand-over.
class ActionProcessor {
public:
    explicit ActionProcessor(KZUI_selection_s* source);

    // Runs the target's filters and inserts the pick without gesture or event; whether it was taken.
    bool ProcessQuietly(KZUI_selection_s* target) const;

private:
    SEL_input_s m_input;
};

}
