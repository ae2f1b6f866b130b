/*
 * Splits a line of a session into words once, when a Line is made, and then hands them out from
 * left to right. The Take methods move on by the words they read and raise a Refusal when one is
 * missing or doesn't fit, so a command reads its arguments in order and calls End to refuse
 * leftovers. The words of a refusal are built here too, to follow "expected".
 */
#include "session/line.h"

#include <algorithm>
#include <cmath>

#include "host/automation/journal.h"
#include "host/system/numbers.h"

namespace Quor::Session {

namespace {

constexpr double largestNumber = 1e6;  // A kilometre
constexpr const char* blanks = " \t\r";
constexpr const char* byteOrderMark = "\xEF\xBB\xBF";  // Some editors begin a file with it

// From the opening quote to behind the closing one.
std::string ReadQuoted(const std::string& text, std::size_t& at)
{
    // The two strings run in parallel: the letter after a backslash is looked up in the first, and
    // its position gives the character in the second. So n, at 0, gives a line break.
    constexpr std::string_view escapes = "nb\"\\", characters = "\n\b\"\\";
    std::string word;
    for (at++; at < text.size() && text[at] != '"'; at++) {
        // A backslash before another letter is kept as it stands, and that letter is read as
        // usual.
        const std::size_t escape = text[at] == '\\' && at + 1 < text.size() ? escapes.find(text[at + 1]) : escapes.npos;
        word += escape == escapes.npos ? text[at] : characters[escape];
        at += escape != escapes.npos;
    }
    // Moves behind the closing quote, where the next word may start even without a blank.
    Expect(at++ < text.size(), "a closing quote");
    return word;
}

}

void Expect(bool condition, const std::string& expected)
{
    if (!condition)
        throw Refusal(expected);
}

std::string DescribeChoices(
    const std::string& expected, const std::string& given, const std::vector<std::string>& choices)
{
    std::string text = expected + " instead of \"" + Cut(given) + '"' + (choices.empty() ? "" : ", such as");
    for (const std::string& choice : choices)
        text += "\n    " + choice;
    return text;
}

void Refuse(const std::string& expected, const std::string& given, const std::vector<std::string>& choices)
{
    throw Refusal(DescribeChoices(expected, given, choices));
}

std::string Cut(const std::string& text)
{
    constexpr std::size_t most = 200;
    if (text.size() <= most)
        return text;
    // In UTF-8, the bytes of a character after its first have the form 10xxxxxx.
    const auto isInsideCharacter = [&](std::size_t at) { return (text[at] & 0xC0) == 0x80; };
    std::size_t end = most;
    // Steps back to the start of a character, so that none is cut in two. One of three bytes that
    // starts at 199 still covers 200, so the text ends at 199.
    while (end > 0 && isInsideCharacter(end))
        end--;
    return text.substr(0, end) + " ...";
}

std::string Quote(const std::string& text)
{
    std::string quoted = JAM::DescribeText(text);
    // Ends because the replacement, a backslash and a letter, holds no backspace itself.
    for (std::size_t at; (at = quoted.find('\b')) != quoted.npos;)
        quoted.replace(at, 1, "\\b");
    return quoted;
}

Line::Line(const std::string& text)
{
    // Skips the three bytes of the mark, which would otherwise stick to the first word.
    for (std::size_t at = text.starts_with(byteOrderMark) ? 3 : 0;
         (at = text.find_first_not_of(blanks, at)) != text.npos;) {
        // A quote counts only at the start of a word; inside one, it is an ordinary character.
        if (text[at] == '"') {
            m_words.push_back(ReadQuoted(text, at));
            continue;
        }
        const std::size_t end = std::min(text.find_first_of(blanks, at), text.size());
        // Thus "#5" starts a comment as the first word, but is a word of its own further on.
        if (text[at] == '#' && (m_words.empty() || end == at + 1))
            return;
        m_words.push_back(text.substr(at, end - at));
        at = end;
    }
}

bool Line::HasNumber() const { return HasMore() && STR_read_number(m_words[m_next]); }

bool Line::TakeIf(const char* word)
{
    const bool isNext = HasMore() && m_words[m_next] == word;
    // Adds 1 for a match and 0 otherwise, so a word that differs stays for the next call.
    m_next += isNext;
    return isNext;
}

std::string Line::TakeWord(const char* expected)
{
    Expect(HasMore(), expected);
    return m_words[m_next++];
}

double Line::TakeNumber(const char* expected)
{
    const std::string word = TakeWord(expected);
    const std::optional<double> number = STR_read_number(word);
    if (!number)
        Refuse(expected, word, {});
    // The limit itself is still allowed, on both sides.
    if (std::abs(*number) > largestNumber)
        Refuse(std::string(expected) + " between -1000000 and 1000000", word, {});
    return *number;
}

double Line::TakeLength(const char* expected)
{
    const double length = TakeNumber(expected);
    Expect(length > 0, std::string(expected) + " above 0");
    return length;
}

Math::Point3 Line::TakePoint(const char* expected)
{
    Math::Point3 point;
    // Takes three words, in the order x, y, z.
    for (double* coordinate : { &point.x, &point.y, &point.z })
        *coordinate = TakeNumber(expected);
    return point;
}

Math::Vector3 Line::TakeDirection(const char* expected)
{
    const Math::Vector3 direction = Math::ToVector(TakePoint(expected));
    Expect(Length(direction) > 0, std::string(expected) + " other than 0 0 0");
    return direction;
}

int Line::TakeIndex(const char* expected, std::size_t count)
{
    const double number = TakeNumber(expected);
    Expect(count > 0, std::string(expected) + ", but there is none");
    // Fractions are refused, not rounded. Of 5 entries, 3 gives 2, and 0, 6 and 2.5 are refused.
    Expect(number >= 1 && number <= static_cast<double>(count) && number == std::trunc(number),
        std::string(expected) + " from 1 to " + std::to_string(count));
    return static_cast<int>(number) - 1;
}

int Line::TakeChoice(const char* expected, const std::vector<std::string>& choices)
{
    const std::string word = TakeWord(expected);
    // The word must match exactly, with its capitals.
    const auto found = std::ranges::find(choices, word);
    if (found == choices.end())
        Refuse(expected, word, choices);
    return static_cast<int>(found - choices.begin());
}

std::string Line::TakeRest(const char* expected)
{
    // Needs at least one word. Wider gaps between unquoted words shrink to one blank.
    std::string rest = TakeWord(expected);
    while (HasMore())
        rest += ' ' + m_words[m_next++];
    return rest;
}

void Line::End() const
{
    if (HasMore())
        Refuse("nothing more", m_words[m_next], {});
}

}
