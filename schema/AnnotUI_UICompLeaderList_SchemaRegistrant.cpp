/*
 * Declares the schema of the leader list component, with three attributes numbered from 0.
 */
#include "annotation/leader/AnnotUI_UICompLeaderList.h"
#include "host/object_model/schema.h"

namespace Quor::AnnotUI {

OM_SCHEMA(UICompLeaderList, OM::Component,
    OM_ATTRIBUTE(0, m_applyToAll),
    OM_ATTRIBUTE(1, m_parallelToScreen),
    OM_ATTRIBUTE(2, m_hideApplyToAll));

}
