#pragma once

#include <string>
#include <vector>

namespace Quor {

// The one log to which all functions below append, oldest line first. A line break at the end of a text is not needed.
const std::vector<std::string>& ERROR_ask_log();

// Diagnostic note, written at level 2 or more.
[[gnu::format(printf, 1, 2)]] void ERROR_note(const char* format, ...);

[[gnu::format(printf, 1, 2)]] void ERROR_lprintf(const char* format, ...);
[[gnu::format(printf, 1, 2)]] void listUIprintf(const char* format, ...);
void devlog(const std::string& line);

// Shows the listing window, where there is a screen.
inline void LISTUI_manage() {}

// Makes a trace flag known: a setting of kind DebugFlag, off until somebody sets it.
void RDEBUG_register_token(const char* name);

// Whether tracing is on at all: the flag without a name, at level 1 or more.
bool RDEBUG__enabled();

// 1 when tracing is on and the named flag is set, for example "Dimension: Filter".
int RDEBUG_ask_flag(const char* flag, bool option = true);

}
