#include <gtest/gtest.h>

#include "host/automation/journal.h"
#include "host/automation/picks.h"
#include "host/controls/selection.h"
#include "host/controls/text_field.h"
#include "host/dialog/scripted_user.h"
#include "host/geometry/shapes.h"
#include "host/object_model/schema.h"
#include "host/part/parts.h"

// What a script does that repeats the journal of a dialog.
namespace Quor::Tests {

class LabelBuilder : public JAX_BASE_BUILDER {
    OM_CLASS(LabelBuilder, JAX_BASE_BUILDER)
public:
    VALUE(UString, Text);
    PART(SELECT_OBJECT, Target);
    PART(SELECT_OBJECT_LIST, Others);

    LabelBuilder()
    {
        m_Target = OM::NewObject<SELECT_OBJECT>();
        m_Others = OM::NewObject<SELECT_OBJECT_LIST>();
    }
};

static std::function<void()> g_reaction;

class LabelDialog : public UICOMP {
    OM_CLASS(LabelDialog, UICOMP)
public:
    void init(OM::MethodicObject* object) override
    {
        Base::init(object);
        SetBuilder(OM::NewObject<LabelBuilder>());
        create_tree(ask_builder(), false);
        m_others->set_many(true);
    }

    OM::UpdateResult update() override
    {
        if (g_reaction)
            g_reaction();
        return OM::UpdateResult::handled;
    }

private:
    OM_CHILD(UICOMP_string, m_text);
    OM_CHILD(UICOMP_selection, m_target);
    OM_CHILD(UICOMP_selection, m_others);
};

OM_SCHEMA(LabelBuilder, OM::ModelClass);
OM_SCHEMA(LabelDialog, OM::Dialog, OM_ATTRIBUTE(0, m_text), OM_ATTRIBUTE(1, m_target), OM_ATTRIBUTE(2, m_others));

namespace {

class Script : public ::testing::Test {
protected:
    ~Script() override { g_reaction = nullptr; }

    UICOMP_string& Text() { return *user.Find<UICOMP_string>("m_text"); }
    UICOMP_selection& Target() { return *user.Find<UICOMP_selection>("m_target"); }
    UICOMP_selection& Others() { return *user.Find<UICOMP_selection>("m_others"); }

    void Enter(const char* text)
    {
        Text().user_select_all();
        Text().user_type(text);
        Text().user_enter();
    }

    // With what the entries leave a property or the picks of a selection; none for what stays as it was made.
    std::string Replay(const std::string& operation)
    {
        std::string value = "none";
        for (const JAM::JournalEntry& entry : JAM::GetJournal())
            if (entry.operation == operation)
                value = entry.arguments.at(1);
        return value;
    }

    const Tag part = Headless::CreatePart("part");
    const Tag line = Headless::CreateLine({}, { 100, 0, 0 }), circle = Headless::CreateArc({}, 20);
    ScriptedUser user;
};

TEST_F(Script, GivesAFieldWhatItHoldsInTheEnd)
{
    const struct {
        const char* what;
        std::function<void()> act;
        const char* expected;
    } rows[] {
        { "as it was made", [] {}, "none" },
        { "a default", [&] { Text().set_value("LOT"); }, "\"LOT\"" },
        { "the user's text", [&] { Enter("LOT 17"); }, "\"LOT 17\"" },
        { "remembered from that", [] {}, "\"LOT 17\"" },
        { "corrected by the dialog",
            [&] {
                g_reaction = [&] { Text().set_value("17"); };
                Enter("LOT 18");
            },
            "\"17\"" },
        { "refused by the dialog",
            [&] {
                Enter("LOT");
                g_reaction = [&] { Text().set_value("LOT"); };
                Enter("<bad");
            },
            "\"LOT\"" },
        { "undone",
            [&] {
                Enter("LOT");
                Enter("33");
                user.Undo();
            },
            "\"LOT\"" },
        { "a default, again after an undone text",
            [&] {
                Text().set_value("LOT");
                Enter("33");
                user.Undo();
            },
            "\"LOT\"" },
    };
    for (const auto& [what, act, expected] : rows) {
        user.Open("Quor::Tests::LabelDialog");
        act();
        ASSERT_TRUE(user.Okay()) << what;
        EXPECT_EQ(Replay("Text"), expected) << what;
        g_reaction = nullptr;
        JAM::TakeBackEntries(0);
    }
}

TEST_F(Script, GivesASelectionTheObjectsThatItHoldsInTheEnd)
{
    user.Open("Quor::Tests::LabelDialog");
    Target().insert(line);
    ASSERT_TRUE(Others().user_pick({ .object = line }));
    Others().insert(circle);
    ASSERT_TRUE(user.Okay());
    EXPECT_NE(Replay("SetPick").find(JAM::DescribeObject(line)), std::string::npos);
    const auto& journal = JAM::GetJournal();
    const auto cleared = std::ranges::find(journal, "Clear", &JAM::JournalEntry::operation);
    EXPECT_EQ(std::ranges::count(cleared, journal.end(), "AddPick", &JAM::JournalEntry::operation), 2);

    JAM::TakeBackEntries(0);
    user.Open("Quor::Tests::LabelDialog");
    Target().insert(line);
    ASSERT_TRUE(Target().user_pick({ .object = circle }));
    ASSERT_TRUE(user.Okay());
    EXPECT_EQ(std::ranges::count(journal, "SetPick", &JAM::JournalEntry::operation), 1) << "the user's alone";
}

TEST_F(Script, NamesTheBuilderOfAProperty)
{
    user.Open("Quor::Tests::LabelDialog");
    const std::string builder = JAM::DescribeObject(user.AskDialog()->ask_builder()->GetTag());
    Enter("LOT");
    EXPECT_EQ(JAM::GetJournal().back().GetText(), "LabelBuilder.Text(" + builder + ", \"LOT\")");
}

TEST_F(Script, HasNothingOfABuilderThatABlockHasMadeForItself)
{
    user.Open("Quor::Tests::LabelDialog")->ask_builder()->isPrivate = true;
    Enter("LOT");
    Text().set_value("17");
    ASSERT_TRUE(user.Okay());
    EXPECT_EQ(Replay("Text"), "none");
}

TEST_F(Script, HasNothingOfACancelledDialog)
{
    user.Open("Quor::Tests::LabelDialog");
    Enter("LOT");
    user.Cancel();
    EXPECT_TRUE(JAM::GetJournal().empty());
}

}

}
