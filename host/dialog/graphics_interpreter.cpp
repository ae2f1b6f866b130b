#include "host/dialog/graphics_interpreter.h"

#include "host/dialog/observers.h"

namespace Quor {

void UIFW_git::NotifyGesture(UIFW_git_client* client, KZUI_SELECTION_GESTURE gesture)
{
    if (m_observer)
        m_observer->OnGesture(this, client, gesture);
}

}
