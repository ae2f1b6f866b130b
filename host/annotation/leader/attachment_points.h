#pragma once

#include "host/math/points_and_matrices.h"
#include "host/object_model/objects.h"

namespace Quor {

// A hidden point of the work part at which a leader can end. It follows the object, on which it need not lie: the
// centre of an arc doesn't. 0 for a dead object.
Tag LEADER_create_attachment_point(Tag object, const Math::Point3& point);

}
