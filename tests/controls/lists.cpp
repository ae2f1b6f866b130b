/*
 * Tests the list control through a dialog whose rows stand for the objects in a builder's list. A
 * refresh makes rows for new objects through the create callback, while adding, deleting and
 * moving by the user change rows and objects together. Rows gives the slots of the list with their
 * gaps, Objects the names in the builder, which has none, and m_updates tells whether a step
 * reached the dialog as an event. The last test covers the plain list of texts, which is used
 * without a dialog.
 */
#include <gtest/gtest.h>

#include "host/controls/component_list.h"
#include "host/controls/text_field.h"
#include "host/controls/text_list_box.h"
#include "host/dialog/framework.h"
#include "host/dialog/scripted_user.h"
#include "host/object_model/schema.h"

namespace Quor::Tests {

namespace {

class HoleBuilder : public JAX_BASE_BUILDER {
    OM_CLASS(HoleBuilder, JAX_BASE_BUILDER)
public:
    VALUE(UString, Name);
};

class HolesBuilder : public JAX_BASE_BUILDER {
    OM_CLASS(HolesBuilder, JAX_BASE_BUILDER)
public:
    PART(OBJECT_LIST, Holes);

    HolesBuilder()
    {
        m_Holes = OM::NewObject<OBJECT_LIST>();
        for (const char* name : { "a", "b" })
            Add(name);
    }

    HoleBuilder* Add(const char* name)
    {
        auto* hole = OM::NewObject<HoleBuilder>();
        hole->SetName(name);
        m_Holes->Append(hole);
        return hole;
    }
};

class HoleRow : public UICOMP {
    OM_CLASS(HoleRow, UICOMP)
public:
    void init(OM::MethodicObject* object) override
    {
        Base::init(object);
        create_tree(object, true);
    }
    // Records that the row was taken into the running dialog, which the tests expect also of rows
    // made after opening.
    void dialog_post_constructor(DLG_cb_data_s*) override { m_hasJoined = true; }

    OM_CHILD(UICOMP_string, m_name);
    bool m_hasJoined = false;
};

class HolesDialog : public UICOMP {
    OM_CLASS(HolesDialog, UICOMP)
public:
    void init(OM::MethodicObject* object) override
    {
        Base::init(object);
        auto* builder = OM::NewObject<HolesBuilder>();
        SetBuilder(builder);
        create_tree(builder, false);
    }

    void set_default_configuration() override
    {
        // The seed has no object behind it; its values are the start of a row the user adds, hence
        // abseed after one add.
        m_holes->set_seed(MakeRow(nullptr));
        static_cast<HoleRow*>(m_holes->ask_seed())->m_name->set_value("seed");
        // object is null when the user adds a row, and the callback then makes the hole itself;
        // the list puts it into the builder. The column text is read after MakeRow has bound the
        // row, so that it shows the name of an existing hole.
        m_holes->set_create_callback([](OM::MethodicObject* object, TEXT_lines_s& columnTexts) {
            HoleRow* row = MakeRow(object ? object : OM::NewObject<HoleBuilder>());
            columnTexts = { row->m_name->ask_value() };
            return row;
        });
        // Returning false keeps the row. On true the callback has already deleted it, so the
        // pointer is dead afterwards.
        m_holes->set_delete_callback([this](UICOMP* item, int) {
            if (item == m_kept)
                return false;
            OM_delete_object(item);
            return true;
        });
    }

    OM::UpdateResult update() override
    {
        m_updates++;
        return OM::UpdateResult::tellOwner;
    }

    static HoleRow* MakeRow(OM::MethodicObject* object)
    {
        auto* row = OM::NewObject<HoleRow>();
        row->init(object);
        return row;
    }

    OM_CHILD(UICOMP_list, m_holes);
    UICOMP* m_kept = nullptr;
    int m_updates = 0;
};

OM_SCHEMA(HoleBuilder, OM::ModelClass);
OM_SCHEMA(HolesBuilder, OM::ModelClass);
OM_SCHEMA(HoleRow, OM::Component, OM_ATTRIBUTE(0, m_name));
OM_SCHEMA(HolesDialog, OM::Component, OM_ATTRIBUTE(0, m_holes));

class Lists : public ::testing::Test {
protected:
    Lists() { user.Open(OM_ask_class_name(HolesDialog::ThisClassId)); }

    HolesDialog& Dialog() { return *static_cast<HolesDialog*>(user.AskDialog()); }
    UICOMP_list& List() { return *Dialog().m_holes; }
    HoleRow* Row(int index) { return static_cast<HoleRow*>(List().ask_comps().at(index)); }
    HolesBuilder& Builder() { return *static_cast<HolesBuilder*>(Dialog().ask_builder()); }

    // Names of the rows, "-" for an empty slot.
    std::string Rows()
    {
        std::string names;
        for (UICOMP* row : List().ask_comps())
            names += row ? static_cast<HoleRow*>(row)->m_name->ask_value().utf8_str() : "-";
        return names;
    }

    // The builder closes its gaps, so after a deletion this is shorter than Rows: aseed against
    // a-seed.
    std::string Objects()
    {
        std::string names;
        for (int i = 0; i < Builder().GetHoles()->GetCount(); i++)
            names += static_cast<HoleBuilder*>(Builder().GetHoles()->GetNth(i))->GetName().utf8_str();
        return names;
    }

    ScriptedUser user;
};

TEST_F(Lists, FollowTheObjectsOfTheBuilder)
{
    EXPECT_EQ(Rows(), "ab");
    EXPECT_TRUE(Row(1)->m_hasJoined);
    EXPECT_EQ(List().GetItemText(Row(1)), TEXT_lines_s { "b" });

    UICOMP* second = Row(1);
    auto* third = Builder().Add("c");
    // The object a is replaced by x at the same index and c is added at the end, so the refresh
    // must match rows by object: b keeps its row although its neighbours change.
    Builder().GetHoles()->Remove(0, true);
    Builder().GetHoles()->Insert(0, [] {
        auto* first = OM::NewObject<HoleBuilder>();
        first->SetName("x");
        return first;
    }());
    List().refresh_dialog();
    EXPECT_EQ(Rows(), "xbc");
    EXPECT_EQ(Row(1), second) << "rows of present objects stay";
    EXPECT_TRUE(Row(2)->m_hasJoined);
    EXPECT_EQ(Row(2)->ask_component(), third);
    EXPECT_EQ(Dialog().m_updates, 0);
}

TEST_F(Lists, TakeRowsFromTheUser)
{
    List().set_add_button_sensitivity(false);
    EXPECT_FALSE(List().user_add());
    List().set_add_button_sensitivity(true);
    ASSERT_TRUE(List().user_add());
    EXPECT_EQ(Rows(), "abseed") << "a new row starts with the seed's values";
    EXPECT_EQ(Objects(), "abseed");
    EXPECT_EQ(List().ask_selected_comp(), Row(2));
    EXPECT_EQ(UIFW_ask_uifw()->FindInFocus(nullptr), Row(2));
    EXPECT_EQ(Dialog().m_updates, 1);

    ASSERT_TRUE(List().user_select(1));
    EXPECT_EQ(Dialog().m_updates, 1) << "selecting is no event";
    ASSERT_TRUE(List().user_delete());
    EXPECT_NE(JAM::GetJournal().back().GetText().find("ObjectList.Remove"), std::string::npos);
    // Slot 1 stays empty after b is deleted, while the builder moves seed up to index 1.
    EXPECT_EQ(Rows(), "a-seed") << "positions are stable";
    EXPECT_EQ(Objects(), "aseed");
    EXPECT_EQ(List().ask_selected_comp(), nullptr);
    EXPECT_FALSE(List().user_delete());

    // One undo brings back the row in its slot together with its object.
    user.Undo();
    EXPECT_EQ(Rows(), "abseed");
    EXPECT_EQ(Objects(), "abseed");
    EXPECT_EQ(List().ask_selected_comp(), Row(1)) << "so that it can be deleted again";

    List().SetAllowOnlyOneItem(true);
    EXPECT_FALSE(List().user_add());
}

TEST_F(Lists, KeepARowWhoseDeletionIsRefused)
{
    // The delete callback answers false for this row; row, object and selection must then stay as
    // they were, and no update is sent.
    Dialog().m_kept = Row(0);
    ASSERT_TRUE(List().user_select(0));
    EXPECT_FALSE(List().user_delete());
    EXPECT_EQ(Rows(), "ab");
    EXPECT_EQ(Objects(), "ab");
    EXPECT_EQ(List().ask_selected_comp(), Row(0));
    EXPECT_EQ(Dialog().m_updates, 0);
}

TEST_F(Lists, MoveRowsWithTheirObjects)
{
    Builder().Add("c");
    Builder().Add("d");
    List().refresh_dialog();
    // Leaves a, an empty slot, c and d. The user's index 1 counts only filled slots and so means c
    // in slot 2.
    List().delete_index(1);
    ASSERT_TRUE(List().user_select(1));
    EXPECT_EQ(List().ask_selected_comp(), Row(2)) << "the user sees no empty slots";
    EXPECT_FALSE(List().user_move(0, 2)) << "without the buttons";

    List().ShowMoveUpDownButtons(true);
    // a goes to the end of the three visible rows, giving c, d, a. They are put back into the
    // filled slots 0, 2 and 3, so the gap stays at slot 1.
    ASSERT_TRUE(List().user_move(0, 2));
    EXPECT_EQ(Rows(), "c-da");
    EXPECT_EQ(Objects(), "cda");
    EXPECT_EQ(List().ask_children(), (std::vector<UICOMP*> { Row(0), Row(2), Row(3) }));

    user.Undo();
    EXPECT_EQ(Rows(), "acd");
    EXPECT_EQ(Objects(), "acd");
}

TEST_F(Lists, RememberTheObjectOfARowThatIsNotBoundToIt)
{
    List().reset_list_with_tree_clear();
    // These rows carry no object of their own, so the list has to remember which object each row
    // stands for. On an add the callback appends c to the builder itself; the list must tie the
    // new row to it, otherwise the next refresh could make a fourth row.
    List().set_create_callback([this](OM::MethodicObject* object, TEXT_lines_s&) {
        if (!object)
            Builder().Add("c");
        return HolesDialog::MakeRow(nullptr);
    });
    List().refresh_dialog();
    ASSERT_TRUE(List().user_add());
    List().refresh_dialog();
    ASSERT_EQ(List().ask_num_comps(), 3);

    List().SetItemDeletable(Row(2), false);
    EXPECT_FALSE(List().user_delete());
    ASSERT_TRUE(List().user_select(1));
    ASSERT_TRUE(List().user_delete());
    EXPECT_EQ(Objects(), "ac");
}

TEST_F(Lists, ReportChangesInsideARow)
{
    Row(0)->m_name->user_type("z");
    ASSERT_TRUE(Row(0)->m_name->user_enter());
    EXPECT_EQ(Objects(), "zb");
    EXPECT_EQ(Dialog().m_updates, 1);
}

TEST_F(Lists, OfTextsSelectOneRowOrSeveral)
{
    auto* box = OM::NewObject<UICOMP_list_box>();
    for (const char* text : { "a", "b", "c" })
        box->set_item(box->ask_num_items(), text);
    ASSERT_TRUE(box->user_select({ 2, 0 }));
    // Texts come back in the order of the items, not of the selection.
    EXPECT_EQ(box->ask_selected_items(), (TEXT_lines_s { "a", "c" }));
    EXPECT_FALSE(box->user_select({ 3 }));

    box->set_single_select(true);
    EXPECT_FALSE(box->user_select({ 0, 1 }));
    box->select(1);
    EXPECT_EQ(box->ask_selected_items(), TEXT_lines_s { "b" });
    // The box was made outside a dialog, so the test deletes it.
    OM_delete_object(box);
}

}

}
