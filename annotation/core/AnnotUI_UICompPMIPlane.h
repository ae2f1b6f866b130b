#pragma once

#include "annotation/core/AnnotUI_UICompPlane.h"

namespace Quor {
class UICOMP_button;
class UICOMP_toggle;
}

namespace Quor::AnnotUI {

class UICompPlanePreview;

// The plane block of PMI dialogs: shows the candidate planes in the model, and can lock one for the whole part.
class UICompPMIPlane : public UICompPlane {
    OM_CLASS(UICompPMIPlane, UICompPlane)
public:
    UICOMP_toggle* GetProjectOntoPlane() const { return m_projectOntoPlane; }
    UICOMP_button* GetAlternatePlane() const { return m_alternatePlane; }
    UICompPlanePreview* GetPlanePreviewComponent() const { return m_planePreview; }

private:
    OM_CHILD(UICOMP_toggle, m_sectionPlane);
    OM_CHILD(UICOMP_toggle, m_lockPlane);
    OM_CHILD(UICOMP_button, m_alternatePlane);
    OM_CHILD(UICOMP_toggle, m_projectOntoPlane);
    OM_CHILD(UICompPlanePreview, m_planePreview);
    OM_CHILD(UICOMP_toggle, m_lockPlaneButton);
};

}
