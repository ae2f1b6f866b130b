// Dialogs within, beside and after each other.

#include <gtest/gtest.h>

#include "host/dialog/command.h"
#include "host/dialog/dialog_launch.h"
#include "host/dialog/event_pass.h"
#include "host/dialog/framework.h"
#include "host/dialog/reset_block.h"
#include "host/object_model/schema.h"
#include "host/part/occurrences.h"
#include "host/part/part_context.h"
#include "host/part/parts.h"
#include "host/system/message_log.h"
#include "tests/dialog/sign_dialog.h"

namespace Quor::Tests {

namespace {

// Has no builder: a sign dialog that it makes itself does the work.
class EmbeddingDialog : public UICOMP {
    OM_CLASS(EmbeddingDialog, UICOMP)
public:
    void init(OM::MethodicObject* object) override
    {
        Base::init(object);
        auto* embedded = OM::NewObject<SignDialog>();
        embedded->init(nullptr);
        embedded->post_init();
        m_sign = embedded;
        create_tree(nullptr, false);
    }

    int on_apply() override { return m_sign->on_apply(); }

    OM_CHILD(SignDialog, m_sign);
};
OM_SCHEMA(EmbeddingDialog, OM::Dialog, OM_ATTRIBUTE(0, m_sign));

// Edits the frame of another dialog's builder.
class FrameDialog : public UICOMP {
    OM_CLASS(FrameDialog, UICOMP)
public:
    void init(OM::MethodicObject* object) override
    {
        Base::init(object);
        set_delete_builder_on_destroy(false);
        SetBuilder(OM::Cast<FrameBuilder>(object));
        create_tree(object, true);
    }

    OM_CHILD(Entry, m_colour);
};
OM_SCHEMA(FrameDialog, OM::Component, OM_ATTRIBUTE(0, m_colour));

// Starts on an object without editing it.
class NeighbourDialog : public SignDialog {
    OM_CLASS(NeighbourDialog, SignDialog)
public:
    void init(OM::MethodicObject* object) override
    {
        Base::init(nullptr);
        set_component(object);
    }
};
OM_SCHEMA(NeighbourDialog, OM::Dialog);

using DialogsTogether = SignTest;

TEST_F(DialogsTogether, AnEmbeddedDialogFindsTheOneThatOpensAndKeepsItsBuilder)
{
    g_script.onInit = [](UICOMP& embedded) { EXPECT_TRUE(embedded.ask_ui_options() && embedded.ask_framework()); };
    ASSERT_TRUE(user.Open(OM::TypeName<EmbeddingDialog>::value));
    user.Find<Entry>("m_sign/m_text")->user_enter("STOP");
    ASSERT_TRUE(user.Okay());
    EXPECT_EQ(Texts(), Calls { "STOP" });
}

TEST_F(DialogsTogether, ASubDialogLeavesTheBuilderOfItsLauncherAlive)
{
    user.Open(dialogClass);
    MessageLog::Get().Queue([](ScriptedUser& modalUser) {
        modalUser.Find<Entry>("m_colour")->user_enter("blue");
        modalUser.Okay();
    });
    g_script.onUpdate = [this](
                            UICOMP&) { UIFW_create_command(OM::TypeName<FrameDialog>::value, Builder()->GetFrame()); };
    Text()->user_enter("STOP");
    ASSERT_TRUE(user.Okay());
    EXPECT_EQ(AllSigns().at(0)->colour, "blue");
}

TEST_F(DialogsTogether, ASubDialogThatEndsItselfKeepsWhatItWrote)
{
    g_script.onUpdate = [](UICOMP& dialog) {
        MakeSign("PLACED", "");
        mtEndEventLoop(dialog.ask_dialog(), UIFW_RESULT_cancel);
    };
    MessageLog::Get().Queue([](ScriptedUser& modalUser) { modalUser.Find<Entry>("m_text")->user_enter("GO"); });
    EXPECT_EQ(UIFW_create_command(dialogClass), UIFW_RESULT_cancel);
    EXPECT_EQ(user.AskDialog(), nullptr);
    EXPECT_EQ(Texts(), Calls { "PLACED" });
}

TEST_F(DialogsTogether, TheFreshTreeGetsTheInputObjectAgain)
{
    Sign* neighbour = MakeSign("GO", "green");
    user.Open(OM::TypeName<NeighbourDialog>::value, neighbour);
    Text()->user_enter("STOP");
    ASSERT_TRUE(user.Apply());
    EXPECT_EQ(user.AskDialog()->ask_component(), neighbour);
}

TEST_F(DialogsTogether, APersistentDialogOutlastsOthersAndTakesNothingBack)
{
    user.Open(dialogClass);
    UIFW_command* persistent = UIFW_ask_uifw()->CreatePersistentCommand(dialogClass, nullptr, {});
    UICOMP* dialog = persistent->AskDialog();
    Text()->user_enter("BESIDE");
    ASSERT_TRUE(user.Apply());

    user.Open(dialogClass);
    Text()->user_enter("PASSING");
    ASSERT_TRUE(user.Okay());
    ASSERT_EQ(user.AskDialog(), dialog) << "with the tree that it had";
    EXPECT_EQ(Text()->ask_value(), "BESIDE");

    user.Open(dialogClass);
    UIFW_ask_uifw()->EnterCommand(*persistent);
    ASSERT_TRUE(user.Reset());
    EXPECT_EQ(Text()->ask_value(), "");
    UIFW_ask_uifw()->EnterCommand(*UIFW_ask_uifw()->AskPassingCommand());
    user.Cancel();
    ASSERT_EQ(user.AskDialog(), persistent->AskDialog()) << "a reset is no step of the passing dialog";

    UIFW_ask_uifw()->EndPersistentCommand(persistent);
    EXPECT_EQ(user.AskDialog(), nullptr);
    EXPECT_EQ(Texts(), (Calls { "BESIDE", "PASSING" }));
}

TEST_F(DialogsTogether, ClosingADialogThatActsAtOnceLeavesOneStepOfUndo)
{
    g_script.onInit = [](UICOMP& dialog) { dialog.ask_ui_options()->Set(UIFW_options::actsAtOnce, true); };
    g_script.onUpdate = [](UICOMP&) { MakeSign("DONE", ""); };
    user.Open(dialogClass);
    Text()->user_enter("GO");
    user.Cancel();
    EXPECT_EQ(Texts(), Calls { "DONE" });
    ASSERT_EQ(OM::UndoLog::GetMarks().size(), 1u);
    OM::UndoLog::UndoToMark(OM::UndoLog::GetMarks()[0].id);
    EXPECT_EQ(Texts(), Calls {});
}

TEST_F(DialogsTogether, ARebuiltDialogStartsAgainWithoutWhatItsTreeLeft)
{
    user.Open(dialogClass);
    Text()->user_enter("SLOW");
    g_script.onUpdate = [](UICOMP& dialog) {
        MakeSign("PREVIEW", "");
        UIFW_ask_uifw()->RebuildDialog(&dialog);
    };
    Text()->user_enter("GO");
    g_script.onUpdate = nullptr;
    EXPECT_EQ(Texts(), Calls {});
    EXPECT_EQ(Text()->ask_value(), "");
    user.Undo();
    EXPECT_EQ(Text()->ask_value(), "SLOW") << "before the action that has asked for it";
    Text()->user_enter("STOP");
    ASSERT_TRUE(user.Okay());
    EXPECT_EQ(Texts(), Calls { "STOP" });
}

TEST_F(DialogsTogether, ACancelledSubDialogIsNoStepOfUndo)
{
    const UIFW_command* command = user.Open(dialogClass)->ask_command();
    Text()->user_enter("GO");
    const int lastAction = command->AskLastAction();
    MessageLog::Get().Queue([](ScriptedUser& modalUser) { modalUser.Find<Entry>("m_text")->user_enter("STOP"); });
    PerformAction([] { return UIFW_create_command(dialogClass) == UIFW_RESULT_cancel; });
    EXPECT_EQ(command->AskLastAction(), lastAction);
}

TEST_F(DialogsTogether, ARowIsRememberedUnderItsOwnTokenUntilAResetterForgetsIt)
{
    struct Resetter : UI::FW::IResetter {
        bool OnReset(UI::FW::Reset*) override
        {
            MakeRow()->reset_memory_properties();
            return true;
        }

        static FrameBlock* MakeRow()
        {
            auto* row = OM::NewObject<FrameBlock>();
            row->init(nullptr);
            row->post_init();
            return row;
        }
    } resetter;
    user.Open(dialogClass)->set_reset_resetter(&resetter);
    FrameBlock* row = Resetter::MakeRow();
    row->m_colour->set_value("blue");
    row->update_memory_properties();
    EXPECT_EQ(Resetter::MakeRow()->m_colour->ask_value(), "blue");
    user.Reset();
    EXPECT_EQ(Resetter::MakeRow()->m_colour->ask_value(), "");
}

TEST_F(DialogsTogether, APartThatClosesLeavesNoDialogBehind)
{
    Tag part = NULL_TAG;
    const auto closeFromUpdate = [&](UICOMP&) { Headless::ClosePart(part); };
    const auto openSubDialog = [&](UICOMP&) {
        g_script.onUpdate = nullptr;
        MessageLog::Get().Queue([&](ScriptedUser& modalUser) {
            Headless::ClosePart(part);
            modalUser.Find<Entry>("m_text")->user_enter("SLOW");
        });
        UIFW_create_command(dialogClass);
        EXPECT_TRUE(Text()) << "its launcher goes on";
    };
    const std::pair<const char*, std::function<void()>> dialogs[] = {
        { "creates", [&] { user.Open(dialogClass); } },
        { "edits", [&] { user.Open(dialogClass, MakeSign("GO", "green")); } },
        { "stays beside others", [&] { UIFW_ask_uifw()->CreatePersistentCommand(dialogClass, nullptr, {}); } },
        { "works on a component",
            [&] {
                CONTEXT_set_work_occ(Headless::AddComponent(part, Headless::CreatePart("bolt")));
                user.Open(dialogClass);
            } },
        { "runs",
            [&] {
                user.Open(dialogClass);
                g_script.onUpdate = closeFromUpdate;
                Text()->user_enter("GO");
            } },
        { "waits for another",
            [&] {
                user.Open(dialogClass);
                g_script.onUpdate = openSubDialog;
                Text()->user_enter("GO");
            } },
        { "is modal and runs",
            [&] {
                g_script.onUpdate = closeFromUpdate;
                MessageLog::Get().Queue(
                    [](ScriptedUser& modalUser) { modalUser.Find<Entry>("m_text")->user_enter("SLOW"); });
                UIFW_create_command(dialogClass);
            } },
    };
    for (const auto& [name, open] : dialogs) {
        SCOPED_TRACE(name);
        g_script.onUpdate = nullptr;
        part = Headless::CreatePart("assembly");
        PART_set_displayed_part(part);
        open();
        Headless::ClosePart(part);
        EXPECT_FALSE(TAG_ask_pointer_of_tag(part));
        EXPECT_EQ(user.AskDialog(), nullptr);
    }

    PART_set_displayed_part(Headless::CreatePart("plate"));
    user.Open(dialogClass);
    Headless::ClosePart(Headless::CreatePart("bolt"));
    EXPECT_TRUE(user.AskDialog());
}

TEST_F(DialogsTogether, KnowWhetherTheyAreLeftThroughUndo)
{
    std::vector<bool> throughUndo;
    g_script.onDestroy = [&](UICOMP&) { throughUndo.push_back(UIFW_ask_uifw()->IsExitingUndoInProgress()); };
    user.Open(dialogClass);
    user.Undo();
    user.Open(dialogClass);
    user.Cancel();
    EXPECT_EQ(throughUndo, (std::vector { true, false }));
    g_script.onDestroy = nullptr;
}

}

}
