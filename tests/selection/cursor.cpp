#include "host/selection/cursor.h"

#include <gtest/gtest.h>
#include <numbers>

#include "host/display/views.h"
#include "host/geometry/shapes.h"
#include "host/object_model/undo_log.h"
#include "host/part/model_update.h"
#include "host/part/occurrences.h"
#include "host/part/part_context.h"
#include "host/part/parts.h"
#include "host/selection/snapping.h"
#include "tests/support/near.h"

namespace Quor::Headless {

using namespace Math;

namespace {

class Cursor : public ::testing::Test {
protected:
    Cursor() { m_selection.snapMask = SnapToAnything; }

    const INFER_PT_data_s* MoveTo(const Point3& device, int kinds = SnapToAnything)
    {
        m_selection.snapToggles = kinds;
        MoveCursor(m_selection, device, m_view);
        return GIT_ask_snap_data(&m_selection);
    }

    const Tag m_part = CreatePart("part");
    const Tag m_view = CreateView("TOP");
    KZUI_selection_s m_selection;
};

}

TEST_F(Cursor, SnapsToTheNearestPointOfTheKindsThatAreOn)
{
    const Tag line = CreateLine({ 0, 0, 0 }, { 100, 0, 0 });
    const Tag crossing = CreateLine({ 70, -20, 0 }, { 70, 20, 0 });
    const Tag circle = CreateArc({ 200, 0, 0 }, 30);
    const Tag point = CreatePoint({ 300, 0, 7 });
    const Tag box = CreateBox({ 400, 0, 0 }, { 40, 40, 40 });
    const Tag top = FacesOf(box).back();
    const struct {
        Point3 cursor;
        int kinds;
        INFER_PT_snap_type_t type;
        Tag first, second;
        Point3 place;
    } rows[] = {
        { { 1, 2, 0 }, SnapToAnything, INFER_PT_start, line, NULL_TAG, { 0, 0, 0 } },
        { { 98, -2, 0 }, SnapToAnything, INFER_PT_end, line, NULL_TAG, { 100, 0, 0 } },
        { { 51, 1, 0 }, SnapToAnything, INFER_PT_middle, line, NULL_TAG, { 50, 0, 0 } },
        { { 30, 2, 0 }, SnapToAnything, INFER_PT_on_curve, line, NULL_TAG, { 30, 0, 0 } },
        { { 30, 2, 0 }, SnapToEnd | SnapToMiddle, INFER_PT_none, NULL_TAG, NULL_TAG, {} },
        { { 71, 1, 0 }, SnapToIntersection, INFER_PT_intersection, line, crossing, { 70, 0, 0 } },
        { { 201, 1, 0 }, SnapToAnything, INFER_PT_centre, circle, NULL_TAG, { 200, 0, 0 } },
        { { 200, 31, 0 }, SnapToCentre, INFER_PT_centre, circle, NULL_TAG, { 200, 0, 0 } },
        { { 200, 31, 0 }, SnapToQuadrant, INFER_PT_quadrant, circle, NULL_TAG, { 200, 30, 0 } },
        { { 301, 1, 0 }, SnapToAnything, INFER_PT_existing_point, point, NULL_TAG, { 300, 0, 7 } },
        { { 410, 20, 0 }, SnapToAnything, INFER_PT_on_face, top, NULL_TAG, { 410, 20, 40 } },
        { { 350, 20, 0 }, SnapToAnything, INFER_PT_none, NULL_TAG, NULL_TAG, {} },
    };
    for (const auto& row : rows) {
        const INFER_PT_data_s* snap = MoveTo(row.cursor, row.kinds);
        ASSERT_EQ(snap ? snap->snapType : INFER_PT_none, row.type) << row.cursor.x;
        if (!snap)
            continue;
        EXPECT_EQ(snap->first.tag, row.first);
        EXPECT_EQ(snap->second.tag, row.second);
        ExpectNear(snap->modelPosition, row.place);
    }
}

TEST_F(Cursor, TakesTheNextBestWhenACandidateIsRefused)
{
    const Tag near = CreatePoint({ 1, 0, 0 }), far = CreatePoint({ 3, 0, 0 }), farther = CreatePoint({ 4, 0, 0 });
    m_selection.acceptsSnapObject = [=](Tag object) { return object != near; };
    EXPECT_EQ(MoveTo({})->first.tag, far);

    m_selection.snapClient = const_cast<Tag*>(&farther);
    GIT_register_snap_candidate_cb(&m_selection, [](KZUI_selection_s* selection, INFER_PT_data_s* snap) {
        return snap->first.tag == *static_cast<Tag*>(selection->snapClient);
    });
    EXPECT_EQ(MoveTo({})->first.tag, farther);

    SEL_disable_all_types(&m_selection.snapFilter);
    EXPECT_EQ(MoveTo({}), nullptr);
}

TEST_F(Cursor, LooksAlongTheView)
{
    const Tag edge = CreateLine({ 0, 40, 0 }, { 100, 40, 60 });
    const Tag front = CreateView("FRONT", UprightOrientation({ 0, -1, 0 }));
    MoveCursor(m_selection, { 50, 31, 0 }, front);
    const INFER_PT_data_s* snap = GIT_ask_snap_data(&m_selection);
    ASSERT_NE(snap, nullptr);
    EXPECT_EQ(snap->first.tag, edge);
    ExpectNear(snap->modelPosition, { 50, 40, 30 });
    EXPECT_NEAR(snap->viewPosition.x, 50, 1e-9);
    EXPECT_NEAR(snap->viewPosition.y, 30, 1e-9);
}

TEST_F(Cursor, FindsComponentsWhereverTheirPartsGrow)
{
    const Tag group = CreatePart("group"), pin = CreatePart("pin");
    const Tag outer = AddComponent(m_part, group, { { 0, -1, 0, 1000, 1, 0, 0, 0, 0, 0, 1, 0, 0, 0, 0, 1 } });
    AddComponent(group, pin, { { 1, 0, 0, 200, 0, 1, 0, 0, 0, 0, 1, 0, 0, 0, 0, 1 } });
    PART_set_displayed_part(pin);
    const Tag line = CreateLine({}, { 10, 0, 0 });
    PART_set_displayed_part(m_part);
    m_selection.snapsInComponents = true;
    const auto findsLineAt = [&](double y) {
        return MoveTo({ 1000, y, 0 }) && OCC_ask_original_of_occ(FindObjectUnderCursor(m_selection)) == line;
    };
    EXPECT_TRUE(findsLineAt(205));

    const int mark = OM::UndoLog::SetMark("Move", 0);
    Move(line, { 500, 0, 0 });
    EXPECT_FALSE(findsLineAt(205));
    EXPECT_TRUE(findsLineAt(705));
    UPDATE_delete_objects_immediately({ outer });
    EXPECT_FALSE(findsLineAt(705));

    OM::UndoLog::UndoToMark(mark);
    EXPECT_TRUE(findsLineAt(205));
}

TEST_F(Cursor, ReachesAsFarOnAComponentInInches)
{
    const Tag imperial = CreatePart("imperial", PART_inches);
    const Tag pin = CreatePoint({ 10, 0, 0 }, imperial);
    const Tag own = CreatePoint({ 257, 0, 0 }, m_part);
    AddComponent(m_part, imperial);
    m_selection.snapsInComponents = true;
    const struct {
        double x;
        Tag found;
    } rows[] { { 248, NULL_TAG }, { 250, pin }, { 255, pin }, { 256, own } };
    for (const auto& [x, found] : rows) {
        const INFER_PT_data_s* snap = MoveTo({ x, 0, 0 });
        EXPECT_EQ(snap ? OCC_ask_original_of_occ(snap->first.tag) : NULL_TAG, found) << x;
        EXPECT_EQ(OCC_ask_original_of_occ(FindObjectUnderCursor(m_selection)), found) << x;
        if (found == pin)
            ExpectNear(snap->modelPosition, { 254, 0, 0 });
    }
}

TEST_F(Cursor, MeetsObjectsByTheirKindThenByTheirDistance)
{
    const Tag body = CreateBox({ 0, 0, 0 }, { 100, 100, 10 });
    const Tag line = CreateLine({ 0, 50, 20 }, { 100, 50, 20 });
    const Tag point = CreatePoint({ 50, 47, 20 });
    const Tag hidden = CreatePoint({ 50, 50, 20 });
    OM::TagToTypedPointer<RM_entity>(hidden)->hidden = true;

    MoveTo({ 50, 50, 0 });
    EXPECT_EQ(FindObjectUnderCursor(m_selection), point);
    SEL_enable_filter_triples(&m_selection.filter, { { RM_point, -1, 0 } }, false);
    EXPECT_EQ(FindObjectUnderCursor(m_selection), line);
    MoveTo({ 20, 20, 0 });
    EXPECT_EQ(FindObjectUnderCursor(m_selection), FacesOf(body).back());
    SEL_enable_filter_triples(&m_selection.filter, { { RM_solid, 0, 36 } }, true);
    EXPECT_EQ(FindObjectUnderCursor(m_selection), body);
    MoveTo({ 120, 50, 0 });
    EXPECT_EQ(FindObjectUnderCursor(m_selection), NULL_TAG);
}

TEST_F(Cursor, TellsInWhichSelectionTheUserPicks)
{
    EXPECT_EQ(SEL_ask_selection_of_cursor_window(), nullptr);
    MoveTo({});
    {
        KZUI_selection_s other;
        MoveCursor(other, {}, m_view);
        EXPECT_EQ(SEL_ask_selection_of_cursor_window(), &other);
    }
    EXPECT_EQ(SEL_ask_selection_of_cursor_window(), nullptr);
}

}
