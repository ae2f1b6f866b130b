// While a dimension dialog waits for its first pick, present annotations can be moved.

#include <gtest/gtest.h>

#include "host/annotation/core/annotation_object.h"
#include "host/controls/choice_field.h"
#include "host/controls/selection.h"
#include "host/dialog/scripted_user.h"
#include "host/display/views.h"
#include "host/drawing/sheets.h"
#include "host/geometry/shapes.h"
#include "host/object_model/undo_log.h"
#include "host/part/parts.h"
#include "tests/support/dimensions.h"
#include "tests/support/near.h"

namespace Quor::Tests {

using Math::ExpectNear;
using Math::Point3;

namespace {

class PressDrag : public ::testing::Test {
protected:
    void SetUp() override
    {
        UI_VIEW_change_to_work_view(Drawing::AddSheet(part, "A3", PART_millimetres, 297, 420));
        width = Measure({ 0, 0, 0 }, { 10, 30, 0 });
        other = Measure({ 300, 0, 0 }, { 310, 90, 0 });
        follower = Measure({ 0, 250, 0 }, { 10, 280, 0 });
        follower->SetOriginDefinition({ .type = originVertical, .associatedObject = width->GetTag() });
        ASSERT_TRUE(user.Open("Quor::AnnotUI::UICompLinearDimension"));
    }

    static ANNOT_annotation* Measure(const Point3& start, const Point3& origin)
    {
        const Tag line = Headless::CreateLine(start, start + Math::Vector3 { 80, 0, 0 });
        return Headless::CreateDimension({ { .object = line } }, origin);
    }

    UICOMP_selection& Reference() { return *user.Find<UICOMP_selection>("m_firstAssociativity"); }

    bool Press(const ANNOT_annotation* annotation)
    {
        return Reference().user_pick(
            { .object = annotation->GetTag(), .point = annotation->GetOrigin() }, KZUI_drag_start);
    }

    bool Drop(const Point3& place) { return Reference().user_pick({ .point = place }, KZUI_drag_end); }

    const Tag part = Headless::CreatePart("bracket");
    ANNOT_annotation *width, *other, *follower;
    ScriptedUser user;
};

}

TEST_F(PressDrag, MovesAnAnnotationAsOneUndoStep)
{
    ASSERT_TRUE(Press(width));
    user.MoveCursor({ 30, 40, 0 });
    ExpectNear(width->GetOrigin(), { 30, 40, 0 });
    EXPECT_FALSE(Press(other));
    ASSERT_TRUE(Drop({ 35, 45, 0 }));
    user.MoveCursor({ 70, 70, 0 });
    ExpectNear(width->GetOrigin(), { 35, 45, 0 });

    user.Cancel();
    ExpectNear(width->GetOrigin(), { 35, 45, 0 });
    const OM::UndoMark step = OM::UndoLog::GetMarks().back();
    EXPECT_EQ(step.name, "Edit Object Origin");
    OM::UndoLog::UndoToMark(step.id);
    ExpectNear(width->GetOrigin(), { 10, 30, 0 });
}

TEST_F(PressDrag, AlignsTheAnnotationAndTakesItsFollowersAlong)
{
    ASSERT_TRUE(Press(width));
    user.MoveCursor(other->GetOrigin());
    ASSERT_TRUE(Drop({ 200, 91, 0 }));
    ExpectNear(width->GetOrigin(), { 200, 90, 0 });
    EXPECT_EQ(width->GetOriginDefinition().associatedObject, other->GetTag());
    ExpectNear(follower->GetOrigin(), { 200, 280, 0 });
}

TEST_F(PressDrag, EndsWithTheFirstChangeOfASelection)
{
    ASSERT_TRUE(user.Find<UICOMP_enum>("m_measurement/m_method")->user_choose(MethodParallel));
    ASSERT_TRUE(Press(width));
    ASSERT_TRUE(Drop({ 35, 45, 0 }));

    ASSERT_TRUE(Reference().user_pick({ .point = { 80, 0, 0 } }, KZUI_snap_pick));
    EXPECT_FALSE(Press(width));
}

}
