#include "host/dialog/scene_dialog.h"

#include "host/object_model/schema.h"

namespace Quor::UI::FW {

OM_SCHEMA(SceneDialog, OM::Component);
OM_SCHEMA(Hotspot, OM::Component);

}
