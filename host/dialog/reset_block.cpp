#include "host/dialog/reset_block.h"

#include "host/object_model/schema.h"

namespace Quor::UI::FW {

OM_SCHEMA(Reset, OM::Component);

}
