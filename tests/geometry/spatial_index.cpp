/*
 * Checks window searches over points and components against answers found in plain ways. Random
 * changes, some of them undone, are compared with a look at all points of ChangingPart. A small
 * assembly is counted while its components are deleted and brought back, and a row of points shows
 * the order of the visits.
 */
#include <gtest/gtest.h>
#include <random>

#include "host/geometry/shapes.h"
#include "host/object_model/undo_log.h"
#include "host/part/component_index.h"
#include "host/part/occurrences.h"
#include "host/part/parts.h"

namespace Quor::Headless {

using namespace Math;

namespace {

const Matrix3 s_tilted = UprightOrientation({ 1, 2, 3 });

// Fails the test if the search visits an entity twice. Returning true keeps the search going.
std::set<Tag> FindAround(const Point3& point, double halfWidth)
{
    std::set<Tag> found;
    VisitEntities(NULL_TAG, WindowAround(s_tilted, point, halfWidth), point, [&](Tag entity) {
        EXPECT_TRUE(found.insert(entity).second);
        return true;
    });
    return found;
}

// Points of a part that changes all the time.
class ChangingPart {
public:
    // Three calls in four create a point, on average; the rest are split between moving and
    // deleting one. The tag of a deleted point stays in m_points, since an undo can bring the
    // point back.
    void Change()
    {
        if (m_random() % 4) {
            m_points.push_back(CreatePoint(RandomPoint()));
            return;
        }
        const std::size_t chosen = m_random() % m_points.size();
        if (m_random() % 2)
            Move(m_points[chosen], RandomPoint() - RandomPoint());
        else
            OM_delete_object(TAG_ask_pointer_of_tag(m_points[chosen]));
    }

    // As a look at every point tells it.
    std::set<Tag> LookAround(const Point3& place, double halfWidth) const
    {
        std::set<Tag> found;
        for (Tag point : m_points) {
            // Depth (seen.z) isn't limited; the window is a square across the line of sight.
            const Vector3 seen = s_tilted * (ShapeOf(point).centre - place);
            if (TAG_ask_pointer_of_tag(point) && std::abs(seen.x) <= halfWidth && std::abs(seen.y) <= halfWidth)
                found.insert(point);
        }
        return found;
    }

    Point3 RandomPoint() { return { Random(), Random(), Random() }; }

private:
    double Random() { return std::uniform_real_distribution<>(0, 1000)(m_random); }

    std::mt19937 m_random { 1 };
    // One point from the start keeps the modulo in Change from dividing by zero.
    std::vector<Tag> m_points { CreatePoint({}) };
};

}

TEST(SpatialIndex, FollowsChangesAndUndo)
{
    ChangingPart part;
    for (int round = 0; round < 20; round++) {
        const int mark = OM::UndoLog::SetMark("Change", UNDO_visible);
        for (int i = 0; i < 200; i++)
            part.Change();
        if (round % 3 == 0)
            OM::UndoLog::UndoToMark(mark);
        for (int i = 0; i < 5; i++) {
            const Point3 place = part.RandomPoint();
            for (const double step : { 0, 50, 100, 1000 })
                EXPECT_EQ(FindAround(place + Vector3 { step, 0, 0 }, 60),
                    part.LookAround(place + Vector3 { step, 0, 0 }, 60));
        }
    }
}

TEST(SpatialIndex, HasTheComponentsThatUndoBringsBack)
{
    const Tag bolt = CreatePart("bolt"), plate = CreatePart("plate"), machine = CreatePart("machine");
    const Tag point = CreatePoint({}, bolt);
    const Tag inPlate = AddComponent(plate, bolt), inMachine = AddComponent(machine, plate);
    const auto look = [=] {
        std::size_t count = 0;
        VisitComponents(machine, WindowAround({}, {}, 1), [&](Tag, const ViewWindow&) { count++; });
        // The point is reached through bolt in plate in machine, so it has one occurrence while
        // both components are there (2 / 2) and none with a single one left (1 / 2 is 0).
        EXPECT_EQ(OCC_ask_occs_of_entity_in_part(point, machine).size(), count / 2);
        return count;
    };
    EXPECT_EQ(look(), 2u);
    for (const Tag deleted : { inPlate, inMachine }) {
        const int mark = OM::UndoLog::SetMark("Delete", UNDO_visible);
        OM_delete_object(TAG_ask_pointer_of_tag(deleted));
        // Without the bolt the plate remains, 1; without the plate both go, 0.
        EXPECT_EQ(look(), deleted == inPlate);
        OM::UndoLog::UndoToMark(mark);
        EXPECT_EQ(look(), 2u);
    }
}

TEST(SpatialIndex, VisitsTheNearestFirstAndStopsWhenTold)
{
    std::vector<Tag> row;
    for (int i = 0; i < 1000; i++)
        row.push_back(CreatePoint({ 10.0 * i, 0, 0 }));

    std::vector<Tag> visited;
    // Along x it is 4 to row[500], 6 to row[501], 14 to row[499] and 16 to row[502]; the fourth
    // visit returns false.
    const Point3 cursor { 5004, 3, 0 };
    VisitEntities(NULL_TAG, WindowAround({}, cursor, 1e5), cursor, [&](Tag entity) {
        visited.push_back(entity);
        return visited.size() < 4;
    });
    EXPECT_EQ(visited, (std::vector<Tag> { row[500], row[501], row[499], row[502] }));
}

}
