/*
 * Keeps, for each part, a table of which PMI properties are tracked, and lets a builder edit a
 * copy of it. Create fills the builder from the stored table or, without one, from s_defaults;
 * changes stay in the builder until Commit writes the whole table back. Rows are found by name
 * through m_indices, which Append fills together with the table. The queries at the end read the
 * stored table and a preference, so they don't see edits that are not yet committed.
 */
#include "host/pmi/attribute/tracking_properties.h"

#include <algorithm>

#include "host/automation/description.h"
#include "host/interfaces/builder_collections.h"
#include "host/object_model/schema.h"
#include "host/part/parts.h"
#include "host/system/settings.h"

namespace Quor::PMI {

OM_SCHEMA(TrackedProperties, OM::ModelClass);
OM_SCHEMA(PmiTrackingPropertiesBuilder, OM::ModelClass);

namespace {

// Serves as the table of a part that has none stored, as the target of LoadDefaultSettings and as
// the list against which an older table is completed. A row added here reaches a stored table
// through UpdateTrackingProperties and a commit.
const std::vector<TrackedProperty> s_defaults {
    { "CenterlineGapSize", true },
    { "CenterlineCrossSize", true },
    { "CenterlineExtensions", true },
    { "CenterlineAngle", true },
    { "CenterlineDisplayAsCenterPoint", true },
    { "ArrowheadType", true },
    { "Color", false },
    { "Layer", false },
    { "LeaderStubSize", false },
    { "LineWidth", false },
    { "TextAngle", false },
    { "TextFont", true },
    { "TextSize", false },
};

const JAM::CreatorRegistrant s_creator(
    JA::AnnotationManager::interfaceName, "CreatePmiTrackingPropertiesBuilder", &PmiTrackingPropertiesBuilder::Create);

const Headless::Describer<TrackedProperties> s_describer(
    [](const TrackedProperties& properties, Headless::Description& text) {
        for (const TrackedProperty& property : properties.table.Get())
            text.Show(property.name.utf8_str(), property.isTracked);
    });

// The description stays empty, and the state is one of the two strings that CheckListPropertyData
// defines.
CheckListPropertyData ToData(const TrackedProperty& property)
{
    return { property.name, {},
        property.isTracked ? CheckListPropertyData::tracked : CheckListPropertyData::untracked };
}

}

std::vector<TrackedProperty> TrackedProperties::AskTable(Tag part)
{
    // Starting from NULL_TAG asks for the first such object of the part. Finding none leads to the
    // defaults, and nothing is stored by asking.
    const auto* stored = OM::TagToTypedPointer<TrackedProperties>(OM::AskNextObjectOfPart(part, ThisClassId, NULL_TAG));
    return stored ? stored->table.Get() : s_defaults;
}

void TrackedProperties::SetTable(Tag part, std::vector<TrackedProperty> table)
{
    if (auto* stored = OM::AskRootOfPart<TrackedProperties>(part))
        stored->table = std::move(table);
}

bool TrackedProperties::IsTracked(Tag part, const UString& name)
{
    // A name that is not in the table counts as untracked.
    return std::ranges::any_of(
        AskTable(part), [&](const TrackedProperty& property) { return property.isTracked && property.name == name; });
}

int PmiTrackingPropertiesBuilder::Create(Tag part, Tag, JAX_BASE_BUILDER** builder)
{
    auto* created = OM::NewObject<PmiTrackingPropertiesBuilder>();
    // Commit stores the table in the owning part, so this has to be set before the builder is
    // handed out.
    created->SetOwningPart(part);
    // Goes through Append rather than copying the table whole, because m_indices must be filled as
    // well.
    for (const TrackedProperty& property : TrackedProperties::AskTable(part))
        created->Append(property);
    *builder = created;
    return 0;
}

void PmiTrackingPropertiesBuilder::Append(const TrackedProperty& property)
{
    // A name that is already there keeps its row and its state. UpdateTrackingProperties depends
    // on this.
    if (FindTrackedProperty(property.name) >= 0)
        return;
    // The count is taken before the row is added and so equals its index: behind 13 rows the new
    // one gets 13. Assigning also replaces an index left over from an undone row.
    m_indices[property.name.utf8_str()] = AskPropertyCount();
    m_table.Edit().push_back(property);
}

int PmiTrackingPropertiesBuilder::FindTrackedProperty(const UString& name) const
{
    const auto found = m_indices.find(name.utf8_str());
    // The second test catches an index that outlived its row. If row 13 was undone, 13 rows
    // remain, and 13 >= 13 gives -1.
    return found == m_indices.end() || found->second >= AskPropertyCount() ? -1 : found->second;
}

void PmiTrackingPropertiesBuilder::SetPropertyTracking(const UString& name, bool tracked)
{
    // Edit is called just for a real change, so setting the state a row already has does not touch
    // the field.
    if (const int index = FindTrackedProperty(name); index >= 0 && IsTracked(index) != tracked)
        m_table.Edit()[index].isTracked = tracked;
}

std::vector<CheckListPropertyData> PmiTrackingPropertiesBuilder::AskPropertyData() const
{
    std::vector<CheckListPropertyData> data;
    data.reserve(m_table->size());
    std::ranges::transform(m_table.Get(), std::back_inserter(data), ToData);
    return data;
}

void PmiTrackingPropertiesBuilder::SetPropertyData(const std::vector<CheckListPropertyData>& data)
{
    // A state other than "track" turns tracking off, and rows that the data does not mention keep
    // their state.
    for (const CheckListPropertyData& entry : data)
        SetPropertyTracking(entry.name, entry.state == CheckListPropertyData::tracked);
}

void PmiTrackingPropertiesBuilder::LoadDefaultSettings()
{
    // Clearing comes first, so that rows without a default end up untracked. Defaults that the
    // table lacks are not added here, since SetPropertyTracking ignores unknown names.
    for (TrackedProperty& property : m_table.Edit())
        property.isTracked = false;
    for (const TrackedProperty& property : s_defaults)
        SetPropertyTracking(property.name, property.isTracked);
}

std::vector<CheckListPropertyData> PmiTrackingPropertiesBuilder::AskVersionUp() const
{
    std::vector<CheckListPropertyData> missing;
    for (const TrackedProperty& property : s_defaults)
        if (FindTrackedProperty(property.name) < 0)
            missing.push_back(ToData(property));
    return missing;
}

void PmiTrackingPropertiesBuilder::UpdateTrackingProperties()
{
    // Missing rows go to the end with their default state, so existing indices and the user's
    // choices stay as they are.
    for (const TrackedProperty& property : s_defaults)
        Append(property);
}

int PmiTrackingPropertiesBuilder::Commit()
{
    TrackedProperties::SetTable(ask_owning_part(), m_table);
    return 0;
}

bool IsTrackedNonSemantic(Tag pmi, const char* name)
{
    return TrackedProperties::IsTracked(PART_ask_part_of_object(pmi), name);
}

bool Inherit::GetAllowBidirectionalEdit(Tag)
{
    // The tag is not used: the preference holds for every PMI alike.
    return System::Settings::GetLogical(System::SettingKind::Preference, "PMI_AllowBidirectionalEdit");
}

}
