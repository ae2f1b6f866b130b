/*
 * Describes UICompPmiAttributeValueString to the object model as a component with one attribute.
 */
#include "host/object_model/schema.h"
#include "pmi/attribute/PMIUI_UICompPmiAttributeValue.h"

namespace Quor::PMIUI {

OM_SCHEMA(UICompPmiAttributeValueString, OM::Component,
    OM_ATTRIBUTE(0, m_stringValue));

}
