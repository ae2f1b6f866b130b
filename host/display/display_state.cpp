/*
 * Keeps one flag for the session, stored as suppressed, the opposite of what the methods take and
 * answer.
 */
#include "host/display/display_state.h"

#include <utility>

#include "host/system/reset.h"

namespace Quor::Display {

namespace {

System::SessionState<bool> s_isSuppressed;

}

bool StateApi::IsDisplayUnsuppressed() { return !*s_isSuppressed; }
bool StateApi::SetUnsuppressedState(bool isUnsuppressed) { return !std::exchange(*s_isSuppressed, !isUnsuppressed); }

}
