#pragma once

#include "host/annotation/symbol/symbol_library.h"
#include "host/dialog/component.h"

namespace Quor::ToolingUI {

// Shows the library of custom symbols, out of which the user picks one.
class ReuseBrowseViewDialog : public UICOMP {
    OM_CLASS(ReuseBrowseViewDialog, UICOMP)
public:
    void set_default_configuration() override;

    // None before the user has picked one. Items live as long as the browser.
    MemberViewItem* GetSelectedItem() const { return m_selected; }

    // False for what the library doesn't have.
    bool user_select(const UString& path, const UString& name);

private:
    MemberViewItem* FindItem(const Tooling::LibraryMember& member);

    OM_CHILDREN(MemberViewItem, m_items);
    OM_REFERENCE(MemberViewItem, m_selected);
};

}
