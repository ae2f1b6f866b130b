/*
 * Publishes the settings of the leader block as named properties and carries changes to them into
 * the rows. The table pairs each name with a reader and a writer, and ask_properties and
 * set_property both work from it before or after the base has had its turn. Some values live in
 * the block itself, others in the fields of a row: the current one or, failing that, the seed.
 * Writers of the second kind set the field first and then spread it to the other leaders.
 */
#include <algorithm>

#include "annotation/leader/AnnotUI_LeaderOptions.h"
#include "annotation/leader/AnnotUI_UICompLeader.h"
#include "annotation/origin/AnnotUI_UICompOrigin.h"
#include "common/block_properties.h"
#include "host/controls/choice_field.h"

namespace Quor::AnnotUI {

using Property::Value;
using Named = BlockProperty<UICompLeader>;

namespace {

// By their bits. Extensions have no name there.
Property::Items ListAvailableTypes()
{
    Property::Items items;
    for (const LeaderTypeOption& type : leaderTypes)
        if (type.option != LeaderOption::extension)
            items.emplace_back(type.name, type.bit);
    // The table stands in the order of the types, so the names are put in order of their bits, the
    // second half of each pair.
    std::ranges::sort(items, {}, &Property::Items::value_type::second);
    return items;
}

// The values are those of LeaderOption and not bits, and extensions are included, unlike in
// ListAvailableTypes.
Property::Items ListLeaderTypes()
{
    Property::Items items;
    for (const LeaderTypeOption& type : leaderTypes)
        items.emplace_back(type.name, static_cast<int>(type.option));
    return items;
}

Property::Items ListVerticalAttachments()
{
    return { { "Top", Leader::Top }, { "Middle", Leader::Middle }, { "Bottom", Leader::Bottom },
        { "Legacy", Leader::Legacy } };
}

}

// Each entry gives the name, flags, reader and writer, and for a choice also the function that
// lists its items. A reader must return the same kind of value that its writer takes.
const Named UICompLeader::s_properties[] = {
    { "LeaderRequired", 0, Named::Read<&UICompLeader::m_isLeaderRequired>,
        Named::Write<&UICompLeader::SetLeaderRequired> },
    { "ProjectedLeaders", 0, [](const UICompLeader& block) { return Value(block.m_projectionStyle == projected); },
        [](UICompLeader& block, const Value& value) {
            block.m_projectionStyle = value.GetLogical() ? projected : notProjected;
        } },
    { "TerminateToScreenPosition", 0, Named::Read<&UICompLeader::m_terminateToScreenPosition>,
        Named::Write<&UICompLeader::SetCanTerminateToScreenPosition> },
    { "AvailableLeaderTypes", 0, Named::ReadMask<&UICompLeader::m_availableTypes>,
        Named::Write<&UICompLeader::SetAvailableTypesMask>, ListAvailableTypes },
    { "DefaultLeaderType", Property::TakenOver,
        [](const UICompLeader& block) { return Value(block.GetDefaultLeaderType()); },
        Named::Write<&UICompLeader::SetDefaultLeaderType>, ListLeaderTypes },
    { "ApplyToAll", 0, [](const UICompLeader& block) { return Value(block.m_leaders->IsApplyToAll()); },
        [](UICompLeader& block, const Value& value) { block.m_leaders->SetApplyToAll(value.GetLogical()); } },
    { "AllowDelete", 0, Named::Read<&UICompLeader::m_allowDeletion>, Named::Store<&UICompLeader::m_allowDeletion> },
    { "ShowVerticalAttachment", 0, Named::Read<&UICompLeader::m_showVerticalAttachment>,
        Named::Store<&UICompLeader::m_showVerticalAttachment> },
    { "VerticalAttachmentValue", Property::TakenOver,
        [](const UICompLeader& block) { return Value(block.GetVerticalAttachment()); },
        Named::Write<&UICompLeader::SetVerticalAttachment>, ListVerticalAttachments },
};

void UICompLeader::ask_properties(Property::List* list)
{
    Base::ask_properties(list);
    ListProperties(s_properties, *this, list);
}

void UICompLeader::set_property(const Value* value)
{
    // The block's own names are tried first; a name not found in the table goes to the base.
    if (!SetProperty(s_properties, *this, *value))
        Base::set_property(value);
}

void UICompLeader::SetLeaderRequired(bool required)
{
    m_isLeaderRequired = required;
    UpdateRequiredLeaderStatus();
}

void UICompLeader::SetCanTerminateToScreenPosition(bool can)
{
    // Stored even when there is no origin component to tell, so that the property still reads back
    // as it was set.
    m_terminateToScreenPosition = can;
    if (m_originComponent)
        m_originComponent->AllowScreenPositionLeaders(can);
}

void UICompLeader::SetAvailableTypesMask(int mask)
{
    // The bits in leaderTypes must fit into 16, since the block stores the mask in that width.
    // Only rows now on the list are told of it here.
    m_availableTypes = static_cast<std::int16_t>(mask);
    for (UICompLeaderData* row : GetRows())
        row->SetAvailableTypesMask(mask);
}

// With no row selected, the seed stands in, so a property set early is not lost. The result is
// therefore not null.
UICompLeaderData* UICompLeader::GetLeaderComponentForProperty() const
{
    UICompLeaderData* current = GetCurrentUICompLeaderData();
    return current ? current : &GetSeed();
}

// A selected row answers with its own type; the stored default counts only while no row is
// selected.
UICompLeaderData::LeaderType UICompLeader::GetDefaultLeaderType() const
{
    const UICompLeaderData* current = GetCurrentUICompLeaderData();
    return current ? current->GetLeaderType() : m_defaultLeaderType.Get();
}

void UICompLeader::SetDefaultLeaderType(UICompLeaderData::LeaderType type)
{
    // Stored as well as written into the field, because GetDefaultLeaderType falls back on it when
    // no row is selected.
    m_defaultLeaderType = type;
    GetLeaderComponentForProperty()->GetTerminatorTypeComp()->set_value(type);
    ApplyLeaderTypeToAll();
    ApplyUIRulesToInstance(nullptr);
}

Leader::LEADER_vertical_attachment_t UICompLeader::GetVerticalAttachment() const
{
    const int value = GetLeaderComponentForProperty()->GetVerticalAttachmentComp()->ask_value();
    return static_cast<Leader::LEADER_vertical_attachment_t>(value);
}

void UICompLeader::SetVerticalAttachment(Leader::LEADER_vertical_attachment_t attachment)
{
    GetLeaderComponentForProperty()->GetVerticalAttachmentComp()->set_value(attachment);
    ApplyVerticalAttachmentToAll();
}

}
