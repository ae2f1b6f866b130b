#include "host/system/failing_calls.h"

#include <cstdint>
#include <map>
#include <string>

#include "host/system/errors.h"
#include "host/system/reset.h"

namespace Quor::Headless {

namespace {

constexpr int callFailed = Error::Code<580300, "The host could not carry out the call.">;

struct Chosen {
    std::map<std::pair<std::string, std::string>, int> codes;  // By owner and operation
    int number = 0;
    std::int64_t calls = 0;
};
System::SessionState<Chosen> s_chosen;

}

void FailNextCall(const char* owner, const char* operation, int code) { s_chosen->codes[{ owner, operation }] = code; }

void FailCall(int number)
{
    s_chosen->number = number;
    s_chosen->calls = 0;
}

bool HasNumberedCallFailed() { return s_chosen->number > 0 && s_chosen->calls >= s_chosen->number; }

int AskNumberOfCalls() { return static_cast<int>(s_chosen->calls); }

std::optional<int> TakeFailure(const char* owner, const char* operation)
{
    if (++s_chosen->calls == s_chosen->number)
        return callFailed;
    if (s_chosen->codes.empty())
        return std::nullopt;
    const auto chosen = s_chosen->codes.extract({ owner, operation });
    return chosen ? std::optional(chosen.mapped()) : std::nullopt;
}

}
