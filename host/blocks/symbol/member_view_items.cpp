#include "host/blocks/symbol/member_view_items.h"

#include "host/object_model/schema.h"

namespace Quor::ToolingUI {

using Tooling::LibraryMember;
using Tooling::SymbolLibrary;

OM_SCHEMA(MemberViewItem, OM::Component);
OM_SCHEMA(MemberViewCustomSymbolItem, OM::Component);
OM_SCHEMA(MemberViewNativeSymbolItem, OM::Component);
OM_SCHEMA(MemberViewPartSymbolItem, OM::Component);
OM_SCHEMA(MemberViewArchivonSymbolItem, OM::Component);
OM_SCHEMA(MemberViewNativeFolderItem, OM::Component);
OM_SCHEMA(MemberViewPartFolderItem, OM::Component);
OM_SCHEMA(MemberViewArchivonFolderItem, OM::Component);

namespace {

// By the kind of the member.
constexpr struct {
    MemberViewItem* (*item)();
    MemberViewItem* (*folder)();
} s_factories[] {
    { MemberViewNativeSymbolItemFactory::Create, MemberViewNativeFolderItemFactory::Create },
    { MemberViewPartSymbolItemFactory::Create, MemberViewPartFolderItemFactory::Create },
    { MemberViewArchivonSymbolItemFactory::Create, MemberViewArchivonFolderItemFactory::Create },
    { MemberViewNativeFolderItemFactory::Create, MemberViewNativeFolderItemFactory::Create },
};

std::shared_ptr<const LibraryMember> FindMember(const MemberViewItem& item)
{
    if (OM::Cast<MemberViewArchivonSymbolItem>(&item))
        return SymbolLibrary::FindByUid(item.GetUniqueId());
    return SymbolLibrary::Find(
        item.GetPathId(), OM::Cast<MemberViewPartSymbolItem>(&item) ? item.GetDescriptiveName() : UString());
}

}

MemberViewItem* MemberViewItem::Of(const LibraryMember& member)
{
    MemberViewItem *item = s_factories[member.kind].item(), *folder = s_factories[member.kind].folder();
    item->m_path = member.path;
    item->m_name = member.name;
    item->m_uniqueId = member.uid;
    item->m_parent = folder;
    if (member.kind == LibraryMember::symbolOfArchivon)
        folder->SetUniqueId(member.GetFolder());
    else
        folder->SetPathId(member.GetFolder());
    return item;
}

bool MemberViewCustomSymbolItem::CanBeModified() const
{
    const auto member = FindMember(*this);
    return member && !member->isReadOnly;
}

bool VODIROCustomSymbolUtils::VODIROCustomSymbolIsInEdit(const MemberViewItem& item)
{
    const auto member = FindMember(item);
    return member && member->isInEdit;
}

}
