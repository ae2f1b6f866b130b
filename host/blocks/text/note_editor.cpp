#include "host/blocks/text/note_editor.h"

#include "host/system/message_log.h"
#include "host/system/reset.h"

namespace Quor {

namespace {

System::SessionState<NoteEditorContext> s_lastContext;

}

const NoteEditorContext& UI_NLE_ask_last_context() { return *s_lastContext; }

bool UI_NLE_note_label_editor_as_da2(const UString& title, TEXT_lines_s& lines, const NoteEditorContext& context)
{
    *s_lastContext = context;
    MessageLog& log = MessageLog::Get();
    const std::optional<NoteEditorAnswer> entered = log.Take<NoteEditorAnswer>();
    log.Show({ .title = title, .answer = entered ? UIFW_RESULT_okay : UIFW_RESULT_cancel });
    if (entered)
        lines = entered->lines;
    return entered.has_value();
}

}
