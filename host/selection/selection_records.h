#pragma once

#include <functional>
#include <memory>
#include <optional>
#include <vector>

#include "host/math/points_and_matrices.h"
#include "host/object_model/objects.h"
#include "host/selection/type_filters.h"

namespace Quor {

struct INFER_PT_data_s;
struct RUBBERBAND_rubberband_data_s;

// What the user does, for gesture and OnGesture; other numbers pass without effect.
enum KZUI_SELECTION_GESTURE : int {
    KZUI_pick = 0,
    KZUI_deselect = 1,      // On an object
    KZUI_handle_click = 1,  // On a handle
    KZUI_cursor_moved = 12,
    KZUI_preselect = 13,       // An object lies under the cursor
    KZUI_preselect_next = 14,  // Then another one at the same place
    KZUI_drag_start = 16,
    KZUI_drag_end = 21,
    KZUI_snap_pick = 31,
    KZUI_snap_pick_again = 32,
};

// What a step did to the selection.
enum SEL_gesture_t : int {
    SEL_none = 0,  // A candidate is being filtered
    SEL_single = 1,
    SEL_deselect = 3,
    SEL_rectangle = 5,
    SEL_rectangle_deselect = 6,
    SEL_deselect_all = 10,
    SEL_baseline = 27,  // Of a pick under the option SEL_picks_baseline
};

// One pick.
struct SEL_selected_object_s {
    Tag object = NULL_TAG;
    Tag second = NULL_TAG;  // The other curve of an intersection
    int type = 0, subtype = 0;
    int gesture = SEL_none;
    int pointType = 0;
    int viewSequence = 0;
    Tag view = NULL_TAG;
    Math::Point3 point = {};
};

// A click as the user made it, before a selection has snapped and filtered it.
struct SEL_input_s {
    SEL_selected_object_s pick;
    KZUI_SELECTION_GESTURE gesture = KZUI_pick;
};

// The step in which a selection stands; its component answers.
class SelectionOptions {
public:
    virtual ~SelectionOptions() = default;

    // Moves the dialog on to its next step.
    virtual void SetNextStep() = 0;
};

// A running selection: what may be picked, what is picked, and where the cursor is. Owned by the component's UIFW_git.
struct KZUI_selection_s {
    KZUI_selection_s() = default;
    KZUI_selection_s(const KZUI_selection_s&) = delete;
    ~KZUI_selection_s();

    SEL_filter_s filter;
    SEL_filter_s snapFilter;
    std::vector<SEL_selected_object_s> picks;
    std::vector<SEL_selected_object_s> lastStep;

    // Being filtered or pre-selected; a filter may replace its object by a substitute.
    SEL_selected_object_s candidate;

    SEL_input_s lastInput;
    int gesture = SEL_none;                    // Of the last step
    KZUI_SELECTION_GESTURE state = KZUI_pick;  // What the user did last that the filters accepted
    Tag pickedHandle = NULL_TAG;
    int handlePickState = 0;  // 1 while a handle is picked
    Math::Point3 cursor;      // Device coordinates
    int viewSequence = 0;
    Tag view = NULL_TAG;     // Under the cursor
    Tag carried = NULL_TAG;  // Moves with the cursor, so that it never lies under it
    SelectionOptions* options = nullptr;
    int applicationOptions = 0;
    unsigned int optionsMask = 0;
    bool findsAllFaces = false;  // Also hidden ones
    bool snapsInComponents = false;
    bool takesOtherParts = true;  // Off: only what the work part holds or shows
    int topFilterCategory = 0;    // The kind of objects that the screen's filter offers first
    int gestureMask = 0;
    int pickAllowed = 1;  // 0 while a handle is dragged

    // Adds a replayed pick when the component's filters accept it, without gesture or event.
    std::function<bool(const SEL_selected_object_s& pick, KZUI_SELECTION_GESTURE gesture)> insertQuietly;

    // Kinds of snap points offered, and those switched on; one bit a kind. Nothing snaps at start.
    int snapMask = 0;
    std::optional<int> snapToggles;
    bool showsSnapToolbar = true;
    int inferPointOptions = 0;
    int addedSnapTypes = 0;  // One bit a type
    bool snapsRemotely = false;
    bool snapsToKnotsLast = false;
    std::shared_ptr<INFER_PT_data_s> snap;              // None without a snap
    std::function<bool(Tag object)> acceptsSnapObject;  // The component's filter for objects to snap to
    bool (*acceptsSnap)(KZUI_selection_s*, INFER_PT_data_s* candidate) = nullptr;
    void* snapClient = nullptr;  // What acceptsSnap reads; clear it before it dies

    RUBBERBAND_rubberband_data_s* rubberband = nullptr;
    void (*motion)(KZUI_selection_s*) = nullptr;      // Called after each cursor move
    void (*stopMotion)(KZUI_selection_s*) = nullptr;  // Called when the cursor rests
};

// Gesture of the last step.
int SEL_ask_gesture(const KZUI_selection_s* selection);

// Gesture with which one object was picked.
int SEL_ask_selected_obj_gesture(const SEL_selected_object_s* pick);

// Context in which the user is picking, null for none.
KZUI_selection_s* SEL_ask_selection_of_cursor_window();

// Fills a record with the object, its type and the work view.
void SEL_initialize_selected_object_full(SEL_selected_object_s* record, Tag object);

void SEL_highlight_single(const SEL_selected_object_s* pick);

// Harmless for null and without highlight.
void SEL_unhighlight_single(const SEL_selected_object_s* pick);

// A table object: its annotation gets no origin tool.
bool SelIsTDPTableObject(Tag object);

// One bit for each option.
void SEL_set_application_option(KZUI_selection_s* selection, int option, bool on);

constexpr unsigned int SEL_picks_baseline = 0x80000000;
constexpr unsigned int SEL_picks_geometry = 0x800000;  // Only stored
void SEL_add_to_options_mask(KZUI_selection_s* selection, unsigned int mask);
void SEL_remove_from_options_mask(KZUI_selection_s* selection, unsigned int mask);

constexpr int GIT_category_bodies = 4;
inline void GIT_set_top_fp_cat(KZUI_selection_s* selection, int category) { selection->topFilterCategory = category; }

void SEL_set_find_all_faces(KZUI_selection_s* selection, bool on);
void SEL_set_interpart_selection(KZUI_selection_s* selection, bool on);

// The candidate that is being filtered, or was picked last.
SEL_selected_object_s* SEL_ask_filter_sel_obj(KZUI_selection_s* selection);

// The component through which the object was picked, 0 none.
Tag SEL_ask_selected_part_occ(const SEL_selected_object_s* pick);

// What the point dialog offers; default-made every type.
struct UI_POINT_options_s {
    std::vector<int> pointTypes;
    bool associative = true;
    int field1 = 0, field2 = 0;
};

}

namespace Quor::Headless {

// The user moves the cursor or picks in this selection.
void SetSelectionOfCursorWindow(KZUI_selection_s& selection);

}
