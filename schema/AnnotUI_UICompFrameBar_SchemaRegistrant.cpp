/*
 * Registers the frame bar dialog with no attributes of its own.
 */
#include "annotation/frame_bar/AnnotUI_UICompFrameBar.h"
#include "host/object_model/schema.h"

namespace Quor::AnnotUI {

OM_SCHEMA(UICompFrameBar, OM::Dialog);

}
