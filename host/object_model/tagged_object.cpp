#include "host/object_model/tagged_object.h"

#include <map>
#include <set>
#include <unordered_map>

#include "host/object_model/schema.h"
#include "host/system/reset.h"

namespace Quor::OM {

namespace {

// The objects of each part by class. Those that died, left the part or changed their class are passed over, since undo
// may bring them back. An object that changed its class and changed it back stands there twice under one tag.
using ObjectsByClass = std::map<int, std::set<std::pair<Tag, const TaggedObject*>>>;
System::SessionState<std::unordered_map<Tag, ObjectsByClass>> s_objectsOfParts;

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

    Tag first = NULL_TAG;
    for (const auto& [ownClassId, objects] : objectsOfPart->second) {
        if (!IsSubClass(ownClassId, classId))
            continue;
        for (auto next = objects.lower_bound({ previous + 1, nullptr }); next != objects.end(); ++next) {
            const auto [tag, object] = *next;
            if (first && tag >= first)
                break;
            if (TAG_ask_pointer_of_tag(tag) == object && object->GetOwningPart() == part)
                first = tag;
        }
    }
    return first;
}

OM_SCHEMA(TaggedObject, AbstractModelClass);

}
