// What the leader rows and the annotation on the screen take over from each other.

#include <numbers>

#include "annotation/core/AnnotUI_UICompOrigin.h"
#include "annotation/core/AnnotUI_UICompOriginSelection.h"
#include "annotation/leader/AnnotUI_UICompLeader.h"
#include "annotation/leader/AnnotUI_UICompLeaderSelection.h"
#include "host/annotation/core/annotation_object.h"
#include "host/annotation/core/annotation_services.h"
#include "host/annotation/core/associativity.h"
#include "host/annotation/core/style_builder.h"
#include "host/annotation/leader/leader_builder.h"
#include "host/blocks/style/drafting_block_services.h"
#include "host/drawing/drawing_maps.h"
#include "host/interfaces/origin_and_leaders.h"
#include "host/interfaces/points_and_sections.h"

namespace Quor::AnnotUI {

namespace {

// All others take their place from the object.
bool HasOwnEnd(ANN_LEADER_type_t type)
{
    switch (type) {
    case leaderPlain:
    case leaderAllAround:
    case leaderWithoutStub:
    case leaderDatum:
    case leaderAllOver: return true;
    default: return false;
    }
}

// The end of a leader when its annotation goes to another view. On an object it stays as the former view shows it; a
// place on the screen goes along.
SELECT_OBJECT_pick_s MoveEnd(SELECT_OBJECT_pick_s end, Tag view, Tag formerView)
{
    if (end.object && !Annot::AssociativityUtils::InferScreenPositionAssociativity(end.object)) {
        if (!end.view)
            end.view = formerView;
        return end;
    }
    end.point = MAP_between_views(formerView, view, end.point);
    end.view = NULL_TAG;
    if (end.object)
        JAM::ClassInitializer::GetJournalledInterface<JA::Point>("OrvoOpen.Point")
            ->SetCoordinates(end.object, end.point);
    return end;
}

}

ANNOT_annotation* UICompLeader::GetPreviewAnnotation() const
{
    return m_originComponent ? OM::TagToTypedPointer<ANNOT_annotation>(m_originComponent->GetPreviewObject()) : nullptr;
}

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

void UICompLeader::PostUpdateAnnotation(Annot::StyleBuilder* style, Tag annotation)
{
    for (UICompLeaderData* row : GetRows())
        row->UpdateHandles();
    if (GetRows().size() == 1)
        ManageNewItemAvailability();
    ApplyUIRulesToInstance(nullptr);

    const auto* updated = OM::TagToTypedPointer<ANNOT_annotation>(annotation);
    if (!updated)
        return;
    const bool isMoved = m_updateReason == LEADER_ADDED || m_updateReason == LEADER_REMOVED
        || m_updateReason == STUB_SIDE_CHANGED || m_updateReason == STUB_SIZE_CHANGED;
    if (isMoved && m_originComponent && m_originComponent->GetUpdateReason() != UICompOrigin::PLANE_CHANGED)
        m_originComponent->GetOriginSelection()->SyncOriginFromRubberCb(updated->GetOrigin());
    if (style && GetLeaderTypeFromSelectedItem() == UICompLeaderData::flag) {
        ANN_GBL_all_annotation_prefs_t preferences = style->GetAnnotationPreferences();
        preferences.angle = updated->GetAngle() * 180 / std::numbers::pi;
        JournalStyleChanges(style, preferences);
    }
}

void UICompLeader::ApplyNewAnnotationPlane(Tag plane)
{
    for (UICompLeaderData* row : GetRows())
        row->UpdateFromNewAnnotationPlane(plane);
}

void UICompLeader::ManageRetainedSensitivities(Tag, bool insensitive)
{
    for (UICompLeaderData* row : GetRows())
        row->ForceInsensitiveForRetain(insensitive);
}

// Placement

void UICompLeader::ApplyDataInferredFromOrigin()
{
    const auto& journalled =
        *JAM::ClassInitializer::GetJournalledInterface<JA::LeaderData>("OrvoOpen.Annotations.LeaderData");
    const Annot::LeaderList placed(GetPreviewAnnotation());
    const std::vector<UICompLeaderData*> rows = GetDefinedRows();
    for (std::size_t i = 0; i < std::min(rows.size(), placed.GetLeaderList().size()); i++) {
        const Annot::LeaderDefinition& leader = placed.GetLeaderList()[i];
        Annot::LeaderData* data = rows[i]->GetLeaderData();
        if (data->GetStubSide() != leader.GetStubSide())
            journalled.SetStubSide(data, leader.GetStubSide());
        SELECT_OBJECT_pick_s end = data->GetLeader()->GetPick();
        if (!HasOwnEnd(leader.GetLeaderType()) || GetLeaderRules() || end.point == leader.GetTerminatorPoint())
            continue;
        end.point = leader.GetTerminatorPoint();
        rows[i]->GetLeaderSelection()->SetEnd(end);
    }
}

void UICompLeader::SetInferredStubSide(ANN_GBL_leader_orientation_t orientation)
{
    ANNOT_annotation* annotation = GetPreviewAnnotation();
    const std::vector<UICompLeaderData*> rows = GetDefinedRows();
    bool isChanged = false;
    for (int i = 0; annotation && i < std::min<int>(rows.size(), annotation->GetNumLeaders()); i++) {
        const UICompLeaderData::LeaderType type = rows[i]->GetLeaderType();
        if (!rows[i]->IsStubSideInferred() || type == UICompLeaderData::flag || type == UICompLeaderData::extension)
            continue;
        Annot::LeaderDefinition leader = annotation->GetLeaderDefinition(i);
        leader.SetStubSide(orientation == leaderLeft ? UICompLeaderData::left : UICompLeaderData::right);
        annotation->SetLeaderDefinition(i, leader);
        isChanged = true;
    }
    if (isChanged)
        m_originComponent->RedrawPreview();
}

// View

void UICompLeader::UpdateLeadersFromNewAnnotationView(Tag view, Tag formerView)
{
    for (UICompLeaderData* row : GetDefinedRows()) {
        row->GetLeaderSelection()->SetEnd(MoveEnd(row->GetLeaderData()->GetLeader()->GetPick(), view, formerView));
        std::vector<Math::Point3> jogs = row->GetJogs();
        for (Math::Point3& jog : jogs)
            jog = MAP_between_views(formerView, view, jog);
        if (!jogs.empty())
            row->WriteJogsToBuilder(jogs, true);
    }
}

}
