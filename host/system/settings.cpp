#include "host/system/settings.h"

#include <array>
#include <charconv>
#include <cmath>
#include <cstdlib>

#include "host/system/failing_calls.h"
#include "host/system/reset.h"
#include "host/system/text.h"
#include "host/system/text_map.h"

namespace Quor::System {

namespace {

struct Setting {
    std::optional<SettingValue> set;
    std::vector<const SettingDefault*> defaults;  // The youngest counts
};

using Tables = std::array<TextMap<Setting>, static_cast<std::size_t>(SettingKind::DebugFlag) + 1>;

Tables& AllTables()
{
    static Tables& tables = *new Tables;  // Never destroyed, so that a default may leave at any time
    return tables;
}

TextMap<Setting>& Table(SettingKind kind) { return AllTables()[static_cast<std::size_t>(kind)]; }

const ResetHook reset([] {
    for (auto& table : AllTables())
        for (auto& [key, setting] : table)
            setting.set.reset();
});

const SettingValue* FindValue(SettingKind kind, std::string_view key)
{
    const auto& table = Table(kind);
    const auto found = table.find(key);
    if (found == table.end())
        return nullptr;
    const auto& [set, defaults] = found->second;
    return set ? &*set : defaults.empty() ? nullptr : &defaults.back()->GetValue();
}

// Conversions between the types of settings.
double NumberOf(double value) { return value; }
double NumberOf(const std::string& text)
{
    double number = text == "On" ? 1 : 0;
    std::from_chars(text.data(), text.data() + text.size(), number);
    return number;
}
double NumberOf(const std::vector<std::string>& texts) { return texts.empty() ? 0 : NumberOf(texts.front()); }

std::string TextOf(bool value) { return value ? "On" : "Off"; }
std::string TextOf(int value) { return std::to_string(value); }
std::string TextOf(double value) { return STR_format("%.15g", value); }
std::string TextOf(const std::string& text) { return text; }
std::string TextOf(const std::vector<std::string>& texts) { return texts.empty() ? "" : texts.front(); }

double NumberOf(const SettingValue& value)
{
    return std::visit([](const auto& typed) { return NumberOf(typed); }, value);
}

std::string TextOf(const SettingValue& value)
{
    return std::visit([](const auto& typed) { return TextOf(typed); }, value);
}

}

void Settings::Set(SettingKind kind, std::string_view key, const SettingValue& value)
{
    ValueAt(Table(kind), key).set = value;
}

void Settings::Remove(SettingKind kind, std::string_view key) { ValueAt(Table(kind), key).set.reset(); }

std::optional<SettingValue> Settings::Find(SettingKind kind, std::string_view key)
{
    const SettingValue* value = FindValue(kind, key);
    return value ? std::optional(*value) : std::nullopt;
}

bool Settings::GetLogical(SettingKind kind, std::string_view key) { return GetDouble(kind, key) != 0; }

int Settings::GetInt(SettingKind kind, std::string_view key)
{
    return static_cast<int>(std::lround(GetDouble(kind, key)));
}

double Settings::GetDouble(SettingKind kind, std::string_view key)
{
    const SettingValue* value = FindValue(kind, key);
    return value ? NumberOf(*value) : 0;
}

std::string Settings::GetString(SettingKind kind, std::string_view key)
{
    const SettingValue* value = FindValue(kind, key);
    return value ? TextOf(*value) : "";
}

std::vector<std::string> Settings::GetStrings(SettingKind kind, std::string_view key)
{
    const SettingValue* value = FindValue(kind, key);
    if (!value)
        return {};
    const auto* texts = std::get_if<std::vector<std::string>>(value);
    return texts ? *texts : std::vector { TextOf(*value) };
}

SettingDefault::SettingDefault(SettingKind kind, const char* key, const SettingValue& value)
    : m_kind(kind), m_key(key), m_value(value)
{
    ValueAt(Table(kind), key).defaults.push_back(this);
}

SettingDefault::~SettingDefault() { std::erase(ValueAt(Table(m_kind), m_key).defaults, this); }

}

namespace Quor {

using System::SettingKind;
using System::Settings;

const char* ENV_translate_variable(const char* name)
{
    const char* value = Settings::Find(SettingKind::Environment, name)
        ? STR_intern(Settings::GetString(SettingKind::Environment, name))
        : std::getenv(name);
    return value && *value ? value : nullptr;
}

int REG_ask_string(const char* key, const char* valueName, std::string* value)
{
    *value = Settings::GetString(SettingKind::Registry, STR_format("%s\\%s", key, valueName));
    return 0;
}

int REG_store_string(const char* key, const char* valueName, const char* value)
{
    if (const std::optional<int> fault = Headless::TakeFailure("Registry", __func__))
        return *fault;
    Settings::Set(SettingKind::Registry, STR_format("%s\\%s", key, valueName), value);
    return 0;
}

}
