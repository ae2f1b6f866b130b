#include "host/dialog/preview_block.h"

#include "host/object_model/schema.h"

namespace Quor {

OM_SCHEMA(UIFW_preview_block, OM::Component, OM_ATTRIBUTE(0, m_on), OM_ATTRIBUTE(1, m_dynamic));

}
