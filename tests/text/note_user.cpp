/*
 * Drives a text block in an open dialog the way a user would. The constructor makes sure of a work
 * part and a view before it opens the dialog, then drops the messages of the opening, so that a
 * later TakeMessages tells what the test's own steps caused. Start and Read convert between a
 * marked string and the block's lines and selection.
 */
#include "tests/text/note_user.h"

#include "host/part/part_context.h"
#include "tests/text/marked_text.h"

namespace Quor::Tests {

NoteUser::NoteUser(const char* dialog, const char* block, OM::MethodicObject* object, void* initializationData)
    : m_textBlock(block)
{
    if (!CONTEXT_ask_work_part()) {
        Headless::CreatePart("bracket");
        Headless::CreateView();
    }
    Open(dialog, object, initializationData);
    TakeMessages();
}

void NoteUser::Start(const char* marked)
{
    const MarkedText text((UString(marked)));
    Block().SetText(TEXT_split_lines(text.text));
    Block().SelectText(text.start, text.end);
}

std::string NoteUser::Read() const
{
    const auto [start, end] = Block().GetSelectedText();
    const TEXT_lines_s lines = Block().GetDefaultKeyboardFocusComponent()->GetUncommittedValue();
    return MarkedText(TEXT_join_lines(lines), start, end).Write();
}

Outcome NoteUser::Type(const UString& keys, Error::Place caller) { return Type({ In("m_text"), caller }, keys); }

void NoteUser::PressInPalette(const std::string& button, Error::Place caller)
{
    const std::string category = In("m_category"), path = In(button);
    // The offers are tried in their order until the button takes input; from then on the rest are
    // skipped. A button that is already within reach keeps its category.
    for (const auto& offer : Control<UICOMP_enum>(category).ask_offers())
        if (!Control(path).CanTakeInput())
            Choose(category, offer.index);
    Press({ path, caller });
}

std::string NoteUser::AskCategories() const
{
    std::string titles;
    for (const auto& offer : Control<UICOMP_enum>(In("m_category")).ask_offers())
        titles += (titles.empty() ? "" : ", ") + offer.title;
    return titles;
}

AnnotUI::UICompTextWithSymbols& NoteUser::Block() const { return Control<AnnotUI::UICompTextWithSymbols>(m_textBlock); }

}
