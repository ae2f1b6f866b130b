#include "host/annotation/symbol/symbol_library.h"

#include <algorithm>

#include "host/object_model/schema.h"
#include "host/system/reset.h"

namespace Quor::Tooling {

namespace {

struct Library {
    std::vector<LibraryMember> members {
        { .path = "/symbols/pump.prt", .name = "Pump", .size = { 12, 12 } },
        { .path = "/symbols/valve.prt", .name = "Valve", .size = { 10, 5 }, .texts = { { "DN 50" } } },
        { .path = "/symbols/surface_finish.prt", .name = "Surface Finish" },
    };
};

System::SessionState<Library> s_library;

auto FindMember(const UString& path, const UString& name)
{
    return std::ranges::find_if(s_library->members,
        [&](const LibraryMember& member) { return member.path == path && (name.empty() || member.name == name); });
}

}

const LibraryMember* SymbolLibrary::Find(const UString& path, const UString& name)
{
    const auto found = FindMember(path, name);
    return found == s_library->members.end() ? nullptr : &*found;
}

void SymbolLibrary::Remove(const UString& path)
{
    std::erase_if(s_library->members, [&](const LibraryMember& member) { return member.path == path; });
}

void SymbolLibrary::Set(LibraryMember member)
{
    const auto present = FindMember(member.path, member.name);
    if (present == s_library->members.end()) {
        s_library->members.push_back(std::move(member));
        return;
    }
    member.version = present->version + 1;
    *present = std::move(member);
}

}

namespace Quor::ToolingUI {

OM_SCHEMA(MemberViewItem, OM::Component);
OM_SCHEMA(MemberViewCustomSymbolItem, OM::Component);
OM_SCHEMA(MemberViewPartSymbolItem, OM::Component);

bool MemberViewItem::IsInEdit() const
{
    const Tooling::LibraryMember* member = Tooling::SymbolLibrary::Find(path, name);
    return member && member->isInEdit;
}

}
