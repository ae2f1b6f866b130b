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

    // Whether the user may ask for the real result in place of the preview, and whether it is shown.
    void SetShowResultAllowed(bool allowed) { m_isResultAllowed = allowed; }
    bool IsShowResultAllowed() const { return m_isResultAllowed; }
    void SetShowResult(bool on) { m_showsResult = on; }
    bool IsResultShown() const { return m_isResultAllowed && m_showsResult; }

private:
    OM_MEMBER(bool, m_on) = true;
    OM_MEMBER(bool, m_dynamic) = false;
    OM_MEMBER(bool, m_isResultAllowed) = true;
    OM_MEMBER(bool, m_showsResult) = false;
};

}
