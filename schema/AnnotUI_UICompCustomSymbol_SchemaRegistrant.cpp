/*
 * Describes the dialog UICompCustomSymbol to the object model, with two attributes.
 */
#include "annotation/custom_symbol/AnnotUI_UICompCustomSymbol.h"
#include "host/object_model/schema.h"

namespace Quor::AnnotUI {

OM_SCHEMA(UICompCustomSymbol, OM::Dialog,
    OM_ATTRIBUTE(0, m_foreshorteningSymbol),
    OM_ATTRIBUTE(1, m_expandDisabled));

}
