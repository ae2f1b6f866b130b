/*
 * Takes a small sign dialog through its whole life: opening, entering, updating, applying,
 * undoing, resetting, cancelling and failing on the way. The scripted user acts on the dialog, and
 * the global g_script records the calls the dialog classes receive and lets a test hook into init,
 * update, apply, cancel and destroy. Results are read in three places: the fields, the builder
 * behind them and the signs that exist. An apply replaces the component tree, so the tests ask for
 * dialog, fields and builder anew instead of keeping pointers to them.
 */
#include <gtest/gtest.h>
#include <random>

#include "host/dialog/command.h"
#include "host/dialog/dialog_launch.h"
#include "host/dialog/framework.h"
#include "host/dialog/scripted_user.h"
#include "host/object_model/undo_log.h"
#include "host/system/errors.h"
#include "host/system/message_log.h"
#include "tests/dialog/sign_dialog.h"
#include "tests/support/faults.h"

namespace Quor::Tests {

namespace {

using DialogLife = SignTest;

// Init runs from the dialog inwards and configure from the frame outwards. Customer defaults come
// only after both, so they can override what configure set, and the focus comes last.
TEST_F(DialogLife, OpensInTheOrderThatClassesRelyOn)
{
    user.Open(dialogClass);
    EXPECT_EQ(g_script.calls,
        (Calls { "init dialog", "init frame", "configure frame", "configure dialog", "customer defaults", "join frame",
            "join dialog", "text gained" }));
    EXPECT_TRUE(user.AskDialog()->ask_command()->IsSetUp());
    EXPECT_EQ(UIFW_ask_uifw()->FindInFocus(nullptr), Text()) << "the first open step";
}

TEST_F(DialogLife, CreatesWhatTheUserEnteredInOneUndoableStep)
{
    // The mark is set before the dialog opens, so that going back to it covers everything the
    // dialog did.
    const int mark = OM::UndoLog::SetMark("before", UNDO_visible);
    user.Open(dialogClass);
    EXPECT_EQ(Builder()->GetFrame()->GetColour(), "red") << "a customer default reaches the builder";
    EXPECT_FALSE(user.Okay()) << "a required step is open";
    ASSERT_TRUE(Text()->user_enter("STOP"));
    ASSERT_TRUE(user.Okay());

    EXPECT_EQ(user.AskDialog(), nullptr);
    EXPECT_EQ(Texts(), Calls { "STOP" });
    EXPECT_EQ(AllSigns()[0]->colour, "red");
    // The whole life of the dialog has to end up under one mark that bears the name of the
    // command.
    EXPECT_EQ(OM::UndoLog::GetMarks().back().name, "Sign");
    ASSERT_TRUE(OM::UndoLog::UndoToMark(mark));
    EXPECT_EQ(Texts(), Calls {});
}

TEST_F(DialogLife, LeavesAnEditedObjectAsItIsUntilTheUserChangesIt)
{
    Sign* sign = MakeSign("GO", "green");
    user.Open(dialogClass, sign);
    EXPECT_EQ(Text()->ask_value(), "GO");
    EXPECT_EQ(Colour()->ask_value(), "green") << "not the customer default";
    // Confirming without a change must not write the customer default red over the green of the
    // sign.
    ASSERT_TRUE(user.Okay());
    EXPECT_EQ(sign->colour, "green");

    user.Open(dialogClass, sign);
    ASSERT_TRUE(Text()->user_enter("SLOW"));
    ASSERT_TRUE(user.Okay());
    EXPECT_EQ(sign->text, "SLOW");
    // A single sign in the list shows that the edit changed the object in place and made no second
    // one.
    EXPECT_EQ(Texts(), Calls { "SLOW" });
}

TEST_F(DialogLife, CancelTakesBackAllButWhatWasApplied)
{
    Sign* sign = MakeSign("GO", "green");
    user.Open(dialogClass, sign);
    // The hook changes the sign directly, past the builder, so the cancel has to restore the
    // object and not merely drop the entered values.
    g_script.onUpdate = [=](UICOMP&) { sign->text = "changed while previewing"; };
    Text()->user_enter("SLOW");
    user.Cancel();
    EXPECT_EQ(sign->text, "GO");

    // The hook holds the sign of the first half and would change it again on the next entry.
    g_script.onUpdate = nullptr;
    user.Open(dialogClass);
    Text()->user_enter("STOP");
    ASSERT_TRUE(user.Apply());
    Text()->user_enter("YIELD");
    user.Cancel();
    // STOP was applied and survives the cancel; YIELD was only entered and is gone. GO is the sign
    // from the first half.
    EXPECT_EQ(Texts(), (Calls { "GO", "STOP" }));
    EXPECT_EQ(g_script.calls.back(), "destroy dialog") << "while its children and builder still live";
}

TEST_F(DialogLife, GoesOnWithAFreshTreeAfterAnApply)
{
    user.Open(dialogClass);
    Text()->user_enter("STOP");
    // Kept only to be compared, since the apply puts another dialog in its place.
    const UICOMP* first = user.AskDialog();
    ASSERT_TRUE(user.Apply());
    ASSERT_NE(user.AskDialog(), first);
    EXPECT_EQ(Text()->ask_value(), "STOP") << "remembered";
    EXPECT_EQ(Builder()->GetText(), "STOP");
    // Without an object the builder's next commit makes a new sign, although the entered text is
    // still there.
    EXPECT_EQ(Builder()->AskObject(), nullptr) << "creates another one";

    user.Open(dialogClass, AllSigns()[0]);
    Text()->user_enter("SLOW");
    ASSERT_TRUE(user.Apply());
    EXPECT_EQ(user.AskDialog()->ask_edit_object(), AllSigns()[0]) << "goes on editing";
}

TEST_F(DialogLife, RemembersTheValuesOfANewObjectForTheNextOneOnly)
{
    user.Open(dialogClass);
    Text()->user_enter("STOP");
    Colour()->user_enter("blue");
    ASSERT_TRUE(user.Okay());

    user.Open(dialogClass);
    EXPECT_EQ(Colour()->ask_value(), "blue");
    EXPECT_EQ(Builder()->GetFrame()->GetColour(), "blue");
    // Cancelling this dialog must not wipe out what the earlier Okay left to be remembered.
    user.Cancel();

    // The remembered blue must give way to the object's own colour, in the field and in the
    // builder.
    user.Open(dialogClass, MakeSign("GO", "green"));
    EXPECT_EQ(Colour()->ask_value(), "green");
    EXPECT_EQ(Builder()->GetFrame()->GetColour(), "green");
    ASSERT_TRUE(user.Okay());

    user.Open(dialogClass);
    EXPECT_EQ(Colour()->ask_value(), "blue") << "an edit says nothing about new objects";
}

TEST_F(DialogLife, ClimbsAsLongAsOwnersPassTheChangeOn)
{
    user.Open(dialogClass);
    std::vector<UIFW_EVENT_t> events;
    // Events are copied during the update, because they are cleared once the pass is over.
    g_script.onUpdate = [&](UICOMP& dialog) {
        const auto& sign = static_cast<SignDialog&>(dialog);
        events = { sign.m_frame->ask_event(), sign.m_frame->m_colour->ask_event(), sign.m_text->ask_event() };
    };
    g_script.calls.clear();
    Colour()->user_enter("blue");
    // The change climbs from the colour to the frame and on to the dialog. The text is not on that
    // path, so its event stays none.
    EXPECT_EQ(g_script.calls, (Calls { "update frame", "update dialog" }));
    EXPECT_EQ(events, (std::vector { UIFW_EVENT_changed, UIFW_EVENT_changed, UIFW_EVENT_none }));
    EXPECT_EQ(Colour()->ask_event(), UIFW_EVENT_none) << "the pass is over";

    g_script.calls.clear();
    // With the answer 0 the frame keeps the change to itself, and the dialog is not told.
    g_script.updateAnswer = 0;
    Colour()->user_enter("white");
    EXPECT_EQ(g_script.calls, Calls { "update frame" });
}

TEST_F(DialogLife, RefusesInputWhereTheUserCanNotAct)
{
    user.Open(dialogClass);
    UICOMP* frame = user.Find("m_frame");
    // The frame is switched off, not the field: a component takes no input if its owner is
    // insensitive or hidden.
    frame->set_sensitivity(false);
    EXPECT_FALSE(Colour()->user_enter("blue"));
    // Sensitivity comes back first, so that the next refusal can only be due to the hidden frame.
    frame->set_sensitivity(true);
    frame->set_visibility(false);
    EXPECT_FALSE(Colour()->user_enter("blue"));
    EXPECT_EQ(Colour()->ask_value(), "red");
}

// A component applies its own dialog, or closes it, and goes on working with it.
TEST_F(DialogLife, EndsOnlyAfterTheUpdateThatEndedIt)
{
    user.Open(dialogClass);
    g_script.onUpdate = [this](UICOMP& dialog) {
        // The apply commits right away, but the tree the update is running in has to stay the
        // current dialog until the update returns.
        UIFW_ask_uifw()->PerformApply(&dialog);
        EXPECT_EQ(Texts().size(), 1u) << "committed at once";
        EXPECT_EQ(user.AskDialog(), &dialog);
        EXPECT_EQ(Text()->ask_value(), "STOP");
        dialog.ask_command()->Cancel();
        // The cancel is only noted here. Destroying the dialog now would pull it from under the
        // code that is still running in it.
        EXPECT_FALSE(dialog.IsDestroyed());
    };
    ASSERT_TRUE(Text()->user_enter("STOP"));
    EXPECT_EQ(user.AskDialog(), nullptr);
    // The sign was committed before the cancel, so it stays.
    EXPECT_EQ(Texts(), Calls { "STOP" });
}

TEST_F(DialogLife, StaysOpenWhenItCanNotApply)
{
    user.Open(dialogClass);
    Text()->user_enter("STOP");
    // An answer other than 0 refuses the apply without raising.
    g_script.applyAnswer = 7;
    EXPECT_FALSE(user.Okay());

    g_script.applyAnswer = 0;
    // This apply makes a sign and raises afterwards. The sign has to be taken back with it, or the
    // next try would leave a stray one.
    g_script.onApply = [](UICOMP&) {
        MakeSign("half done", "");
        throw Error::Severe(1820049, "No room");
    };
    EXPECT_FALSE(user.Okay());
    EXPECT_EQ(Texts(), Calls {});
    EXPECT_EQ(MessageLog::Get().AskShown().back().code, 1820049);

    g_script.onApply = nullptr;
    EXPECT_EQ(Text()->ask_value(), "STOP");
    // Two failed tries must not spoil the entry or keep the dialog from closing normally.
    EXPECT_TRUE(user.Okay());
}

TEST_F(DialogLife, DoesNotOpenWhenItsInitRaises)
{
    // Expected faults are announced before the calls that cause them.
    ExpectFault("There is no dialog");
    ExpectFault("internal error");
    g_script.onInit = [](UICOMP&) {
        MakeSign("half done", "");
        throw Error::Severe(1820029, "No builder");
    };
    EXPECT_EQ(user.Open(dialogClass), nullptr);
    EXPECT_EQ(user.Open("Quor::NoSuchDialog"), nullptr);
    // The sign made during init is taken back, although there was never a dialog to cancel.
    EXPECT_EQ(Texts(), Calls {});
    // What was already built is still torn down in the regular way, with its destroy call.
    EXPECT_EQ(g_script.calls.back(), "destroy dialog");
    EXPECT_EQ(MessageLog::Get().AskShown().front().text, "No builder");
}

TEST_F(DialogLife, GoesOnAfterAnUpdateThatRaises)
{
    ExpectFault("out of reach");
    ExpectFault("internal error");
    user.Open(dialogClass);
    // This is not one of the host's own errors, so the user gets a general message and the actual
    // text does not reach the message log.
    g_script.onUpdate = [](UICOMP&) { throw std::runtime_error("out of reach"); };
    EXPECT_FALSE(Text()->user_enter("STOP"));
    EXPECT_EQ(MessageLog::Get().AskShown().back().text, "An internal error occurred.");

    g_script.onUpdate = nullptr;
    g_script.calls.clear();
    EXPECT_TRUE(Text()->user_enter("GO"));
    // The pass that was broken off must leave no state behind: the next entry is again answered by
    // exactly one update.
    EXPECT_EQ(g_script.calls, Calls { "update dialog" });
    EXPECT_TRUE(user.Okay());
}

TEST_F(DialogLife, KeepsWhatWasAppliedWhenTheFreshTreeDoesNotOpen)
{
    ExpectFault("out of reach");
    ExpectFault("internal error");
    user.Open(dialogClass);
    Text()->user_enter("STOP");
    // Set after the dialog has opened, so that it hits only the init of the tree that follows the
    // apply.
    g_script.onInit = [](UICOMP&) { throw std::runtime_error("out of reach"); };
    // The apply still counts as done, since the sign was committed before the new tree failed.
    // Only the dialog is lost.
    EXPECT_TRUE(user.Apply());
    EXPECT_EQ(user.AskDialog(), nullptr);
    EXPECT_EQ(Texts(), Calls { "STOP" });
}

TEST_F(DialogLife, ClosesEvenWhenItsCleanUpRaises)
{
    ExpectFault("out of reach");
    ExpectFault("internal error");
    user.Open(dialogClass);
    Text()->user_enter("STOP");
    // Both hooks raise, one after the other. The dialog has to close all the same, with two error
    // reports but only one message for the user.
    g_script.onCancel = g_script.onDestroy = [](UICOMP&) { throw std::runtime_error("out of reach"); };
    user.Cancel();
    EXPECT_EQ(user.AskDialog(), nullptr);
    EXPECT_EQ(MessageLog::Get().AskShown().size(), 1u);
    EXPECT_EQ(ERROR_ask_reports().size(), 2u);
}

TEST_F(DialogLife, TakesBackOneActionAfterTheOther)
{
    user.Open(dialogClass);
    Text()->user_enter("STOP");
    Text()->user_enter("GO");
    user.Undo();
    EXPECT_EQ(Text()->ask_value(), "STOP");
    EXPECT_EQ(Builder()->GetText(), "STOP");
    // Two entries take two undos; the third finds nothing more to take back and leaves the dialog.
    user.Undo();
    EXPECT_EQ(Text()->ask_value(), "");
    user.Undo();
    EXPECT_EQ(user.AskDialog(), nullptr) << "left when nothing remains";
}

TEST_F(DialogLife, TakesBackAnApplyAsOneOfItsActions)
{
    user.Open(dialogClass);
    const UICOMP* first = user.AskDialog();
    for (const char* text : { "STOP", "GO" }) {
        Text()->user_enter(text);
        ASSERT_TRUE(user.Apply());
    }
    Text()->user_enter("SLOW");
    const struct {
        Calls signs;
        const char* text;
        bool hasApplied;
    } steps[] = { { { "STOP", "GO" }, "GO", true }, { { "STOP" }, "GO", true }, { { "STOP" }, "STOP", true },
        { {}, "STOP", false }, { {}, "", false } };
    for (const auto& [signs, text, hasApplied] : steps) {
        user.Undo();
        EXPECT_EQ(Texts(), signs);
        EXPECT_EQ(Text()->ask_value(), text);
        EXPECT_EQ(Builder()->GetText(), text);
        // The call has to be true exactly when no apply remains, so it must differ from
        // hasApplied.
        EXPECT_NE(UIFW_ask_uifw()->BeforeInitialTransaction(user.AskDialog()), hasApplied);
    }
    // Undoing past the applies brings back the very tree that was opened first.
    EXPECT_EQ(user.AskDialog(), first);

    Text()->user_enter("SLOW");
    ASSERT_TRUE(user.Apply());
    EXPECT_EQ(Texts(), Calls { "SLOW" });
    // The three undos take back the apply, then the entry, and then leave the dialog.
    user.Undo();
    user.Undo();
    user.Undo();
    EXPECT_EQ(user.AskDialog(), nullptr);

    Sign* sign = MakeSign("GO", "green");
    user.Open(dialogClass, sign);
    Text()->user_enter("STOP");
    ASSERT_TRUE(user.Apply());
    user.Undo();
    // The object goes back to its state before the apply, while the dialog keeps the entry and
    // goes on editing the same sign.
    EXPECT_EQ(sign->text, "GO");
    EXPECT_EQ(Text()->ask_value(), "STOP") << "not applied yet";
    EXPECT_EQ(user.AskDialog()->ask_edit_object(), sign);
}

TEST_F(DialogLife, EachUndoTakesBackOneOfManyApplies)
{
    constexpr std::size_t applies = 45;
    user.Open(dialogClass);
    for (std::size_t i = 0; i < applies; i++) {
        Text()->user_enter(std::to_string(i));
        ASSERT_TRUE(user.Apply());
    }
    for (std::size_t left = applies; user.AskDialog();) {
        const std::size_t before = Texts().size();
        user.Undo();
        // The first undo of the loop meets an apply directly. From then on an entry lies on top,
        // the number of signs stays the same, and a second undo is needed to reach the apply.
        if (Texts().size() == before)
            user.Undo();  // An apply, and before it the entry
        // The macro evaluates its arguments once, so left drops by one in each round, in step with
        // the signs.
        EXPECT_EQ(Texts().size(), --left);
    }
    // The dialog may be left before every apply is taken back, but by then fewer than 22 of the 45
    // signs may remain, as the division drops the half.
    EXPECT_LT(Texts().size(), applies / 2);
}

TEST_F(DialogLife, IsLeftWhenTheSessionGoesBackBehindItsOpening)
{
    const int mark = OM::UndoLog::SetMark("before", UNDO_visible);
    user.Open(dialogClass);
    Text()->user_enter("STOP");
    // The mark lies before the opening, so the dialog cannot outlive the step back; a new one must
    // open normally after it.
    ASSERT_TRUE(OM::UndoLog::UndoToMark(mark));
    EXPECT_EQ(user.AskDialog(), nullptr);
    EXPECT_NE(user.Open(dialogClass), nullptr);
}

TEST_F(DialogLife, ResetBringsBackCustomerDefaultsOrTheEditedObject)
{
    user.Open(dialogClass);
    Text()->user_enter("STOP");
    Colour()->user_enter("blue");
    ASSERT_TRUE(user.Apply());
    Text()->user_enter("GO");
    Colour()->user_enter("green");
    ASSERT_TRUE(user.Reset());
    // STOP and blue are remembered from the apply, yet the reset goes past them to the customer
    // defaults.
    EXPECT_EQ(Text()->ask_value(), "") << "also what is remembered goes";
    EXPECT_EQ(Colour()->ask_value(), "red");
    EXPECT_EQ(Builder()->GetFrame()->GetColour(), "red");
    user.Undo();
    EXPECT_EQ(Text()->ask_value(), "GO");
    EXPECT_EQ(Texts(), Calls { "STOP" }) << "a reset is a step of its own";
    // The first undo took back the reset; this one takes back the entry green, while the text GO
    // lies one step deeper and stays.
    user.Undo();
    EXPECT_EQ(Colour()->ask_value(), "blue") << "before the last entry";
    EXPECT_EQ(Text()->ask_value(), "GO");
    user.Cancel();
    user.Open(dialogClass);
    EXPECT_EQ(Text()->ask_value(), "STOP") << "only what was applied is remembered";
    user.Cancel();

    user.Open(dialogClass, MakeSign("GO", "green"));
    Colour()->user_enter("blue");
    ASSERT_TRUE(user.Reset());
    // In an edit the reset goes to the colour of the sign, not to the customer default red.
    EXPECT_EQ(Colour()->ask_value(), "green");
    EXPECT_EQ(Builder()->GetFrame()->GetColour(), "green");
    user.Undo();
    EXPECT_EQ(Colour()->ask_value(), "blue");
    EXPECT_EQ(Builder()->GetFrame()->GetColour(), "blue");
}

// A dialog that another one launches from its update, and waits for.
TEST_F(DialogLife, PlaysAModalDialogFromTheQueue)
{
    // Without a play function nothing is queued, so the modal dialog finds nobody to act in it.
    struct Case {
        const char* name;
        std::function<void(ScriptedUser&)> play;
        int answer;
        const char* text;
    };
    const Case cases[] = {
        { "confirmed",
            [](ScriptedUser& modalUser) {
                modalUser.Find<Entry>("m_text")->user_enter("SLOW");
                modalUser.Okay();
            },
            UIFW_RESULT_okay, "SLOW" },
        { "left open", [](ScriptedUser& modalUser) { modalUser.Find<Entry>("m_text")->user_enter("SLOW"); },
            UIFW_RESULT_cancel, "GO" },
        { "nobody there", nullptr, UIFW_RESULT_cancel, "GO" },
    };
    for (const Case& modal : cases) {
        SCOPED_TRACE(modal.name);
        Sign* sign = MakeSign("GO", "green");
        UICOMP* launcher = user.Open(dialogClass);
        int answer = 0;
        g_script.onUpdate = [&](UICOMP& dialog) {
            // The modal dialog is of the same class and shares g_script. If the hook stayed set,
            // its own update would launch yet another dialog.
            g_script.onUpdate = nullptr;
            // The call returns only when the modal dialog is over, so the answer is known before
            // the launcher's entry returns.
            answer = UIFW_create_command(dialogClass, sign);
            EXPECT_EQ(static_cast<SignDialog&>(dialog).m_text->ask_event(), UIFW_EVENT_changed)
                << "the pass of the launcher goes on";
        };
        // Queued before the entry, since the entry is what launches the modal dialog.
        if (modal.play)
            MessageLog::Get().Queue(modal.play);
        Text()->user_enter("STOP");
        // A modal dialog that its player leaves open ends as a cancel, and SLOW does not reach the
        // sign.
        EXPECT_EQ(answer, modal.answer);
        EXPECT_EQ(sign->text, modal.text);
        EXPECT_EQ(user.AskDialog(), launcher);
        // The entry STOP and all that the modal dialog did during its update go back in a single
        // undo.
        user.Undo();
        EXPECT_EQ(sign->text, "GO") << "one action of the launcher";
        user.Cancel();
    }
}

// Whatever the user does, in whatever order: a cancel leaves what the last apply left, and the session can go back to
// its beginning.
TEST_F(DialogLife, LosesNothingAndLeavesNothingBehind)
{
    ExpectFault("out of reach");
    ExpectFault("internal error");
    const int start = OM::UndoLog::SetMark("start", UNDO_visible);
    for (unsigned int seed = 1; seed <= 40; seed++) {
        SCOPED_TRACE(seed);
        // The standard fixes the sequence of this generator, so a seed that fails can be played
        // again and takes the same path. choose(count) gives 0 to count - 1.
        std::minstd_rand random(seed);
        const auto choose = [&](int count) { return static_cast<int>(random() % count); };
        const std::vector<Sign*> signs = AllSigns();
        // With no signs the test stops at the first operand, which keeps choose(0) from dividing
        // by zero. Otherwise about half the dialogs edit an existing sign.
        user.Open(dialogClass, signs.empty() || choose(2) ? nullptr : signs[choose(static_cast<int>(signs.size()))]);
        // The last entry is what a cancel has to leave behind; the first is the state before the
        // dialog did anything.
        std::vector<Calls> kept { Texts() };  // After each apply and reset
        // On average one update in three makes a stray sign, one in eight launches a modal dialog
        // and one in eight raises, possibly after doing the others. The modal dialog runs through
        // this hook as well.
        g_script.onUpdate = [&](UICOMP&) {
            if (choose(3) == 0)
                MakeSign("preview", "");
            if (choose(8) == 0) {
                MessageLog::Get().Queue([&](ScriptedUser& modalUser) {
                    modalUser.Find<Entry>("m_text")->user_enter("modal");
                    choose(2) ? modalUser.Okay().Ignore() : modalUser.Cancel();
                });
                UIFW_create_command(dialogClass);
            }
            if (choose(8) == 0)
                throw std::runtime_error("out of reach");
        };
        for (int step = 0; step < 20 && user.AskDialog(); step++)
            switch (choose(6)) {
            case 0: {
                // Another tag after the undo means that it went back over an apply or a reset to
                // the tree before it, so the state recorded for that step is dropped. An undone
                // entry keeps the tag.
                const Tag former = user.AskDialog()->GetTag();
                user.Undo();
                if (user.AskDialog() && user.AskDialog()->GetTag() != former)
                    kept.pop_back();
                break;
            }
            case 1:
                user.Reset();
                // A reset commits nothing, so the state is the same as before. It is recorded
                // again because an undo of the reset changes the tree and drops one entry.
                kept.push_back(kept.back());
                break;
            case 2:
                // An apply that was refused or raised adds no entry, as it must leave no trace in
                // the signs.
                if (user.Apply())
                    kept.push_back(Texts());
                break;
            default: (choose(2) ? Text() : Colour())->user_enter(std::to_string(choose(100)));
            }
        user.Cancel();
        EXPECT_EQ(user.AskDialog(), nullptr);
        // Stray signs from previews and signs from modal dialogs count only if an apply kept them.
        EXPECT_EQ(Texts(), kept.back());
    }
    // Applied signs pile up from seed to seed, and one step back to the start has to remove them
    // all.
    ASSERT_TRUE(OM::UndoLog::UndoToMark(start));
    EXPECT_EQ(Texts(), Calls {});
}

}

}
