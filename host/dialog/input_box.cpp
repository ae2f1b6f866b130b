#include "host/dialog/input_box.h"

#include "host/object_model/schema.h"

namespace Quor {

OM_SCHEMA(UIFW_gwif_dialog, OM::Component);

}
