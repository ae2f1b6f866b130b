#pragma once

#include "common/mixed_in_interfaces.h"
#include "host/blocks/centerline/centerline_kinds.h"
#include "host/blocks/placement/edit_wrench.h"
#include "pmi/centerline/PMIUI_UICompCenterlineUtils.h"

namespace Quor::AnnotUI {
class UICompAssociatedObjects;
}

namespace Quor::PMIUI {

// The dialog "Centerline": the axis of each picked cylinder of the model.
class UICompCenterline3d : public Mixing<AnnotUI::UICompBaseCenterline3d, AnnotUI::IViewDependencyConfig> {
    OM_CLASS(UICompCenterline3d, AnnotUI::UICompBaseCenterline3d)
public:
    void init(OM::MethodicObject* centerline) override;
    void set_default_configuration() override;
    void dialog_post_constructor(DLG_cb_data_s* data) override;
    int ask_num_dialog_items() override { return 4; }
    void ask_dialog_items(MT_item_s* items) override;
    void ManageDialogForInherit();

    void filter(UIFW_git_client* client, Tag object, bool* accept) override;
    void CircularDependencyFilter(Tag object, bool* accept) { CenterlineUtils::RefuseDependent(*this, object, accept); }

    OM::UpdateResult update() override;
    void UpdateSelectionEvent() override;
    void focus_notify(OM::Object* object, bool gained) override;
    int ask_num_popup_items(GIT_popup_event_s* event) override;
    void Remove() override;
    bool UpdateViewDependency(OM::Object* object) override;

    AnnotUI::UICompAssociatedObjects* GetAssociatedObjects() const { return m_associatedObjects; }

private:
    CenterlineAssociations Associations();

    // Objects that the user has associated belong to one new centerline.
    bool IsBoundToOneCenterline();

    void StartEdit();
    void TakeSelection();
    void TakeAdded(const Records& records, int first);
    void TakeReplaced(const Records& records);
    void TakeRemoved(const Records& records);
    void MakeCurrent(int handle);
    void FocusOnHandle(const AnnotUI::AssociativityHandle& focused);

    OM_CHILD(UICOMP_group, m_associatedObjectsGroup);
    OM_CHILD(AnnotUI::UICompAssociatedObjects, m_associatedObjects);
};

}
