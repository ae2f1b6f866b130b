#include "host/object_model/class_registry.h"

#include <algorithm>
#include <cctype>
#include <cxxabi.h>
#include <limits>
#include <string_view>
#include <unordered_map>

#include "host/object_model/component_library.h"
#include "host/object_model/object_life.h"
#include "host/system/errors.h"
#include "host/system/text.h"

namespace Quor::OM {

namespace {

// What the registry works out of the records when a class is first used.
struct KnownClass {
    const ClassRegistrant* record = nullptr;

    bool joined = false;
    std::vector<int> lineage;  // Class ids from the root down to the class
    std::vector<const ClassAttributeStruct*> attributes;

    std::vector<MemberPlace> members;
    std::vector<std::size_t> positions;  // Of the members' copies in the undo log
    std::size_t copySize = 0;
    const Object* announcer = nullptr;  // First object of the class, from whose construction the members are learnt
    bool membersKnown = false;
};

}

class ClassRegistry {
public:
    // Outlives the records, which are statics and make it with the first of them.
    static ClassRegistry& Get()
    {
        static ClassRegistry registry;
        return registry;
    }

    void Add(ClassRegistrant& record)
    {
        if (m_classes.empty())
            m_classes.emplace_back();
        if (m_classes.size() > std::numeric_limits<std::int16_t>::max())
            ERROR_raise(Error::internal, STR_format("Too many classes: %s", record.m_className));
        if (Find(record.m_className) && !IsLocal(record.m_className))
            return RefuseRegistration(STR_format("There is a class %s already", record.m_className));
        record.m_id = static_cast<int>(m_classes.size());
        m_classes.emplace_back().record = &record;
        for (const char* name : Names(record))
            m_ids[name] = record.m_id;  // Some files name two classes alike
        *record.m_classIdVariable = record.m_id;
        ForgetLineages();
    }

    void Remove(ClassRegistrant& record)
    {
        for (const char* name : Names(record))
            if (auto found = m_ids.find(name); found != m_ids.end() && found->second == record.m_id)
                m_ids.erase(found);
        m_classes[record.m_id] = {};
        if (*record.m_classIdVariable == record.m_id)  // Else it is that of a class whose name this one took
            *record.m_classIdVariable = 0;
        ForgetLineages();
    }

    int Find(std::string_view name) const
    {
        auto found = m_ids.find(name);
        return found == m_ids.end() ? 0 : found->second;
    }

    // None for an unknown class.
    KnownClass* Ask(int id)
    {
        if (id <= 0 || id >= static_cast<int>(m_classes.size()) || !m_classes[id].record)
            return nullptr;
        KnownClass& known = m_classes[id];
        if (!known.joined) [[unlikely]]
            Join(known, id);
        return &known;
    }

    std::vector<int> GetIds() const
    {
        std::vector<int> ids;
        for (int id = 1; id < static_cast<int>(m_classes.size()); id++)
            if (m_classes[id].record)
                ids.push_back(id);
        return ids;
    }

    static Object* Create(const KnownClass& known, int id, void* data)
    {
        return ObjectLife::Create(id, known.record->m_instanceSize(), known.record->m_create, data);
    }

private:
    // Nobody asks for it by name, and other files may have one of the same name.
    static bool IsLocal(std::string_view name) { return name.find("anonymous") != name.npos; }

    static std::vector<const char*> Names(const ClassRegistrant& record)
    {
        std::vector<const char*> names = record.m_aliases;
        names.push_back(record.m_className);
        return names;
    }

    void Join(KnownClass& known, int id)
    {
        known.lineage.clear();
        known.attributes.clear();
        if (const KnownClass* parent = Ask(Find(known.record->GetParentName()))) {
            known.lineage = parent->lineage;
            known.attributes = parent->attributes;
        } else if (known.record->GetParentName() != std::string_view("void")) {
            ERROR_assertion_failed(STR_format("Class %s is not registered, the parent of %s",
                known.record->GetParentName(), known.record->GetClassName()));
        }
        known.lineage.push_back(id);
        for (const ClassAttributeStruct& attribute : *known.record)
            known.attributes.push_back(&attribute);
        known.joined = true;
    }

    // A class that comes or goes may stand above others.
    void ForgetLineages()
    {
        for (KnownClass& known : m_classes)
            known.joined = false;
    }

    std::vector<KnownClass> m_classes;  // By id
    std::unordered_map<std::string_view, int> m_ids;
};

namespace {

std::size_t RoundUp(std::size_t size, std::size_t alignment) { return (size + alignment - 1) / alignment * alignment; }

void AddMember(KnownClass& known, const MemberPlace& member)
{
    const std::size_t position = RoundUp(known.copySize, member.type->alignment);
    known.members.push_back(member);
    known.positions.push_back(position);
    known.copySize = position + member.type->size;
}

void ForgetMembers(KnownClass& known)
{
    known.members.clear();
    known.positions.clear();
    known.copySize = 0;
    known.announcer = nullptr;
}

void LearnMembers(KnownClass& known)
{
    for (const ClassAttributeStruct* attribute : known.attributes)
        if (!attribute->nonUndoableBlock)
            AddMember(known, { attribute->memberName, nullptr, &attribute->attributeId->GetType(), attribute->offset });
    known.membersKnown = true;
}

const std::byte* At(const Object& object, std::size_t offset)
{
    return reinterpret_cast<const std::byte*>(&object) + offset;
}

}

void AttributeId::Fill(
    const char* name, std::uint32_t offset, const MemberType& type, const char* const* targetClassName)
{
    m_name = name;
    m_offset = offset;
    m_type = &type;
    m_targetClassName = targetClassName;
}

int AttributeId::AskTargetClass() const
{
    // Numbers are never given again: that of a withdrawn class only has to be asked anew.
    if (m_targetClassName && !ClassRegistry::Get().Ask(m_targetClassId))
        m_targetClassId = ClassRegistry::Get().Find(*m_targetClassName);
    return m_targetClassId;
}

ClassRegistrant::ClassRegistrant(const char* className, int aliasCount, const char* const* aliases,
    int* classIdVariable, unsigned int classWord, unsigned int flags, const void*, int attributeCount,
    const ClassAttributeStruct* attributes, const char* parentName, const char*, int schemaAliasCount,
    const char* const* schemaAliases, int, CreateCallback create, std::size_t (*instanceSize)(), const void*, int)
    : m_className(className),
      m_parentName(parentName),
      m_aliases(aliases, aliases + aliasCount),
      m_classIdVariable(classIdVariable),
      m_classWord(classWord),
      m_flags(flags),
      m_attributeCount(attributeCount),
      m_attributes(attributes),
      m_create(create),
      m_instanceSize(instanceSize)
{
    m_aliases.insert(m_aliases.end(), schemaAliases, schemaAliases + schemaAliasCount);
    for (const ClassAttributeStruct& attribute : *this)
        for (const ClassAttributeStruct& other : *this)
            if (&other < &attribute && other.localId == attribute.localId)
                RefuseRegistration(STR_format(
                    "%s gives %s and %s the same number", className, other.memberName, attribute.memberName));
    ClassRegistry::Get().Add(*this);
}

void ThrowMemberWithoutAttribute(const char* function)
{
    constexpr std::string_view key = "Key = ", suffix = "AttId";
    std::string_view member = function;
    member.remove_prefix(member.find(key) + key.size());
    member = member.substr(0, member.find(suffix));
    ERROR_raise(Error::internal, STR_format("OM_SCHEMA lacks the member %s", std::string(member).c_str()));
}

void ThrowClassWithoutSchema(const std::type_info& type)
{
    const std::unique_ptr<char, decltype(&std::free)> name(
        abi::__cxa_demangle(type.name(), nullptr, nullptr, nullptr), &std::free);
    ERROR_raise(Error::internal, STR_format("Class %s is not registered", name.get()));
}

ClassRegistrant::~ClassRegistrant() { ClassRegistry::Get().Remove(*this); }

bool IsSubClass(int classId, int baseClassId)
{
    const KnownClass* known = ClassRegistry::Get().Ask(classId);
    const KnownClass* base = ClassRegistry::Get().Ask(baseClassId);
    return known && base && known->lineage.size() >= base->lineage.size()
        && known->lineage[base->lineage.size() - 1] == baseClassId;
}

int AskClassId(const char* className) { return ClassRegistry::Get().Find(className); }

const ClassRegistrant* AskClass(int classId)
{
    const KnownClass* known = ClassRegistry::Get().Ask(classId);
    return known ? known->record : nullptr;
}

std::vector<int> AskClasses() { return ClassRegistry::Get().GetIds(); }

const std::vector<const ClassAttributeStruct*>& AskAttributes(int classId)
{
    static const std::vector<const ClassAttributeStruct*> none;
    const KnownClass* known = ClassRegistry::Get().Ask(classId);
    return known ? known->attributes : none;
}

Object* ObjectFactory::CreateObject(int classId, int, void* data)
{
    KnownClass* known = ClassRegistry::Get().Ask(classId);
    if (!known || known->record->IsAbstract())
        return nullptr;
    if (known->membersKnown)
        return ClassRegistry::Create(*known, classId, data);

    // Constructors may create objects of further classes and so move the record: it is asked for again.
    try {
        Object* first = ClassRegistry::Create(*known, classId, data);
        LearnMembers(*ClassRegistry::Get().Ask(classId));
        return first;
    } catch (...) {
        ForgetMembers(*ClassRegistry::Get().Ask(classId));
        throw;
    }
}

const std::vector<MemberPlace>& AskMembers(int classId)
{
    static const std::vector<MemberPlace> none;
    const KnownClass* known = ClassRegistry::Get().Ask(classId);
    return known ? known->members : none;
}

void ObjectLife::AnnounceMember(Object* owner, const MemberPlace& member)
{
    KnownClass* known = ClassRegistry::Get().Ask(owner->GetClassId());
    if (!known || known->membersKnown || (known->announcer && known->announcer != owner))
        return;
    known->announcer = owner;
    AddMember(*known, member);
}

AtDistance::AtDistance(
    Object* owner, const void* member, const MemberType& type, const char* name, const void* accessor)
    : m_distance(
        static_cast<std::uint32_t>(static_cast<const std::byte*>(member) - reinterpret_cast<const std::byte*>(owner)))
{
    ObjectLife::AnnounceMember(owner, { name, accessor, &type, m_distance });
}

SavedMembers::SavedMembers(const Object& object) : m_classId(object.GetClassId())
{
    const KnownClass& known = *ClassRegistry::Get().Ask(m_classId);
    m_copies = std::make_unique_for_overwrite<std::byte[]>(known.copySize);
    for (std::size_t i = 0; i < known.members.size(); i++)
        known.members[i].type->copy(&m_copies[known.positions[i]], At(object, known.members[i].offset));
}

SavedMembers::~SavedMembers()
{
    const KnownClass* known = m_copies ? ClassRegistry::Get().Ask(m_classId) : nullptr;
    if (!known)
        return;
    for (std::size_t i = 0; i < known->members.size(); i++)
        known->members[i].type->release(&m_copies[known->positions[i]]);
}

void SavedMembers::Restore(Object& object) const
{
    const KnownClass& known = *ClassRegistry::Get().Ask(m_classId);
    for (std::size_t i = 0; i < known.members.size(); i++)
        known.members[i].type->assign(
            const_cast<std::byte*>(At(object, known.members[i].offset)), &m_copies[known.positions[i]]);
}

}

namespace Quor {

const char* OM_ask_class_name(int classId)
{
    const OM::ClassRegistrant* record = OM::AskClass(classId);
    return record ? record->GetClassName() : "";
}

}
