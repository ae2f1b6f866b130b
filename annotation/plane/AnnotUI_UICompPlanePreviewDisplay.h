#pragma once

#include <optional>

#include "annotation/plane/AnnotUI_UICompPlane.h"
#include "host/dialog/handles.h"

namespace Quor::AnnotUI {

// One rectangle of the plane preview, as large as the model, that the user can click.
class UICompPlanePreviewDisplay : public UIFW_handle {
    OM_CLASS(UICompPlanePreviewDisplay, UIFW_handle)
public:
    // Called after the object factory has made the rectangle.
    void InitCreate(UICompPlane::OrientationMethod method, const BOX3_box& box);

    UICompPlane::OrientationMethod GetPlaneMethod() const { return m_planeMethod; }

    // The present plane of the annotation, which can't be picked.
    bool IsActivePlane() const { return m_isActivePlane; }
    void SetActivePlane(bool active) { m_isActivePlane = active; }

    // Whether there is a plane to go to.
    bool CanAlternate() const { return m_canAlternate; }

    // The model that the rectangle surrounds.
    void SetBoundingBox(const BOX3_box& box) { m_boundingBox = box; }

    // Axes and origin of the plane as GetXformMatrix gives them; none hides the rectangle.
    void Draw(const std::optional<Math::Matrix4>& placement, bool isLocked, bool show);
    using Base::Draw;

    bool DrawHandle(Tag view) override;
    bool GetSelectionDistanceSquared(const Math::Point3& cursor, double* distanceSquared) override;

private:
    std::vector<Math::Point3> ComputeRectangle(const Math::Matrix4& placement) const;

    OM_MEMBER(BOX3_box, m_boundingBox) = BOX3_box {};
    OM_MEMBER(int, m_translucency) = 0;
    OM_MEMBER(UICompPlane::OrientationMethod, m_planeMethod) = UICompPlane::xcYcPlane;
    OM_MEMBER(unsigned char, m_lineWidth) = 0;
    OM_MEMBER(bool, m_isActivePlane) = false;
    OM_MEMBER(bool, m_canAlternate) = false;

    // In the class table only.
    OM_MEMBER(BOX3_box, m_boundingViewBox) = BOX3_box {};

    OM::Field<DISP_OBJ_polyline_s> m_rectangle { this };
};

}
