#include "host/system/ustring.h"

#include <algorithm>
#include <cstring>
#include <ostream>

#include "host/system/text.h"

namespace Quor {

namespace {

void AppendCharacter(std::string& utf8, char32_t character)
{
    const auto continuation = [character](int shift) { return static_cast<char>(0x80 | (character >> shift & 0x3F)); };
    if (character < 0x80)
        utf8 += static_cast<char>(character);
    else if (character < 0x800)
        utf8 += { static_cast<char>(0xC0 | character >> 6), continuation(0) };
    else if (character < 0x10000)
        utf8 += { static_cast<char>(0xE0 | character >> 12), continuation(6), continuation(0) };
    else
        utf8 += { static_cast<char>(0xF0 | character >> 18), continuation(12), continuation(6), continuation(0) };
}

// The same as TEXT_next_character, quick for the plain ASCII of most texts.
char32_t NextCharacter(const char*& utf8)
{
    return static_cast<signed char>(*utf8) > 0 ? *utf8++ : TEXT_next_character(utf8);
}

int CountCharacters(const char* begin, const char* end)
{
    int count = 0;
    for (; begin < end; ++count)
        NextCharacter(begin);
    return count;
}

// The argument as the placeholder ("%.2f") wants it, else in its own form.
std::string Fill(const std::string& /*placeholder*/, const UString& text) { return text.utf8_str(); }

std::string Fill(const std::string& placeholder, int number)
{
    const char wanted = placeholder.back();
    if (wanted == 'c')
        return UString(std::u32string(1, static_cast<char32_t>(number))).utf8_str();
    return STR_format(wanted == 'd' ? placeholder.c_str() : "%d", number);
}

std::string Fill(const std::string& placeholder, double number)
{
    return STR_format(placeholder.back() == 'f' ? placeholder.c_str() : "%g", number);
}

}

UString::UString(std::u32string_view characters)
{
    m_utf8.reserve(characters.size());
    for (const char32_t character : characters)
        AppendCharacter(m_utf8, character);
}

int UString::length() const { return CountCharacters(m_utf8.data(), m_utf8.data() + m_utf8.size()); }

std::u32string UString::characters() const
{
    std::u32string result;
    result.reserve(m_utf8.size());
    for (const char* next = m_utf8.c_str(); *next;)
        result += NextCharacter(next);
    return result;
}

std::size_t UString::find(const UString& value, std::size_t from) const
{
    const char* const text = m_utf8.c_str();
    const char* start = text;
    for (std::size_t i = 0; i < from; ++i) {
        if (!*start)
            return npos;
        TEXT_next_character(start);
    }
    const std::size_t found = m_utf8.find(value.m_utf8, start - text);
    return found == std::string::npos ? npos : from + CountCharacters(start, text + found);
}

bool UString::equal_i(const UString& other) const { return STR_compare_i(utf8_str(), other.utf8_str()) == 0; }

UString UString::format(const UString& format, const UStringFormatter& arguments)
{
    const std::string& text = format.m_utf8;
    auto argument = arguments.m_arguments.begin();
    std::string result;
    for (std::size_t at = 0; at < text.size();) {
        const std::size_t percent = std::min(text.find('%', at), text.size());
        result.append(text, at, percent - at);
        const std::size_t conversion = text.find_first_not_of("0123456789.", percent + 1);
        if (conversion == std::string::npos)
            return result.append(text, percent);

        at = conversion + 1;
        const std::string placeholder = text.substr(percent, at - percent);
        if (placeholder == "%%")
            result += '%';
        else if (std::strchr("sUdfc", text[conversion]) && argument != arguments.m_arguments.end())
            result += std::visit([&](const auto& value) { return Fill(placeholder, value); }, *argument++);
        else
            result += placeholder;
    }
    return result;
}

std::ostream& operator<<(std::ostream& stream, const UString& text) { return stream << text.m_utf8; }

TEXT_s* UString::copy() const { return new TEXT_s { m_utf8 }; }

bool UString::CollatingComparator::operator()(const UString& a, const UString& b) const
{
    const int order = STR_compare_i(a.utf8_str(), b.utf8_str());
    return order != 0 ? order < 0 : a < b;
}

}
