/*
 * Carries formatting both ways between the block's controls and the tokens in the text. The Format
 * methods turn the state of a control into an opening and a closing token and let the text block
 * put them around the selection. In the other direction CursorPositionChanged computes which
 * tokens are in force at the cursor and sets the controls, falling back on the defaults of the
 * text where no token applies. Positions count characters in the joined lines, with one for each
 * line break. ConfigureCharacterSizes has to fill m_characterSizes before a size is written, since
 * the choice in the size control is an index into it.
 */
#include <algorithm>
#include <cmath>

#include "annotation/text/AnnotUI_UICompTextWithEditControls.h"
#include "host/annotation/core/annotation_preferences.h"
#include "host/annotation/text/text_translator.h"
#include "host/blocks/text/text_cursor_positions.h"
#include "host/dialog/named_properties.h"
#include "host/interfaces/session.h"
#include "host/part/customer_defaults.h"
#include "host/part/fonts.h"
#include "host/part/part_context.h"
#include "host/system/numbers.h"

// How the block writes formatting into the text and shows that of the cursor on its controls.

namespace Quor::AnnotUI {

namespace {

// As the token of bold text writes them.
constexpr int mediumBold = 1, thickBold = 2, notBold = 3;

Tag AskFonts() { return KZFONT_ask_fte_tag_of_part(CONTEXT_ask_work_part()); }

// Its number in the work part, which gets the font when it lacks it.
int AskFontNumber(const UString& font, bool isStandard)
{
    // Font tokens hold this number and not the name, so the font must be in the work part before
    // its token can be written.
    return Journalled<JA::FontCollection>().GetFontNumber(CONTEXT_ask_work_part(), font.utf8_str(), isStandard);
}

// Also one that the markup doesn't know, so that the user finds it.
bool IsSymbol(const TC_PARSE_token_s& token)
{
    // A token whose text is just an opening bracket is left out, though its type may be neither
    // plain text nor formatting.
    const bool isOpenBracket = token.text == "<";
    return token.type != TC_PARSE_plain_text && !TC_PARSE_is_formatting(token.type) && !isOpenBracket;
}

// Which styles the text can have at the cursor.
struct Styles {
    bool bold = true, italic = true, boldItalic = true;
};

Styles AskStyles(int font)
{
    // For a font that isn't a standard one the styles aren't looked up, and all of them count as
    // available.
    if (!Annot::Font::IsStandardFont(font))
        return {};
    const std::vector<UString> names = KZFONT_ask_styles(AskFonts(), font);
    const auto has = [&](const char* name) { return std::ranges::find(names, name) != names.end(); };
    // A font that lists only "Bold Italic" still offers bold and italic singly. One that lists
    // "Bold" and "Italic" but not both together has boldItalic false, which makes
    // CursorPositionChanged let the two exclude each other.
    const bool hasBoth = has("Bold Italic");
    return { has("Bold") || hasBoth, has("Italic") || hasBoth, hasBoth };
}

}

// Layout

void UICompTextWithEditControls::ConfigureFont()
{
    ANN_GBL_lettering_s lettering;
    ANN_GBL_ask_lettering_preferences(&lettering);
    if (const UString font = KZFONT_ask_font_name(AskFonts(), lettering.font); !font.empty())
        m_font->SetFont(font);
    m_font->SetFontListType(Annot::Font::GetFontTypeAllowed());
    m_font->SetLabelVisibility(false, false, false);
    m_font->SetUpdateAlways(true);
}

void UICompTextWithEditControls::ConfigureCharacterSizes()
{
    constexpr std::size_t mostSizes = 16;
    m_characterSizes.clear();
    std::vector<UString> labels;
    // Entries beyond the first 16 are ignored. One that can't be read as a number becomes 1.0
    // instead of being dropped, and its label is made from that number, so labels and sizes keep
    // the same index.
    for (const UString& entry : PMAN_ask_string_list("Drafting_AEcharSizeMenu")) {
        if (labels.size() == mostSizes)
            break;
        m_characterSizes.push_back(STR_read_number(entry.utf8_str()).value_or(1.0));
        labels.emplace_back(TC_PARSE_format_number(m_characterSizes.back()));
    }
    m_scaleFactor->set_titles(labels);
    UI::FW::SetLogicalProperty(m_scaleFactor, "IconsOnly", true);
    m_scaleFactor->ask_dialog_layout()->set_top_attachment(nullptr);
    m_scaleFactor->ask_dialog_layout()->set_left_attachment(m_font);
    m_scaleFactor->ask_dialog_layout()->set_right_attachment(nullptr);
}

// From the controls to the text

void UICompTextWithEditControls::FormatBetween(const char* token, TC_PARSE_token_type_t type)
{
    // For formats that are written with the same token at both ends.
    m_textblock->InsertCharactersAroundSelectedText(token, token, type);
}

void UICompTextWithEditControls::FormatBold()
{
    // Thickness 0 gives <D1> and thickness 1 gives <D2>. Switching off writes <D3> rather than no
    // token, because without one the text would follow its own default, which may be bold.
    m_textblock->InsertCharactersAroundSelectedText(
        STR_format("<D%d>", m_bold->ask_value() ? mediumBold + m_boldThicknessValue : notBold), "<D>", TC_PARSE_bold);
}

void UICompTextWithEditControls::FormatItalic()
{
    // An angle of 0 stands for upright text and overrides a default of italic, as
    // CursorPositionChanged reads it.
    const double angle = m_italic->ask_value() ? m_slantAngleValue.Get() : 0.0;
    m_textblock->InsertCharactersAroundSelectedText(
        "<I" + TC_PARSE_format_number(angle, 6) + ">", "<I0>", TC_PARSE_italic);
}

void UICompTextWithEditControls::FormatFont()
{
    UpdateFontOnShortcutPalette();
    const int number = AskFontNumber(m_font->GetFont(), m_font->GetFontListType() != Annot::Font::drawingFonts);
    JAM_write_comment("Font is associated with integer %d", number);
    m_textblock->InsertCharactersAroundSelectedText(STR_format("<F%d>", number), "<F>", TC_PARSE_font);
}

void UICompTextWithEditControls::FormatCharacterSize()
{
    // The choice is an index into the sizes from the customer default; at() throws for one outside
    // the list.
    const double size = m_characterSizes.at(m_scaleFactor->ask_value());
    m_textblock->InsertCharactersAroundSelectedText(
        "<C" + TC_PARSE_format_number(size, 3) + ">", "<C>", TC_PARSE_character_size);
}

void UICompTextWithEditControls::DeleteTextAttribute()
{
    const UString text = TEXT_join_lines(m_textblock->GetUncommittedText());
    const int cursor = m_textblock->GetCursorLocation();
    std::optional<TC_PARSE_token_s> nearest;
    TC_PARSE_search tokensBefore(text, true);
    // Tokens come in the order of the text, so the last formatting token that ends at or before
    // the cursor remains, and the first one to end behind it stops the search.
    for (const TC_PARSE_token_s* token; (token = tokensBefore.Next()) && token->last <= cursor;)
        if (TC_PARSE_is_formatting(token->type))
            nearest = *token;
    if (!nearest)
        return;

    std::u32string characters = text.characters();
    int end = cursor;
    // Moves the end of the later selection only for tokens in front of the cursor. In "a<F2>b<F>c"
    // with the cursor at 6, behind the b, only <F2> counts: end goes from 6 to 2, and b is
    // selected from 1 to 2. With the cursor at 9 both tokens count, 9 - 3 - 4, with the same
    // result.
    const auto remove = [&](const TC_PARSE_token_s& token) {
        const int length = token.last - token.first;
        characters.erase(token.first, length);
        end -= token.last <= cursor ? length : 0;
    };
    const auto [first, last] = Annot::FindPair(text, *nearest);
    // Equal starts mean that the token has no partner and must be erased just once. The later
    // token goes first, since erasing the earlier one would shift its position.
    if (last.first != first.first)
        remove(last);
    remove(first);
    m_textblock->SetText(TEXT_split_lines(UString(characters)));
    m_textblock->SelectText(first.first, end);
    m_textblock->ShowCursor();
}

void UICompTextWithEditControls::SelectNextSymbol()
{
    const int cursor = m_textblock->GetCursorLocation();
    std::optional<TC_PARSE_token_s> next;
    TC_PARSE_search tokens(TEXT_join_lines(m_textblock->GetUncommittedText()), true);
    while (const TC_PARSE_token_s* token = tokens.Next()) {
        // Keeps the first symbol of the text as a fallback until one starts at or behind the
        // cursor, so the search wraps around. With symbols at 2, 8 and 12, a cursor at 10 selects
        // the one at 12, and a cursor at 15 the one at 2.
        if (!IsSymbol(*token) || (next && token->first < cursor))
            continue;
        next = *token;
        if (token->first >= cursor)
            break;
    }
    if (next)
        m_textblock->SelectText(next->first, next->last);
}

// Shortcut palette

void UICompTextWithEditControls::UpdateFontOnShortcutPalette() const
{
    // Fonts of the other list types can't be shown on the palette, which then uses Arial.
    const bool isStandard = m_font->GetFontListType() == Annot::Font::standardFonts;
    m_shortcutPalette->SetDisplayFont(isStandard ? m_font->GetFont() : "Arial");
}

bool UICompTextWithEditControls::NeedsFontTokens(int font) const
{
    // Where no font token is in force at the cursor, ReadFont gives the default font of the text,
    // so a symbol in that font needs no tokens. The formatted editor gets them in any case.
    const std::vector<UString> formatting = Annot::ComputeTokenStates(
        TEXT_join_lines(m_textblock->GetUncommittedText()), m_textblock->GetCursorLocation(), { TC_PARSE_font });
    return font != ReadFont(formatting.front()) || m_textblock->IsWYSIWYGTextEditorAvailable();
}

void UICompTextWithEditControls::InsertShortcutSymbol()
{
    const UICompShortcutSymbolPalette::Symbol& symbol = m_shortcutPalette->GetChosenSymbol();
    // A character is escaped so that the markup doesn't take it for the start of a token. The
    // bitmap is itself markup and goes in as it stands.
    const UString text = symbol.character.empty() ? symbol.bitmap : TC_PARSE_escape(symbol.character);
    if (text.empty())
        return;
    // 0 means that the symbol asks for no font of its own, and it is inserted without tokens.
    const int font = symbol.character.empty() || symbol.fontFace.empty() ? 0 : AskFontNumber(symbol.fontFace, true);
    if (font == 0 || !NeedsFontTokens(font)) {
        m_textblock->InsertCharactersAtCursorLocation(text);
        return;
    }
    // Further characters stay in the font of the symbol.
    const UString close = "<F>";
    m_textblock->InsertCharactersAtCursorLocation(STR_format("<F%d>", font) + text + close);
    // With "<F3>x<F>" the cursor goes back by 3, to between x and <F>. A next symbol in the same
    // font then finds its font in force, and in the plain field it goes in without new tokens.
    m_textblock->SetCursorLocation(m_textblock->GetCursorLocation() - close.length());
}

// From the text to the controls

void UICompTextWithEditControls::ShowCharacterSize(double size) const
{
    // Only the display is rounded to an offered size, not the text. On a tie the earlier entry
    // wins: with 1 and 2 offered, 1.5 shows as 1.
    const auto isNearer = [=](double a, double b) { return std::abs(a - size) < std::abs(b - size); };
    const auto nearest = std::ranges::min_element(m_characterSizes, isNearer);
    m_scaleFactor->set_value(static_cast<int>(nearest - m_characterSizes.begin()));
}

void UICompTextWithEditControls::ShowFont(int font) const
{
    // A number without a font name leaves the field as it is.
    if (const UString name = KZFONT_ask_font_name(AskFonts(), font); !name.empty())
        m_font->SetFont(name);
    UpdateFontOnShortcutPalette();
}

int UICompTextWithEditControls::ReadFont(const UString& token) const
{
    // A missing number or one that isn't above 0, as after a closing <F>, means the default font
    // of the text.
    const int font = STR_read_whole_number(token.utf8_str());
    return font > 0 ? font : m_textFontIndex.Get();
}

int UICompTextWithEditControls::AskShownFont() const
{
    constexpr int addedFontType = 9;
    const int font = KZFONT_ask_font_number(AskFonts(), m_font->GetFont());
    // A name that the part's fonts lack is added to them, so a mere move of the cursor can add a
    // font to the work part. An empty name can't be added, and its number is returned even if it
    // is no font.
    if (KZFONT_is_font(AskFonts(), font) || m_font->GetFont().empty())
        return font;
    return KZFONT_add_font(AskFonts(), m_font->GetFont(), addedFontType);
}

void UICompTextWithEditControls::CursorPositionChanged(int line, int character) const
{
    if (line < 0 || character < 0)
        return;
    // Indexes into formatting. They must keep the order of the types passed to ComputeTokenStates,
    // or one control would show the state of another.
    enum { size, font, bold, italic, overline, underline, superscript, subscript };
    const TEXT_lines_s lines = m_textblock->GetUncommittedText();
    const std::vector<UString> formatting = Annot::ComputeTokenStates(TEXT_join_lines(lines),
        MultilineTextCursorUtils::ComputePosition(lines, line, character),
        { TC_PARSE_character_size, TC_PARSE_font, TC_PARSE_bold, TC_PARSE_italic, TC_PARSE_overline, TC_PARSE_underline,
            TC_PARSE_superscript, TC_PARSE_subscript });
    const auto isOn = [&](int kind) { return !formatting[kind].empty(); };
    const auto read = [&](int kind) { return STR_read_number(formatting[kind].utf8_str()).value_or(0); };

    ShowCharacterSize(read(size) > 0 ? read(size) : 1.0);
    const int writtenFont = ReadFont(formatting[font]);
    const int shownFont = writtenFont > 0 ? writtenFont : AskShownFont();
    ShowFont(shownFont);
    const Styles styles = AskStyles(shownFont);
    // A token in force decides alone: <D3> shows as not bold even if m_textBoldFlag is set.
    // Without a token the flag counts, but only if the font has the style.
    const bool isBold =
        isOn(bold) ? read(bold) == mediumBold || read(bold) == thickBold : m_textBoldFlag && styles.bold;
    const bool isItalic =
        isOn(italic) ? std::abs(read(italic)) > Math::roundingError : m_textItalicFlag && styles.italic;
    m_bold->set_value(isBold);
    m_italic->set_value(isItalic);
    m_overline->set_value(isOn(overline));
    m_underline->set_value(isOn(underline));
    m_superscript->set_value(isOn(superscript));
    m_subscript->set_value(isOn(subscript));

    // A font without bold italic offers the other style only once the first is off.
    const bool excludeEachOther = styles.bold && styles.italic && !styles.boldItalic && isBold != isItalic;
    // In bold text of such a font italic is greyed out while bold stays available, so that the
    // user can switch it off. If both are on, neither is greyed out.
    m_bold->set_sensitivity(styles.bold && !(excludeEachOther && isItalic));
    m_italic->set_sensitivity(styles.italic && !(excludeEachOther && isBold));
}

void UICompTextWithEditControls::NotifyTextFormatting(TextFormatOptions& options)
{
    enum { isBold = 1, isItalic = 2 };  // Bits of a style
    // Without a font name, the font field and the availability of bold and italic stay as they
    // were.
    if (!options.font.empty()) {
        m_font->SetFont(options.font);
        const std::vector<int> styles = Portico::FontList::GetStyles(options.font);
        // Looks for a style of exactly 1, bold alone; a combined style of 3 doesn't make the
        // button available.
        m_bold->set_sensitivity(std::ranges::count(styles, isBold) > 0);
        m_italic->set_sensitivity(std::ranges::count(styles, isItalic) > 0);
    }
    m_bold->set_value(options.style & isBold);
    m_italic->set_value(options.style & isItalic);
    m_overline->set_value(options.overline);
    m_underline->set_value(options.underline);
    m_superscript->set_value(options.superscript);
    m_subscript->set_value(options.subscript);
}

}
