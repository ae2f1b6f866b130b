#include <gtest/gtest.h>

#include "host/dialog/command.h"
#include "host/dialog/framework.h"
#include "host/dialog/named_properties.h"
#include "host/dialog/preview_block.h"
#include "host/dialog/scripted_user.h"
#include "host/system/message_log.h"
#include "tests/dialog/sign_dialog.h"
#include "tests/support/faults.h"

namespace Quor::Tests {

namespace {

class UserActions : public ::testing::Test {
protected:
    void SetUp() override
    {
        user.Open("Quor::Tests::SignDialog");
        g_script.calls.clear();
    }

    SignDialog& Dialog() { return static_cast<SignDialog&>(*user.AskDialog()); }

    ScriptedUser user;
};

TEST_F(UserActions, MoveTheFocusIntoABlockAndTellItsOwners)
{
    user.Focus(Dialog().m_frame);
    user.Focus(Dialog().m_frame->m_colour);
    EXPECT_EQ(g_script.calls, (Calls { "text lost", "colour gained" }));
    EXPECT_EQ(UIFW_ask_uifw()->FindInFocus(Dialog().m_frame), Dialog().m_frame->m_colour);
    EXPECT_EQ(UIFW_ask_uifw()->FindInFocus(Dialog().m_text), nullptr);
    EXPECT_EQ(UIFW_ask_uifw()->AskNextComponent(Dialog().m_frame->m_colour), Dialog().m_text);
    EXPECT_EQ(UIFW_ask_uifw()->AskNextComponent(Dialog().m_text), nullptr);
}

TEST_F(UserActions, ReachAKeyOnlyWhileItsBlockTakesInput)
{
    EXPECT_TRUE(user.PressKey("b", 0));
    EXPECT_FALSE(user.PressKey("b", 1));
    Dialog().m_frame->set_sensitivity(false);
    EXPECT_FALSE(user.PressKey("b", 0));
    EXPECT_EQ(g_script.calls, Calls { "key b" });
}

TEST_F(UserActions, RenewThePreviewWhileItIsOnAndTheDialogComplete)
{
    Dialog().m_text->user_enter("STOP");
    EXPECT_EQ(g_script.calls, Calls { "update dialog" }) << "not asked for";

    Dialog().ask_preview_block()->SetDynamicPreviewAllowed(true);
    g_script.calls.clear();
    Dialog().m_text->user_enter("GO");
    Dialog().m_text->user_enter("");
    user.SetPreview(false);
    Dialog().m_text->user_enter("GO");
    EXPECT_EQ(g_script.calls,
        (Calls { "update dialog", "preview", "update dialog", "delete preview", "delete preview", "update dialog" }));
}

TEST_F(UserActions, LeaveItToAOnePickDialogWhetherItsPickApplies)
{
    Dialog().m_text->SetAutoCommit(true);
    Dialog().ask_command()->SetPlacementStep(Dialog().m_text);
    EXPECT_TRUE(UIFW_ask_uifw()->LightweightSensitivity(&Dialog())) << "only the placement is missing";
    Dialog().m_frame->m_colour->set_value("");
    Dialog().m_frame->m_colour->SetStepStatus(UIFW_STEP_required);
    EXPECT_FALSE(UIFW_ask_uifw()->LightweightSensitivity(&Dialog()));

    Dialog().m_frame->m_colour->set_value("blue");
    EXPECT_TRUE(UIFW_ask_uifw()->BeforeInitialTransaction(&Dialog()));
    Dialog().m_text->user_enter("GO");
    EXPECT_TRUE(AllSigns().empty());
    g_script.onUpdate = [](UICOMP& dialog) { UIFW_ask_uifw()->PerformApply(&dialog); };
    Dialog().m_text->user_enter("STOP");
    EXPECT_EQ(AllSigns().size(), 1u);
    EXPECT_FALSE(UIFW_ask_uifw()->BeforeInitialTransaction(&Dialog()));
    EXPECT_EQ(Dialog().m_frame->m_applies, 1) << "handed over to the fresh tree";
}

TEST_F(UserActions, SeeTheStepForWhichARefusedDialogWaits)
{
    UICOMP& group = *Dialog().m_frame;
    Dialog().m_text->user_enter("GO");
    const auto expectShown = [&](const char* demand) {
        group.set_group_expanded_state(false);
        EXPECT_FALSE(user.Okay());
        EXPECT_TRUE(group.ask_group_expanded_state()) << demand;
    };
    g_script.missingStep = &group;
    expectShown("by the dialog");
    g_script.missingStep = nullptr;
    Dialog().m_frame->m_colour->set_value("");
    Dialog().m_frame->m_colour->SetStepStatus(UIFW_STEP_required);
    expectShown("by the step itself");
}

TEST_F(UserActions, EditWhatIsDoubleClicked)
{
    static Tag edited;
    const Tag sign = OM::NewObject<Sign>()->GetTag();
    EXPECT_FALSE(user.DoubleClick(sign));
    Dialog().ask_ui_options()->SetEditObjectList(
        { {}, [](Tag object) { edited = object; }, [=](KZUI_selection_s*, Tag object) { return object == sign; } });
    EXPECT_FALSE(user.DoubleClick(Dialog().GetTag()));
    EXPECT_TRUE(user.DoubleClick(sign));
    EXPECT_EQ(edited, sign);
}

TEST_F(UserActions, SeeNamedPropertiesAsTheSameStateAsTheirSetters)
{
    ExpectFault("Visibilty");
    UICOMP* text = Dialog().m_text;
    UI::FW::SetStringProperty(text, "title", "Text");
    UI::FW::SetEnumProperty(text, "StepStatus", UIFW_STEP_optional);
    text->SetTooltipText("What the sign says");
    EXPECT_STREQ(text->ask_title(), "Text");
    EXPECT_EQ(text->AskStepStatus(), UIFW_STEP_optional);
    EXPECT_EQ(text->ask_property("ToolTip")->GetString(), "What the sign says");
    EXPECT_FALSE(text->ask_property("Group"));

    UI::FW::SetLogicalProperty(text, "Visibilty", false);
    EXPECT_TRUE(text->ask_visibility());
    EXPECT_EQ(MessageLog::Get().AskShown().back().kind, MessageKind::note);
}

}

}
