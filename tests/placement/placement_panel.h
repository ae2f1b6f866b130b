/*
 * Declares a small panel that puts the placement blocks together for tests. Location follows the
 * cursor, LeaderEnd answers the questions of its base class from plain fields that a test can set,
 * and the panel holds both beside the blocks for the view and the plane.
 */
#pragma once

#include "host/blocks/placement/drafting_view_selection.h"
#include "host/blocks/placement/leader_selection_base.h"
#include "host/blocks/placement/principal_plane_selector.h"
#include "host/blocks/placement/rubberband.h"

// A dialog that places annotations with the ready-made blocks.
namespace Quor::Tests {

// Carries an annotation with the cursor; what the cursor meets gives helplines.
class Location : public UICOMP_selection {
    OM_CLASS(Location, UICOMP_selection)
public:
    void init(OM::MethodicObject* object) override;
    void filter(UIFW_git_client* client, Tag object, bool* accept) override;
    void cascade_destroy() override;

    // Null until init allocates it; cascade_destroy frees it.
    RUBBERBAND_rubberband_data_s* rubberband = nullptr;
};

class LeaderEnd : public UI::Comp::BaseLeaderSelection {
    OM_CLASS(LeaderEnd, UI::Comp::BaseLeaderSelection)
public:
    // Handed out as the annotation being previewed; null until a test sets it.
    Tag preview = NULL_TAG;
    // Both are read anew at each question, so a test can change them while the panel is in use.
    bool endsAnywhere = false, isParallelToScreen = false;

protected:
    void GetPreviewObject(Tag& annotation) override { annotation = preview; }
    void CanTerminateToScreenPosition(bool& allowed) override { allowed = endsAnywhere; }
    void FilterForDatumFeature(Tag object, Tag other, bool& accept) override;
    bool IsLeaderParallelToScreen() override { return isParallelToScreen; }
};

class PlacementPanel : public UICOMP {
    OM_CLASS(PlacementPanel, UICOMP)
public:
    void init(OM::MethodicObject* object) override;
    OM::UpdateResult update() override;

    // Goes up by one with each call of update, before the base class does its work.
    int updates = 0;

    // The children are also registered in the schema, under the numbers 0 to 3 in this order.
    OM_CHILD(Location, m_location);
    OM_CHILD(LeaderEnd, m_leaderEnd);
    OM_CHILD(DrawingUI::UICompSelectDraftingView, m_annotationView);
    OM_CHILD(UI::Comp::Planora, m_planes);
};

}
