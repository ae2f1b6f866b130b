#pragma once

#include "host/blocks/text/note_editor.h"

// Fields of one line that hold the text of an annotation, and the button that opens the editor for one.
namespace Quor {

class UICOMP;
class UICOMP_string;

void ConfigureEditorButton(UICOMP& button, const char* bitmap);

// Name of the field's dialog, and the lettering of its builder.
NoteEditorContext AskEditorContext(const UICOMP& field, Tag annotation = NULL_TAG);

// The user edits the field's text there; false when it stays. A field of one line takes the first one, unless that is
// too long for it.
bool EditInNoteEditor(UICOMP& field, const char* title, const NoteEditorContext& context);

// A text that the last dialog left comes without its custom symbols.
void RemoveSymbolTokens(UICOMP_string& field);

}
