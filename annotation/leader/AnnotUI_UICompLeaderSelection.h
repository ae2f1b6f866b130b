#pragma once

#include "host/automation/picks.h"
#include "host/blocks/placement/leader_selection_base.h"

namespace Quor::AnnotUI {

class UICompLeader;

// Picks where a leader ends.
class UICompLeaderSelection : public UI::Comp::BaseLeaderSelection {
    OM_CLASS(UICompLeaderSelection, UI::Comp::BaseLeaderSelection)
public:
    void dialog_post_constructor(DLG_cb_data_s* data) override;
    void focus(bool gained) override;

    // Writes the end into the leader and shows it.
    void SetEnd(const SELECT_OBJECT_pick_s& end, bool journalled = true);

    // While another handle than that of the leader's end is dragged, nothing can be picked.
    void SetDraggingNonLeaderHandle(bool dragging);

protected:
    void GetPreviewObject(Tag& annotation) override;
    void CanTerminateToScreenPosition(bool& allowed) override;
    void FilterForDatumFeature(Tag object, Tag other, bool& accept) override;
    void ConfigureSelectionFilter(KZUI_selection_s* context) override;
    bool IsLeaderParallelToScreen() override;

private:
    // None before the row has joined its list.
    const UICompLeader* GetUICompLeader() const;

    OM_MEMBER(bool, m_draggingNonLeaderHandle);
};

}
