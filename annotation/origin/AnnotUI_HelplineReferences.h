#pragma once

#include "host/object_model/objects.h"

namespace Quor {
struct RUBBERBAND_rubberband_data_s;
}

namespace Quor::AnnotUI {

// Whether an object under the cursor can give a helpline is judged by this one: of geometry that a component shows, its
// prototype.
Tag AskHelplineReference(Tag object);

// The annotation that moves aligns to the object where that is shown, if it gives a helpline.
void AlignTo(RUBBERBAND_rubberband_data_s* rubberband, Tag object);

}
