/*
 * Declares the schema of the locator designator dialog, with seven attributes covering the locator
 * itself and its texts.
 */
#include "host/object_model/schema.h"
#include "pmi/attribute/PMIUI_UICompLocatorDesignator.h"

namespace Quor::PMIUI {

OM_SCHEMA(UICompLocatorDesignator, OM::Dialog,
    OM_ATTRIBUTE(0, m_title),
    OM_ATTRIBUTE(1, m_locatorType),
    OM_ATTRIBUTE(2, m_locatorLetter),
    OM_ATTRIBUTE(3, m_coordinatePlane),
    OM_ATTRIBUTE(4, m_noteText),
    OM_ATTRIBUTE(5, m_subscript),
    OM_ATTRIBUTE(6, m_hotSpotText));

}
