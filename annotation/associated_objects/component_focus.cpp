/*
 * Moves the focus to a component or to the one after it, and refreshes the items of that next one.
 * Given raises an error for a null component before the framework is asked.
 */
#include "annotation/associated_objects/component_focus.h"

#include "host/dialog/component.h"
#include "host/dialog/dialog_items.h"
#include "host/dialog/framework.h"
#include "host/system/errors.h"

namespace Quor {

namespace {

UICOMP* Given(UICOMP* component)
{
    constexpr int nullComponent = Error::Code<3720003, "A Null component object was specified.">;
    if (!component)
        ERROR_raise(nullComponent, "A Null component object was specified.");
    return component;
}

UICOMP* AskNext(UICOMP* component) { return UIFW_ask_uifw()->AskNextComponent(Given(component)); }

}

void FocusComponent(UICOMP* component) { UIFW_ask_uifw()->SetFocus(Given(component)); }

// If no component follows, FocusComponent gets none and raises the null component error.
void FocusNextComponent(UICOMP* component) { FocusComponent(AskNext(component)); }

void RefreshNextComponentItems(UICOMP* component)
{
    UICOMP* next = AskNext(component);
    // In contrast, a missing next component or static dialog is passed over silently here.
    if (DLG_cb_data_s* dialog = next ? next->ask_static_dialog() : nullptr)
        mtUpdateItemValues(dialog);
}

}
