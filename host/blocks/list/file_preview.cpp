/*
 * Gives the preview's schema its chosen file and its shown one.
 */
#include "host/blocks/list/file_preview.h"

#include "host/object_model/schema.h"

namespace Quor::PorticoUI {

OM_SCHEMA(FilePreview, OM::Component, OM_ATTRIBUTE(0, m_file), OM_ATTRIBUTE(1, m_shownFile));

}
