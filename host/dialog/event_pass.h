#pragma once

#include <functional>

#include "host/dialog/component.h"

namespace Quor {

// Whether the user can act on the component: it, its owners and its groups are shown and sensitive.
bool CanTakeInput(const UICOMP& component);

// The way into dialogs for every action of the user, and for calls from outside. The action answers whether it was
// taken. An exception ends it and is shown in the error box. When the outermost action has returned, what waited for it
// runs (closing, fresh trees, queued calls), and the memory of destroyed components goes.
bool PerformAction(const std::function<bool()>& action);

}
