#include "host/object_model/tagged_object.h"

#include <map>
#include <set>
#include <unordered_map>

#include "host/object_model/schema.h"
#include "host/system/reset.h"

namespace Quor::OM {

namespace {

using Entry = std::pair<Tag, const TaggedObject*>;

// The objects of each part by class. Those that died, left the part or changed their class are passed over, since undo
// may bring them back. An object that changed its class and changed it back stands there twice under one tag.
using ObjectsByClass = std::map<int, std::set<Entry>>;
System::SessionState<std::unordered_map<Tag, ObjectsByClass>> s_objectsOfParts;

const Entry* FindEntryAfter(const ObjectsByClass& classes, int classId, const Entry& previous)
{
    const Entry* first = nullptr;
    for (const auto& [ownClassId, objects] : classes) {
        if (!IsSubClass(ownClassId, classId))
            continue;
        if (const auto next = objects.upper_bound(previous); next != objects.end() && (!first || *next < *first))
            first = &*next;
    }
    return first;
}

}

TaggedObject::~TaggedObject()
{
    if (const auto part = s_objectsOfParts->find(m_part); part != s_objectsOfParts->end())
        part->second[GetClassId()].erase({ GetTag(), this });
    s_objectsOfParts->erase(GetTag());
}

void TaggedObject::SetEntityType(int type, int subtype)
{
    m_type = type;
    m_subtype = subtype;
}

void TaggedObject::SetOwningPart(Tag part)
{
    m_part = part;
    if (part)
        (*s_objectsOfParts)[part][GetClassId()].emplace(GetTag(), this);
}

Tag AskNextObjectOfPart(Tag part, int classId, Tag previous)
{
    const auto objectsOfPart = s_objectsOfParts->find(part);
    if (objectsOfPart == s_objectsOfParts->end())
        return NULL_TAG;

    // All classes advance together, so that a walk through the part passes each dead object only once.
    const ObjectsByClass& classes = objectsOfPart->second;
    for (const Entry* next = FindEntryAfter(classes, classId, { previous + 1, nullptr }); next;
         next = FindEntryAfter(classes, classId, *next)) {
        const auto [tag, object] = *next;
        if (TAG_ask_pointer_of_tag(tag) == object && object->GetOwningPart() == part)
            return tag;
    }
    return NULL_TAG;
}

OM_SCHEMA(TaggedObject, AbstractModelClass);

}
