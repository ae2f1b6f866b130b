#pragma once

#include "host/dialog/component.h"

namespace Quor::AnnotUI {

// The block in which the user writes text with drafting symbols.
class UICompTextWithSymbols : public UICOMP {
    OM_CLASS(UICompTextWithSymbols, UICOMP)
public:
    // The annotation that shows the text.
    void SetAnnotationObject(Tag) {}
};

}
