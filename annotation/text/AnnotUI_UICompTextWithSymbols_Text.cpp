/*
 * Passes the text, cursor and selection operations of the component on to the one text field in
 * use, m_text if it exists and m_wysiwygText otherwise. Setting, cutting, pasting and inserting
 * end in ReviewText, which judges the uncommitted text and brings the step status, the symbol list
 * and the builder into line with it. Positions are single offsets into the whole text;
 * GetCursorPosition turns one into a line and a character.
 */
#include "annotation/text/AnnotUI_UICompTextWithSymbols.h"
#include "host/annotation/text/text_check.h"
#include "host/blocks/text/text_cursor_positions.h"
#include "host/dialog/framework.h"
#include "host/drawing/parts_list.h"
#include "host/part/part_context.h"

namespace Quor::AnnotUI {

// The whole text

UICOMP_multiline_string* UICompTextWithSymbols::GetDefaultKeyboardFocusComponent() const
{
    // The second field is returned unchecked and callers dereference the result at once, so one of
    // the two must exist before the text is touched.
    return m_text ? m_text.Get() : m_wysiwygText.Get();
}

TEXT_lines_s UICompTextWithSymbols::GetUncommittedText() const
{
    return GetDefaultKeyboardFocusComponent()->GetUncommittedValue();
}

TEXT_lines_s UICompTextWithSymbols::GetText()
{
    // Foreign symbols have to go before the lines are read, because the lines are a copy that a
    // later removal wouldn't reach. The result of PreprocessText is dropped: callers get the lines
    // even if the text is illegal.
    RemoveForeignSymbols();
    TEXT_lines_s lines = GetUncommittedText();
    PreprocessText(lines);
    return lines;
}

void UICompTextWithSymbols::SetText(const TEXT_lines_s& lines)
{
    GetDefaultKeyboardFocusComponent()->SetValue(lines);
    ReviewText();
}

void UICompTextWithSymbols::PopulateBuilderForSpawnedDialog(const TEXT_lines_s& lines)
{
    if (m_textWithSymbolsBuilder) {
        ClearAllText();
        InsertLinesAtCursorLocation(lines);
    }
}

bool UICompTextWithSymbols::PreprocessText(TEXT_lines_s& lines, bool* removed) const
{
    const bool surroundsFrame = GetTextBuilder() && GetTextBuilder()->GetSurroundsFrame();
    return ANN_TEXT_preprocess_text(lines, CONTEXT_ask_work_part(), m_algorithmVersion, removed, surroundsFrame);
}

UICompTextWithSymbols::Verdict UICompTextWithSymbols::ReviewText()
{
    // Preprocessing changes this copy, not what the field shows.
    TEXT_lines_s lines = GetUncommittedText();
    PLIST_preprocess_text(lines, PLIST_ask_edited_cell());
    Verdict verdict = Verdict::legal;
    // Illegal takes precedence over empty, and emptiness is judged on the preprocessed lines, so a
    // text that preprocessing reduces to nothing counts as empty.
    if (!PreprocessText(lines))
        verdict = Verdict::illegal;
    else if (!m_emptyStringsPermitted && TEXT_join_lines(lines).empty())
        verdict = Verdict::empty;

    // An empty text makes the step required but leaves the symbol list usable, so that a symbol
    // can still be inserted. Only an illegal text disables the list and marks the builder's text
    // invalid.
    SetStepStatus(verdict == Verdict::legal ? UIFW_STEP_optional : UIFW_STEP_required);
    m_customSymbolList->set_sensitivity(verdict != Verdict::illegal);
    if (Annot::TextWithSymbolsBuilder* builder = GetTextBuilder())
        builder->SetTextValid(verdict != Verdict::illegal);
    UpdateCustomSymbolList();
    return verdict;
}

// Cursor and selection

int UICompTextWithSymbols::GetCursorLocation() const { return GetDefaultKeyboardFocusComponent()->GetCursorPosition(); }

void UICompTextWithSymbols::SetCursorLocation(int position) { SelectText(position, position); }

void UICompTextWithSymbols::ShowCursor() { GetDefaultKeyboardFocusComponent()->ShowCursor(); }

void UICompTextWithSymbols::GetCursorPosition(int& line, int& character) const
{
    MultilineTextCursorUtils::ComputeLinePosAndCharPos(GetUncommittedText(), GetCursorLocation(), &line, &character);
}

std::pair<int, int> UICompTextWithSymbols::GetSelectedText() const
{
    const auto [anchor, cursor] = GetDefaultKeyboardFocusComponent()->GetSelection();
    // A selection dragged backwards from 9 to 4 comes out as (4, 9). The return type holds ints,
    // so the references that std::minmax gives are copied before the locals go.
    return std::minmax(anchor, cursor);
}

void UICompTextWithSymbols::SelectText(int start, int end)
{
    GetDefaultKeyboardFocusComponent()->SetSelection(start, end);
}

// Changes at the cursor

void UICompTextWithSymbols::Copy() { GetDefaultKeyboardFocusComponent()->Copy(); }

void UICompTextWithSymbols::Cut()
{
    GetDefaultKeyboardFocusComponent()->Cut();
    ReviewText();
}

void UICompTextWithSymbols::Paste()
{
    GetDefaultKeyboardFocusComponent()->Paste();
    ReviewText();
}

void UICompTextWithSymbols::InsertLinesAtCursorLocation(const TEXT_lines_s& lines)
{
    GetDefaultKeyboardFocusComponent()->InsertAtCursor(lines);
    ReviewText();
}

void UICompTextWithSymbols::InsertCharactersAtCursorLocation(const UString& text)
{
    Copy();
    InsertLinesAtCursorLocation({ text });
}

void UICompTextWithSymbols::InsertCharactersAroundSelectedText(
    const UString& open, const UString& close, TC_PARSE_token_type_t type)
{
    auto [start, end] = GetSelectedText();
    UString text = TEXT_join_lines(GetUncommittedText());
    Annot::RemoveTokens(text, type, start, end);
    std::u32string characters = text.characters();
    // The closing text goes in first, since inserting at start would shift end. With "abcdef",
    // start 2, end 4, "<" and ">", the steps give "abcd>ef", then "ab<cd>ef".
    characters.insert(end, close.characters());
    characters.insert(start, open.characters());
    SetText(TEXT_split_lines(UString(characters)));
    // Selects the same characters again, moved by the length of the opening text: 2 to 4 becomes 3
    // to 5 in the example. It has to follow SetText, which replaces the whole value.
    SelectText(start + open.length(), end + open.length());
}

// The field

void UICompTextWithSymbols::PutFocusInTextWindow()
{
    UIFW_ask_uifw()->SetKeyboardFocus(GetDefaultKeyboardFocusComponent());
}

void UICompTextWithSymbols::SetCursorChangedObserver(IGenericObserver* observer)
{
    // Does nothing when the component uses the WYSIWYG field; that one has its own observer, set
    // below.
    if (m_text)
        m_text->SetCursorObserver(observer);
}

void UICompTextWithSymbols::SetAnnotationObject(Tag annotation) { m_currentAnnotation = annotation; }

void UICompTextWithSymbols::SetTextFormatOptions(const TextFormatOptions& options)
{
    if (m_wysiwygText)
        m_wysiwygText->SetTextFormatOptions(options);
}

void UICompTextWithSymbols::SetWYSIWYGCursorPositionObserver(IWYSIWYGCursorPositionObserver* observer)
{
    if (m_wysiwygText)
        m_wysiwygText->SetCursorPositionObserver(observer);
}

}
