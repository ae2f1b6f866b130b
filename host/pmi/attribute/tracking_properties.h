#pragma once

#include <vector>

#include "host/automation/builder_base.h"
#include "host/system/text_map.h"

namespace Quor {

// A property of PMI that can be tracked, as a check list knows it.
struct CheckListPropertyData {
    static constexpr const char* tracked = "track";
    static constexpr const char* untracked = "none";

    UString name, description, state;
};

}

namespace Quor::PMI {

struct TrackedProperty {
    UString name;
    bool isTracked;

    auto GetJournalParts() const { return std::tuple(name, isTracked); }
};

// Which properties of a part's PMI follow their source where they are inherited.
class TrackedProperties : public OM::TaggedObject {
    OM_CLASS(TrackedProperties, OM::TaggedObject)
public:
    // The defaults until something was stored. A table that an earlier version stored lacks the newer properties.
    static std::vector<TrackedProperty> AskTable(Tag part);
    static void SetTable(Tag part, std::vector<TrackedProperty> table);

    static bool IsTracked(Tag part, const UString& name);

    OM::Field<std::vector<TrackedProperty>> table { this };
};

// Whether the part of a PMI tracks the property.
bool IsTrackedNonSemantic(Tag pmi, const char* name);

namespace Inherit {

// True: nothing of an inherited PMI is locked. A preference, off at first.
bool GetAllowBidirectionalEdit(Tag pmi);

}

// Edits that table; the commit stores it in the part.
class PmiTrackingPropertiesBuilder : public JAX_BASE_BUILDER {
    OM_CLASS(PmiTrackingPropertiesBuilder, JAX_BASE_BUILDER)
public:
    static int Create(Tag part, Tag edited, JAX_BASE_BUILDER** builder);

    int AskPropertyCount() const { return static_cast<int>(m_table->size()); }
    const UString& GetPmiPropertyName(int index) const { return m_table->at(index).name; }
    bool IsTracked(int index) const { return m_table->at(index).isTracked; }

    // -1 for an unknown name.
    int FindTrackedProperty(const UString& name) const;

    // Unknown names change nothing.
    void SetPropertyTracking(const UString& name, bool tracked);
    std::vector<CheckListPropertyData> AskPropertyData() const;
    void SetPropertyData(const std::vector<CheckListPropertyData>& data);

    // A property without a default is not tracked.
    void LoadDefaultSettings();

    // The properties that the table lacks, and their addition with their defaults.
    std::vector<CheckListPropertyData> AskVersionUp() const;
    void UpdateTrackingProperties();

    int Commit() override;

private:
    void Append(const TrackedProperty& property);

    OM::Field<std::vector<TrackedProperty>> m_table { this };

    // By name. An undo leaves it alone, so it may know rows that the table no longer has.
    System::TextMap<int> m_indices;
};

}
