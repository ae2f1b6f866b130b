#pragma once

#include <string>

namespace Quor::Tests {

// Every test fails at its end on a failed check, an internal error or an unknown named property (see
// Headless::AskFaults), unless it has announced it here, with a part of its text. One that stays out fails it too.
void ExpectFault(const std::string& partOfText);

// Resets the host, and fails the running test on the faults since the last call.
void SettleFaults();

// Before the first test.
void WatchFaults();

}
