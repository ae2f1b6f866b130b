#pragma once

#include <vector>

#include "host/dialog/component.h"

namespace Quor {
class UICOMP_coord_system;
class UICOMP_enum;
class UICOMP_group;
class UICOMP_label;
}

namespace Quor::UI::Comp {
class Planora;
}

namespace Quor::AnnotUI {

// The block with which the user chooses the plane on which an annotation lies.
class UICompPlane : public UICOMP {
    OM_CLASS(UICompPlane, UICOMP)
public:
    enum OrientationMethod : int {
        xcYcPlane = 0,
        xcZcPlane = 1,
        ycZcPlane = 2,
        modelView = 3,
        lastUserDefined = 4,
        userDefined = 5,
    };

    void init(OM::MethodicObject* builder) override;

    UICOMP_enum* GetPlane() const { return m_plane; }
    UICOMP_coord_system* GetUserDefinedCSYS() const { return m_userDefinedCSYS; }
    OrientationMethod GetPlaneMethod() const;

    // False when the annotation refuses the plane.
    virtual bool SetPlaneMethod(OrientationMethod method);

    // Goes back to the last plane that was accepted, and tells the user why.
    void RevertPlane(bool restoreUserDefinedPlane, bool throughSetPlaneMethod);

    // The annotation that must be able to lie on the plane.
    Tag GetPreviewObject() const { return m_previewObject; }
    void SetPreviewObject(Tag annotation) { m_previewObject = annotation; }

    void SetShowWarningOnDefinedPlanes(bool show) { m_showWarningOnDefinedPlanes = show; }

    // At the start of the dialog: the plane that the part remembers, or its default.
    void ManageLastUserDefinedOnInit() {}

    // Plane blocks that show candidates bring them and the method up to date.
    virtual void UpdatePlanePreview(Tag /*annotation*/) {}
    virtual void ManagePlaneMethod() {}
    virtual bool IsUserDefinedSpecified() const { return false; }

    // Items for the context menu of the dialog, behind the first count ones.
    virtual int NumUIComponentAddedToMB3(GIT_popup_event_s* /*event*/) { return 0; }
    virtual void AddUIComponentToMB3(GIT_popup_event_s* /*event*/, DYN_POP_item_s** /*items*/, int& /*count*/) {}

private:
    OM_CHILD(UICOMP_label, m_planeLabel);
    OM_CHILD(UICOMP_enum, m_plane);
    OM_CHILD(UI::Comp::Planora, m_planora);
    OM_CHILD(UICOMP_coord_system, m_userDefinedCSYS);
    OM_TAG(m_previewObject);
    OM_MEMBER(OrientationMethod, m_lastValidPlaneMethod) = xcYcPlane;
    OM_TAG(m_lastValidUserDefinedPlane);
    OM_MEMBER(bool, m_showWarningOnDefinedPlanes) = false;
};

// The plane block for annotations of that kind: 7 is the one for PMI.
UICompPlane* CreateAnnotationPlaneComponent(int planeKind);

}
