#include "annotation/core/AnnotUI_UICompOrigin.h"
#include "host/annotation/leader/leader_builder.h"
#include "host/controls/choice_field.h"
#include "host/controls/toggles.h"
#include "host/display/view_dependency.h"
#include "host/drawing/drawing_maps.h"
#include "host/drawing/sheets.h"
#include "host/part/part_context.h"
#include "host/part/parts.h"
#include "tests/leader/leader_test.h"
#include "tests/support/near.h"

namespace Quor::AnnotUI {

using Math::ExpectNear;
using Row = UICompLeaderData;

namespace {

class LeadersOnAnnotation : public LeaderTest {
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
        user.Focus(&Location());
        user.MoveCursor(place);
    }
};

TEST_F(LeadersOnAnnotation, JoinItOnTheSideFromWhichTheyCome)
{
    ASSERT_TRUE(PickEnd(left, { 0, 50, 0 }));
    MoveText({ 100, 50, 0 });
    EXPECT_EQ(Sides(), std::vector<int> { Row::left });
    MoveText({ -100, 50, 0 });
    EXPECT_EQ(Sides(), std::vector<int> { Row::right });
}

TEST_F(LeadersOnAnnotation, KeepTheSidesThatTheUserHasChosen)
{
    user.Find<UICOMP_toggle>("m_leader/m_leaders/m_applyToAll")->user_switch(false);
    for (const Row::LeaderSide side : { Row::left, Row::right, Row::left }) {
        ASSERT_TRUE(Current().GetStubSideComp()->user_choose(side));
        ASSERT_TRUE(PickEnd(left, { 0, 50, 0 }));
    }
    MoveText({ 100, 50, 0 });
    MoveText({ -100, 50, 0 });
    MoveText({ 100, 50, 0 });
    EXPECT_EQ(Sides(), (std::vector<int> { Row::left, Row::right, Row::left }));
}

TEST_F(LeadersOnAnnotation, AreMadeByPressingOnAnObject)
{
    ASSERT_TRUE(Location().user_pick({ .object = left, .point = { 0, 50, 0 } }, KZUI_drag_start));
    ASSERT_EQ(Text().GetNumLeaders(), 1);
    EXPECT_EQ(Text().GetLeaderDefinition(0).GetTerminatorObject(), left);
    EXPECT_EQ(List(), (Lines { "1 Plain 0", "New Plain 0" }));
    MoveText({ 60, 40, 0 });
    const ANNOT_annotation& text = Text();
    ASSERT_TRUE(Location().user_pick({ .point = { 60, 40, 0 } }, KZUI_drag_end));
    ExpectNear(text.GetOrigin(), { 60, 40, 0 });
}

class LeadersOnDrawing : public LeadersOnAnnotation {
protected:
    // Where the sheet shows the ends and jogs of the leaders.
    std::vector<Math::Point3> PlacesOnSheet() const
    {
        const Tag view = ES_VDG_ask_first_view(Text().GetTag());
        std::vector<Math::Point3> places;
        for (int i = 0; i < Text().GetNumLeaders(); i++) {
            const Annot::LeaderDefinition leader = Text().GetLeaderDefinition(i);
            places.push_back(MAP_model_point_to_drawing_view(view, leader.GetTerminatorPointOnDrawing()));
            for (const Math::Point3& jog : leader.GetJogs())
                places.push_back(MAP_model_point_to_drawing_view(view, jog));
        }
        return places;
    }

    const Tag sheet = Drawing::AddSheet(CONTEXT_ask_work_part(), "Sheet 1", PART_millimetres, 297, 420);
    const Tag front = Drawing::AddMemberView(sheet, model, 0.5, { 50, 100, 0 });
    const Tag detail = Drawing::AddMemberView(sheet, model, 2, { 300, 100, 0 });
};

TEST_F(LeadersOnDrawing, StayWhereTheyAreWhenTheTextGoesToAnotherView)
{
    MoveText({ 120, 130, 0 });
    ASSERT_TRUE(Current().GetLeaderSelection()->user_pick({ .object = left, .view = front, .point = { 0, 50, 0 } }));
    ASSERT_TRUE(PickEnd(right, { 200, 50, 0 }));
    Block().GetLeaders()->user_select(1);
    Current().GetLeaderSelection()->SetEnd({ .point = { 80, 20, 0 } });  // Dragged to a free place
    Block().GetLeaders()->user_select(0);
    Current().WriteJogsToBuilder({ { 90, 110, 0 } }, false);
    Current().changed(&Current(), UIFW_EVENT_changed);

    const std::vector<Math::Point3> places { { 50, 125, 0 }, { 90, 110, 0 }, { 80, 20, 0 } };
    for (const Tag view : { sheet, front, detail, sheet }) {
        user.Find<UICOMP_selection>("m_origin/m_annotationView")->user_pick({ .object = view });
        ASSERT_EQ(ES_VDG_ask_first_view(Text().GetTag()), view);
        ASSERT_EQ(PlacesOnSheet().size(), places.size());
        for (std::size_t i = 0; i < places.size(); i++)
            ExpectNear(PlacesOnSheet()[i], places[i]);
    }
}

}

}
