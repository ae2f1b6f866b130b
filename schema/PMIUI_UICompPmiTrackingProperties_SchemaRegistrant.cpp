/*
 * Describes UICompPmiTrackingProperties to the object model as a dialog with eight attributes,
 * numbered from 0 to 7, of which the first is its one group.
 */
#include "host/object_model/schema.h"
#include "pmi/attribute/PMIUI_UICompPmiTrackingProperties.h"

namespace Quor::PMIUI {

OM_SCHEMA(UICompPmiTrackingProperties, OM::Dialog,
    OM_ATTRIBUTE(0, m_group),
    OM_ATTRIBUTE(1, m_findLabel),
    OM_ATTRIBUTE(2, m_findProperty),
    OM_ATTRIBUTE(3, m_refreshButton),
    OM_ATTRIBUTE(4, m_propertiesList),
    OM_ATTRIBUTE(5, m_loadDefaultSettings),
    OM_ATTRIBUTE(6, m_versionUp),
    OM_ATTRIBUTE(7, m_updateTrackingProperties));

}
