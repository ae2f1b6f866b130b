/*
 * Declares the schema of the master symbol editing dialog, with two attributes.
 */
#include "annotation/custom_symbol/AnnotUI_UICompEditMasterSymbol.h"
#include "host/object_model/schema.h"

namespace Quor::AnnotUI {

OM_SCHEMA(UICompEditMasterSymbol, OM::Dialog,
    OM_ATTRIBUTE(0, m_reuseLibraryBrowser),
    OM_ATTRIBUTE(1, m_masterSymbolItem));

}
