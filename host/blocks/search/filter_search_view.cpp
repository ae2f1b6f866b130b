/*
 * Supplies the labels of the filter conditions in the user's language, finds a condition by its
 * label, and creates the filter objects that carry such a label.
 */
#include "host/blocks/search/filter_search_view.h"

#include "host/object_model/schema.h"
#include "host/system/localisation.h"

namespace Quor::UI::Comp {

OM_SCHEMA(ViewFilter, OM::ModelClass);

namespace {

struct Label {
    const char *key, *text;
};

// The order must be that of FilterCondition, since FindFilterCondition casts the index: "ends
// with" matches entry 5 and becomes endsWith.
constexpr Label s_conditions[] {
    { "FILTER_CONTAINS_STRING", "Contains" },
    { "FILTER_EQUALS_STRING", "Equals" },
    { "FILTER_DOES_NOT_CONTAIN_STRING", "Does Not Contain" },
    { "FILTER_DOES_NOT_EQUAL_STRING", "Does Not Equal" },
    { "FILTER_BEGINS_WITH_STRING", "Begins With" },
    { "FILTER_ENDS_WITH_STRING", "Ends With" },
};

}

std::vector<UString> AskFilterConditionLabels()
{
    std::vector<UString> labels;
    for (const Label& label : s_conditions)
        labels.push_back(System::L10N::Localize("FilterSearch", label.key, label.text, "FILTER_CONDITION_STRING"));
    return labels;
}

std::optional<FilterCondition> FindFilterCondition(const UString& label)
{
    // Compares with the translated labels, so a label stored under another language may find
    // nothing.
    const std::vector<UString> labels = AskFilterConditionLabels();
    for (std::size_t i = 0; i < labels.size(); i++)
        if (labels[i].equal_i(label))
            return static_cast<FilterCondition>(i);
    return std::nullopt;
}

ViewFilter* ViewFilterFactory::Create(const UString& name, const ViewFilter::Terms& terms)
{
    auto* filter = OM::NewObject<ViewFilter>();
    filter->m_name = name;
    filter->m_terms = terms;
    return filter;
}

}
