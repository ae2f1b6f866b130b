#pragma once

namespace Quor::Headless {

// For tests: lets one of the host's calls fail, whichever it is. All calls that can fail count.
struct FailureCountdown {
    // The call of that number from now on fails; with 0 none does.
    static void Start(int call);

    static bool HasFired();

    // Since the start.
    static int AskCalls();

    // Asked by each such call before it does anything: the code with which it fails, or 0.
    static int Take();
};

}
