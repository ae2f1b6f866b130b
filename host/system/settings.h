#pragma once

#include <optional>
#include <string>
#include <string_view>
#include <variant>
#include <vector>

namespace Quor::System {

enum class SettingKind {
    CustomerDefault,
    Preference,
    Environment,
    Registry,
    Toggle,
    DebugFlag,
};

using SettingValue = std::variant<bool, int, double, std::string, std::vector<std::string>>;

// The one table of everything that a user, a site or a test can set.
class Settings {
public:
    static void Set(SettingKind kind, std::string_view key, const SettingValue& value);
    static void Remove(SettingKind kind, std::string_view key);

    // Set value, else default.
    static std::optional<SettingValue> Find(SettingKind kind, std::string_view key);

    // Converted to the wanted type; 0, 0.0, false, empty when neither set nor declared. As texts, logical values are
    // "On" and "Off"; of a list, its first text counts.
    static bool GetLogical(SettingKind kind, std::string_view key);
    static int GetInt(SettingKind kind, std::string_view key);
    static double GetDouble(SettingKind kind, std::string_view key);
    static std::string GetString(SettingKind kind, std::string_view key);
    static std::vector<std::string> GetStrings(SettingKind kind, std::string_view key);
};

// Static that declares a default: SettingDefault bold(SettingKind::CustomerDefault, "Drafting_AEbold", 1).
class SettingDefault {
public:
    SettingDefault(SettingKind kind, const char* key, const SettingValue& value);
    ~SettingDefault();
    SettingDefault(const SettingDefault&) = delete;
    SettingDefault& operator=(const SettingDefault&) = delete;

    const SettingValue& GetValue() const { return m_value; }

private:
    SettingKind m_kind;
    std::string m_key;
    SettingValue m_value;
};

}

namespace Quor {

// Value of an environment variable: the table's, else the process's; none when it is undefined or empty. "KZEN_UTIL"
// names the directory of the user-defined symbol files.
const char* ENV_translate_variable(const char* name);

// String value of the user's registry store. It lives in the table under the key as given ("###" and "@@@@" included),
// a backslash and the value's name. 0 is success; the value stays empty when nothing is stored.
int REG_ask_string(const char* key, const char* valueName, std::string* value);

// Other than 0 is a failure, which callers only log.
int REG_store_string(const char* key, const char* valueName, const char* value);

}
