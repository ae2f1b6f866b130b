#include "host/blocks/symbol/symbol_browser.h"

#include "host/dialog/event_pass.h"
#include "host/object_model/schema.h"

namespace Quor::ToolingUI {

using Tooling::LibraryMember;

OM_SCHEMA(FolderNavigator, OM::Component, OM_ATTRIBUTE(0, m_openFolder));
OM_SCHEMA(UICompBrowseViewToolbar, OM::Component, OM_ATTRIBUTE(0, m_filterType));
OM_SCHEMA(UICompBrowseView, OM::Component, OM_ATTRIBUTE(0, m_toolbar), OM_ATTRIBUTE(1, m_items), OM_ATTRIBUTE(2, m_selected));
OM_SCHEMA(ReuseBrowseViewDialog, OM::Component, OM_ATTRIBUTE(0, m_folderGroup), OM_ATTRIBUTE(1, m_folderNavigator),
    OM_ATTRIBUTE(2, m_browseView));

void FolderNavigator::Show(const MemberViewItem* folder)
{
    if (!folder)
        m_openFolder = UString();
    else
        m_openFolder = OM::Cast<MemberViewArchivonFolderItem>(folder) ? folder->GetUniqueId() : folder->GetPathId();
}

// The toolbar

void UICompBrowseViewToolbar::init(OM::MethodicObject* object)
{
    Base::init(object);
    create_tree(nullptr, false);
}

void UICompBrowseViewToolbar::set_default_configuration()
{
    m_filterType->set_title("Filter Type");
    m_filterType->set_titles({ "All Types", "Files", "Work Part", "Data Management" });
    m_filterType->SetReadWrite(false);
}

bool UICompBrowseViewToolbar::LetsPass(const LibraryMember& member) const
{
    switch (m_filterType->ask_value()) {
    case ofFiles: return member.kind == LibraryMember::symbolOfFile;
    case ofParts: return member.kind == LibraryMember::symbolOfPart;
    case ofArchivon: return member.kind == LibraryMember::symbolOfArchivon;
    default: return true;
    }
}

// The members

void UICompBrowseView::init(OM::MethodicObject* object)
{
    Base::init(object);
    create_tree(nullptr, false);
}

void UICompBrowseView::Select(const LibraryMember& member)
{
    for (MemberViewItem* item : m_items.GetRange()) {
        if (item->GetPathId() == member.path && item->GetDescriptiveName() == member.name) {
            m_selected = item;
            return;
        }
    }
    MemberViewItem* item = MemberViewItem::Of(member);
    m_items.Append(item);
    m_selected = item;
}

// The browser

ReuseBrowseViewDialog* ReuseBrowseViewDialogFactory::Create(const Tooling::ReuseLibraryRootNodeEntryCollection& entries)
{
    auto* browser = OM::NewObject<ReuseBrowseViewDialog>();
    browser->m_entries = entries;
    return browser;
}

void ReuseBrowseViewDialog::init(OM::MethodicObject* object)
{
    Base::init(object);
    create_tree(nullptr, false);
}

void ReuseBrowseViewDialog::set_default_configuration()
{
    set_title("Reuse Library");
    m_folderGroup->set_members({ m_folderNavigator });
    m_folderGroup->set_title("Folder View");
    m_browseView->set_title("Member View");
}

bool ReuseBrowseViewDialog::user_select(const UString& path, const UString& name)
{
    return PerformAction([&] {
        if (!CanTakeInput() || !m_entries->askMembers)
            return false;
        const auto members = m_entries->askMembers();
        const auto picked = std::ranges::find_if(members, [&](const auto& member) {
            return member->path == path && (name.empty() || member->name == name)
                && m_browseView->GetBrowseViewToolbar()->LetsPass(*member);
        });
        if (picked == members.end())
            return false;
        m_browseView->Select(**picked);
        m_folderNavigator->Show(GetSelectedItem()->GetParent());
        changed(this, UIFW_EVENT_changed);
        return true;
    });
}

}
