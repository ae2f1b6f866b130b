/*
 * Stores the typed values of attributes and supplies the builder with which a dialog edits one. A
 * value is one data record whose kind tells which member counts; a list value adds its options and
 * keeps the choice as a position from 1. SetValueObject copies the record into the builder's
 * properties and into m_start, and Commit writes back just the member of that kind. The parent
 * builder, if set, names the attribute to be updated afterwards.
 */
#include "host/pmi/attribute/attribute_value.h"

#include <algorithm>

#include "host/automation/description.h"
#include "host/interfaces/attributes.h"
#include "host/object_model/schema.h"
#include "host/part/model_update.h"
#include "host/pmi/tools/part_link.h"

namespace Quor {

OM_SCHEMA(SMSP_VAL, OM::ModelClass);
OM_SCHEMA(SMSP_VAL_list, OM::ModelClass);

namespace {

const Headless::Describer<SMSP_VAL> s_describer(
    [](const SMSP_VAL& value, Headless::Description& text) { text.Add("lines", value.AskLines()); });

}

SMSP_VAL* SMSP_VAL::Create(Tag part, const SMSP_VAL_data_s& data, const std::vector<UString>& options)
{
    // Kind and class go together: Commit casts by the list kind without asking for the class.
    SMSP_VAL* value = data.kind == SMSP_VAL_KIND_list ? OM::NewObject<SMSP_VAL_list>() : OM::NewObject<SMSP_VAL>();
    value->SetOwningPart(part);
    value->SetData(data);
    if (auto* list = OM::Cast<SMSP_VAL_list>(value))
        list->options = options;
    return value;
}

SMSP::FieldValue SMSP_VAL::AskContent() const
{
    switch (m_data->kind) {
    case SMSP_VAL_KIND_integer: return m_data->integer;
    case SMSP_VAL_KIND_number: return m_data->real;
    case SMSP_VAL_KIND_multiple_string: return m_data->lines;
    // Strings and links share the text member.
    default: return m_data->text;
    }
}

TEXT_lines_s SMSP_VAL::AskLines() const
{
    TEXT_lines_s lines = SMSP::AskLinesOf(AskContent());
    // A title "Size" with the lines a and b gives "Size: a" and b. An empty value gets no line,
    // not even its title.
    if (!lines.empty())
        lines.front() = AskTitle() + ": " + lines.front();
    return lines;
}

void SMSP_VAL_list::TakeContentOf(const SMSP_VAL& source)
{
    Base::TakeContentOf(source);
    // The source must be a list value too, as the cast does not check it.
    options = static_cast<const SMSP_VAL_list&>(source).options.Get();
}

UString SMSP_VAL_list::AskChosenOption() const
{
    const int position = AskData().integer;
    // With the options A and B, position 2 gives B, while 0 and 3 give an empty text.
    return position >= 1 && position <= std::ssize(options.Get()) ? options.Get()[position - 1] : UString();
}

}

namespace Quor::PMI {

OM_SCHEMA(PmiAttributeValueBuilder, OM::ModelClass);

namespace {

template <SMSP_VAL_kind_t kind> int CreateValueBuilder(Tag part, Tag edited, JAX_BASE_BUILDER** builder)
{
    *builder = nullptr;
    const auto* value = OM::TagToTypedPointer<SMSP_VAL>(edited);
    // An edited tag has to be a value of this creator's kind; otherwise the caller gets the error
    // and a null builder. A tag of 0 is let through, and the commit then reports missing input
    // unless a value has been set by then.
    if (edited && (!value || value->AskData().kind != kind))
        return Annot::objectIsForeign;
    auto* created = OM::NewObject<PmiAttributeValueBuilder>();
    created->SetOwningPart(part);
    created->SetValueObject(edited);
    *builder = created;
    return 0;
}

constexpr const char* collection = JA::PmiAttributeCollection::interfaceName;

const JAM::CreatorRegistrant s_creators[] {
    { collection, "CreateStringValueBuilder", &CreateValueBuilder<SMSP_VAL_KIND_string> },
    { collection, "CreateMultipleStringValueBuilder", &CreateValueBuilder<SMSP_VAL_KIND_multiple_string> },
    { collection, "CreateIntegerValueBuilder", &CreateValueBuilder<SMSP_VAL_KIND_integer> },
    { collection, "CreateListValueBuilder", &CreateValueBuilder<SMSP_VAL_KIND_list> },
    { collection, "CreateUrlValueBuilder", &CreateValueBuilder<SMSP_VAL_KIND_url> },
    { collection, "CreateNumberValueBuilder", &CreateValueBuilder<SMSP_VAL_KIND_number> },
};

}

void PmiAttributeValueBuilder::SetValueObject(Tag value)
{
    SetObject(OM::TagToTypedPointer<SMSP_VAL>(value));
    if (!AskValueObject())
        return;
    const SMSP_VAL_data_s& data = AskValueObject()->AskData();
    // What Commit compares with to find out whether anything changed.
    m_start = data;
    // Both start from the one text; the kind decides which of them is written back.
    m_StringValue = m_UrlValue = data.text;
    m_IntegerValue = data.integer;
    m_NumberValue = data.real;
    m_MultipleStringValue = data.lines;
    if (const auto* list = OM::Cast<SMSP_VAL_list>(AskValueObject()))
        m_ListValue = list->AskChosenOption();
}

void PmiAttributeValueBuilder::SetParentBuilder(PmiAttributeBuilder* builder)
{
    m_parentBuilder = OM_ask_object_tag(builder);
}

PmiAttributeBuilder* PmiAttributeValueBuilder::GetParentBuilder() const
{
    return OM::TagToTypedPointer<PmiAttributeBuilder>(m_parentBuilder);
}

int PmiAttributeValueBuilder::Commit()
{
    SMSP_VAL* value = AskValueObject();
    if (!value)
        return Annot::inputIsMissing;
    // Starting from the copy keeps the members that this kind does not use.
    SMSP_VAL_data_s data = m_start;
    switch (data.kind) {
    case SMSP_VAL_KIND_string: data.text = m_StringValue; break;
    case SMSP_VAL_KIND_url: data.text = m_UrlValue; break;
    case SMSP_VAL_KIND_integer: data.integer = m_IntegerValue; break;
    case SMSP_VAL_KIND_number: data.real = m_NumberValue; break;
    case SMSP_VAL_KIND_multiple_string: data.lines = m_MultipleStringValue; break;
    case SMSP_VAL_KIND_list:
        const std::vector<UString>& options = static_cast<SMSP_VAL_list*>(value)->options;
        // Choosing B among A, B, C stores 2. A text that is no option leaves the old position, so
        // nothing counts as changed.
        if (const auto chosen = std::ranges::find(options, GetListValue()); chosen != options.end())
            data.integer = static_cast<int>(chosen - options.begin()) + 1;
    }
    // Without a change there is neither a permission check nor an update.
    if (data == m_start)
        return 0;
    // The check applies only once an attribute owns the value.
    if (const auto* attribute = OM::Cast<SMSP_ATT>(value->GetOwner()))
        KOVA::CheckMayChange(*attribute);
    value->SetData(data);
    // A second commit then compares with what was just written.
    m_start = data;
    // This only logs the attribute; running the update is left to others.
    if (const PmiAttributeBuilder* parent = GetParentBuilder())
        UPDATE_log_entity_to_update(OM_ask_object_tag(parent->AskAttribute()));
    return 0;
}

}
