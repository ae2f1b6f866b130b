/*
 * Tests how ScriptedUser reports a step that a dialog refuses. A step whose result nobody reads
 * throws a std::runtime_error that names the step and the reason; a step whose result is read
 * gives false instead. Code first brings the control panel into a refusing state, and the user's
 * steps then run against it.
 */
#include <gtest/gtest.h>

#include "host/dialog/framework.h"
#include "host/dialog/scripted_user.h"
#include "tests/controls/control_panel.h"

namespace Quor::Tests {

namespace {

// What ends a test that takes the step without a check.
std::string RefusalOf(const std::function<void()>& step)
{
    try {
        step();
    } catch (const std::runtime_error& refusal) {
        return refusal.what();
    }
    // An empty text means that the step went through, and the searches for the expected words then
    // fail.
    return {};
}

TEST(UserWords, SayWhichStepWasRefusedAndWhy)
{
    ScriptedUser user;
    auto& panel = *static_cast<ControlPanel*>(user.Open("Quor::Tests::ControlPanel"));
    const struct {
        std::function<void()> step;
        std::vector<const char*> said;
    } rows[] = {
        { [&] { user.Press("m_buton"); }, { "No control m_buton", "(user_words.cpp:", "\n    m_button" } },
        { [&] { user.Press("m_flag"); }, { "No control m_flag of this class" } },
        { [&] { user.Switch("m_flag", true); }, { "Switch m_flag, which is hidden, is refused (user_words.cpp:" } },
        { [&] { user.Enter("m_text", "A"); }, { "Enter m_text, which is locked, is refused" } },
        { [&] { user.Choose("m_choice", "Purple"); }, { "Choose \"Purple\" in m_choice is refused" } },
        { [&] { user.Enter("m_size", "99"); }, { "Enter m_size is refused", "says: The value must be at most 90." } },
        { [&] { user.Okay(); }, { "Okay is refused", "The dialog waits for m_target" } },
    };
    // The steps above are only stored lambdas, so these settings are in force when the loop runs
    // them: 99 for m_size, for example, meets the limit of 90.
    panel.m_flag->set_visibility(false);
    panel.m_text->set_sensitivity(false);
    panel.m_size->set_upper_limit(90);
    panel.m_target->SetStepStatus(UIFW_STEP_required);
    for (const auto& row : rows) {
        const std::string refusal = RefusalOf(row.step);
        for (const char* said : row.said)
            EXPECT_NE(refusal.find(said), refusal.npos) << said << "\ninstead of\n" << refusal;
    }
}

TEST(UserWords, AnswerWhoeverAsksWhetherAStepWasRefused)
{
    ScriptedUser user;
    auto& panel = *static_cast<ControlPanel*>(user.Open("Quor::Tests::ControlPanel"));
    EXPECT_TRUE(user.Enter("m_text", "A"));
    panel.m_text->SetEditable(false);
    // EXPECT_FALSE reads the result, so this refusal doesn't throw, and the field keeps "A".
    EXPECT_FALSE(user.Enter("m_text", "B"));
    EXPECT_EQ(panel.m_text->ask_value(), "A");
}

TEST(UserWords, ReplaceWhatAFieldHolds)
{
    ScriptedUser user;
    user.Open("Quor::Tests::ControlPanel");
    const auto& text = user.Control<UICOMP_string>("m_text");
    user.Type("m_text", "LEFT");
    user.Type("m_text", " AND");
    // Enter replaces the text that the two Type calls left, rather than adding to it.
    user.Enter("m_text", "RIGHT");
    EXPECT_EQ(text.ask_value(), "RIGHT");
    user.Enter("m_text", "");
    EXPECT_EQ(text.ask_value(), "");
}

}

}
