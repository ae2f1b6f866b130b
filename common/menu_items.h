#pragma once

#include <vector>

#include "host/dialog/context_menu.h"

namespace Quor {

// Writes the items of a component into the records that the framework hands to ask_popup_items; answers their number.
int WriteMenuItems(std::vector<DYN_POP_item_s> items, DYN_POP_item_s** records);

}
