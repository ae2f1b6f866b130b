#pragma once

#include "host/blocks/symbol/member_view_items.h"
#include "host/controls/choice_field.h"
#include "host/controls/group.h"

namespace Quor::ToolingUI {

// The tree of the library's folders, of which one is open.
class FolderNavigator : public UICOMP {
    OM_CLASS(FolderNavigator, UICOMP)
public:
    enum Mode { allFolders = 0, symbolFolders = 1 };

    void SetMode(Mode mode) { keep_property("Mode", static_cast<int>(mode)); }

    // Opens the folder; none opens the top, where all members stand. The item stays the caller's.
    void Show(const MemberViewItem* folder);

    // Its path, or its id in the data management; empty at the top.
    const UString& GetOpenFolder() const { return m_openFolder; }

private:
    OM_MEMBER(UString, m_openFolder);
};

// Above the members: lets the user see only those that are kept in one way.
class UICompBrowseViewToolbar : public UICOMP {
    OM_CLASS(UICompBrowseViewToolbar, UICOMP)
public:
    enum FilterType { allTypes, ofFiles, ofParts, ofArchivon };

    void init(OM::MethodicObject* object) override;
    void set_default_configuration() override;
    OM::UpdateResult update() override { return OM::UpdateResult::handled; }

    UICOMP* GetFilterTypeWidget() const { return m_filterType; }
    bool LetsPass(const Tooling::LibraryMember& member) const;

private:
    OM_CHILD(UICOMP_enum, m_filterType);
};

// The members of the open folder, of which the user selects one.
class UICompBrowseView : public UICOMP {
    OM_CLASS(UICompBrowseView, UICOMP)
public:
    void init(OM::MethodicObject* object) override;

    UICompBrowseViewToolbar* GetBrowseViewToolbar() const { return m_toolbar; }

    // None before the user has picked one. Items live as long as the view.
    MemberViewItem* GetSelectedItem() const { return m_selected; }
    void Select(const Tooling::LibraryMember& member);

private:
    OM_CHILD(UICompBrowseViewToolbar, m_toolbar);
    OM_CHILDREN(MemberViewItem, m_items);
    OM_REFERENCE(MemberViewItem, m_selected);
};

// Shows a library. A pick is its event; moving about in the library is none.
class ReuseBrowseViewDialog : public UICOMP {
    OM_CLASS(ReuseBrowseViewDialog, UICOMP)
public:
    void init(OM::MethodicObject* object) override;
    void set_default_configuration() override;

    FolderNavigator* GetFolderNavigator() const { return m_folderNavigator; }
    UICOMP_group* GetFolderGroup() const { return m_folderGroup; }
    UICompBrowseView* GetBrowseView() const { return m_browseView; }
    MemberViewItem* GetSelectedItem() const { return m_browseView->GetSelectedItem(); }

    // Of the folders and of the members, for ask_property.
    void SetHeight(int folders, int members) { keep_property("Heights", std::vector { folders, members }); }

    // Opens the member's folder and picks it. A file needs no name. False for what the browser doesn't show.
    bool user_select(const UString& path, const UString& name);

private:
    friend struct ReuseBrowseViewDialogFactory;

    OM_CHILD(UICOMP_group, m_folderGroup);
    OM_CHILD(FolderNavigator, m_folderNavigator);
    OM_CHILD(UICompBrowseView, m_browseView);
    OM::Field<Tooling::ReuseLibraryRootNodeEntryCollection> m_entries { this };
};

struct ReuseBrowseViewDialogFactory {
    static ReuseBrowseViewDialog* Create(const Tooling::ReuseLibraryRootNodeEntryCollection& entries);
};

}
