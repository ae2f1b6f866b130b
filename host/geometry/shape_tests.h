#pragma once

#include "host/math/points_and_matrices.h"
#include "host/object_model/objects.h"

namespace Quor {

// Centre and radius of a circle or circular arc, edges included; false for anything else.
bool CONSTRAINT_ask_circle_data(Tag object, Math::Point3& centre, double& radius);

}

namespace Quor::ModlUtils {

// The preference "HybridModeling", on at start.
bool IsHybridModelingEnabled();

// Such geometry gives no helplines while the mode is off.
bool DoesInputTagBelongToHybridBody(Tag object);

}
