#pragma once

#include "host/dialog/handles.h"

namespace Quor::AnnotUI {

// Stands at the stub of a leader, whose length the user drags with it where the dialog allows that.
class StubHandle : public UIFW_linear_handle {
    OM_CLASS(StubHandle, UIFW_linear_handle)
public:
    void SetDragAllowed(bool allowed) { m_dragAllowed = allowed; }

    void drag_filter(SEL_selected_object_s* selected, KZUI_selection_s* selection, GIT_presel_csr_hint_t* hint,
        bool* accept) override;

private:
    OM_MEMBER(bool, m_dragAllowed) = true;
};

}
