#pragma once

#include <vector>

#include "host/math/points_and_matrices.h"
#include "host/object_model/managed_members.h"
#include "host/system/text.h"
#include "host/system/ustring.h"

namespace Quor::Tooling {

// A custom symbol of the library, the master of its instances; or a folder.
struct LibraryMember {
    enum Kind { symbolOfFile, symbolOfPart, folder };

    Kind kind = symbolOfFile;
    UString path {};  // Of the file, or of the collection in a part
    UString name {};
    Math::Point2 size { 10, 10 };
    std::vector<TEXT_lines_s> texts {};
    bool isReadable = true;
    bool isInEdit = false;
    int version = 1;
};

class SymbolLibrary {
public:
    // None when missing. A file is found without a name.
    static const LibraryMember* Find(const UString& path, const UString& name);

    // Host side: adds a member; one of that path and name becomes a new version.
    static void Set(LibraryMember member);

    // Host side: takes the members of a file out.
    static void Remove(const UString& path);
};

}

namespace Quor::ToolingUI {

// A member of the library, as the symbol browser shows it.
class MemberViewItem : public OM::SubObject {
    OM_CLASS(MemberViewItem, OM::SubObject)
public:
    OM::Field<UString> path { this };
    OM::Field<UString> name { this };

    // A symbol that is being edited can't hold itself.
    bool IsInEdit() const;
};

class MemberViewCustomSymbolItem : public MemberViewItem {
    OM_CLASS(MemberViewCustomSymbolItem, MemberViewItem)
};

class MemberViewPartSymbolItem : public MemberViewCustomSymbolItem {
    OM_CLASS(MemberViewPartSymbolItem, MemberViewCustomSymbolItem)
};

}
