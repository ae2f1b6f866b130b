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

UICompLeaderData* UICompLeader::GetCurrentUICompLeaderData() const
{
    return OM::Cast<UICompLeaderData>(m_leaders->ask_selected_comp());
}

UICompLeaderData* UICompLeader::GetNewLeaderComponent() const { return nullptr; }
int UICompLeader::GetLeaderIndexForInstance(const UICompLeaderData*) const { return 0; }
int UICompLeader::GetNumberOfDefinedLeaders() const { return 0; }
bool UICompLeader::CanAddNewLeader() const { return true; }
bool UICompLeader::IsLeaderWithExtensionLine() const { return false; }
bool UICompLeader::InitiateCreation() { return false; }
void UICompLeader::DeleteLeaderInstance(const UICompLeaderData*) {}
void UICompLeader::RemoveAllLeaders() {}
bool UICompLeader::RemoveCurrentLeaderAndAppendNew() { return false; }
void UICompLeader::UpdateDeleteLeaderIcon(const UICompLeaderData*) {}
void UICompLeader::ApplyArrowheadTypeToAll() {}
void UICompLeader::ApplyLeaderTypeToAll() {}
void UICompLeader::ApplyStubSideToAll() {}
void UICompLeader::ApplyStubSizeToAll() {}
void UICompLeader::ApplyVerticalAttachmentToAll() {}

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
