#pragma once

#include <vector>

#include "host/dialog/handles.h"
#include "host/dialog/input_box.h"

namespace Quor::Session {

// What the current dialog shows in the graphics window, oldest first. A session counts them from 1.
std::vector<UIFW_handle*> AskHandles();
std::vector<UIFW_gwif_dialog*> AskInputBoxes();

}
