/*
 * Declares the custom symbol dialog schema, with associated objects and their group.
 */
#include "host/object_model/schema.h"
#include "pmi/symbol/PMIUI_UICompCustomSymbol.h"

namespace Quor::PMIUI {

OM_SCHEMA(UICompCustomSymbol, OM::Dialog,
    OM_ATTRIBUTE(0, m_associatedObjectsGroup),
    OM_ATTRIBUTE(1, m_associatedObjects));

}
