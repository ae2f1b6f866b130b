/*
 * Brings together the blocks for the letter, origin, leader, style and inheritance of a datum
 * feature symbol. Its init supplies the builder and creates the tree, after which the other
 * overrides may use the blocks. Most of them first do their own part and then pass the call on to
 * the base class.
 */
#pragma once

#include "annotation/tolerance/AnnotUI_DatumFeatureBlocks.h"

namespace Quor::AnnotUI {

// The dialog "Datum Feature Symbol" of drawings: gives a datum its letter, which is "A" unless the user says otherwise.
class UICompDraftingDatumFeatureSymbol : public UICompGlue {
    OM_CLASS(UICompDraftingDatumFeatureSymbol, UICompGlue)
public:
    void init(OM::MethodicObject* annotation) override;
    void set_default_configuration() override;
    void set_data_from_customer_default(PART_units units) override;
    void dialog_post_constructor(DLG_cb_data_s* data) override;
    void filter(UIFW_git_client* client, Tag object, bool* accept) override;
    OM::UpdateResult update() override;

    UICompLeader* GetLeaderComponent() const;

protected:
    PreviewFailure OnCreatePreviewObjectFailed(int code) override;
    void SetForeshorteningSymbol(UICompForeshorteningSymbol* block);

private:
    // Made for the moment: callers use the result within one statement and do not keep it.
    DatumFeatureBlocks GetBlocks();

    OM_CHILD(UICOMP_group, m_originGroup);
    OM_CHILD(UICompOrigin, m_origin);
    OM_CHILD(UICOMP_group, m_leaderGroup);
    OM_CHILD(UICompLeader, m_leader);
    OM_CHILD(UICOMP_group, m_letterGroup);
    OM_CHILD(UICOMP_string, m_letter);
    OM_CHILD(UICOMP_group, m_inheritGroup);
    OM_CHILD(UICOMP_selection, m_inherit);
    OM_CHILD(UICOMP_group, m_styleGroup);
    OM_CHILD(UICompStyle, m_style);
    OM_CHILD(UICompForeshorteningSymbol, m_foreshorteningSymbol);
};

}
