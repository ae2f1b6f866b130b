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

    // Its looks, for ask_property.
    void SetHeight(int folders, int symbols) { keep_property("Heights", std::vector { folders, symbols }); }
    void SetFolderGroupExpanded(bool expanded) { keep_property("FoldersExpanded", expanded); }
    void SetFolderNavigatorMode(int mode) { keep_property("NavigatorMode", mode); }
    void SetFilterTypeVisibility(bool visible) { keep_property("ShowFilterType", visible); }

    // By its path, or by its id in the data management.
    void ShowFolder(const UString& folder) { keep_property("Folder", folder); }

    // False for what the library doesn't have.
    bool user_select(const UString& path, const UString& name);

private:
    MemberViewItem* FindItem(const Tooling::LibraryMember& member);

    OM_CHILDREN(MemberViewItem, m_items);
    OM_REFERENCE(MemberViewItem, m_selected);
};

}
