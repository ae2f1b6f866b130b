#pragma once

#include <stdexcept>
#include <string>
#include <vector>

#include "host/math/points_and_matrices.h"

namespace Quor::Session {

// A line can't be played. The text says what would do, and follows the word "expected".
class Refusal : public std::runtime_error {
    using std::runtime_error::runtime_error;
};

// It has a word that nobody knows, such as the name of a control that no dialog has.
class Misspelling : public Refusal {
    using Refusal::Refusal;
};

// A control that is hidden or locked takes no input.
class BarredControl : public Refusal {
public:
    BarredControl(const std::string& expected, std::string path) : Refusal(expected), path(std::move(path)) {}

    std::string path;
};

// It takes another dialog to edit this object.
class ForeignObject : public Refusal {
public:
    ForeignObject(const std::string& expected, Tag object) : Refusal(expected), object(object) {}

    Tag object;
};

// Refuses the line unless the condition holds.
void Expect(bool condition, const std::string& expected);

// Refuses a word, and names some of those that would do.
[[noreturn]] void Refuse(
    const std::string& expected, const std::string& given, const std::vector<std::string>& choices);

// The text of such a refusal.
std::string DescribeChoices(
    const std::string& expected, const std::string& given, const std::vector<std::string>& choices);

// The start of a long text, for a message.
std::string Cut(const std::string& text);

// The text as one word of a line.
std::string Quote(const std::string& text);

// One line of a session: words, up to a # that stands first or alone. "Quotes" keep blanks together, and in them \n is
// a line break, \b the backspace key, \" a quote and \\ a backslash.
class Line {
public:
    explicit Line(const std::string& text);

    bool HasMore() const { return m_next < m_words.size(); }
    bool HasNumber() const;

    // The next word can be the name of an object, unlike a number and the path of a control.
    bool HasName() const { return HasMore() && !HasNumber() && !m_words[m_next].starts_with("m_"); }

    // The one that was taken last.
    const std::string& GetLastWord() const { return m_words.at(m_next - 1); }

    // Takes the next word only when it is this one.
    bool TakeIf(const char* word);

    // Each raises a Refusal that names what was expected.
    std::string TakeWord(const char* expected);
    double TakeNumber(const char* expected);
    double TakeLength(const char* expected);
    Math::Point3 TakePoint(const char* expected);
    Math::Vector3 TakeDirection(const char* expected);

    // Users count from 1 to count; the answer counts from 0.
    int TakeIndex(const char* expected, std::size_t count);

    // The position of the word among the choices.
    int TakeChoice(const char* expected, const std::vector<std::string>& choices);

    bool TakeOnOrOff() { return TakeChoice("a state", { "off", "on" }); }

    // The words left, with a blank between them.
    std::string TakeRest(const char* expected);

    // Raises when something is left.
    void End() const;

private:
    std::vector<std::string> m_words;
    std::size_t m_next = 0;
};

}
