#pragma once

#include "host/object_model/objects.h"

namespace Quor {

bool DIM_ORD_is_ordinate_dim(Tag object);

// 0 for anything else, and when the origin is gone.
Tag DIM_ORD_ask_origin_of_ordinate(Tag dimension);

}
