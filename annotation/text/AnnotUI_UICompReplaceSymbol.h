#pragma once

#include "host/annotation/symbol/custom_symbol_commands.h"
#include "host/blocks/symbol/symbol_browser.h"
#include "host/controls/group.h"
#include "host/controls/selection.h"
#include "host/controls/toggles.h"

namespace Quor::AnnotUI {

// The dialog "Replace Custom Symbol": instances of custom symbols get another master out of the library.
class UICompReplaceSymbol : public UICOMP {
    OM_CLASS(UICompReplaceSymbol, UICOMP)
public:
    void init(OM::MethodicObject* object) override;
    UICOMP* create_child_component(const OM::AttributeId& key) override;
    void set_default_configuration() override;
    void set_data_from_customer_default(PART_units units) override;
    void set_in_use(bool inUse) override;

    void filter(UIFW_git_client* client, Tag object, bool* accept) override;
    OM::UpdateResult update() override;

    // The dialog waits for a master.
    UIFW_STEP_t step_status(UICOMP* child) override;

    int on_apply() override;
    KZUI_CB_RESPONSE on_cancel(bool flag) override;

    // The new master, none while the user has chosen none.
    void SetMemberViewItem(ToolingUI::MemberViewItem* item) { m_selNode = item; }

protected:
    // Takes out what can't be replaced, and tells the user.
    virtual void UpdateSelection();

private:
    void TakeMaster();

    OM_CHILD(UICOMP_group, m_symbolGroup);
    OM_REFERENCE(ToolingUI::MemberViewItem, m_selNode);  // The new master
    OM_CHILD(UICOMP_selection, m_symbol);
    OM_CHILD(UICOMP_toggle, m_replaceAll);
    OM_CHILD(ToolingUI::ReuseBrowseViewDialog, m_reuseLibraryBrowser);
    OM_MEMBER(bool, m_expandDisabled);
};

}
