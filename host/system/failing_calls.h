#pragma once

#include <optional>

namespace Quor::Headless {

// For tests: lets a call of the host fail. Each call that can fail counts, and first asks TakeFailure.

// The next call of that operation fails with the code. The owner is the name of an interface, or of a class.
void FailNextCall(const char* owner, const char* operation, int code);

// The call of that number from now on fails, whichever it is; with 0 none does.
void FailCall(int number);
bool HasNumberedCallFailed();

// Since FailCall.
int AskNumberOfCalls();

// The code with which this call fails, none when it shall run.
std::optional<int> TakeFailure(const char* owner, const char* operation);

}
