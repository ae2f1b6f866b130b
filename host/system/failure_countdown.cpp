#include "host/system/failure_countdown.h"

#include <cstdint>

#include "host/system/errors.h"
#include "host/system/reset.h"

namespace Quor::Headless {

namespace {

constexpr int callFailed = Error::Code<580300, "The host could not carry out the call.">;

struct Countdown {
    int failing = 0;
    std::int64_t calls = 0;
};
System::SessionState<Countdown> s_countdown;

}

void FailureCountdown::Start(int call) { *s_countdown = { call, 0 }; }

bool FailureCountdown::HasFired() { return s_countdown->failing > 0 && s_countdown->calls >= s_countdown->failing; }

int FailureCountdown::AskCalls() { return static_cast<int>(s_countdown->calls); }

int FailureCountdown::Take() { return ++s_countdown->calls == s_countdown->failing ? callFailed : 0; }

}
