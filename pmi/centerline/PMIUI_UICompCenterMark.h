/*
 * Declares the center mark dialog on top of the planar centerline dialog, whose hooks for
 * selection, update, preview and handle menus it overrides. Whether one annotation or several are
 * made is not stored here but read from the builder.
 */
#pragma once

#include "pmi/centerline/PMIUI_CenterlineDialog.h"

namespace Quor::PMIUI {

// The dialog "Center Mark": crosses on circles, ellipses and intersections of the model, as one annotation or one each.
class UICompCenterMark : public PlanarCenterlineDialog<AnnotUI::UICompBaseCenterMark> {
    OM_CLASS(UICompCenterMark, AnnotUI::UICompBaseCenterMark)
public:
    void init(OM::MethodicObject* centerline) override;
    void set_default_configuration() override;
    void dialog_post_constructor(DLG_cb_data_s* data) override;
    void ask_dialog_items(MT_item_s* items) override;
    void ManageDialogForInherit();

    void filter(UIFW_git_client* client, Tag object, bool* accept) override;
    UIFW_STEP_t step_status(UICOMP* step) override;

    OM::UpdateResult update() override;
    void UpdateCenterline() override;
    int RemoveCoincidentObjects() override;
    // The tag is not used: whichever object leaves, the associations are followed up as a whole.
    void RemoveAssociatedObject(Tag) override { FollowWithAssociations(); }
    void DoPreview() override;

    int ask_num_popup_items(GIT_popup_event_s* event) override;
    void TakeObjectAway(int handle) override;
    void Remove() override;

private:
    Annot::BaseCenterMarkBuilder* GetMarkBuilder() const;
    // Asks the builder anew on each call, so the builder has to be set before this is used.
    bool IsMultiple() const { return GetMarkBuilder()->GetMultipleCenterMarks(); }
    bool IsAngleRetained() const;

    void TakeMultipleToggle();
    void UpdateAssociativeAngle();
    void FollowWithAssociations();
    void PreviewAfterSelection();
    void ReturnFocus();
};

}
