#pragma once

#include "host/object_model/objects.h"

namespace Quor {
struct RUBBERBAND_rubberband_data_s;
}

namespace Quor::AnnotUI {

// What stands for an object under the cursor when an annotation aligns to it: geometry that a component shows is judged
// as its prototype.
Tag AskHelplineReference(Tag object);

// The annotation that moves aligns to the object, if that gives a helpline.
void AlignTo(RUBBERBAND_rubberband_data_s* rubberband, Tag reference);

}
