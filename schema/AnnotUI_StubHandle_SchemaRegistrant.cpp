/*
 * Describes StubHandle to the object model as a component with one attribute.
 */
#include "annotation/leader/AnnotUI_StubHandle.h"
#include "host/object_model/schema.h"

namespace Quor::AnnotUI {

OM_SCHEMA(StubHandle, OM::Component, OM_ATTRIBUTE(0, m_dragAllowed));

}
