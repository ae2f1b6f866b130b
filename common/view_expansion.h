#pragma once

#include "host/system/main_window.h"

namespace Quor {

// While some dialogs are open, the user can't expand a view. Answers whether the caller has to allow it again.
inline bool ForbidExpandingViews()
{
    const bool wasAllowed = !smUIinState(MB_ask_main_menubar(), viewsCannotExpand);
    smUIenterState(MB_ask_main_menubar(), viewsCannotExpand);
    return wasAllowed;
}

inline void AllowExpandingViews() { smUIexitState(MB_ask_main_menubar(), viewsCannotExpand); }

}
