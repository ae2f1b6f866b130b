/*
 * Declares the schema of the part identification dialog, where the item name and its modifier are
 * separate attributes, 4 and 5.
 */
#include "host/object_model/schema.h"
#include "pmi/attribute/PMIUI_UICompPartIdentification.h"

namespace Quor::PMIUI {

OM_SCHEMA(UICompPartIdentification, OM::Dialog,
    OM_ATTRIBUTE(0, m_title),
    OM_ATTRIBUTE(1, m_partIdentifier),
    OM_ATTRIBUTE(2, m_revision),
    OM_ATTRIBUTE(3, m_nomenclature),
    OM_ATTRIBUTE(4, m_itemName),
    OM_ATTRIBUTE(5, m_itemNameModifier),
    OM_ATTRIBUTE(6, m_descriptiveModifier));

}
