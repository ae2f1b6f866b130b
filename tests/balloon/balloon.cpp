#include <gtest/gtest.h>

#include "annotation/balloon/AnnotUI_UICompIdSymbol.h"
#include "annotation/leader/AnnotUI_UICompLeader.h"
#include "annotation/leader/AnnotUI_UICompLeaderSelection.h"
#include "host/annotation/core/annotation_report.h"
#include "host/annotation/core/test_controls.h"
#include "host/controls/type_chooser.h"
#include "host/dialog/scripted_user.h"
#include "host/display/views.h"
#include "host/geometry/shapes.h"
#include "host/part/parts.h"
#include "host/system/message_log.h"

namespace Quor::Tests {

namespace {

using AnnotUI::UICompLeaderData;
using Texts = std::vector<TEXT_lines_s>;

class BalloonDialog : public ::testing::Test {
protected:
    void Open(OM::MethodicObject* balloon = nullptr)
    {
        ASSERT_TRUE(user.Open("Quor::AnnotUI::UICompIdSymbol", balloon));
    }

    AnnotUI::UICompIdSymbol& Dialog() { return static_cast<AnnotUI::UICompIdSymbol&>(*user.AskDialog()); }
    UICompLeaderData& Leader() { return *Dialog().GetLeader()->GetCurrentUICompLeaderData(); }
    bool ChooseShape(int shape) { return Dialog().ask_types_block()->user_choose(shape); }

    bool Enter(const char* name, const char* text)
    {
        auto* field = user.Find<UICOMP_typed_field>(name);
        field->user_select_all();
        return field->user_type(text) && field->user_enter();
    }

    // A divided square with a leader without stub.
    Annot::IdSymbol* MakeBalloon()
    {
        Open();
        ChooseShape(balloonDividedSquare);
        Enter("m_upperText", "7");
        Enter("m_lowerText", "2x");
        Enter("m_size", "16");
        Leader().GetTerminatorTypeComp()->user_choose(UICompLeaderData::withoutStub);
        Leader().GetLeaderSelection()->user_pick({ .object = edge, .point = { 10, 0, 0 } });
        user.Find<UICOMP_selection>("m_origin/m_origin")->user_pick({ .point = { 40, 40, 0 } });
        user.Cancel();
        return OM::Cast<Annot::IdSymbol>(Headless::AskAnnotations().back());
    }

    const Tag part = Headless::CreatePart("assembly");
    const Tag view = Headless::CreateView();
    const Tag edge = Headless::CreateLine({ 0, 0, 0 }, { 50, 0, 0 });
    ScriptedUser user;
};

TEST_F(BalloonDialog, ShapeAndGroupSayWhichTextsAndLeadersItHas)
{
    const struct {
        int shape;
        bool isInGroup, hasLowerText;
        int leaderTypes;
    } rows[] = { { balloonHexagon, false, false, 99 }, { balloonQuadrantCircle, false, true, 99 },
        { balloonUnderline, false, false, 67 }, { balloonDividedCircle, true, true, 35 },
        { balloonUnderline, true, false, 3 } };
    Annot::IdSymbol* balloon = MakeBalloon();
    for (const auto& row : rows) {
        SCOPED_TRACE(row.shape);
        balloon->isInBalloonGroup = row.isInGroup;
        Open(balloon);
        ASSERT_TRUE(ChooseShape(row.shape));
        EXPECT_EQ(user.Find("m_lowerText")->IsActive(), row.hasLowerText);
        EXPECT_STREQ(user.Find("m_upperText")->ask_title(), row.hasLowerText ? "Upper Text" : "Text");
        EXPECT_EQ(Dialog().GetLeader()->ask_property("AvailableLeaderTypes")->GetInteger(), row.leaderTypes);
        EXPECT_EQ(Dialog().GetLeader()->GetMaximumAllowableLeaders() == 1, row.isInGroup);
        user.Cancel();
    }
}

TEST_F(BalloonDialog, ChangesShapeUnderTheSameTagUntilItIsCancelled)
{
    Annot::IdSymbol* balloon = MakeBalloon();
    EXPECT_EQ(balloon->GetBoxWidth(), 16);
    Open(balloon);
    Dialog().GetStyle()->UserChangeSetting("AttachToVertex", true);
    ChooseShape(balloonUnderline);
    EXPECT_EQ(balloon->GetType(), ANN_IDSYM_underline);
    EXPECT_EQ(balloon->GetTexts(), (Texts { { "7" } }));
    EXPECT_EQ(balloon->GetLeaderDefinition(0).GetLeaderType(), leaderPlain);
    EXPECT_FALSE(balloon->GetSetting("AttachToVertex")->GetLogical());
    user.Cancel();
    EXPECT_EQ(balloon->GetTexts(), (Texts { { "7" }, { "2x" } }));
    EXPECT_EQ(balloon->GetLeaderDefinition(0).GetLeaderType(), leaderWithoutStub);
}

TEST_F(BalloonDialog, ARefusedShapeLeavesChooserAndLeadersAsTheyWere)
{
    Annot::IdSymbol* balloon = MakeBalloon();
    Open(balloon);
    Annot::TestControls::Retain(balloon->GetTag());
    ChooseShape(balloonUnderline);
    EXPECT_EQ(Dialog().ask_types_block()->ask_value(), balloonDividedSquare);
    EXPECT_EQ(balloon->GetLeaderDefinition(0).GetLeaderType(), leaderWithoutStub);
}

TEST_F(BalloonDialog, InheritsShapeTextsAndSizeButNoLeader)
{
    const Annot::IdSymbol* source = MakeBalloon();
    Open();
    user.Reset();
    ChooseShape(balloonCircle);
    Enter("m_upperText", "1");
    ASSERT_TRUE(user.Find<UICOMP_selection>("m_inherit")->user_pick({ .object = source->GetTag() }));
    EXPECT_EQ(Dialog().ask_types_block()->ask_value(), balloonDividedSquare);
    EXPECT_EQ(user.Find<UICOMP_string>("m_upperText")->ask_value(), "7");
    EXPECT_EQ(user.Find<UICOMP_double>("m_size")->ask_value(), 16);
    EXPECT_EQ(Dialog().GetAnnotation()->GetTexts(), source->GetTexts());
    EXPECT_EQ(Dialog().GetAnnotation()->GetNumLeaders(), 0);
}

TEST_F(BalloonDialog, ACalloutInheritsAllButTheTexts)
{
    const Tag source = MakeBalloon()->GetTag();
    Annot::IdSymbol* balloon = MakeBalloon();
    Open(balloon);
    ASSERT_TRUE(ChooseShape(balloonDividedCircle) && Enter("m_upperText", "1") && Enter("m_size", "9") && user.Okay());
    balloon->callout = edge;

    Open(balloon);
    ASSERT_TRUE(user.Find<UICOMP_selection>("m_inherit")->user_pick({ .object = source }));
    EXPECT_EQ(balloon->GetTexts(), (Texts { { "1" }, { "2x" } }));
    EXPECT_EQ(Dialog().ask_types_block()->ask_value(), balloonDividedSquare);
    EXPECT_EQ(balloon->GetBoxWidth(), 16);
}

TEST_F(BalloonDialog, ASizeOfZeroGoesBackToTheUsualOne)
{
    Open();
    Enter("m_size", "0");
    EXPECT_EQ(MessageLog::Get().AskShown().back().kind, MessageKind::warning);
    EXPECT_EQ(Dialog().GetAnnotation()->GetBoxWidth(), ANN_GBL_ask_id_symbol_size());
}

TEST_F(BalloonDialog, ACalloutKeepsItsTextAndAnotherKindOfObjectIsRefused)
{
    Annot::IdSymbol* balloon = MakeBalloon();
    balloon->callout = edge;
    Open(balloon);
    EXPECT_FALSE(user.Find("m_upperText")->IsActive());
    EXPECT_FALSE(user.Open("Quor::AnnotUI::UICompIdSymbol", OM::TagToTypedPointer<OM::MethodicObject>(edge)));
}

}

}
