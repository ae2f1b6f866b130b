#pragma once

#include "host/dialog/component.h"

namespace Quor::UI::FW {

// The reset block of a dialog.
class Reset : public UICOMP {
    OM_CLASS(Reset, UICOMP)
public:
    // The resetter has done the reset.
    void SetHandled(bool handled) { m_isHandled = handled; }
    bool IsHandled() const { return m_isHandled; }

private:
    OM_MEMBER(bool, m_isHandled) = false;
};

// Resets a dialog in place of the framework; see UICOMP::set_reset_resetter.
class IResetter {
public:
    virtual ~IResetter() = default;

    // The user pressed the reset button; the block may be none.
    virtual bool OnReset(Reset* reset) = 0;
};

}
