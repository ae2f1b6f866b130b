#include "host/system/trace.h"

#include <cstdarg>
#include <map>

#include "host/system/errors.h"
#include "host/system/reset.h"
#include "host/system/settings.h"
#include "host/system/text.h"
#include "host/system/ustring.h"

namespace Quor {

using System::SettingKind;
using System::Settings;

namespace {

System::SessionState<std::vector<std::string>> s_log;

void Append(const char* format, std::va_list arguments) { devlog(STR_format_list(format, arguments)); }

}

const std::vector<std::string>& ERROR_ask_log() { return *s_log; }

void ERROR_note(const char* format, ...)
{
    if (ERROR_ask_checking_level() < 2)
        return;
    std::va_list arguments;
    va_start(arguments, format);
    Append(format, arguments);
    va_end(arguments);
}

void ERROR_lprintf(const char* format, ...)
{
    std::va_list arguments;
    va_start(arguments, format);
    Append(format, arguments);
    va_end(arguments);
}

void listUIprintf(const char* format, ...)
{
    std::va_list arguments;
    va_start(arguments, format);
    Append(format, arguments);
    va_end(arguments);
}

void devlog(const std::string& line)
{
    const bool ended = line.ends_with('\n');
    for (const UString& one : TEXT_split_lines(line.substr(0, line.size() - ended)))
        s_log->push_back(one.utf8_str());
}

void RDEBUG_register_token(const char* name)
{
    static std::map<std::string, System::SettingDefault> tokens;
    tokens.try_emplace(name, SettingKind::DebugFlag, name, false);
}

bool RDEBUG__enabled() { return ERROR_ask_checking_level() > 0 && Settings::GetLogical(SettingKind::DebugFlag, ""); }

int RDEBUG_ask_flag(const char* flag, bool /*option*/)
{
    return RDEBUG__enabled() && Settings::GetLogical(SettingKind::DebugFlag, flag);
}

}
