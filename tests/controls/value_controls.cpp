/*
 * Checks controls that hold a value from three sides: what the user enters, what code sets, and
 * what reaches the builder, the event list and the journal. ValueControls runs the same tests over
 * a table, where a row tells how to enter a value and how it reads as text. ControlPanels then
 * covers what is special to texts, numbers, choices and lines. Both fixtures reach the panel
 * through a ScriptedUser.
 */
#include <gtest/gtest.h>

#include "host/automation/journal.h"
#include "host/dialog/framework.h"
#include "host/dialog/named_properties.h"
#include "host/dialog/observers.h"
#include "host/dialog/scripted_user.h"
#include "host/system/message_log.h"
#include "tests/controls/control_panel.h"

namespace Quor::Tests {

namespace {

using Property::Value;

constexpr const char* panelClass = "Quor::Tests::ControlPanel";

// The user's way to a new value, and how the journal shows it.
struct ValueControl {
    const char* name;
    std::function<bool(ControlPanel&)> enter;
    // Differs from the entered value, so that a control that ignores code would be noticed: the
    // choice is entered as 2 and set by code to 1.
    Value byCode;
    // The text that JAM::Describe gives for the entered value, quotes and brackets included; it is
    // also searched for in the journal entry.
    const char* entered;
};

template <class Field> bool Type(Field* field, const char* text)
{
    // Typing alone commits nothing; user_enter does, and it is skipped when the keys are refused.
    return field->user_type(text) && field->user_enter();
}

const ValueControl valueControls[] = {
    { "flag", [](ControlPanel& panel) { return panel.m_flag->user_switch(true); }, false, "true" },
    { "choice", [](ControlPanel& panel) { return panel.m_choice->user_choose(2); }, Property::EnumItem { 1 }, "2" },
    { "text", [](ControlPanel& panel) { return Type(panel.m_text.Get(), "new"); }, UString("old"), "\"new\"" },
    { "lines", [](ControlPanel& panel) { return Type(panel.m_lines.Get(), "a\nb"); }, TEXT_lines_s {},
        "[\"a\", \"b\"]" },
    { "count", [](ControlPanel& panel) { return Type(panel.m_count.Get(), "12"); }, 5, "12" },
    { "size", [](ControlPanel& panel) { return Type(panel.m_size.Get(), "2.5"); }, 0.5, "2.5" },
};

class ValueControls : public ::testing::TestWithParam<ValueControl> {
protected:
    ControlPanel& Panel() { return *static_cast<ControlPanel*>(user.AskDialog()); }
    // The control has the prefix m_ and the builder property doesn't: the row "size" means m_size
    // here and "size" in Bound.
    UICOMP& Control() { return user.Control(std::string("m_") + GetParam().name); }
    std::string Shown() { return Text(*Control().ask_property("Value")); }
    std::string Bound() { return Text(Panel().AskBuilder()->GetProperty(GetParam().name)); }

    void SetValue(const Value& value)
    {
        const Value named = value.Named("Value");
        Control().set_property(&named);
    }

    static std::string Text(const Value& value)
    {
        switch (value.GetKind()) {
        case Value::Logical: return JAM::Describe(value.GetLogical());
        case Value::Real: return JAM::Describe(value.GetReal());
        case Value::String: return JAM::Describe(value.GetString());
        case Value::Strings: return JAM::Describe(value.GetStrings());
        default: return JAM::Describe(value.GetInteger());
        }
    }

    ScriptedUser user;
};

TEST_P(ValueControls, TakeBindAndJournalWhatTheUserEnters)
{
    user.Open(panelClass);
    // Counted after opening, so that the one entry expected below comes from the user's step
    // alone.
    const std::size_t entries = JAM::GetJournal().size();
    ASSERT_TRUE(GetParam().enter(Panel()));

    EXPECT_EQ(Shown(), GetParam().entered);
    EXPECT_EQ(Bound(), GetParam().entered);
    EXPECT_EQ(Panel().m_events, std::vector { std::string("m_") + GetParam().name });
    ASSERT_EQ(JAM::GetJournal().size(), entries + 1);
    EXPECT_NE(JAM::GetJournal().back().GetText().find(GetParam().entered), std::string::npos);
}

TEST_P(ValueControls, HandCodesValuesToTheBuilderQuietly)
{
    user.Open(panelClass);
    GetParam().enter(Panel());
    // The user's entry has just recorded an event, which would hide whether setting by code adds
    // one.
    Panel().m_events.clear();
    const std::size_t entries = JAM::GetJournal().size();

    SetValue(GetParam().byCode);
    EXPECT_EQ(Shown(), Text(GetParam().byCode));
    EXPECT_EQ(Bound(), Text(GetParam().byCode));
    EXPECT_TRUE(Panel().m_events.empty());
    EXPECT_EQ(JAM::GetJournal().size(), entries);

    // Now from the builder to the control. refresh_dialog must not pass for a user's change, so
    // the event list stays empty.
    Panel().AskBuilder()->SetProperty(GetParam().name, GetParam().byCode);
    Panel().refresh_dialog();
    EXPECT_EQ(Shown(), Text(GetParam().byCode));
    EXPECT_TRUE(Panel().m_events.empty());
}

TEST_P(ValueControls, RefuseWhatTheUserCannotDo)
{
    user.Open(panelClass);
    const std::string former = Shown();
    const std::function<void(bool)> switches[] = {
        [this](bool on) { Control().set_visibility(on); },
        [this](bool on) { Control().set_sensitivity(on); },
        [this](bool on) { Panel().m_group->set_visibility(on); },
        [this](bool on) { Panel().set_sensitivity(on); },
    };
    // One obstacle at a time: each is lifted before the next, so a refusal has a single cause, be
    // it the control, its group or the whole dialog. The entry after the loop proves that nothing
    // stayed blocked.
    for (const auto& set : switches) {
        set(false);
        EXPECT_FALSE(GetParam().enter(Panel()));
        set(true);
    }
    EXPECT_EQ(Shown(), former);
    EXPECT_EQ(Bound(), former);
    EXPECT_TRUE(Panel().m_events.empty());
    EXPECT_TRUE(GetParam().enter(Panel()));
}

TEST_P(ValueControls, ComeBackWithUndoAndFromTheDialogMemory)
{
    user.Open(panelClass);
    const std::string former = Shown();
    GetParam().enter(Panel());
    user.Undo();
    EXPECT_EQ(Shown(), former);
    EXPECT_EQ(Bound(), former);

    // Undo took the first entry back, so it is made again for the dialog memory to have something
    // to bring back.
    GetParam().enter(Panel());
    user.Okay();
    user.Open(panelClass);
    EXPECT_EQ(Shown(), GetParam().entered);
    EXPECT_EQ(Bound(), GetParam().entered);
}

INSTANTIATE_TEST_SUITE_P(Each, ValueControls, ::testing::ValuesIn(valueControls),
    [](const auto& row) { return std::string(row.param.name); });

class ControlPanels : public ::testing::Test {
protected:
    ControlPanels() { user.Open(panelClass); }

    ControlPanel& Panel() { return *static_cast<ControlPanel*>(user.AskDialog()); }

    ScriptedUser user;
};

// Follows the text while it is typed.
struct TypedTexts : UIFWHelper::IKeystrokeObserver {
    void OnKeystroke(UICOMP* component) override
    {
        auto* field = static_cast<UICOMP_string*>(component);
        // Makes the text typed so far the field's value; without it ask_value would still give the
        // last entered text.
        field->mark_typed();
        texts.push_back(field->ask_value());
    }

    std::vector<UString> texts;
};

TEST_F(ControlPanels, TextsGrowKeyByKeyUntilTheyAreEntered)
{
    UICOMP_string* text = Panel().m_text;
    text->set_value("old");
    text->user_type("ab");
    EXPECT_EQ(text->ask_value(), "old");
    EXPECT_EQ(UIFW_ask_uifw()->FindInKeyboardFocus(nullptr), text);

    TypedTexts observer;
    text->SetKeystrokeObserver(&observer);
    // The field already holds the typed "ab", and \b is the backspace key, so the observer sees
    // one text for each of the three keys.
    text->user_type("c\b\u00e9");
    EXPECT_EQ(observer.texts, (std::vector<UString> { "abc", "ab", "ab\u00e9" }));
    EXPECT_TRUE(Panel().m_events.empty());

    text->user_replace("pasted");
    EXPECT_EQ(observer.texts.size(), 4u) << "at once";
    text->user_type("ab\u00e9");

    // The observer is a local that the field outlives, so it is detached before the test ends.
    // Keys typed from here on change ask_value only once they are entered.
    text->SetKeystrokeObserver(nullptr);
    ASSERT_TRUE(text->user_enter());
    text->user_type("x");
    EXPECT_EQ(text->ask_value(), "ab\u00e9") << "the first key replaces the entered text";
    text->set_value("by code");
    text->user_enter();
    EXPECT_EQ(text->ask_value(), "by code") << "code ended the typing";
}

TEST_F(ControlPanels, NumbersKeepTheirValueWhenAnEntryIsRefused)
{
    Panel().m_size->set_lower_limit(0);
    // 0 itself is now out of range, while the 0.001 at the end is within it.
    Panel().m_size->set_min_inclusive(false);
    Panel().m_size->set_value(-3);
    // The panel itself turns down 7, which lies within the limits; that refusal shows no message,
    // unlike the others.
    Panel().m_refusedNumber = 7;
    const struct {
        UICOMP_value* field;
        const char* text;
        std::size_t messages;
    } refused[] = {
        { Panel().m_size, "0", 1 },
        { Panel().m_size, "-1", 1 },
        { Panel().m_size, "1,5", 1 },
        { Panel().m_size, "\b", 1 },
        { Panel().m_size, "nan", 1 },
        { Panel().m_size, "7", 0 },
        { Panel().m_count, "2.5", 1 },
        { Panel().m_count, "9999999999", 1 },
    };
    for (const auto& row : refused) {
        const double former = row.field->UICOMP_value::ask_value();
        const std::size_t messages = MessageLog::Get().AskShown().size();
        row.field->user_type(row.text);
        EXPECT_FALSE(row.field->user_enter()) << row.text;
        EXPECT_EQ(row.field->UICOMP_value::ask_value(), former) << row.text;
        EXPECT_EQ(MessageLog::Get().AskShown().size() - messages, row.messages) << row.text;
    }
    EXPECT_TRUE(Panel().m_events.empty());
    EXPECT_TRUE(Type(Panel().m_size.Get(), "0.001"));
}

TEST_F(ControlPanels, ChoicesOfferOnlyShownAndSensitiveItems)
{
    UICOMP_enum* choice = Panel().m_choice;
    choice->set_enum_visibility(1, false);
    choice->set_enum_sensitivity(2, false);
    // With three items, -1 and 3 are out of range, 1 is hidden and 2 is insensitive.
    for (int index : { -1, 1, 2, 3 })
        EXPECT_FALSE(choice->user_choose(index)) << index;

    // Code may choose the hidden item that the user was just refused.
    choice->set_value(1);
    EXPECT_EQ(choice->ask_current_item_title(), "Centre");
    choice->set_titles({ "A", "B", "C" });
    EXPECT_FALSE(choice->ask_enum_visibility(1)) << "a list of the same length keeps the states";
    // A list of another length brings the items back to shown.
    choice->set_titles({ "A", "B" });
    EXPECT_TRUE(choice->ask_enum_visibility(1));
    choice->set_value(-1);
    EXPECT_EQ(choice->ask_current_item_title(), "");
    UI::FW::SetEnumProperty(choice, { "On", "Off" }, 1);
    EXPECT_EQ(choice->ask_current_item_title(), "Off");
}

TEST_F(ControlPanels, LinesAreEditedAtTheirCursor)
{
    struct Counter : IGenericObserver {
        void Notify() override { count++; }
        int count = 0;
    } observer;
    UICOMP_multiline_string* lines = Panel().m_lines;
    lines->SetValue({ "first", "sec" });
    lines->SetCursorObserver(&observer);
    // A line break counts as one character: 5 + 1 + 3 = 9, so 99 is brought back to the end.
    lines->SetCursorPosition(99);
    EXPECT_EQ(lines->GetCursorPosition(), 9);
    EXPECT_EQ(observer.count, 1);

    lines->user_type("ond");
    // Selects "first" and its line break, so the cut leaves "second" as the only line.
    lines->SetSelection(0, 6);
    lines->Cut();
    EXPECT_EQ(lines->GetUncommittedValue(), (TEXT_lines_s { "second" }));
    // Nothing is selected now, so this changes neither the text nor what the first cut put aside
    // for Paste.
    lines->Cut();
    lines->InsertAtCursor({ "x", "" });
    EXPECT_EQ(lines->GetCursorPosition(), 2);
    // "x", a break and "second" make 8 characters, so this is the end, where Paste adds "first"
    // and its break.
    lines->SetCursorPosition(8);
    lines->Paste();
    EXPECT_EQ(lines->GetUncommittedValue(), (TEXT_lines_s { "x", "secondfirst", "" }));
    // The builder follows these edits without a call of user_enter.
    EXPECT_EQ(Panel().AskBuilder()->GetLines(), lines->GetUncommittedValue());
    lines->SetCursorObserver(nullptr);
}

}

}
