#pragma once

#include <vector>

#include "host/selection/type_filters.h"

namespace Quor {

// The kinds of objects with which an attribute may be associated.
std::vector<SEL_filter_triple_s> uicomp_pmi_attr_ask_owner_filter(Tag attribute);

}
