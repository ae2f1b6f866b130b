#pragma once

#include <optional>

#include "host/object_model/objects.h"
#include "host/system/errors.h"
#include "host/system/text.h"

namespace Quor {

struct TC_PARSE_token_s;

// Of the rules by which texts are read now. Annotations answer the one that they were made with; all are read alike.
constexpr int textAlgorithmVersion = 19150;

// Whether the lines are legal text: known tokens, each "<" with its ">", frames closed and not nested. Control
// characters are taken out in place and reported. Only the text around a frame may hold its placeholder, once.
bool ANN_TEXT_preprocess_text(
    TEXT_lines_s& lines, Tag part, int version, bool* removed = nullptr, bool surroundsFrame = false);

// Checks the syntax of one frame and shows the verdict. Standard 1 refuses the modifiers that came after 1982, 3 takes
// all. Other than 0 when the text holds no frame.
int VCHECK_check_gdt(const UString& text, int standard);

}

namespace Quor::Annot {

constexpr int illegalText = Error::Code<732202, "The text of the annotation is not legal.">;

// Raises illegalText unless each of the texts is legal.
void CheckTexts(std::vector<TEXT_lines_s> texts);

// Whether the text holds a feature control frame.
bool HasFrame(const TEXT_lines_s& lines);

// What the text shows for a reference; none for an attribute or expression that doesn't exist.
std::optional<UString> AskReferenceValue(const TC_PARSE_token_s& token, Tag part);

}
