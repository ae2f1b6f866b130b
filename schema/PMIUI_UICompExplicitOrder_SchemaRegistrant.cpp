/*
 * Registers the explicit order dialog with no attributes listed.
 */
#include "host/object_model/schema.h"
#include "pmi/tools/PMIUI_UICompExplicitOrder.h"

namespace Quor::PMIUI {

OM_SCHEMA(UICompExplicitOrder, OM::Dialog);

}
