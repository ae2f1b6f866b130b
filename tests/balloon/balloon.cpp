/*
 * Drives the dialog for ID symbols as a user would and checks the balloon, the state of the fields
 * and the preview. MakeBalloon supplies the common start: a divided square with the texts 7 and
 * 2x, size 16 and a leader that ends on the fixture's edge. The tests then open the dialog on that
 * balloon or for a new one, change something and compare what the dialog shows with what the
 * balloon holds. Edits reach the balloon while the dialog is still open, so many checks come
 * before Okay or Cancel.
 */
#include "annotation/balloon/AnnotUI_UICompIdSymbol.h"
#include "annotation/leader/AnnotUI_LeaderOptions.h"
#include "annotation/leader/AnnotUI_UICompLeader.h"
#include "host/annotation/core/test_controls.h"
#include "host/controls/type_chooser.h"
#include "host/part/model_update.h"
#include "tests/support/annotation_test.h"

namespace Quor::Tests {

namespace {

using Texts = std::vector<TEXT_lines_s>;

constexpr const char* balloonDialog = "Quor::AnnotUI::UICompIdSymbol";

class BalloonDialog : public AnnotationTest {
protected:
    // The cast is unchecked, so the balloon dialog has to be the one that is open. It is asked for
    // at each use and not kept, since the tests open the dialog more than once.
    AnnotUI::UICompIdSymbol& Dialog() { return static_cast<AnnotUI::UICompIdSymbol&>(*user.AskDialog()); }
    bool ChooseShape(int shape) { return Dialog().ask_types_block()->user_choose(shape); }

    // A divided square with a leader without stub.
    Annot::IdSymbol* MakeBalloon()
    {
        user.Open(balloonDialog);
        // The shape comes first because it decides whether there is a lower text to enter and
        // whether leaders without stub are on offer.
        ChooseShape(balloonDividedSquare);
        user.Enter("m_upperText", "7");
        user.Enter("m_lowerText", "2x");
        user.Enter("m_size", "16");
        user.Choose(leaderType, AnnotUI::UICompLeaderData::withoutStub);
        user.Pick(leaderEnd, { .object = edge, .point = { 10, 0, 0 } });
        return OM::Cast<Annot::IdSymbol>(Finish());
    }
};

TEST_F(BalloonDialog, ShapeAndGroupSayWhichTextsAndLeadersItHas)
{
    using namespace AnnotUI;
    constexpr int usual = plainLeaders | allAroundLeaders;
    // Two separate rules meet in these rows: an underline has no leaders without stub, and a
    // balloon in a group has no extension leaders. The last row falls under both and keeps just
    // the usual types.
    const struct {
        int shape;
        bool isInGroup, hasLowerText;
        int leaderTypes;
    } rows[] = {
        { balloonHexagon, false, false, usual | leadersWithoutStub | extensionLeaders },
        { balloonQuadrantCircle, false, true, usual | leadersWithoutStub | extensionLeaders },
        { balloonUnderline, false, false, usual | extensionLeaders },
        { balloonDividedCircle, true, true, usual | leadersWithoutStub },
        { balloonUnderline, true, false, usual },
    };
    Annot::IdSymbol* balloon = MakeBalloon();
    for (const auto& row : rows) {
        SCOPED_TRACE(row.shape);
        balloon->isInBalloonGroup = row.isInGroup;
        user.Open(balloonDialog, balloon);
        ASSERT_TRUE(ChooseShape(row.shape));
        EXPECT_EQ(user.IsShown("m_lowerText"), row.hasLowerText);
        EXPECT_STREQ(user.Control("m_upperText").ask_title(), row.hasLowerText ? "Upper Text" : "Text");
        EXPECT_EQ(Dialog().GetLeader()->ask_property("AvailableLeaderTypes")->GetInteger(), row.leaderTypes);
        // Comparing two truth values checks both directions: the limit is one leader in a group
        // and something else outside it.
        EXPECT_EQ(Dialog().GetLeader()->GetMaximumAllowableLeaders() == 1, row.isInGroup);
        user.Cancel();
    }
}

TEST_F(BalloonDialog, ChangesShapeUnderTheSameTagUntilItIsCancelled)
{
    Annot::IdSymbol* balloon = MakeBalloon();
    EXPECT_EQ(balloon->GetBoxWidth(), 16);
    user.Open(balloonDialog, balloon);
    ChangeSetting("AttachToVertex", true);
    ChooseShape(balloonUnderline);
    EXPECT_EQ(balloon->GetType(), ANN_IDSYM_underline);
    // The underline holds one text, so 2x is gone until Cancel. It does not allow a leader without
    // stub either, so the leader becomes a plain one.
    EXPECT_EQ(balloon->GetTexts(), (Texts { { "7" } }));
    EXPECT_EQ(balloon->GetLeaderDefinition(0).GetLeaderType(), leaderPlain);
    // The setting was turned on just before the choice and does not outlast the change of shape.
    EXPECT_FALSE(balloon->GetSetting("AttachToVertex")->GetLogical());
    user.Cancel();
    EXPECT_EQ(balloon->GetTexts(), (Texts { { "7" }, { "2x" } }));
    EXPECT_EQ(balloon->GetLeaderDefinition(0).GetLeaderType(), leaderWithoutStub);
}

TEST_F(BalloonDialog, ARefusedShapeLeavesChooserAndLeadersAsTheyWere)
{
    Annot::IdSymbol* balloon = MakeBalloon();
    user.Open(balloonDialog, balloon);
    // A retained balloon does not take the new shape. An accepted underline would have made the
    // leader plain, so the unchanged leader type shows that nothing was half applied.
    Annot::TestControls::Retain(balloon->GetTag());
    ChooseShape(balloonUnderline);
    EXPECT_EQ(Dialog().ask_types_block()->ask_value(), balloonDividedSquare);
    EXPECT_EQ(balloon->GetLeaderDefinition(0).GetLeaderType(), leaderWithoutStub);
}

TEST_F(BalloonDialog, ShowsItsShapesAsSoonAsItIsMended)
{
    Annot::IdSymbol* balloon = MakeBalloon();
    // The leader loses the edge it ends on. Until it is given a new end, the dialog hides the
    // choice of shapes.
    UPDATE_delete_objects_immediately({ edge });
    user.Open(balloonDialog, balloon);
    EXPECT_FALSE(Dialog().ask_types_block()->ask_visibility());
    user.Pick(leaderEnd, { .object = Headless::CreateLine({ 0, 80, 0 }, { 50, 80, 0 }), .point = { 10, 80, 0 } });
    EXPECT_TRUE(Dialog().ask_types_block()->ask_visibility());
}

TEST_F(BalloonDialog, InheritsShapeTextsAndSizeButNoLeader)
{
    const Annot::IdSymbol* source = MakeBalloon();
    user.Open(balloonDialog);
    // Reset, the circle and the text 1 move the dialog away from the source, so that the values
    // seen after the pick must come from inheriting.
    user.Reset();
    ChooseShape(balloonCircle);
    user.Enter("m_upperText", "1");
    user.Pick("m_inherit", source->GetTag());
    EXPECT_EQ(Dialog().ask_types_block()->ask_value(), balloonDividedSquare);
    EXPECT_EQ(user.Control<UICOMP_string>("m_upperText").ask_value(), "7");
    EXPECT_TRUE(user.IsShown("m_lowerText")) << "the circle had none";
    EXPECT_EQ(user.Control<UICOMP_double>("m_size").ask_value(), 16);
    EXPECT_EQ(Preview()->GetTexts(), source->GetTexts());
    EXPECT_EQ(Preview()->GetNumLeaders(), 0);
}

TEST_F(BalloonDialog, ACalloutInheritsAllButTheTexts)
{
    const Tag source = MakeBalloon()->GetTag();
    Annot::IdSymbol* balloon = MakeBalloon();
    user.Open(balloonDialog, balloon);
    ASSERT_TRUE(ChooseShape(balloonDividedCircle));
    user.Enter("m_upperText", "1");
    user.Enter("m_size", "9");
    user.Okay();
    balloon->callout = edge;

    user.Open(balloonDialog, balloon);
    user.Pick("m_inherit", source);
    // Both balloons have 2x below, so the upper text is the one that tells: 1 was kept and 7 not
    // taken. Shape and size do come from the source and replace the divided circle and 9.
    EXPECT_EQ(balloon->GetTexts(), (Texts { { "1" }, { "2x" } }));
    EXPECT_EQ(Dialog().ask_types_block()->ask_value(), balloonDividedSquare);
    EXPECT_EQ(balloon->GetBoxWidth(), 16);
}

TEST_F(BalloonDialog, ASizeOfZeroGoesBackToTheUsualOne)
{
    user.Open(balloonDialog);
    user.Enter("m_size", "0");
    // Zero is not refused outright: the user gets a warning and the preview goes on with the
    // global size.
    EXPECT_EQ(MessageLog::Get().AskShown().back().kind, MessageKind::warning);
    EXPECT_EQ(Preview()->GetBoxWidth(), ANN_GBL_ask_id_symbol_size());
}

TEST_F(BalloonDialog, ACalloutKeepsItsTextAndAnotherKindOfObjectIsRefused)
{
    Annot::IdSymbol* balloon = MakeBalloon();
    balloon->callout = edge;
    user.Open(balloonDialog, balloon);
    EXPECT_FALSE(user.IsShown("m_upperText"));
    EXPECT_FALSE(user.Open(balloonDialog, OM::TagToTypedPointer<OM::MethodicObject>(edge)));
}

}

}
