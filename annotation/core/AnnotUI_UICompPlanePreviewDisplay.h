#pragma once

#include "annotation/core/AnnotUI_UICompPlane.h"
#include "host/dialog/handles.h"

namespace Quor::AnnotUI {

// One rectangle of the plane preview, as large as the model, that the user can click.
class UICompPlanePreviewDisplay : public UIFW_handle {
    OM_CLASS(UICompPlanePreviewDisplay, UIFW_handle)
public:
    UICompPlane::OrientationMethod GetPlaneMethod() const { return m_planeMethod; }
    bool IsActivePlane() const { return m_isActivePlane; }
    void SetActivePlane(bool active) { m_isActivePlane = active; }

    // Whether there is a plane to go to.
    bool CanAlternate() const { return m_canAlternate; }

private:
    OM_MEMBER(BOX3_box, m_boundingBox) = BOX3_box {};
    OM_MEMBER(BOX3_box, m_boundingViewBox) = BOX3_box {};
    OM_MEMBER(int, m_translucency) = 0;
    OM_MEMBER(UICompPlane::OrientationMethod, m_planeMethod) = UICompPlane::xcYcPlane;
    OM_MEMBER(unsigned char, m_lineWidth) = 0;
    OM_MEMBER(bool, m_isActivePlane) = false;
    OM_MEMBER(bool, m_canAlternate) = false;
};

}
