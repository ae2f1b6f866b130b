#pragma once

#include <optional>

#include "host/annotation/core/annotation_preferences.h"
#include "host/system/text.h"
#include "host/system/ustring.h"

namespace Quor {

// The text that the user enters in the next note editor.
struct NoteEditorAnswer {
    TEXT_lines_s lines;
};

// For whom the editor works, and how it shows the text.
struct NoteEditorContext {
    UString dialogName {};
    std::optional<ANN_GBL_lettering_s> lettering {};
    Tag annotation = NULL_TAG;
};

// Modal editor for notes and labels. Replaces the lines by those of the user; false when the user cancelled.
bool UI_NLE_note_label_editor_as_da2(const UString& title, TEXT_lines_s& lines, const NoteEditorContext& context = {});

// Host side: that of the last call.
const NoteEditorContext& UI_NLE_ask_last_context();

}
