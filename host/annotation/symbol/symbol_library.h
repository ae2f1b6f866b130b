#pragma once

#include <memory>
#include <vector>

#include "host/annotation/symbol/symbol_note.h"
#include "host/geometry/shapes.h"
#include "host/object_model/managed_members.h"

namespace Quor::Tooling {

// The four lines of a rectangle with a corner at (0, 0).
std::vector<Headless::Shape> DrawRectangle(double width, double height);

// A custom symbol of the library, the master of its instances; or a folder.
struct LibraryMember {
    enum Kind { symbolOfFile, symbolOfPart, symbolOfArchivon, folder };

    // Another symbol, from which some of the curves were taken.
    struct Nested {
        UString path, name;
        int version = 1;
    };

    Kind kind = symbolOfFile;
    UString path {};  // Of the file, or of the collection in a part
    UString name {};
    UString uid {}, folderUid {};  // In the data management

    std::vector<Headless::Shape> curves = DrawRectangle(10, 10);  // In the plane of x and y
    std::vector<ANN_SYMBOL_option_text_s> notes {};
    std::vector<Nested> nested {};
    int anchor = 4;  // The place of its box that stands on the origin: 0 top left to 8 bottom right
    bool takesLeftLeader = true, takesRightLeader = true;

    // For instances that use the preferences of the definition.
    double letteringSize = 2.5;
    int layer = 1;

    bool isReadable = true;
    bool isReadOnly = false;
    bool isInEdit = false;

    // Kept by the library.
    int version = 1;
    Math::Point2 low {}, high {};  // Of the box around curves and notes
};

class SymbolLibrary {
public:
    // None when missing. A file is found without a name. A member never changes: a new version takes its place.
    static std::shared_ptr<const LibraryMember> Find(const UString& path, const UString& name);
    static std::shared_ptr<const LibraryMember> FindByUid(const UString& uid);

    static std::vector<std::shared_ptr<const LibraryMember>> AskMembers();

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

    // In the data management: its own id and that of its folder.
    OM::Field<UString> uid { this };
    OM::Field<UString> folderUid { this };

    // A symbol that is being edited can't hold itself.
    bool IsInEdit() const;

    bool IsModifiable() const;
};

class MemberViewCustomSymbolItem : public MemberViewItem {
    OM_CLASS(MemberViewCustomSymbolItem, MemberViewItem)
};

class MemberViewPartSymbolItem : public MemberViewCustomSymbolItem {
    OM_CLASS(MemberViewPartSymbolItem, MemberViewCustomSymbolItem)
};

class MemberViewArchivonSymbolItem : public MemberViewCustomSymbolItem {
    OM_CLASS(MemberViewArchivonSymbolItem, MemberViewCustomSymbolItem)
};

struct MemberViewItemFactory {
    // Of the class that stands for the member's kind.
    static MemberViewItem* Create(const Tooling::LibraryMember& member);
};

}
