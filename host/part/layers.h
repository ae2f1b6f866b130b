#pragma once

#include "host/object_model/objects.h"

namespace Quor {

// The layer on which the user works: the preference "WorkLayer", 1 at start.
int LAYER_ask_global_work();

// 0 for what is no entity.
int ES_ask_entity_layer(Tag object);

}
