#include "host/dialog/command.h"

#include "host/object_model/schema.h"

namespace Quor {

OM_SCHEMA(UIFW_command, OM::ModelClass);
OM_SCHEMA(UIFW_options, OM::ModelClass);

}
