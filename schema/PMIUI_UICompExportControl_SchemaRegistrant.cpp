/*
 * Registers the export control dialog, using the UICompEMarking header.
 */
#include "host/object_model/schema.h"
#include "pmi/attribute/PMIUI_UICompEMarking.h"

namespace Quor::PMIUI {

OM_SCHEMA(UICompExportControl, OM::Dialog);

}
