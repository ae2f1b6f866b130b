#pragma once

#include "host/automation/interface_registry.h"
#include "host/part/part_context.h"
#include "host/system/errors.h"
#include "host/system/text.h"

namespace Quor {

// Has a collection make the builder with which a dialog works, in the work part: for an object to edit, or for a new
// one. Raises the code of a builder that can't be made, with the failure and the text of the code.
template <class Collection>
JAX_BASE_BUILDER* StartBuilder(
    JAM::Creator Collection::*create, Tag edited, const char* failure, Error::Place place = Error::Place::current())
{
    JAX_BASE_BUILDER* builder = nullptr;
    if (const int code = (Journalled<Collection>().*create)(CONTEXT_ask_work_part(), edited, &builder))
        ERROR_raise(code, STR_format("%s\n%s", failure, ERROR_decode(code)), place);
    return builder;
}

}
