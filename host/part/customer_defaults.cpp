#include "host/part/customer_defaults.h"

#include "host/system/settings.h"
#include "host/system/ustring.h"

namespace Quor {

using System::SettingKind;
using System::Settings;

namespace {

const System::SettingDefault s_defaults[] {
    { SettingKind::CustomerDefault, "Drafting_AEbold", 1 },  // Index plus 1
    { SettingKind::CustomerDefault, "Drafting_AEitalic", 20.0 },
    { SettingKind::CustomerDefault, "Drafting_AEverticalText", 0 },
    { SettingKind::CustomerDefault, "Drafting_AErows", 6 },
    { SettingKind::CustomerDefault, "Drafting_AEcharSizeMenu",
        std::vector<std::string> { "0.5", "0.75", "1", "1.5", "2" } },
    { SettingKind::CustomerDefault, "Drafting_AECustomSymbolPreferences", 1 },  // Value plus 1
};

}

int PMAN_ask_int(const char* key) { return Settings::GetInt(SettingKind::CustomerDefault, key); }

double PMAN_ask_real(const char* key) { return Settings::GetDouble(SettingKind::CustomerDefault, key); }

std::vector<UString> PMAN_ask_string_list(const char* key)
{
    const std::vector<std::string> texts = Settings::GetStrings(SettingKind::CustomerDefault, key);
    return { texts.begin(), texts.end() };
}

void cdUIgetDefault(const char* key, int, int, double& value)
{
    if (Settings::Find(SettingKind::CustomerDefault, key))
        value = PMAN_ask_real(key);
}

void cdUIgetDefault(const char* key, int, int, int& value)
{
    if (Settings::Find(SettingKind::CustomerDefault, key))
        value = PMAN_ask_int(key);
}

}
