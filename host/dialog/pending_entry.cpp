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

}

void PendingEntry::Set(const UICOMP& field, std::function<bool()> enter)
{
    *s_entry = { field.GetTag(), std::move(enter) };
}

void PendingEntry::Forget() { *s_entry = {}; }

const UICOMP* PendingEntry::AskField() { return OM::TagToTypedPointer<UICOMP>(s_entry->field); }

bool PendingEntry::Enter()
{
    const Entry entry = std::exchange(*s_entry, {});
    const auto* field = OM::TagToTypedPointer<UICOMP>(entry.field);
    return !field || !field->CanTakeInput() || entry.enter();
}

}
