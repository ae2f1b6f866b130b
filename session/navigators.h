#pragma once

#include "host/navigator/gadgets.h"
#include "session/line.h"

namespace Quor::Session {

// Plays "COLUMN ITEM": chooses from the context menu of a navigator's column.
void ChooseFromColumnMenu(UITools::Gadget& navigator, Line& line);

}
