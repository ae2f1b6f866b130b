#pragma once

#include "host/dialog/component.h"

namespace Quor::AnnotUI {

// The text block of notes: text with symbols, and the controls that format it.
class UICompTextWithEditControls : public UICOMP {
    OM_CLASS(UICompTextWithEditControls, UICOMP)
};

}
