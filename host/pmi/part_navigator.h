#pragma once

#include <vector>

#include "host/object_model/objects.h"

namespace Quor {

// The rows of the part navigator show these objects as they are now; a view that is new gets its row.
void PN_refresh_for_objects(const std::vector<Tag>& objects);

}

namespace Quor::Headless {

// Those of the last refresh.
const std::vector<Tag>& AskObjectsRefreshedInNavigator();

// A MVNAV_root_node, which is refreshed with the views of its part as long as it lives.
void ShowInPartNavigator(Tag modelViewsRow);

}
