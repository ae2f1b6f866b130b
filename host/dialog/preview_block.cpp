#include "host/dialog/preview_block.h"

#include "host/dialog/command.h"
#include "host/object_model/schema.h"

namespace Quor {

void UIFW_preview_block::SetPreviewOn(bool on)
{
    m_on = on;
    const UIFW_command* command = ask_command();
    if (!on && command)
        command->AskDialog()->delete_preview();
}

OM_SCHEMA(UIFW_preview_block, OM::Component, OM_ATTRIBUTE(0, m_on), OM_ATTRIBUTE(1, m_dynamic), OM_ATTRIBUTE(2, m_isResultAllowed), OM_ATTRIBUTE(3, m_showsResult));

}
