#pragma once

#include "host/object_model/class_registry.h"
#include "host/system/errors.h"
#include "host/system/text.h"

namespace Quor::PMIUI {

// The body of an operation that the navigator's own class must supply.
[[noreturn]] inline void RaiseAbstractMethod(
    const char* method, const OM::Object* object, Error::Place place = Error::Place::current())
{
    constexpr int abstractMethod = Error::Code<580203, "Attempt to invoke an abstract method.">;
    ERROR_raise(abstractMethod,
        STR_format("Attempt to invoke abstract method %s on &%p of class %s", method, static_cast<const void*>(object),
            object ? OM_ask_class_name(object->GetClassId()) : ""),
        place);
}

}
