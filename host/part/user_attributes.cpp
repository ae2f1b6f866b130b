#include "host/part/user_attributes.h"

#include "host/automation/description.h"
#include "host/object_model/schema.h"
#include "host/part/occurrences.h"
#include "host/part/parts.h"

namespace Quor {

namespace {

// All attributes of one part and its objects.
class AttributeTable : public OM::TaggedObject {
    OM_CLASS(AttributeTable, OM::TaggedObject)
public:
    OM::Field<std::map<std::pair<Tag, UString>, UString>> values { this };
};
OM_SCHEMA(AttributeTable, OM::ModelClass);

const Headless::Describer<AttributeTable> s_describer(
    [](const AttributeTable& table, Headless::Description& text) { text.Add("values", table.values); });

}

std::optional<UString> Part::AskAttribute(Tag object, const UString& title)
{
    const auto* table = OM::AskRootOfPart<AttributeTable>(PART_ask_part_of_object(object));
    if (!table)
        return std::nullopt;
    if (const auto found = table->values->find({ object, title }); found != table->values->end())
        return found->second;
    return OCC_is_occurrence(object) ? AskAttribute(OCC_ask_prototype_of_occ(object), title) : std::nullopt;
}

void Headless::SetAttribute(Tag object, const UString& title, const UString& value)
{
    if (auto* table = OM::AskRootOfPart<AttributeTable>(PART_ask_part_of_object(object)))
        table->values.Edit()[{ object, title }] = value;
}

}
