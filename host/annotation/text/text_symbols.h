#pragma once

#include "host/automation/builder_base.h"

namespace Quor::Annot {

// One row of the list of custom symbols in a text: names the instance.
class CustomSymbolListItemBuilder : public JAX_BASE_BUILDER {
    OM_CLASS(CustomSymbolListItemBuilder, JAX_BASE_BUILDER)
public:
    VALUE(Tag, Symbol);
    VALUE(UString, SymbolName);
    VALUE(int, Alignment);
};

// Whether the text editors show the category "Parts List", which a site may switch off.
bool GetAllowPartsListSymbolVisibility();

}
