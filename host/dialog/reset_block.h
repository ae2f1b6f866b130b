#pragma once

#include "host/dialog/component.h"

namespace Quor::UI::FW {

// The reset block of a dialog.
class Reset : public UICOMP {
    OM_CLASS(Reset, UICOMP)
};

}
