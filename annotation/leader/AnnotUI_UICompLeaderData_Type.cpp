// The type of a leader, and the arrowheads that go with it.

#include "annotation/leader/AnnotUI_LeaderOptions.h"
#include "annotation/leader/AnnotUI_UICompLeader.h"
#include "annotation/leader/AnnotUI_UICompLeaderSelection.h"
#include "host/annotation/core/annotation_object.h"
#include "host/annotation/core/annotation_preferences.h"
#include "host/annotation/leader/leader_builder.h"
#include "host/controls/choice_field.h"
#include "host/controls/group.h"
#include "host/controls/number_fields.h"
#include "host/controls/toggles.h"
#include "host/system/errors.h"
#include "host/system/reset.h"

namespace Quor::AnnotUI {

namespace {

// Empty until SetDefaultArrowheadType fills it. While filled it outranks both the builder and the
// preferences in GetDefaultArrowheadAndFillType.
System::SessionState<std::optional<ANN_GBL_arrowhead_and_fill_type_t>> s_defaultArrowhead;

// LeaderType serves as the index into leaderTypes, and the range check in ReconfigureUIFromType
// ends at allOver. A type added on one side only stops the build here.
static_assert(UICompLeaderData::allOver + 1 == static_cast<int>(LeaderOption::count));

bool HasDatum(const ANNOT_annotation* annotation)
{
    return annotation && Annot::LeaderUtils::GetIndexOfLeaderType(annotation->GetTag(), leaderDatum) >= 0;
}

}

void UICompLeaderData::SetDefaultArrowheadType(ANN_GBL_arrowhead_and_fill_type_t type) { *s_defaultArrowhead = type; }

void UICompLeaderData::ResetDefaultArrowheadType() { s_defaultArrowhead->reset(); }

void UICompLeaderData::set_data_from_customer_default(PART_units)
{
    m_style->set_group_expanded_state(false);
    m_leader->ReconfigureSelectionFromType(GetLeaderType(), true);
    // A row that already has a leader keeps its length, arrowhead and attachment; the defaults
    // below are for a row still without one.
    if (IsLeaderDefined())
        return;
    m_stubSize->set_value(ANN_GBL_ask_stub_size());
    m_arrowhead->set_value(Annot::LeaderData::MapToJaArrowheadType(GetDefaultArrowheadAndFillType()));
    // Must follow the default arrowhead, which is chosen without regard to the type and may be one
    // that the type does not offer.
    AdjustArrowheadFromLeaderType();
    m_verticalAttachment->set_value(Leader::Middle);
}

// Type

UICompLeaderData::LeaderType UICompLeaderData::GetLeaderType() const
{
    return static_cast<LeaderType>(m_terminatorType->ask_value());
}

// A datum drawn this way shows no stub, so ReconfigureUIFromType hides both the side and the
// length for it.
bool UICompLeaderData::IsShownStraight(LeaderType type)
{
    constexpr int straight = 1;
    return type == datum && ANN_GBL_ask_drf_datum_display() == straight;
}

void UICompLeaderData::ReconfigureUIFromType(LeaderType type)
{
    // Checked first because the type is used as an index into leaderTypes right after.
    if (type < plain || type > allOver) {
        ERROR_assertion_failed("Invalid type!");
        return;
    }
    UICompLeader& block = *m_parentLeaderComponent;
    const LeaderTypeOption& option = leaderTypes[type];
    const Annot::LeaderData* leader = GetLeaderData();
    const bool showsStub = !IsShownStraight(type);

    m_arrowhead->set_visibility(option.arrowheads != noArrowheads);
    // Bit i of the mask stands for item i of the field. A mask of 5, binary 101, shows items 0 and
    // 2 and hides the others.
    for (int i = 0; i < m_arrowhead->ask_num_items(); i++)
        m_arrowhead->set_enum_visibility(i, option.arrowheads >> i & 1);
    m_stubSide->set_visibility(option.hasStubSide && showsStub && !IsStubSideHidden());
    // A row without a leader has no lock to respect, so its side stays open to change.
    m_stubSide->set_sensitivity(!leader || !leader->GetStubLock());
    m_stubSize->set_visibility(option.hasStubSize && showsStub && block.IsStubResizeAllowed());
    m_verticalAttachment->set_visibility(option.hasVerticalAttachment && block.GetShowVerticalAttachment());
    m_leader->ReconfigureSelectionFromType(type, false);
    PostUpdateJogs();

    const bool isPlain = option.group == LeaderGroup::plain;
    block.GetLeaders()->SetApplyToAllSensitivity(isPlain && !block.IsLeaderWithExtensionLine());
    // A datum that excludes plain leaders has its style applied to all. Where the two may be
    // combined, the toggle goes off instead, so that the datum's style is not one for its plain
    // neighbours.
    if (type == datum)
        block.GetLeaders()->SetApplyToAll(!block.IsDatumCombinedWithPlainAllowed());
    else if (type == dotTerminatedDatum)
        block.GetLeaders()->SetApplyToAll(true);
}

// Item i of the field must be entry i of leaderTypes, while the mask goes by each entry's own bit.
// Hiding an item does not change a type already chosen.
void UICompLeaderData::SetAvailableTypesMask(int mask)
{
    m_availableTypes = mask;
    for (int i = 0; i < m_terminatorType->ask_num_items(); i++)
        m_terminatorType->set_enum_visibility(i, mask & leaderTypes[i].bit);
}

// Plain leaders may stand beside one datum.
void UICompLeaderData::UpdateLeaderTypeVisibility()
{
    constexpr int plainTypes = plainLeaders | allAroundLeaders | allOverLeaders;
    constexpr int combinedTypes = plainTypes | flagLeaders | datumLeaders | dotTerminatedLeaders;

    if (!m_parentLeaderComponent->IsDatumCombinedWithPlainAllowed())
        return;
    const bool isDatum = GetLeaderType() == datum;
    // Without a datum in the preview, or while a datum is being given jogs, each combinable type
    // is on offer. Once there is a datum, other rows and rows without a leader get the plain types
    // only. A finished datum falls through both tests and keeps the mask it has.
    if (!HasDatum(GetPreviewObject()) || (isDatum && IsAddingJogs()))
        SetAvailableTypesMask(combinedTypes);
    else if (!isDatum || !IsLeaderDefined())
        SetAvailableTypesMask(plainTypes);
}

void UICompLeaderData::UpdateFromTerminatorType()
{
    UICompLeader& block = *m_parentLeaderComponent;
    // Read before ReconfigureUIFromType, which hands the new type to m_leader.
    const int former = m_leader->GetLeaderType();
    const LeaderGroup formerGroup = leaderTypes[former].group, group = leaderTypes[GetLeaderType()].group;
    // Two types of the group single are not alike, even though their groups are equal, so a switch
    // between them replaces the leaders.
    const bool isAlike = group == formerGroup && group != LeaderGroup::single;
    const bool isCombined =
        block.IsDatumCombinedWithPlainAllowed() && group != LeaderGroup::single && formerGroup != LeaderGroup::single;
    ReconfigureUIFromType(GetLeaderType());

    if (block.GetNumberOfDefinedLeaders() == 0 && block.GetNumberOfLeadersInList() == 1) {
        SetDefaultArrowType();
        ShowAlertForStubSize(m_stubSize->ask_value(), false);
    } else if (!isAlike && !isCombined) {
        // The arrowhead is set first because RemoveAllLeaders copies the current row's settings
        // into the seed, from where they reach the fresh row.
        SetDefaultArrowType();
        block.RemoveAllLeaders();
    } else if (!isAlike && IsLeaderDefined()) {
        // Datum and plain may stand together here, so only the current leader gives way and the
        // others stay.
        block.RemoveCurrentLeaderAndAppendNew();
    } else {
        if (former == withoutStub)
            StartStubAnew();
        block.ApplyLeaderTypeToAll();
        ShowAlertForStubSize(m_stubSize->ask_value(), false);
    }
    // Goes through the local reference because the calls above may have taken this row off the
    // list.
    block.SetUpdateReason(UICompLeader::LEADER_CHANGED);
}

// Arrowhead

ANN_GBL_arrowhead_and_fill_type_t UICompLeaderData::GetCurrentArrowheadType() const
{
    return GetLeaderDefinition().GetArrowheadType();
}

ANN_GBL_arrowhead_and_fill_type_t UICompLeaderData::GetDefaultArrowheadAndFillType() const
{
    // The session's choice comes first, then the builder's, and the preferences serve only when
    // the component is not a leader builder.
    if (*s_defaultArrowhead)
        return **s_defaultArrowhead;
    const auto* builder = OM::Cast<Annot::LeaderBuilder>(m_parentLeaderComponent->ask_component());
    return builder ? builder->GetArrowheadType()
                   : ANN_GBL_map_arrow_type_to_ann(ANN_GBL_ask_arrowhead1_type(), ANN_GBL_ask_filled_arrowhead());
}

void UICompLeaderData::SetDefaultArrowType()
{
    const auto choose = [this](ArrowheadOption option) { m_arrowhead->set_value(static_cast<int>(option)); };
    switch (GetLeaderType()) {
    case flag:
    case extension: break;
    case datum:
        choose(ANN_GBL_ask_drafting_filled_datum_terminator_default() ? ArrowheadOption::filledDatum
                                                                      : ArrowheadOption::datum);
        break;
    case dotTerminatedDatum: choose(ArrowheadOption::filledDot); break;
    default: m_arrowhead->set_value(Annot::LeaderData::MapToJaArrowheadType(GetDefaultArrowheadAndFillType()));
    }
}

// With a mask of 6, binary 110, an arrowhead value of 0 is not offered and gives way to the type's
// default, while 1 or 2 stays. For a flag or an extension SetDefaultArrowType changes nothing.
void UICompLeaderData::AdjustArrowheadFromLeaderType()
{
    if (!(leaderTypes[GetLeaderType()].arrowheads >> m_arrowhead->ask_value() & 1))
        SetDefaultArrowType();
}

void UICompLeaderData::ArrowheadChanged(int option)
{
    TakeFromScreen(*m_arrowhead, option, true);
    UpdateFromArrowheadType();
    changed(this, UIFW_EVENT_changed);
}

void UICompLeaderData::UpdateFromArrowheadType()
{
    SyncGwifWithDialog();
    m_parentLeaderComponent->ApplyArrowheadTypeToAll();
    m_parentLeaderComponent->SetUpdateReason(UICompLeader::LEADER_CHANGED);
}

}
