#pragma once

#include <vector>

#include "host/dialog/component.h"

namespace Quor {
class ANNOT_annotation;
class UICOMP_coord_system;
class UICOMP_enum;
class UICOMP_group;
class UICOMP_label;
}

namespace Quor::Annot {
class PlaneBuilder;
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
    void set_default_configuration() override;
    void set_data_from_customer_default(PART_units units) override;
    void dialog_post_constructor(DLG_cb_data_s* data) override;
    const char* AskBlockName() override { return "AnnotationPlane"; }
    bool SaveChildMemory(UICOMP* child) override;

    OM::UpdateResult update() override;
    void filter(UIFW_git_client* client, Tag object, bool* accept) override;

    UICOMP_enum* GetPlane() const { return m_plane; }
    UICOMP_coord_system* GetUserDefinedCSYS() const { return m_userDefinedCSYS; }
    OrientationMethod GetPlaneMethod() const;

    // False when the annotation refuses the plane; then only the list shows the method.
    virtual bool SetPlaneMethod(OrientationMethod method);

    // Gives a coordinate system as the user does; it becomes the plane with the second.
    virtual void SetUserDefinedPlane(Tag csys);
    virtual bool UpdateToUserDefinedPlane();

    // Whether the annotation can lie on it.
    bool IsPlaneValid(Tag plane) const;

    // Goes back to the last plane that was accepted, and tells the user why.
    void RevertPlane(bool restoreUserDefinedPlane, bool throughSetPlaneMethod);

    // Without a choice of the user.
    void TakePlaneOf(const ANNOT_annotation& annotation);

    // The user has chosen the plane of the annotation that is being made.
    bool IsChosen() const { return m_isChosen; }

    // The annotation that must be able to lie on the plane.
    Tag GetPreviewObject() const { return m_previewObject; }
    void SetPreviewObject(Tag annotation) { m_previewObject = annotation; }

    // Tells the user when a dimension on the chosen plane may measure a projected length.
    void SetShowWarningOnDefinedPlanes(bool show) { m_showWarningOnDefinedPlanes = show; }

    // At the start of the dialog: the plane that the part remembers, or its default.
    void ManageLastUserDefinedOnInit();

    // Plane blocks that show candidates bring them and the method up to date.
    virtual void UpdatePlanePreview(Tag /*annotation*/) {}
    virtual void ManagePlaneMethod() {}
    virtual bool IsUserDefinedSpecified() const { return false; }

    // Its items in the annotation's context menu, which go behind the count that is there.
    virtual int NumUIComponentAddedToMB3(GIT_popup_event_s* /*event*/) { return 0; }
    virtual void AddUIComponentToMB3(GIT_popup_event_s* /*event*/, DYN_POP_item_s** /*items*/, int& /*count*/) {}

    // Puts the controls of the block into the small dialog beside the cursor, each to the right of the last one there.
    virtual void AddUIComponentToSceneDialog(
        UICOMP*& last, bool isInSameRow, UICOMP_enum* heightReference, UICOMP_group* group);
    virtual void GetStyleSceneDialogComponents(
        bool isEditing, std::vector<UICOMP*>& components, std::vector<bool>& flags);

protected:
    // False when the annotation refuses what the user chose.
    virtual bool ReactToChange();

    // Also remembers the plane for the next dialog.
    bool TakeUserDefinedPlane(Tag plane);

    // Of an edited annotation its own one, else that of the last dialog.
    virtual Tag AskLastUserDefinedPlane() const;

    // Shows what belongs to the present method.
    virtual void ManagePlaneControls();
    virtual void ManagePlanoraSceneControls();
    void ShowPlanora(bool show);

    virtual void ShowPlaneWarnings();

    // None while the block isn't bound to one.
    Annot::PlaneBuilder* AskPlaneBuilder() const;

    // The block shows an annotation that has its plane already.
    bool IsEditing() const;

    // None while the dialog has no preview.
    ANNOT_annotation* AskAnnotation() const;

    // Of the annotation.
    Tag AskPart() const;

    // The part remembers the last user-defined plane from dialog to dialog; 0 forgets it.
    Tag AskRememberedPlane() const;
    void RememberUserDefinedPlane(Tag plane);

    // "Last User Defined" or "User Defined".
    bool HasUserDefinedMethod() const;

    // The on-screen copy of a control becomes the last one of its row.
    static void AppendToRow(UICOMP& copy, UICOMP*& last);

    OM_CHILD(UICOMP_label, m_planeLabel);
    OM_CHILD(UICOMP_enum, m_plane);
    OM_CHILD(UI::Comp::Planora, m_planora);
    OM_CHILD(UICOMP_coord_system, m_userDefinedCSYS);
    OM_TAG(m_previewObject);
    OM_MEMBER(OrientationMethod, m_lastValidPlaneMethod) = xcYcPlane;
    OM_TAG(m_lastValidUserDefinedPlane);  // The coordinate system that gave it
    OM_MEMBER(bool, m_showWarningOnDefinedPlanes) = false;

private:
    void ShowPlaneOfBuilder();
    bool TakeKnownPlane(OrientationMethod method);
    void WriteToBuilder(OrientationMethod method, Tag userDefinedPlane);
    void ManageLastUserDefinedChoice();

    OM::Field<bool> m_isChosen { this };
};

// The block for a plane of that kind, an Annot::OriginBuilder::PlaneKind.
UICompPlane* CreateAnnotationPlaneComponent(int planeKind);

}
