#pragma once

#include "host/object_model/objects.h"
#include "host/system/errors.h"

// What the session knows of its parts beside their content. Undo doesn't reach it.

namespace Quor {

constexpr int partIsNotLoaded = Error::Code<641073, "The part could not be loaded fully.">;

// Loads a part with all its components; false when one of them can't be loaded.
bool PART_load_fully(Tag part);

// The user has changed it, so that it should be saved.
void PART_set_user_modified(Tag part);
bool PART_is_user_modified(Tag part);

// While the mark is set, changes don't count as the user's. Answers whether it was set before.
bool PART_set_transient_mod(Tag part, bool isTransient = true);

}

namespace Quor::Headless {

// Its file is gone.
void MakeUnloadable(Tag part);

}
