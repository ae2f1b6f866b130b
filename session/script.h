#pragma once

#include <stdexcept>
#include <string>
#include <vector>

#include "host/math/points_and_matrices.h"

namespace Quor::Session {

// What is wrong with a line of the session.
class LineError : public std::runtime_error {
    using std::runtime_error::runtime_error;
};

// One line of a session: words, in which "quotes" keep blanks together, up to a # for a comment.
class Line {
public:
    explicit Line(const std::string& text);

    bool IsEmpty() const { return m_words.empty(); }
    bool HasMore() const { return m_next < m_words.size(); }

    // Each raises a LineError that names what was expected.
    std::string TakeWord(const char* expected);
    double TakeNumber(const char* expected);
    double TakeLength(const char* expected);
    Math::Point3 TakePoint(const char* expected);

    // The words left, with a blank between them.
    std::string TakeRest(const char* expected);

    // Raises when something is left.
    void End() const;

private:
    std::vector<std::string> m_words;
    std::size_t m_next = 0;
};

}
