// What the leader rows and the annotation on the screen take over from each other.

#include "annotation/leader/AnnotUI_LeaderOptions.h"
#include "annotation/leader/AnnotUI_UICompLeader.h"
#include "annotation/leader/AnnotUI_UICompLeaderSelection.h"
#include "annotation/origin/AnnotUI_UICompOrigin.h"
#include "annotation/origin/AnnotUI_UICompOriginSelection.h"
#include "host/annotation/core/annotation_object.h"
#include "host/annotation/core/annotation_services.h"
#include "host/annotation/core/style_builder.h"
#include "host/annotation/leader/leader_builder.h"
#include "host/blocks/style/drafting_block_services.h"
#include "host/controls/choice_field.h"
#include "host/drawing/drawing_maps.h"
#include "host/interfaces/origin_and_leaders.h"

namespace Quor::AnnotUI {

namespace {

// Single leaders take their place from the object.
bool HasOwnEnd(ANN_LEADER_type_t type)
{
    // The table is indexed by the JA leader type, so the annotation's own type has to be
    // translated before the lookup.
    return leaderTypes[Annot::LeaderData::MapToJaLeaderType(type)].group != LeaderGroup::single;
}

}

// Null without an origin block, since the preview is reached through that block; GetLeaderRules
// hands this null on.
ANNOT_annotation* UICompLeader::GetPreviewAnnotation() const
{
    return m_originComponent ? OM::TagToTypedPointer<ANNOT_annotation>(m_originComponent->GetPreviewObject()) : nullptr;
}

// The rules hang on the context of the preview. Null means either that there is no preview or that
// its context does not implement the interface, and the caller can't tell which.
Annot::ILeaderHelperService* UICompLeader::GetLeaderRules() const
{
    const ANNOT_annotation* annotation = GetPreviewAnnotation();
    return annotation ? dynamic_cast<Annot::ILeaderHelperService*>(annotation->context.Get()) : nullptr;
}

void UICompLeader::GetLeaderDefinition(Annot::LeaderList& leaders) const
{
    if (const auto* builder = OM::Cast<Annot::LeaderBuilder>(ask_component()))
        builder->GetLeaderDefinitions(leaders);
}

void UICompLeader::UpdateHandles()
{
    for (UICompLeaderData* row : GetRows())
        row->UpdateHandles();
}

void UICompLeader::PostUpdateAnnotation(Annot::StyleBuilder* style, Tag annotation)
{
    // The rows are brought up to date before the annotation is looked at, so they are refreshed
    // even if the tag leads to no annotation.
    UpdateHandles();
    UpdateAllColumns();
    if (GetNumberOfLeadersInList() == 1)
        ManageNewItemAvailability();
    ApplyUIRulesToInstance(nullptr);

    const auto* updated = OM::TagToTypedPointer<ANNOT_annotation>(annotation);
    if (!updated)
        return;
    // A change of leaders or stubs can shift the annotation; after other updates the origin block
    // keeps the origin it has.
    const bool isMoved = m_updateReason == LEADER_ADDED || m_updateReason == LEADER_REMOVED
        || m_updateReason == STUB_SIDE_CHANGED || m_updateReason == STUB_SIZE_CHANGED;
    // While the origin block is itself busy with a change of plane, its origin must not be written
    // back from here.
    if (isMoved && m_originComponent && m_originComponent->GetUpdateReason() != UICompOrigin::PLANE_CHANGED)
        m_originComponent->GetOriginSelection()->SyncOriginFromRubberCb(updated->GetOrigin());
    if (style)
        JournalTextAngle(style, updated->GetLentAngle());
}

void UICompLeader::ApplyNewAnnotationPlane(Tag plane)
{
    for (UICompLeaderData* row : GetRows())
        row->UpdateFromNewAnnotationPlane(plane);
}

void UICompLeader::ManageRetainedSensitivities(bool insensitive)
{
    for (UICompLeaderData* row : GetRows())
        row->ForceInsensitiveForRetain(insensitive);
}

// Placement

void UICompLeader::ApplyDataInferredFromOrigin()
{
    for (UICompLeaderData* row : GetRows()) {
        // A negative index means that the row has no leader on the screen to take anything from.
        const int shown = row->FindShownLeader();
        if (shown < 0)
            continue;
        const Annot::LeaderDefinition leader = GetPreviewAnnotation()->GetLeaderDefinition(shown);
        // The stub side is taken over before the test below, so single leaders get it too,
        // although their end is left alone.
        Journalled<JA::LeaderData>().SetStubSide(row->GetLeaderData(), leader.GetStubSide());
        SELECT_OBJECT_pick_s end = row->GetLeaderData()->GetLeader()->GetPick();
        // The end stays as it is if the object determines it, if the annotation has leader rules
        // of its own, or if the point is already the same, which saves a needless SetEnd.
        if (!HasOwnEnd(leader.GetLeaderType()) || GetLeaderRules() || end.point == leader.GetTerminatorPoint())
            continue;
        end.point = leader.GetTerminatorPoint();
        row->GetLeaderSelection()->SetEnd(end);
    }
}

// The leaders have changed their sides by themselves.
void UICompLeader::SetInferredStubSideCb(ANN_GBL_leader_orientation_t)
{
    if (std::ranges::any_of(GetRows(), &UICompLeaderData::IsStubSideInferred))
        m_originComponent->RedrawPreview();
}

// View

void UICompLeader::UpdateLeadersFromNewAnnotationView(Tag view, Tag formerView)
{
    for (UICompLeaderData* row : GetDefinedRows()) {
        SELECT_OBJECT_pick_s end = row->GetLeaderData()->GetLeader()->GetPick();
        // An end picked without a view is tied to the former view, the one that applied until now.
        // An end that names its view is left as it is.
        if (!end.view) {
            end.view = formerView;
            row->GetLeaderSelection()->SetEnd(end);
        }
        // The jogs are mapped from the former view to the new one in a local list and written back
        // together. A row without jogs writes nothing.
        std::vector<Math::Point3> jogs = row->GetJogs();
        for (Math::Point3& jog : jogs)
            jog = MAP_between_views(formerView, view, jog);
        if (!jogs.empty())
            row->WriteJogsToBuilder(jogs, true);
    }
}

}
