#pragma once

#include "host/object_model/objects.h"

namespace Quor {
class UICOMP_selection;
}

namespace Quor::AnnotUI {

class UICompDrivingValue;

// What the references of a length may be. It only enables: a dialog that configures them again disables all kinds
// first.
class ILinearDimensionSelection : public OM::IBaseOMInterface {
public:
    // For all measurement methods whose bits are in the mask.
    void ConfigureLinearSelectionsFromMeasurement(UICOMP_selection* firstSelection, UICOMP_selection* secondSelection,
        int methodMask, const UICompDrivingValue* drivingValue) const;
};

}
