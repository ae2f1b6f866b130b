/*
 * Declares a dialog with a single selection in a group; filter narrows what it takes, and
 * set_in_use ties the ban on expanding views to the dialog's use.
 */
#pragma once

#include "host/controls/group.h"
#include "host/controls/selection.h"

namespace Quor::AnnotUI {

// The dialog "Smash Custom Symbol": selects the instances that become plain curves and notes.
class UICompSmashCustomSymbol : public UICOMP {
    OM_CLASS(UICompSmashCustomSymbol, UICOMP)
public:
    void init(OM::MethodicObject* object) override;
    void set_default_configuration() override;
    void set_data_from_customer_default(PART_units units) override;
    void filter(UIFW_git_client* client, Tag object, bool* accept) override;
    void set_in_use(bool inUse) override;

    bool GetExpandDisabled() const { return m_expandDisabled; }

private:
    OM_CHILD(UICOMP_group, m_symbolGroup);
    OM_CHILD(UICOMP_selection, m_symbol);
    // Starts as false; set_in_use passes it to ForbidExpandingViews.
    OM_UNLOGGED_MEMBER(bool, m_expandDisabled) = false;
};

}
