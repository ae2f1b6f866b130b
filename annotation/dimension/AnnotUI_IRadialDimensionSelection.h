#pragma once

#include "host/object_model/objects.h"

namespace Quor {
class UICOMP_selection;
}

namespace Quor::AnnotUI {

class UICompDrivingValue;

// What the reference of a radius or diameter may be. It only enables: a dialog that configures it again disables all
// kinds first.
class IRadialDimensionSelection : public OM::IBaseOMInterface {
public:
    // For all measurement methods whose bits are in the mask.
    void ConfigureRadialSelectionsFromMeasurement(
        UICOMP_selection* firstSelection, int methodMask, const UICompDrivingValue* drivingValue) const;
};

}
