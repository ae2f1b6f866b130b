#include "host/blocks/text/formatted_text_editor.h"

#include "host/annotation/text/text_translator.h"
#include "host/dialog/event_pass.h"
#include "host/dialog/framework.h"
#include "host/object_model/schema.h"
#include "host/part/fonts.h"
#include "host/part/part_context.h"
#include "host/system/numbers.h"

namespace Quor::AnnotUI {

UString UICompWYSIWYGTextEditor::GetHtml() const
{
    return m_htmlGenerator ? m_htmlGenerator->GetBodyInnerHtml(GetUncommittedValue()) : UString();
}

std::optional<TC_PARSE_token_s> UICompWYSIWYGTextEditor::FindToken(int position) const
{
    TC_PARSE_search tokens(AskShownText(), true);
    while (const TC_PARSE_token_s* token = tokens.Next())
        if (token->first <= position && position < token->last)
            return *token;
    return std::nullopt;
}

WYSIWYGHtmlElementData UICompWYSIWYGTextEditor::FindElement(int position) const
{
    if (const std::optional<TC_PARSE_token_s> token = FindToken(position))
        return { Annot::TextTranslator::GetElementClass(token->reference), token->name, token->text, token->first };
    return {};
}

void UICompWYSIWYGTextEditor::ReplaceElement(const WYSIWYGHtmlElementData& element, const UString& token)
{
    std::u32string text = AskShownText().characters();
    const std::u32string former = element.dataText.characters();
    if (element.position > std::ssize(text) || text.compare(element.position, former.size(), former) != 0)
        return;
    text.replace(element.position, former.size(), token.characters());
    TakeEntry(TEXT_split_lines(UString(text)));
}

WYSIWYGContextMenu UICompWYSIWYGTextEditor::UserOpenMenu(int position) const
{
    WYSIWYGContextMenu menu;
    if (m_menuSource)
        m_menuSource->GetContextMenu(FindElement(position), menu);
    return menu;
}

WYSIWYGBalloonToolTip UICompWYSIWYGTextEditor::UserHover(int position) const
{
    WYSIWYGBalloonToolTip tooltip;
    if (m_tooltipSource)
        m_tooltipSource->GetTooltip(FindElement(position), tooltip);
    return tooltip;
}

bool UICompWYSIWYGTextEditor::UserPressAccelerator(const UString& name, int kind)
{
    return PerformInField(*this, [&] {
        if (!CanTakeInput() || !m_acceleratorObserver)
            return false;
        UIFW_ask_uifw()->SetKeyboardFocus(this);
        m_acceleratorObserver->OnAccelerator(name, kind);
        return true;
    });
}

bool UICompWYSIWYGTextEditor::take_input(const std::u32string& input)
{
    if (const auto [start, end] = GetSelection(); input == backspace && start == end && end > 0)
        SelectCharacterBefore(end);
    std::u32string escaped;
    for (const char32_t character : input) {
        if (character == U'$' || character == U'<' || character == U'>')
            escaped += U'$';
        escaped += character;
    }
    return Base::take_input(escaped);
}

// Of a formatting, the token at its other end goes at once.
void UICompWYSIWYGTextEditor::SelectCharacterBefore(int position)
{
    const UString text = AskShownText();
    const std::optional<TC_PARSE_token_s> token = FindToken(position - 1);
    if (!token || token->text.find("<", 0) != 0) {
        const std::u32string before = text.characters().substr(0, position);
        const bool isEscaped = before.ends_with(U"$$") || before.ends_with(U"$<") || before.ends_with(U"$>");
        return SetSelection(position - (isEscaped ? 2 : 1), position);
    }
    const TC_PARSE_token_s otherEnd = FindOtherEnd(*token);
    const int length = otherEnd.first == token->first ? 0 : otherEnd.last - otherEnd.first;
    const int start = token->first - (otherEnd.first < token->first ? length : 0);
    if (length > 0)
        SetTypedText(UString(text.characters().erase(otherEnd.first, length)));
    SetSelection(start, start + token->last - token->first);
}

// Itself for a token that formats nothing. What the user has just switched on or off begins and ends at the cursor.
TC_PARSE_token_s UICompWYSIWYGTextEditor::FindOtherEnd(const TC_PARSE_token_s& token) const
{
    if (!TC_PARSE_is_formatting(token.type))
        return token;
    if (const std::optional<TC_PARSE_token_s> next = FindToken(token.last); next && next->type == token.type)
        return *next;
    const auto [first, last] = Annot::FindPair(AskShownText(), token);
    return first.first == token.first ? last : first;
}

void UICompWYSIWYGTextEditor::Notify()
{
    if (!m_cursorPositionObserver)
        return;
    enum { font, bold, italic, overline, underline, superscript, subscript };
    const std::vector<UString> formatting = Annot::ComputeTokenStates(AskShownText(), GetCursorPosition(),
        { TC_PARSE_font, TC_PARSE_bold, TC_PARSE_italic, TC_PARSE_overline, TC_PARSE_underline, TC_PARSE_superscript,
            TC_PARSE_subscript });
    const auto read = [&](int kind) { return STR_read_whole_number(formatting[kind].utf8_str()); };
    enum { boldStyle = 1, italicStyle = 2 };
    const int style = m_lettering->style;
    const bool isBold = formatting[bold].empty() ? style & boldStyle : read(bold) == 1 || read(bold) == 2;
    const bool isItalic = formatting[italic].empty() ? style & italicStyle : read(italic) != 0;
    const Tag fonts = KZFONT_ask_fte_tag_of_part(CONTEXT_ask_work_part());
    TextFormatOptions options { .font = read(font) ? KZFONT_ask_font_name(fonts, read(font)) : m_lettering->font,
        .style = (isBold ? boldStyle : 0) | (isItalic ? italicStyle : 0),
        .overline = read(overline) != 0,
        .underline = read(underline) != 0,
        .superscript = read(superscript) != 0,
        .subscript = read(subscript) != 0 };
    m_cursorPositionObserver->NotifyTextFormatting(options);
}

OM_SCHEMA(UICompWYSIWYGTextEditor, OM::Component, OM_ATTRIBUTE(0, m_htmlGenerator), OM_ATTRIBUTE(1, m_menuSource),
    OM_ATTRIBUTE(2, m_tooltipSource), OM_ATTRIBUTE(3, m_acceleratorObserver), OM_ATTRIBUTE(4, m_cursorPositionObserver), OM_ATTRIBUTE(5, m_lettering));

}
