#pragma once

#include "host/object_model/objects.h"

namespace Quor {
class UICOMP_selection;
}

namespace Quor::AnnotUI {

class UICompDrivingValue;

// What the references of an angle may be. It only enables: a dialog that configures them again disables all kinds
// first.
class IAngularDimensionSelection : public OM::IBaseOMInterface {
public:
    void ConfigureAngularSelections(UICOMP_selection* firstSelection, UICOMP_selection* secondSelection,
        bool withSnapFilter, const UICompDrivingValue* drivingValue) const;
};

}
