#include "host/controls/component_list.h"

#include "host/object_model/schema.h"

namespace Quor {

void UICOMP_list::refresh_dialog() {}

OM_SCHEMA(UICOMP_list, OM::Component);

}
