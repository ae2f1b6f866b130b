#include "host/dialog/reset_block.h"

#include "host/dialog/command.h"
#include "host/dialog/component_tree.h"
#include "host/dialog/event_pass.h"
#include "host/dialog/framework.h"
#include "host/object_model/schema.h"

namespace Quor {

void UIFW::PerformReset(UICOMP* component)
{
    const UIFW_command* command = component->ask_command();
    if (command && command->IsEditing()) {
        RunAfterAction(*command, &UIFW_command::StartOver);
        return;
    }
    for (UICOMP* member : AskTree(*component))
        if (member->reset())
            member->set_default_configuration();
    component->set_data_from_customer_default(AskWorkUnits());
    component->update();

    // The new configuration may have replaced components, which no undo brings back.
    if (command)
        RunAfterAction(*command, &UIFW_command::ForgetActions);
}

}

namespace Quor::UI::FW {

OM_SCHEMA(Reset, OM::Component);

}
