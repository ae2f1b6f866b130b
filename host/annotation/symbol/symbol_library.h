#pragma once

#include <memory>
#include <vector>

#include "host/annotation/core/anchor_place.h"
#include "host/annotation/symbol/symbol_note.h"
#include "host/geometry/shapes.h"

namespace Quor::Tooling {

// The four lines of a rectangle with a corner at (0, 0).
std::vector<Headless::Shape> DrawRectangle(double width, double height);

// A custom symbol of the library, the master of its instances; or a folder.
struct LibraryMember {
    enum Kind { symbolOfFile, symbolOfPart, symbolOfArchivon, folder };

    // An instance of another symbol among its pieces, in the version that the library had when this one was stored.
    struct Nested {
        UString path {}, name {};
        Math::Point2 place {};  // Of its anchor
        double scale = 1;
        std::shared_ptr<const LibraryMember> definition {};  // Kept by the library
    };

    // Among its curves, the place that stands on the origin of an instance.
    Math::Point2 GetAnchorPoint() const;

    // Of the box of an instance.
    Math::Point2 GetSize(double scale) const { return { (high.x - low.x) * scale, (high.y - low.y) * scale }; }

    // The directory of a file, the collection in a part, or the id of the folder in the data management.
    UString GetFolder() const;

    Kind kind = symbolOfFile;
    UString path {};  // Of the file, or of the collection in a part
    UString name {};
    UString uid {}, folderUid {};  // In the data management
    Tag part = NULL_TAG;           // That keeps a symbol of a part; the work part unless one is given

    std::vector<Headless::Shape> curves = DrawRectangle(10, 10);  // In the plane of x and y
    std::vector<ANN_SYMBOL_option_text_s> notes {};
    std::vector<Nested> nested {};
    int anchor = Annot::anchorMiddleCenter;
    bool takesLeftLeader = true, takesRightLeader = true;

    // For instances that use the preferences of the definition.
    double letteringSize = 2.5;
    int layer = 1;

    bool isReadable = true;
    bool isReadOnly = false;
    bool isInEdit = false;

    // Kept by the library.
    int version = 1;
    Math::Point2 low {}, high {};  // Of the box around all its pieces
};

class SymbolLibrary {
public:
    // None when missing. A file is found without a name. Of the symbols of parts, only those of one part are found: of
    // the work part, unless another is given. A member never changes: a new version takes its place.
    static std::shared_ptr<const LibraryMember> Find(const UString& path, const UString& name, Tag part = NULL_TAG);
    static std::shared_ptr<const LibraryMember> FindByUid(const UString& uid);

    // Those that can be found from the work part.
    static std::vector<std::shared_ptr<const LibraryMember>> AskMembers();

    // Host side: adds a member; one of that path and name becomes a new version. Raises for a nested symbol that
    // the library lacks.
    static void Set(LibraryMember member);

    // Host side: takes the members of a file out.
    static void Remove(const UString& path);
};

// What a browser of the library shows.
struct ReuseLibraryRootNodeEntryCollection {
    std::vector<std::shared_ptr<const LibraryMember>> (*askMembers)() = nullptr;
};

}

namespace Quor {

// All custom symbols that the user can reach from the work part.
Tooling::ReuseLibraryRootNodeEntryCollection CreateCustomSymbolLibraryEntryCollection();

}

namespace Quor::Annot {

// The symbols that one part keeps, in collections.
class PartSymbolManager {
public:
    static PartSymbolManager GetPartSymbolManager(Tag part) { return PartSymbolManager(part); }

    // None when the collection or the symbol is missing.
    std::shared_ptr<const Tooling::LibraryMember> FindSymbol(const UString& collection, const UString& name) const;

private:
    explicit PartSymbolManager(Tag part) : m_part(part) {}

    Tag m_part;
};

}
