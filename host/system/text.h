#pragma once

#include <cstdarg>
#include <string>
#include <vector>

namespace Quor {

class UString;

// Heap text: attribute class names, titles, option texts.
struct TEXT_s {
    std::string utf8;
};

using TEXT_lines_s = std::vector<UString>;  // Lines of text, first line first; no empty line closes the list

// Copy that the caller frees.
TEXT_s* TEXT_copy(const TEXT_s* text);

// Releases one text; none is allowed.
void TEXT_free(TEXT_s* text);

// Empties the lines.
void TEXT_free_lines(TEXT_lines_s* lines);

// The lines with a line break between them, and back; an ending line break leaves an empty last line.
UString TEXT_join_lines(const TEXT_lines_s& lines);
TEXT_lines_s TEXT_split_lines(const UString& text);

// Exact comparison, 0 when equal; none counts as empty.
int TEXT_compare(const TEXT_s* a, const TEXT_s* b);
int TEXT_compare(const TEXT_s* text, const char* literal);

// 8-bit text for display and comparison.
std::string TEXT_to_locale(const TEXT_s* text);

// Formatted text that the caller frees.
[[gnu::format(printf, 1, 2)]] TEXT_s* TEXT_format_string(const char* format, ...);

// Whether the character is a letter.
bool TEXT_isalpha(char32_t character);

// Its lower-case form; the character itself when it has none.
char32_t TEXT_unicode_to_lower(char32_t character);

// The character at which the UTF-8 text stands; moves on to the next, and stays at the end with 0. A byte that belongs
// to no character reads as U+FFFD.
char32_t TEXT_next_character(const char*& utf8);

// Formatted text; STR_format_list takes the arguments of a function that is called like printf.
[[gnu::format(printf, 1, 2)]] std::string STR_format(const char* format, ...);
std::string STR_format_list(const char* format, std::va_list arguments);

// Copy that lasts as long as the process, the same one for the same text.
const char* STR_intern(const std::string& text);

// Without regard to letter case, 0 when equal.
int STR_compare_i(const char* a, const char* b);

// Whether the name matches the pattern, in which one stands for a character and any for a run of them. Callers pass
// '@', '*' and '.'; the separator is a character like any other.
bool STR_compare_wildcard(char one, char any, char separator, const char* pattern, const char* name);

// The text cut to both limits (usually 400 and 133), never inside a character.
std::string STR_copy_nchars(const std::string& text, int maxBytes, int maxCharacters);

// True above either limit.
bool STR_exceeds_limits(const std::string& text, int maxBytes, int maxCharacters);

}
