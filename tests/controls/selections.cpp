/*
 * Drives the two selection controls and the coordinate system field of the panel as a user would.
 * A pick passes the type filter, the scope and the panel's own filter; if accepted, it goes into
 * the builder, raises an event and can be undone, while insert and remove called from code raise
 * none. Control and builder have to agree on what is selected. Each test starts with a new panel
 * and with a line, a circle and a point in one part.
 */
#include <gtest/gtest.h>

#include "host/automation/journal.h"
#include "host/dialog/observers.h"
#include "host/dialog/scripted_user.h"
#include "host/display/views.h"
#include "host/geometry/coordinate_systems.h"
#include "host/geometry/shapes.h"
#include "host/part/parts.h"
#include "tests/controls/control_panel.h"
#include "tests/support/near.h"

namespace Quor::Tests {

namespace {

class Selections : public ::testing::Test {
protected:
    Selections() { user.Open("Quor::Tests::ControlPanel"); }

    ControlPanel& Panel() { return *static_cast<ControlPanel*>(user.AskDialog()); }
    UICOMP_selection& One() { return *Panel().m_target; }
    UICOMP_selection& Many() { return *Panel().m_targets; }
    std::vector<Tag> Bound() { return Panel().AskBuilder()->GetTargets()->GetObjects(); }

    // Members are created in this order: the part must exist before the shapes that go into it,
    // and the constructor opens the panel when all of them are in place.
    const Tag m_part = Headless::CreatePart("part");
    const Tag m_view = Headless::CreateView();
    const Tag m_line = Headless::CreateLine({ 0, 0, 0 }, { 100, 0, 0 });
    const Tag m_circle = Headless::CreateArc({ 50, 50, 0 }, 20);
    const Tag m_point = Headless::CreatePoint({ 200, 0, 0 });
    ScriptedUser user;
};

TEST_F(Selections, KeepTheUsersPickInTheBuilder)
{
    ASSERT_TRUE(One().user_pick({ .object = m_line, .point = { 30, 0, 0 } }));
    ASSERT_TRUE(One().user_pick({ .object = m_circle, .point = { 70, 50, 0 } }));

    EXPECT_EQ(One().flatten(), std::vector { m_circle }) << "the later pick replaces the earlier one";
    const SELECT_OBJECT_pick_s& bound = Panel().AskBuilder()->GetTarget()->GetPick();
    EXPECT_EQ(bound.object, m_circle);
    // The pick gave no view, yet the builder gets the one that exists.
    EXPECT_EQ(bound.view, m_view);
    EXPECT_EQ(bound.point.x, 70);
    EXPECT_EQ(Panel().m_events, (std::vector<std::string> { "m_target", "m_target" }));
    EXPECT_NE(JAM::GetJournal().back().GetText().find("SelectObject.SetPick"), std::string::npos);

    ASSERT_TRUE(One().user_deselect(m_circle));
    EXPECT_EQ(Panel().AskBuilder()->GetTarget()->GetPick().object, NULL_TAG);
    EXPECT_EQ(One().ask_last(), std::nullopt);
}

TEST_F(Selections, TakeEachObjectOnce)
{
    // m_line is given twice but bound once, and the whole rectangle counts as one event.
    ASSERT_TRUE(Many().user_pick_many({ m_line, m_circle, m_line }));
    EXPECT_FALSE(Many().user_pick({ .object = m_circle }));
    EXPECT_EQ(Panel().m_events.size(), 1u) << "one step, one event";
    EXPECT_EQ(Many().ask_last()->gesture, SEL_rectangle);

    // A second insert of m_line or remove of m_circle has no effect, and none of these calls adds
    // to m_events.
    Many().insert(m_point);
    Many().insert(m_line);
    EXPECT_EQ(Bound(), (std::vector { m_line, m_circle, m_point }));
    Many().remove(m_circle);
    Many().remove(m_circle);
    EXPECT_EQ(Bound(), (std::vector { m_line, m_point }));
    EXPECT_EQ(Many().flatten(), Bound());
    EXPECT_EQ(Panel().m_events.size(), 1u);

    // One undo takes back the user's step and the changes from code that followed it.
    user.Undo();
    EXPECT_TRUE(Many().flatten().empty());
    EXPECT_TRUE(Bound().empty());
}

TEST_F(Selections, FilterARectangleWithItsOwnGesture)
{
    // Lets an object pass only as part of a rectangle, so a single pick of the same line is
    // refused.
    const auto takesRectangles = [](Tag, int, int, void*, KZUI_selection_s* selection) -> int {
        return SEL_ask_gesture(selection) == SEL_rectangle;
    };
    SEL_set_filter_function(Many().ask_filter(), takesRectangles, nullptr);

    EXPECT_FALSE(Many().user_pick({ .object = m_line }));
    ASSERT_TRUE(Many().user_pick_many({ m_point, m_line }));
    // A rectangle gives no point on the object; the line from 0 to 100 is given its middle, 50.
    Math::ExpectNear(Many().ask_last()->point, { 50, 0, 0 });
}

TEST_F(Selections, TakeBackWhatWasAddedOrRemoved)
{
    Many().user_pick({ .object = m_line });
    Many().user_pick_many({ m_circle, m_point });
    user.Undo();
    ASSERT_TRUE(Many().user_pick_many({ m_line, m_point, m_circle }));
    Many().remove_multi({ m_line, m_circle });

    std::vector<Tag> selected, deselected;
    Many().ask_last_selected(selected, deselected);
    EXPECT_EQ(deselected, (std::vector { m_line, m_circle }));
    EXPECT_EQ(Bound(), std::vector { m_point });
    EXPECT_TRUE(Many().user_pick({ .object = m_line }));
    EXPECT_EQ(Bound(), (std::vector { m_point, m_line }));
}

TEST_F(Selections, KeepThePickOfADeadObjectUntilItIsRemoved)
{
    const SELECT_OBJECT_LIST& bound = *Panel().AskBuilder()->GetTargets();
    Many().user_pick_many({ m_line, m_circle });
    // The pick outlives its object; it is RemoveMissingParents that drops it from the builder.
    OM_delete_object(TAG_ask_pointer_of_tag(m_line));
    EXPECT_EQ(bound.GetAllPicks().size(), 2u);

    Many().RemoveMissingParents();
    EXPECT_EQ(bound.GetAllPicks().size(), 1u);
}

TEST_F(Selections, JournalBothCurvesOfAnIntersection)
{
    // Crosses m_line at (30, 0, 0). The pick below names no object, so the snap has to find both
    // curves for the journal entry.
    const Tag across = Headless::CreateLine({ 30, -10, 0 }, { 30, 40, 0 });
    One().allow_point_snaping(true);
    ASSERT_TRUE(One().user_pick({ .point = { 30, 0, 0 } }, KZUI_snap_pick));

    const std::string entry = JAM::GetJournal().back().GetText();
    for (Tag curve : { m_line, across })
        EXPECT_NE(entry.find(JAM::DescribeObject(curve)), std::string::npos) << entry;
}

TEST_F(Selections, RefuseWhatAFilterRefuses)
{
    // Each pick below fails for a different reason, and the last one succeeds on m_line, which
    // shows that the filters do not simply refuse everything.
    const Tag elsewhere = Headless::CreateLine({}, { 10, 0, 0 }, Headless::CreatePart("other"));
    One().set_scope(3);
    SEL_enable_rm_subtypes(One().ask_filter(), { SEL_curves });
    Panel().m_refusedObject = m_circle;

    EXPECT_FALSE(One().user_pick({ .object = m_point })) << "the type filter";
    EXPECT_FALSE(One().user_pick({ .object = m_circle })) << "the dialog's filter";
    EXPECT_FALSE(One().user_pick({ .object = elsewhere })) << "the scope";
    EXPECT_FALSE(One().user_pick({ .point = { 5, 5, 0 } })) << "a free point";
    One().set_sensitivity(false);
    EXPECT_FALSE(One().user_pick({ .object = m_line }));
    EXPECT_TRUE(One().flatten().empty());
    EXPECT_TRUE(Panel().m_events.empty());

    One().set_sensitivity(true);
    EXPECT_TRUE(One().user_pick({ .object = m_line }));
}

TEST_F(Selections, PickPointsByThemselvesAndBySnapping)
{
    Many().allow_point_snaping(true);
    // Free points land on the plane at height 12, so (5, 80, 0) is taken as (5, 80, 12).
    Many().SetOnScreenPointPlane(Headless::CreateXform({ 0, 0, 12 }, { 1, 0, 0 }, { 0, 1, 0 }));
    ASSERT_TRUE(Many().user_pick({ .point = { 5, 80, 0 } }));
    Math::ExpectNear(Many().ask_last()->point, { 5, 80, 12 });

    // Near enough to the line's end at (100, 0, 0) to snap there.
    ASSERT_TRUE(Many().user_pick({ .point = { 99, 1, 0 } }, KZUI_snap_pick));
    EXPECT_EQ(Many().ask_last()->object, m_line);
    Math::ExpectNear(Many().ask_last()->point, { 100, 0, 0 });
    EXPECT_EQ(Panel().AskBuilder()->GetTargets()->GetPicks().back().snapType, INFER_PT_end);
    EXPECT_FALSE(Many().user_pick({ .point = { 5, 80, 0 } }, KZUI_snap_pick)) << "nothing to snap to";

    Many().allow_point_snaping(false);
    EXPECT_FALSE(Many().user_pick({ .point = { 1, 1, 0 } }, KZUI_snap_pick));
    EXPECT_EQ(Many().ask_picks().size(), 2u);
}

TEST_F(Selections, SnapToAPointOfTheObjectThatTheUserNames)
{
    One().allow_point_snaping(true);
    const Math::Point3 corner { 100, 0, 0 };
    // Both lines end at the corner and both exist before the first round, so a snap that just took
    // the first line found would fail in one of the rounds.
    for (const Tag named : { m_line, Headless::CreateLine(corner, { 100, 50, 0 }) }) {
        ASSERT_TRUE(One().user_pick({ .object = named, .point = corner }, KZUI_snap_pick));
        EXPECT_EQ(One().ask_last()->object, named);
    }
}

TEST_F(Selections, HearOfEveryGesture)
{
    struct Gestures : UI::FW::IGestureObserver {
        void OnGesture(UIFW_git*, UIFW_git_client*, KZUI_SELECTION_GESTURE gesture) override
        {
            heard.push_back(gesture);
        }
        std::vector<int> heard;
    } gestures;
    One().ask_git()->SetGestureObserver(&gestures);
    user.Focus(&One());
    // The first move lands on the line and is heard as a preselection, the second is off it and
    // only moves the cursor. The drag start is heard too but selects nothing, so there is one
    // event in the end.
    user.MoveCursor({ 50, 0, 0 }, m_view);
    user.MoveCursor({ 50, 20, 0 }, m_view);
    One().user_pick({ .object = m_line }, KZUI_drag_start);
    One().user_pick({ .object = m_line });
    EXPECT_EQ(gestures.heard, (std::vector<int> { KZUI_preselect, KZUI_cursor_moved, KZUI_drag_start, KZUI_pick }));
    EXPECT_EQ(Panel().m_events.size(), 1u);
    // gestures is a local of this test, and the dialog lives on in the fixture after it is gone.
    One().ask_git()->SetGestureObserver(nullptr);
}

TEST_F(Selections, OfACoordinateSystemAskTheSameFilters)
{
    const Tag csys = Headless::CreateCoordinateSystem(Headless::CreateXform({}, { 1, 0, 0 }, { 0, 1, 0 }));
    UICOMP_coord_system& field = *Panel().m_csys;
    // A required step keeps okay false until a system is given, and again after it is cleared from
    // code.
    field.SetStepStatus(UIFW_STEP_required);
    EXPECT_FALSE(field.okay());
    // The field asks the panel's filter, the same one the selections go through.
    Panel().m_refusedObject = csys;
    EXPECT_FALSE(field.user_pick(csys));
    Panel().m_refusedObject = NULL_TAG;
    ASSERT_TRUE(field.user_pick(csys));
    EXPECT_EQ(Panel().AskBuilder()->GetCsys(), csys);
    EXPECT_TRUE(field.okay());
    EXPECT_EQ(Panel().m_events, std::vector<std::string> { "m_csys" });

    field.set_csys_tag(NULL_TAG);
    EXPECT_EQ(Panel().AskBuilder()->GetCsys(), NULL_TAG);
    EXPECT_FALSE(field.okay());
}

}

}
