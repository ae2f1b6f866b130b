/*
 * Saves the note text to a file and inserts text from a file into the note. Both ways ask for a
 * file in a loop, so a failure shows an error box and asks again until it works or the user gives
 * up. The outcome of writing travels as a WriteResult, which decides between asking about
 * overwriting, an error box and the end of the loop. Text that was read passes through
 * InsertFileText, which takes out what the note can't hold before the text block gets the lines.
 */
#include <algorithm>

#include "annotation/text/AnnotUI_UICompTextWithEditControls.h"
#include "host/dialog/framework.h"
#include "host/part/part_context.h"
#include "host/system/files.h"
#include "host/system/localisation.h"
#include "host/system/message_boxes.h"
#include "host/system/message_log.h"

// Notes as text files, one line of text for each line, as they stand in the editor.

namespace Quor::AnnotUI {

namespace {

enum class WriteResult { exists, notOpened, notWritten, written };

// Opening comes before the test for an existing file, so a file that can't be opened gives
// notOpened even when it exists. With exists the function leaves before anything is written or
// closed, and SaveTextAs can ask the user and call again with overwrites set.
WriteResult WriteTextFile(const TEXT_lines_s& lines, const std::string& name, bool overwrites)
{
    TextFile file;
    if (file.OpenForWriting(name) != 0)
        return WriteResult::notOpened;
    if (!overwrites && CFI_ask_file_exist(name) == 0)
        return WriteResult::exists;
    for (const UString& line : lines)
        if (file.WriteLine(line.utf8_str()) != 0)
            return WriteResult::notWritten;
    return file.Close() == 0 ? WriteResult::written : WriteResult::notWritten;  // Only closing keeps anything
}

bool AskWhetherToOverwrite()
{
    return mtWarningDialog(nat110("Save As Error"),
               { nat110("The specified file already exists."), nat110("Do you want to overwrite it.") },
               { nat110("Yes"), nat110("##02No") })
        == UIFW_RESULT_okay;
}

// Two lines, none when all went well.
TEXT_lines_s DescribeFailure(WriteResult result)
{
    const char* chooseAnother = nat110("Choose a new file for saving the note text.");
    switch (result) {
    case WriteResult::notOpened: return { nat110("The specified file could not be opened."), chooseAnother };
    case WriteResult::notWritten:
        return { nat110("The note text cannot be written to the specified file."), chooseAnother };
    // Also taken for exists, which remains when the user declined to overwrite: the empty result
    // makes SaveTextAs end without an error box.
    default: return {};
    }
}

// None when the user cancelled.
std::optional<std::string> AskFile(const char* title, const char* cue)
{
    constexpr int textFileBox = 61;
    std::string name;
    const int answer = mtFileSelection(textFileBox, nat110(title), nat110(cue), name);
    return answer == UIFW_RESULT_okay ? std::optional(name) : std::nullopt;
}

// A folder's path ends without a name.
bool LacksLabel(const std::string& path)
{
    std::string directory, name;
    CFI_split_filespec(path, -1, directory, name);
    return !name.empty() && name.find('.') == name.npos;
}

}

void UICompTextWithEditControls::SaveTextAs()
{
    const TEXT_lines_s lines = m_textblock->GetUncommittedText();
    while (std::optional<std::string> name =
               AskFile("Save Note to File", "Enter file name in which to save the current note")) {
        // A name such as "notes" gets the label txt, while "notes.v2" stays as it is, because any
        // dot in the name counts as the start of a label.
        if (LacksLabel(*name))
            name = CFI_append_label(*name, "txt");
        WriteResult result = WriteTextFile(lines, *name, false);
        if (result == WriteResult::exists && AskWhetherToOverwrite())
            result = WriteTextFile(lines, *name, true);
        const TEXT_lines_s failure = DescribeFailure(result);
        if (failure.empty())
            return;
        mtErrorDialog(nat110("Save As Error"), failure);
    }
}

void UICompTextWithEditControls::InsertTextFromFile()
{
    while (const std::optional<std::string> name =
               AskFile("Read Note from File", "Enter file name from which to read additional note text")) {
        TextFile file;
        std::string text;
        if (file.OpenForReading(*name) == 0 && file.ReadAll(text) == 0) {
            // A zero byte would end the text; as another control character it is removed and reported.
            std::ranges::replace(text, '\0', '\x01');
            InsertFileText(text);
            return;
        }
        mtErrorDialog(nat110("Include File Error"),
            { nat110("Text cannot be read from selected include file."), nat110("Choose a new include file.") });
    }
}

void UICompTextWithEditControls::InsertFileText(const UString& text)
{
    const UString readable(text.characters());
    TEXT_lines_s lines = TEXT_split_lines(readable);
    bool hadControlCharacters = false;
    // FixupText is tried only when the lines aren't legal as they stand. If it finds errors, the
    // lines go into the editor unresolved, where the user can correct them.
    if (!m_textblock->PreprocessText(lines, &hadControlCharacters))
        lines = UICompTextWithSymbols::FixupText(lines, CONTEXT_ask_work_part()).value_or(lines);

    // The formatted editor gets the lines in place of its whole text, the plain field takes them
    // at the cursor.
    if (m_textblock->IsWYSIWYGTextEditorAvailable())
        m_textblock->SetText(lines);
    else
        m_textblock->InsertLinesAtCursorLocation(lines);

    mtStatusArea(" ");
    // Tests the whole text in the editor, not just the inserted lines, so a note with other
    // content is never cleared here.
    if (hadControlCharacters && std::ranges::all_of(m_textblock->GetUncommittedText(), &UString::empty))
        m_textblock->ClearAllText();
    else if (hadControlCharacters)
        UIFW_ask_uifw()->message(nat110("Unsupported control characters were removed from text"));
    // The detour through single characters replaced bytes that can't be decoded, so a difference
    // from the original shows that this happened.
    if (readable != text)
        UIFW_ask_uifw()->message(nat110("Characters that are not UTF-8 were replaced in text"));
}

}
