/*
 * Shares among the note tests a fixture and the class names by which dialogs are opened.
 */
#pragma once

#include "tests/support/annotation_test.h"

namespace Quor::Tests {

constexpr const char* draftingNote = "Quor::AnnotUI::UICompDraftingNote";
constexpr const char* pmiNote = "Quor::PMIUI::UICompPmiNote";
constexpr const char* flatPatternNote = "Quor::AnnotUI::UICompFlatPatternNote";

class NoteTest : public AnnotationTest {
protected:
    // Looked up at each call, since another dialog may have been opened meanwhile.
    UICOMP_multiline_string& Field() const { return user.Control<UICOMP_multiline_string>(noteText); }

    // A custom symbol, at the cursor.
    void InsertValve();
};

}
