#pragma once

#include "host/object_model/objects.h"
#include "host/system/errors.h"

// What the session knows of its parts beside their content. Undo doesn't reach it.

namespace Quor {

constexpr int partIsNotLoaded = Error::Code<641073, "The part could not be loaded fully.">;

// A part may be loaded only as far as its assembly shows it, without its features, or not at all.
bool PART_is_loaded(Tag part);
bool PART_is_part_fully_loaded(Tag part);
bool OCC_is_part_of_part_occ_loaded(Tag component);

// Loads a part with all its components; false when one of them can't be loaded.
bool PART_load_fully(Tag part);

// The user has changed it, so that it should be saved.
void PART_set_user_modified(Tag part);
bool PART_is_user_modified(Tag part);

// While the mark is set, changes don't count as the user's. Answers whether it was set before.
bool PART_set_transient_mod(Tag part, bool isTransient = true);

}

namespace Quor::Headless {

enum class LoadState { full, partial, unloaded };
void SetLoadState(Tag part, LoadState state);

// Its file is gone.
void MakeUnloadable(Tag part);

}
