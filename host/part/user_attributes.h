#pragma once

#include <optional>

#include "host/object_model/objects.h"
#include "host/system/ustring.h"

namespace Quor::Part {

// Text that users keep with an object or part under a title; none without it.
std::optional<UString> AskAttribute(Tag object, const UString& title);

}

namespace Quor::Headless {

void SetAttribute(Tag object, const UString& title, const UString& value);

}
