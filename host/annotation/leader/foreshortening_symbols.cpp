#include "host/annotation/leader/foreshortening_symbols.h"

#include "host/object_model/schema.h"

namespace Quor::Annot {

OM_SCHEMA(EmbeddedElement, OM::AbstractModelClass);
OM_SCHEMA(ForeshorteningSymbol, OM::ModelClass);
OM_SCHEMA(ForeshorteningSymbolBuilder, OM::ModelClass);

}
