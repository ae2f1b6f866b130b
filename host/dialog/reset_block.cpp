#include "host/dialog/reset_block.h"

#include "host/dialog/command.h"
#include "host/dialog/component_tree.h"
#include "host/dialog/event_pass.h"
#include "host/dialog/framework.h"
#include "host/object_model/schema.h"

namespace Quor {

namespace {

class ResetScope {
public:
    explicit ResetScope(UIFW_command* command) : m_command(command) { Set(true); }
    ResetScope(const ResetScope&) = delete;
    ~ResetScope() { Set(false); }

private:
    void Set(bool isInReset)
    {
        if (m_command)
            m_command->SetInReset(isInReset);
    }

    UIFW_command* m_command;
};

}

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
    UIFW_command* command = component->ask_command();
    if (command && command->IsEditing()) {
        RunAfterAction(*command, &UIFW_command::StartOver);
        return;
    }
    const ResetScope resetting(command);
    for (UICOMP* member : AskTree(*component))
        if (!member->IsDestroyed() && member->reset())
            member->set_default_configuration();
    component->set_data_from_customer_default(AskWorkUnits());
    component->update();

    // The new configuration may have replaced components, which no undo brings back.
    if (command)
        RunAfterAction(*command, &UIFW_command::ForgetActions);
}

}

namespace Quor::UI::FW {

OM_SCHEMA(Reset, OM::Component, OM_ATTRIBUTE(0, m_isHandled));

}
