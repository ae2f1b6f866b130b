#include "host/system/settings.h"

#include <gtest/gtest.h>

#include "host/system/reset.h"

namespace Quor::System {

namespace {

constexpr SettingKind kind = SettingKind::CustomerDefault;

}

TEST(Settings, SetValueCoversTheDefaultUntilRemoved)
{
    const SettingDefault size(kind, "Drafting_size", 3.5);
    EXPECT_EQ(Settings::GetDouble(kind, "Drafting_size"), 3.5);

    Settings::Set(kind, "Drafting_size", 5);
    EXPECT_EQ(Settings::GetDouble(kind, "Drafting_size"), 5);
    EXPECT_EQ(Settings::GetDouble(SettingKind::Preference, "Drafting_size"), 0);

    Settings::Remove(kind, "Drafting_size");
    EXPECT_EQ(Settings::GetDouble(kind, "Drafting_size"), 3.5);
}

TEST(Settings, DefaultLeavesWithItsLibrary)
{
    const SettingDefault fromHost(kind, "Drafting_font", "block");
    {
        const SettingDefault fromLibrary(kind, "Drafting_font", "roman");
        EXPECT_EQ(Settings::GetString(kind, "Drafting_font"), "roman");
    }
    EXPECT_EQ(Settings::GetString(kind, "Drafting_font"), "block");
}

TEST(Settings, ResetKeepsOnlyDefaults)
{
    const SettingDefault bold(kind, "Drafting_bold", true);
    Settings::Set(kind, "Drafting_bold", false);
    Settings::Set(kind, "Drafting_gap", 2);
    ResetAll();
    EXPECT_TRUE(Settings::GetLogical(kind, "Drafting_bold"));
    EXPECT_FALSE(Settings::Find(kind, "Drafting_gap"));
}

TEST(Settings, ConvertToTheWantedType)
{
    const struct {
        SettingValue value;
        bool logical;
        int integer;
        double number;
        const char* text;
    } cases[] = {
        { true, true, 1, 1, "On" },
        { false, false, 0, 0, "Off" },
        { 12, true, 12, 12, "12" },
        { 2.6, true, 3, 2.6, "2.6" },
        { "On", true, 1, 1, "On" },
        { "0.4", true, 0, 0.4, "0.4" },
        { "5 mm", true, 5, 5, "5 mm" },
        { std::vector<std::string> { "7", "8" }, true, 7, 7, "7" },
        { std::vector<std::string> {}, false, 0, 0, "" },
    };
    for (const auto& row : cases) {
        Settings::Set(kind, "value", row.value);
        EXPECT_EQ(Settings::GetLogical(kind, "value"), row.logical) << row.text;
        EXPECT_EQ(Settings::GetInt(kind, "value"), row.integer) << row.text;
        EXPECT_EQ(Settings::GetDouble(kind, "value"), row.number) << row.text;
        EXPECT_EQ(Settings::GetString(kind, "value"), row.text);
    }
    Settings::Set(kind, "value", "one");
    EXPECT_EQ(Settings::GetStrings(kind, "value"), std::vector<std::string> { "one" });
}

TEST(Settings, EnvironmentFallsBackToTheProcess)
{
    ASSERT_NE(ENV_translate_variable("PATH"), nullptr);
    EXPECT_EQ(ENV_translate_variable("KZEN_NEVER_SET"), nullptr);

    Settings::Set(SettingKind::Environment, "KZEN_UTIL", "/symbols");
    const char* directory = ENV_translate_variable("KZEN_UTIL");
    Settings::Set(SettingKind::Environment, "PATH", "other");
    EXPECT_STREQ(ENV_translate_variable("PATH"), "other");
    EXPECT_STREQ(directory, "/symbols");
}

TEST(Settings, RegistryKeepsValuesByKeyAndName)
{
    std::string value;
    EXPECT_EQ(REG_store_string("HKEY\\###\\SHEET", "Metric", "A3"), 0);
    EXPECT_EQ(REG_ask_string("HKEY\\###\\SHEET", "Metric", &value), 0);
    EXPECT_EQ(value, "A3");
    EXPECT_EQ(REG_ask_string("HKEY\\###\\SHEET", "English", &value), 0);
    EXPECT_EQ(value, "");
}

TEST(Reset, RunsTheYoungestHookFirstAndForgetsEndedOnes)
{
    std::string order;
    const ResetHook below([&] { order += "below "; });
    {
        const ResetHook gone([&] { order += "gone "; });
    }
    const ResetHook above([&] { order += "above "; });
    ResetAll();
    EXPECT_EQ(order, "above below ");
}

}
