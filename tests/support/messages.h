#pragma once

#include "host/system/message_log.h"

namespace Quor::Tests {

// What the user was told since the last call, on the status line too.
std::vector<UString> TakeMessages();

// Empty when there was none.
std::string LastMessage();

}
