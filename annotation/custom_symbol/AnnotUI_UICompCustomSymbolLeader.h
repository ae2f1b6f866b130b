#pragma once

#include "annotation/core/AnnotUI_UICompGlue.h"
#include "annotation/leader/AnnotUI_UICompLeader.h"
#include "annotation/origin/AnnotUI_UICompOrigin.h"
#include "host/controls/group.h"

namespace Quor::AnnotUI {

// Gives a custom symbol its leaders and its place: an edited symbol, or the one that the running command has just
// made. For that one the dialog ends itself with the placement, and a cancel leaves the symbol to its command.
class UICompCustomSymbolLeader : public UICompGlue {
    OM_CLASS(UICompCustomSymbolLeader, UICompGlue)
public:
    void init(OM::MethodicObject* symbol) override;
    void set_default_configuration() override;
    void set_data_from_customer_default(PART_units units) override;
    void dialog_post_constructor(DLG_cb_data_s* data) override;
    OM::UpdateResult update() override;
    KZUI_CB_RESPONSE on_cancel(bool flag) override;

    UICompOrigin* GetOriginComponent() const { return m_origin; }
    UICompLeader* GetLeaderComponent() const { return m_leader; }

protected:
    Tag CreatePreviewObject(const Annot::GlueBuilderData& data) override;

private:
    void EndWithPlacement();

    OM_CHILD(UICOMP_group, m_originGroup);
    OM_CHILD(UICompOrigin, m_origin);
    OM_CHILD(UICOMP_group, m_leaderGroup);
    OM_CHILD(UICompLeader, m_leader);
};

}
