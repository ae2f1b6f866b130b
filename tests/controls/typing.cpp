/*
 * Tests what happens to text and numbers between the first key and the end of an entry. With
 * KeyCommitter the builder changes while the user types; enter or leaving the field then makes the
 * entry final, as one step of undo with one journal entry, and a failed entry puts the old value
 * back. The later tests cover the length limit, validators, offered texts and what the next dialog
 * remembers.
 */
#include <gtest/gtest.h>

#include "host/automation/journal.h"
#include "host/dialog/named_properties.h"
#include "host/dialog/observers.h"
#include "host/dialog/scripted_user.h"
#include "host/part/part_context.h"
#include "host/part/parts.h"
#include "host/system/errors.h"
#include "host/system/message_log.h"
#include "tests/controls/control_panel.h"

namespace Quor::Tests {

namespace {

// Commits each key, as dialogs do whose preview follows the typing.
class KeyCommitter : public UIFWHelper::IKeystrokeObserver {
    void OnKeystroke(UICOMP* field) override
    {
        if (auto* number = OM::Cast<UICOMP_value>(field))
            number->set_value(number->ask_uncommitted_value());
        else if (auto* text = OM::Cast<UICOMP_string>(field))
            text->set_value(text->GetUncommittedValue());
        else if (auto* lines = OM::Cast<UICOMP_multiline_string>(field))
            lines->SetValue(lines->GetUncommittedValue());
        // Refreshes right after the commit, when a field could overwrite the half-typed text with
        // the committed value.
        field->refresh_dialog();
    }
};

class Typing : public ::testing::Test {
protected:
    ControlPanel& Open() { return *static_cast<ControlPanel*>(user.Open("Quor::Tests::ControlPanel")); }

    ScriptedUser user;
};

TEST_F(Typing, GoesOnWhenEachKeyIsCommitted)
{
    // Half-typed texts must survive the commits: 1. must not turn into 1, or 1.05 would end as
    // 105. The \b is a backspace that takes the point away, so -12 and 0 give -120.
    const struct {
        const char *field, *property, *keys, *value;
    } cases[] = {
        { "m_size", "Size", "1.05", "1.05" },
        { "m_size", "Size", "-0.5e1", "-5" },
        { "m_count", "Count", "-12.\b0", "-120" },
        { "m_text", "Text", "M8", "\"M8\"" },
        { "m_lines", "Lines", "a\nb", "[\"a\", \"b\"]" },
    };
    KeyCommitter committer;
    for (const auto& row : cases) {
        SCOPED_TRACE(row.keys);
        const BuilderProperty property = Open().AskBuilder()->FindProperty(row.property);
        auto& field = user.Control<UICOMP_typed_field>(row.field);
        field.SetKeystrokeObserver(&committer);
        const std::size_t entries = JAM::GetJournal().size();

        ASSERT_TRUE(field.user_type(row.keys));
        EXPECT_EQ(property.Describe(), row.value);
        ASSERT_TRUE(field.user_enter());
        // Keys change the builder without a journal entry; enter adds the only one.
        ASSERT_EQ(JAM::GetJournal().size(), entries + 1);
        EXPECT_EQ(JAM::GetJournal().back().arguments.back(), row.value);
    }
}

TEST_F(Typing, KeepsNumbersOutOfRangeFromTheBuilder)
{
    ControlPanel& panel = Open();
    KeyCommitter committer;
    panel.m_size->SetKeystrokeObserver(&committer);
    UI::FW::SetDoubleProperty(panel.m_size, "MaximumValue", 90);

    // The keys give 9, 90 and 900 in turn. 90 is just allowed and stays in the builder when 900 is
    // refused.
    panel.m_size->user_type("900");
    EXPECT_EQ(panel.AskBuilder()->GetSize(), 90);
    EXPECT_FALSE(panel.m_size->user_enter());
    EXPECT_EQ(MessageLog::Get().AskShown().back().text, "The value must be at most 90.");

    UI::FW::SetDoubleProperty(panel.m_size, "Value", 91);  // As when it was remembered under other limits
    EXPECT_EQ(panel.AskBuilder()->GetSize(), 0);
}

TEST_F(Typing, IsOneStepOfUndoWithItsEntryAndNoneWhenNothingChanges)
{
    ControlPanel& panel = Open();
    KeyCommitter committer;
    UICOMP_double& size = *panel.m_size;
    size.SetKeystrokeObserver(&committer);
    ASSERT_TRUE(size.user_type("12"));
    ASSERT_TRUE(size.user_type(".5"));
    ASSERT_TRUE(size.user_enter());
    // After enter the text is selected, so 30 replaces 12.5; going on to m_text completes it
    // without enter.
    ASSERT_TRUE(size.user_type("30"));
    ASSERT_TRUE(panel.m_text->user_type("LEFT WITHOUT ENTER"));
    EXPECT_EQ(panel.AskBuilder()->GetSize(), 30);
    // The first undo drops the unfinished text, the second takes the size back from 30 to 12.5.
    user.Undo();
    EXPECT_EQ(panel.m_text->GetUncommittedValue(), "");
    user.Undo();

    ASSERT_TRUE(size.user_type("1.2.3"));
    EXPECT_FALSE(size.user_enter());
    EXPECT_EQ(panel.AskBuilder()->GetSize(), 12.5) << "refused";
    // 12.50 is the same number as before, so this adds no step and the next undo takes back the
    // first entry, from 12.5 to 0.
    ASSERT_TRUE(size.user_type("12.50"));
    ASSERT_TRUE(size.user_enter());
    EXPECT_EQ(size.ask_value(), 12.5) << "as before";
    user.Undo();
    EXPECT_EQ(panel.AskBuilder()->GetSize(), 0);
    ASSERT_TRUE(size.user_type("45"));
    ASSERT_TRUE(size.user_enter());
    EXPECT_EQ(panel.AskBuilder()->GetSize(), 45) << "what an undo brings back is selected again";
}

TEST_F(Typing, IsTakenBackWhenItsEntryFails)
{
    static constexpr int partIsLocked = Error::Code<990001, "The part is locked.">;
    struct : UI::FW::IValidator {
        bool Validate(UICOMP*) override { ERROR_raise(partIsLocked); }
    } failing;
    ControlPanel& panel = Open();
    KeyCommitter committer;
    UICOMP_double& size = *panel.m_size;
    size.SetKeystrokeObserver(&committer);
    ASSERT_TRUE(size.user_type("12") && size.user_enter());

    // In both rounds 3 and 0 replace 12, and the builder already holds 30 when the validator
    // fails. It must go back to 12, whether the entry ends with enter or by going to m_flag, whose
    // switch is refused as well.
    for (const bool leavesField : { false, true }) {
        size.SetValidator(&failing);
        ASSERT_TRUE(size.user_type("3"));
        ASSERT_TRUE(size.user_type("0"));
        EXPECT_EQ(panel.AskBuilder()->GetSize(), 30);
        EXPECT_FALSE(leavesField ? panel.m_flag->user_switch(true) : size.user_enter());
        EXPECT_EQ(panel.AskBuilder()->GetSize(), 12);
        EXPECT_EQ(size.ask_uncommitted_value(), 12);
        size.SetValidator(nullptr);
    }
}

TEST_F(Typing, EndsAtTheLengthLimit)
{
    UICOMP_string& text = *Open().m_text;
    text.set_max_text_length(3);
    // This call does not widen the limit: it stays at 3, so D is refused and ABC is kept.
    text.set_max_text_length(65535);

    EXPECT_FALSE(text.user_type("ABCD"));
    text.user_enter();
    EXPECT_EQ(text.ask_value(), "ABC");

    text.SetEditable(false);
    EXPECT_FALSE(text.user_type("A"));
}

TEST_F(Typing, StaysOnOneLine)
{
    UICOMP_string& text = *Open().m_text;
    text.user_type("LOT\n17");
    text.user_enter();
    EXPECT_EQ(text.ask_value(), "LOT 17");
}

TEST_F(Typing, IsJudgedByTheValidatorLikeAnOfferedText)
{
    struct : UI::FW::IValidator {
        bool Validate(UICOMP* field) override { return OM::Cast<UICOMP_string>(field)->GetUncommittedValue() != "bad"; }
    } validator;
    ControlPanel& panel = Open();
    UICOMP_string& text = *panel.m_text;
    text.SetValidator(&validator);
    text.set_options({ "bad", "'good" });

    // The option 'good gives the text good, without its leading quote.
    ASSERT_TRUE(text.user_pick_option(1));
    EXPECT_FALSE(text.user_pick_option(0));
    text.user_type("bad");
    EXPECT_FALSE(text.user_enter());
    EXPECT_EQ(panel.AskBuilder()->GetText(), "good");

    // A typed text that is no option leaves the current option at 1.
    text.user_type("other");
    EXPECT_TRUE(text.user_enter());
    EXPECT_EQ(text.ask_current_option(), 1);
}

TEST_F(Typing, IsNotRememberedWithoutReadWrite)
{
    ControlPanel& panel = Open();
    // The two fields differ in type, so the list needs their common base named.
    for (UICOMP_value* field : std::initializer_list<UICOMP_value*> { panel.m_count, panel.m_size }) {
        field->SetReadWrite(false);
        ASSERT_TRUE(field->user_type("7"));
        ASSERT_TRUE(field->user_enter());
    }
    // RetainValue wins over the missing read-write, so the next dialog has 7 for the size but 0
    // for the count.
    UI::FW::SetLogicalProperty(panel.m_size, "RetainValue", true);
    user.Okay();

    const ControlPanel& next = Open();
    EXPECT_EQ(next.m_count->ask_value(), 0);
    EXPECT_EQ(next.m_size->ask_value(), 7);
}

TEST_F(Typing, IsRememberedForPartsInTheSameUnitsWhenItMayBeALength)
{
    const Tag metric = Headless::CreatePart("metric"), imperial = Headless::CreatePart("imperial", PART_inches);
    // Rows are played in turn: the size is remembered separately for each unit, so metric gets
    // back 12.5 after the imperial 0.5. The text has no unit and is carried over between the
    // parts, so only the first row finds it empty.
    const struct {
        Tag part;
        double remembered;
        const char* entered;
    } rows[] { { metric, 0, "12.5" }, { imperial, 0, "0.5" }, { metric, 12.5, "25" }, { imperial, 0.5, "1" } };
    for (const auto& [part, remembered, entered] : rows) {
        PART_set_displayed_part(part);
        const ControlPanel& panel = Open();
        EXPECT_EQ(panel.m_size->ask_value(), remembered);
        EXPECT_EQ(panel.m_text->ask_value(), part == metric && !remembered ? "" : "LOT 17");
        ASSERT_TRUE(panel.m_size->user_type(entered));
        ASSERT_TRUE(panel.m_text->user_type("LOT 17"));
        user.Okay();
    }
}

}

}
