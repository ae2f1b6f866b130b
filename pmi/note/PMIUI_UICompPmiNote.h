#pragma once

#include "annotation/associated_objects/AnnotUI_UICompAssociatedObjects.h"
#include "annotation/note/AnnotUI_UICompDraftingNote.h"

namespace Quor::PMIUI {

// The dialog "Note" of PMI: writes a note in the model and associates it with objects there. With leaders it is a
// label.
class UICompPmiNote : public AnnotUI::UICompDraftingNote {
    OM_CLASS(UICompPmiNote, AnnotUI::UICompDraftingNote)
public:
    void set_default_configuration() override;
    void dialog_post_constructor(DLG_cb_data_s* data) override;
    OM::UpdateResult update() override;
    int ask_num_dialog_items() override;
    void ask_dialog_items(MT_item_s* items) override;

protected:
    JAX_BASE_BUILDER* CreateBuilderForUI(Tag annotation) override;
    int AskRecordToEdit(const ANNOT_annotation&) const override { return 1; }
    void FitFieldToText(const TEXT_lines_s& lines) override { ShowAllLines(lines); }
    void ProcessInheritFromObject() override;
    void CascadeUpdateFromOrigin() override;

private:
    std::vector<UICOMP*> GetSteps() const;

    OM_CHILD(UICOMP_group, m_associatedObjectsGroup);
    OM_CHILD(AnnotUI::UICompAssociatedObjects, m_associatedObjects);
};

}
