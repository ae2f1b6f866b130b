/*
 * Describes UICompPmiAttributeValue to the object model as an abstract component with two
 * attributes.
 */
#include "host/object_model/schema.h"
#include "pmi/attribute/PMIUI_UICompPmiAttributeValue.h"

namespace Quor::PMIUI {

OM_SCHEMA(UICompPmiAttributeValue, OM::AbstractComponent,
    OM_ATTRIBUTE(0, m_title),
    OM_ATTRIBUTE(1, m_keystrokeObservedItem));

}
