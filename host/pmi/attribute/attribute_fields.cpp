/*
 * Holds the fields of an attribute and keeps dependent ones in step through a rule, a plain
 * function that its class supplies. Set is the checked way in and runs the rule after a change;
 * the rule answers with SetOptions and Fill, which don't run it again. Lookups go by type through
 * a short list whose order is also that of the lines shown.
 */
#include "host/pmi/attribute/attribute_fields.h"

#include <algorithm>

#include "host/system/numbers.h"

namespace Quor::SMSP {

namespace {

bool Takes(const AttributeField& field, const FieldValue& value)
{
    // The variant index is the type: an int field never takes a text. Only text fields may have
    // options, since std::get would throw for others.
    if (field.isLocked || value.index() != field.value.index())
        return false;
    return field.options.empty() || field.takesOtherTexts
        || std::ranges::count(field.options, std::get<UString>(value)) > 0;
}

}

AttributeFields::AttributeFields(std::vector<AttributeField> fields, Rule rule)
    : m_fields(std::move(fields)), m_rule(rule)
{
    // FieldValue() is an empty text, so a preset value stays.
    for (AttributeField& field : m_fields)
        if (!field.options.empty() && field.value == FieldValue())
            field.value = field.options.front();
    if (m_rule)
        m_rule(*this, PMI_PMIATTR_none);
}

const AttributeField& AttributeFields::operator[](FieldType type) const
{
    // Static, because callers get a reference.
    static const AttributeField missing { PMI_PMIATTR_none };
    const auto field = std::ranges::find(m_fields, type, &AttributeField::type);
    return field == m_fields.end() ? missing : *field;
}

AttributeField* AttributeFields::Find(FieldType type)
{
    const auto field = std::ranges::find(m_fields, type, &AttributeField::type);
    return field == m_fields.end() ? nullptr : &*field;
}

int AttributeFields::GetPosition(FieldType type) const
{
    const std::vector<UString>& options = (*this)[type].options;
    const auto chosen = std::ranges::find(options, Get(type));
    // In the options A, B, C the choice B has index 1 and so position 2.
    return chosen == options.end() ? 0 : static_cast<int>(chosen - options.begin()) + 1;
}

void AttributeFields::Set(FieldType type, FieldValue value)
{
    AttributeField* field = Find(type);
    // An equal value runs no rule.
    if (!field || field->value == value || !Takes(*field, value))
        return;
    field->value = std::move(value);
    if (m_rule)
        m_rule(*this, type);
}

void AttributeFields::SetOptions(FieldType type, std::vector<UString> options)
{
    AttributeField* field = Find(type);
    if (!field)
        return;
    // Must be asked before the options change. Choice 2 of A, B becomes Y among X, Y, Z; choice 3
    // becomes X when only X, Y are left. An empty list leaves the value alone.
    const int position = GetPosition(type);
    if (!options.empty())
        field->value = options[position >= 1 && position <= std::ssize(options) ? position - 1 : 0];
    field->options = std::move(options);
}

void AttributeFields::Fill(FieldType type, FieldValue value, bool locks)
{
    // Passes over lock and options, so that a rule can refill a field that it has locked itself.
    if (AttributeField* field = Find(type)) {
        field->value = std::move(value);
        field->isLocked = locks;
    }
}

TEXT_lines_s AttributeFields::GetLines() const
{
    TEXT_lines_s lines;
    for (const AttributeField& field : m_fields)
        std::ranges::move(AskLinesOf(field.value), std::back_inserter(lines));
    return lines;
}

std::vector<Tag> AttributeFields::GetObjects() const
{
    std::vector<Tag> objects;
    for (const AttributeField& field : m_fields)
        if (const Tag* object = std::get_if<Tag>(&field.value); object && *object)
            objects.push_back(*object);
    return objects;
}

TEXT_lines_s AskLinesOf(const FieldValue& value)
{
    if (const auto* text = std::get_if<UString>(&value); text && !text->empty())
        return { *text };
    if (const auto* lines = std::get_if<TEXT_lines_s>(&value))
        return *lines;
    // A 0 is shown as "0"; only texts can be empty.
    if (const int* integer = std::get_if<int>(&value))
        return { std::to_string(*integer) };
    if (const double* number = std::get_if<double>(&value))
        return { STR_write_number(*number) };
    return {};
}

}
