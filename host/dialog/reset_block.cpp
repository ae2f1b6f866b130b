#include "host/dialog/reset_block.h"

#include "host/dialog/command.h"
#include "host/dialog/event_pass.h"
#include "host/dialog/framework.h"
#include "host/object_model/schema.h"

namespace Quor {

bool UICOMP::reset() { return true; }

void UICOMP::set_reset_resetter(UI::FW::IResetter* resetter)
{
    if (UIFW_command* command = ask_command())
        command->SetResetter(resetter);
}

bool UICOMP::IsInReset() const
{
    const UIFW_command* command = ask_command();
    return command && command->IsInReset();
}

void UIFW::PerformReset(UICOMP* component)
{
    if (const UIFW_command* command = component->ask_command())
        RunAfterAction(*command, &UIFW_command::Reset);
}

}

namespace Quor::UI::FW {

OM_SCHEMA(Reset, OM::Component, OM_ATTRIBUTE(0, m_isHandled));

}
