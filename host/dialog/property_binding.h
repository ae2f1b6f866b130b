#pragma once

#include "host/dialog/component.h"

namespace Quor::Property {

// Writes builder properties by name; from UICOMP::get_property_framework.
class Framework {
public:
    void Set(OM::Object* builder, const char* name, const Value& value);
};

}
