/*
 * Declares the dialog for 3D centerlines, which overrides the shared centerline dialog for
 * selection, focus and handle menus. A new selection and the removal of a handle's object both
 * lead to UpdateSelectionEvent, which brings the rest of the dialog up to date.
 */
#pragma once

#include "pmi/centerline/PMIUI_CenterlineDialog.h"

namespace Quor::PMIUI {

// The dialog "Centerline": the axis of each picked cylinder of the model.
class UICompCenterline3d : public CenterlineDialog<AnnotUI::UICompBaseCenterline3d> {
    OM_CLASS(UICompCenterline3d, AnnotUI::UICompBaseCenterline3d)
public:
    void init(OM::MethodicObject* centerline) override;
    void set_default_configuration() override;
    void dialog_post_constructor(DLG_cb_data_s* data) override;
    void ask_dialog_items(MT_item_s* items) override;
    void ManageDialogForInherit();

    void filter(UIFW_git_client* client, Tag object, bool* accept) override;

    OM::UpdateResult update() override;
    void UpdateSelectionEvent() override;
    void focus_notify(OM::Object* object, bool gained) override;

    int ask_num_popup_items(GIT_popup_event_s* event) override;
    void TakeObjectAway(int handle) override;
    void Remove() override;

    AnnotUI::UICompAssociatedObjects* GetAssociatedObjects() const { return m_associatedObjects; }

private:
    // Objects that the user has associated belong to one new centerline.
    bool IsBoundToOneCenterline();

    // Needs an existing centerline and a builder that is already set, as it reads from both.
    void StartEdit();
    void TakeSelection();
    // Also takes -1, the index that results when no handle is left.
    void MakeCurrent(int handle);
    void FocusOnHandle(const AnnotUI::AssociativityHandle& focused);
};

}
