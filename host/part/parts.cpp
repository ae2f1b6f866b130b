#include "host/part/parts.h"

#include "host/object_model/schema.h"

namespace Quor {

OM_SCHEMA(PART_part, OM::ModelClass);

void PART_part::cascade_destroy() { Base::cascade_destroy(); }

}
