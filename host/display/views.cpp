#include "host/display/views.h"

#include "host/object_model/schema.h"

namespace Quor {

OM_SCHEMA(VIEW_base, OM::ModelClass);

}
