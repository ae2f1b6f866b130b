/*
 * Works the formatting, clipboard and symbol controls around a text block and compares the text
 * they leave behind. A test hands Start a text with its cursor or selection marked in it, operates
 * a control by name, and compares what Read returns in the same notation, so one string checks
 * both the content and the cursor. NoteWriter adapts this to the plain text editor and condenses
 * the toggles into a short string. Lettering, settings and fonts have to be in place before the
 * text that depends on them is loaded.
 */
#include "annotation/text/AnnotUI_UICompTextWithEditControls.h"
#include "host/annotation/core/annotation_report.h"
#include "host/part/fonts.h"
#include "host/part/part_context.h"
#include "host/system/settings.h"
#include "tests/text/note_user.h"

namespace Quor::AnnotUI {

namespace {

using Tests::location;
using Tests::noteText;
using Tests::TakeMessages;
using UI::Comp::TextFontPicker;

// Works in the text editor, which has little else than the block.
struct NoteWriter : Tests::NoteUser {
    NoteWriter() : NoteUser("Quor::AnnotUI::UICompTextEditor") {}

    void SetLettering(bool isBold) const
    {
        // Only boldness varies here. Text without formatting tokens falls back on this lettering,
        // so tests call it before Start.
        Control<UICompTextWithEditControls>("m_text").SetLettering(1, isBold, false);
    }

    // The formatting that the controls show, as the letters of its tokens.
    std::string ReadFormatting() const
    {
        std::string shown;
        // The order of the pairs fixes the order of the letters: underline, overline and
        // superscript together read "UAH". The first pair is spelled out because the element type
        // of the list is deduced from it.
        for (const auto& [toggle, letter] : { std::pair { "m_bold", 'D' }, { "m_italic", 'I' }, { "m_underline", 'U' },
                 { "m_overline", 'A' }, { "m_superscript", 'H' }, { "m_subscript", 'L' } })
            if (Control<UICOMP_toggle>(std::string("m_text/") + toggle).ask_value())
                shown += letter;
        return shown;
    }
};

TEST(EditControls, FormatTheSelectedTextWhichStaysSelected)
{
    struct Row {
        const char* toggle;
        bool on;
        int thickness;
        const char* expected;
    };
    // Bold keeps its state in the digit: on at thickness 0 gives D1, on at thickness 1 gives D2,
    // and off gives D3 instead of dropping the token. Italic likewise writes an explicit angle of
    // 0 when switched off, and closes with I0. The other formats use the same token to open and to
    // close.
    const Row rows[] = {
        { "m_text/m_bold", true, 0, "A<D1>[BC]<D>" },
        { "m_text/m_bold", true, 1, "A<D2>[BC]<D>" },
        { "m_text/m_bold", false, 1, "A<D3>[BC]<D>" },
        { "m_text/m_italic", true, 0, "A<I15.000000>[BC]<I0>" },
        { "m_text/m_italic", false, 0, "A<I0.000000>[BC]<I0>" },
        { "m_text/m_underline", true, 0, "A<U>[BC]<U>" },
        { "m_text/m_overline", true, 0, "A<A>[BC]<A>" },
        { "m_text/m_superscript", true, 0, "A<H>[BC]<H>" },
        { "m_text/m_subscript", true, 0, "A<L>[BC]<L>" },
    };
    NoteWriter user;
    // Has to precede the rows, since the italic token carries this angle.
    user.Control<UICOMP_double>("m_slantAngle").set_value(15);
    for (const Row& row : rows) {
        user.Choose("m_boldThickness", row.thickness);
        user.Start("A[BC]");
        // Puts the toggle in the opposite state first, so that Switch makes a real change. It
        // follows Start because loading a text sets the toggles from the formatting at its cursor.
        user.Control<UICOMP_toggle>(row.toggle).set_value(!row.on);
        user.Switch(row.toggle, row.on);
        EXPECT_EQ(user.Read(), row.expected) << row.toggle;
    }

    // The selection outlives each change, so size and font both land on BC without selecting
    // again. The later font pair nests inside the size pair.
    user.Start("A[BC]");
    user.Choose("m_text/m_scaleFactor", "1.5");
    EXPECT_EQ(user.Read(), "A<C1.500>[BC]<C>");
    EXPECT_TRUE(user.Control<TextFontPicker>("m_text/m_font").UserPickFont("Arial Sans"));
    EXPECT_EQ(user.Read(), "A<C1.500><F2>[BC]<F><C>");
    EXPECT_EQ(TakeMessages(), std::vector<UString>());
}

TEST(EditControls, ShowTheFormattingAtTheCursor)
{
    struct Row {
        const char* text;
        const char* formatting;
        const char* size = "1";
        const char* font = "Standard";
    };
    // Bold counts as on for D2 but not for D3, and a slant of 0 is not italic. Formatting carries
    // over a line end, and ends at its closing token. A size factor is shown as an item of the
    // menu, so 1.9 reads "2" and 1.25 reads "1". A font number too large for a 32-bit integer
    // falls back to the standard font.
    const Row rows[] = {
        { "A<D2>B|C<D>", "D" },
        { "A<D2>B<I15>C|<I0><D>", "DI" },
        { "A<D2>B<D>C|", "" },
        { "<D3>A|<D>", "" },
        { "<I0.000000>A|<I0>", "" },
        { "<U><A>A<H>\nB|<H><A><U>", "UAH" },
        { "<L>A|<L>", "L" },
        { "<C1.9>A|<C>", "", "2" },
        { "<C1.25>A|<C>", "", "1" },
        { "<C0>A|<C>", "", "1" },
        { "<F2>A|<F>", "", "1", "Arial Sans" },
        { "<F99999999999>A|<F>", "" },
    };
    NoteWriter user;
    // With bold lettering the rows that expect an empty string would show "D", as the last case of
    // this test does.
    user.SetLettering(false);
    for (const Row& row : rows) {
        user.Start(row.text);
        EXPECT_EQ(user.ReadFormatting(), row.formatting) << row.text;
        EXPECT_EQ(user.Control<UICOMP_enum>("m_text/m_scaleFactor").ask_current_item_title(), row.size) << row.text;
        EXPECT_EQ(user.Control<TextFontPicker>("m_text/m_font").GetFont(), row.font) << row.text;
    }

    user.SetLettering(true);
    user.Start("A|");
    EXPECT_EQ(user.ReadFormatting(), "D");
}

TEST(EditControls, OfferOnlyTheStylesOfTheFont)
{
    enum { bold = 1, italic = 2 };
    struct Row {
        std::vector<int> styles;
        const char* text;
        bool isBoldOffered, isItalicOffered;
    };
    // These fonts have no style that is bold and italic at once. With both single styles, bold
    // text at the cursor therefore rules out italic and the reverse, but where both are already
    // on, both stay enabled so that they can be switched off. A slant that the font has no style
    // for doesn't block bold.
    const Row rows[] = {
        { { bold, italic }, "%sA|", true, true },
        { { bold, italic }, "%s<D1>A|", true, false },
        { { bold, italic }, "%s<I15>A|", false, true },
        { { bold, italic }, "%s<D1><I15>A|", true, true },
        { { bold }, "%sA|", true, false },
        { { bold }, "%s<I15>A|", true, false },
        { {}, "%sA|", false, false },
    };
    NoteWriter user;
    for (const Row& row : rows) {
        const int font = Headless::AddStandardFont(CONTEXT_ask_work_part(), "Narrow", row.styles);
        // The font number is known only at run time, so the first two characters of the row, the
        // "%s", are replaced by the font token. A row's text must therefore begin with them. The
        // font is left unclosed and so still holds at the cursor.
        const std::string text = std::string(row.text).replace(0, 2, STR_format("<F%d>", font));
        user.Start(text.c_str());
        EXPECT_EQ(user.Control("m_text/m_bold").ask_sensitivity(), row.isBoldOffered) << text;
        EXPECT_EQ(user.Control("m_text/m_italic").ask_sensitivity(), row.isItalicOffered) << text;
    }
}

TEST(EditControls, DeletingAnAttributeTakesOneWholePair)
{
    // The pair goes, and the text from where it opened up to the cursor becomes the selection. In
    // the fifth row D2 and the first closing D disappear, which leaves D1 with the last D, and
    // "bc" is selected. An opening token without its partner goes alone. Symbols and escaped
    // brackets are no formatting, so that row stays as it is.
    const std::pair<const char*, const char*> rows[] = {
        { "ab<U>cd|<U>ef", "ab[cd]ef" },
        { "ab<U>cd<U>|ef", "ab[cd]ef" },
        { "<I15.000000>x|<I0>", "[x]" },
        { "<I15>x|<I>y<I20>z<I>", "[x]y<I20>z<I>" },
        { "<D1>a<D2>b<D>c|<D>", "<D1>a[bc]<D>" },
        { "<U>a\nb|<U>", "[a\nb]" },
        { "<#C>a$<U$>|", "<#C>a$<U$>|" },
        { "<D1>a|", "[a]" },
    };
    NoteWriter user;
    for (const auto& [text, expected] : rows) {
        user.Start(text);
        user.Press("m_text/m_deleteTextAttribute");
        EXPECT_EQ(user.Read(), expected) << text;
    }
}

TEST(EditControls, TheNextSymbolIsSelectedOverLineEndsAndFromTheStartAgain)
{
    NoteWriter user;
    user.Start("|A<#C>\n<D1>B<D>$<O$>\n<O>");
    // Each press starts from the selection that the last one left. The search passes over
    // formatting and the escaped brackets on the second line, reaches the symbol on the third, and
    // then wraps round to the first.
    for (const char* expected :
        { "A[<#C>]\n<D1>B<D>$<O$>\n<O>", "A<#C>\n<D1>B<D>$<O$>\n[<O>]", "A[<#C>]\n<D1>B<D>$<O$>\n<O>" }) {
        user.Press("m_text/m_selectNextSymbol");
        EXPECT_EQ(user.Read(), expected);
    }
    // Without any symbol the cursor stays where it was.
    user.Start("A|B");
    user.Press("m_text/m_selectNextSymbol");
    EXPECT_EQ(user.Read(), "A|B");
}

TEST(EditControls, CutPasteAndClear)
{
    NoteWriter user;
    user.Start("A[BC]D");
    user.Press("m_text/m_copy");
    EXPECT_EQ(user.Read(), "A[BC]D");
    user.Press("m_text/m_cut");
    EXPECT_EQ(user.Read(), "A|D");
    // Pasting leaves the cursor behind the inserted text, so the second paste continues after the
    // first: "ABC|D", then "ABCBC|D".
    user.Press("m_text/m_paste");
    user.Press("m_text/m_paste");
    EXPECT_EQ(user.Read(), "ABCBC|D");
    user.Press("m_text/m_clear");
    EXPECT_EQ(user.Read(), "|");
    EXPECT_EQ(Tests::LastMessage(), "No text in editor");
}

TEST(ShortcutPalette, SymbolsStandInTheirFont)
{
    NoteWriter user;
    user.SetLettering(false);
    auto& palette = user.Control<UICompShortcutSymbolPalette>("m_text/m_shortcutPalette");
    // Looked up in the work part, because the number goes into the expected token.
    const int drawing = KZFONT_ask_font_number(KZFONT_ask_fte_tag_of_part(CONTEXT_ask_work_part()), "Drawing");
    // A bracket picked as a character is escaped, while a bitmap symbol goes in as a raw token.
    // Font tokens are added only when the symbol's font differs from the one at the cursor. The
    // cursor then stays inside the pair.
    const std::pair<UICompShortcutSymbolPalette::Symbol, std::string> rows[] = {
        { { .character = "<", .fontFace = "Drawing" }, STR_format("A<F%d>$<|<F>", drawing) },
        { { .character = "<", .fontFace = "Standard" }, "A$<|" },
        { { .character = "<" }, "A$<|" },
        { { .bitmap = "<#C>" }, "A<#C>|" },
    };
    EXPECT_EQ(palette.GetDisplayFont(), "Arial");
    for (const auto& [symbol, expected] : rows) {
        user.Start("A|");
        EXPECT_TRUE(palette.UserPickSymbol(symbol));
        EXPECT_EQ(user.Read(), expected);
    }
}

TEST(ShortcutPalette, MoreSymbolsCloseOnceTheUserWorksElsewhere)
{
    NoteWriter user;
    auto& palette = user.Control<UICompShortcutSymbolPalette>("m_text/m_shortcutPalette");
    EXPECT_TRUE(palette.UserOpenMoreSymbols());
    // Typing in the text counts as working with the palette and leaves the list open; choosing in
    // another control closes it.
    user.Type("A");
    EXPECT_TRUE(palette.GetMoreSymbols());
    user.Choose("m_boldThickness", 1);
    EXPECT_FALSE(palette.GetMoreSymbols());
}

TEST(EditControls, StartAsTheSiteHasSetThemUp)
{
    using System::SettingKind;
    // Settings come before the user, whose block reads them as it is set up. Of these sizes "x" is
    // dropped, "2.50" is shown as "2.5", and 1 is added in its sorted place although the list
    // lacks it.
    System::Settings::Set(
        SettingKind::CustomerDefault, "Drafting_AEcharSizeMenu", std::vector<std::string> { "0.5", "x", "2.50" });
    System::Settings::Set(SettingKind::CustomerDefault, "Drafting_AErows", 3);
    NoteWriter user;
    auto& sizes = user.Control<UICOMP_enum>("m_text/m_scaleFactor");
    std::vector<UString> titles;
    for (int i = 0; i < sizes.ask_num_items(); i++)
        titles.push_back(sizes.ask_item_title(i));
    EXPECT_EQ(titles, (std::vector<UString> { "0.5", "1", "2.5" }));
    EXPECT_EQ(user.Block().ask_property("NumberOfVisibleLines")->GetInteger(), 6);
    EXPECT_EQ(sizes.ask_value(), 1);
}

TEST(EditControls, ANewTextStartsSelectedAndAnEditedOneWithTheCursorAtItsEnd)
{
    Tests::NoteUser user;
    // Places a note with the given text, then opens a new dialog and returns what its editor
    // starts with. The text must be entered before the pick that places the note.
    const auto reopenAfter = [&](const char* text) {
        user.Enter(noteText, text);
        user.Pick(location, { .point = { 10, 10, 0 } });
        user.Open("Quor::AnnotUI::UICompDraftingNote");
        return user.Read();
    };
    EXPECT_EQ(reopenAfter("A\nB"), "[A\nB]");
    EXPECT_EQ(reopenAfter("<!KEY=1>"), "[Enter Text]") << "a reference of a table is not handed on";

    user.Cancel();
    // The last annotation is the note that holds the table reference. Editing it shows its own
    // text, where a new note gets the selected prompt instead.
    user.Open("Quor::AnnotUI::UICompDraftingNote", Headless::AskAnnotations().back());
    EXPECT_EQ(user.Read(), "<!KEY=1>|");
}

}

}
