// Opens the dialog of the sibling library. A message would tell of something that wasn't installed.

#include <string_view>

#include "host/dialog/scripted_user.h"
#include "host/display/views.h"
#include "host/part/parts.h"
#include "host/system/message_log.h"
#include "host/system/reset.h"

int main()
{
    using namespace Quor;
    Headless::CreatePart("part");
    Headless::CreateView();
    UICOMP* dialog = ScriptedUser().Open("Sibling::StampDialog");
    const bool works =
        dialog && std::string_view(dialog->ask_title()) == "Stamp" && MessageLog::Get().AskShown().empty();
    System::ResetAll();
    return works ? 0 : 1;
}
