// Where a leader ends.

#include "annotation/leader/AnnotUI_UICompLeader.h"
#include "annotation/leader/AnnotUI_UICompLeaderSelection.h"
#include "annotation/origin/AnnotUI_SnapPoint.h"
#include "host/annotation/core/annotation_services.h"
#include "host/annotation/leader/leader_builder.h"
#include "host/blocks/placement/placement.h"
#include "host/controls/number_fields.h"
#include "host/controls/toggles.h"
#include "host/dialog/framework.h"
#include "host/drawing/broken_views.h"
#include "host/geometry/shapes.h"
#include "host/pmi/design_in_context.h"
#include "host/selection/snapping.h"

namespace Quor::AnnotUI {

namespace {

using InContext = PMI::IPMIDesignInContextManager;

// A flag or an extension continues its line, from the end that is nearer to the cursor.
SELECT_OBJECT_pick_s MoveToEndOfLine(SELECT_OBJECT_pick_s end, const KZUI_selection_s& context)
{
    JAM_write_comment("The UI always maps this point to the closest end point...");
    // A centre pick goes back unchanged: neither the move to a line end nor the break mapping
    // below applies to it.
    if (end.snapType == INFER_PT_centre)
        return end;
    UI_LEADER_init_leader_point_for_extension(end.object, context.viewSequence, context.cursor, end.point);

    // A view may hide the end of a line behind a break.
    const Tag seen = Drawing::SectionlineOnBreakViewProcessor::GetBrokenCurveOfSxlineOrCline(end.object, end.view);
    // This comes after the end has been chosen, because it maps that chosen point. The curve in
    // seen serves only the mapping, and the pick goes on naming the original line.
    Drawing::CurveOnBreakViewUtils::MapOriginalCurvePointToBrokenCurvePoint(end.object, seen, end.point);
    return end;
}

}

void UICompLeaderData::SetEnd(const SELECT_OBJECT_pick_s& end, bool journalled)
{
    m_leader->SetEnd(end, journalled);
    // A leader with an end no longer counts as new. An end set here by a drag is therefore
    // reported by UpdateFromLeaderSelection as a change and not as an addition.
    m_isNewLeader = !IsLeaderDefined();
}

void UICompLeaderData::UpdateFromLeaderSelection()
{
    UICompLeader& block = *m_parentLeaderComponent;
    // With a maximum of 3, a count of 3 passes and a count of 4 empties the new end again. The
    // leader is then undefined, so the method returns below before it settles an end or moves the
    // focus.
    if (m_isNewLeader && block.GetNumberOfDefinedLeaders() > block.GetMaximumAllowableLeaders())
        m_leader->SetEnd({});
    // Must be worked out before the next line overwrites m_isNewLeader, or an added leader would
    // look like a changed one.
    const bool isAdded = m_isNewLeader && IsLeaderDefined();
    m_isNewLeader = !IsLeaderDefined();
    block.SetUpdateReason(isAdded ? UICompLeader::LEADER_ADDED : UICompLeader::LEADER_CHANGED);
    if (!IsLeaderDefined())
        return;

    const SELECT_OBJECT_pick_s& picked = GetLeaderData()->GetLeader()->GetPick();
    // SettleEnd works on a copy, so the comparison is with the pick as the builder has it. An end
    // that is already settled isn't written again.
    if (const SELECT_OBJECT_pick_s end = SettleEnd(picked); end != picked)
        m_leader->SetEnd(end);
    if (!m_shownStubSizeAlert)
        ShowAlertForStubSize(m_stubSize->ask_value(), false);

    // Adding jogs takes precedence: the focus goes to the jog list, and neither creation nor the
    // next step starts, even for a leader that has just been added.
    if (IsAddingJogs()) {
        PostUpdateJogs();
        UIFW_ask_uifw()->SetFocus(m_jogs);
    } else if (isAdded) {
        if (IsNewLeader())
            block.InitiateCreation();
        block.FocusOnNextStep();
    }
}

// A pick as the annotation can keep it, whatever becomes of the picked objects.
SELECT_OBJECT_pick_s UICompLeaderData::SettleEnd(SELECT_OBJECT_pick_s end) const
{
    const LeaderType type = GetLeaderType();
    // Datums keep the object they were picked on, and so does a pick without an object. No point
    // is created for them.
    if (!end.object || type == datum || type == dotTerminatedDatum)
        return InContext::MapPickToWorkPart(end);
    if (type == flag || type == extension)
        return InContext::MapPickToWorkPart(MoveToEndOfLine(end, *m_leader->ask_git()->ask_context()));

    const Tag point = CreatePointAtSnap(end.snapType);
    if (!point)
        return InContext::MapPickToWorkPart(end);
    // From here the pick refers to the created point instead of the picked object. Only the snap
    // type and the view are carried over, and the coordinates are read back from the point.
    end = { .snapType = end.snapType, .object = point, .view = end.view };
    ES_ask_coordinates_of_point(point, end.point);
    return end;
}

// None where the snapped object itself can hold the leader.
Tag UICompLeaderData::CreatePointAtSnap(int snapType) const
{
    const INFER_PT_data_s* snap = GIT_ask_snap_data(m_leader->ask_git()->ask_context());
    if (!snap)
        return NULL_TAG;
    // Where the block has its own leader rules, they alone decide. Even if they create no point,
    // the test for centre and intersection below isn't reached.
    if (Annot::ILeaderHelperService* rules = m_parentLeaderComponent->GetLeaderRules())
        return rules->CreateTerminatorPoint(snap);
    // A centre or an intersection needs a point of its own, as the centre of a circle doesn't lie
    // on the circle. For other snaps SettleEnd gets NULL_TAG and keeps the picked object.
    const bool isOffObject = snapType == INFER_PT_centre || snapType == INFER_PT_intersection;
    return isOffObject ? CreateSnapPoint(*snap, m_leader->ask_smart_object_update_option()) : NULL_TAG;
}

}
