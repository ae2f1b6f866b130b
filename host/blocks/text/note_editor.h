#pragma once

#include "host/system/text.h"
#include "host/system/ustring.h"

namespace Quor {

// The text that the user enters in the next note editor.
struct NoteEditorAnswer {
    TEXT_lines_s lines;
};

// Modal editor for notes and labels. Replaces the lines by those of the user; false when the user cancelled.
bool UI_NLE_note_label_editor_as_da2(const UString& title, TEXT_lines_s& lines);

}
