/*
 * Drives the placing of a text with a scripted user and checks what becomes of its leaders: the
 * side on which they join it, where they end, and what snapping, undo and a change of view do to
 * them. Where sides are tested, the ends are picked first and the text is moved or placed
 * afterwards, because the side depends on where the text then is. Results are read from the
 * preview annotation of the open dialog. A second fixture puts the text on a sheet with two scaled
 * views and compares places after mapping them to the sheet.
 */
#include "annotation/origin/AnnotUI_UICompOrigin.h"
#include "host/annotation/core/annotation_services.h"
#include "host/annotation/leader/leader_builder.h"
#include "host/automation/journal.h"
#include "host/dialog/handles.h"
#include "host/display/view_dependency.h"
#include "host/drawing/drawing_maps.h"
#include "host/drawing/sheets.h"
#include "host/geometry/smart_points.h"
#include "host/object_model/schema.h"
#include "host/part/part_context.h"
#include "tests/leader/leader_test.h"
#include "tests/support/near.h"

namespace Quor::Tests {

using Math::ExpectNear;

// Lets the leaders of its annotation end only in the middle of a curve.
class EndsInTheMiddle : public Annot::Context, public Annot::ILeaderHelperService {
    OM_CLASS(EndsInTheMiddle, Annot::Context)
public:
    // Swaps the picked curve for a new point in its middle. The picked position is ignored, and
    // the coordinates are read back from that point, so that object and place agree.
    bool ResolveTerminator(Tag, Tag picked, const Math::Point3&, Tag& object, Math::Point3& point) override
    {
        object = MiddleOf(picked);
        ES_ask_coordinates_of_point(object, point);
        return true;
    }
    // A snapped end gets its point here; the curve is taken from the first reference of the snap.
    Tag CreateTerminatorPoint(const INFER_PT_data_s* snap) override { return MiddleOf(snap->first.tag); }

private:
    // Halfway along, so the edge from (0, 0) to (0, 100) gives (0, 50) wherever it was picked.
    static Tag MiddleOf(Tag curve) { return Headless::CreatePointOnCurve(CONTEXT_ask_work_part(), curve, 0.5); }
};

OM_SCHEMA(EndsInTheMiddle, OM::ModelClass);

namespace {

class LeadersOnAnnotation : public LeadersOfNewText {
protected:
    std::vector<int> Sides() const
    {
        std::vector<int> sides;
        for (int i = 0; i < Text().GetNumLeaders(); i++)
            sides.push_back(Text().GetLeaderDefinition(i).GetStubSide());
        return sides;
    }

    // The cursor carries the text.
    void MoveText(const Math::Point3& place)
    {
        // The focus has to be on the location first, so that the cursor moves the text and not
        // whatever control was used last.
        user.Focus(&user.Control(location));
        user.MoveCursor(place);
    }
};

TEST_F(LeadersOnAnnotation, JoinItOnTheSideFromWhichTheyCome)
{
    PickEnd(left, { 0, 50, 0 });
    // The edge runs along x = 0: for a text at x = 100 the leader comes from the left, for one at
    // x = -100 from the right.
    MoveText({ 100, 50, 0 });
    EXPECT_EQ(Sides(), std::vector<int> { leaderLeft });
    MoveText({ -100, 50, 0 });
    EXPECT_EQ(Sides(), std::vector<int> { leaderRight });
}

TEST_F(LeadersOnAnnotation, JoinTheNearerEndOfTheTextEachByItself)
{
    PickEnd(left, { 0, 50, 0 });
    PickEnd(right, { 200, 50, 0 });
    // The ends lie at x = 0 and x = 200. The last two rows hang the text by one of its own ends,
    // so that it reaches across an edge: with its left end at 199, the leader from 200 still joins
    // on the left, because that end is 1 away and the other one farther.
    const struct {
        const char* anchor;
        double x;
        std::vector<int> sides;
    } cases[] = {
        { "Middle Center", 100, { leaderLeft, leaderRight } },
        { "Middle Center", 300, { leaderLeft, leaderLeft } },
        { "Middle Left", 199, { leaderLeft, leaderLeft } },
        { "Middle Right", 1, { leaderRight, leaderRight } },
    };
    for (const auto& expected : cases) {
        user.Choose("m_origin/m_anchor", expected.anchor);
        MoveText({ expected.x, 50, 0 });
        EXPECT_EQ(Sides(), expected.sides) << expected.anchor << " at " << expected.x;
    }
}

TEST_F(LeadersOnAnnotation, HaveTheirSideInTheJournalOnceItIsPlaced)
{
    PickEnd(left, { 0, 50, 0 });
    user.Pick(location, { .point = { 100, 50, 0 } });
    const JAM::JournalEntry& side = *std::ranges::find(JAM::GetJournal(), "SetStubSide", &JAM::JournalEntry::operation);
    // The text stands to the right of the edge, so its leader joins on the left, which the journal
    // writes as 0.
    EXPECT_EQ(side.arguments.back(), "0");
}

TEST_F(LeadersOnAnnotation, KeepTheSidesThatTheUserHasChosen)
{
    // Off, because the three rows are to hold different sides.
    user.Switch(applyToAll, false);
    for (const Row::LeaderSide side : { leaderLeft, leaderRight, leaderLeft }) {
        // The side is chosen while the row still has no end. The pick then completes that leader,
        // and the next round works on a new row.
        user.Choose(InRow("m_stubSide"), side);
        PickEnd(left, { 0, 50, 0 });
    }
    // These are the moves that flip an unchosen side; here they must leave the sides alone.
    MoveText({ 100, 50, 0 });
    MoveText({ -100, 50, 0 });
    MoveText({ 100, 50, 0 });
    EXPECT_EQ(Sides(), (std::vector<int> { leaderLeft, leaderRight, leaderLeft }));
}

TEST_F(LeadersOnAnnotation, AreMadeByPressingOnAnObject)
{
    user.Pick(location, { .object = left, .point = { 0, 50, 0 } }, KZUI_drag_start);
    ASSERT_EQ(Text().GetNumLeaders(), 1);
    EXPECT_EQ(Text().GetLeaderDefinition(0).GetTerminatorObject(), left);
    EXPECT_EQ(List(), (Lines { "1 Plain 0", "New Plain 0" }));
    MoveText({ 60, 40, 0 });
    // Taken before the release, because Text() asks the dialog again at each call and the text is
    // no longer its preview once it is placed.
    const ANNOT_annotation& text = Text();
    user.Pick(location, { .point = { 60, 40, 0 } }, KZUI_drag_end);
    ExpectNear(text.GetOrigin(), { 60, 40, 0 });
}

TEST_F(LeadersOnAnnotation, TakeThePointOfTheirSnapAlong)
{
    const auto countPoints = [] { return OM::AskObjectsOfPart<Headless::SmartPoint>(CONTEXT_ask_work_part()).size(); };
    // Both rounds snap the same leader to the centre of an arc. The second must replace the smart
    // point of the first, so the count stays at 1 instead of growing to 2.
    for (const double x : { 50, 150 }) {
        Headless::CreateArc({ x, 200, 0 }, 20);
        user.Select(leaderList, 0);
        user.Pick(InRow("m_leader"), { .point = { x, 200, 0 } }, KZUI_snap_pick);
        EXPECT_EQ(countPoints(), 1u);
    }
    // An end on the line itself needs no smart point, so the one at the arc has to go, and undo
    // has to bring it back with its association.
    PickEnd(left, { 0, 50, 0 });
    EXPECT_EQ(countPoints(), 0u);
    user.Undo();
    EXPECT_TRUE(Text().IsTerminatorAssociationValid(0));
    ExpectNear(Text().GetLeaderDefinition(0).GetTerminatorPoint(), { 150, 200, 0 });
}

TEST_F(LeadersOnAnnotation, EndWhereItsOwnRulesSay)
{
    // Set before the picks, as the rules are asked while an end is being made. The snap at the tip
    // of the right edge and the press near the foot of the left one must both land at y = 50.
    Block().GetPreviewAnnotation()->context = OM::NewObject<EndsInTheMiddle>();
    user.Pick(InRow("m_leader"), { .point = { 200, 100, 0 } }, KZUI_snap_pick);
    user.Pick(location, { .object = left, .point = { 0, 10, 0 } }, KZUI_drag_start);
    ASSERT_EQ(Text().GetNumLeaders(), 2);
    ExpectNear(Text().GetLeaderDefinition(0).GetTerminatorPoint(), { 200, 50, 0 });
    ExpectNear(Text().GetLeaderDefinition(1).GetTerminatorPoint(), { 0, 50, 0 });
}

class LeadersOnDrawing : public LeadersOnAnnotation {
protected:
    // Where the sheet shows the ends and jogs of the leaders.
    std::vector<Math::Point3> PlacesOnSheet() const
    {
        // The points of a leader are in the coordinates of the view that holds the text, so they
        // can be compared between views only after mapping with that same view.
        const Tag view = ES_VDG_ask_first_view(Text().GetTag());
        std::vector<Math::Point3> places;
        for (int i = 0; i < Text().GetNumLeaders(); i++) {
            const Annot::LeaderDefinition leader = Text().GetLeaderDefinition(i);
            // The end of a leader comes first and its jogs follow, the order in which the tests
            // list the expected places.
            places.push_back(MAP_model_point_to_drawing_view(view, leader.GetTerminatorPointOnDrawing()));
            for (const Math::Point3& jog : leader.GetJogs())
                places.push_back(MAP_model_point_to_drawing_view(view, jog));
        }
        return places;
    }

    // The views need the sheet, so it is declared ahead of them. The front view halves and shifts:
    // model point (0, 50) appears at (50 + 0, 100 + 25), which is (50, 125).
    const Tag sheet = Drawing::AddSheet(CONTEXT_ask_work_part(), "Sheet 1", PART_millimetres, 297, 420);
    const Tag front = Drawing::AddMemberView(sheet, model, 0.5, { 50, 100, 0 });
    const Tag detail = Drawing::AddMemberView(sheet, model, 2, { 300, 100, 0 });
};

TEST_F(LeadersOnDrawing, StayWhereTheyAreWhenTheTextGoesToAnotherView)
{
    MoveText({ 120, 130, 0 });
    user.Pick(InRow("m_leader"), { .object = left, .view = front, .point = { 0, 50, 0 } });
    PickEnd(right, { 200, 50, 0 });
    user.Select(leaderList, 1);
    Current().GetLeaderSelection()->SetEnd({ .point = { 80, 20, 0 } });  // Dragged to a free place
    user.Select(leaderList, 0);
    Current().WriteJogsToBuilder({ { 90, 110, 0 } }, false);
    // The jogs were written past the dialog's controls, so the change has to be announced by hand.
    Current().changed(&Current(), UIFW_EVENT_changed);

    // The end and the jog of the first leader, then the free end of the second, in sheet
    // coordinates.
    const std::vector<Math::Point3> places { { 50, 125, 0 }, { 90, 110, 0 }, { 80, 20, 0 } };
    // Starts and finishes on the sheet, so that going into a view, between views of scale 0.5 and
    // 2, and back out are all covered.
    for (const Tag view : { sheet, front, detail, sheet }) {
        user.Pick("m_origin/m_annotationView", view);
        ASSERT_EQ(ES_VDG_ask_first_view(Text().GetTag()), view);
        ASSERT_EQ(PlacesOnSheet().size(), places.size());
        for (std::size_t i = 0; i < places.size(); i++)
            ExpectNear(PlacesOnSheet()[i], places[i]);
    }
}

TEST_F(LeadersOnDrawing, AreDraggedOnTheSheetAlsoWhenTheTextIsInAView)
{
    MoveText({ 120, 130, 0 });
    user.Pick("m_origin/m_annotationView", front);
    user.Pick(InRow("m_leader"), { .object = left, .view = front, .point = { 0, 50, 0 } });
    user.Select(leaderList, 0);
    // Handles stand in sheet coordinates even though the text now belongs to the front view.
    ExpectNear(Current().GetTerminatorHandle()->ask_origin(), { 50, 125, 0 });

    user.Pick(InRow("m_jogs"), { .point = { 80, 100, 0 } });
    ExpectNear(Current().GetJogHandles().at(0)->ask_origin(), { 80, 100, 0 });
    user.Drag(Current().GetJogHandles().at(0), { 90, 110, 0 });
    user.Drag(Current().GetTerminatorHandle(), { 40, 120, 0 });
    ExpectNear(PlacesOnSheet().at(0), { 40, 120, 0 });
    ExpectNear(PlacesOnSheet().at(1), { 90, 110, 0 });

    user.DragTo(Current().GetStubHandle(), 3);
    EXPECT_NEAR(Text().GetLeaderDefinition(0).GetStubSize(), 3, 1e-9);
    Math::Point3 join, freeEnd;
    Text().GetStubEndPoints(0, join, freeEnd);
    // The stub's free end is in coordinates of the view, the handle's place in those of the sheet;
    // mapped, they must meet at the value 3.
    ExpectNear(MAP_model_point_to_drawing_view(front, freeEnd), Current().GetStubHandle()->AskPlaceOf(3));
}

}

}
