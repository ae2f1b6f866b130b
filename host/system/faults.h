#pragma once

#include <string>
#include <vector>

namespace Quor::Headless {

// What has gone wrong in this session through a fault of the program, not of its user: failed checks, internal errors
// that were shown, and named properties that their component doesn't know.
std::vector<std::string> AskFaults();

// A step that may fail. What the host has reported since its start can be forgotten.
class Trial {
public:
    Trial();
    void Forget() const;

private:
    std::size_t m_messages, m_reports;
};

}
