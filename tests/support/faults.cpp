/*
 * Compares the faults that a test announced with those the host recorded. A reset hook gathers the
 * host's faults into one set, ExpectFault fills the other, and SettleFaults matches them both ways
 * by partial text.
 */
#include "tests/support/faults.h"

#include <algorithm>
#include <gtest/gtest.h>
#include <set>

#include "host/system/faults.h"
#include "host/system/reset.h"

namespace Quor::Tests {

namespace {

// As sets they ignore repeats: a fault that occurs three times is reported once.
std::set<std::string> s_expected, s_happened;

bool Contains(const std::string& text, const std::string& part) { return text.find(part) != text.npos; }

}

void ExpectFault(const std::string& partOfText) { s_expected.insert(partOfText); }

// A test may reset the host itself. The youngest hook runs first: after the objects have gone, before the logs do.
void WatchFaults()
{
    Headless::AskFaults();
    // Static, so the hook is registered once and stays for the whole run.
    static const System::ResetHook keep([] {
        for (const std::string& fault : Headless::AskFaults())
            s_happened.insert(fault);
    });
}

void SettleFaults()
{
    // The reset comes first, since its hook moves the last faults into s_happened.
    System::ResetAll();
    // Both sets are emptied before anything is reported, so nothing carries over into the next
    // test.
    const std::set<std::string> expected = std::exchange(s_expected, {}), happened = std::exchange(s_happened, {});
    for (const std::string& fault : happened)
        if (std::ranges::none_of(expected, [&](const std::string& part) { return Contains(fault, part); }))
            ADD_FAILURE() << "Not announced with Tests::ExpectFault: " << fault;
    for (const std::string& part : expected)
        if (std::ranges::none_of(happened, [&](const std::string& fault) { return Contains(fault, part); }))
            ADD_FAILURE() << "The expected fault stayed out: " << part;
}

}
