#include "host/annotation/leader/leader_builder.h"
#include "host/controls/choice_field.h"
#include "host/controls/toggles.h"
#include "host/dialog/context_menu.h"
#include "host/dialog/framework.h"
#include "host/dialog/named_properties.h"
#include "tests/leader/leader_test.h"

namespace Quor::AnnotUI {

using namespace UI::FW;
using Row = UICompLeaderData;

namespace {

using LeaderBlock = LeaderTest;

TEST_F(LeaderBlock, HasARowForTheNextLeaderWithTheSettingsOfTheLast)
{
    enum { openArrow = 2 };
    EXPECT_EQ(List(), Lines { "New Plain 0" });
    ASSERT_TRUE(Current().GetTerminatorTypeComp()->user_choose(Row::allAround));
    ASSERT_TRUE(Current().GetArrowheadTypeComp()->user_choose(openArrow));
    ASSERT_TRUE(PickEnd(left, { 0, 50, 0 }));
    EXPECT_EQ(List(), (Lines { "1 All Around 0", "New All Around 0" }));
    EXPECT_EQ(Current().GetArrowheadTypeComp()->ask_value(), openArrow);
    ASSERT_TRUE(PickEnd(right, { 200, 50, 0 }));
    EXPECT_EQ(List(), (Lines { "1 All Around 0", "2 All Around 0", "New All Around 0" }));
    EXPECT_EQ(Text().GetNumLeaders(), 2);
}

TEST_F(LeaderBlock, WaitsWithTheNextLeaderUntilTheJogsAreComplete)
{
    EXPECT_FALSE(Block().GetLeaders()->user_add());
    ASSERT_TRUE(Current().GetJogToggle()->user_switch(true));
    ASSERT_TRUE(PickEnd(left, { 0, 50, 0 }));
    ASSERT_TRUE(
        user.Find<UICOMP_selection>("m_leader/m_leaders/m_rows[0]/m_jogs")->user_pick({ .point = { 20, 40, 0 } }));
    EXPECT_EQ(List(), Lines { "1 Plain 1" });
    ASSERT_TRUE(Block().GetLeaders()->user_add());
    EXPECT_EQ(List(), (Lines { "1 Plain 1", "New Plain 0" }));
    EXPECT_EQ(UIFW_ask_uifw()->FindInFocus(nullptr), &Location());
}

TEST_F(LeaderBlock, DeletesLeadersButNotTheRowForTheNextOne)
{
    ASSERT_TRUE(PickEnd(left, { 0, 50, 0 }));
    ASSERT_TRUE(PickEnd(right, { 200, 50, 0 }));
    int removed = 0;
    Block().SetLeaderRemoveCallback([&] { removed++; });
    UICompLeaderList& list = *Block().GetLeaders();
    EXPECT_FALSE(list.user_delete());

    ASSERT_TRUE(list.user_select(0));
    ASSERT_TRUE(list.user_delete());
    EXPECT_EQ(removed, 1);
    EXPECT_EQ(List(), (Lines { "1 Plain 0", "New Plain 0" }));
    ASSERT_EQ(Text().GetNumLeaders(), 1);
    EXPECT_EQ(Text().GetLeaderDefinition(0).GetTerminatorObject(), right);

    user.Undo();
    EXPECT_EQ(List(), (Lines { "1 Plain 0", "2 Plain 0", "New Plain 0" }));
}

TEST_F(LeaderBlock, GoesOnWithTheSettingsOfTheLastLeaderAfterItIsDeleted)
{
    Block().SetMaxLeadersAllowedSetting(1);
    ASSERT_TRUE(Current().GetTerminatorTypeComp()->user_choose(Row::allAround));
    ASSERT_TRUE(PickEnd(left, { 0, 50, 0 }));
    ASSERT_EQ(List(), Lines { "1 All Around 0" });
    ASSERT_TRUE(Block().GetLeaders()->user_delete());
    EXPECT_EQ(List(), Lines { "New All Around 0" });
    EXPECT_EQ(Text().GetNumLeaders(), 0);
}

TEST_F(LeaderBlock, KeepsTheRowOfALeaderWhoseEndIsDeselectedUntilItIsDeleted)
{
    SetLogicalProperty(&Block(), "LeaderRequired", true);
    ASSERT_TRUE(PickEnd(left, { 0, 50, 0 }));
    ASSERT_TRUE(PickEnd(right, { 200, 50, 0 }));
    ASSERT_TRUE(Block().GetLeaders()->user_select(0));
    ASSERT_TRUE(Current().GetLeaderSelection()->user_deselect(left));
    EXPECT_EQ(Text().GetNumLeaders(), 1);
    EXPECT_EQ(List(), (Lines { "1 Plain 0", "2 Plain 0", "New Plain 0" }));
    EXPECT_TRUE(Block().okay()) << "the other leader will do";
    ASSERT_TRUE(Block().GetLeaders()->user_delete());
    EXPECT_EQ(List(), (Lines { "1 Plain 0", "New Plain 0" }));
}

TEST_F(LeaderBlock, GivesTheNextPickToTheRowThatItShows)
{
    const auto isFocusInSelectedRow = [this] { return UIFW_ask_uifw()->FindInFocus(&Current()) != nullptr; };
    ASSERT_TRUE(PickEnd(left, { 0, 50, 0 }));
    ASSERT_TRUE(PickEnd(right, { 200, 50, 0 }));
    ASSERT_TRUE(Block().GetLeaders()->user_select(1));
    ASSERT_TRUE(Block().GetLeaders()->user_delete());
    EXPECT_TRUE(isFocusInSelectedRow());
    user.Undo();
    EXPECT_TRUE(isFocusInSelectedRow());

    SetBitsProperty(&Block(), "AvailableLeaderTypes", 255);
    ASSERT_TRUE(Current().GetTerminatorTypeComp()->user_choose(Row::flag));
    EXPECT_TRUE(isFocusInSelectedRow());
    user.Undo();
    EXPECT_TRUE(isFocusInSelectedRow()) << "the row of the flag is gone";
}

TEST_F(LeaderBlock, OffersTheTypesOfItsMask)
{
    const std::pair<int, const char*> types[] = { { 1, "##04Plain" }, { 2, "All Around" }, { 4, "Flag" },
        { 8, "Datum" }, { 16, "Dot Terminated" }, { 32, "Without Stub" }, { 64, "Extension" }, { 128, "All Over" } };
    const UICOMP_enum& control = *Current().GetTerminatorTypeComp();
    for (const auto& [bit, title] : types) {
        SetBitsProperty(&Block(), "AvailableLeaderTypes", bit);
        Lines offered;
        for (int i = 0; i < control.ask_num_items(); i++)
            if (control.ask_enum_visibility(i))
                offered.push_back(control.ask_item_title(i).utf8_str());
        EXPECT_EQ(offered, Lines { title });
    }
}

TEST_F(LeaderBlock, LeavesLeadersToADialogThatMakesThemItself)
{
    Block().SetClientControlledLeader(true);
    Annot::LeaderDefinition leader;
    leader.SetTerminator({ .point = { 10, 20, 0 } });
    Block().AddLeaderFromClient(leader);
    EXPECT_EQ(List(), Lines { "1 Plain 0" });
    EXPECT_NE(Text().GetLeaderDefinition(0).GetTerminatorObject(), NULL_TAG) << "a point holds its end";
    EXPECT_FALSE(PickEnd(left, { 0, 50, 0 }));
    EXPECT_FALSE(Block().GetLeaders()->user_delete());
}

TEST_F(LeaderBlock, MovesLeadersThatAreMoreThanItWouldAdd)
{
    ASSERT_TRUE(PickEnd(left, { 0, 50, 0 }));
    ASSERT_TRUE(PickEnd(right, { 200, 50, 0 }));
    Block().SetMaxLeadersAllowedSetting(1);
    PickEnd(right, { 200, 90, 0 });
    EXPECT_EQ(Text().GetNumLeaders(), 2) << "no third one";
    ASSERT_TRUE(Block().GetLeaders()->user_select(0));
    ASSERT_TRUE(PickEnd(left, { 0, 70, 0 }));
    ASSERT_EQ(Text().GetNumLeaders(), 2);
    EXPECT_EQ(Text().GetLeaderDefinition(0).GetTerminatorPoint().y, 70);
}

TEST_F(LeaderBlock, TakesEndsAtFreePlacesWhereTheDialogAllowsThem)
{
    const SEL_selected_object_s atZero { .point = { 0, 0, 0 } };
    EXPECT_FALSE(Current().GetLeaderSelection()->user_pick(atZero));
    SetLogicalProperty(&Block(), "TerminateToScreenPosition", true);
    ASSERT_TRUE(Current().GetLeaderSelection()->user_pick(atZero));
    EXPECT_EQ(Text().GetNumLeaders(), 1);

    Block().SetLeaderAllowed(false);
    EXPECT_FALSE(PickEnd(left, { 0, 50, 0 }));
    EXPECT_FALSE(PickEnd(NULL_TAG, { 30, 50, 0 }));
    EXPECT_FALSE(Current().GetLeaderSelection()->user_pick({ .point = { 0, 100, 0 } }, KZUI_snap_pick));
}

TEST_F(LeaderBlock, AllowsAsManyLeadersAsTypeAndDialogSay)
{
    constexpr int noLimit = 10000;
    const struct {
        Row::LeaderType type;
        int setting;
        bool isCombining, isClientControlled;
        int expected;
    } cases[] = {
        { Row::plain, 0, false, false, noLimit },
        { Row::plain, 3, false, false, 3 },
        { Row::flag, 3, false, false, 1 },
        { Row::extension, 0, false, false, 1 },
        { Row::datum, 0, false, false, 1 },
        { Row::datum, 0, true, false, noLimit },
        { Row::plain, 0, false, true, 1 },
        { Row::plain, 2, false, true, 2 },
    };
    for (const auto& [type, setting, isCombining, isClientControlled, expected] : cases) {
        Current().GetTerminatorTypeComp()->set_value(type);
        Block().SetMaxLeadersAllowedSetting(setting);
        Block().SetDatumCombinedWithPlainAllowed(isCombining);
        Block().SetClientControlledLeader(isClientControlled);
        EXPECT_EQ(Block().GetMaximumAllowableLeaders(), expected) << "type " << type << ", setting " << setting;
    }
}

TEST_F(LeaderBlock, ChangesTheStyleOfAllLeadersOrOfOne)
{
    enum { openArrow = 2, dot = 12 };
    ASSERT_TRUE(PickEnd(left, { 0, 50, 0 }));
    ASSERT_TRUE(PickEnd(right, { 200, 50, 0 }));
    const auto arrowhead = [this](int leader) {
        return Annot::LeaderData::MapToJaArrowheadType(Text().GetLeaderDefinition(leader).GetArrowheadType());
    };
    Block().GetLeaders()->user_select(0);
    ASSERT_TRUE(Current().GetArrowheadTypeComp()->user_choose(openArrow));
    EXPECT_EQ(arrowhead(0), openArrow);
    EXPECT_EQ(arrowhead(1), openArrow);

    ASSERT_TRUE(user.Find<UICOMP_toggle>("m_leader/m_leaders/m_applyToAll")->user_switch(false));
    ASSERT_TRUE(Current().GetArrowheadTypeComp()->user_choose(dot));
    EXPECT_EQ(arrowhead(0), dot);
    EXPECT_EQ(arrowhead(1), openArrow);
}

TEST_F(LeaderBlock, KeepsTheDialogOpenWhileARequiredLeaderIsMissing)
{
    SetLogicalProperty(&Block(), "LeaderRequired", true);
    EXPECT_TRUE(Block().GetLeaders()->ask_group_expanded_state());
    ASSERT_TRUE(Place({ 100, 50, 0 }));
    EXPECT_FALSE(user.Apply());
    ASSERT_TRUE(PickEnd(left, { 0, 50, 0 }));
    EXPECT_TRUE(user.Apply());
}

TEST_F(LeaderBlock, HasOneLeaderWhenTheAnnotationFacesTheScreen)
{
    UICOMP* toggle = user.Find("m_leader/m_leaders/m_applyToAll");
    ASSERT_TRUE(PickEnd(left, { 0, 50, 0 }));
    Block().SetParallelToScreen(true);
    EXPECT_EQ(List(), Lines { "1 Plain 0" });
    EXPECT_FALSE(toggle->ask_visibility());
    EXPECT_FALSE(Block().GetLeaders()->user_add());

    Block().SetParallelToScreen(false);
    EXPECT_EQ(List(), (Lines { "1 Plain 0", "New Plain 0" }));
    EXPECT_TRUE(toggle->ask_visibility());
    Block().GetLeaders()->SetHideApplyToAll(true);
    Block().SetParallelToScreen(true);
    Block().SetParallelToScreen(false);
    EXPECT_FALSE(toggle->ask_visibility()) << "the dialog has no use for it";
}

TEST_F(LeaderBlock, LeadsToTheNextLeaderByItsMenu)
{
    const auto offers = [this] {
        const std::vector<DYN_POP_item_s*> items = user.OpenMenu({});
        const auto found = std::ranges::find(items, "Add New Leader...", &DYN_POP_item_s::label);
        return found == items.end() ? nullptr : *found;
    };
    ASSERT_TRUE(PickEnd(left, { 0, 50, 0 }));
    Block().GetLeaders()->user_select(0);
    EXPECT_STREQ(Current().GetLeaderSelection()->ask_cue(), "Select an object to edit the leader");
    const DYN_POP_item_s* item = offers();
    ASSERT_TRUE(item);
    user.RunMenuItem(item);
    EXPECT_EQ(UIFW_ask_uifw()->FindInFocus(nullptr), Block().GetRows()[1]->GetLeaderSelection());
    EXPECT_STREQ(Current().GetLeaderSelection()->ask_cue(), "Select an object to create a leader");

    Block().SetMaxLeadersAllowedSetting(3);
    ASSERT_TRUE(PickEnd(left, { 0, 60, 0 }));
    ASSERT_TRUE(PickEnd(left, { 0, 70, 0 }));
    EXPECT_FALSE(offers());
    ASSERT_TRUE(Block().GetLeaders()->user_delete());
    ASSERT_TRUE(offers());
    user.RunMenuItem(offers());
    ASSERT_TRUE(PickEnd(right, { 200, 50, 0 }));
    EXPECT_EQ(Text().GetNumLeaders(), 3) << "in place of the deleted one";
}

TEST_F(LeaderBlock, LetsTheDialogWorkOnTheSelectedLeader)
{
    ASSERT_TRUE(PickEnd(left, { 0, 50, 0 }));
    Block().GetLeaders()->user_select(0);
    enum { dot = 4 };
    Annot::LeaderDefinition leader;
    leader.SetLeaderType(leaderAllOver);
    leader.SetArrowheadType(static_cast<ANN_GBL_arrowhead_and_fill_type_t>(dot));
    leader.SetStubSize(9);
    leader.SetTerminator({ .object = right, .point = { 200, 10, 0 } });
    Block().SetDataOnCurrentLeaderFromClient(leader);
    EXPECT_EQ(Block().GetLeaderTypeFromSelectedItem(), Row::allOver);
    EXPECT_EQ(Block().GetLeaderStubSizeFromSelectedItem(), 9);
    EXPECT_EQ(Block().GetLeaderArrowheadTypeFromSelectedItem(), leader.GetArrowheadType());
    EXPECT_EQ(Current().GetLeaderDefinition().GetTerminatorObject(), right);
    EXPECT_TRUE(Current().IsStubSideInferred()) << "the dialog says nothing about the side";
}

TEST_F(LeaderBlock, GivesItsPropertiesBackAsTheyWereSet)
{
    const std::pair<const char*, Property::Value> properties[] = {
        { "LeaderRequired", true },
        { "ProjectedLeaders", false },
        { "TerminateToScreenPosition", true },
        { "AvailableLeaderTypes", Property::BitMask { 0x85 } },
        { "DefaultLeaderType", Property::EnumItem { Row::allOver } },
        { "ApplyToAll", false },
        { "AllowDelete", false },
        { "ShowVerticalAttachment", true },
        { "VerticalAttachmentValue", Property::EnumItem { Leader::Bottom } },
    };
    EXPECT_EQ(Block().ask_property("ProjectedLeaders"), Property::Value(true));
    for (const auto& [name, value] : properties) {
        const Property::Value named = value.Named(name);
        Block().set_property(&named);
        EXPECT_EQ(Block().ask_property(name), value) << name;
    }
}

}

}
