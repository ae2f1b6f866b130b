/*
 * Converts property values from one kind to another and keeps them in an ordered list by name. A
 * getter first tries the kind it is named for, then falls back on a more general getter:
 * GetLogical and GetReal on GetInteger, GetStrings on GetString, GetTag on GetObject. The chain
 * ends in RaiseWrongKind when the content doesn't fit.
 */
#include "host/automation/property_values.h"

#include <algorithm>
#include <cmath>
#include <cstring>
#include <limits>

#include "host/system/errors.h"
#include "host/system/text.h"

namespace Quor::Property {

namespace {

bool IsWholeNumber(double number)
{
    // NaN fails the first test and infinity the second. The limit also keeps the later cast to int
    // within range: 3.0 passes, 2.5 and 3e9 don't.
    return std::trunc(number) == number && std::abs(number) <= std::numeric_limits<int>::max();
}

}

Value Value::Named(const char* privateName) const
{
    Value named = *this;
    // Interning gives equal names one pointer, which List::Set relies on.
    named.m_name = STR_intern(privateName);
    return named;
}

bool Value::IsNamed(const char* name) const { return STR_compare_i(m_name, name) == 0; }

bool Value::GetLogical() const
{
    if (const bool* value = std::get_if<bool>(&m_content))
        return *value;
    const int number = GetInteger();
    // An integer 1 or a real 1.0 is true; 2 raises, since it has no logical counterpart.
    if (number != 0 && number != 1)
        RaiseWrongKind();
    return number == 1;
}

int Value::GetInteger() const
{
    // The kind is the index of the variant's alternative, so the std::get of a case fits only
    // while Kind and Content have the same order.
    switch (GetKind()) {
    case Logical: return std::get<bool>(m_content) ? 1 : 0;
    case Integer: return std::get<int>(m_content);
    case Enumeration: return std::get<EnumItem>(m_content).number;
    case Bits: return std::get<BitMask>(m_content).bits;
    case Real:
        if (const double number = std::get<double>(m_content); IsWholeNumber(number))
            return static_cast<int>(number);
        [[fallthrough]];
    default: RaiseWrongKind();
    }
}

double Value::GetReal() const
{
    const double* value = std::get_if<double>(&m_content);
    return value ? *value : GetInteger();
}

UString Value::GetString() const
{
    if (const UString* value = std::get_if<UString>(&m_content))
        return *value;
    const TEXT_lines_s* lines = std::get_if<TEXT_lines_s>(&m_content);
    // Several lines would lose their division in one string, so they raise. An empty list gives an
    // empty string.
    if (!lines || lines->size() > 1)
        RaiseWrongKind();
    return lines->empty() ? UString() : lines->front();
}

TEXT_lines_s Value::GetStrings() const
{
    const TEXT_lines_s* value = std::get_if<TEXT_lines_s>(&m_content);
    return value ? *value : TEXT_lines_s { GetString() };
}

Tag Value::GetTag() const
{
    if (const Tag* value = std::get_if<Tag>(&m_content))
        return *value;
    return OM_ask_object_tag(GetObject());
}

bool Value::operator==(const Value& other) const
{
    return std::visit(
        [&](const auto& own) {
            using T = std::decay_t<decltype(own)>;
            // Both sides must hold the same type: an integer 1 equals neither a real 1.0 nor true.
            if constexpr (std::equality_comparable<T>) {
                const T* theirs = std::get_if<T>(&other.m_content);
                return theirs && own == *theirs;
            } else {
                return false;
            }
        },
        m_content);
}

OM::Object* Value::GetObject() const
{
    // The object is looked up by its tag at each call, so no pointer is kept that could outlive
    // it.
    if (const OM::ReferenceTag* value = std::get_if<OM::ReferenceTag>(&m_content))
        return TAG_ask_pointer_of_tag(value->tag);
    if (const Tag* value = std::get_if<Tag>(&m_content))
        return TAG_ask_pointer_of_tag(*value);
    RaiseWrongKind();
}

void Value::RaiseWrongKind() const
{
    ERROR_raise(Error::internal, STR_format("The value %s has another type", m_name));
}

void List::Set(const char* name, const Value& value, int mask, Items items, const UString& shownName)
{
    Entry entry { value.Named(name), mask, std::move(items), shownName };

    // Equal names are the same pointer.
    const auto present = std::find_if(m_entries.begin(), m_entries.end(),
        [&](const Entry& other) { return other.value.GetPrivateName() == entry.value.GetPrivateName(); });
    // A replaced entry keeps its position, but mask, items and shown name are replaced too, by the
    // defaults where the caller gives none.
    if (present != m_entries.end())
        *present = std::move(entry);
    else
        m_entries.push_back(std::move(entry));
}

const Value* List::Find(const char* name) const
{
    // Compares the text, because the caller's name need not be interned. The result points into
    // the list, and a later Set that adds an entry can invalidate it.
    for (const Entry& entry : m_entries)
        if (std::strcmp(entry.value.GetPrivateName(), name) == 0)
            return &entry.value;
    return nullptr;
}

}
