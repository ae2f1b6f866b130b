#include "host/part/part_state.h"

#include "host/part/occurrences.h"
#include "host/system/reset.h"

namespace Quor {

namespace {

struct PartState {
    bool isUnloadable = false, isModified = false, isTransient = false;
    Headless::LoadState loaded = Headless::LoadState::full;
};
System::SessionState<std::unordered_map<Tag, PartState>> s_parts;

}

bool PART_is_loaded(Tag part) { return (*s_parts)[part].loaded != Headless::LoadState::unloaded; }

bool PART_is_part_fully_loaded(Tag part) { return (*s_parts)[part].loaded == Headless::LoadState::full; }

bool OCC_is_part_of_part_occ_loaded(Tag component) { return PART_is_loaded(OCC_ask_part_of_part_occ(component)); }

bool PART_load_fully(Tag part)
{
    if ((*s_parts)[part].isUnloadable)
        return false;
    (*s_parts)[part].loaded = Headless::LoadState::full;
    return std::ranges::all_of(Headless::ComponentsOf(part),
        [](Tag component) { return PART_load_fully(OCC_ask_part_of_part_occ(component)); });
}

void PART_set_user_modified(Tag part) { (*s_parts)[part].isModified |= !(*s_parts)[part].isTransient; }

bool PART_is_user_modified(Tag part) { return (*s_parts)[part].isModified; }

bool PART_set_transient_mod(Tag part, bool isTransient)
{
    return std::exchange((*s_parts)[part].isTransient, isTransient);
}

void Headless::SetLoadState(Tag part, LoadState state) { (*s_parts)[part].loaded = state; }

void Headless::MakeUnloadable(Tag part) { (*s_parts)[part].isUnloadable = true; }

}
