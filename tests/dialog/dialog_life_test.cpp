#include <gtest/gtest.h>

#include "host/dialog/command.h"
#include "host/dialog/framework.h"
#include "host/dialog/scripted_user.h"
#include "host/object_model/undo_log.h"
#include "host/system/errors.h"
#include "host/system/message_log.h"
#include "tests/dialog/sign_dialog.h"

namespace Quor::Tests {

namespace {

using Calls = std::vector<std::string>;

constexpr const char* dialogClass = "Quor::Tests::SignDialog";

Sign* MakeSign(const char* text, const char* colour)
{
    auto* sign = OM::NewObject<Sign>();
    sign->text = text;
    sign->colour = colour;
    return sign;
}

class DialogLife : public ::testing::Test {
protected:
    Entry* Text() { return user.Find<Entry>("m_text"); }
    Entry* Colour() { return user.Find<Entry>("m_frame/m_colour"); }

    ScriptedUser user;
};

TEST_F(DialogLife, OpensInTheOrderThatClassesRelyOn)
{
    user.Open(dialogClass);
    EXPECT_EQ(g_script.calls,
        (Calls { "init dialog", "init frame", "configure frame", "configure dialog", "customer defaults", "join frame",
            "join dialog" }));
    EXPECT_TRUE(user.AskDialog()->ask_command()->IsSetUp());
    EXPECT_EQ(UIFW_ask_uifw()->FindInFocus(nullptr), Text()) << "the first open step";
}

TEST_F(DialogLife, CreatesWhatTheUserEntered)
{
    user.Open(dialogClass);
    EXPECT_EQ(Colour()->ask_value(), "red") << "a customer default";
    EXPECT_FALSE(user.Okay()) << "a required step is open";
    ASSERT_TRUE(Text()->user_enter("STOP"));
    ASSERT_TRUE(user.Okay());

    EXPECT_EQ(user.AskDialog(), nullptr);
    ASSERT_EQ(AllSigns().size(), 1u);
    EXPECT_EQ(AllSigns()[0]->text, "STOP");
    EXPECT_EQ(AllSigns()[0]->colour, "red");
}

TEST_F(DialogLife, EditsWithoutCustomerDefaults)
{
    Sign* sign = MakeSign("GO", "green");
    user.Open(dialogClass, sign);
    EXPECT_EQ(Text()->ask_value(), "GO");
    EXPECT_EQ(Colour()->ask_value(), "green");
    ASSERT_TRUE(user.Okay());
    EXPECT_EQ(sign->colour, "green");
}

}

}
