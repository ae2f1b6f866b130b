#pragma once

#include <functional>
#include <tuple>
#include <unordered_set>
#include <vector>

#include "host/automation/builder_base.h"
#include "host/math/points_and_matrices.h"

namespace Quor {

// The value of a pick; the second object, view and point are set when two objects give it.
struct SELECT_OBJECT_pick_s {
    int snapType = 0;  // 0 plain object, 5 centre, 13 tangent
    Tag object = NULL_TAG, view = NULL_TAG;
    Math::Point3 point = {};
    Tag object2 = NULL_TAG, view2 = NULL_TAG;
    Math::Point3 point2 = {};

    bool operator==(const SELECT_OBJECT_pick_s&) const = default;
    auto GetJournalParts() const { return std::tuple(snapType, object, view, point, object2, view2, point2); }
};

// The pick of one selection.
class SELECT_OBJECT : public JAX_BASE_BUILDER {
    OM_CLASS(SELECT_OBJECT, JAX_BASE_BUILDER)
public:
    // Empty after its object died.
    const SELECT_OBJECT_pick_s& GetPick() const;

    // Also after its object died: what has lost its object keeps its place.
    const SELECT_OBJECT_pick_s& GetLastPick() const { return m_pick; }

    void SetPick(const SELECT_OBJECT_pick_s& pick) { m_pick = pick; }

    // The rest of the pick is reset.
    void SetValue(Tag object, Tag view, const Math::Point3& point);

    // Likewise; 0 clears the pick.
    void SetPickedObject(Tag object) { SetValue(object, NULL_TAG, {}); }

private:
    OM::Field<SELECT_OBJECT_pick_s> m_pick { this };
};

// Ordered picks of a builder. An object stands in it once; objects that died are left out. The functions that add or
// remove answer whether the list is another one now.
class SELECT_OBJECT_LIST : public JAX_BASE_BUILDER {
    OM_CLASS(SELECT_OBJECT_LIST, JAX_BASE_BUILDER)
public:
    std::vector<SELECT_OBJECT_pick_s> GetPicks() const;
    std::vector<Tag> GetObjects() const;

    // With those whose object died, which stay until they are removed.
    const std::vector<SELECT_OBJECT_pick_s>& GetAllPicks() const { return m_picks; }
    bool RemoveDeadObjects();

    // Replaces the content.
    void SetObjects(const std::vector<Tag>& objects);

    bool AddObjects(const std::vector<Tag>& objects);
    bool RemoveObjects(const std::vector<Tag>& objects);
    bool AddPick(const SELECT_OBJECT_pick_s& pick);

    // An entry without object and view.
    bool AddPoint(const Math::Point3& point) { return AddPick({ .point = point }); }

    // Replaces the content by such entries.
    void SetPoints(const std::vector<Math::Point3>& points);

    void Clear();

    // Each keeps its place in the list.
    void ChangePicks(const std::function<void(SELECT_OBJECT_pick_s&)>& change);

private:
    OM::Field<std::vector<SELECT_OBJECT_pick_s>> m_picks { this };
    OM::Field<std::unordered_set<Tag>> m_objects { this };  // Those of the picks, to be looked up
};

}
