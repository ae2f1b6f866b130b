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

// The dialog "Bolt Circle Centerline": a circle through the centers of holes of the model, or around a center point.
class UICompBoltCircleCenterline
    : public Mixing<AnnotUI::UICompBaseBoltCircleCenterline, AnnotUI::IViewDependencyConfig> {
    OM_CLASS(UICompBoltCircleCenterline, AnnotUI::UICompBaseBoltCircleCenterline)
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
    void type_changed(int type) override;
    void UpdateTypeBlockChangeEvent() override;
    void UpdateSelectionEvent() override;
    void UpdateCenterPointObjectDeselection() override;
    void Remove() override;
    bool UpdateViewDependency(OM::Object* object) override;
    UIFW_STEP_t step_status(UICOMP* step) override;

    void DoPreview() override;
    void SetPreviewCenterlineEntity(int n, Tag entity) override;

    AnnotUI::UICompPMIPlane* GetPlaneComponent() const { return m_plane; }

private:
    CenterlineAssociations Associations();
    Annot::CircleCenterline* GetEditedCircle() const;
    bool HasLostCenter() const;

    // How many records stand before the first one that has a handle.
    int CountCenters() const { return GetCircleBuilder()->HasCenterPoint() ? 1 : 0; }

    void StartEdit();
    void ShowCueOfType(int type);
    void ShowCueOfSelection();
    void TakeAdded(const Records& records, int first);
    void TakeRemoved(const Records& records);
    void RepairAssociatedObjects();
    void MakeLastHandleCurrent(const ANN_ASSOC_object_s& changed);
    void PreviewAfterSelection(const Records& records);
    void TakePlane();

    void RemoveCenterPoint();
    void RemoveCurrentObject();
    void MakeLastPickTheCenter();
    void ForgetLostObjects();

    OM_CHILD(UICOMP_group, m_planeGroup);
    OM_CHILD(AnnotUI::UICompPMIPlane, m_plane);
    OM_CHILD(UICOMP_group, m_associatedObjectsGroup);
    OM_CHILD(AnnotUI::UICompAssociatedObjects, m_associatedObjects);
    OM_MEMBER(bool, m_hideStatusOnCenterline) = false;  // The user had hidden the edited centerline
    OM_MEMBER(bool, m_canEdit) = false;                 // It lacks its center, and follows an incomplete dialog
};

}
