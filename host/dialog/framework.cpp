#include "host/dialog/framework.h"

#include "host/object_model/schema.h"

namespace Quor {

OM_SCHEMA(UIFW, OM::ModelClass);

}
