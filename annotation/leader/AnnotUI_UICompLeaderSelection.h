#pragma once

#include "host/blocks/placement/leader_selection_base.h"

namespace Quor::AnnotUI {

// Picks where a leader ends.
class UICompLeaderSelection : public UI::Comp::BaseLeaderSelection {
    OM_CLASS(UICompLeaderSelection, UI::Comp::BaseLeaderSelection)
public:
    // While another handle than that of the leader's end is dragged, nothing can be picked.
    void SetDraggingNonLeaderHandle(bool dragging);

private:
    OM_MEMBER(bool, m_draggingNonLeaderHandle);
};

}
