#pragma once

#include "host/math/displacement.h"
#include "host/object_model/objects.h"

namespace Quor {
class JAX_BASE_BUILDER;
}

namespace Quor::Annot {

// A builder holds picks in another part, from which the displacement leads to its own. What the own part shows of these
// objects there takes their place. False, and nothing changes, when it doesn't show one of them; dead ones don't count.
bool GoOverToShownObjects(JAX_BASE_BUILDER& builder, Tag part, const Math::Displacement& displacement);

}
