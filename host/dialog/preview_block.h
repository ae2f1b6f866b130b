#pragma once

#include "host/dialog/component.h"

namespace Quor {

// Preview controls of a dialog.
class UIFW_preview_block : public UICOMP {
    OM_CLASS(UIFW_preview_block, UICOMP)
public:
    // The switch; going off calls delete_preview.
    void SetPreviewOn(bool on);
    bool IsPreviewOn() const { return m_on; }

    // Preview after each change.
    void SetDynamicPreviewAllowed(bool allowed) { m_dynamic = allowed; }
    bool IsDynamicPreviewAllowed() const { return m_dynamic; }

private:
    OM_MEMBER(bool, m_on) = true;
    OM_MEMBER(bool, m_dynamic) = false;
};

}
