/*
 * Gives dialog components neutral answers for events, focus and picking, so a subclass overrides
 * just what it needs. Double clicks alone have real behaviour: double_click_filter decides and
 * default_action then launches, both from the edit-object list of the current command.
 */
#include "host/dialog/component_base.h"

#include "host/dialog/command.h"
#include "host/dialog/framework.h"
#include "host/object_model/schema.h"

namespace Quor {

namespace {

const UIFW_options::EditObjectList& AskEditObjectList()
{
    // Looked up at each call, unchecked, so a command must be current.
    return UIFW_ask_uifw()->AskCurrentCommand()->AskOptions()->AskEditObjectList();
}

// Every object is when no kind is named.
bool IsOfKind(Tag object, const SEL::FilterList& kinds)
{
    SEL_filter_s filter;
    // Clearing must come before enabling, or the named kinds would be switched off too.
    if (!kinds.Names().empty())
        SEL_disable_all_types(&filter);
    SEL::FilterManager::EnableInFilter(kinds, &filter);
    return Headless::Accepts(&filter, object);
}

}

UIFW_observer_owner::~UIFW_observer_owner() = default;
bool UIFW_observer_owner::value_changed(UIFW_observer*, double*, int, UIFW_EVENT_t) { return true; }
UIFW_observer_owner* UIFW_observer_owner::ask_default_focus() { return nullptr; }
UIFW_observer_owner* UIFW_observer_owner::ask_default_keyboard_focus() { return nullptr; }

UIFW_git_client::~UIFW_git_client() = default;
void UIFW_git_client::filter(UIFW_git_client*, Tag, bool*) {}
void UIFW_git_client::snap_filter(UIFW_git_client*, Tag, bool*) {}
void UIFW_git_client::drag_filter(SEL_selected_object_s*, KZUI_selection_s*, GIT_presel_csr_hint_t*, bool*) {}
void UIFW_git_client::delete_filter(UIFW_git_client*, Tag&, bool&) {}
void UIFW_git_client::gesture(Tag, KZUI_SELECTION_GESTURE) {}

bool UIFW_git_client::double_click_filter(KZUI_selection_s* selection, Tag object)
{
    const UIFW_options::EditObjectList& list = AskEditObjectList();
    // Without a launcher the answer is false at once; accepts is asked last, for objects of a
    // listed kind.
    return list.launcher && IsOfKind(object, list.objects) && list.accepts(selection, object);
}

void UIFW_git_client::default_action(UIFW_git_client*, Tag object)
{
    // Tests neither kind nor accepts again, so double_click_filter has to be asked first.
    if (const auto launcher = AskEditObjectList().launcher)
        launcher(object);
}

OM_SCHEMA(UIFW_base, OM::AbstractComponent);

}
