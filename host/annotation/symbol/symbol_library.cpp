/*
 * Holds the custom symbols of the session as shared, constant members and finds them by path, name
 * and part, or by uid. Set first ties nested symbols to their present definitions; Seal then
 * computes the box around all pieces, from which anchor point and size follow. A new version
 * replaces the pointer in the library, so whoever holds the former one keeps it unchanged.
 */
#include "host/annotation/symbol/symbol_library.h"

#include <algorithm>
#include <cmath>

#include "host/part/part_context.h"
#include "host/system/errors.h"
#include "host/system/files.h"
#include "host/system/reset.h"

namespace Quor::Tooling {

namespace {

using Member = std::shared_ptr<const LibraryMember>;

// Nested definitions must be set before this, as their boxes are read here. A note counts with its
// place only, not with the extent of its text.
Member Seal(LibraryMember member)
{
    std::vector<Math::Point3> places;
    for (const Headless::Shape& curve : member.curves) {
        const BOX3_box box = Headless::BoxAround(curve);
        places.insert(
            places.end(), { { BOX3_XMIN(&box), BOX3_YMIN(&box), 0 }, { BOX3_XMAX(&box), BOX3_YMAX(&box), 0 } });
    }
    for (const ANN_SYMBOL_option_text_s& note : member.notes)
        places.push_back({ note.place.x, note.place.y, 0 });
    // The place is where the nested anchor lies, so corners are scaled around that anchor. A box
    // from (0, 0) to (12, 12) with its anchor at (6, 6), placed at (20, 10) with scale 0.5, covers
    // (17, 7) to (23, 13).
    for (const LibraryMember::Nested& nested : member.nested) {
        const Math::Point2 anchor = nested.definition->GetAnchorPoint();
        for (const Math::Point2& corner : { nested.definition->low, nested.definition->high })
            places.push_back({ nested.place.x + (corner.x - anchor.x) * nested.scale,
                nested.place.y + (corner.y - anchor.y) * nested.scale, 0 });
    }
    // The minimum of an empty range is undefined, so a member without pieces keeps the box that it
    // came with.
    if (!places.empty()) {
        const auto [left, right] = std::ranges::minmax(places, {}, &Math::Point3::x);
        const auto [bottom, top] = std::ranges::minmax(places, {}, &Math::Point3::y);
        member.low = { left.x, bottom.y };
        member.high = { right.x, top.y };
    }
    return std::make_shared<const LibraryMember>(std::move(member));
}

struct Library {
    std::vector<Member> members {
        Seal({ .path = "/symbols/pump.prt", .name = "Pump", .curves = DrawRectangle(12, 12) }),
        Seal({ .path = "/symbols/valve.prt",
            .name = "Valve",
            .curves = DrawRectangle(10, 5),
            .notes = { { .title = "Size", .place = { 5, 2.5 }, .texts = { "DN 50" } } } }),
        Seal({ .path = "/symbols/surface_finish.prt", .name = "Surface Finish" }),
    };
};

System::SessionState<Library> s_library;

// Symbols without a part can be reached from everywhere; a null part stands for the work part.
bool IsReachable(const LibraryMember& member, Tag part)
{
    return !member.part || member.part == (part ? part : CONTEXT_ask_work_part());
}

auto FindMember(const UString& path, const UString& name, Tag part)
{
    return std::ranges::find_if(s_library->members, [&](const Member& member) {
        return member->path == path && (name.empty() || member->name == name) && IsReachable(*member, part);
    });
}

bool HasFile(const std::string& path)
{
    const Member member = SymbolLibrary::Find(path, {});
    return member && member->kind == LibraryMember::symbolOfFile;
}

// The initializer is there for its side effect: it registers HasFile at startup.
[[maybe_unused]] const bool s_filesExist = (Headless::SetTestForFilesInMemory(HasFile), true);

}

Math::Point2 LibraryMember::GetAnchorPoint() const
{
    // Columns count from the left but rows from the top, hence the swapped y. Column 1 and row 1
    // of a 10 by 5 box give (5, 2.5).
    return { std::lerp(low.x, high.x, Annot::ColumnOfAnchor(anchor) / 2.0),
        std::lerp(high.y, low.y, Annot::RowOfAnchor(anchor) / 2.0) };
}

UString LibraryMember::GetFolder() const
{
    // A folder is handled like a file below and gives the directory part of its path.
    if (kind == symbolOfPart || kind == symbolOfArchivon)
        return kind == symbolOfPart ? path : folderUid;
    constexpr int withExtension = -1;
    std::string directory, file;
    CFI_split_filespec(path.utf8_str(), withExtension, directory, file);
    return directory;
}

std::vector<Headless::Shape> DrawRectangle(double width, double height)
{
    const Math::Point3 corners[] { { 0, 0, 0 }, { width, 0, 0 }, { width, height, 0 }, { 0, height, 0 } };
    std::vector<Headless::Shape> lines;
    for (int i = 0; i < 4; i++)
        lines.push_back({ .kind = Headless::ShapeKind::Line, .start = corners[i], .end = corners[(i + 1) % 4] });
    return lines;
}

Member SymbolLibrary::Find(const UString& path, const UString& name, Tag part)
{
    const auto found = FindMember(path, name, part);
    return found == s_library->members.end() ? nullptr : *found;
}

Member SymbolLibrary::FindByUid(const UString& uid)
{
    const auto found = std::ranges::find(s_library->members, uid, &LibraryMember::uid);
    // Members without a uid have an empty one, so an empty question would match the first of them.
    return uid.empty() || found == s_library->members.end() ? nullptr : *found;
}

std::vector<Member> SymbolLibrary::AskMembers()
{
    std::vector<Member> members = s_library->members;
    std::erase_if(members, [](const Member& member) { return !IsReachable(*member, NULL_TAG); });
    return members;
}

void SymbolLibrary::Remove(const UString& path)
{
    // Goes by path alone, whatever the part. Symbols that nest a removed one still hold its
    // definition.
    std::erase_if(s_library->members, [&](const Member& member) { return member->path == path; });
}

void SymbolLibrary::Set(LibraryMember member)
{
    // Comes before the nested symbols are looked up, since they are searched from this part.
    if (member.kind == LibraryMember::symbolOfPart && !member.part)
        member.part = CONTEXT_ask_work_part();
    for (LibraryMember::Nested& nested : member.nested) {
        nested.definition = Find(nested.path, nested.name, member.part);
        // Raised before the library is touched, so a failed call leaves it as it was.
        if (!nested.definition)
            ERROR_raise(Error::internal, "The library lacks a nested symbol");
    }
    const auto present = FindMember(member.path, member.name, member.part);
    if (present == s_library->members.end()) {
        s_library->members.push_back(Seal(std::move(member)));
        return;
    }
    // The new version takes the slot of the old one, so the order of the members stays.
    member.version = (*present)->version + 1;
    *present = Seal(std::move(member));
}

}

namespace Quor {

Tooling::ReuseLibraryRootNodeEntryCollection CreateCustomSymbolLibraryEntryCollection()
{
    return { Tooling::SymbolLibrary::AskMembers };
}

Tooling::Member Annot::PartSymbolManager::FindSymbol(const UString& collection, const UString& name) const
{
    // An empty name would match any symbol of the collection, so it is turned away here. Find also
    // returns symbols without a part, which the comparison below drops for a manager of a real
    // part.
    const Tooling::Member member = name.empty() ? nullptr : Tooling::SymbolLibrary::Find(collection, name, m_part);
    return member && member->part == m_part ? member : nullptr;
}

}
