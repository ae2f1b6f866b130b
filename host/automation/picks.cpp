#include "host/automation/picks.h"

#include <algorithm>
#include <set>

#include "host/object_model/schema.h"

namespace Quor {

namespace {

// A pick without an object is a plain point.
bool HasDied(const SELECT_OBJECT_pick_s& pick) { return pick.object && !TAG_ask_pointer_of_tag(pick.object); }

}

const SELECT_OBJECT_pick_s& SELECT_OBJECT::GetPick() const
{
    static constexpr SELECT_OBJECT_pick_s none;
    return HasDied(m_pick) ? none : m_pick.Get();
}

void SELECT_OBJECT::SetValue(Tag object, Tag view, const Math::Point3& point)
{
    SetPick({ .object = object, .view = view, .point = point });
}

std::vector<SELECT_OBJECT_pick_s> SELECT_OBJECT_LIST::GetPicks() const
{
    std::vector<SELECT_OBJECT_pick_s> picks = m_picks;
    std::erase_if(picks, HasDied);
    return picks;
}

std::vector<Tag> SELECT_OBJECT_LIST::GetObjects() const
{
    std::vector<Tag> objects;
    for (const SELECT_OBJECT_pick_s& pick : m_picks.Get())
        if (pick.object && !HasDied(pick))
            objects.push_back(pick.object);
    return objects;
}

void SELECT_OBJECT_LIST::SetObjects(const std::vector<Tag>& objects)
{
    Clear();
    AddObjects(objects);
}

bool SELECT_OBJECT_LIST::AddObjects(const std::vector<Tag>& objects)
{
    const std::vector<Tag> present = GetObjects();
    std::set<Tag> known(present.begin(), present.end());
    std::vector<SELECT_OBJECT_pick_s> added;
    for (Tag object : objects)
        if (TAG_ask_pointer_of_tag(object) && known.insert(object).second)
            added.push_back({ .object = object });
    if (!added.empty())
        m_picks.Edit().insert(m_picks->end(), added.begin(), added.end());
    return !added.empty();
}

bool SELECT_OBJECT_LIST::RemoveObjects(const std::vector<Tag>& objects)
{
    const std::set<Tag> removed(objects.begin(), objects.end());
    return std::erase_if(m_picks.Edit(), [&](const SELECT_OBJECT_pick_s& pick) {
        return pick.object && removed.contains(pick.object);
    }) > 0;
}

void SELECT_OBJECT_LIST::SetPoints(const std::vector<Math::Point3>& points)
{
    Clear();
    for (const Math::Point3& point : points)
        AddPoint(point);
}

bool SELECT_OBJECT_LIST::AddPick(const SELECT_OBJECT_pick_s& pick)
{
    const bool isPresent = pick.object && std::any_of(m_picks->begin(), m_picks->end(), [&](const auto& present) {
        return present.object == pick.object;
    });
    if (isPresent || HasDied(pick))
        return false;
    m_picks.Edit().push_back(pick);
    return true;
}

OM_SCHEMA(SELECT_OBJECT, OM::ModelClass);
OM_SCHEMA(SELECT_OBJECT_LIST, OM::ModelClass);

}
