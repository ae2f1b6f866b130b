/*
 * Describes UICompSurfaceFinish to the object model as a dialog that adds no attributes.
 */
#include "host/object_model/schema.h"
#include "pmi/symbol/PMIUI_UICompSurfaceFinish.h"

namespace Quor::PMIUI {

OM_SCHEMA(UICompSurfaceFinish, OM::Dialog);

}
