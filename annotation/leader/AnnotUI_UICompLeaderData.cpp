#include "annotation/leader/AnnotUI_UICompLeaderData.h"

#include "annotation/leader/AnnotUI_UICompLeader.h"
#include "host/annotation/leader/leader_builder.h"
#include "host/controls/choice_field.h"
#include "host/interfaces/builder_collections.h"
#include "host/part/part_context.h"
#include "host/system/errors.h"

namespace Quor::AnnotUI {

void UICompLeaderData::SetDefaultArrowheadType(ANN_GBL_arrowhead_and_fill_type_t) {}
void UICompLeaderData::ResetDefaultArrowheadType() {}
void UICompLeaderData::SetFocusChangeCallback(FocusChangeCallback) {}

Annot::LeaderData* UICompLeaderData::GetLeaderData() const { return OM::Cast<Annot::LeaderData>(ask_component()); }

void UICompLeaderData::GetLeaderDefinition(Annot::LeaderDefinition& definition) const
{
    if (const Annot::LeaderData* leader = GetLeaderData())
        leader->GetLeaderDefinition(definition);
}

void UICompLeaderData::SetLeaderDefinition(const Annot::LeaderDefinition& definition)
{
    if (Annot::LeaderData* leader = GetLeaderData())
        leader->SetLeaderDefinition(definition);
    refresh_dialog();
}

bool UICompLeaderData::IsLeaderDefined() const
{
    Annot::LeaderDefinition definition;
    GetLeaderDefinition(definition);
    return Annot::LeaderBuilder::IsLeaderDefined(definition);
}

UICompLeaderData::LeaderType UICompLeaderData::GetLeaderType() const
{
    return static_cast<LeaderType>(m_terminatorType->ask_value());
}

ANN_GBL_arrowhead_and_fill_type_t UICompLeaderData::GetCurrentArrowheadType() const { return {}; }
bool UICompLeaderData::IsStubSideInferred() const { return m_stubSide->ask_value() == inferred; }

void UICompLeaderData::ReconfigureUIFromType(LeaderType) {}
void UICompLeaderData::SetAvailableTypesMask(int mask) { m_availableTypes = mask; }
void UICompLeaderData::UpdateLeaderTypeVisibility() {}
void UICompLeaderData::AdjustArrowheadFromLeaderType() {}
void UICompLeaderData::ForceInsensitiveForRetain(bool) {}
void UICompLeaderData::ManageStubSideVisibilty(bool hide) { m_hideStubSide = hide; }
void UICompLeaderData::ShowAlertForStubSize(double, bool) {}

std::vector<Math::Point3> UICompLeaderData::GetJogs() const
{
    Annot::LeaderDefinition definition;
    GetLeaderDefinition(definition);
    return definition.GetJogs();
}

void UICompLeaderData::WriteJogsToBuilder(const std::vector<Math::Point3>&, bool) {}
void UICompLeaderData::RemoveAllJogs() {}
void UICompLeaderData::PostUpdateJogs() {}
void UICompLeaderData::UpdateJogToggleVisibility() {}
void UICompLeaderData::UpdateJogSelectionSensitivity() {}

void UICompLeaderData::CreateHandles() {}
void UICompLeaderData::UpdateHandles(bool) {}
void UICompLeaderData::UpdateHandleVisibilityForParallelToScreen(bool) {}
void UICompLeaderData::UpdateFromNewAnnotationPlane(Tag) {}
void UICompLeaderData::SyncGwifWithDialog() {}
void UICompLeaderData::SetLeaderIndex(int) {}
bool UICompLeaderData::IsTerminatorHandle(Tag) const { return false; }
bool UICompLeaderData::IsJogHandle(Tag) const { return false; }

void UICompLeaderData::init(OM::MethodicObject* leaderData)
{
    Base::init(leaderData);
    JAX_BASE_BUILDER* builder = OM::Cast<JAX_BASE_BUILDER>(leaderData);
    if (!leaderData && !m_isSeed) {
        auto* manager = JAM::ClassInitializer::GetJournalledInterface<JA::AnnotationManager>(
            "OrvoOpen.Annotations.AnnotationManager");
        if (const int code = manager->CreateLeaderData(CONTEXT_ask_work_part(), NULL_TAG, &builder); code || !builder)
            ERROR_raise("AnnotUI_UICompLeaderData", __LINE__, code, "Create LeaderData failed");
    }
    set_component(builder);
    create_tree(builder, leaderData != nullptr);
}

void UICompLeaderData::cascade_destroy() { Base::cascade_destroy(); }
void UICompLeaderData::set_default_configuration() { Base::set_default_configuration(); }
void UICompLeaderData::set_data_from_customer_default(PART_units) {}
OM::UpdateResult UICompLeaderData::update() { return OM::UpdateResult(1); }
void UICompLeaderData::on_undo() { Base::on_undo(); }
bool UICompLeaderData::can_focus() { return true; }
void UICompLeaderData::focus(bool gained) { Base::focus(gained); }
void UICompLeaderData::focus_notify(OM::Object* object, bool gained) { Base::focus_notify(object, gained); }
void UICompLeaderData::set_handle_visibility(bool flag, bool show) { Base::set_handle_visibility(flag, show); }
int UICompLeaderData::ask_num_popup_items(GIT_popup_event_s*) { return 0; }
int UICompLeaderData::ask_popup_items(GIT_popup_event_s*, DYN_POP_item_s**) { return 0; }

UICompLeaderData* UICompLeaderDataFactory::Create(OM::MethodicObject* leaderData, UICompLeader* block, int)
{
    auto* row = OM::NewObject<UICompLeaderData>();
    row->m_parentLeaderComponent = block;
    row->init(leaderData);
    row->post_init();
    return row;
}

UICompLeaderData* UICompLeaderDataFactory::CreateNew(OM::MethodicObject* leaderData, UICompLeader* block, int index)
{
    return Create(leaderData, block, index);
}

UICompLeaderData* UICompLeaderDataFactory::CreateSeed(UICompLeader* block)
{
    auto* row = OM::NewObject<UICompLeaderData>();
    row->m_parentLeaderComponent = block;
    row->m_isSeed = true;
    row->init(nullptr);
    row->post_init();
    return row;
}

}
