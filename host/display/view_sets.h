#pragma once

#include <vector>

#include "host/object_model/objects.h"

// Views that keep what they show: no cut may change them.

namespace Quor {

// One of the standard views, "Top" to "Trimetric".
bool VIEW_is_canned(Tag view);

bool VIEW_is_member_of_view_set(Tag view);

}

namespace Quor::Headless {

// Of views of one part that belong together.
Tag CreateViewSet(const std::vector<Tag>& views);

}
