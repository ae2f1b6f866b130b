#pragma once

#include <string>
#include <vector>

namespace Quor::Session {

// The full class names of all dialogs, in alphabetical order.
std::vector<std::string> AskDialogClasses();

// The one whose name ends like this; refuses an end that fits none or several.
std::string FindDialogClass(const std::string& end);

}
