#include "host/dialog/pending_entry.h"

#include "host/dialog/component.h"
#include "host/system/reset.h"

namespace Quor {

namespace {

struct Entry {
    Tag field = NULL_TAG;
    std::function<bool()> enter;
};
System::SessionState<Entry> s_entry;

// An undo that brings the typed text back lets it wait again.
Entry TakeEntry()
{
    Entry entry = std::exchange(*s_entry, {});
    if (entry.field)
        OM::UndoLog::AddHandler([entry] { *s_entry = entry; });
    return entry;
}

}

void PendingEntry::Set(const UICOMP& field, std::function<bool()> enter)
{
    *s_entry = { field.GetTag(), std::move(enter) };
}

void PendingEntry::Forget() { TakeEntry(); }

const UICOMP* PendingEntry::AskField() { return OM::TagToTypedPointer<UICOMP>(s_entry->field); }

bool PendingEntry::Enter()
{
    const Entry entry = TakeEntry();
    const auto* field = OM::TagToTypedPointer<UICOMP>(entry.field);
    return !field || !field->CanTakeInput() || entry.enter();
}

}
