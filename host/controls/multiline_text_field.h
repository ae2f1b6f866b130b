#pragma once

#include <limits>

#include "host/controls/entry_field.h"

namespace Quor {

class IGenericObserver;

// Several lines of text with cursor, selection and clipboard. A position counts characters over all lines plus one per
// line break and is clamped to the text.
class UICOMP_multiline_string : public UICOMP_typed_field {
    OM_CLASS(UICOMP_multiline_string, UICOMP_typed_field)
public:
    void user_select_all() override { SetSelection(0, std::numeric_limits<int>::max()); }

    // The committed lines. Empty clears the field; the cursor stays within the text.
    const TEXT_lines_s& GetValue() const { return m_lines; }
    void SetValue(const TEXT_lines_s& lines) { SetByCode(lines); }

    // Lines as typed so far.
    TEXT_lines_s GetUncommittedValue() const;

    int GetCursorPosition() const { return m_selectionEnd; }
    void SetCursorPosition(int position) { SetSelection(position, position); }

    // Start and end; equal when nothing is selected.
    std::pair<int, int> GetSelection() const { return { m_selectionStart, m_selectionEnd }; }
    void SetSelection(int start, int end);

    // The cursor ends behind them.
    void InsertAtCursor(const TEXT_lines_s& lines);

    // With the clipboard of the session; without a selection nothing changes.
    void Copy();
    void Cut();

    // Replaces the selection.
    void Paste();

    // Notified whenever the text, its cursor or its selection changes.
    void SetCursorObserver(IGenericObserver* observer) { m_cursorObserver = observer; }

    // In characters, 0 automatic.
    int GetWidth() const { return m_width; }
    void SetWidth(int width) { m_width = width; }

    // Also "Height".
    void SetVisibleLines(int lines) { keep_property("Height", lines); }

    // Scrolls to the cursor, whose position is then "ShownPosition".
    void ShowCursor() { keep_property("ShownPosition", GetCursorPosition()); }

protected:
    Property::Value ask_bound_value() const override { return m_lines.Get(); }
    void show_bound_value(const Property::Value& value) override;
    bool take_input(const std::u32string& input) override;
    UString ask_text() const override;
    std::optional<Property::Value> read_entry(const UString& text) override;
    void on_entry() override;
    void on_undo() override;

private:
    struct Edit {
        UString text;
        int cursor;
    };

    // The shown text with something else in place of its selection, and the cursor behind it.
    Edit ReplaceSelection(const std::u32string& inserted) const;
    void Take(const Edit& edit);

    OM_MEMBER(TEXT_lines_s, m_lines);
    OM_MEMBER(int, m_selectionStart) = 0;
    OM_MEMBER(int, m_selectionEnd) = 0;
    OM_MEMBER(IGenericObserver*, m_cursorObserver) = nullptr;
    OM_MEMBER(int, m_width) = 0;

    // Of a text that the user has typed. When it is the former one, the typing is taken back, but the cursor stays.
    std::optional<std::pair<int, int>> m_enteredSelection;
};

}
