// While a dimension dialog waits for its first pick, present annotations can be moved.

#include "host/drawing/sheets.h"
#include "host/object_model/undo_log.h"
#include "tests/support/annotation_test.h"
#include "tests/support/dimensions.h"
#include "tests/support/near.h"

namespace Quor::Tests {

using Math::ExpectNear;
using Math::Point3;

namespace {

constexpr const char* reference = "m_firstAssociativity";

class PressDrag : public ::testing::Test {
protected:
    void SetUp() override
    {
        UI_VIEW_change_to_work_view(Drawing::AddSheet(part, "A3", PART_millimetres, 297, 420));
        width = Measure({ 0, 0, 0 }, { 10, 30, 0 });
        other = Measure({ 300, 0, 0 }, { 310, 90, 0 });
        follower = Measure({ 0, 250, 0 }, { 10, 280, 0 });
        follower->SetOriginDefinition({ .type = originVertical, .associatedObject = width->GetTag() });
        user.Open("Quor::AnnotUI::UICompLinearDimension");
    }

    static ANNOT_annotation* Measure(const Point3& start, const Point3& origin)
    {
        const Tag line = Headless::CreateLine(start, start + Math::Vector3 { 80, 0, 0 });
        return Headless::CreateDimension({ { .object = line } }, origin);
    }

    Outcome Press(const ANNOT_annotation* annotation, Error::Place caller = Error::Place::current())
    {
        return user.Pick({ reference, caller }, { .object = annotation->GetTag(), .point = annotation->GetOrigin() },
            KZUI_drag_start);
    }

    const Tag part = Headless::CreatePart("bracket");
    ANNOT_annotation *width, *other, *follower;
    ScriptedUser user;
};

}

TEST_F(PressDrag, MovesAnAnnotationAsOneUndoStep)
{
    Press(width);
    user.MoveCursor({ 30, 40, 0 });
    ExpectNear(width->GetOrigin(), { 30, 40, 0 });
    EXPECT_FALSE(Press(other));
    user.Pick(reference, { .point = { 35, 45, 0 } }, KZUI_drag_end);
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
    Press(width);
    user.MoveCursor(other->GetOrigin());
    user.Pick(reference, { .point = { 200, 91, 0 } }, KZUI_drag_end);
    ExpectNear(width->GetOrigin(), { 200, 90, 0 });
    EXPECT_EQ(width->GetOriginDefinition().associatedObject, other->GetTag());
    ExpectNear(follower->GetOrigin(), { 200, 280, 0 });
}

TEST_F(PressDrag, EndsWithTheFirstChangeOfASelection)
{
    user.Choose("m_measurement/m_method", MethodParallel);
    Press(width);
    user.Pick(reference, { .point = { 35, 45, 0 } }, KZUI_drag_end);

    user.Pick(reference, { .point = { 80, 0, 0 } }, KZUI_snap_pick);
    EXPECT_FALSE(Press(width));
}

}
