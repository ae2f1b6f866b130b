#pragma once

#include "host/object_model/objects.h"

namespace Quor {

// Brings an object up to date, and what follows it.
void UpdateAtOnce(Tag object);

}
