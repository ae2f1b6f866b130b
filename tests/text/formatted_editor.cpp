/*
 * Exercises the editor that shows a note's text formatted, by typing, pressing accelerators and
 * opening menus in it. What it does is checked at three levels: the marked text from Read, the
 * markup handed to the builder, and the HTML on display. The fixture turns the editor on and
 * creates a part and a view before a test opens its dialog.
 */
#include "host/blocks/text/text_reference_dialogs.h"
#include "host/part/expressions.h"
#include "host/part/part_context.h"
#include "host/system/settings.h"
#include "tests/text/note_user.h"

namespace Quor::AnnotUI {

namespace {

using Tests::inBlock;
using Tests::NoteUser;

const std::string editor = inBlock + "m_wysiwygText";

class FormattedEditor : public testing::Test {
protected:
    // The toggle has to be on before a dialog opens, since a dialog opened after it is switched
    // off has no such editor.
    FormattedEditor()
    {
        System::Settings::Set(System::SettingKind::Toggle, "MBD_EnableWYSIWYGTextEntry", true);
        Headless::CreatePart("bracket");
        Headless::CreateView();
    }
};

TEST_F(FormattedEditor, ServesOnlyTheTextOfDraftingNotes)
{
    // The toggle alone is not enough: the dialog of the plain text editor goes without it even
    // when the toggle is on.
    EXPECT_FALSE(NoteUser("Quor::AnnotUI::UICompTextEditor").Block().IsWYSIWYGTextEditorAvailable());
    const NoteUser writer;
    EXPECT_TRUE(writer.Block().IsWYSIWYGTextEditorAvailable());
    EXPECT_FALSE(writer.Find(Tests::noteText));
    EXPECT_EQ(writer.AskCategories(), "Drafting, Relationships");
    System::Settings::Set(System::SettingKind::Toggle, "MBD_EnableWYSIWYGTextEntry", false);
    EXPECT_FALSE(NoteUser().Block().IsWYSIWYGTextEditorAvailable());
}

struct NoteWriter : NoteUser {
    UICompWYSIWYGTextEditor& Editor() const { return Control<UICompWYSIWYGTextEditor>(editor); }
};

TEST_F(FormattedEditor, TakesKeysAsPlainTextAndShowsTheFormatting)
{
    NoteWriter user;
    user.Start("A|");
    // Typed keys are never markup: the bracket and the dollar sign are stored escaped, as "$<5$$".
    // A backspace removes an escaped character whole, so three of them undo the three keys.
    user.Type(editor, "<5$");
    EXPECT_EQ(user.AskBuilderText(), TEXT_lines_s { "A$<5$$" });
    user.Type(editor, "\b\b\b");
    EXPECT_EQ(user.Read(), "A|");

    user.Start("A[B&]\nC<#D>");
    EXPECT_TRUE(user.Editor().UserPressAccelerator("b", Tests::control));
    EXPECT_EQ(user.Read(), "A<D1>[B&]<D>\nC<#D>");
    // A line becomes a paragraph, bold becomes a span, and a symbol becomes an empty span that
    // keeps its token in data-text.
    EXPECT_EQ(user.Editor().GetHtml(),
        "<p style=\"font-family:Standard\">A<span style=\"font-weight:bold\">B&amp;</span></p>"
        "<p style=\"font-family:Standard\">C<span class=\"\" data-name=\"\" "
        "data-text=\"&lt;#D&gt;\"></span></p>");
    EXPECT_TRUE(user.Control<UICOMP_toggle>("m_text/m_bold").ask_value());
    EXPECT_EQ(user.Block().GetJsonFromApplicationText({ "A\"\\", "\t" }), R"(["A\"\\","\u0009"])");
}

TEST_F(FormattedEditor, ABackspaceTakesAFormattingAtBothItsEnds)
{
    for (const char* format : { "m_subscript", "m_underline", "m_bold", "m_italic" }) {
        NoteWriter user;
        user.Start("A|B");
        user.Switch(std::string("m_text/") + format, true);
        user.Type(editor, "C");
        const std::string formatted = user.Read();
        // Switching off leaves the cursor behind the closing token. The first backspace only takes
        // it back inside, which restores the earlier text; the next two remove the C and then the
        // emptied pair.
        user.Switch(std::string("m_text/") + format, false);
        user.Type(editor, "\b");
        EXPECT_EQ(user.Read(), formatted) << format;
        user.Type(editor, "\b\b");
        EXPECT_EQ(user.Read(), "A|B") << format;
    }
    NoteWriter user;
    // In a loaded text, a backspace right behind a closing token removes that pair but keeps its
    // B. The second pair stays untouched.
    user.Start("A<L>B<L>|C<L>D<L>");
    user.Type(editor, "\b");
    EXPECT_EQ(user.Read(), "AB|C<L>D<L>");
}

TEST_F(FormattedEditor, TextWithoutFormattingHasTheLetteringOfItsNote)
{
    NoteWriter user;
    user.Block().SetTextFormatOptions({ .style = 1 });
    // D3 switches bold off for B despite the bold lettering. Position 1 lies behind the A and
    // outside the tokens, so the lettering shows there.
    user.Start("A<D3>B|<D>");
    EXPECT_FALSE(user.Control<UICOMP_toggle>("m_text/m_bold").ask_value());
    user.Block().SetCursorLocation(1);
    EXPECT_TRUE(user.Control<UICOMP_toggle>("m_text/m_bold").ask_value());
}

TEST_F(FormattedEditor, ReferencesHaveAMenuAndATooltip)
{
    EXP_expression::Create(CONTEXT_ask_work_part(), "width", 12.5);
    NoteWriter user;
    user.Start("A<X@width@%.2f mm>|");
    // Position 0 is the plain A, which has no menu; position 1 is on the reference.
    EXPECT_TRUE(user.Editor().UserOpenMenu(0).actions.empty());
    EXPECT_NE(user.Editor().GetHtml().find(">12.50</span>", 0), UString::npos) << user.Editor().GetHtml();
    const WYSIWYGBalloonToolTip tooltip = user.Editor().UserHover(1);
    EXPECT_EQ(tooltip.title, "Expression");
    EXPECT_EQ(tooltip.text, "width = 12.5");

    WYSIWYGContextMenu menu = user.Editor().UserOpenMenu(1);
    ASSERT_EQ(menu.subMenus.size(), 1u);
    ASSERT_EQ(menu.subMenus[0].actions.size(), 7u);
    // The fourth action sets three decimals and keeps the unit behind the number.
    menu.subMenus[0].actions[3].execute();
    EXPECT_EQ(user.AskBuilderText(), TEXT_lines_s { "A<X@width@%.3f mm>" });

    menu = user.Editor().UserOpenMenu(1);
    // With no answer queued the dialog changes nothing. A queued answer must be there before
    // execute, and replaces both name and format.
    menu.actions.at(0).execute();
    EXPECT_EQ(user.AskBuilderText(), TEXT_lines_s { "A<X@width@%.3f mm>" });
    MessageLog::Get().Queue(ExpressionAnswer { "height", "" });
    menu.actions.at(0).execute();
    EXPECT_EQ(user.AskBuilderText(), TEXT_lines_s { "A<X@height@>" });

    user.Start("<W@12@MASS><W$=@MASS>|");
    // The first reference is 11 characters long, so 12 falls in the second, and still does once
    // SIZE has replaced the equally long MASS. Each reference keeps its own kind of owner.
    for (const int position : { 0, 12 }) {
        MessageLog::Get().Queue(AttributeAnswer { "SIZE", 12 });
        user.Editor().UserOpenMenu(position).actions.at(0).execute();
    }
    EXPECT_EQ(user.AskBuilderText(), TEXT_lines_s { "<W@12@SIZE><W$=@SIZE>" });

    // This menu belongs to a text that is then replaced, so its action must leave the new text
    // alone.
    menu = user.Editor().UserOpenMenu(12);
    user.Start("A|");
    MessageLog::Get().Queue(AttributeAnswer { "MASS" });
    menu.actions.at(0).execute();
    EXPECT_EQ(user.Read(), "A|");
}

}

}
