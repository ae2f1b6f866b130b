#include "flat/component_focus.h"

#include "host/dialog/component.h"
#include "host/dialog/framework.h"
#include "host/system/errors.h"

namespace Quor {

void FocusComponent(UICOMP* component)
{
    constexpr int nullComponent = 3720003;
    if (!component)
        ERROR_raise("component_focus", __LINE__, nullComponent, "A Null component object was specified.");
    component->ask_framework()->SetFocus(component);
}

void FocusNextComponent(UICOMP* component) { FocusComponent(component->ask_framework()->AskNextComponent(component)); }

}
