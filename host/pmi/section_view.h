#pragma once

#include "host/object_model/objects.h"

namespace Quor::PMI {

// A model view with a section of its own.
bool IsLightweightSectionView(Tag view);

// Whether the plane of such a view passes through a body, or through its occurrence.
bool IsBodyActuallyCut(Tag body, Tag sectionView);

}
