/*
 * Registers the node geometry model class with no attributes listed.
 */
#include "host/object_model/schema.h"
#include "pmi/navigator/PMIUI_NodeGeometry.h"

namespace Quor::PMIUI {

OM_SCHEMA(NodeGeometry, OM::ModelClass);

}
