#include "host/blocks/style/drafting_block_services.h"

#include "host/automation/property_values.h"
#include "host/dialog/component.h"

namespace Quor::DraftingUI {

bool IBlockServices::IsPropertyOfName(const Property::Value* value, const char* name) const
{
    return value->IsNamed(name);
}

UString UICompUtils::GetOwningCommandDialogName(const UICOMP* component)
{
    UICOMP* dialog = const_cast<UICOMP*>(component);
    while (UICOMP* owner = dialog->ask_parent())
        dialog = owner;
    return dialog->ask_title();
}

}
