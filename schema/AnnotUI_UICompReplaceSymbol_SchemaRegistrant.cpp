/*
 * Declares the schema of the symbol replacement dialog, with six attributes from the symbol group
 * to a flag.
 */
#include "annotation/text/AnnotUI_UICompReplaceSymbol.h"
#include "host/object_model/schema.h"

namespace Quor::AnnotUI {

OM_SCHEMA(UICompReplaceSymbol, OM::Dialog,
    OM_ATTRIBUTE(0, m_symbolGroup),
    OM_ATTRIBUTE(1, m_selNode),
    OM_ATTRIBUTE(2, m_symbol),
    OM_ATTRIBUTE(3, m_replaceAll),
    OM_ATTRIBUTE(4, m_reuseLibraryBrowser),
    OM_ATTRIBUTE(5, m_expandDisabled));

}
