/*
 * Describes UICompPmiAttributeValueUrl to the object model as a component with one attribute.
 */
#include "host/object_model/schema.h"
#include "pmi/attribute/PMIUI_UICompPmiAttributeValue.h"

namespace Quor::PMIUI {

OM_SCHEMA(UICompPmiAttributeValueUrl, OM::Component,
    OM_ATTRIBUTE(0, m_urlValue));

}
