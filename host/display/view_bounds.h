#pragma once

#include <vector>

#include "host/math/boxes_and_planes.h"
#include "host/object_model/object_tags.h"

namespace Quor {

// Box around the shapes of the objects, grown by the factor (1.0 keeps it).
void DSS_FIT_ask_fast_fit_model_bounds(const std::vector<Tag>& objects, int viewSequence, double factor, BOX3_box& box);

// Box around all that a view shows of its part and the components in it, annotations left out.
void DSS_FIT_ask_view_model_bounds(Tag view, BOX3_box& box);

}
