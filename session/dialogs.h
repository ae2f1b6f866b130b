#pragma once

#include <string>
#include <vector>

#include "host/object_model/object_tags.h"

namespace Quor {
class ScriptedUser;
}

namespace Quor::Session {

// The full class names of all dialogs, in alphabetical order.
std::vector<std::string> AskDialogClasses();

// The one whose name ends like this; refuses an end that fits none or several.
std::string FindDialogClass(const std::string& end);

// Those that edit an object. Opens and cancels them all, and before them the open dialog.
std::vector<std::string> FindEditors(Tag object, ScriptedUser& user);

}
