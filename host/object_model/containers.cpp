#include "host/object_model/containers.h"

#include <algorithm>

#include "host/object_model/schema.h"

namespace Quor {

OM_SCHEMA(OM_object_map, OM::ModelClass);
OM_SCHEMA(OM_int_object_map, OM::ModelClass);

bool OM::Set::Add(const Object* object)
{
    if (!object)
        return false;
    std::uint32_t& place = PlaceOf(object->GetTag());
    if (place)
        return false;
    m_tags.push_back(object->GetTag());
    place = static_cast<std::uint32_t>(m_tags.size());
    m_count++;
    return true;
}

void OM::Set::Remove(const Object* object)
{
    if (!object || IsEmpty())
        return;
    if (const std::uint32_t place = std::exchange(PlaceOf(object->GetTag()), 0)) {
        m_tags[place - 1] = NULL_TAG;
        m_count--;
    }
}

// Objects that belong together have tags close to each other, so the table spans only those that were asked for.
std::uint32_t& OM::Set::PlaceOf(Tag tag)
{
    if (m_places.empty())
        m_lowest = tag;
    if (tag < m_lowest) {
        const Tag added = std::clamp(static_cast<Tag>(m_places.size()), m_lowest - tag, m_lowest);
        m_places.insert(m_places.begin(), added, 0);
        m_lowest -= added;
    }
    if (tag - m_lowest >= m_places.size())
        m_places.resize(2 * std::size_t { tag - m_lowest } + 1);
    return m_places[tag - m_lowest];
}

OM::Object* OM_object_map::Find(const OM::Object* key) const
{
    const auto entry = std::ranges::find(m_entries.Get(), OM_ask_object_tag(key), &std::pair<Tag, Tag>::first);
    return entry == m_entries->end() ? nullptr : TAG_ask_pointer_of_tag(entry->second);
}

void OM_object_map::Add(const OM::Object* key, const OM::Object* value)
{
    Remove(key);
    m_entries.Edit().emplace_back(OM_ask_object_tag(key), OM_ask_object_tag(value));
}

void OM_object_map::Remove(const OM::Object* key)
{
    std::erase_if(m_entries.Edit(), [=](const auto& entry) { return entry.first == OM_ask_object_tag(key); });
}

std::vector<std::pair<OM::Object*, OM::Object*>> OM_object_map::GetEntries() const
{
    std::vector<std::pair<OM::Object*, OM::Object*>> entries;
    for (const auto& [key, value] : m_entries.Get())
        entries.emplace_back(TAG_ask_pointer_of_tag(key), TAG_ask_pointer_of_tag(value));
    return entries;
}

OM::Object* OM_int_object_map::Find(int key) const
{
    const auto entry = m_entries->find(key);
    return entry == m_entries->end() ? nullptr : TAG_ask_pointer_of_tag(entry->second);
}

std::vector<int> OM_int_object_map::GetKeys() const
{
    std::vector<int> keys;
    for (const auto& entry : m_entries.Get())
        keys.push_back(entry.first);
    return keys;
}

}
