#include "host/object_model/tagged_object.h"

#include <algorithm>
#include <map>
#include <unordered_map>

#include "host/object_model/schema.h"
#include "host/system/reset.h"

namespace Quor::OM {

namespace {

// The objects of one class in one part, by ascending tag. Those that died, left the part or changed their class stay
// while undo may bring them back. An object that changed its class and changed it back stands there twice under one
// tag.
class ObjectList {
public:
    // New objects have the highest tags, so this mostly appends.
    void Add(const TaggedObject& object)
    {
        if (Find(object) == m_entries.end())
            m_entries.insert(FindAfter(object.GetTag()), { object.GetTag(), &object });
    }

    // Leaves a gap, until half are gaps.
    void Remove(const TaggedObject& object)
    {
        const auto entry = Find(object);
        if (entry == m_entries.end())
            return;
        entry->object = nullptr;
        if (2 * ++m_gaps > m_entries.size())
            m_gaps -= std::erase_if(m_entries, [](const Entry& other) { return !other.object; });
    }

    // 0 at the end.
    Tag FindTagAfter(Tag tag)
    {
        const auto entry = FindAfter(tag);
        return entry == m_entries.end() ? NULL_TAG : entry->tag;
    }

private:
    struct Entry {
        Tag tag;
        const TaggedObject* object;
    };
    using Place = std::vector<Entry>::iterator;

    // Walks and additions go on where they were.
    Place FindAfter(Tag tag)
    {
        const auto isAnswer = [&](std::size_t place) {
            return place <= m_entries.size() && (place == 0 || m_entries[place - 1].tag <= tag)
                && (place == m_entries.size() || m_entries[place].tag > tag);
        };
        if (!isAnswer(m_lastAnswer) && !isAnswer(++m_lastAnswer))
            m_lastAnswer = std::ranges::upper_bound(m_entries, tag, {}, &Entry::tag) - m_entries.begin();
        return m_entries.begin() + static_cast<std::ptrdiff_t>(m_lastAnswer);
    }

    Place Find(const TaggedObject& object)
    {
        for (Place entry = FindAfter(object.GetTag() - 1); entry != m_entries.end() && entry->tag == object.GetTag();
             ++entry)
            if (entry->object == &object)
                return entry;
        return m_entries.end();
    }

    std::vector<Entry> m_entries;
    std::size_t m_gaps = 0, m_lastAnswer = 0;
};

class ObjectsOfPart {
public:
    ObjectList& GetList(int classId)
    {
        const auto [list, isNew] = m_lists.try_emplace(classId);
        if (isNew)
            m_listsBelow.clear();
        return list->second;
    }

    // Among those of a class and the classes below it; 0 at the end.
    Tag FindTagAfter(int classId, Tag previous)
    {
        Tag first = NULL_TAG;
        for (ObjectList* list : GetListsBelow(classId))
            if (const Tag next = list->FindTagAfter(previous); next && (!first || next < first))
                first = next;
        return first;
    }

private:
    const std::vector<ObjectList*>& GetListsBelow(int classId)
    {
        const auto [below, isNew] = m_listsBelow.try_emplace(classId);
        if (isNew)
            for (auto& [ownClassId, list] : m_lists)
                if (IsSubClass(ownClassId, classId))
                    below->second.push_back(&list);
        return below->second;
    }

    std::map<int, ObjectList> m_lists;
    std::map<int, std::vector<ObjectList*>> m_listsBelow;
};

System::SessionState<std::unordered_map<Tag, ObjectsOfPart>> s_objectsOfParts;

}

TaggedObject::~TaggedObject()
{
    if (const auto part = s_objectsOfParts->find(m_part); part != s_objectsOfParts->end())
        part->second.GetList(GetClassId()).Remove(*this);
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
        (*s_objectsOfParts)[part].GetList(GetClassId()).Add(*this);
}

Tag AskNextObjectOfPart(Tag part, int classId, Tag previous)
{
    const auto objectsOfPart = s_objectsOfParts->find(part);
    if (objectsOfPart == s_objectsOfParts->end())
        return NULL_TAG;

    // All classes advance together, so that a walk through the part passes each dead object only once.
    for (Tag next = previous; (next = objectsOfPart->second.FindTagAfter(classId, next));) {
        const auto* object = TagToTypedPointer<TaggedObject>(next);
        if (object && object->IsOfClass(classId) && object->GetOwningPart() == part)
            return next;
    }
    return NULL_TAG;
}

OM_SCHEMA(TaggedObject, AbstractModelClass);

}
