/*
 * Makes a symbol without a dialog, by running a symbol builder from creation through commit to
 * deletion in the work part.
 */
#include "tests/support/custom_symbols.h"

#include "host/annotation/symbol/custom_symbol_builder.h"
#include "host/part/part_context.h"

namespace Quor::Headless {

Annot::BaseUserSymbol* CreateSymbol(const char* path)
{
    JAX_BASE_BUILDER* created = nullptr;
    Annot::CreateBuilder<Annot::BaseCustomSymbolBuilder>(CONTEXT_ask_work_part(), NULL_TAG, &created);
    auto* builder = static_cast<Annot::BaseCustomSymbolBuilder*>(created);
    builder->SetMasterSymbol("", path);
    builder->Commit();
    // Asked for while the builder still exists; the symbol outlives it.
    auto* symbol = static_cast<Annot::BaseUserSymbol*>(builder->AskObject());
    OM_delete_object(builder);
    return symbol;
}

}
