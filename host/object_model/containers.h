#pragma once

#include <functional>
#include <map>
#include <vector>

#include "host/object_model/managed_members.h"
#include "host/object_model/object_tags.h"

namespace Quor::OM {

// Objects in the order in which they were added, each once. Owns nothing; every operation on one object is constant.
class Set {
public:
    // False when it was there already, and for none.
    bool Add(const Object* object);
    void Remove(const Object* object);

    // The living ones of a class.
    template <class T, class Visitor> void ForEach(const Visitor& visit) const
    {
        for (const Tag tag : m_tags)
            if (T* object = TagToTypedPointer<T>(tag))
                std::invoke(visit, object);
    }

    bool IsEmpty() const { return m_count == 0; }

private:
    std::uint32_t& PlaceOf(Tag tag);

    std::vector<Tag> m_tags;              // A removed object leaves a 0
    std::vector<std::uint32_t> m_places;  // By tag, from m_lowest on: the place in m_tags from 1, else 0
    Tag m_lowest = NULL_TAG;
    std::size_t m_count = 0;
};

}

namespace Quor {

// Object to object, in the order of insertion; owns nothing. For a few entries.
class OM_object_map : public OM::Object {
    OM_CLASS(OM_object_map, OM::Object)
public:
    OM::Object* Find(const OM::Object* key) const;
    void Add(const OM::Object* key, const OM::Object* value);
    void Remove(const OM::Object* key);
    bool IsEmpty() const { return m_entries->empty(); }

    // A key or value that has died reads as none.
    std::vector<std::pair<OM::Object*, OM::Object*>> GetEntries() const;

private:
    OM::Field<std::vector<std::pair<Tag, Tag>>> m_entries { this };
};

// Number to object, in ascending order; owns nothing.
class OM_int_object_map : public OM::Object {
    OM_CLASS(OM_int_object_map, OM::Object)
public:
    OM::Object* Find(int key) const;
    void Set(int key, const OM::Object* value) { m_entries.Edit()[key] = OM_ask_object_tag(value); }
    void Remove(int key) { m_entries.Edit().erase(key); }
    std::vector<int> GetKeys() const;

private:
    OM::Field<std::map<int, Tag>> m_entries { this };
};

}
