#pragma once

#include <string>

namespace Quor::Session {

// Makes the dialogs of a sibling library known until the program ends; once is enough. The file is looked for in the
// present folder, then beside the host's library.
void LoadLibrary(const std::string& file);

}
