#pragma once

#include "annotation/frame_bar/AnnotUI_UICompBaseFrameBar.h"

namespace Quor::AnnotUI {

// The dialog "Frame Bar": marks elements of a ship along an axis of a drawing view.
class UICompFrameBar : public UICompBaseFrameBar {
    OM_CLASS(UICompFrameBar, UICompBaseFrameBar)
public:
    void init(OM::MethodicObject* frameBar) override;
};

}
