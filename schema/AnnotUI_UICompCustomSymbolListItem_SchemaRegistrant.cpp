/*
 * Describes the component UICompCustomSymbolListItem to the object model, with four attributes and
 * no groups among them.
 */
#include "annotation/text/AnnotUI_UICompCustomSymbolListItem.h"
#include "host/object_model/schema.h"

namespace Quor::AnnotUI {

OM_SCHEMA(UICompCustomSymbolListItem, OM::Component,
    OM_ATTRIBUTE(0, m_alignment),
    OM_ATTRIBUTE(1, m_updateReason),
    OM_ATTRIBUTE(2, m_showSymbolAssociativityMenu),
    OM_ATTRIBUTE(3, m_showAlignment));

}
