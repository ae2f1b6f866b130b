// An action happens whole or not at all.

#include <gtest/gtest.h>

#include "host/dialog/diagnostics.h"
#include "host/dialog/framework.h"
#include "host/system/errors.h"
#include "host/system/main_window.h"
#include "host/system/message_log.h"
#include "tests/dialog/sign_dialog.h"

namespace Quor::Tests {

namespace {

using WholeActions = SignTest;

constexpr int outOfReach = Error::Code<9900002, "The sign is out of reach.">;

const std::vector<ShownMessage>& Shown() { return MessageLog::Get().AskShown(); }

TEST_F(WholeActions, AnExceptionLeavesPartAndDialogAsBeforeTheAction)
{
    user.Open(dialogClass);
    Text()->user_enter("GO");
    g_script.onUpdate = [this](UICOMP&) {
        MakeSign("PREVIEW", "");
        UIFW_ask_uifw()->SetFocus(Colour());
        UIFW_ask_uifw()->QueueCall([] { MakeSign("QUEUED", ""); });
        ERROR_raise(outOfReach);
    };
    EXPECT_FALSE(Text()->user_enter("STOP"));
    EXPECT_EQ(Shown().size(), 1u);
    EXPECT_EQ(Texts(), Calls {});
    EXPECT_EQ(Text()->ask_value(), "GO");
    EXPECT_EQ(Builder()->GetText(), "GO");
    EXPECT_TRUE(Text()->ask_focus());

    user.Undo();
    EXPECT_EQ(Text()->ask_value(), "") << "the failed action is no step of undo";
}

TEST_F(WholeActions, AQueuedCallThatFailsLeavesNothing)
{
    user.Open(dialogClass);
    UIFW_ask_uifw()->QueueCall([] {
        MakeSign("HALF", "");
        ERROR_raise(outOfReach);
    });
    EXPECT_EQ(Shown().size(), 1u);
    EXPECT_EQ(Texts(), Calls {});
}

TEST_F(WholeActions, AnExceptionAfterTheApplyLeavesWhatWasApplied)
{
    user.Open(dialogClass);
    g_script.onUpdate = [](UICOMP& dialog) {
        UIFW_ask_uifw()->PerformApply(&dialog);
        ERROR_raise(outOfReach);
    };
    Text()->user_enter("STOP");
    user.Cancel();
    EXPECT_EQ(Texts(), Calls { "STOP" });
}

TEST_F(WholeActions, TheCodeOfADialogsOwnApplyIsShownOnceAndLeavesNothing)
{
    constexpr int signIsTaken = Error::Code<9900001, "There is such a sign.">;
    const struct {
        int answer;
        bool tellsItself;
        Calls shown;
    } rows[] = { { signIsTaken, false, { "There is such a sign." } }, { signIsTaken, true, { "Taken" } },
        { UIFW_RESULT_cancel, false, {} } };
    for (const auto& row : rows) {
        MessageLog::Get().Clear();
        user.Open(dialogClass);
        Text()->user_enter("STOP");
        g_script.applyAnswer = row.answer;
        g_script.onApply = [&](UICOMP&) {
            if (row.answer > 0)
                MakeSign("HALF", "");
            if (row.tellsItself)
                UIFW_ask_uifw()->alert("Taken");
        };
        EXPECT_FALSE(user.Okay());
        Calls shown;
        for (const ShownMessage& message : Shown())
            shown.push_back(message.text.utf8_str());
        EXPECT_EQ(shown, row.shown);
        EXPECT_EQ(Texts(), Calls {});
    }
}

TEST_F(WholeActions, AChangeReportedForAfterTheUpdateGetsAPassOfItsOwn)
{
    user.Open(dialogClass);
    Calls changes;
    g_script.onUpdate = [&](UICOMP& dialog) {
        changes.push_back(Text()->HasChanged() ? "text" : "colour");
        if (Text()->HasChanged())
            dialog.changed_after_update(Colour());
    };
    Text()->user_enter("STOP");
    EXPECT_EQ(changes, (Calls { "text", "colour" }));
}

TEST_F(WholeActions, EndWithTheEventOfTheMainWindow)
{
    user.Open(dialogClass);
    g_script.onUpdate = [](UICOMP&) { MT_set_working_indicator(true); };
    Text()->user_enter("STOP");
    EXPECT_FALSE(MT_ask_working_indicator());
}

TEST_F(WholeActions, OkWaitsForAnInsensitiveStepOnlyWhenItIsIndispensable)
{
    UICOMP* dialog = user.Open(dialogClass);
    Text()->set_sensitivity(false);
    EXPECT_TRUE(dialog->okay());
    Text()->SetIndispensable();
    EXPECT_FALSE(dialog->okay());
}

TEST_F(WholeActions, AWarningStaysUntilItsComponentTakesItOff)
{
    user.Open(dialogClass);
    UIFW_ask_uifw()->warning("Too long", false, Text());
    UIFW_ask_uifw()->warning("Too pale", false, Colour());
    DiagnosticUI::RemoveDiagnosticsFromDisplay(Text(), { "Too long", "Too pale" });
    EXPECT_TRUE(Shown()[0].cleared);
    EXPECT_FALSE(Shown()[1].cleared);
    DiagnosticUI::ClearDiagnosticsDisplayImmediately(user.AskDialog());
    EXPECT_TRUE(Shown()[1].cleared);
}

}

}
