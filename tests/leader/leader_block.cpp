#include "annotation/leader/AnnotUI_LeaderOptions.h"
#include "host/annotation/leader/leader_builder.h"
#include "host/dialog/framework.h"
#include "host/dialog/named_properties.h"
#include "tests/leader/leader_test.h"

namespace Quor::Tests {

using namespace UI::FW;

namespace {

using LeaderBlock = LeadersOfNewText;

TEST_F(LeaderBlock, HasARowForTheNextLeaderWithTheSettingsOfTheLast)
{
    EXPECT_EQ(List(), Lines { "New Plain 0" });
    user.Choose(InRow("m_terminatorType"), Row::allAround);
    user.Choose(InRow("m_arrowhead"), "Open Arrow");
    PickEnd(left, { 0, 50, 0 });
    EXPECT_EQ(List(), (Lines { "1 All Around 0", "New All Around 0" }));
    EXPECT_EQ(Current().GetArrowheadTypeComp()->ask_current_item_title(), "Open Arrow");
    PickEnd(right, { 200, 50, 0 });
    EXPECT_EQ(List(), (Lines { "1 All Around 0", "2 All Around 0", "New All Around 0" }));
    EXPECT_EQ(Text().GetNumLeaders(), 2);
}

TEST_F(LeaderBlock, WaitsWithTheNextLeaderUntilTheJogsAreComplete)
{
    EXPECT_FALSE(user.Add(leaderList));
    user.Switch(InRow("m_jogToggle"), true);
    PickEnd(left, { 0, 50, 0 });
    user.Pick("m_leader/m_leaders/m_rows[0]/m_jogs", { .point = { 20, 40, 0 } });
    EXPECT_EQ(List(), Lines { "1 Plain 1" });
    user.Add(leaderList);
    EXPECT_EQ(List(), (Lines { "1 Plain 1", "New Plain 0" }));
    EXPECT_EQ(UIFW_ask_uifw()->FindInFocus(nullptr), &user.Control(location));
}

TEST_F(LeaderBlock, DeletesLeadersButNotTheRowForTheNextOne)
{
    PickEnd(left, { 0, 50, 0 });
    PickEnd(right, { 200, 50, 0 });
    int removed = 0;
    Block().SetLeaderRemoveCallback([&] { removed++; });
    EXPECT_FALSE(user.Delete(leaderList));

    user.Select(leaderList, 0);
    user.Delete(leaderList);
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
    user.Choose(InRow("m_terminatorType"), Row::allAround);
    PickEnd(left, { 0, 50, 0 });
    ASSERT_EQ(List(), Lines { "1 All Around 0" });
    user.Delete(leaderList);
    EXPECT_EQ(List(), Lines { "New All Around 0" });
    EXPECT_EQ(Text().GetNumLeaders(), 0);
}

TEST_F(LeaderBlock, KeepsTheRowOfALeaderWhoseEndIsDeselectedUntilItIsDeleted)
{
    SetLogicalProperty(&Block(), "LeaderRequired", true);
    PickEnd(left, { 0, 50, 0 });
    PickEnd(right, { 200, 50, 0 });
    user.Select(leaderList, 0);
    user.Deselect(InRow("m_leader"), left);
    EXPECT_EQ(Text().GetNumLeaders(), 1);
    EXPECT_EQ(List(), (Lines { "1 Plain 0", "2 Plain 0", "New Plain 0" }));
    EXPECT_TRUE(Block().okay()) << "the other leader will do";
    user.Delete(leaderList);
    EXPECT_EQ(List(), (Lines { "1 Plain 0", "New Plain 0" }));
}

TEST_F(LeaderBlock, GivesTheNextPickToTheRowThatItShows)
{
    const auto isFocusInSelectedRow = [this] { return UIFW_ask_uifw()->FindInFocus(&Current()) != nullptr; };
    PickEnd(left, { 0, 50, 0 });
    PickEnd(right, { 200, 50, 0 });
    user.Select(leaderList, 1);
    user.Delete(leaderList);
    EXPECT_TRUE(isFocusInSelectedRow());
    user.Undo();
    EXPECT_TRUE(isFocusInSelectedRow());
    EXPECT_EQ(Current().GetLeaderIndex(), 2) << "a second deletion is for the same leader";

    OfferAllTypes();
    user.Choose(InRow("m_terminatorType"), Row::flag);
    EXPECT_TRUE(isFocusInSelectedRow());
    user.Undo();
    EXPECT_TRUE(isFocusInSelectedRow()) << "the row of the flag is gone";
    for (const int leader : { 0, 1 })
        EXPECT_TRUE(Block().GetRows().at(leader)->GetTerminatorHandle()) << "the user can drag it again";
}

TEST_F(LeaderBlock, OffersTheTypesOfItsMask)
{
    const std::pair<AnnotUI::LeaderTypeBit, const char*> types[] = { { AnnotUI::plainLeaders, "Plain" },
        { AnnotUI::allAroundLeaders, "All Around" }, { AnnotUI::flagLeaders, "Flag" },
        { AnnotUI::datumLeaders, "Datum" }, { AnnotUI::dotTerminatedLeaders, "Dot Terminated" },
        { AnnotUI::leadersWithoutStub, "Without Stub" }, { AnnotUI::extensionLeaders, "Extension" },
        { AnnotUI::allOverLeaders, "All Over" } };
    for (const auto& [bit, title] : types) {
        SetBitsProperty(&Block(), "AvailableLeaderTypes", bit);
        Lines offered;
        for (const UICOMP_enum::Offer& offer : Current().GetTerminatorTypeComp()->ask_offers())
            offered.push_back(offer.title);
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
    EXPECT_FALSE(user.Delete(leaderList));
}

TEST_F(LeaderBlock, MovesLeadersThatAreMoreThanItWouldAdd)
{
    PickEnd(left, { 0, 50, 0 });
    PickEnd(right, { 200, 50, 0 });
    Block().SetMaxLeadersAllowedSetting(1);
    PickEnd(right, { 200, 90, 0 });
    EXPECT_EQ(Text().GetNumLeaders(), 2) << "no third one";
    user.Select(leaderList, 0);
    PickEnd(left, { 0, 70, 0 });
    ASSERT_EQ(Text().GetNumLeaders(), 2);
    EXPECT_EQ(Text().GetLeaderDefinition(0).GetTerminatorPoint().y, 70);
}

TEST_F(LeaderBlock, TakesEndsAtFreePlacesWhereTheDialogAllowsThem)
{
    const SEL_selected_object_s atZero { .point = { 0, 0, 0 } };
    EXPECT_FALSE(user.Pick(InRow("m_leader"), atZero));
    SetLogicalProperty(&Block(), "TerminateToScreenPosition", true);
    user.Pick(InRow("m_leader"), atZero);
    EXPECT_EQ(Text().GetNumLeaders(), 1);

    Block().SetLeaderAllowed(false);
    EXPECT_FALSE(PickEnd(left, { 0, 50, 0 }));
    EXPECT_FALSE(PickEnd(NULL_TAG, { 30, 50, 0 }));
    EXPECT_FALSE(user.Pick(InRow("m_leader"), { .point = { 0, 100, 0 } }, KZUI_snap_pick));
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
    PickEnd(left, { 0, 50, 0 });
    PickEnd(right, { 200, 50, 0 });
    const auto arrowhead = [this](int leader) {
        return Annot::LeaderData::MapToJaArrowheadType(Text().GetLeaderDefinition(leader).GetArrowheadType());
    };
    user.Select(leaderList, 0);
    user.Choose(InRow("m_arrowhead"), openArrow);
    EXPECT_EQ(arrowhead(0), openArrow);
    EXPECT_EQ(arrowhead(1), openArrow);

    user.Switch(applyToAll, false);
    user.Choose(InRow("m_arrowhead"), dot);
    EXPECT_EQ(arrowhead(0), dot);
    EXPECT_EQ(arrowhead(1), openArrow);
}

TEST_F(LeaderBlock, KeepsTheDialogOpenWhileARequiredLeaderIsMissing)
{
    SetLogicalProperty(&Block(), "LeaderRequired", true);
    EXPECT_TRUE(Block().GetLeaders()->ask_group_expanded_state());
    user.Pick(location, { .point = { 100, 50, 0 } });
    EXPECT_FALSE(user.Apply());
    PickEnd(left, { 0, 50, 0 });
    user.Apply();
}

TEST_F(LeaderBlock, HasOneLeaderWhenTheAnnotationFacesTheScreen)
{
    PickEnd(left, { 0, 50, 0 });
    Block().SetParallelToScreen(true);
    EXPECT_EQ(List(), Lines { "1 Plain 0" });
    EXPECT_FALSE(user.IsShown(applyToAll));
    EXPECT_FALSE(user.Add(leaderList));

    Block().SetParallelToScreen(false);
    EXPECT_EQ(List(), (Lines { "1 Plain 0", "New Plain 0" }));
    EXPECT_TRUE(user.IsShown(applyToAll));
    Block().GetLeaders()->SetHideApplyToAll(true);
    Block().SetParallelToScreen(true);
    Block().SetParallelToScreen(false);
    EXPECT_FALSE(user.IsShown(applyToAll)) << "the dialog has no use for it";
}

TEST_F(LeaderBlock, LeadsToTheNextLeaderByItsMenu)
{
    constexpr const char* next = "Add New Leader...";
    PickEnd(left, { 0, 50, 0 });
    user.Select(leaderList, 0);
    EXPECT_STREQ(Current().GetLeaderSelection()->ask_cue(), "Select an object to edit the leader");
    ChooseFromMenu(user, next);
    EXPECT_EQ(UIFW_ask_uifw()->FindInFocus(nullptr), Block().GetRows()[1]->GetLeaderSelection());
    EXPECT_STREQ(Current().GetLeaderSelection()->ask_cue(), "Select an object to create a leader");

    Block().SetMaxLeadersAllowedSetting(3);
    PickEnd(left, { 0, 60, 0 });
    PickEnd(left, { 0, 70, 0 });
    EXPECT_FALSE(ChooseFromMenu(user, next));
    user.Delete(leaderList);
    ChooseFromMenu(user, next);
    PickEnd(right, { 200, 50, 0 });
    EXPECT_EQ(Text().GetNumLeaders(), 3) << "in place of the deleted one";
}

TEST_F(LeaderBlock, LetsTheDialogWorkOnTheSelectedLeader)
{
    PickEnd(left, { 0, 50, 0 });
    user.Select(leaderList, 0);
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
        { "AvailableLeaderTypes",
            Property::BitMask { AnnotUI::plainLeaders | AnnotUI::flagLeaders | AnnotUI::allOverLeaders } },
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
