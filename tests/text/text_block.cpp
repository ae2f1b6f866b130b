#include <gtest/gtest.h>

#include "annotation/text/AnnotUI_UICompTextWithSymbols.h"
#include "host/dialog/scripted_user.h"

namespace Quor::AnnotUI {

namespace {

TEST(TextBlock, ShowsOneFieldWithAPlaceholder)
{
    ScriptedUser user;
    user.Open("Quor::AnnotUI::UICompTextWithSymbols");
    EXPECT_EQ(user.Find<UICOMP_multiline_string>("m_text")->GetUncommittedValue(), TEXT_lines_s { "Enter Text" });
    EXPECT_FALSE(user.Find("m_wysiwygText"));
}

}

}
