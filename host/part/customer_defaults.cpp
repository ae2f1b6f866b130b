/*
 * Reads customer defaults from the settings by key and type.
 */
#include "host/part/customer_defaults.h"

#include "host/system/errors.h"
#include "host/system/settings.h"
#include "host/system/ustring.h"

namespace Quor {

using System::SettingKind;
using System::Settings;

namespace {

// Called before each read, so that a misspelt key is reported by name instead of passing for a
// setting.
void CheckDeclared(const char* key)
{
    if (!Settings::Find(SettingKind::CustomerDefault, key))
        ERROR_assertion_failed(std::string("There is no customer default ") + key);
}

}

bool PMAN_ask_logical(const char* key)
{
    CheckDeclared(key);
    return Settings::GetLogical(SettingKind::CustomerDefault, key);
}

int PMAN_ask_int(const char* key)
{
    CheckDeclared(key);
    return Settings::GetInt(SettingKind::CustomerDefault, key);
}

double PMAN_ask_real(const char* key)
{
    CheckDeclared(key);
    return Settings::GetDouble(SettingKind::CustomerDefault, key);
}

std::vector<UString> PMAN_ask_string_list(const char* key)
{
    CheckDeclared(key);
    const std::vector<std::string> texts = Settings::GetStrings(SettingKind::CustomerDefault, key);
    // Makes one UString of each text, in the same order.
    return { texts.begin(), texts.end() };
}

void cdUIgetDefault(const char* key, double& value)
{
    // Asked first, because PMAN_ask_real reports a missing key as a failed check, while here it
    // just leaves the caller's value.
    if (Settings::Find(SettingKind::CustomerDefault, key))
        value = PMAN_ask_real(key);
}

void cdUIgetDefault(const char* key, int& value)
{
    if (Settings::Find(SettingKind::CustomerDefault, key))
        value = PMAN_ask_int(key);
}

}
