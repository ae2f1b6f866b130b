#pragma once

#include "pmi/symbol/PMIUI_UICompBaseSurfaceFinish.h"

namespace Quor::AnnotUI {

// The dialog "Surface Finish" of drawings: the standard is a setting of the style, and the customer defaults say which
// symbol types and fields are offered. Unlike the other drafting symbols it stands in pmi/, because a surface finish
// shows a PMI attribute on drawings, too.
class UICompDraftingSurfaceFinish : public PMIUI::UICompBaseSurfaceFinish {
    OM_CLASS(UICompDraftingSurfaceFinish, PMIUI::UICompBaseSurfaceFinish)
public:
    void init(OM::MethodicObject* annotation) override;
    void set_default_configuration() override;
    void set_data_from_customer_default(PART_units units) override;
    void dialog_post_constructor(DLG_cb_data_s* data) override;
    OM::UpdateResult update() override;
    int ask_popup_items(GIT_popup_event_s* event, DYN_POP_item_s** items) override;

protected:
    JA::BaseSurfaceFinishBuilder& AskJournalledBuilder() const override;
    void LayoutDialogOfStandard(Standard standard, SymbolType type, bool isCurrentEskd) override;
    Tag CreatePreviewObject(const Annot::GlueBuilderData& data) override;
    bool AskInferredAssociatedObject(Tag object, Tag& inferred) override;
    void SetForeshorteningSymbol(UICompForeshorteningSymbol* block);

private:
    virtual void CheckDefaultFinishTypeFromCustomerDefault();
    virtual void LayoutDialogFromCustomerDefault(Standard standard);

    virtual void UpdateDialogAttribute();
    void MatchTextsToStandard();
    void ShowErrorOnMissingSymbol(Tag annotation);

    OM_CHILD(UICompForeshorteningSymbol, m_foreshorteningSymbol);
};

using UICompDraftingSurfaceFinishFactory = PMIUI::AttributeDialogFactory<UICompDraftingSurfaceFinish>;

}
