#include "host/drawing/parts_list.h"

#include "host/object_model/schema.h"

namespace Quor {

OM_SCHEMA(PLIST_cell, OM::ModelClass);

}
