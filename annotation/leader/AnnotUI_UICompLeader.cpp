#include "annotation/leader/AnnotUI_UICompLeader.h"

#include "annotation/core/AnnotUI_UICompOrigin.h"
#include "host/annotation/leader/leader_builder.h"

namespace Quor::AnnotUI {

void UICompLeader::SetUICompOrigin(UICompOrigin* origin) { m_originComponent = origin; }
void UICompLeader::CommandPostConstructor(bool) {}

void UICompLeader::GetLeaderDefinition(Annot::LeaderList& leaders) const
{
    if (const auto* builder = OM::Cast<Annot::LeaderBuilder>(ask_component()))
        builder->GetLeaderDefinitions(leaders);
}

bool UICompLeader::IsDraggingHandle() const { return false; }
UICompLeaderData::LeaderType UICompLeader::GetLeaderTypeFromSelectedItem() const { return UICompLeaderData::plain; }
UICompLeaderData::LeaderSide UICompLeader::GetLeaderSideFromSelectedItem() const { return UICompLeaderData::inferred; }
void UICompLeader::UpdateAnnotation(Tag) {}
void UICompLeader::PostUpdateAnnotation(Annot::StyleBuilder*, Tag) {}
void UICompLeader::ApplyNewAnnotationPlane(Tag) {}
void UICompLeader::ApplyDataInferredFromOrigin() {}
void UICompLeader::UpdateLeadersFromNewAnnotationView(Tag, Tag) {}
Tag UICompLeader::AddLeaderPressDrag(const Annot::LeaderDefinition&, Tag annotation) { return annotation; }
void UICompLeader::ManageRetainedSensitivities(Tag, bool) {}
void UICompLeader::ManageNewItemAvailability() {}
void UICompLeader::SetBlockAvailability(bool) {}
void UICompLeader::SetParallelToScreen(bool) {}

}
