#include "host/dialog/component_tree.h"

#include <algorithm>
#include <deque>

#include "host/dialog/command.h"
#include "host/dialog/dialog_memory.h"
#include "host/dialog/framework.h"
#include "host/part/lengths.h"
#include "host/system/errors.h"
#include "host/system/text.h"

namespace Quor {

namespace {

// A member that holds child components.
struct ChildMember {
    const OM::AttributeId* key;
    bool isList;
    int builderClass = 0;
    BuilderProperty property {};
};

struct ChildMembers {
    bool areKnown = false;
    std::vector<ChildMember> members;  // In table order
};

std::vector<ChildMember> FindChildMembers(int classId)
{
    std::vector<ChildMember> members;
    for (const ClassAttributeStruct* attribute : OM::AskAttributes(classId)) {
        if (attribute->kind != OM::OwnedChild && attribute->kind != OM::OwnedArray)
            continue;
        const int childClass = attribute->attributeId->AskTargetClass();
        if (!childClass)
            ERROR_raise(Error::internal, STR_format("Class %s is not registered", *attribute->targetClassName));
        if (OM::IsSubClass(childClass, UICOMP::ThisClassId))
            members.push_back({ attribute->attributeId, attribute->kind == OM::OwnedArray });
    }
    return members;
}

std::vector<ChildMember>& AskChildMembers(int classId)
{
    static std::deque<ChildMembers> classes;  // By id; grows without moving what callers hold
    if (classId >= static_cast<int>(classes.size()))
        classes.resize(classId + 1);
    ChildMembers& known = classes[classId];
    if (!known.areKnown)
        known = { true, FindChildMembers(classId) };
    return known.members;
}

template <class Stored> Stored& At(const UICOMP& owner, const OM::AttributeId& key)
{
    const OM::Object* object = &owner;
    return *reinterpret_cast<Stored*>(reinterpret_cast<std::uintptr_t>(object) + key.GetOffset());
}

// The property to which a child is bound. Its name is looked up once, since a class works on one class of builders.
BuilderProperty FindProperty(UICOMP& owner, ChildMember& member, const JAX_BASE_BUILDER& builder)
{
    if (member.builderClass != builder.GetClassId()) {
        member.builderClass = builder.GetClassId();
        member.property = builder.FindProperty(owner.ask_property_name_by_attribute(*member.key));
    }
    return member.property.Of(builder);
}

UICOMP* AskChild(const OM::OwnedTag& held) { return OM::AtObject<UICOMP>(TAG_ask_pointer_of_tag(held.tag)); }

// The types block, then in table order, owned lists included.
template <class Visitor> void VisitChildren(const UICOMP& owner, const Visitor& visit)
{
    if (UICOMP* types = owner.AskTypesIfAny())
        visit("m_types", -1, types);
    for (const ChildMember& member : AskChildMembers(owner.GetClassId())) {
        if (!member.isList) {
            if (UICOMP* child = AskChild(At<OM::OwnedTag>(owner, *member.key)))
                visit(member.key->GetName(), -1, child);
            continue;
        }
        int row = 0;
        for (const OM::OwnedTag& held : At<std::vector<OM::OwnedTag>>(owner, *member.key)) {
            if (UICOMP* child = AskChild(held))
                visit(member.key->GetName(), row, child);
            row++;
        }
    }
}

std::string DescribePlace(const NamedChild& child)
{
    return child.row < 0 ? child.member : STR_format("%s[%d]", child.member, child.row);
}

void AppendTree(UICOMP& component, std::vector<UICOMP*>& tree)
{
    for (UICOMP* child : component.ask_children())
        AppendTree(*child, tree);
    tree.push_back(&component);
}

}

Construction* Construction::s_current = nullptr;

void Construction::FillLists()
{
    for (std::size_t i = 0; i < m_lists.size(); i++)
        if (auto* list = OM::TagToTypedPointer<UICOMP>(m_lists[i]))
            list->refresh_dialog();
    m_lists.clear();
}

bool IsEditing(const UICOMP& component)
{
    if (const Construction* construction = Construction::Current())
        return construction->IsEditing();
    const UIFW_command* owner = component.ask_command();
    const UIFW_command* command = owner ? owner : UIFW_ask_uifw()->AskCurrentCommand();
    return command && command->IsEditing();
}

bool IsDialogClass(int classId)
{
    const OM::ClassRegistrant* record = OM::AskClass(classId);
    return record && record->IsDialog();
}

std::vector<UICOMP*> AskTree(UICOMP& root)
{
    std::vector<UICOMP*> tree;
    AppendTree(root, tree);
    return tree;
}

std::vector<NamedChild> AskNamedChildren(const UICOMP& owner)
{
    std::vector<NamedChild> children;
    VisitChildren(owner, [&](const char* member, int row, UICOMP* child) {
        children.push_back({ member, child, row });
    });
    return children;
}

std::string AskPlace(const UICOMP& component)
{
    const UICOMP* owner = component.ask_parent();
    if (!owner)
        return {};
    const std::string above = AskPlace(*owner);
    for (const NamedChild& child : AskNamedChildren(*owner))
        if (child.component == &component)
            return (above.empty() ? above : above + '/') + DescribePlace(child);
    return {};
}

UICOMP* FindPlace(UICOMP& root, const std::string& place)
{
    const std::size_t end = place.find('/');
    for (const NamedChild& child : AskNamedChildren(root))
        if (DescribePlace(child) == place.substr(0, end))
            return end == std::string::npos ? child.component : FindPlace(*child.component, place.substr(end + 1));
    return nullptr;
}

std::vector<UICOMP*> AskMissingSteps(UICOMP& owner)
{
    std::vector<UICOMP*> missing;
    for (UICOMP* child : owner.ask_children()) {
        if (!child->IsActive() || owner.step_status(child) != UIFW_STEP_required)
            continue;
        std::vector<UICOMP*> below = AskMissingSteps(*child);
        if (below.empty())
            below.push_back(child);
        missing.insert(missing.end(), below.begin(), below.end());
    }

    // An owner may hold back all its steps for the input that some of them lack.
    const auto isComplete = [](UICOMP* step) { return step->okay(); };
    if (!std::ranges::all_of(missing, isComplete))
        std::erase_if(missing, isComplete);
    return missing;
}

UICOMP* UICOMP::ask_child(const OM::AttributeId& key) const { return AskChild(At<OM::OwnedTag>(*this, key)); }

std::vector<UICOMP*> UICOMP::ask_children() const
{
    std::vector<UICOMP*> children;
    children.reserve(AskChildMembers(GetClassId()).size());
    VisitChildren(*this, [&](const char*, int, UICOMP* child) { children.push_back(child); });
    return children;
}

UICOMP* UICOMP::create_child_component(const OM::AttributeId& key)
{
    return OM::Cast<UICOMP>(OM::ObjectFactory::CreateObject(key.AskTargetClass(), 1, nullptr));
}

const char* UICOMP::ask_property_name_by_attribute(const OM::AttributeId& key)
{
    const char* name = key.GetName();
    return name[0] == 'm' && name[1] == '_' ? name + 2 : name;
}

void UICOMP::create_tree(OM::MethodicObject* builder, bool editing)
{
    if (m_hasTree) {
        MakeChildren(builder);
        refresh_dialog();
    } else if (OM::Cast<UIFW_dialog_tree>(GetOwner())) {
        ask_command()->SetEditing(editing);
        CreateDialogTree(builder, editing);
    } else if (GetOwner() && Construction::Current()) {
        MakeChildren(builder);
    } else {
        CreateLateTree(builder);
    }
}

void UICOMP::CreateDialogTree(OM::MethodicObject* builder, bool editing)
{
    Construction dialog(editing);
    MakeChildren(builder);
    StartWithCustomerDefaults();
    dialog.FillLists();
}

// Of a row, or of a block that joins an open dialog.
void UICOMP::CreateLateTree(OM::MethodicObject* builder)
{
    Construction part(IsEditing(*this));
    MakeChildren(builder);
    part.FillLists();
    if (part.IsEditing())
        refresh_dialog();
}

void UICOMP::MakeChildren(OM::MethodicObject* object)
{
    m_hasTree = true;
    auto* builder = OM::Cast<JAX_BASE_BUILDER>(object);
    if (ask_num_types() > 0)
        StartTypesBlock(builder);
    for (ChildMember& member : AskChildMembers(GetClassId())) {
        if (member.isList)
            continue;
        const BuilderProperty property = builder ? FindProperty(*this, member, *builder) : BuilderProperty();
        auto& place = At<OM::OwnedTag>(*this, *member.key);
        if (UICOMP* child = AskChild(place)) {
            if (property || !child->m_builder)
                child->BindAgain(property);
        } else if (UICOMP* newChild = create_child_component(*member.key)) {
            OM::SetChild(this, place, newChild);
            newChild->StartOn(property);
        }
    }
    Configure();
}

void UICOMP::Configure()
{
    if (!std::exchange(m_isConfigured, true))
        set_default_configuration();
}

void UICOMP::StartWithCustomerDefaults()
{
    if (!std::exchange(m_hasDefaults, true))
        set_data_from_customer_default(Headless::AskWorkUnits());
}

void UICOMP::set_data_from_customer_default(PART_units units)
{
    for (UICOMP* child : ask_children())
        child->set_data_from_customer_default(units);
}

void UICOMP::post_init()
{
    Construction component(IsEditing(*this));
    Configure();
    StartWithCustomerDefaults();
    DialogMemory::GiveBack(*this, false);
    if (component.IsEditing())
        refresh_dialog();
}

void UICOMP::join_dialog()
{
    UIFW_command* command = ask_command();
    if (command && command->IsJoinable())
        command->Join(*this);
}

}
