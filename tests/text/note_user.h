#pragma once

#include "annotation/text/AnnotUI_UICompTextWithSymbols.h"
#include "host/dialog/scripted_user.h"
#include "tests/support/messages.h"

namespace Quor::Tests {

// The text block of a new note, or of another dialog, as its user sees it.
struct NoteUser : ScriptedUser {
    explicit NoteUser(const char* dialog = "Quor::AnnotUI::UICompDraftingNote",
        const char* textBlock = "m_text/m_textblock", OM::MethodicObject* object = nullptr,
        void* initializationData = nullptr);

    // The text of the field, with its cursor or selection marked as in a MarkedText.
    void Start(const char* marked);
    std::string Read() const;

    // Shows the palette of the button first.
    void Press(const char* button);

    // Numbers of those that the user can choose: "015".
    std::string AskCategories() const;

    TEXT_lines_s AskBuilderText() const { return Block()->GetTextBuilder()->GetText(); }

    // Other ones after an apply.
    AnnotUI::UICompTextWithSymbols* Block() const { return Find<AnnotUI::UICompTextWithSymbols>(m_textBlock); }
    UICOMP_multiline_string* Field() const { return Block()->GetDefaultKeyboardFocusComponent(); }
    template <class T = UICOMP> T* Child(const std::string& member) const
    {
        return Find<T>((m_textBlock + ("/" + member)).c_str());
    }

private:
    const char* m_textBlock;
};

}
