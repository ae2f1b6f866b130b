/*
 * Keeps one function per field that takes its unfinished input back, until Drop runs it.
 */
#include "host/dialog/unfinished_input.h"

#include <map>

#include "host/dialog/component.h"
#include "host/dialog/component_tree.h"
#include "host/system/reset.h"

namespace Quor {

namespace {

// By field.
System::SessionState<std::map<Tag, std::function<void(UICOMP&)>>> s_drops;

}

void UnfinishedInput::Set(const UICOMP& field, std::function<void(UICOMP&)> drop)
{
    // Clears out fields that are gone, which Drop would no longer meet in a tree.
    std::erase_if(*s_drops, [](const auto& entry) { return !TAG_ask_pointer_of_tag(entry.first); });
    (*s_drops)[field.GetTag()] = std::move(drop);
}

void UnfinishedInput::Drop(UICOMP& dialog)
{
    // The entry leaves the map before its function runs, so that function may set a new one.
    for (UICOMP* field : AskTree(dialog))
        if (const auto entry = s_drops->extract(field->GetTag()))
            entry.mapped()(*field);
}

}
