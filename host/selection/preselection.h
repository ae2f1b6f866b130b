#pragma once

#include <vector>

#include "host/object_model/objects.h"

// What the user selects while no dialog is open.

namespace Quor {

// Without what has died since.
std::vector<Tag> SEL_ask_preselection();

// Until the next dialog opens, only what passes the filter can be selected; none lets everything pass.
using SEL_global_filter = bool (*)(Tag object);
void SEL_set_global_filter(SEL_global_filter filter);
SEL_global_filter SEL_ask_global_filter();

}

namespace Quor::Headless {

// In place of what was selected.
void Preselect(std::vector<Tag> objects);

}
