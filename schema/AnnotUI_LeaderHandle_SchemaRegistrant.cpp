/*
 * Describes LeaderHandle to the object model as a component without listed attributes.
 */
#include "annotation/leader/AnnotUI_LeaderHandle.h"
#include "host/object_model/schema.h"

namespace Quor::AnnotUI {

OM_SCHEMA(LeaderHandle, OM::Component);

}
