#pragma once

#include <optional>

#include "host/math/points_and_matrices.h"
#include "host/object_model/objects.h"

namespace Quor::Headless {

// Of the face on which a point was made; none for a point on anything else, and once the face is gone.
std::optional<Math::Vector3> AskFaceNormalAt(Tag point);

}
