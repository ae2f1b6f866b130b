/*
 * Drives the leaders of a text annotation as a user would, through the rows of its dialog, and
 * checks what reaches the annotation, the controls and the journal. OpenLabel commits a label with
 * one leader for each given x on a shared line and then opens it for editing, so a test starts
 * from an existing annotation. SelectRow has to come before InRow and PickEnd, because both
 * address whichever row is current. Tests that open the dialog again first leave it with Okay or
 * Cancel. The expected places follow from the line from 0 to 50 and the text at x = 100.
 */
#include <span>

#include "host/annotation/core/annotation_preferences.h"
#include "host/annotation/core/origin_builder.h"
#include "host/annotation/leader/leader_builder.h"
#include "host/automation/journal.h"
#include "host/controls/number_fields.h"
#include "host/dialog/handles.h"
#include "host/dialog/input_box.h"
#include "host/dialog/named_properties.h"
#include "host/display/temporary_display.h"
#include "host/drawing/broken_views.h"
#include "host/part/model_update.h"
#include "tests/leader/leader_test.h"
#include "tests/support/near.h"
#include "tests/support/text_annotation.h"
#include "tests/support/text_dialog.h"

namespace Quor::Tests {

using Math::ExpectNear;
using Math::Point3;

namespace {

// A label to the right of the edge to which it points, open in its dialog.
class LeaderRows : public LeaderTest {
protected:
    // Commits the label before the dialog opens, so that Cancel afterwards still leaves it in
    // place. With no ends the label has no leaders, and row 0 is the empty one to fill.
    void OpenLabel(const std::vector<double>& ends, ANN_LEADER_type_t type = leaderPlain)
    {
        Annot::LeaderList leaders;
        for (double x : ends) {
            Annot::LeaderDefinition leader;
            leader.SetTerminator({ .object = edge, .point = { x, 0, 0 } });
            leader.SetLeaderType(type);
            // An inferred side follows from where the text and the end lie; the tests on changing
            // sides depend on this.
            leader.SetStubSide(leaderInferred);
            // Tests that expect a stub to stay unchanged compare it with this 5.
            leader.SetStubSize(5);
            leaders.GetLeaderList().push_back(leader);
        }
        Annot::TextBuilder* builder = Headless::OpenText();
        builder->SetText({ "BURRS" });
        builder->GetOrigin()->SetOriginPoint({ 100, 50, 0 });
        builder->GetLeader()->SetLeaderDefinitions(leaders);
        builder->Commit();
        // The object has to be fetched while the builder still exists.
        label = static_cast<ANNOT_annotation*>(builder->AskObject());
        OM_delete_object(builder);
        user.Open(textDialog, label);
    }

    // An index equal to the number of leaders selects the empty row after them: with OpenLabel({
    // 20 }), row 1 is where a second leader is made.
    Row& SelectRow(int i)
    {
        user.Select(leaderList, i);
        return Current();
    }

    // Of the leader; origin and style add their own items everywhere.
    std::vector<std::string> Menu(const UIFW_handle* handle)
    {
        std::vector<std::string> labels = ReadMenu(user, At(handle));
        std::erase_if(labels, [](const std::string& item) { return item == "Origin Tool..." || item == "Settings"; });
        return labels;
    }

    // Reads the annotation and not the row, so an expectation on it shows that a change has got
    // through to the label.
    Point3 EndOf(int leader) const { return label->GetLeaderDefinition(leader).GetTerminatorPoint(); }

    // Picks on it at x = 40 and its end at x = 50 differ on purpose: some tests expect the end to
    // move from the one to the other.
    const Tag edge = Headless::CreateLine({ 0, 0, 0 }, { 50, 0, 0 });
    // Set by OpenLabel, and replaced when a test calls it again; nothing may read it before.
    ANNOT_annotation* label;
};

TEST_F(LeaderRows, OfferOnEachHandleWhatFitsIt)
{
    OpenLabel({ 20, 30 });
    Row& row = SelectRow(0);
    using Labels = std::vector<std::string>;
    EXPECT_EQ(Menu(row.GetTerminatorHandle()), (Labels { "Add Jog", "Delete" }))
        << "only a single leader can be locked";
    EXPECT_EQ(Menu(row.GetStubHandle()), (Labels { "Reverse Direction", "Make Perpendicular" }));
    ChooseFromMenu(user, "Add Jog", At(row.GetTerminatorHandle()));
    EXPECT_EQ(Menu(row.GetTerminatorHandle()), (Labels { "Add Jog", "Remove All Jogs", "Delete" }));
    EXPECT_EQ(Menu(row.GetJogHandles().at(0)), (Labels { "Add Jog", "Remove", "Remove All Jogs" }));

    // Set through the first row and checked on the second, where only the item for reversing is
    // gone compared with the menu above.
    row.ManageStubSideVisibilty(true);
    EXPECT_EQ(Menu(SelectRow(1).GetStubHandle()), Labels { "Make Perpendicular" });

    // With the first leader gone, the one at x = 30 moves up to index 0, and being single it is
    // now offered the lock.
    ChooseFromMenu(user, "Delete", At(row.GetTerminatorHandle()));
    ASSERT_EQ(label->GetNumLeaders(), 1);
    ExpectNear(EndOf(0), { 30, 0, 0 });
    EXPECT_EQ(Menu(SelectRow(0).GetTerminatorHandle()), (Labels { "Add Jog", "Lock Perpendicular", "Delete" }));
}

TEST_F(LeaderRows, CountTheItemsOfTheirMenuAsTheyListThem)
{
    OpenLabel({ 20, 30 });
    Row& row = SelectRow(0);
    GIT_popup_event_s onNoHandle;
    // An event without a handle counts as one on the leader's end: "Add Jog" and "Delete", without
    // the lock because there are two leaders.
    EXPECT_EQ(row.ask_num_popup_items(&onNoHandle), 2) << "those of the leader's end";

    auto* group = OM::NewObject<UICOMP_group>();
    group->set_members({ &Block() });
    group->set_sensitivity(false);
    EXPECT_EQ(row.ask_num_popup_items(&onNoHandle), 0);
    // The null array is acceptable only because the count is zero, so nothing may be written to
    // it.
    EXPECT_EQ(row.ask_popup_items(&onNoHandle, nullptr), 0);
}

TEST_F(LeaderRows, GoOnWithTheTypeOfAnEditedAnnotation)
{
    OpenLabel({ 20 }, leaderDotTerminated);
    // Row 1 is still empty; the leader picked into it has to take its type from the existing one,
    // not from a default.
    SelectRow(1);
    PickEnd(edge, { 40, 0, 0 });
    EXPECT_EQ(label->GetLeaderDefinition(1).GetLeaderType(), leaderDotTerminated);
}

TEST_F(LeaderRows, GoOnWithTheStyleOfAnEditedAnnotation)
{
    OpenLabel({ 20 });
    SelectRow(0);
    user.Choose(InRow("m_arrowhead"), "Dot");
    user.Enter(InRow("m_stubSize"), "9");
    // Okay and opening again make the dialog take the style from the annotation instead of
    // remembering it from the earlier edit.
    user.Okay();

    user.Open(textDialog, label);
    SelectRow(1);
    PickEnd(edge, { 40, 0, 0 });
    EXPECT_EQ(label->GetLeaderDefinition(1).GetArrowheadType(), label->GetLeaderDefinition(0).GetArrowheadType());
    EXPECT_EQ(label->GetLeaderDefinition(1).GetStubSize(), 9);

    SelectRow(1);
    ChooseFromMenu(user, "Make Perpendicular", At(Current().GetStubHandle()));
    user.Okay();
    user.Open(textDialog, label);
    SelectRow(2);
    PickEnd(edge, { 30, 0, 0 });
    // The length of a perpendicular stub results from where its leader runs, so it is not passed
    // on to the next leader as a style; the general stub size is used instead.
    EXPECT_EQ(label->GetLeaderDefinition(2).GetStubSize(), ANN_GBL_ask_stub_size()) << "its place decides the length";
}

TEST_F(LeaderRows, KeepTheirLeaderAgainstCustomerDefaults)
{
    OpenLabel({ 20 });
    user.EnterInBox(SelectRow(0).GetStubGwif(), 0, 7);
    // Loading defaults may only affect what is still to be made: the 7 entered for an existing
    // leader has to survive it.
    Block().set_data_from_customer_default(PART_millimetres);
    EXPECT_EQ(SelectRow(0).GetLeaderDefinition().GetStubSize(), 7);
}

TEST_F(LeaderRows, MeetTheRestOfTheLeaderAtARightAngle)
{
    OpenLabel({ 20 });
    Row& row = SelectRow(0);
    Point3 join, freeEnd;
    label->GetStubEndPoints(0, join, freeEnd);
    // The stub runs horizontally from the join towards the end at x = 20. The leader meets it at a
    // right angle when the free end of the stub is straight above that end, so the length is the
    // distance in x: a join at 90 would give 70.
    const double rightAngle = join.x - 20;

    ChooseFromMenu(user, "Make Perpendicular", At(row.GetStubHandle()));
    EXPECT_NEAR(label->GetLeaderDefinition(0).GetStubSize(), rightAngle, 1e-9);
    EXPECT_NEAR(row.GetStubSize()->ask_value(), rightAngle, 1e-9);
    user.Enter(InRow("m_stubSize"), "8");
    EXPECT_EQ(label->GetLeaderDefinition(0).GetStubSize(), 8) << "a typed length ends it";

    // Two units beyond the right angle is close enough to snap, and a single marker shows it.
    // Twenty units short, further down, is not: the length then follows the cursor, the row is no
    // longer perpendicular and the marker has to vanish.
    user.DragTo(row.GetStubHandle(), rightAngle + 2);
    EXPECT_NEAR(label->GetLeaderDefinition(0).GetStubSize(), rightAngle, 1e-9) << "the stub snaps to it";
    EXPECT_EQ(Headless::DisplayLog::Markers().size(), 1u);
    user.DragTo(row.GetStubHandle(), rightAngle - 20);
    EXPECT_NEAR(label->GetLeaderDefinition(0).GetStubSize(), rightAngle - 20, 1e-3);
    EXPECT_FALSE(row.GetLeaderData()->GetStubPerpendicular());
    EXPECT_TRUE(Headless::DisplayLog::Markers().empty());
    Block().SetIsAllowPerpendicular(false);
    // ChooseFromMenu returns false because the item is no longer offered.
    EXPECT_FALSE(ChooseFromMenu(user, "Make Perpendicular", At(row.GetStubHandle())));
}

TEST_F(LeaderRows, ReadAPerpendicularStubAsLongAsItIsNow)
{
    OpenLabel({ 20 });
    ChooseFromMenu(user, "Make Perpendicular", At(SelectRow(0).GetStubHandle()));
    const double length = SelectRow(0).GetStubSize()->ask_value();
    user.Okay();
    // Moves the label outside the dialog. The end stays at x = 20 while the text goes 10 to the
    // right, so a stub that is still perpendicular has to be 10 longer when a new builder reads
    // it.
    label->SetOrigin(label->GetOrigin() + Math::Vector3 { 10, 0, 0 });

    const auto* leaders = Headless::OpenText(label->GetTag())->GetLeader();
    Annot::LeaderList read;
    leaders->GetLeaderDefinitions(read);
    EXPECT_NEAR(read.GetLeaderList().at(0).GetStubSize(), length + 10, 1e-9);
}

TEST_F(LeaderRows, ShowWhatTheirTypeHas)
{
    // One case for each type: which controls are visible, how many arrowheads the list offers and
    // which one is current. A flag offers none, yet its hidden list still has a current title.
    const struct {
        Row::LeaderType type;
        bool hasArrowhead, hasSide, hasSize;
        int arrowheads;
        const char* arrowhead;
    } cases[] = {
        { Row::allAround, true, true, true, 20, "Filled Arrow" },
        { Row::withoutStub, true, false, false, 20, "Filled Arrow" },
        { Row::flag, false, true, false, 0, "Filled Arrow" },
        { Row::datum, true, false, false, 2, "Filled Datum" },
        { Row::dotTerminatedDatum, true, true, true, 6, "Filled Dot" },
    };
    for (const auto& expected : cases) {
        // Each case gets a new label, so that no arrowhead is carried over from the type before
        // it.
        OpenLabel({});
        OfferAllTypes();
        Row& row = SelectRow(0);
        user.Choose(InRow("m_terminatorType"), expected.type);
        EXPECT_EQ(row.GetArrowheadTypeComp()->ask_visibility(), expected.hasArrowhead) << expected.type;
        EXPECT_EQ(row.GetStubSideComp()->ask_visibility(), expected.hasSide) << expected.type;
        EXPECT_EQ(row.GetStubSize()->ask_visibility(), expected.hasSize) << expected.type;
        int offered = 0;
        // The list holds items that are not visible for the type, so the visible ones are counted
        // rather than the items.
        for (int i = 0; i < row.GetArrowheadTypeComp()->ask_num_items(); i++)
            offered += row.GetArrowheadTypeComp()->ask_enum_visibility(i);
        EXPECT_EQ(offered, expected.arrowheads) << expected.type;
        EXPECT_STREQ(row.GetArrowheadTypeComp()->ask_current_item_title().utf8_str(), expected.arrowhead);
        user.Cancel();
    }
}

TEST_F(LeaderRows, StartAnewWithATypeThatStandsAlone)
{
    OpenLabel({ 20, 30 });
    OfferAllTypes();
    SelectRow(1);
    // A flag cannot stand beside other leaders: choosing it removes both existing ones and leaves
    // one row without an end.
    user.Choose(InRow("m_terminatorType"), Row::flag);
    EXPECT_EQ(label->GetNumLeaders(), 0);
    ASSERT_EQ(Block().GetRows().size(), 1u);
    SelectRow(0);
    PickEnd(edge, { 40, 0, 0 });
    // The pick was at x = 40, but a flag goes to the end of the line, here at 50.
    ExpectNear(EndOf(0), { 50, 0, 0 });
    EXPECT_EQ(Block().GetRows().size(), 1u) << "there is no second flag";
}

TEST_F(LeaderRows, TurnOneOfThemIntoADatumWhereItMayStandBesidePlainOnes)
{
    OpenLabel({ 20, 30, 40 });
    OfferAllTypes();
    Block().SetDatumCombinedWithPlainAllowed(true);
    SelectRow(1);
    // The row that becomes a datum loses its leader at x = 30 and moves behind the plain ones. The
    // leaders at 20 and 40 remain, and the third row is the datum that still waits for its end.
    user.Choose(InRow("m_terminatorType"), Row::datum);
    ASSERT_EQ(label->GetNumLeaders(), 2);
    ExpectNear(EndOf(0), { 20, 0, 0 });
    ExpectNear(EndOf(1), { 40, 0, 0 });
    ASSERT_EQ(Block().GetRows().size(), 3u);
    EXPECT_EQ(SelectRow(2).GetLeaderType(), Row::datum);

    SelectRow(2);
    PickEnd(edge, { 10, 0, 0 });
    // Once the datum has its end, an empty row follows it; that row starts as plain and refuses to
    // become a second datum.
    EXPECT_EQ(SelectRow(3).GetLeaderType(), Row::plain);
    EXPECT_FALSE(user.Choose(InRow("m_terminatorType"), Row::datum)) << "there is only one";

    ChooseFromMenu(user, "Add Jog", At(SelectRow(2).GetTerminatorHandle()));
    user.Drag(SelectRow(2).GetJogHandles().at(0), { 15, 30, 0 });
    // The datum is now leader 2 of the label, so its row and its leader have the same index again.
    ExpectNear(label->GetLeaderDefinition(2).GetJogs().at(0), { 15, 30, 0 });
    EXPECT_EQ(label->GetLeaderDefinition(0).GetLeaderType(), leaderPlain);
}

TEST_F(LeaderRows, FollowTheCentreToWhichTheirEndHasSnapped)
{
    const Tag arc = Headless::CreateArc({ 30, -30, 0 }, 10);
    OpenLabel({});
    // The pick names only a point, without an object; the snap has to find the arc through its
    // centre. The arc therefore exists before the pick.
    user.Pick(leaderEnd, { .point = { 30, -30, 0 } }, KZUI_snap_pick);
    ExpectNear(EndOf(0), { 30, -30, 0 });
    Headless::Move(arc, { 5, 0, 0 });
    // The end follows the moved arc only after an update, from 30 to 35.
    UPDATE_do_update_no_message();
    ExpectNear(EndOf(0), { 35, -30, 0 });
}

TEST_F(LeaderRows, WarnOfAMissingStubAndRefuseANegativeOne)
{
    OpenLabel({ 20 });
    Row& row = SelectRow(0);
    user.EnterInBox(row.GetStubGwif(), 0, -3);
    EXPECT_EQ(TakeMessages(), std::vector<UString> { "The stub length must not be negative." });
    // The refused value is replaced by the 5 from before, and the 7 entered next shows that the
    // box still accepts input.
    EXPECT_EQ(row.GetStubGwif()->ask_item(0).value, 5);
    user.EnterInBox(row.GetStubGwif(), 0, 7);
    EXPECT_EQ(label->GetLeaderDefinition(0).GetStubSize(), 7);

    user.EnterInBox(row.GetStubGwif(), 0, 0);
    EXPECT_TRUE(TakeMessages().empty()) << "a plain leader needs no stub";
    // The stub is still 0 here. That was fine for a plain leader but not for this type, which
    // gives one message; the pick after it must not repeat it.
    user.Choose(InRow("m_terminatorType"), Row::allAround);
    EXPECT_EQ(TakeMessages().size(), 1u);
    PickEnd(edge, { 40, 0, 0 });
    EXPECT_TRUE(TakeMessages().empty()) << "once is enough";
}

TEST_F(LeaderRows, LeadToThePlaceToWhichTheirEndIsDragged)
{
    OpenLabel({ 20, 30 });
    SelectRow(0);
    // Taken from the row that is not selected, to show that its handle can be dragged as well.
    UIFW_handle* handle = Block().GetRows()[1]->GetTerminatorHandle();
    ASSERT_TRUE(handle->ask_visibility()) << "every leader has a handle at its end";

    const std::size_t before = JAM::GetJournal().size();
    // While the button is held the label follows, but the journal does not grow; only the release
    // adds an entry, exactly one.
    user.Drag(handle, { 35, 5, 0 }, buttonHeld);
    ExpectNear(EndOf(1), { 35, 5, 0 });
    EXPECT_EQ(JAM::GetJournal().size(), before);
    user.Drag(handle, { 40, 5, 0 });
    ExpectNear(EndOf(1), { 40, 5, 0 });
    // The new end at y = 5 is off the line, so the leader no longer refers to any object.
    EXPECT_EQ(label->GetLeaderDefinition(1).GetTerminatorObject(), NULL_TAG);
    EXPECT_EQ(JAM::GetJournal().size(), before + 1);
}

TEST_F(LeaderRows, AreChangedWhereTheFocusIsAlsoAfterAnUndo)
{
    OpenLabel({ 20 });
    SelectRow(0);
    SelectRow(1);
    user.Undo();
    // The path is written out because InRow would follow the current row; this way the pick goes
    // to row 1 whatever Undo has made current.
    user.Pick("m_leader/m_leaders/m_rows[1]/m_leader", { .object = edge, .point = { 40, 0, 0 } });
    EXPECT_EQ(label->GetNumLeaders(), 2);
}

TEST_F(LeaderRows, MeetTheirObjectAtARightAngleWhileTheyAreAlone)
{
    Annot::LeaderDefinition second;
    second.SetTerminator({ .object = edge, .point = { 10, 0, 0 } });
    // The lock must give way however the second leader arrives, by a pick in the dialog or by a
    // call to the block.
    const std::function<void()> waysToAddOne[] = {
        [&] {
            PickEnd(edge, { 10, 0, 0 });
        },
        [&] { Block().AddLeaderPressDrag(second, label->GetTag()); },
    };
    for (const auto& add : waysToAddOne) {
        OpenLabel({ 20 });
        Row& row = SelectRow(0);
        ChooseFromMenu(user, "Lock Perpendicular", At(row.GetTerminatorHandle()));
        // The lock has moved the end from 20 to the end of the line that is nearest to the text.
        ExpectNear(EndOf(0), { 50, 0, 0 });
        SelectRow(1);
        add();
        EXPECT_EQ(Block().GetNumberOfDefinedLeaders(), 2);
        EXPECT_FALSE(row.GetLeaderData()->GetPerpendicularLock());
        user.Cancel();
    }
}

TEST_F(LeaderRows, StartWithTheArrowheadThatADialogAsksForUntilItIsCancelled)
{
    enum { dot = 4 };
    const auto arrowhead = [this] { return SelectRow(0).GetArrowheadTypeComp()->ask_current_item_title(); };
    // Set before the dialog opens, as a static default for the next new leader. Cancel clears it,
    // so the second label without leaders is back at "Filled Arrow".
    Row::SetDefaultArrowheadType(static_cast<ANN_GBL_arrowhead_and_fill_type_t>(dot));
    OpenLabel({});
    EXPECT_EQ(arrowhead(), "Dot");
    user.Cancel();
    OpenLabel({});
    EXPECT_EQ(arrowhead(), "Filled Arrow");
    user.Cancel();
    Row::SetDefaultArrowheadType(static_cast<ANN_GBL_arrowhead_and_fill_type_t>(dot));
    OpenLabel({ 20 });
    EXPECT_EQ(arrowhead(), "Filled Arrow") << "an existing leader keeps its own";
}

TEST_F(LeaderRows, TakeOnlyANewEndAfterTheirAnnotationHasLostItsObject)
{
    enum { lostObject = 0 };
    OpenLabel({ 20 });
    user.Cancel();
    // The line is deleted while the dialog is closed, and the update is what makes the label
    // notice the loss.
    UPDATE_log_entity_to_delete(edge);
    UPDATE_do_update_no_message();
    const Tag other = Headless::CreateLine({ 0, 10, 0 }, { 50, 10, 0 });
    user.Open(textDialog, label);

    Row& row = SelectRow(0);
    EXPECT_TRUE(row.GetTerminatorGwif()->ask_item_visibility(lostObject));
    // Until a new end is given, arrowhead, jogs and stub all refuse input; the calls return false.
    EXPECT_FALSE(user.Choose(InRow("m_arrowhead"), 0));
    EXPECT_FALSE(user.Pick(InRow("m_jogs"), { .point = { 30, 30, 0 } }));
    EXPECT_FALSE(user.EnterInBox(row.GetStubGwif(), 0, 7));

    PickEnd(other, { 40, 10, 0 });
    // A valid end on another line brings the annotation back, and the item for the lost object
    // disappears from the box.
    EXPECT_FALSE(label->IsRetained());
    EXPECT_FALSE(row.GetTerminatorGwif()->ask_item_visibility(lostObject));
    user.EnterInBox(row.GetStubGwif(), 0, 7);
}

TEST_F(LeaderRows, KeepTheLengthOfTheirStubWhereTheDialogSaysSo)
{
    OpenLabel({ 20 });
    Block().SetStubResizeAllowed(false);
    // The empty row is selected in between so that row 0 is selected anew after the setting was
    // made.
    SelectRow(1);
    Row& row = SelectRow(0);
    EXPECT_FALSE(user.DragTo(row.GetStubHandle(), 9));
    EXPECT_EQ(label->GetLeaderDefinition(0).GetStubSize(), 5);
}

TEST_F(LeaderRows, AreDeletedInTheBoxAtTheirEnd)
{
    enum { deletion = 3 };
    OpenLabel({ 20, 30 });
    user.PressInBox(SelectRow(0).GetTerminatorGwif(), deletion);
    ASSERT_EQ(label->GetNumLeaders(), 1);
    ExpectNear(EndOf(0), { 30, 0, 0 });
}

TEST_F(LeaderRows, ChangeTheirSideEachTimeTheAnnotationIsMovedToTheOtherOne)
{
    OpenLabel({ 20 });
    // The end stays at x = 20. With the text at -100 the end is to its right, with the text at 100
    // to its left; the third move shows that an inferred side keeps changing instead of settling
    // after the first time.
    for (const auto& [x, side] : { std::pair { -100., leaderRight }, { 100., leaderLeft }, { -100., leaderRight } }) {
        user.Pick(location, { .object = label->GetTag(), .point = label->GetOrigin() }, KZUI_drag_start);
        user.MoveCursor({ x, 50, 0 });
        EXPECT_EQ(label->GetLeaderDefinition(0).GetStubSide(), side) << "on the way to " << x;
        user.Pick(location, { .point = { x, 50, 0 } }, KZUI_drag_end);
        EXPECT_EQ(label->GetLeaderDefinition(0).GetStubSide(), side) << "at " << x;
    }
    SelectRow(0);
    // The text is at -100 after the loop, so an end at -200 is to its left.
    PickEnd(edge, { -200, 0, 0 });
    EXPECT_EQ(label->GetLeaderDefinition(0).GetStubSide(), leaderLeft) << "with another end in the same edit";
}

// Beneath its stub, the end of a locked leader is on either side by itself.
TEST_F(LeaderRows, KeepTheSideThatTheUserHasChosenInLaterEdits)
{
    OpenLabel({ 20 });
    ChooseFromMenu(user, "Lock Perpendicular", At(SelectRow(0).GetTerminatorHandle()));
    ChooseFromMenu(user, "Reverse Direction", At(Current().GetStubHandle()));
    user.Okay();
    const Point3 end = EndOf(0);

    user.Open(textDialog, label);
    SelectRow(0);
    user.Choose(InRow("m_arrowhead"), "Dot");
    user.Okay();
    // The end of a locked leader depends on its side, so the same place after an edit of the
    // arrowhead alone shows that the reversed side was kept and not inferred again.
    ExpectNear(EndOf(0), end);
}

TEST_F(LeaderRows, WriteNoSideIntoTheJournalOfAnEditThatLeavesThemAlone)
{
    OpenLabel({ 20 });
    const std::size_t before = JAM::GetJournal().size();
    user.Okay();
    // Looks only at the entries that the edit itself has added, as the count was taken after the
    // dialog was opened.
    for (const JAM::JournalEntry& entry : std::span(JAM::GetJournal()).subspan(before))
        EXPECT_EQ(entry.GetText().find("StubSide"), std::string::npos) << entry.GetText();
}

TEST_F(LeaderRows, ChangeTheirSideWithTheirEndUnlessTheUserHasChosenIt)
{
    const auto side = [this] { return label->GetLeaderDefinition(0).GetStubSide(); };
    const Tag beyond = Headless::CreateLine({ 200, 0, 0 }, { 250, 0, 0 });
    OpenLabel({ 20 });
    SelectRow(0);
    // The end at 220 is beyond the text at 100, so the side becomes right without being chosen.
    PickEnd(beyond, { 220, 0, 0 });
    EXPECT_EQ(side(), leaderRight);
    user.Choose(InRow("m_stubSide"), leaderLeft);
    user.Okay();

    user.Open(textDialog, label);
    EXPECT_EQ(SelectRow(0).GetStubSideComp()->ask_value(), leaderLeft);
    // With the text at -100 and the end at 220, an inferred side would be right; the left that the
    // user chose has to outlast both the reopening and the move.
    user.Pick(location, { .point = { -100, 50, 0 } });
    user.Okay();
    EXPECT_EQ(side(), leaderLeft);
}

TEST_F(LeaderRows, HaveArrowheadsThatFitWhenAllBecomeOfOneType)
{
    OpenLabel({ 20, 30 });
    OfferAllTypes();
    Block().SetDatumCombinedWithPlainAllowed(true);
    SelectRow(1);
    user.Choose(InRow("m_terminatorType"), Row::datum);
    PickEnd(edge, { 40, 0, 0 });
    ASSERT_EQ(label->GetLeaderDefinition(1).GetLeaderType(), leaderDatum);
    SelectRow(0);
    // The current row is the pattern, so row 0 has to be selected first. The datum then becomes
    // plain and must also give up its arrowhead for that of row 0.
    user.Switch(applyToAll, true);
    EXPECT_EQ(label->GetLeaderDefinition(1).GetLeaderType(), leaderPlain);
    EXPECT_EQ(label->GetLeaderDefinition(1).GetArrowheadType(), label->GetLeaderDefinition(0).GetArrowheadType());
}

TEST_F(LeaderRows, EndWhereABreakOfTheViewHidesTheRestOfTheLine)
{
    OpenLabel({});
    OfferAllTypes();
    Drawing::BrokenView::Break(model, { { { -10, -10 }, { 40, 10 } } });
    SelectRow(0);
    user.Choose(InRow("m_terminatorType"), Row::flag);
    PickEnd(edge, { 35, 0, 0 });
    // A flag would otherwise go to the end of the line at 50; the visible part stops at 40, so it
    // ends there.
    ExpectNear(EndOf(0), { 40, 0, 0 }, 1e-6);
}

TEST_F(LeaderRows, HaveTheirFirstJogInThePlaneOfTheAnnotation)
{
    OpenLabel({ 20, 30 });
    Row& row = SelectRow(1);
    const Tag above = Headless::CreateLine({ 0, 0, 8 }, { 50, 0, 8 });
    PickEnd(above, { 30, 0, 8 });
    ChooseFromMenu(user, "Add Jog", At(row.GetTerminatorHandle()));
    // The end is at z = 8, but the jog must not lie between the two heights: it is in the plane of
    // the text, at 0.
    EXPECT_EQ(label->GetLeaderDefinition(1).GetJogs().at(0).z, 0);
    EXPECT_STREQ(row.GetJogHandles().at(0)->ask_description().utf8_str(), "Jog 2") << "the number of its leader";
}

TEST_F(LeaderRows, BendAtTheirJogs)
{
    OpenLabel({ 20 });
    Row& row = SelectRow(0);
    Point3 join, freeEnd;
    label->GetStubEndPoints(0, join, freeEnd);

    const auto jogs = [&] { return label->GetLeaderDefinition(0).GetJogs(); };
    ChooseFromMenu(user, "Add Jog", At(row.GetTerminatorHandle()));
    ASSERT_EQ(jogs().size(), 1u);
    // The first jog is halfway between the end at (20, 0) and the free end of the stub.
    ExpectNear(jogs()[0], { (20 + freeEnd.x) / 2, freeEnd.y / 2, 0 });

    const std::size_t before = JAM::GetJournal().size();
    UIFW_point_handle* jog = row.GetJogHandles().at(0);
    user.Drag(jog, { 30, 20, 4 }, buttonHeld);
    // The z of 4 in the drag is dropped, since jogs stay in the plane of the annotation.
    ExpectNear(jogs()[0], { 30, 20, 0 });
    // Another pick is refused as long as the jog is being dragged, and works again after the
    // release.
    EXPECT_FALSE(PickEnd(edge, { 10, 0, 0 }));
    user.Drag(jog, { 40, 20, 4 });
    ExpectNear(jogs()[0], { 40, 20, 0 });
    EXPECT_EQ(JAM::GetJournal().size(), before + 2) << "a comment and the last place";
    PickEnd(edge, { 10, 0, 0 });

    ChooseFromMenu(user, "Add Jog", At(row.GetJogHandles().at(0)));
    ChooseFromMenu(user, "Add Jog", At(row.GetJogHandles().at(1)));
    ChooseFromMenu(user, "Add Jog", At(row.GetJogHandles().at(1)));
    ASSERT_EQ(jogs().size(), 4u);
    // A jog is added behind the one whose menu is used. The second "Add Jog" on jog 1 thus pushes
    // the former jog 2 to index 3 and puts the new one halfway between them.
    ExpectNear(jogs()[2], jogs()[1] + (jogs()[3] - jogs()[1]) * 0.5);
    ChooseFromMenu(user, "Remove", At(row.GetJogHandles().at(0)));
    EXPECT_EQ(jogs().size(), 3u);
    user.Undo();
    ASSERT_EQ(jogs().size(), 4u);
    // Undo has to restore the handles along with the jogs, each at its place.
    ExpectNear(row.GetJogHandles().at(3)->ask_origin(), jogs()[3]);
    ChooseFromMenu(user, "Remove All Jogs", At(row.GetJogHandles().at(3)));
    EXPECT_TRUE(jogs().empty());
}

}

}
