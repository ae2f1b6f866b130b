#pragma once

#include "host/math/points_and_matrices.h"
#include "host/object_model/objects.h"

namespace Quor {
struct KZUI_selection_s;
}

namespace Quor::Headless {

// Puts the cursor on a device position of a view and finds the point to which it snaps there: one of the object that
// the user means, if that has one there, else the nearest.
void MoveCursor(KZUI_selection_s& selection, const Math::Point3& device, Tag view, Tag meant = NULL_TAG);

// Closest object under the cursor that the type filter accepts, 0 none. Points go before curves and annotations, these
// before faces, and faces before bodies.
Tag FindObjectUnderCursor(KZUI_selection_s& selection);

// Where an object counts as picked when no cursor met it: the middle of a curve, else of its box.
Math::Point3 FindPlaceOn(Tag object);

}
