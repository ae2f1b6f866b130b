#include <algorithm>
#include <gtest/gtest.h>

#include "annotation/leader/AnnotUI_UICompLeader.h"
#include "annotation/leader/AnnotUI_UICompLeaderSelection.h"
#include "annotation/origin/AnnotUI_UICompOriginSelection.h"
#include "host/annotation/core/annotation_object.h"
#include "host/annotation/core/origin_builder.h"
#include "host/annotation/leader/leader_builder.h"
#include "host/automation/journal.h"
#include "host/controls/choice_field.h"
#include "host/controls/number_fields.h"
#include "host/controls/toggles.h"
#include "host/dialog/context_menu.h"
#include "host/dialog/handles.h"
#include "host/dialog/input_box.h"
#include "host/dialog/named_properties.h"
#include "host/dialog/scripted_user.h"
#include "host/display/temporary_display.h"
#include "host/display/views.h"
#include "host/drawing/broken_views.h"
#include "host/geometry/shapes.h"
#include "host/part/model_update.h"
#include "host/part/parts.h"
#include "host/system/message_log.h"
#include "tests/support/near.h"
#include "tests/support/text_annotation.h"
#include "tests/support/text_dialog.h"

namespace Quor::AnnotUI {

using Math::ExpectNear;
using Math::Point3;
using Row = UICompLeaderData;

namespace {

// A label to the right of the edge to which it points, open in its dialog.
class LeaderRows : public ::testing::Test {
protected:
    void SetUp() override
    {
        Headless::CreatePart("bracket");
        view = Headless::CreateView();
        edge = Headless::CreateLine({ 0, 0, 0 }, { 50, 0, 0 });
    }

    void OpenLabel(const std::vector<double>& ends, ANN_LEADER_type_t type = leaderPlain)
    {
        Annot::LeaderList leaders;
        for (double x : ends) {
            Annot::LeaderDefinition leader;
            leader.SetTerminator({ .object = edge, .point = { x, 0, 0 } });
            leader.SetLeaderType(type);
            leader.SetStubSide(Row::inferred);
            leader.SetStubSize(5);
            leaders.GetLeaderList().push_back(leader);
        }
        Annot::TextBuilder* builder = Headless::OpenText();
        builder->SetText({ "BURRS" });
        builder->GetOrigin()->SetOriginPoint({ 100, 50, 0 });
        builder->GetLeader()->SetLeaderDefinitions(leaders);
        builder->Commit();
        label = static_cast<ANNOT_annotation*>(builder->AskObject());
        OM_delete_object(builder);
        user.Open(Tests::textDialog, label);
    }

    UICompLeader& Block() const { return *user.Find<UICompLeader>("m_leader"); }

    // Selects the row, as a click into the list does.
    Row& GetRow(int i)
    {
        Row& row = *Block().GetRows().at(i);
        Block().GetLeaders()->user_select(Block().GetLeaders()->find_index(&row));
        return row;
    }

    // Labels of the menu on a handle; the origin block adds its own everywhere.
    std::vector<std::string> Menu(const UIFW_handle* handle)
    {
        std::vector<std::string> labels;
        for (const DYN_POP_item_s* item : user.OpenMenu({ .handle = handle->ask_id() }))
            if (item->label != "Origin Tool...")
                labels.push_back(item->label);
        return labels;
    }

    bool Choose(const UIFW_handle* handle, const std::string& text)
    {
        for (const DYN_POP_item_s* item : user.OpenMenu({ .handle = handle->ask_id() }))
            if (item->label == text)
                return user.RunMenuItem(item);
        return false;
    }

    Point3 EndOf(int leader) const { return label->GetLeaderDefinition(leader).GetTerminatorPoint(); }

    ScriptedUser user;
    Tag view, edge;
    ANNOT_annotation* label;
};

TEST_F(LeaderRows, OfferOnEachHandleWhatFitsIt)
{
    OpenLabel({ 20, 30 });
    Row& row = GetRow(0);
    using Labels = std::vector<std::string>;
    EXPECT_EQ(Menu(row.GetTerminatorHandle()), (Labels { "Add Jog", "Delete" }))
        << "only a single leader can be locked";
    EXPECT_EQ(Menu(row.GetStubHandle()), (Labels { "Reverse Direction", "Make Perpendicular" }));
    ASSERT_TRUE(Choose(row.GetTerminatorHandle(), "Add Jog"));
    EXPECT_EQ(Menu(row.GetTerminatorHandle()), (Labels { "Add Jog", "Remove All Jogs", "Delete" }));
    EXPECT_EQ(Menu(row.GetJogHandles().at(0)), (Labels { "Add Jog", "Remove", "Remove All Jogs" }));

    row.ManageStubSideVisibilty(true);
    EXPECT_EQ(Menu(GetRow(1).GetStubHandle()), Labels { "Make Perpendicular" });

    ASSERT_TRUE(Choose(row.GetTerminatorHandle(), "Delete"));
    ASSERT_EQ(label->GetNumLeaders(), 1);
    ExpectNear(EndOf(0), { 30, 0, 0 });
    EXPECT_EQ(Menu(GetRow(0).GetTerminatorHandle()), (Labels { "Add Jog", "Lock Perpendicular", "Delete" }));
}

TEST_F(LeaderRows, CountTheItemsOfTheirMenuAsTheyListThem)
{
    OpenLabel({ 20, 30 });
    Row& row = GetRow(0);
    GIT_popup_event_s onNoHandle;
    EXPECT_EQ(row.ask_num_popup_items(&onNoHandle), 2) << "those of the leader's end";

    auto* group = OM::NewObject<UICOMP_group>();
    group->set_members({ &Block() });
    group->set_sensitivity(false);
    EXPECT_EQ(row.ask_num_popup_items(&onNoHandle), 0);
    EXPECT_EQ(row.ask_popup_items(&onNoHandle, nullptr), 0);
}

TEST_F(LeaderRows, GoOnWithTheTypeOfAnEditedAnnotation)
{
    OpenLabel({ 20 }, leaderDotTerminated);
    ASSERT_TRUE(GetRow(1).GetLeaderSelection()->user_pick({ .object = edge, .point = { 40, 0, 0 } }));
    EXPECT_EQ(label->GetLeaderDefinition(1).GetLeaderType(), leaderDotTerminated);
}

TEST_F(LeaderRows, KeepTheirLeaderAgainstCustomerDefaults)
{
    OpenLabel({ 20 });
    ASSERT_TRUE(user.EnterInBox(GetRow(0).GetStubGwif(), 0, 7));
    Block().set_data_from_customer_default(PART_millimetres);
    EXPECT_EQ(GetRow(0).GetLeaderDefinition().GetStubSize(), 7);
}

TEST_F(LeaderRows, MeetTheRestOfTheLeaderAtARightAngle)
{
    OpenLabel({ 20 });
    Row& row = GetRow(0);
    Point3 join, freeEnd;
    label->GetStubEndPoints(0, join, freeEnd);
    const double rightAngle = join.x - 20;

    ASSERT_TRUE(Choose(row.GetStubHandle(), "Make Perpendicular"));
    EXPECT_NEAR(label->GetLeaderDefinition(0).GetStubSize(), rightAngle, 1e-9);
    EXPECT_NEAR(row.GetStubSize()->ask_value(), rightAngle, 1e-9);
    ASSERT_TRUE(row.GetStubSize()->user_type("8"));
    ASSERT_TRUE(row.GetStubSize()->user_enter());
    EXPECT_EQ(label->GetLeaderDefinition(0).GetStubSize(), 8) << "a typed length ends it";

    user.DragTo(row.GetStubHandle(), rightAngle + 2);
    EXPECT_NEAR(label->GetLeaderDefinition(0).GetStubSize(), rightAngle, 1e-9) << "the stub snaps to it";
    EXPECT_EQ(Headless::DisplayLog::Markers().size(), 1u);
    user.DragTo(row.GetStubHandle(), rightAngle - 20);
    EXPECT_NEAR(label->GetLeaderDefinition(0).GetStubSize(), rightAngle - 20, 1e-3);
    EXPECT_FALSE(row.GetLeaderData()->GetStubPerpendicular());
    EXPECT_TRUE(Headless::DisplayLog::Markers().empty());
    Block().SetIsAllowPerpendicular(false);
    EXPECT_FALSE(Choose(row.GetStubHandle(), "Make Perpendicular"));
}

TEST_F(LeaderRows, ReadAPerpendicularStubAsLongAsItIsNow)
{
    OpenLabel({ 20 });
    ASSERT_TRUE(Choose(GetRow(0).GetStubHandle(), "Make Perpendicular"));
    const double length = GetRow(0).GetStubSize()->ask_value();
    ASSERT_TRUE(user.Okay());
    label->SetOrigin(label->GetOrigin() + Math::Vector3 { 10, 0, 0 });

    const auto* leaders = Headless::OpenText(label->GetTag())->GetLeader();
    Annot::LeaderList read;
    leaders->GetLeaderDefinitions(read);
    EXPECT_NEAR(read.GetLeaderList().at(0).GetStubSize(), length + 10, 1e-9);
}

TEST_F(LeaderRows, ShowWhatTheirTypeHas)
{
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
        OpenLabel({});
        UI::FW::SetBitsProperty(&Block(), "AvailableLeaderTypes", 255);
        Row& row = GetRow(0);
        ASSERT_TRUE(row.GetTerminatorTypeComp()->user_choose(expected.type));
        EXPECT_EQ(row.GetArrowheadTypeComp()->ask_visibility(), expected.hasArrowhead) << expected.type;
        EXPECT_EQ(row.GetStubSideComp()->ask_visibility(), expected.hasSide) << expected.type;
        EXPECT_EQ(row.GetStubSize()->ask_visibility(), expected.hasSize) << expected.type;
        int offered = 0;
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
    UI::FW::SetBitsProperty(&Block(), "AvailableLeaderTypes", 255);
    ASSERT_TRUE(GetRow(1).GetTerminatorTypeComp()->user_choose(Row::flag));
    EXPECT_EQ(label->GetNumLeaders(), 0);
    ASSERT_EQ(Block().GetRows().size(), 1u);
    ASSERT_TRUE(GetRow(0).GetLeaderSelection()->user_pick({ .object = edge, .point = { 40, 0, 0 } }));
    ExpectNear(EndOf(0), { 50, 0, 0 });
    EXPECT_EQ(Block().GetRows().size(), 1u) << "there is no second flag";
}

TEST_F(LeaderRows, TurnOneOfThemIntoADatumWhereItMayStandBesidePlainOnes)
{
    OpenLabel({ 20, 30, 40 });
    UI::FW::SetBitsProperty(&Block(), "AvailableLeaderTypes", 255);
    Block().SetDatumCombinedWithPlainAllowed(true);
    ASSERT_TRUE(GetRow(1).GetTerminatorTypeComp()->user_choose(Row::datum));
    ASSERT_EQ(label->GetNumLeaders(), 2);
    ExpectNear(EndOf(0), { 20, 0, 0 });
    ExpectNear(EndOf(1), { 40, 0, 0 });
    ASSERT_EQ(Block().GetRows().size(), 3u);
    EXPECT_EQ(GetRow(2).GetLeaderType(), Row::datum);

    ASSERT_TRUE(GetRow(2).GetLeaderSelection()->user_pick({ .object = edge, .point = { 10, 0, 0 } }));
    EXPECT_EQ(GetRow(3).GetLeaderType(), Row::plain);
    EXPECT_FALSE(GetRow(3).GetTerminatorTypeComp()->user_choose(Row::datum)) << "there is only one";

    ASSERT_TRUE(Choose(GetRow(2).GetTerminatorHandle(), "Add Jog"));
    ASSERT_TRUE(user.Drag(GetRow(2).GetJogHandles().at(0), { 15, 30, 0 }));
    ExpectNear(label->GetLeaderDefinition(2).GetJogs().at(0), { 15, 30, 0 });
    EXPECT_EQ(label->GetLeaderDefinition(0).GetLeaderType(), leaderPlain);
}

TEST_F(LeaderRows, FollowTheCentreToWhichTheirEndHasSnapped)
{
    const Tag arc = Headless::CreateArc({ 30, -30, 0 }, 10);
    OpenLabel({});
    UICompLeaderSelection* end = GetRow(0).GetLeaderSelection();
    ASSERT_TRUE(end->user_pick({ .point = { 30, -30, 0 } }, KZUI_snap_pick));
    ExpectNear(EndOf(0), { 30, -30, 0 });
    Headless::Move(arc, { 5, 0, 0 });
    UPDATE_do_update_no_message();
    ExpectNear(EndOf(0), { 35, -30, 0 });
}

TEST_F(LeaderRows, WarnOfAMissingStubAndRefuseANegativeOne)
{
    OpenLabel({ 20 });
    Row& row = GetRow(0);
    const auto count = [](int code) {
        return std::ranges::count(MessageLog::Get().AskShown(), code, &ShownMessage::code);
    };
    EXPECT_TRUE(user.EnterInBox(row.GetStubGwif(), 0, -3));
    EXPECT_EQ(count(1175124), 1);
    EXPECT_EQ(row.GetStubGwif()->ask_item(0).value, 5);
    EXPECT_TRUE(user.EnterInBox(row.GetStubGwif(), 0, 7));
    EXPECT_EQ(label->GetLeaderDefinition(0).GetStubSize(), 7);

    MessageLog::Get().Clear();
    EXPECT_TRUE(user.EnterInBox(row.GetStubGwif(), 0, 0));
    EXPECT_TRUE(MessageLog::Get().AskShown().empty()) << "a plain leader needs no stub";
    ASSERT_TRUE(row.GetTerminatorTypeComp()->user_choose(Row::allAround));
    EXPECT_EQ(MessageLog::Get().AskShown().size(), 1u);
    ASSERT_TRUE(row.GetLeaderSelection()->user_pick({ .object = edge, .point = { 40, 0, 0 } }));
    EXPECT_EQ(MessageLog::Get().AskShown().size(), 1u) << "once is enough";
}

TEST_F(LeaderRows, LeadToThePlaceToWhichTheirEndIsDragged)
{
    OpenLabel({ 20, 30 });
    GetRow(0);
    UIFW_handle* handle = Block().GetRows()[1]->GetTerminatorHandle();
    ASSERT_TRUE(handle->ask_visibility()) << "every leader has a handle at its end";
    EXPECT_FALSE(user.Drag(handle, { 35, 5, 0 }));

    const std::size_t before = JAM::GetJournal().size();
    ASSERT_TRUE(user.Drag(handle, { 35, 5, 0 }, false, false));
    ExpectNear(EndOf(1), { 35, 5, 0 });
    EXPECT_EQ(JAM::GetJournal().size(), before);
    ASSERT_TRUE(user.Drag(handle, { 40, 5, 0 }, true, false));
    ExpectNear(EndOf(1), { 40, 5, 0 });
    EXPECT_EQ(label->GetLeaderDefinition(1).GetTerminatorObject(), NULL_TAG);
    EXPECT_EQ(JAM::GetJournal().size(), before + 1);
}

TEST_F(LeaderRows, AreChangedWhereTheFocusIsAlsoAfterAnUndo)
{
    OpenLabel({ 20 });
    GetRow(0);
    UICompLeaderSelection* end = GetRow(1).GetLeaderSelection();
    user.Undo();
    ASSERT_TRUE(end->user_pick({ .object = edge, .point = { 40, 0, 0 } }));
    EXPECT_EQ(label->GetNumLeaders(), 2);
}

TEST_F(LeaderRows, MeetTheirObjectAtARightAngleWhileTheyAreAlone)
{
    Annot::LeaderDefinition second;
    second.SetTerminator({ .object = edge, .point = { 10, 0, 0 } });
    const std::function<void()> waysToAddOne[] = {
        [&] {
            GetRow(1).GetLeaderSelection()->user_pick({ .object = edge, .point = { 10, 0, 0 } });
        },
        [&] { GetRow(1), Block().AddLeaderPressDrag(second, label->GetTag()); },
    };
    for (const auto& add : waysToAddOne) {
        OpenLabel({ 20 });
        Row& row = GetRow(0);
        ASSERT_TRUE(Choose(row.GetTerminatorHandle(), "Lock Perpendicular"));
        ExpectNear(EndOf(0), { 50, 0, 0 });
        add();
        EXPECT_EQ(Block().GetNumberOfDefinedLeaders(), 2);
        EXPECT_FALSE(row.GetLeaderData()->GetPerpendicularLock());
        user.Cancel();
    }
}

TEST_F(LeaderRows, StartWithTheArrowheadThatADialogAsksForUntilItIsCancelled)
{
    enum { dot = 4, dotOption = 12, filledArrowOption = 3 };
    Row::SetDefaultArrowheadType(static_cast<ANN_GBL_arrowhead_and_fill_type_t>(dot));
    OpenLabel({ 20 });
    EXPECT_EQ(GetRow(0).GetArrowheadTypeComp()->ask_value(), filledArrowOption) << "an existing leader keeps its own";
    EXPECT_EQ(GetRow(1).GetArrowheadTypeComp()->ask_value(), dotOption);
    user.Cancel();
    OpenLabel({});
    EXPECT_EQ(GetRow(0).GetArrowheadTypeComp()->ask_value(), filledArrowOption);
}

TEST_F(LeaderRows, TakeOnlyANewEndAfterTheirAnnotationHasLostItsObject)
{
    enum { lostObject = 0 };
    OpenLabel({ 20 });
    user.Cancel();
    UPDATE_log_entity_to_delete(edge);
    UPDATE_do_update_no_message();
    const Tag other = Headless::CreateLine({ 0, 10, 0 }, { 50, 10, 0 });
    user.Open(Tests::textDialog, label);

    Row& row = GetRow(0);
    EXPECT_TRUE(row.GetTerminatorGwif()->ask_item_visibility(lostObject));
    EXPECT_FALSE(row.GetArrowheadTypeComp()->user_choose(0));
    EXPECT_FALSE(row.GetJogSelection()->user_pick({ .point = { 30, 30, 0 } }));
    EXPECT_FALSE(user.EnterInBox(row.GetStubGwif(), 0, 7));

    ASSERT_TRUE(row.GetLeaderSelection()->user_pick({ .object = other, .point = { 40, 10, 0 } }));
    EXPECT_FALSE(label->IsRetained());
    EXPECT_FALSE(row.GetTerminatorGwif()->ask_item_visibility(lostObject));
    EXPECT_TRUE(user.EnterInBox(row.GetStubGwif(), 0, 7));
}

TEST_F(LeaderRows, KeepTheLengthOfTheirStubWhereTheDialogSaysSo)
{
    OpenLabel({ 20 });
    Block().SetStubResizeAllowed(false);
    GetRow(1);
    Row& row = GetRow(0);
    EXPECT_FALSE(user.DragTo(row.GetStubHandle(), 9));
    EXPECT_EQ(label->GetLeaderDefinition(0).GetStubSize(), 5);
}

TEST_F(LeaderRows, AreDeletedInTheBoxAtTheirEnd)
{
    enum { deletion = 3 };
    OpenLabel({ 20, 30 });
    ASSERT_TRUE(user.PressInBox(GetRow(0).GetTerminatorGwif(), deletion));
    ASSERT_EQ(label->GetNumLeaders(), 1);
    ExpectNear(EndOf(0), { 30, 0, 0 });
}

TEST_F(LeaderRows, ChangeTheirSideEachTimeTheAnnotationIsMovedToTheOtherOne)
{
    OpenLabel({ 20 });
    auto* location = user.Find<UICompOriginSelection>("m_origin/m_origin");
    for (const auto& [x, side] : { std::pair { -100., Row::right }, { 100., Row::left }, { -100., Row::right } }) {
        ASSERT_TRUE(location->user_pick({ .object = label->GetTag(), .point = label->GetOrigin() }, KZUI_drag_start));
        user.MoveCursor({ x, 50, 0 });
        EXPECT_EQ(label->GetLeaderDefinition(0).GetStubSide(), side) << "on the way to " << x;
        ASSERT_TRUE(location->user_pick({ .point = { x, 50, 0 } }, KZUI_drag_end));
        EXPECT_EQ(label->GetLeaderDefinition(0).GetStubSide(), side) << "at " << x;
    }
}

TEST_F(LeaderRows, HaveArrowheadsThatFitWhenAllBecomeOfOneType)
{
    OpenLabel({ 20, 30 });
    UI::FW::SetBitsProperty(&Block(), "AvailableLeaderTypes", 255);
    Block().SetDatumCombinedWithPlainAllowed(true);
    ASSERT_TRUE(GetRow(1).GetTerminatorTypeComp()->user_choose(Row::datum));
    ASSERT_TRUE(GetRow(1).GetLeaderSelection()->user_pick({ .object = edge, .point = { 40, 0, 0 } }));
    ASSERT_EQ(label->GetLeaderDefinition(1).GetLeaderType(), leaderDatum);
    GetRow(0);
    ASSERT_TRUE(user.Find<UICOMP_toggle>("m_leader/m_leaders/m_applyToAll")->user_switch(true));
    EXPECT_EQ(label->GetLeaderDefinition(1).GetLeaderType(), leaderPlain);
    EXPECT_EQ(label->GetLeaderDefinition(1).GetArrowheadType(), label->GetLeaderDefinition(0).GetArrowheadType());
}

TEST_F(LeaderRows, EndWhereABreakOfTheViewHidesTheRestOfTheLine)
{
    OpenLabel({});
    UI::FW::SetBitsProperty(&Block(), "AvailableLeaderTypes", 255);
    Drawing::BrokenView::Break(view, { { { -10, -10 }, { 40, 10 } } });
    ASSERT_TRUE(GetRow(0).GetTerminatorTypeComp()->user_choose(Row::flag));
    ASSERT_TRUE(GetRow(0).GetLeaderSelection()->user_pick({ .object = edge, .point = { 35, 0, 0 } }));
    ExpectNear(EndOf(0), { 40, 0, 0 }, 1e-6);
}

TEST_F(LeaderRows, HaveTheirFirstJogInThePlaneOfTheAnnotation)
{
    OpenLabel({ 20, 30 });
    Row& row = GetRow(1);
    const Tag above = Headless::CreateLine({ 0, 0, 8 }, { 50, 0, 8 });
    ASSERT_TRUE(row.GetLeaderSelection()->user_pick({ .object = above, .point = { 30, 0, 8 } }));
    ASSERT_TRUE(Choose(row.GetTerminatorHandle(), "Add Jog"));
    EXPECT_EQ(label->GetLeaderDefinition(1).GetJogs().at(0).z, 0);
    EXPECT_STREQ(row.GetJogHandles().at(0)->ask_description().utf8_str(), "Jog 2") << "the number of its leader";
}

TEST_F(LeaderRows, BendAtTheirJogs)
{
    OpenLabel({ 20 });
    Row& row = GetRow(0);
    Point3 join, freeEnd;
    label->GetStubEndPoints(0, join, freeEnd);

    const auto jogs = [&] { return label->GetLeaderDefinition(0).GetJogs(); };
    ASSERT_TRUE(Choose(row.GetTerminatorHandle(), "Add Jog"));
    ASSERT_EQ(jogs().size(), 1u);
    ExpectNear(jogs()[0], { (20 + freeEnd.x) / 2, freeEnd.y / 2, 0 });

    const std::size_t before = JAM::GetJournal().size();
    UIFW_point_handle* jog = row.GetJogHandles().at(0);
    ASSERT_TRUE(user.Drag(jog, { 30, 20, 4 }, false));
    ExpectNear(jogs()[0], { 30, 20, 0 });
    EXPECT_FALSE(row.GetLeaderSelection()->user_pick({ .object = edge, .point = { 10, 0, 0 } }));
    ASSERT_TRUE(user.Drag(jog, { 40, 20, 4 }));
    ExpectNear(jogs()[0], { 40, 20, 0 });
    EXPECT_EQ(JAM::GetJournal().size(), before + 2) << "a comment and the last place";
    EXPECT_TRUE(row.GetLeaderSelection()->user_pick({ .object = edge, .point = { 10, 0, 0 } }));

    ASSERT_TRUE(Choose(row.GetJogHandles().at(0), "Add Jog"));
    ASSERT_TRUE(Choose(row.GetJogHandles().at(1), "Add Jog"));
    ASSERT_TRUE(Choose(row.GetJogHandles().at(1), "Add Jog"));
    ASSERT_EQ(jogs().size(), 4u);
    ExpectNear(jogs()[2], jogs()[1] + (jogs()[3] - jogs()[1]) * 0.5);
    ASSERT_TRUE(Choose(row.GetJogHandles().at(0), "Remove"));
    EXPECT_EQ(jogs().size(), 3u);
    user.Undo();
    ASSERT_EQ(jogs().size(), 4u);
    ExpectNear(row.GetJogHandles().at(3)->ask_origin(), jogs()[3]);
    ASSERT_TRUE(Choose(row.GetJogHandles().at(3), "Remove All Jogs"));
    EXPECT_TRUE(jogs().empty());
}

}

}
