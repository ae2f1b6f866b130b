#include "host/dialog/last_choice.h"

#include "host/dialog/command.h"

namespace Quor {

void OnUndoInDialog(const UICOMP& dialog, std::function<void()> takeBack)
{
    OM::UndoLog::AddHandler([command = OM_ask_object_tag(dialog.ask_command()), takeBack = std::move(takeBack)] {
        if (TAG_ask_pointer_of_tag(command))
            takeBack();
    });
}

}
