#include <gtest/gtest.h>

#include "host/system/message_boxes.h"
#include "host/system/message_log.h"

namespace Quor {

namespace {

const std::vector<UString> yesOrNo { "&Yes", "&No" };

const ShownMessage& Last() { return MessageLog::Get().AskShown().back(); }

int AskToSearch()
{
    return MT_user_controlled_message("Search", 1, "Crosshatch", "Go on?", true, MT_buttons::yesAndNo);
}

}

TEST(Messages, QuestionsAreAnsweredFromTheQueueElseDeclined)
{
    MessageLog::Get().Queue(UIFW_RESULT_okay);
    EXPECT_EQ(mtWarningDialog("Delete", { "First line", "Second line" }, yesOrNo), UIFW_RESULT_okay);
    EXPECT_EQ(Last().kind, MessageKind::question);
    EXPECT_EQ(Last().text, "First line\nSecond line");

    EXPECT_EQ(mtWarningDialog("Delete", { "Again" }, yesOrNo), UIFW_RESULT_cancel);
}

TEST(Messages, PlainMessagesTakeNoAnswer)
{
    MessageLog::Get().Queue(UIFW_RESULT_cancel);
    EXPECT_EQ(mtErrorDialog("Section View", { "The section is open." }), UIFW_RESULT_okay);
    EXPECT_EQ(MT_user_controlled_message("Note", 2, "Coordinate Note", "No Prefix"), UIFW_RESULT_okay);
    EXPECT_EQ(Last().boxType, 2);
    EXPECT_EQ(MessageLog::Get().Take<UIFW_RESULT_t>(), UIFW_RESULT_cancel);
}

TEST(Messages, SwitchedOffMessageAnswersAsItDidLast)
{
    MessageLog& log = MessageLog::Get();
    log.Queue(UIFW_RESULT_okay);
    AskToSearch();
    log.SwitchOff("Search");
    log.Queue(UIFW_RESULT_cancel);
    EXPECT_EQ(AskToSearch(), UIFW_RESULT_okay);
    EXPECT_EQ(log.AskShown().size(), 1u);
}

TEST(Messages, FileBoxGivesTheQueuedName)
{
    std::string name = "old";
    EXPECT_EQ(mtFileSelection(61, "Save", "Enter file name", name), UIFW_RESULT_cancel);
    EXPECT_EQ(name, "old");

    MessageLog::Get().Queue(FileBoxAnswer { "note" });
    EXPECT_EQ(mtFileSelection(61, "Save", "Enter file name", name), UIFW_RESULT_okay);
    EXPECT_EQ(name, "note");
    EXPECT_EQ(Last().title, "Save");
}

TEST(Messages, FunctionsWaitForModalDialogs)
{
    MessageLog::Get().Queue([](ScriptedUser&) {});
    EXPECT_TRUE(MessageLog::Get().Take<std::function<void(ScriptedUser&)>>());
    EXPECT_FALSE(MessageLog::Get().Take<std::function<void(ScriptedUser&)>>());
}

TEST(Messages, StatusLineShowsTheLatestText)
{
    mtStatusArea("Select a point");
    mtStatusArea("Select a view");
    EXPECT_TRUE(MessageLog::Get().AskShown()[0].cleared);
    EXPECT_FALSE(Last().cleared);
    mtStatusArea(" ");
    EXPECT_EQ(Last().text, "Select a view");
    EXPECT_TRUE(Last().cleared);
}

}
