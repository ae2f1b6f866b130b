#include "host/dialog/dialog_memory.h"

#include <algorithm>

#include "host/system/reset.h"

namespace Quor {

namespace {

struct RememberedValue {
    Property::Value value;
    int mask;
};

// The values of one component and, by member, of its children.
struct Memory {
    int classId = 0;
    std::string member;  // Of the owner
    std::vector<RememberedValue> values;
    std::vector<Memory> children;

    bool IsEmpty() const { return values.empty() && children.empty(); }
};

System::SessionState<std::unordered_map<std::string, Memory>> s_dialogs;  // By memory token

const Memory* FindChild(const Memory* memory, const char* member)
{
    if (!memory)
        return nullptr;
    const auto child = std::ranges::find(memory->children, member, &Memory::member);
    return child == memory->children.end() ? nullptr : &*child;
}

// Rows belong to the edited object, not to the dialog. A child that isn't saved this time keeps its former values.
Memory Recollect(UICOMP& component, const Memory* former = nullptr, std::string member = {})
{
    Memory memory;
    memory.classId = component.GetClassId();
    memory.member = std::move(member);
    Property::List properties;
    component.ask_properties(&properties);
    for (const Property::List::Entry& entry : properties)
        if (entry.mask & (Property::TakenOver | Property::Remembered))
            memory.values.push_back({ entry.value, entry.mask });
    for (const NamedChild& child : AskNamedChildren(component)) {
        if (child.row >= 0)
            continue;
        const Memory* ofChild = FindChild(former, child.member);
        Memory childMemory = component.SaveChildMemory(child.component)
            ? Recollect(*child.component, ofChild, child.member)
            : ofChild ? *ofChild
                      : Memory();
        if (!childMemory.IsEmpty())
            memory.children.push_back(std::move(childMemory));
    }
    return memory;
}

void GiveBack(UICOMP& component, const Memory& memory, int mask)
{
    for (const RememberedValue& remembered : memory.values)
        if (remembered.mask & mask)
            component.set_property(&remembered.value);

    // Both stand in table order.
    const std::vector<NamedChild> children = AskNamedChildren(component);
    auto next = children.begin();
    for (const Memory& childMemory : memory.children) {
        const auto child =
            std::find_if(next, children.end(), [&](const NamedChild& c) { return childMemory.member == c.member; });
        if (child == children.end() || child->component->GetClassId() != childMemory.classId)
            continue;
        GiveBack(*child->component, childMemory, mask);
        next = std::next(child);
    }
    component.PostDialogMemory();
}

}

void DialogMemory::ForgetAll() { s_dialogs->clear(); }

void DialogMemory::Remember(UICOMP& dialog)
{
    Memory& memory = (*s_dialogs)[dialog.ask_memory_token()];
    memory = Recollect(dialog, &memory);
}

void DialogMemory::GiveBack(UICOMP& dialog, bool isFreshTree)
{
    const auto found = s_dialogs->find(dialog.ask_memory_token());
    if (found != s_dialogs->end())
        Quor::GiveBack(
            dialog, found->second, isFreshTree ? Property::TakenOver | Property::Remembered : Property::Remembered);
}

void DialogMemory::Copy(UICOMP& from, UICOMP& to)
{
    Quor::GiveBack(to, Recollect(from), Property::TakenOver | Property::Remembered);
}

void UICOMP::PostDialogMemory() {}

void UICOMP::update_memory_properties() { DialogMemory::Remember(*this); }

void UICOMP::reset_memory_properties() { s_dialogs->erase(ask_memory_token()); }

}
