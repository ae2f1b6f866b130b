#pragma once

#include "host/system/message_log.h"

namespace Quor::Tests {

// What the user was told since the last call; the status line doesn't count.
std::vector<UString> TakeMessages();

// Empty when there was none.
std::string LastMessage();

}
