#pragma once

#include "host/object_model/objects.h"

namespace Quor::Math {
struct Point3;
}

namespace Quor {

struct GIT_presel_csr_hint_t;
struct KZUI_selection_s;
struct RUBBERBAND_rubberband_data_s;
struct SEL_selected_object_s;

// Press-drag on this selection makes leaders.
void PLACEMENT_setup_selection_for_component(RUBBERBAND_rubberband_data_s* data, KZUI_selection_s* context);

// Kind of leader: 1, 2, 32, 4, 8, 16, 64, 128 for leader types 0 to 7; 0 none.
void PLACEMENT_set_leader_option(RUBBERBAND_rubberband_data_s* data, int option);

enum PLACEMENT_answer_t : int {
    PLACEMENT_wait_for_drop = 0,
    PLACEMENT_go_on = 1,
    PLACEMENT_stop = 2,
};

// Reads the pick from the context. A press on an object, or on a free place, with a leader option makes the leader and
// waits for the drop. The drop and every other gesture go on; a press on a dead object stops.
PLACEMENT_answer_t PLACEMENT_selection_cb(RUBBERBAND_rubberband_data_s* data, KZUI_selection_s* context);

// The plane method in use, as the plane block counts them.
void PLACEMENT__set_annotation_plane_option(int planeMethod);
int PLACEMENT__ask_annotation_plane_option();

// End of the linear object nearest to the pick.
void UI_LEADER_init_leader_point_for_extension(
    Tag object, int viewSequence, const Math::Point3& screen, Math::Point3& point);

}

namespace Quor::DraftingUI::Placement {

// Whether a press-drag may start: a leader option is set and the object is not the moving annotation.
bool DragFilterForComponent(RUBBERBAND_rubberband_data_s* data, SEL_selected_object_s* selected,
    KZUI_selection_s* selection, GIT_presel_csr_hint_t* hint);

// False for what belongs to another component while the user works on one inside its assembly. No leader ends there.
bool IsOfWorkPart(Tag object);

// Valid end of a datum leader: geometry, or a dimension or frame other than the given annotation.
bool FilterForDatumFeature(Tag object, Tag other);

// Whether the placement toolbar may be shown; at first it may.
void SetToolbarUseAllowed(bool isAllowed);
bool IsToolbarUseAllowed();

}
