/*
 * Declares the schema of the dialog that smashes a custom symbol, with three attributes.
 */
#include "annotation/custom_symbol/AnnotUI_UICompSmashCustomSymbol.h"
#include "host/object_model/schema.h"

namespace Quor::AnnotUI {

OM_SCHEMA(UICompSmashCustomSymbol, OM::Dialog,
    OM_ATTRIBUTE(0, m_symbolGroup),
    OM_ATTRIBUTE(1, m_symbol),
    OM_ATTRIBUTE(2, m_expandDisabled));

}
