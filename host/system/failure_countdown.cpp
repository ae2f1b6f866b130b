#include "host/system/failure_countdown.h"

#include "host/system/errors.h"
#include "host/system/reset.h"

namespace Quor::Headless {

namespace {

constexpr int callFailed = Error::Code<580300, "The host could not carry out the call.">;

struct Countdown {
    int callsLeft = 0;
    bool hasFired = false;
};
System::SessionState<Countdown> s_countdown;

}

void FailureCountdown::Start(int call) { *s_countdown = { call, false }; }

bool FailureCountdown::HasFired() { return s_countdown->hasFired; }

int FailureCountdown::Take()
{
    if (s_countdown->callsLeft == 0 || --s_countdown->callsLeft > 0)
        return 0;
    s_countdown->hasFired = true;
    return callFailed;
}

}
