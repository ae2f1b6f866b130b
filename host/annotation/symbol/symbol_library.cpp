#include "host/annotation/symbol/symbol_library.h"

#include <algorithm>

#include "host/object_model/schema.h"
#include "host/system/reset.h"

namespace Quor::Tooling {

namespace {

using Member = std::shared_ptr<const LibraryMember>;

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

auto FindMember(const UString& path, const UString& name)
{
    return std::ranges::find_if(s_library->members,
        [&](const Member& member) { return member->path == path && (name.empty() || member->name == name); });
}

}

std::vector<Headless::Shape> DrawRectangle(double width, double height)
{
    const Math::Point3 corners[] { { 0, 0, 0 }, { width, 0, 0 }, { width, height, 0 }, { 0, height, 0 } };
    std::vector<Headless::Shape> lines;
    for (int i = 0; i < 4; i++)
        lines.push_back({ .kind = Headless::ShapeKind::Line, .start = corners[i], .end = corners[(i + 1) % 4] });
    return lines;
}

Member SymbolLibrary::Find(const UString& path, const UString& name)
{
    const auto found = FindMember(path, name);
    return found == s_library->members.end() ? nullptr : *found;
}

Member SymbolLibrary::FindByUid(const UString& uid)
{
    const auto found = std::ranges::find(s_library->members, uid, &LibraryMember::uid);
    return uid.empty() || found == s_library->members.end() ? nullptr : *found;
}

std::vector<Member> SymbolLibrary::AskMembers() { return s_library->members; }

void SymbolLibrary::Remove(const UString& path)
{
    std::erase_if(s_library->members, [&](const Member& member) { return member->path == path; });
}

void SymbolLibrary::Set(LibraryMember member)
{
    const auto present = FindMember(member.path, member.name);
    if (present == s_library->members.end()) {
        s_library->members.push_back(Seal(std::move(member)));
        return;
    }
    member.version = (*present)->version + 1;
    *present = Seal(std::move(member));
}

}

namespace Quor::ToolingUI {

using Tooling::LibraryMember;

OM_SCHEMA(MemberViewItem, OM::Component);
OM_SCHEMA(MemberViewCustomSymbolItem, OM::Component);
OM_SCHEMA(MemberViewPartSymbolItem, OM::Component);
OM_SCHEMA(MemberViewArchivonSymbolItem, OM::Component);

bool MemberViewItem::IsInEdit() const
{
    const auto member = Tooling::SymbolLibrary::Find(path, name);
    return member && member->isInEdit;
}

bool MemberViewItem::IsModifiable() const
{
    const auto member = Tooling::SymbolLibrary::Find(path, name);
    return member && !member->isReadOnly;
}

MemberViewItem* MemberViewItemFactory::Create(const LibraryMember& member)
{
    MemberViewItem* item = nullptr;
    switch (member.kind) {
    case LibraryMember::symbolOfFile: item = OM::NewObject<MemberViewCustomSymbolItem>(); break;
    case LibraryMember::symbolOfPart: item = OM::NewObject<MemberViewPartSymbolItem>(); break;
    case LibraryMember::symbolOfArchivon: item = OM::NewObject<MemberViewArchivonSymbolItem>(); break;
    case LibraryMember::folder: item = OM::NewObject<MemberViewItem>(); break;
    }
    item->path = member.path;
    item->name = member.name;
    item->uid = member.uid;
    item->folderUid = member.folderUid;
    return item;
}

}
