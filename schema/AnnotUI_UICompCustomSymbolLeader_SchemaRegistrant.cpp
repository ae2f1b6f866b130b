/*
 * Lists the attributes of the dialog UICompCustomSymbolLeader: origin and leader, each after its
 * group.
 */
#include "annotation/custom_symbol/AnnotUI_UICompCustomSymbolLeader.h"
#include "host/object_model/schema.h"

namespace Quor::AnnotUI {

OM_SCHEMA(UICompCustomSymbolLeader, OM::Dialog,
    OM_ATTRIBUTE(0, m_originGroup),
    OM_ATTRIBUTE(1, m_origin),
    OM_ATTRIBUTE(2, m_leaderGroup),
    OM_ATTRIBUTE(3, m_leader));

}
