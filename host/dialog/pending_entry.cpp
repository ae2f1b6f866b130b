#include "host/dialog/pending_entry.h"

#include "host/dialog/command.h"
#include "host/dialog/component.h"
#include "host/system/reset.h"

namespace Quor {

namespace {

struct TypedText {
    Tag field = NULL_TAG;
    int step = 0;
    std::function<Entry()> enter;
};
System::SessionState<TypedText> s_text;

// An undo lets the former text wait again.
TypedText Replace(TypedText text)
{
    TypedText former = std::exchange(*s_text, std::move(text));
    if (former.field || s_text->field)
        OM::UndoLog::AddHandler([former] { *s_text = former; });
    return former;
}

}

void PendingEntry::Set(const UICOMP& field, std::function<Entry()> enter)
{
    const UIFW_command* command = field.ask_command();
    Replace({ field.GetTag(), command ? command->AskLastAction() : 0, std::move(enter) });
}

void PendingEntry::Forget() { Replace({}); }

const UICOMP* PendingEntry::AskField() { return OM::TagToTypedPointer<UICOMP>(s_text->field); }

int PendingEntry::AskStep() { return s_text->step; }

Entry PendingEntry::Enter()
{
    const TypedText text = Replace({});
    const auto* field = OM::TagToTypedPointer<UICOMP>(text.field);
    return field && field->CanTakeInput() ? text.enter() : Entry::unchanged;
}

}
