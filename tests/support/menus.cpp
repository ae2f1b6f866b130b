/*
 * Opens context menus for a scripted user, and reads their labels or runs an item. Each call opens
 * the menu afresh, so the items match the dialog's present state.
 */
#include "tests/support/menus.h"

#include <algorithm>

#include "host/dialog/handles.h"
#include "host/system/text.h"

namespace Quor::Tests {

GIT_popup_event_s At(const UIFW_handle* handle)
{
    // The menu needs both the handle's id and a point, here its origin.
    return { .handle = handle->ask_id(), .point = handle->ask_origin() };
}

std::vector<std::string> ReadMenu(ScriptedUser& user, const GIT_popup_event_s& event)
{
    std::vector<std::string> labels;
    for (const DYN_POP_item_s* item : user.OpenMenu(event))
        labels.push_back(item->label);
    return labels;
}

Outcome ChooseFromMenu(
    ScriptedUser& user, const std::string& label, const GIT_popup_event_s& event, Error::Place caller)
{
    const std::vector<DYN_POP_item_s*> items = user.OpenMenu(event);
    // The label must match exactly, and the first of equal labels wins. Without a match the
    // refusal names the line of the calling test.
    const auto chosen = std::ranges::find(items, label, &DYN_POP_item_s::label);
    if (chosen == items.end())
        return Outcome(STR_format("The menu has no item %s (line %d)", label.c_str(), static_cast<int>(caller.line())));
    return user.RunMenuItem(*chosen, caller);
}

}
