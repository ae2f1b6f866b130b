/*
 * Describes UICompSearchCriteriaItem to the object model as a component with one attribute.
 */
#include "host/object_model/schema.h"
#include "pmi/search/PMIUI_UICompSearchCriteriaItem.h"

namespace Quor::PMIUI {

OM_SCHEMA(UICompSearchCriteriaItem, OM::Component,
    OM_ATTRIBUTE(0, m_separator));

}
