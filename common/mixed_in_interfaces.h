#pragma once

#include <cstring>
#include <typeinfo>

#include "host/object_model/schema.h"

namespace Quor {

// The interface of an object that stands under a name or type, out of those that its class mixes in; else none. What a
// class does not find, it leaves to its base.
template <class... Interfaces, class Object> void* FindInterface(Object* object, const char* name)
{
    void* found = nullptr;
    ((std::strcmp(OM::TypeName<Interfaces>::value, name) == 0 && (found = static_cast<Interfaces*>(object))) || ...);
    return found;
}

template <class... Interfaces, class Object> void* FindInterface(Object* object, const std::type_info& type)
{
    void* found = nullptr;
    ((type == typeid(Interfaces) && (found = static_cast<Interfaces*>(object))) || ...);
    return found;
}

}
