#include "host/controls/multiline_text_field.h"

#include "host/dialog/observers.h"
#include "host/object_model/schema.h"
#include "host/system/reset.h"

namespace Quor {

namespace {

System::SessionState<std::u32string> s_clipboard;

// An empty text has no line.
TEXT_lines_s SplitIntoLines(const UString& text) { return text.empty() ? TEXT_lines_s() : TEXT_split_lines(text); }

}

TEXT_lines_s UICOMP_multiline_string::GetUncommittedValue() const { return SplitIntoLines(AskShownText()); }

UString UICOMP_multiline_string::ask_text() const { return TEXT_join_lines(m_lines); }

std::optional<Property::Value> UICOMP_multiline_string::read_entry(const UString& text)
{
    m_enteredSelection = GetSelection();
    return SplitIntoLines(text);
}

void UICOMP_multiline_string::on_entry()
{
    m_enteredSelection = std::nullopt;
    Base::on_entry();
}

void UICOMP_multiline_string::on_undo()
{
    Base::on_undo();
    if (const auto entered = std::exchange(m_enteredSelection, std::nullopt))
        SetSelection(entered->first, entered->second);
}

void UICOMP_multiline_string::show_bound_value(const Property::Value& value)
{
    const UString former = AskShownText();
    m_lines = value.GetStrings();
    if (IsBeingTypedIn() && ask_text() != AskShownText())
        EndTyping();
    SetSelection(m_selectionStart, m_selectionEnd);
    if (m_cursorObserver && AskShownText() != former)
        m_cursorObserver->Notify();
}

void UICOMP_multiline_string::SetSelection(int start, int end)
{
    const int length = AskShownText().length();
    const std::pair former = GetSelection();
    m_selectionStart = std::clamp(start, 0, length);
    m_selectionEnd = std::clamp(end, 0, length);
    if (m_cursorObserver && GetSelection() != former)
        m_cursorObserver->Notify();
}

UICOMP_multiline_string::Edit UICOMP_multiline_string::ReplaceSelection(const std::u32string& inserted) const
{
    const auto [start, end] = std::minmax(m_selectionStart.Get(), m_selectionEnd.Get());
    std::u32string text = AskShownText().characters();
    text.replace(start, end - start, inserted);
    return { UString(text), start + static_cast<int>(inserted.size()) };
}

void UICOMP_multiline_string::Take(const Edit& edit)
{
    SetValue(SplitIntoLines(edit.text));
    SetCursorPosition(edit.cursor);
}

bool UICOMP_multiline_string::take_input(const std::u32string& input)
{
    if (input == backspace && m_selectionStart == m_selectionEnd)
        m_selectionStart = std::max(m_selectionEnd - 1, 0);
    const Edit edit = ReplaceSelection(input == backspace ? std::u32string() : input);
    SetTypedText(edit.text);
    SetCursorPosition(edit.cursor);
    return true;
}

void UICOMP_multiline_string::InsertAtCursor(const TEXT_lines_s& lines)
{
    Take(ReplaceSelection(TEXT_join_lines(lines).characters()));
}

void UICOMP_multiline_string::Copy()
{
    const auto [start, end] = std::minmax(m_selectionStart.Get(), m_selectionEnd.Get());
    if (start != end)
        *s_clipboard = AskShownText().characters().substr(start, end - start);
}

void UICOMP_multiline_string::Cut()
{
    Copy();
    if (m_selectionStart != m_selectionEnd)
        Take(ReplaceSelection({}));
}

void UICOMP_multiline_string::Paste() { Take(ReplaceSelection(*s_clipboard)); }

OM_SCHEMA(UICOMP_multiline_string, OM::Component, OM_ATTRIBUTE(0, m_lines), OM_ATTRIBUTE(1, m_selectionStart),
    OM_ATTRIBUTE(2, m_selectionEnd), OM_ATTRIBUTE(3, m_cursorObserver), OM_ATTRIBUTE(4, m_width));

}
