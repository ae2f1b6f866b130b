#include "host/dialog/interpreters.h"

#include "host/object_model/schema.h"

namespace Quor {

OM_SCHEMA(UIFW_interpreter, OM::Component);

}
