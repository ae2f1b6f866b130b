#include "host/part/part_state.h"

#include "host/part/occurrences.h"
#include "host/system/reset.h"

namespace Quor {

namespace {

struct PartState {
    bool isUnloadable = false, isModified = false, isTransient = false;
};
System::SessionState<std::unordered_map<Tag, PartState>> s_parts;

}

bool PART_load_fully(Tag part)
{
    return !(*s_parts)[part].isUnloadable && std::ranges::all_of(Headless::ComponentsOf(part), [](Tag component) {
        return PART_load_fully(OCC_ask_part_of_part_occ(component));
    });
}

void PART_set_user_modified(Tag part) { (*s_parts)[part].isModified |= !(*s_parts)[part].isTransient; }

bool PART_is_user_modified(Tag part) { return (*s_parts)[part].isModified; }

bool PART_set_transient_mod(Tag part, bool isTransient)
{
    return std::exchange((*s_parts)[part].isTransient, isTransient);
}

void Headless::MakeUnloadable(Tag part) { (*s_parts)[part].isUnloadable = true; }

}
