#pragma once

#include "host/object_model/objects.h"

namespace Quor {

// It stands for an object of another part, which says what it shows.
bool KLINK_is_object_instantiated(Tag object);

}

namespace Quor::Layout2d {

// Reusable drawings inside a drawing.
class IComponentAPI {
public:
    static bool IsComponentMember(Tag object);
};

}

namespace Quor::Headless {

// Neither links nor 2D components are built here; an object is told that it came from one.
void MarkAsInstantiated(Tag object);
void MarkAsComponentMember(Tag object);

}
