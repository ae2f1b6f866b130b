#include <gtest/gtest.h>

#include "host/system/errors.h"
#include "host/system/feature_toggles.h"
#include "host/system/host_callbacks.h"
#include "host/system/localisation.h"
#include "host/system/main_window.h"
#include "host/system/reset.h"
#include "host/system/settings.h"
#include "host/system/text.h"
#include "host/system/trace.h"

namespace Quor {

using System::SettingKind;
using System::Settings;

TEST(Localisation, TranslatesAndListsEachTextOnce)
{
    using namespace System::L10N;

    const std::size_t before = AskEntries().size();
    const auto title = [] { return Localize("Test_Block", "title", "##28Before", "Insert->Note"); };
    EXPECT_EQ(title(), "##28Before");
    SetTranslation("Test_Block", "title", "Davor");
    EXPECT_EQ(title(), "Davor");

    ASSERT_EQ(AskEntries().size(), before + 1);
    EXPECT_EQ(AskEntries().back().defaultText, "##28Before");
    EXPECT_EQ(AskEntries().back().comment, "Insert->Note");

    System::ResetAll();
    EXPECT_EQ(title(), "##28Before");
}

TEST(Localisation, FixedTextsStayValid)
{
    System::L10N::SetTranslation("", "Remove %s", "%s entfernen");
    const char* text = nat110("Remove %s");
    System::ResetAll();
    EXPECT_STREQ(text, "%s entfernen");
    EXPECT_STREQ(nat110("Remove %s"), "Remove %s");
}

TEST(Localisation, UserReadsLabelsWithoutTheirPrefix)
{
    const struct {
        const char *label, *shown;
    } cases[] = {
        { "##28Before", "Before" },
        { "##119Standard", "Standard" },
        { "##5 bolts", "##5 bolts" },
        { "##28", "" },
        { "Before", "Before" },
        { "'Before", "Before" },
        { "'##28Before", "##28Before" },
    };
    for (const auto& row : cases)
        EXPECT_EQ(System::L10N::WithoutPrefix(row.label), row.shown);
}

TEST(Trace, WritesLinesInOrder)
{
    ERROR_note("hidden at level %d", 1);
    listUIprintf("  UPDATE from %s\n", "Origin");
    devlog("first\nsecond");
    ERROR_set_checking_level(2);
    ERROR_note("level %d", 2);
    EXPECT_EQ(ERROR_ask_log(), (std::vector<std::string> { "  UPDATE from Origin", "first", "second", "level 2" }));
}

TEST(Trace, FlagCountsOnlyWhileTracingIsOn)
{
    RDEBUG_register_token("AnnotUI Glue");
    EXPECT_TRUE(Settings::Find(SettingKind::DebugFlag, "AnnotUI Glue"));

    Settings::Set(SettingKind::DebugFlag, "AnnotUI Glue", true);
    EXPECT_EQ(RDEBUG_ask_flag("AnnotUI Glue"), 0);
    Settings::Set(SettingKind::DebugFlag, "", true);
    EXPECT_EQ(RDEBUG_ask_flag("AnnotUI Glue"), 1);
    EXPECT_EQ(RDEBUG_ask_flag("AnnotUI Preview"), 0);
    ERROR_set_checking_level(0);
    EXPECT_FALSE(RDEBUG__enabled());
}

TEST(FeatureToggles, FollowTheirSetting)
{
    Settings::Set(SettingKind::Toggle, "MBD_Test", "On");
    auto& toggles = Toggles::FeatureToggleManager::GetInstance().GetToggles();
    const std::size_t before = toggles.size();
    {
        const Toggles::FeatureToggle toggle("MBD_Test", "NonProduction");
        EXPECT_EQ(toggle.GetState(), "On");
        EXPECT_EQ(toggles.size(), before + 1);
    }
    EXPECT_EQ(toggles.size(), before);

    EXPECT_FALSE(Toggles::MBD_EnableWYSIWYGTextEntry::IsEnabled());
    Settings::Set(SettingKind::Toggle, "MBD_EnableWYSIWYGTextEntry", true);
    EXPECT_TRUE(Toggles::MBD_EnableWYSIWYGTextEntry::IsEnabled());
}

TEST(HostCallbacks, RunInOrderUntilEnded)
{
    const int reason = CALLBACK_new_reason();
    std::string calls;
    void* second = nullptr;
    void* first = CALLBACK_add_function(reason, [&](void* data) {
        calls += *static_cast<const char*>(data);
        CALLBACK_remove_function(first);
        CALLBACK_remove_function(second);
        CALLBACK_add_function(reason, [&](void*) { calls += "late "; });
    });
    second = CALLBACK_add_function(reason, [&](void*) { calls += "ended "; });
    CALLBACK_add_function(
        reason, [](void* client, void*) { *static_cast<std::string*>(client) += "third "; }, &calls);

    char data = '1';
    CALLBACK_fire(reason, &data);
    EXPECT_EQ(calls, "1third ");
    CALLBACK_fire(reason, &data);
    EXPECT_EQ(calls, "1third third late ");
}

TEST(HostCallbacks, OldHandleEndsNothingAfterAReset)
{
    const int reason = CALLBACK_new_reason();
    int calls = 0;
    CallbackRegistration old(CALLBACK_add_function(reason, [&](void*) { ++calls; }));
    System::ResetAll();
    CALLBACK_add_function(reason, [&](void*) { ++calls; });
    old.reset();
    CALLBACK_fire(reason, nullptr);
    EXPECT_EQ(calls, 1);
}

TEST(MainWindow, PressesButtonsOnceTheEventIsOver)
{
    MT_set_working_indicator(true);
    MB_main_activate_button_from_event_loop(17555);
    EXPECT_TRUE(MB_ask_pressed_buttons().empty());

    MB_finish_event();
    MB_finish_event();
    EXPECT_EQ(MB_ask_pressed_buttons(), std::vector<int> { 17555 });
    EXPECT_FALSE(MT_ask_working_indicator());
}

TEST(MainWindow, MenuBarStatesAreFlags)
{
    MB_menubar_s* menubar = MB_ask_main_menubar();
    smUIenterState(menubar, 48);
    smUIenterState(menubar, 48);
    EXPECT_TRUE(smUIinState(menubar, 48));
    smUIexitState(menubar, 48);
    smUIexitState(menubar, 48);
    EXPECT_FALSE(smUIinState(menubar, 48));
}

TEST(MainWindow, ApplicationsKeepTheirId)
{
    const int layout = APP_get_id(KZ_APP_Orvo_LAYOUT);
    EXPECT_NE(layout, APP_get_id("Modeling"));
    EXPECT_NE(layout, APP_ask_base_application());
    EXPECT_EQ(layout, APP_get_id(KZ_APP_Orvo_LAYOUT));
}

}
