#pragma once

#include <algorithm>
#include <vector>

#include "host/pmi/attribute/attribute_fields.h"

namespace Quor::SMSP {

// An option that stands for a text.
struct Topic {
    UString name;
    TEXT_lines_s text {};
};

// An option that offers topics.
struct Category {
    UString name;
    std::vector<Topic> topics;
    bool takesFreeText = false;
};

template <class Option> std::vector<UString> NamesOf(const std::vector<Option>& options)
{
    std::vector<UString> names;
    for (const Option& option : options)
        names.push_back(option.name);
    return names;
}

// The one that a field has chosen; the first when a customer's class has given the field further options.
template <class Option>
const Option& ChosenOf(const std::vector<Option>& options, const AttributeFields& fields, FieldType choice)
{
    const auto chosen = std::ranges::find(options, fields.Get(choice), &Option::name);
    return chosen == options.end() ? options.front() : *chosen;
}

}
