/*
 * Stores what is picked for a builder, as one pick or as an ordered list. A pick whose first
 * object has died stays stored: GetPick, GetPicks and GetObjects filter it out as they read, and
 * RemoveDeadObjects drops it for good. The list also keeps a set of its objects' tags to refuse
 * duplicates quickly, so whatever changes the picks must bring that set into step.
 */
#include "host/automation/picks.h"

#include <algorithm>
#include <set>

#include "host/automation/description.h"
#include "host/object_model/schema.h"
#include "host/part/occurrences.h"

namespace Quor {

namespace {

// A pick without an object is a plain point.
bool HasDied(const SELECT_OBJECT_pick_s& pick) { return pick.object && !OCC_ask_original_of_occ(pick.object); }

}

const SELECT_OBJECT_pick_s& SELECT_OBJECT::GetPick() const
{
    // Static, because the function returns a reference to it.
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
    // Plain points have no tag to give, so the result can be shorter than that of GetPicks.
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
    bool hasGrown = false;
    // A zero tag is skipped here, since AddPick would take it for a plain point. The |= still
    // tries the remaining tags after one has succeeded.
    for (Tag object : objects)
        hasGrown |= object && AddPick({ .object = object });
    return hasGrown;
}

bool SELECT_OBJECT_LIST::RemoveObjects(const std::vector<Tag>& objects)
{
    // The tags leave the set first, then one pass drops the picks whose object is no longer in it.
    // With picks 5, a point and 7, removing 5 leaves the point and 7; points stay because they
    // have no object.
    for (Tag object : objects)
        m_objects.Edit().erase(object);
    const auto hasLeft = [this](const auto& pick) { return pick.object && !m_objects->contains(pick.object); };
    return std::erase_if(m_picks.Edit(), hasLeft) > 0;
}

bool SELECT_OBJECT_LIST::RemoveDeadObjects()
{
    // Collected beforehand, because RemoveObjects changes the picks that this loop walks through.
    std::vector<Tag> dead;
    for (const SELECT_OBJECT_pick_s& pick : m_picks.Get())
        if (HasDied(pick))
            dead.push_back(pick.object);
    return RemoveObjects(dead);
}

void SELECT_OBJECT_LIST::Clear()
{
    m_picks.Edit().clear();
    m_objects.Edit().clear();
}

void SELECT_OBJECT_LIST::SetPoints(const std::vector<Math::Point3>& points)
{
    Clear();
    for (const Math::Point3& point : points)
        AddPoint(point);
}

bool SELECT_OBJECT_LIST::AddPick(const SELECT_OBJECT_pick_s& pick)
{
    // Death is tested before the insertion, so that a refused dead object leaves no tag in the
    // set. The insertion itself detects a duplicate.
    if (HasDied(pick) || (pick.object && !m_objects.Edit().insert(pick.object).second))
        return false;
    m_picks.Edit().push_back(pick);
    return true;
}

void SELECT_OBJECT_LIST::ChangePicks(const std::function<void(SELECT_OBJECT_pick_s&)>& change)
{
    std::ranges::for_each(m_picks.Edit(), change);
    // The change may have put other objects into the picks, so the set is built anew from them.
    std::unordered_set<Tag>& objects = m_objects.Edit();
    objects.clear();
    for (const SELECT_OBJECT_pick_s& pick : m_picks.Get())
        if (pick.object)
            objects.insert(pick.object);
}

OM_SCHEMA(SELECT_OBJECT, OM::ModelClass);
OM_SCHEMA(SELECT_OBJECT_LIST, OM::ModelClass);

// Takes the last pick, so that one whose object died still shows its other values.
static const Headless::Describer<SELECT_OBJECT> s_pickDescriber(
    [](const SELECT_OBJECT& pick, Headless::Description& text) { text.Add("pick", pick.GetLastPick()); });

static const Headless::Describer<SELECT_OBJECT_LIST> s_listDescriber(
    [](const SELECT_OBJECT_LIST& list, Headless::Description& text) { text.Add("picks", list.GetPicks()); });

}
