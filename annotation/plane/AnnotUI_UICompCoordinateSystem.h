#pragma once

#include "host/controls/direction_fields.h"

namespace Quor::AnnotUI {

// "Specify Plane" of the PMI plane block.
class UICompCoordinateSystem : public UICOMP_coord_system {
    OM_CLASS(UICompCoordinateSystem, UICOMP_coord_system)
public:
    void set_default_configuration() override;
};

}
