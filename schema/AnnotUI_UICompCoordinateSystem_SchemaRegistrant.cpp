/*
 * Describes UICompCoordinateSystem to the object model as a component without listed attributes.
 */
#include "annotation/plane/AnnotUI_UICompCoordinateSystem.h"
#include "host/object_model/schema.h"

namespace Quor::AnnotUI {

OM_SCHEMA(UICompCoordinateSystem, OM::Component);

}
