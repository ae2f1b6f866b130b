#include "host/selection/snapping.h"

namespace Quor {

INFER_PT_data_s* GIT_ask_snap_data(KZUI_selection_s* selection) { return selection ? selection->snap.get() : nullptr; }

void INFER_PT_ask_rectified_pos(const INFER_PT_data_s* snap, Math::Point3& viewPosition, Math::Point3& modelPosition)
{
    if (!snap)
        return;
    viewPosition = snap->viewPosition;
    modelPosition = snap->modelPosition;
}

int GIT_ask_snap_toggles_mask(const KZUI_selection_s* selection)
{
    return selection->snapToggles.value_or(selection->snapMask);
}

void GIT_add_snap_types(KZUI_selection_s* selection, INFER_PT_snap_type_t type)
{
    selection->addedSnapTypes |= 1 << type;
}

void GIT_remove_snap_types(KZUI_selection_s* selection, INFER_PT_snap_type_t type)
{
    selection->addedSnapTypes &= ~(1 << type);
}

void GIT_set_snap_toolbar(KZUI_selection_s* selection, bool shown) { selection->showsSnapToolbar = shown; }

void GIT_set_snap_remote_bit(KZUI_selection_s* selection, bool on) { selection->snapsRemotely = on; }

int GIT_ask_gesture_mask(const KZUI_selection_s* selection) { return selection->gestureMask; }

void GIT_set_gesture_mask(KZUI_selection_s* selection, int mask) { selection->gestureMask = mask; }

Tag GIT_ask_drag_handle(const KZUI_selection_s* selection)
{
    return selection->pickAllowed ? NULL_TAG : selection->pickedHandle;
}

int GIT_ask_default_infer_pt_options(const KZUI_selection_s* selection)
{
    return selection ? selection->inferPointOptions : 0;
}

void GIT_set_default_infer_pt_options(KZUI_selection_s* selection, int options)
{
    if (selection)
        selection->inferPointOptions = options;
}

void GIT_add_gesture_bits(KZUI_selection_s* selection, int bits)
{
    if (selection)
        selection->gestureMask |= bits;
}

void GIT_register_snap_candidate_cb(KZUI_selection_s* selection, GIT_snap_candidate_cb callback)
{
    if (selection)
        selection->acceptsSnap = callback;
}

void GIT_register_stop_motion_cb(KZUI_selection_s* selection, void (*callback)(KZUI_selection_s*), int)
{
    if (selection)
        selection->stopMotion = callback;
}

namespace GIT {

ActionProcessor::ActionProcessor(KZUI_selection_s* source) : m_input(source->lastInput) {}

bool ActionProcessor::ProcessQuietly(KZUI_selection_s* target) const
{
    return target && target->insertQuietly && target->insertQuietly(m_input.pick, m_input.gesture);
}

}

}
