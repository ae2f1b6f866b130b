#pragma once

#include "host/dialog/handles.h"

namespace Quor::AnnotUI {

// Stands at the end of a leader, which the user drags with it.
class LeaderHandle : public UIFW_point_handle {
    OM_CLASS(LeaderHandle, UIFW_point_handle)
};

}
