#include "session/script.h"

#include <cctype>
#include <cmath>

#include "host/system/numbers.h"

namespace Quor::Session {

constexpr double largestNumber = 1e6;  // A kilometre

Line::Line(const std::string& text)
{
    for (std::size_t at = 0; at < text.size() && text[at] != '#';) {
        if (std::isspace(static_cast<unsigned char>(text[at]))) {
            at++;
        } else if (text[at] == '"') {
            const std::size_t end = text.find('"', at + 1);
            if (end == std::string::npos)
                throw LineError("a closing quote");
            m_words.push_back(text.substr(at + 1, end - at - 1));
            at = end + 1;
        } else {
            const std::size_t end = std::min(text.find_first_of(" \t\r", at), text.size());
            m_words.push_back(text.substr(at, end - at));
            at = end;
        }
    }
}

std::string Line::TakeWord(const char* expected)
{
    if (!HasMore())
        throw LineError(expected);
    return m_words[m_next++];
}

double Line::TakeNumber(const char* expected)
{
    const std::string word = TakeWord(expected);
    const std::optional<double> number = STR_read_number(word);
    if (!number || std::abs(*number) > largestNumber)
        throw LineError(std::string(expected) + " instead of \"" + word + '"');
    return *number;
}

double Line::TakeLength(const char* expected)
{
    const double length = TakeNumber(expected);
    if (length <= 0)
        throw LineError(std::string(expected) + " above 0");
    return length;
}

Math::Point3 Line::TakePoint(const char* expected)
{
    Math::Point3 point;
    for (double* coordinate : { &point.x, &point.y, &point.z })
        *coordinate = TakeNumber(expected);
    return point;
}

std::string Line::TakeRest(const char* expected)
{
    std::string rest = TakeWord(expected);
    while (HasMore())
        rest += ' ' + m_words[m_next++];
    return rest;
}

void Line::End() const
{
    if (HasMore())
        throw LineError("nothing after this instead of \"" + m_words[m_next] + '"');
}

}
