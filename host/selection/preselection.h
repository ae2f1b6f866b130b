#pragma once

#include <vector>

#include "host/object_model/objects.h"

// What the user selects while no dialog is open.

namespace Quor {

// Without what has died since.
std::vector<Tag> SEL_ask_preselection();

// From now on only what passes the filter can be selected; none lets everything pass.
void SEL_set_global_filter(bool (*filter)(Tag object));

}

namespace Quor::Headless {

// In place of what was selected.
void Preselect(std::vector<Tag> objects);

}
