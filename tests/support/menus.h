#pragma once

#include "host/dialog/context_menu.h"
#include "host/dialog/scripted_user.h"

namespace Quor::Tests {

// Where the context menu of a handle opens.
GIT_popup_event_s At(const UIFW_handle* handle);

// What the user reads in it.
std::vector<std::string> ReadMenu(ScriptedUser& user, const GIT_popup_event_s& event = {});

// Refused when the menu has no such item.
Outcome ChooseFromMenu(ScriptedUser& user, const std::string& label, const GIT_popup_event_s& event = {},
    Error::Place caller = Error::Place::current());

}
