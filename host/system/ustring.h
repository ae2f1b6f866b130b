#pragma once

#include <compare>
#include <cstddef>
#include <iosfwd>
#include <string>
#include <string_view>
#include <utility>
#include <variant>
#include <vector>

namespace Quor {

struct TEXT_s;
class UStringFormatter;

// Text of titles, cues, messages and names, in UTF-8. Lengths and positions count characters, not bytes.
class UString {
public:
    UString() = default;

    // Null gives the empty text.
    UString(const char* utf8) : m_utf8(utf8 ? utf8 : "") {}

    UString(std::string utf8) : m_utf8(std::move(utf8)) {}

    explicit UString(std::u32string_view characters);

    // Another text, in the memory of this one.
    void Assign(std::string_view utf8) { m_utf8 = utf8; }

    const char* utf8_str() const { return m_utf8.c_str(); }
    bool empty() const { return m_utf8.empty(); }
    int length() const;

    // For walking the text.
    std::u32string characters() const;

    // Position of the value, case-sensitive; npos when it does not occur.
    std::size_t find(const UString& value, std::size_t from) const;

    static constexpr std::size_t npos = static_cast<std::size_t>(-1);

    // Equality without regard to letter case.
    bool equal_i(const UString& other) const;

    // 8-bit text in the locale's encoding.
    std::string to_locale() const { return m_utf8; }

    // Text from the locale's encoding.
    static UString from_locale(const std::string& text) { return text; }

    // Fills %s, %U (texts), %d, %f, %c and %%. A placeholder that does not fit its argument, as a translation may have,
    // takes the argument's own form.
    static UString format(const UString& format, const UStringFormatter& arguments);

    // Heap copy, freed with TEXT_free.
    TEXT_s* copy() const;

    // Order for sorted names: letters without regard to case, then exactly.
    struct CollatingComparator {
        bool operator()(const UString& a, const UString& b) const;
    };

    // Exact.
    friend auto operator<=>(const UString& a, const UString& b) = default;
    friend bool operator==(const UString& a, const UString& b) = default;
    friend bool operator==(const UString& a, const char* b) { return a.m_utf8 == b; }

    friend std::ostream& operator<<(std::ostream& stream, const UString& text);

    friend UString operator+(UString a, const UString& b)
    {
        a.m_utf8 += b.m_utf8;
        return a;
    }

private:
    std::string m_utf8;
};

// Arguments of UString::format: UStringFormatter().Add(name).Add(5).
class UStringFormatter {
public:
    UStringFormatter& Add(const UString& text) { return Append(text); }
    UStringFormatter& Add(int number) { return Append(number); }
    UStringFormatter& Add(double number) { return Append(number); }

private:
    friend class UString;

    UStringFormatter& Append(std::variant<UString, int, double> argument)
    {
        m_arguments.push_back(std::move(argument));
        return *this;
    }

    std::vector<std::variant<UString, int, double>> m_arguments;
};

}
