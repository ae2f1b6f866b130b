#include "host/system/text.h"

#include <algorithm>
#include <cstdio>
#include <cstring>
#include <locale.h>
#include <locale>
#include <stdexcept>
#include <unordered_set>

#include "host/system/ustring.h"

namespace Quor {

namespace {

const char* TextOf(const TEXT_s* text) { return text ? text->utf8.c_str() : ""; }

// A system that has none of these knows only the letters from A to Z.
std::locale FindUnicodeLocale()
{
    for (const char* name : { "C.UTF-8", "en_US.UTF-8" })
        try {
            return std::locale(name);
        } catch (const std::runtime_error&) {}
    return std::locale::classic();
}

const std::ctype<wchar_t>& UnicodeLetters()
{
    static const std::locale unicode = FindUnicodeLocale();
    return std::use_facet<std::ctype<wchar_t>>(unicode);
}

// While it lives, this thread formats numbers with a decimal point, whatever the locale of the host's user.
class DecimalPoint {
public:
    DecimalPoint() = default;
    DecimalPoint(const DecimalPoint&) = delete;
    ~DecimalPoint() { uselocale(m_former); }

private:
    static locale_t GetPlainLocale()
    {
        static const locale_t plain = newlocale(LC_ALL_MASK, "C", nullptr);
        return plain;
    }

    locale_t m_former = uselocale(GetPlainLocale());
};

// Bytes of the character that a byte begins; 0 when it begins none.
int SequenceLength(unsigned char first)
{
    if (first < 0x80)
        return 1;
    if (first < 0xC2 || first > 0xF4)
        return 0;
    return first < 0xE0 ? 2 : first < 0xF0 ? 3 : 4;
}

}

TEXT_s* TEXT_copy(const TEXT_s* text) { return text ? new TEXT_s(*text) : nullptr; }

void TEXT_free(TEXT_s* text) { delete text; }

void TEXT_free_lines(TEXT_lines_s* lines) { lines->clear(); }

UString TEXT_join_lines(const TEXT_lines_s& lines)
{
    std::string text;
    for (const UString& line : lines)
        text.append(&line == lines.data() ? "" : "\n").append(line.utf8_str());
    return text;
}

TEXT_lines_s TEXT_split_lines(const UString& text)
{
    TEXT_lines_s lines;
    for (std::string_view rest = text.utf8_str();;) {
        const std::size_t end = rest.find('\n');
        lines.emplace_back(std::string(rest.substr(0, end)));
        if (end == rest.npos)
            return lines;
        rest.remove_prefix(end + 1);
    }
}

int TEXT_compare(const TEXT_s* a, const TEXT_s* b) { return TEXT_compare(a, TextOf(b)); }

int TEXT_compare(const TEXT_s* text, const char* literal) { return std::strcmp(TextOf(text), literal ? literal : ""); }

std::string TEXT_to_locale(const TEXT_s* text) { return TextOf(text); }

TEXT_s* TEXT_format_string(const char* format, ...)
{
    std::va_list arguments;
    va_start(arguments, format);
    auto* text = new TEXT_s { STR_format_list(format, arguments) };
    va_end(arguments);
    return text;
}

bool TEXT_isalpha(char32_t character)
{
    return UnicodeLetters().is(std::ctype_base::alpha, static_cast<wchar_t>(character));
}

char32_t TEXT_unicode_to_lower(char32_t character)
{
    if (character < 0x80)
        return character >= 'A' && character <= 'Z' ? character + ('a' - 'A') : character;
    return static_cast<char32_t>(UnicodeLetters().tolower(static_cast<wchar_t>(character)));
}

char32_t TEXT_next_character(const char*& utf8)
{
    constexpr char32_t replacement = 0xFFFD;

    const auto first = static_cast<unsigned char>(*utf8);
    if (first == 0)
        return 0;

    const int length = SequenceLength(first);
    char32_t character = length > 1 ? first & (0x7F >> length) : first;
    for (int i = 1; i < length; ++i) {
        const auto next = static_cast<unsigned char>(utf8[i]);
        if ((next & 0xC0) != 0x80) {
            ++utf8;
            return replacement;
        }
        character = character << 6 | (next & 0x3F);
    }
    utf8 += std::max(length, 1);
    const bool isDisguisedAscii = length > 1 && character < 0x80;
    return length > 0 && !isDisguisedAscii ? character : replacement;
}

std::string STR_format(const char* format, ...)
{
    std::va_list arguments;
    va_start(arguments, format);
    std::string text = STR_format_list(format, arguments);
    va_end(arguments);
    return text;
}

std::string STR_format_list(const char* format, std::va_list arguments)
{
    const DecimalPoint decimalPoint;
    std::va_list again;
    va_copy(again, arguments);
    const int length = std::vsnprintf(nullptr, 0, format, again);
    va_end(again);

    std::string text(std::max(length, 0), '\0');
    std::vsnprintf(text.data(), text.size() + 1, format, arguments);
    return text;
}

const char* STR_intern(const std::string& text)
{
    static std::unordered_set<std::string> texts;
    return texts.insert(text).first->c_str();
}

int STR_compare_i(const char* a, const char* b)
{
    // Most names are plain ASCII, which is quick to compare.
    const auto isAscii = [](char character) { return static_cast<signed char>(character) > 0; };
    const auto toLower = [](char character) {
        return 'A' <= character && character <= 'Z' ? static_cast<char>(character + 'a' - 'A') : character;
    };
    for (; isAscii(*a) && isAscii(*b); a++, b++)
        if (toLower(*a) != toLower(*b))
            return toLower(*a) < toLower(*b) ? -1 : 1;

    for (;;) {
        const char32_t fromA = TEXT_unicode_to_lower(TEXT_next_character(a));
        const char32_t fromB = TEXT_unicode_to_lower(TEXT_next_character(b));
        if (fromA != fromB)
            return fromA < fromB ? -1 : 1;
        if (fromA == 0)
            return 0;
    }
}

bool STR_compare_wildcard(char one, char any, char /*separator*/, const char* pattern, const char* name)
{
    // Where to try again, with a longer run, when the text after the last run does not fit.
    const char* afterRun = nullptr;
    const char* runEnd = nullptr;
    while (*name) {
        if (*pattern == any) {
            afterRun = ++pattern;
            runEnd = name;
            continue;
        }
        const bool anyCharacter = *pattern == one;
        if (TEXT_next_character(pattern) == TEXT_next_character(name) || anyCharacter)
            continue;
        if (!afterRun)
            return false;
        TEXT_next_character(runEnd);
        pattern = afterRun;
        name = runEnd;
    }
    while (*pattern == any)
        ++pattern;
    return *pattern == '\0';
}

std::string STR_copy_nchars(const std::string& text, int maxBytes, int maxCharacters)
{
    const char* const begin = text.c_str();
    const char* end = begin;
    for (int count = 0; count < maxCharacters && *end; ++count) {
        const char* next = end;
        TEXT_next_character(next);
        if (next - begin > maxBytes)
            break;
        end = next;
    }
    return { begin, end };
}

bool STR_exceeds_limits(const std::string& text, int maxBytes, int maxCharacters)
{
    return STR_copy_nchars(text, maxBytes, maxCharacters).size() < text.size();
}

}
