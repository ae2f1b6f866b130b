#pragma once

#include "common/mixed_in_interfaces.h"
#include "host/blocks/centerline/centerline_kinds.h"
#include "host/blocks/placement/edit_wrench.h"
#include "pmi/centerline/PMIUI_UICompCenterlineUtils.h"

namespace Quor::AnnotUI {
class UICompAssociatedObjects;
class UICompPMIPlane;
}

namespace Quor::PMIUI {

// The dialog "Center Mark": crosses on circles, ellipses and intersections of the model, as one annotation or one each.
class UICompCenterMark : public Mixing<AnnotUI::UICompBaseCenterMark, AnnotUI::IViewDependencyConfig> {
    OM_CLASS(UICompCenterMark, AnnotUI::UICompBaseCenterMark)
public:
    void init(OM::MethodicObject* centerline) override;
    void set_default_configuration() override;
    void set_data_from_customer_default(PART_units units) override;
    void dialog_post_constructor(DLG_cb_data_s* data) override;
    int ask_num_dialog_items() override { return 4; }
    void ask_dialog_items(MT_item_s* items) override;
    void ManageDialogForInherit();

    void filter(UIFW_git_client* client, Tag object, bool* accept) override;
    void CircularDependencyFilter(Tag object, bool* accept) { CenterlineUtils::RefuseDependent(*this, object, accept); }
    void ValidateForCircularElipticalOrIntesectionArc(UIFW_git_client* client, Tag object, bool* accept) override;

    OM::UpdateResult update() override;
    void UpdateCenterline() override;
    int RemoveCoincidentObjects() override;
    void RemoveAssociatedObject(Tag object) override;
    int ask_num_popup_items(GIT_popup_event_s* event) override;
    void Remove() override;
    bool UpdateViewDependency(OM::Object* object) override;
    UIFW_STEP_t step_status(UICOMP* step) override;

    void DoPreview() override;
    void SetPreviewCenterlineEntity(int n, Tag entity) override;

    AnnotUI::UICompPMIPlane* GetPlaneComponent() const { return m_plane; }

private:
    CenterlineAssociations Associations();
    Annot::BaseCenterMarkBuilder* GetMarkBuilder() const;
    bool IsMultiple() const { return GetMarkBuilder()->GetMultipleCenterMarks(); }
    bool IsAngleRetained() const;
    bool WasPickedByRectangle() const;

    // The defining objects are repeated in the associated objects.
    bool Mirrors() { return !IsMultiple() && !Associations().IsUserSet(); }

    void TakeMultipleToggle();
    void UpdateAssociativeAngle();
    void TakeAdded(const Records& records, int first);
    void TakeRemoved(const Records& records);
    void MakeLastHandleCurrent(const ANN_ASSOC_object_s& changed);
    void PreviewAfterSelection(const Records& records);
    void RemoveCurrentObject();
    void ReturnFocus();

    OM_CHILD(UICOMP_group, m_planeGroup);
    OM_CHILD(AnnotUI::UICompPMIPlane, m_plane);
    OM_CHILD(UICOMP_group, m_associatedObjectsGroup);
    OM_CHILD(AnnotUI::UICompAssociatedObjects, m_associatedObjects);
};

}
