/*
 * Reads and writes the members of builders by name and keeps a recorded script in step with them.
 * A lookup in a table per class yields a BuilderProperty, which holds a tag and an offset and
 * works out the address anew at each access. A write by code leaves no entry but notes the value
 * that the script still has; the entry follows with a journalled change or with CatchUpJournal.
 */
#include "host/automation/builder_base.h"

#include <string_view>
#include <unordered_map>

#include "host/object_model/object_life.h"
#include "host/object_model/schema.h"
#include "host/system/errors.h"
#include "host/system/text.h"

namespace Quor {

namespace {

char ToLower(char character) { return character >= 'A' && character <= 'Z' ? character - 'A' + 'a' : character; }

// Must fold letters just as EqualWithoutCase does, since equal keys have to hash alike: "Width"
// and "WIDTH" are one key. Only A to Z are folded, whatever the locale.
struct HashWithoutCase {
    std::size_t operator()(std::string_view text) const
    {
        std::size_t hash = 14695981039346656037u;
        for (char character : text)
            hash = (hash ^ static_cast<unsigned char>(ToLower(character))) * 1099511628211u;
        return hash;
    }
};

struct EqualWithoutCase {
    bool operator()(std::string_view a, std::string_view b) const
    {
        return std::equal(
            a.begin(), a.end(), b.begin(), b.end(), [](char c, char d) { return ToLower(c) == ToLower(d); });
    }
};

// The properties of one class by name.
struct PropertyTable {
    std::size_t memberCount = 0;
    std::unordered_map<std::string_view, OM::MemberPlace, HashWithoutCase, EqualWithoutCase> properties;
};

// Reads only the members declared since the last call, as memberCount tells. If two names differ
// at most in case, the later member wins, so a derived class can replace a property of its base.
// The keys are views of the member names, which must therefore outlive the table.
const PropertyTable& AskProperties(int classId)
{
    static std::unordered_map<int, PropertyTable> tables;
    const std::vector<OM::MemberPlace>& members = OM::AskMembers(classId);
    PropertyTable& table = tables[classId];

    // The first object of a class may ask while its constructors still declare.
    for (; table.memberCount < members.size(); table.memberCount++)
        if (const OM::MemberPlace& member = members[table.memberCount]; member.accessor)
            table.properties.insert_or_assign(member.name, member);
    return table;
}

// One private builder anywhere up the chain of owners is enough to keep a property out of the
// journal. The walk gets to null, and so to true, only if it meets none.
bool IsRecorded(const JAX_BASE_BUILDER* builder)
{
    if (!JAM_is_recording())
        return false;
    while (builder && !builder->isPrivate)
        builder = OM::Cast<JAX_BASE_BUILDER>(builder->GetOwner());
    return !builder;
}

}

BuilderProperty::BuilderProperty(Tag builder, const OM::MemberPlace& member)
    : m_builder(builder),
      m_offset(member.offset),
      m_name(member.name),
      m_accessor(static_cast<const Property::Accessor*>(member.accessor))
{}

BuilderProperty BuilderProperty::Of(const JAX_BASE_BUILDER& builder) const
{
    BuilderProperty other = *this;
    other.m_builder = m_accessor ? builder.GetTag() : NULL_TAG;
    return other;
}

void* BuilderProperty::GetPlace() const
{
    // Asked by tag at each access, so that a builder which has died, or an empty property, ends in
    // an error and not in a stale address.
    OM::Object* builder = TAG_ask_pointer_of_tag(m_builder);
    if (!builder)
        ERROR_raise(Error::internal, STR_format("No builder with a property %s", m_name));
    return reinterpret_cast<std::byte*>(builder) + m_offset;
}

Property::Value BuilderProperty::Get() const
{
    // Must come before the accessor is used: an empty property has none, and GetPlace raises for
    // it.
    const void* place = GetPlace();
    return m_accessor->read(place);
}

std::string BuilderProperty::Describe() const
{
    const void* place = GetPlace();
    return m_accessor->describe ? m_accessor->describe(place) : std::string();
}

void BuilderProperty::Set(const Property::Value& value, bool journalled) const
{
    void* place = GetPlace();
    if (!m_accessor->write)
        ERROR_raise(Error::internal, STR_format("%s is a part of its builder", m_name));
    const bool isRecorded = IsRecorded(GetBuilder());
    // Only the first write by code since the last entry keeps the old value. If code sets 1 to 2
    // and then to 3, the note stays at 1, which is what the script still has.
    const bool isLeftToScript = !journalled && isRecorded && !GetBuilder()->m_scriptedValues->Get().contains(m_name);
    const std::string scripted = isLeftToScript ? Describe() : std::string();
    {
        // Entries that a setter would cause in turn are held back. The scope ends before
        // WriteEntry, whose own entry has to get through.
        JAM::JournalPauser pauser;
        pauser.Pause();

        // What tells of a value that doesn't fit names it.
        m_accessor->write(place, *value.GetPrivateName() ? value : value.Named(m_name));
    }
    // A journalled change is written even if the value stays the same, whereas a change by code is
    // noted only if its description differs.
    if (journalled && isRecorded)
        WriteEntry();
    else if (isLeftToScript && scripted != Describe())
        GetBuilder()->m_scriptedValues.Edit().Edit().emplace(m_name, scripted);
}

void BuilderProperty::WriteEntry() const
{
    JAX_BASE_BUILDER* builder = GetBuilder();
    JAM::WriteEntry(
        { JAM::DescribeClass(builder->GetClassId()), m_name, { JAM::DescribeObject(builder->GetTag()), Describe() } });
    // With the entry the script has the current value, so the note is obsolete and the next write
    // by code may take a new one.
    if (builder->m_scriptedValues->Get().contains(m_name))
        builder->m_scriptedValues.Edit().Edit().erase(m_name);
}

// Compares descriptions, not values: if code went from 1 to 2 and back to 1, no entry is due. The
// note then stays, and still holds what the script has.
void BuilderProperty::CatchUpJournal() const
{
    const auto& scriptedValues = GetBuilder()->m_scriptedValues->Get();
    if (const auto scripted = scriptedValues.find(m_name); scripted != scriptedValues.end())
        if (JAM_is_recording() && scripted->second != Describe())
            WriteEntry();
}

void JAX_BASE_BUILDER::validate() {}

int JAX_BASE_BUILDER::Commit() { return 0; }

BuilderProperty JAX_BASE_BUILDER::FindProperty(const char* name) const
{
    const PropertyTable& table = AskProperties(GetClassId());
    const auto found = table.properties.find(name);
    return found == table.properties.end() ? BuilderProperty() : BuilderProperty(GetTag(), found->second);
}

// Goes through the members and not the table, so a name declared twice appears twice here, while
// FindProperty gives the later one.
std::vector<BuilderProperty> JAX_BASE_BUILDER::GetProperties() const
{
    std::vector<BuilderProperty> properties;
    for (const OM::MemberPlace& member : OM::AskMembers(GetClassId()))
        if (member.accessor)
            properties.push_back(BuilderProperty(GetTag(), member));
    return properties;
}

Property::Value JAX_BASE_BUILDER::GetProperty(const char* name) const { return FindProperty(name).Get(); }

void JAX_BASE_BUILDER::SetProperty(const char* name, const Property::Value& value, bool journalled)
{
    FindProperty(name).Set(value, journalled);
}

// Offset 0 makes the builder itself the place that the accessor gets, and on it functionAccessor
// calls the getter and setter.
void JAX_BASE_BUILDER::Announce(const char* name, const Property::Accessor* accessor)
{
    // Nothing is stored, so that undo has nothing to restore.
    static constexpr OM::MemberType nothing { 0, 1, [](void*, const void*) {}, [](void*, const void*) {}, [](void*) {},
        nullptr, nullptr };
    OM::ObjectLife::AnnounceMember(this, { name, accessor, &nothing, 0 });
}

OM::TaggedObject* OBJECT_LIST::GetNth(int index) const
{
    return index >= 0 && index < GetCount() ? m_objects.GetNth(index) : nullptr;
}

void OBJECT_LIST::Insert(int index, OM::TaggedObject* object)
{
    // The list owns its objects, so one that stood in it twice would have two claims on its life.
    // Null is ignored too.
    if (object && Find(object) < 0)
        m_objects.Insert(index, object);
}

void OBJECT_LIST::Remove(int index, bool deleteObject)
{
    if (index < 0 || index >= GetCount())
        return;
    if (deleteObject)
        m_objects.Remove(index, 1);
    else
        m_objects.Detach(index);
}

OM_NAMED_SCHEMA(JAX_BASE_BUILDER, OM::AbstractModelClass, (OM::ClassNames { .aliases = { "Quor::JAX_BUILDER" } }), );
OM_SCHEMA(OBJECT_LIST, OM::ModelClass);

}
