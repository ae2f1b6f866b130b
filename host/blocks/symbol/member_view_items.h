#pragma once

#include "host/annotation/symbol/symbol_library.h"
#include "host/object_model/managed_members.h"

namespace Quor::ToolingUI {

// A symbol or a folder of the library, as the browser shows it.
class MemberViewItem : public OM::SubObject {
    OM_CLASS(MemberViewItem, OM::SubObject)
public:
    // Of a file or directory, or of a collection in a part.
    const UString& GetPathId() const { return m_path; }
    void SetPathId(const UString& path) { m_path = path; }

    const UString& GetDescriptiveName() const { return m_name; }
    void SetDescriptiveName(const UString& name) { m_name = name; }

    // In the data management; empty elsewhere.
    const UString& GetUniqueId() const { return m_uniqueId; }
    void SetUniqueId(const UString& id) { m_uniqueId = id; }

    // The folder of a symbol that the library has handed out; none for other items.
    MemberViewItem* GetParent() const { return m_parent; }

    // Of the class that stands for the member's kind, with its folder.
    static MemberViewItem* Of(const Tooling::LibraryMember& member);

private:
    OM::Field<UString> m_path { this }, m_name { this }, m_uniqueId { this };
    OM::OwnedField<MemberViewItem> m_parent { this };
};

// Symbols

class MemberViewCustomSymbolItem : public MemberViewItem {
    OM_CLASS(MemberViewCustomSymbolItem, MemberViewItem)
public:
    bool CanBeModified() const;
};

class MemberViewNativeSymbolItem : public MemberViewCustomSymbolItem {
    OM_CLASS(MemberViewNativeSymbolItem, MemberViewCustomSymbolItem)
};

class MemberViewPartSymbolItem : public MemberViewCustomSymbolItem {
    OM_CLASS(MemberViewPartSymbolItem, MemberViewCustomSymbolItem)
};

class MemberViewArchivonSymbolItem : public MemberViewCustomSymbolItem {
    OM_CLASS(MemberViewArchivonSymbolItem, MemberViewCustomSymbolItem)
};

// Folders

class MemberViewNativeFolderItem : public MemberViewItem {
    OM_CLASS(MemberViewNativeFolderItem, MemberViewItem)
};

class MemberViewPartFolderItem : public MemberViewItem {
    OM_CLASS(MemberViewPartFolderItem, MemberViewItem)
};

// Known by its id, not by a path.
class MemberViewArchivonFolderItem : public MemberViewItem {
    OM_CLASS(MemberViewArchivonFolderItem, MemberViewItem)
};

// Makes an empty item, which the caller fills and deletes.
template <class Item> struct ItemFactory {
    static MemberViewItem* Create() { return OM::NewObject<Item>(); }
};

using MemberViewNativeSymbolItemFactory = ItemFactory<MemberViewNativeSymbolItem>;
using MemberViewPartSymbolItemFactory = ItemFactory<MemberViewPartSymbolItem>;
using MemberViewArchivonSymbolItemFactory = ItemFactory<MemberViewArchivonSymbolItem>;
using MemberViewNativeFolderItemFactory = ItemFactory<MemberViewNativeFolderItem>;
using MemberViewPartFolderItemFactory = ItemFactory<MemberViewPartFolderItem>;
using MemberViewArchivonFolderItemFactory = ItemFactory<MemberViewArchivonFolderItem>;

}

namespace Quor::ToolingUI::VODIROCustomSymbolUtils {

// The master that is being edited, which can't hold itself.
bool VODIROCustomSymbolIsInEdit(const MemberViewItem& item);

}
