#pragma once

#include "annotation/text/AnnotUI_UICompTextWithSymbols.h"
#include "annotation/tolerance/AnnotUI_UICompDatumReference.h"

namespace Quor::AnnotUI {

// The sub-dialog "Compound Datum Reference": the datums that share one compartment of a frame, and its extended text.
// It works on a builder that belongs to the frame's row.
class UICompCompoundDatumReference : public UICOMP, public UIFWHelper::IKeystrokeObserver {
    OM_CLASS(UICompCompoundDatumReference, UICOMP)
public:
    void init(OM::MethodicObject* builder) override;
    void set_default_configuration() override;
    void dialog_post_constructor(DLG_cb_data_s* data) override;
    void OnKeystroke(UICOMP* component) override;
    OM::UpdateResult update() override;

    // Refuses an illegal letter.
    bool okay() override;

    // Rows without a letter go.
    int on_okay() override;

    UICOMP* CreateListItemCb(OM::MethodicObject* builder, TEXT_lines_s& columnTexts);
    bool DeleteListItemCb(UICOMP* item, int index);
    void UpdateComponentFromBuilder();

protected:
    UICompDatumReference* GetCurrentDatumReferenceComponent() const;

    // A row can be added once every row has its letter, and the last one can't be deleted.
    void SensitizeCreateSetButton();
    void SetDeleteAvailability();

private:
    Annot::CompoundDatumReferenceBuilder* GetCompound() const;
    std::vector<UICompDatumReference*> GetRows() const;
    static TEXT_lines_s AskColumnTexts(const UICompDatumReference& row);
    void ConfigureList();
    void UpdateColumns();
    void UpdateFromExtendedText();

    OM_CHILD(UICOMP_group, m_datumReferenceGroup);
    OM_CHILD(UICOMP_list, m_compoundDatumReferenceSetList);
    OM_CHILD(UICOMP_group, m_extendedTextGroup);
    OM_CHILD(UICompTextWithSymbols, m_extendedText);
};

}
