/*
 * Tests the tree and the table of a dialog that has no builder, so the results are read from the
 * controls themselves and from m_updates. In the tree the user checks and selects rows, and an
 * application hears of selections through a callback; in the table a click in a cell also selects
 * its row.
 */
#include <gtest/gtest.h>

#include "host/blocks/list/multi_column_list.h"
#include "host/controls/tree_control.h"
#include "host/dialog/named_properties.h"
#include "host/dialog/scripted_user.h"
#include "host/object_model/schema.h"

namespace Quor::Tests {

namespace {

class CheckedNode : public KZTL_node {
    OM_CLASS(CheckedNode, KZTL_node)
public:
    // The row starts unchecked, which is what the undo of the first click has to bring back.
    void OnInsertIntoTree(TL_tree_list* list, TL_item_t item) override { list->SetItemState(item, TL_unchecked); }
};

class BrowserDialog : public UICOMP {
    OM_CLASS(BrowserDialog, UICOMP)
public:
    void init(OM::MethodicObject* object) override
    {
        Base::init(object);
        create_tree(nullptr, false);
    }

    OM::UpdateResult update() override
    {
        m_updates++;
        return OM::UpdateResult::tellOwner;
    }

    OM_CHILD(UICOMP_tree_control, m_tree);
    OM_CHILD(PartUI::MultiColumnList, m_table);
    int m_updates = 0;
};

OM_SCHEMA(CheckedNode, OM::Component);
OM_SCHEMA(BrowserDialog, OM::Component, OM_ATTRIBUTE(0, m_tree), OM_ATTRIBUTE(1, m_table));

class TreesAndTables : public ::testing::Test {
protected:
    // The order matters: dialog is opened by user, and list is taken from dialog.
    ScriptedUser user;
    BrowserDialog& dialog = *static_cast<BrowserDialog*>(user.Open(OM_ask_class_name(BrowserDialog::ThisClassId)));
    TL_tree_list& list = *dialog.m_tree->ask_tree_list();
};

TEST_F(TreesAndTables, ANodeIsCheckedByTheUserAndTakesItsRowAlong)
{
    auto* node = OM::NewObject<CheckedNode>();
    const TL_item_t item = list.InsertNode(node);

    ASSERT_TRUE(dialog.m_tree->user_click_check_box(item));
    EXPECT_EQ(list.AskItemState(item), TL_checked);
    user.Undo();
    EXPECT_EQ(list.AskItemState(item), TL_unchecked);

    OM_delete_object(node);
    EXPECT_TRUE(list.AskItems().empty());
}

TEST_F(TreesAndTables, AnApplicationHearsOfSelectionsUntilItIsShutDown)
{
    std::vector<TL_item_t> heard;
    EASYTL_app* notes = EASYTL_appFactory::Create(&list, "Note", [&](TL_item_t node, auto) { heard.push_back(node); });
    // The first number is the parent, 0 for the top level: 7 and 9 are siblings, 8 lies below 7.
    // So 9 has 7 before it, and 8 gets 0 for none.
    notes->AddNode(0, 7, "first");
    notes->AddNode(7, 8, "below it");
    notes->AddNode(0, 9, "second");
    EXPECT_EQ(notes->AskPreviousSibling(9), 7u);
    EXPECT_EQ(notes->AskPreviousSibling(8), 0u);

    EXPECT_FALSE(dialog.m_tree->user_select({ 3 }));
    ASSERT_TRUE(dialog.m_tree->user_select({ 9 }));
    // From here on selections still change and can be asked for, but the callback is silent: heard
    // keeps only 9.
    notes->ShutDown();
    ASSERT_TRUE(dialog.m_tree->user_select({ 8 }));
    EXPECT_EQ(heard, std::vector<TL_item_t> { 9 });
    EXPECT_EQ(notes->AskSelectedNodes(), std::vector<TL_item_t> { 8 });
}

TEST_F(TreesAndTables, ATableSplitsItsRowsAndSelectsAClickedOneFirst)
{
    PartUI::MultiColumnList& table = *dialog.m_table;
    UI::FW::SetStringsProperty(&table, "ColumnTitles", { "Icon", "Name" });
    UI::FW::SetLogicalProperty(&table, "MultipleSelection", false);
    // Two titles make two columns, so only the first bar separates: off and Top|Left.
    table.SetRows({ "on|Front", "off|Top|Left" }, { 5, 6 });
    EXPECT_EQ(table.GetCellText(6, 1), "Top|Left");

    std::vector<int> selectedAtClick;
    // Keeps what was selected at the time of the callback, to show that the click selects row 6
    // before asking.
    table.SetCanEditInPlaceCallback([&](int, int) { selectedAtClick = table.GetSelectedRowIds(); });
    EXPECT_FALSE(table.user_select({ 5, 6 }));
    ASSERT_TRUE(table.user_click_cell(6, 0));
    EXPECT_EQ(selectedAtClick, std::vector { 6 });
    EXPECT_EQ(dialog.m_updates, 1);
}

}

}
