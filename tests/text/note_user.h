#pragma once

#include "annotation/text/AnnotUI_UICompTextWithSymbols.h"
#include "tests/support/annotation_test.h"

namespace Quor::Tests {

constexpr const char* textBlock = "m_text/m_textblock";

// Before the name of one of its controls.
inline const std::string inBlock = std::string(textBlock) + '/';

// Modifiers of a key.
constexpr int control = 1, controlAndShift = 5;

// The text block of a new note, or of another dialog, as its user sees it.
struct NoteUser : ScriptedUser {
    explicit NoteUser(const char* dialog = "Quor::AnnotUI::UICompDraftingNote", const char* block = textBlock,
        OM::MethodicObject* object = nullptr, void* initializationData = nullptr);

    // The text of the field, with its cursor or selection marked as in a MarkedText.
    void Start(const char* marked);
    std::string Read() const;

    // At the cursor.
    using ScriptedUser::Type;
    Outcome Type(const UString& keys, Error::Place caller = Error::Place::current());

    // By its name in the block; chooses its category first.
    void PressInPalette(const std::string& button, Error::Place caller = Error::Place::current());

    // The categories of symbols that the user can choose: "Drafting, Fractions".
    std::string AskCategories() const;

    TEXT_lines_s AskBuilderText() const { return Block().GetTextBuilder()->GetText(); }

    // Another one after an apply.
    AnnotUI::UICompTextWithSymbols& Block() const;

private:
    std::string In(const std::string& member) const { return m_textBlock + ('/' + member); }

    const char* m_textBlock;
};

}
