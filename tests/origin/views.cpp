/*
 * Checks how the origin block of an annotation dialog behaves on a drawing sheet. The fixture lays
 * out one sheet with two member views, and the tests open the dialog, act through the simulated
 * user, then read back the annotation, its first view and the state of the view control. Origins
 * are compared through the mapping from a view's model space to the sheet, since the same spot has
 * different coordinates in each view.
 */
#include "common/model_update.h"
#include "host/blocks/placement/drafting_view_selection.h"
#include "host/display/view_dependency.h"
#include "host/drawing/broken_views.h"
#include "host/drawing/drawing_maps.h"
#include "host/drawing/sheets.h"
#include "tests/origin/placement_dialog.h"
#include "tests/support/near.h"
#include "tests/support/text_annotation.h"

namespace Quor::Tests {

using Math::ExpectNear;
using Math::Point3;

namespace {

constexpr const char* ownView = "m_origin/m_annotationView";

class OriginOnDrawing : public OriginTest {
protected:
    // Members are initialised in the order of declaration, so the sheet must stay above the two
    // views that are added to it.
    const Tag sheet = Drawing::AddSheet(part, "Sheet 1", PART_millimetres, 297, 420);
    const Tag left = Drawing::AddMemberView(sheet, model, 1, { 100, 100, 0 });
    const Tag right = Drawing::AddMemberView(sheet, model, 2, { 300, 100, 0 });
};

}

TEST_F(OriginOnDrawing, KeepsItsPlaceOnTheSheetInAnotherView)
{
    Open();
    user.MoveCursor({ 120, 130, 0 }, sheet);
    user.Pick(location, { .point = { 120, 130, 0 } });
    const Tag annotation = Block().GetPreviewObject();
    ANNOT_annotation* aligned = Headless::CreateText("ALIGNED", { 10, 130, 0 });
    // The second text hangs on the preview, to show that a change of view cuts such ties: after
    // the loop it must have no associative origin.
    aligned->SetOriginDefinition({ .type = originHorizontal, .associatedObject = annotation });

    // The order covers a step from view to view, from view to sheet and from sheet back to view.
    // It ends on the right view, which Okay must then keep.
    for (const Tag view : { right, left, sheet, right }) {
        user.Pick(ownView, view);
        EXPECT_EQ(Dialog().reasons.back(), UICompOrigin::ANNOTATION_VIEW_CHANGED);
        EXPECT_EQ(ES_VDG_ask_first_view(annotation), view);
        // The origin is held in the space of the chosen view, so its numbers change with each
        // pick, while the mapped point must stay at { 120, 130, 0 }.
        ExpectNear(MAP_model_point_to_drawing_view(view, Annotation().GetOrigin()), { 120, 130, 0 });
        ExpectNear(Dialog().Builder().GetOriginPoint(), Annotation().GetOrigin());
    }
    EXPECT_FALSE(aligned->HasAssociativeOrigin());

    user.Okay();
    EXPECT_EQ(ES_VDG_ask_first_view(annotation), right);
}

TEST_F(OriginOnDrawing, HangsOnWhatAViewShows)
{
    const Tag line = Headless::CreateLine({ 0, 0, 0 }, { 50, 0, 0 });
    Open();
    // The pick lies one unit short of the line's end, and snapping must pull it to { 50, 0, 0 }.
    // The annotation itself stays on the sheet, although the line was picked through the right
    // view.
    user.Pick(location, { .view = right, .point = { 49, 0, 0 } }, KZUI_snap_pick);
    const ANNOT_annotation& placed = Annotation();
    EXPECT_EQ(ES_VDG_ask_first_view(placed.GetTag()), sheet);
    ExpectNear(placed.GetOrigin(), MAP_model_point_to_drawing_view(right, { 50, 0, 0 }));
    user.Okay();

    // The origin is tied to the line's end rather than to a fixed spot: moving the line by 30 in y
    // puts the end at { 50, 30, 0 }, and the origin must follow.
    Headless::Move(line, { 0, 30, 0 });
    UpdateAtOnce(line);
    ExpectNear(placed.GetOrigin(), MAP_model_point_to_drawing_view(right, { 50, 30, 0 }));
}

TEST_F(OriginOnDrawing, TakesNoBrokenOrLockedView)
{
    Open();
    // The two views are refused for different reasons, the left one because it is broken and the
    // right one because it is locked.
    Drawing::BrokenView::Break(left);
    OM::TagToTypedPointer<VIEW_base>(right)->locked = true;
    EXPECT_FALSE(user.Pick(ownView, left));
    EXPECT_FALSE(user.Pick(ownView, right));
    OM::TagToTypedPointer<VIEW_base>(right)->locked = false;
    user.Pick(ownView, right);
}

TEST_F(OriginOnDrawing, OffersTheChoiceOfAViewOnlyOnTheSheet)
{
    // On the sheet the choice can be used, in a member view it is shown but insensitive, and in
    // the model it is hidden.
    const struct {
        Tag workView;
        bool isShown, isSensitive;
    } rows[] = { { sheet, true, true }, { left, true, false }, { model, false, false } };
    for (const auto& row : rows) {
        UI_VIEW_change_to_work_view(row.workView);
        Open();
        EXPECT_EQ(user.IsShown("m_origin/m_annotationViewGroup"), row.isShown);
        EXPECT_EQ(user.Control(ownView).ask_sensitivity(), row.isSensitive);
        EXPECT_FALSE(user.IsShown("m_origin/m_planeGroup"));
        user.Cancel();
    }
}

TEST_F(OriginOnDrawing, StaysInItsViewWhileLeadersHoldIt)
{
    const auto drawnIn = [](Tag view) {
        const Tag line = Headless::CreateLine({ 0, 0, 0 }, { 10, 0, 0 });
        ES_VDG_make_dependent_in_view(line, view);
        return line;
    };
    // Leaders hold the annotation when they end in two different views or on a line drawn on the
    // sheet itself. In the second row both drawn lines share the left view and the third belongs
    // to no view, so the choice stays free.
    const struct {
        std::vector<Tag> ends;
        bool isFree;
    } rows[] = {
        { {}, true },
        { { drawnIn(left), drawnIn(left), Headless::CreateLine({}, { 1, 0, 0 }) }, true },
        { { drawnIn(left), drawnIn(right) }, false },
        { { drawnIn(sheet) }, false },
    };
    for (const auto& row : rows) {
        Open();
        // The data is changed as a copy and has to be set back before the sensitivity is worked
        // out again from the leaders.
        Annot::GlueBuilderData data = Annotation().GetData();
        for (const Tag end : row.ends)
            data.leaders.GetLeaderList().emplace_back().SetTerminatorObject(end);
        Annotation().SetData(data);
        Block().UpdateAnnotationViewSensitivity();
        EXPECT_EQ(user.Control(ownView).ask_sensitivity(), row.isFree) << row.ends.size();
    }
}

}
