#pragma once

#include "host/object_model/objects.h"
#include "host/system/text.h"

namespace Quor {

// Of the rules by which texts are read now. Annotations answer the one that they were made with; all are read alike.
constexpr int textAlgorithmVersion = 19150;

// Whether the lines are legal text: known tokens, each "<" with its ">", frames closed and not nested. Control
// characters are taken out in place and reported.
bool ANN_TEXT_preprocess_text(TEXT_lines_s& lines, Tag part, int version, bool* removed = nullptr);

// Checks the syntax of one frame; the verdict is shown as an information message. Standard 1 refuses modifiers that
// ANSI Y14.5M 1982 doesn't know, 3 takes all; mode is 1. Other than 0 when the text could not be checked.
int VCHECK_check_gdt(const char* text, int standard, int mode);

}

namespace Quor::Annot {

// Questions that a text field asks about its text.
class TextQueries {
public:
    // Whether the text contains a custom symbol.
    static bool HasSymbolTagReference(const TEXT_lines_s& lines);

    // Whether a referenced attribute has no value.
    static bool HasNullAttributeReference(const TEXT_lines_s& lines, Tag part);

    // False when the part has no such attribute.
    static bool AskPartAttributeValue(Tag part, const UString& title, UString& value);
};

}
