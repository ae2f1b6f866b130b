#pragma once

#include "host/dialog/handles.h"

namespace Quor::AnnotUI {

// Stands at the end of a leader, which the user drags with it.
class LeaderHandle : public UIFW_point_handle {
    OM_CLASS(LeaderHandle, UIFW_point_handle)
public:
    // It is moved by its own drag, never as a selected object.
    void drag_filter(SEL_selected_object_s*, KZUI_selection_s*, GIT_presel_csr_hint_t*, bool* accept) override
    {
        *accept = false;
    }
};

}
