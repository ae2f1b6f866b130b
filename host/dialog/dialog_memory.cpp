#include "host/dialog/dialog_memory.h"

#include <algorithm>
#include <cstring>

#include "host/dialog/last_choice.h"
#include "host/object_model/undo_log.h"
#include "host/part/lengths.h"
#include "host/system/reset.h"

namespace Quor {

namespace {

struct RememberedValue {
    Property::Value value;
    int mask;
    std::optional<PART_units> units;  // Of the part, for what may be a length: it would be another one elsewhere
};

bool IsForPartsInOtherUnits(const RememberedValue& remembered)
{
    return remembered.units && remembered.units != Headless::AskWorkUnits();
}

// To which a field is bound.
BuilderProperty AskProperty(const UICOMP& field)
{
    const UICOMP* owner = field.ask_parent();
    const auto* own = owner ? OM::Cast<JAX_BASE_BUILDER>(owner->ask_component()) : nullptr;
    const JAX_BASE_BUILDER* builder = own || !owner ? own : owner->ask_builder();
    return builder ? builder->FindProperty(field.ask_builder_property()) : BuilderProperty();
}

// A number may be one, and a text where the builder says so; a word is none.
bool CanBeLength(const UICOMP& component, const Property::Value& value)
{
    if (value.GetKind() != Property::Value::String)
        return value.GetKind() == Property::Value::Real;
    return std::strpbrk(value.GetString().utf8_str(), "0123456789") && Headless::IsLength(AskProperty(component));
}

// The values of one component and, by member, of its children.
struct Memory {
    int classId = 0;
    std::string member;  // Of the owner
    int row = -1;        // In an owned list
    std::vector<RememberedValue> values {};
    std::vector<Memory> children {};

    bool IsEmpty() const { return values.empty() && children.empty(); }
};

using Memories = std::unordered_map<std::string, Memory>;

System::SessionState<Memories> s_dialogs;

// By memory token. What an edit leaves is for the next edit, not for a new object.
std::string KeyOf(UICOMP& dialog)
{
    return (IsEditing(dialog) ? "edit: " : "") + std::string(dialog.ask_memory_token());
}

// None when nothing is remembered.
const Memory* FindMemory(UICOMP& dialog)
{
    const auto found = s_dialogs->find(KeyOf(dialog));
    return found == s_dialogs->end() ? nullptr : &found->second;
}

const Memory* FindChild(const Memory* memory, std::string_view member, int row = -1)
{
    if (!memory)
        return nullptr;
    const auto child = std::ranges::find_if(
        memory->children, [=](const Memory& known) { return known.member == member && known.row == row; });
    return child == memory->children.end() ? nullptr : &*child;
}

// Most rows belong to the edited object, not to the dialog.
Memory Recollect(UICOMP& component, const Memory* former = nullptr, std::string member = {}, int row = -1)
{
    Memory memory { component.GetClassId(), std::move(member), row };
    Property::List properties;
    component.ask_properties(&properties);
    for (const Property::List::Entry& entry : properties)
        if (entry.mask & (Property::TakenOver | Property::Remembered))
            memory.values.push_back({ entry.value, entry.mask,
                CanBeLength(component, entry.value) ? std::optional(Headless::AskWorkUnits()) : std::nullopt });
    if (former)
        std::ranges::copy_if(former->values, std::back_inserter(memory.values), IsForPartsInOtherUnits);
    for (const NamedChild& child : AskNamedChildren(component)) {
        if ((child.row >= 0 && !child.component->ask_property("RetainValue"))
            || !component.SaveChildMemory(child.component))
            continue;
        Memory ofChild =
            Recollect(*child.component, FindChild(former, child.member, child.row), child.member, child.row);
        if (!ofChild.IsEmpty())
            memory.children.push_back(std::move(ofChild));
    }
    return memory;
}

void AppendRememberedRows(UICOMP& component, std::vector<UICOMP*>& rows)
{
    for (const NamedChild& child : AskNamedChildren(component)) {
        const std::string_view token = child.component->ask_memory_token();
        if (child.row >= 0 && token != OM_ask_class_name(child.component->GetClassId()))
            rows.push_back(child.component);
        AppendRememberedRows(*child.component, rows);
    }
}

// What is remembered by itself: the dialog, and rows with a token of their own.
std::vector<UICOMP*> AskRemembered(UICOMP& dialog)
{
    std::vector<UICOMP*> remembered { &dialog };
    AppendRememberedRows(dialog, remembered);
    return remembered;
}

bool IsReference(const RememberedValue& remembered)
{
    const Property::Value::Kind kind = remembered.value.GetKind();
    return kind == Property::Value::TagValue || kind == Property::Value::ObjectPointer;
}

// Instead of those that it has.
void TakeReferences(Memory& memory, const Memory* former)
{
    std::erase_if(memory.values, IsReference);
    if (former)
        std::ranges::copy_if(former->values, std::back_inserter(memory.values), IsReference);
    for (Memory& child : memory.children)
        TakeReferences(child, FindChild(former, child.member, child.row));
}

void GiveBack(UICOMP& component, const Memory& memory, int mask)
{
    for (const RememberedValue& remembered : memory.values)
        if (remembered.mask & mask && !IsForPartsInOtherUnits(remembered))
            component.set_property(&remembered.value);

    // Both stand in table order.
    const std::vector<NamedChild> children = AskNamedChildren(component);
    auto next = children.begin();
    for (const Memory& childMemory : memory.children) {
        const auto child = std::find_if(next, children.end(),
            [&](const NamedChild& c) { return childMemory.member == c.member && childMemory.row == c.row; });
        if (child == children.end() || child->component->GetClassId() != childMemory.classId)
            continue;
        GiveBack(*child->component, childMemory, mask);
        next = std::next(child);
    }
    component.PostDialogMemory();
}

}

void DialogMemory::ForgetAll() { s_dialogs->clear(); }

// An undo takes the applied objects away, and the dialog goes on from those before. What the user entered stays.
void DialogMemory::Remember(UICOMP& dialog)
{
    Memory& memory = (*s_dialogs)[KeyOf(dialog)];
    Memory former = std::exchange(memory, Recollect(dialog, &memory));
    OM::UndoLog::AddHandler([key = KeyOf(dialog), former = std::move(former)] {
        if (const auto found = s_dialogs->find(key); found != s_dialogs->end())
            TakeReferences(found->second, &former);
    });
}

void DialogMemory::GiveBack(UICOMP& dialog, bool isFreshTree)
{
    if (const Memory* memory = FindMemory(dialog))
        Quor::GiveBack(
            dialog, *memory, isFreshTree ? Property::TakenOver | Property::Remembered : Property::Remembered);
}

void DialogMemory::GiveBackType(UICOMP& dialog)
{
    if (const Memory* type = FindChild(FindMemory(dialog), "m_types"))
        Quor::GiveBack(*dialog.AskTypesIfAny(), *type, Property::Remembered);
}

void DialogMemory::Copy(UICOMP& from, UICOMP& to)
{
    Quor::GiveBack(to, Recollect(from), Property::TakenOver | Property::Remembered);
}

void UICOMP::PostDialogMemory() {}

void UICOMP::update_memory_properties() { DialogMemory::Remember(*this); }

// Rows in it go with it. An undo in the dialog remembers them again; who leaves the dialog has forgotten them.
void UICOMP::reset_memory_properties()
{
    for (UICOMP* component : AskRemembered(*this))
        if (auto forgotten = s_dialogs->extract(KeyOf(*component)))
            OnUndoInDialog(
                *this, [key = forgotten.key(), memory = std::move(forgotten.mapped())] { (*s_dialogs)[key] = memory; });
}

}
