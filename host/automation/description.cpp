/*
 * Turns objects into indented text of lines "name = value". Describers register themselves in a
 * shared list; for an object, those of its class and its bases run first, and in full detail the
 * declared properties follow. Parts go through the same steps one level deeper, so the text
 * mirrors the tree of owners.
 */
#include "host/automation/description.h"

#include <algorithm>

#include "host/automation/builder_base.h"
#include "host/object_model/object_life.h"

namespace Quor::Headless {

namespace {

// Made on first use, since describers are static objects that may be constructed in any order
// across source files. As the list is complete before the first of them, it also outlives them at
// exit.
std::vector<const DescriberBase*>& Describers()
{
    static std::vector<const DescriberBase*> describers;
    return describers;
}

const Describer<OM::TaggedObject> s_taggedObject([](const OM::TaggedObject& object, Description& text) {
    if (object.GetEntityType())
        text.Add("type", std::pair(object.GetEntityType(), object.GetEntitySubtype()));
    if (!object.GetUserName().empty())
        text.Add("name", object.GetUserName());
});

// Adds lines only in full detail, as AddPart does nothing otherwise.
const Describer<OBJECT_LIST> s_list([](const OBJECT_LIST& list, Description& text) {
    for (int i = 0; i < list.GetCount(); i++)
        text.AddPart("element", list.GetNth(i));
});

}

DescriberBase::DescriberBase(const int& classId, Function describe)
    : m_classId(classId), m_describe(std::move(describe))
{
    Describers().push_back(this);
}

// Leaves no pointer to a dead describer for a later Take to call.
DescriberBase::~DescriberBase() { std::erase(Describers(), this); }

std::string Description::Of(const OM::Object& object, Detail detail)
{
    Description description(detail);
    description.Take(object);
    return description.m_text;
}

void Description::AddPart(const char* name, const OM::Object* part)
{
    if (!part || !IsComplete())
        return;
    // The line with the class stands at the depth of the owner; only what Take adds is indented
    // further.
    Write(name, JAM::DescribeClass(part->GetClassId()));
    m_depth++;
    Take(*part);
    m_depth--;
}

void Description::Write(const char* name, const std::string& value)
{
    // Two spaces per level, so a part within a part has its values after four.
    m_text.append(2 * m_depth, ' ').append(name).append(" = ").append(value).append("\n");
}

void Description::Take(const OM::Object& object)
{
    std::vector<const DescriberBase*> describers;
    for (const DescriberBase* describer : Describers())
        if (object.IsOfClass(describer->m_classId))
            describers.push_back(describer);
    // All classes left here are the object's own or its bases, so one that isn't below the other
    // stands above it. General lines thus precede special ones.
    std::ranges::stable_sort(describers,
        [](const DescriberBase* a, const DescriberBase* b) { return !OM::IsSubClass(a->m_classId, b->m_classId); });
    for (const DescriberBase* describer : describers)
        describer->m_describe(object, *this);
    if (IsComplete())
        TakeDeclaredValues(object);
}

void Description::TakeDeclaredValues(const OM::Object& object)
{
    for (const OM::MemberPlace& member : OM::AskMembers(object.GetClassId())) {
        const auto* accessor = static_cast<const Property::Accessor*>(member.accessor);
        if (!accessor)
            continue;
        // For a property that the class works out the offset is 0, and the place is the object
        // itself.
        const void* place = reinterpret_cast<const std::byte*>(&object) + member.offset;
        // Without a describe function it is a part, which leads back to Take through AddPart; an
        // absent part leaves no line.
        if (accessor->describe)
            Write(member.name, accessor->describe(place));
        else
            AddPart(member.name, accessor->read(place).GetObject());
    }
}

// A builder that belongs to an object stands in the description of that one; any other is only named.
std::string DescribeParts()
{
    std::string text;
    // The end is read once, so the walk covers the tags that exist at the start. Dead tags and
    // objects without an owning part are passed over.
    for (Tag tag = 1, end = OM::g_tags.count; tag < end; tag++) {
        const auto* object = OM::TagToTypedPointer<OM::TaggedObject>(tag);
        if (!object || !object->GetOwningPart())
            continue;
        if (!OM::Cast<JAX_BASE_BUILDER>(object))
            text += JAM::DescribeObject(tag) + '\n' + Description::Of(*object);
        else if (!object->GetOwner())
            text += JAM::DescribeObject(tag) + '\n';
    }
    return text;
}

}
