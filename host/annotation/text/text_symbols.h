#pragma once

#include "host/automation/builder_base.h"

namespace Quor {
class ANNOT_annotation;
}

namespace Quor::Annot {

class BaseUserSymbol;
struct TextSymbol;

// A name for the token of a further symbol, unique among these.
UString FindFreeTokenName(const std::vector<TextSymbol>& symbols, const UString& symbolName);

// The token of an instance takes the name of its present master, in the text of whatever carries it.
void RenameSymbolToken(const BaseUserSymbol& instance);

// The same symbols with instances of their own, in the same part unless one is given.
std::vector<TextSymbol> CopySymbolInstances(std::vector<TextSymbol> symbols, Tag part = NULL_TAG);

// Gives the symbols in all texts of a builder and of its parts instances of their own; false when it has none.
bool CopySymbolInstances(JAX_BASE_BUILDER& builder);

// Their instances are deleted with the annotation from now on.
void AttachSymbolInstances(const std::vector<TextSymbol>& symbols, ANNOT_annotation& annotation);

// The same for the symbols in all texts of a builder and of its parts.
void AttachSymbolInstances(const JAX_BASE_BUILDER& builder, ANNOT_annotation& annotation);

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
