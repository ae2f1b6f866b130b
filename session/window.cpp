#include "session/window.h"

#include "host/dialog/component.h"
#include "host/dialog/framework.h"

namespace Quor::Session {

namespace {

// All that a dialog makes is younger than itself.
template <class T> std::vector<T*> AskShown()
{
    std::vector<T*> shown;
    if (const UICOMP* dialog = UIFW_ask_uifw()->AskCurrentDialog())
        for (Tag tag = dialog->GetTag(); tag < OM::g_tags.count; tag++)
            if (T* object = OM::TagToTypedPointer<T>(tag); object && object->ask_visibility())
                shown.push_back(object);
    return shown;
}

}

std::vector<UIFW_handle*> AskHandles() { return AskShown<UIFW_handle>(); }

std::vector<UIFW_gwif_dialog*> AskInputBoxes() { return AskShown<UIFW_gwif_dialog>(); }

}
