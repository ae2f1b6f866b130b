#pragma once

#include "host/object_model/objects.h"

namespace Quor::PMI {

// A model view with a section of its own.
bool IsLightweightSectionView(Tag view);

}
