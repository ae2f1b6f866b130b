#pragma once

#include "host/system/main_window.h"

namespace Quor {

// While some dialogs are in use, the user can't expand a view. The flag says whether the dialog has to allow it again.
template <class Flag> void ForbidExpandingViews(bool inUse, Flag& isForbidden)
{
    MB_menubar_s* menubar = MB_ask_main_menubar();
    if (inUse) {
        isForbidden = !smUIinState(menubar, viewsCannotExpand);
        smUIenterState(menubar, viewsCannotExpand);
    } else if (isForbidden) {
        isForbidden = false;
        smUIexitState(menubar, viewsCannotExpand);
    }
}

}
