/*
 * Declares the plane block that CreateAnnotationPlaneComponent makes for the PMI plane kind. It
 * keeps the flow of UICompPlane and hooks into it by overriding: SetPlaneMethod of the base
 * reaches its UpdateToUserDefinedPlane and ManagePlaneControls, and update() reaches its
 * ReactToChange. Control also runs the other way, as the preview child reads the method, the
 * toggles and IsPlaneHeld of this block to decide which planes to offer.
 */
#pragma once

#include "annotation/plane/AnnotUI_UICompPlane.h"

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
    UICOMP* create_child_component(const OM::AttributeId& key) override;
    void set_default_configuration() override;
    void set_data_from_customer_default(PART_units units) override;
    void dialog_post_constructor(DLG_cb_data_s* data) override;

    std::vector<Accelerator> ask_accelerators() override;
    void on_accelerator(const char* name, int kind) override;

    UICOMP_toggle* GetSectionPlane() const { return m_sectionPlane; }
    UICOMP_toggle* GetLockPlane() const { return m_lockPlane; }
    // While this is off and a coordinate system is given, the preview draws its rectangles through
    // the origin of the annotation's own plane.
    UICOMP_toggle* GetProjectOntoPlane() const { return m_projectOntoPlane; }
    UICOMP_button* GetAlternatePlane() const { return m_alternatePlane; }

    bool UpdateToUserDefinedPlane() override;
    void UpdatePlanePreview(Tag annotation) override;
    void ManagePlaneMethod() override;
    bool IsUserDefinedSpecified() const override;

    // "Lock Plane" or "Section Plane" decides about the plane of a new annotation.
    bool IsPlaneHeld() const;

    int NumUIComponentAddedToMB3(GIT_popup_event_s* event) override;
    void AddUIComponentToMB3(GIT_popup_event_s* event, DYN_POP_item_s** items, int& count) override;
    void AddUIComponentToSceneDialog(
        UICOMP*& last, bool isInSameRow, UICOMP_enum* heightReference, UICOMP_group* group) override;
    void GetStyleSceneDialogComponents(
        bool isEditing, std::vector<UICOMP*>& components, std::vector<bool>& flags) override;

protected:
    // On false, update() of the base alerts the user and goes back to the last valid method.
    bool ReactToChange() override;
    // The base enables "Last User Defined" by this answer and writes the same plane to the
    // builder, so both follow from one override.
    Tag AskLastUserDefinedPlane() const override;
    void ManagePlaneControls() override;
    void ManagePlanoraSceneControls() override;
    void ShowPlaneWarnings() override;

private:
    bool UpdateHeldPlane();
    bool HoldPlane();
    void ReleasePlane();
    OrientationMethod FindMethodOfPresentPlane() const;
    void SwitchOffHold();
    void RememberHeldPlane(Tag plane);
    Tag FindHeldPlane() const;
    Tag CreateHeldCsys() const;

    // On which the annotation lies, or would lie.
    Tag AskPresentPlane() const;

    OM_CHILD(UICOMP_toggle, m_sectionPlane);
    OM_CHILD(UICOMP_toggle, m_lockPlane);
    OM_CHILD(UICOMP_button, m_alternatePlane);
    OM_CHILD(UICOMP_toggle, m_projectOntoPlane);
    // It casts its parent to UICompPMIPlane unchecked, so it can only be a child of this class.
    OM_CHILD(UICompPlanePreview, m_planePreview);
    OM_CHILD(UICOMP_toggle, m_lockPlaneButton);
};

}
