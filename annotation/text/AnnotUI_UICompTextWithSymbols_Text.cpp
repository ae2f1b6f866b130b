#include "annotation/text/AnnotUI_UICompTextWithSymbols.h"
#include "host/blocks/text/text_cursor_positions.h"
#include "host/dialog/framework.h"

namespace Quor::AnnotUI {

TEXT_lines_s UICompTextWithSymbols::GetUncommittedText() const
{
    if (m_wysiwygText)
        return m_wysiwygText->GetApplicationText();
    return m_text ? m_text->GetUncommittedValue() : TEXT_lines_s();
}

TEXT_lines_s UICompTextWithSymbols::GetText() { return GetUncommittedText(); }

void UICompTextWithSymbols::SetText(const TEXT_lines_s& lines)
{
    if (m_text)
        m_text->SetValue(lines);
    if (m_wysiwygText)
        m_wysiwygText->SetApplicationText(lines);
}

void UICompTextWithSymbols::PopulateBuilderForSpawnedDialog(const TEXT_lines_s& lines) { SetText(lines); }

int UICompTextWithSymbols::GetCursorLocation() const { return m_text ? m_text->GetCursorPosition() : 0; }

void UICompTextWithSymbols::SetCursorLocation(int position)
{
    if (m_text)
        m_text->SetCursorPosition(position);
}

void UICompTextWithSymbols::ShowCursor()
{
    if (m_text)
        m_text->ShowCursor();
}

void UICompTextWithSymbols::GetCursorPosition(int& line, int& character) const
{
    MultilineTextCursorUtils::ComputeLinePosAndCharPos(GetUncommittedText(), GetCursorLocation(), &line, &character);
}

std::pair<int, int> UICompTextWithSymbols::GetSelectedText() const
{
    return m_text ? m_text->GetSelection() : std::pair(0, 0);
}

void UICompTextWithSymbols::SelectText(int start, int end)
{
    if (m_text)
        m_text->SetSelection(start, end);
}

void UICompTextWithSymbols::Copy()
{
    if (m_text)
        m_text->Copy();
}

void UICompTextWithSymbols::Cut()
{
    if (m_text)
        m_text->Cut();
}

void UICompTextWithSymbols::Paste()
{
    if (m_text)
        m_text->Paste();
}

void UICompTextWithSymbols::ClearSelectedText() {}

void UICompTextWithSymbols::InsertCharactersAtCursorLocation(const UString& text)
{
    InsertLinesAtCursorLocation({ text });
}

void UICompTextWithSymbols::InsertLinesAtCursorLocation(const TEXT_lines_s& lines)
{
    if (m_text)
        m_text->InsertAtCursor(lines);
    if (m_wysiwygText)
        m_wysiwygText->InsertAtCursor(lines);
}

void UICompTextWithSymbols::InsertCharactersAroundSelectedText(const UString&, const UString&, TC_PARSE_token_type_t) {}

bool UICompTextWithSymbols::FixupText(const TEXT_lines_s& lines, Tag, TEXT_lines_s& result)
{
    result = lines;
    return true;
}

UICOMP* UICompTextWithSymbols::GetDefaultKeyboardFocusComponent() const
{
    return m_text ? m_text.Get() : static_cast<UICOMP*>(m_wysiwygText.Get());
}

void UICompTextWithSymbols::PutFocusInTextWindow()
{
    if (UICOMP* field = GetDefaultKeyboardFocusComponent())
        UIFW_ask_uifw()->SetKeyboardFocus(field);
}

void UICompTextWithSymbols::SetAnnotationObject(Tag annotation) { m_currentAnnotation = annotation; }

void UICompTextWithSymbols::SetTextFormatOptions(const TextFormatOptions& options)
{
    if (m_wysiwygText)
        m_wysiwygText->SetTextFormatOptions(options);
}

void UICompTextWithSymbols::SetCursorChangedObserver(IGenericObserver* observer)
{
    if (m_text)
        m_text->SetCursorObserver(observer);
}

void UICompTextWithSymbols::SetWYSIWYGCursorPositionObserver(IWYSIWYGCursorPositionObserver* observer)
{
    if (m_wysiwygText)
        m_wysiwygText->SetCursorPositionObserver(observer);
}

}
