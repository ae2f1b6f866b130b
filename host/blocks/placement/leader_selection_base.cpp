#include "host/blocks/placement/leader_selection_base.h"

#include "host/annotation/leader/leader_options.h"
#include "host/blocks/placement/placement.h"
#include "host/object_model/schema.h"

namespace Quor::UI::Comp {

OM_SCHEMA(BaseLeaderSelection, OM::Component, OM_ATTRIBUTE(0, m_leaderType), OM_ATTRIBUTE(1, m_leaderAllowed));

void BaseLeaderSelection::ReconfigureSelectionFromType(int leaderType, bool initial)
{
    m_leaderType = leaderType;
    allow_point_snaping(true);
    set_snap_mask(SnapToAnything);
    ask_git()->ask_context()->snapsInComponents = true;
    if (initial)
        set_toggle_mask(SnapToCursor | SnapToUsualPoints);

    *ask_filter() = {};
    if (!IsLeaderParallelToScreen())
        ConfigureSelectionFilter(ask_git()->ask_context());
}

void BaseLeaderSelection::filter(UIFW_git_client* client, Tag object, bool* accept)
{
    Base::filter(client, object, accept);
    *accept = *accept && CanEndOn(object);
}

void BaseLeaderSelection::snap_filter(UIFW_git_client* client, Tag object, bool* accept)
{
    Base::snap_filter(client, object, accept);
    *accept = *accept && CanEndOn(object);
}

bool BaseLeaderSelection::CanEndOn(Tag object)
{
    const Annot::LeaderOption type { GetLeaderType() };
    Tag preview = NULL_TAG;
    GetPreviewObject(preview);
    if (!m_leaderAllowed || object == preview || !DraftingUI::Placement::IsOfWorkPart(object))
        return false;
    if (IsLeaderParallelToScreen()
        || (type != Annot::LeaderOption::datum && type != Annot::LeaderOption::dotTerminated))
        return true;
    bool isDatumFeature = false;
    FilterForDatumFeature(object, preview, isDatumFeature);
    return isDatumFeature;
}

bool BaseLeaderSelection::TakesFreePoints()
{
    bool isAllowed = false;
    CanTerminateToScreenPosition(isAllowed);
    return isAllowed && m_leaderAllowed;
}

void BaseLeaderSelection::GetPreviewObject(Tag&) {}
void BaseLeaderSelection::CanTerminateToScreenPosition(bool&) {}
void BaseLeaderSelection::FilterForDatumFeature(Tag, Tag, bool&) {}
void BaseLeaderSelection::ConfigureSelectionFilter(KZUI_selection_s*) {}
bool BaseLeaderSelection::IsLeaderParallelToScreen() { return false; }

}
