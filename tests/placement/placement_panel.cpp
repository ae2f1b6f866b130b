/*
 * Gives the panel's blocks their behaviour. Location ties the cursor to a rubberband and its
 * helplines from init to cascade_destroy, and its filter turns what the cursor meets into a new
 * cursor position. The panel builds its tree once its base is initialised and counts its updates.
 */
#include "tests/placement/placement_panel.h"

#include "host/blocks/placement/helplines.h"
#include "host/blocks/placement/placement.h"
#include "host/object_model/schema.h"

namespace Quor::Tests {

OM_SCHEMA(Location, OM::Component);
OM_SCHEMA(LeaderEnd, OM::Component);
OM_SCHEMA(PlacementPanel, OM::Component, OM_ATTRIBUTE(0, m_location), OM_ATTRIBUTE(1, m_leaderEnd),
    OM_ATTRIBUTE(2, m_annotationView), OM_ATTRIBUTE(3, m_planes));

// The base comes first, and the rubberband must exist before the helplines are set up on it and
// switched on.
void Location::init(OM::MethodicObject* object)
{
    constexpr int everyHelpline = 507;
    Base::init(object);
    rubberband = RUBBERBAND_allocate_rubber_data_for_component(this, ask_git()->ask_context());
    DraftingUI::Helpline::SetUp(rubberband, ask_git()->ask_context(), everyHelpline);
    HELPLINE_enable_helper_lines(rubberband, true);
}

// A refused object is rejected, and a given one moves the cursor to the place worked out from it.
// Any other verdict changes nothing here, and the base filter runs in every case.
void Location::filter(UIFW_git_client* client, Tag object, bool* accept)
{
    const HELPLINE_verdict_t verdict = HELPLINE_filter_cb(object, rubberband, ask_git()->ask_context());
    if (verdict == HELPLINE_refused)
        *accept = false;
    else if (verdict == HELPLINE_given)
        RUBBERBAND_update_cursor(rubberband, *DraftingUI::Helpline::ProcessSelection(rubberband, object));
    Base::filter(client, object, accept);
}

void Location::cascade_destroy()
{
    // Freed while the component it was allocated for still exists.
    RUBBERBAND_free_rubber_data(rubberband);
    Base::cascade_destroy();
}

void LeaderEnd::FilterForDatumFeature(Tag object, Tag other, bool& accept)
{
    accept = DraftingUI::Placement::FilterForDatumFeature(object, other);
}

void PlacementPanel::init(OM::MethodicObject* object)
{
    Base::init(object);
    create_tree(nullptr, false);
}

OM::UpdateResult PlacementPanel::update()
{
    updates++;
    return Base::update();
}

}
