/*
 * Describes UICompPmiLineWeld to the object model as a dialog with two attributes.
 */
#include "host/object_model/schema.h"
#include "pmi/symbol/PMIUI_UICompPmiLineWeld.h"

namespace Quor::PMIUI {

OM_SCHEMA(UICompPmiLineWeld, OM::Dialog,
    OM_ATTRIBUTE(0, m_associatedObjectsGroup),
    OM_ATTRIBUTE(1, m_associatedObjects));

}
