#pragma once

#include "host/annotation/symbol/custom_symbol_object.h"

namespace Quor::Headless {

// An instance of a symbol of the library, in the work part.
Annot::BaseUserSymbol* CreateSymbol(const char* path);

}
