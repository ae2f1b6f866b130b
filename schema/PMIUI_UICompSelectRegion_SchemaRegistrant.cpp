/*
 * Describes UICompSelectRegion to the object model as a component that adds no attributes.
 */
#include "host/object_model/schema.h"
#include "pmi/tolerance/PMIUI_UICompSelectRegion.h"

namespace Quor::PMIUI {

OM_SCHEMA(UICompSelectRegion, OM::Component);

}
