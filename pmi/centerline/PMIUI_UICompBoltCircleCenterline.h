#pragma once

#include "pmi/centerline/PMIUI_CenterlineDialog.h"

namespace Quor::PMIUI {

// The dialog "Bolt Circle Centerline": a circle through the centers of holes of the model, or around a center point.
class UICompBoltCircleCenterline : public PlanarCenterlineDialog<AnnotUI::UICompBaseBoltCircleCenterline> {
    OM_CLASS(UICompBoltCircleCenterline, AnnotUI::UICompBaseBoltCircleCenterline)
public:
    void init(OM::MethodicObject* centerline) override;
    void set_default_configuration() override;
    void dialog_post_constructor(DLG_cb_data_s* data) override;
    void ask_dialog_items(MT_item_s* items) override;
    void ManageDialogForInherit();

    void filter(UIFW_git_client* client, Tag object, bool* accept) override;
    UIFW_STEP_t step_status(UICOMP* step) override;

    OM::UpdateResult update() override;
    void type_changed(int type) override;
    void UpdateTypeBlockChangeEvent() override;
    void UpdateSelectionEvent() override;
    void UpdateCenterPointObjectDeselection() override;
    void DoPreview() override;

    void TakeObjectAway(int handle) override;
    void Remove() override;

    // The user had hidden the edited centerline, and it stays so.
    bool GetHideStatusOnCenterline() const { return m_hideStatusOnCenterline; }
    void SetHideStatusOnCenterline(bool hidden);

    // The edited centerline lacks its center, and follows an incomplete dialog.
    bool GetCanEdit() const { return m_canEdit; }
    void SetCanEdit(bool canEdit) { m_canEdit = canEdit; }

private:
    Annot::CircleCenterline* GetEditedCircle() const;
    bool HasLostCenter() const;

    void StartEdit();
    void ShowCueOfType(int type);
    void ShowCueOfSelection();
    void PreviewAfterSelection();
    void TakePlane();

    void RemoveCenterPoint();
    void MakeLastPickTheCenter();
    void ForgetLostObjects();

    OM_MEMBER(bool, m_hideStatusOnCenterline) = false;
    OM_MEMBER(bool, m_canEdit) = false;
};

}
