#pragma once

#include "host/object_model/objects.h"

namespace Quor {

// Whether only the picture of an object is loaded: a body with its faces and edges, also behind an occurrence, or a
// part that has such bodies and no others.
bool PART_is_lightweight_only(Tag objectOrPart);

}

namespace Quor::Headless {

// For the session; undo doesn't reach it.
void LoadOnlyPictureOf(Tag body);

}
