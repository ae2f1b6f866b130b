/*
 * Tests drawings, broken views and parts lists by calling the host's functions and comparing the
 * results. Apart from the parts list test, which only fills one cell, each test begins by creating
 * a part. Views, sheets, lines and texts then depend on the work view of the moment, so the order
 * of the calls decides where an object ends up.
 */
#include "host/display/view_dependency.h"
#include "host/drawing/broken_views.h"
#include "host/drawing/drawing_maps.h"
#include "host/drawing/member_views.h"
#include "host/drawing/parts_list.h"
#include "host/drawing/sheets.h"
#include "host/geometry/shapes.h"
#include "host/object_model/schema.h"
#include "host/object_model/undo_log.h"
#include "host/part/model_update.h"
#include "host/part/parts.h"
#include "tests/support/near.h"
#include "tests/support/text_annotation.h"

namespace Quor {

namespace {

using namespace Math;

// Looks along y: x to the right, z up.
constexpr Matrix3 s_front { { 1, 0, 0, 0, 0, 1, 0, -1, 0 } };

TEST(Drawing, IsOpenWhileTheUserWorksOnItsSheetOrInItsViews)
{
    const Tag part = Headless::CreatePart("bracket");
    const Tag model = Headless::CreateView();
    EXPECT_FALSE(Drawing::ExistsInLayout(part));
    const Tag sheet = Drawing::AddSheet(part, "Sheet 1", PART_millimetres, 297, 420);
    const Tag member = Drawing::AddMemberView(sheet, model, 1, {});

    // Changes the work view before it asks, because the answer depends on it: the sheet and its
    // member view both lead to the sheet, the model view to no drawing.
    const auto activeDrawing = [=](Tag workView) {
        UI_VIEW_change_to_work_view(workView);
        return Drafting::ContextUtils::GetActiveDrawing(part);
    };
    EXPECT_EQ(DSS_VIEW_ask_work_view(), sheet);
    EXPECT_EQ(activeDrawing(sheet), sheet);
    EXPECT_EQ(activeDrawing(member), sheet);
    EXPECT_EQ(activeDrawing(model), NULL_TAG);
    EXPECT_TRUE(Drawing::ExistsInLayout(part));
    EXPECT_EQ(DWG_ask_own_view(sheet), sheet);

    EXPECT_EQ(VIEW_ask_type(sheet), VIEW_sheet);
    EXPECT_TRUE(VIEW_is_drafting_member(member));
    EXPECT_TRUE(VIEW_is_modeling_type(model));
    EXPECT_FALSE(VIEW_is_modeling_type(member));
    EXPECT_FALSE(VIEW_is_modeling_type(sheet));
}

TEST(Drawing, TakesEverythingOnItAlongWhenItIsDeleted)
{
    const Tag part = Headless::CreatePart("bracket"), model = Headless::CreateView();
    const Tag first = Drawing::AddSheet(part, "Sheet 1", PART_millimetres, 297, 420);
    const Tag kept = Headless::CreateText("KEPT")->GetTag();
    const Tag second = Drawing::AddSheet(part, "Sheet 2", PART_millimetres, 297, 420);
    // Adding a member view leaves the sheet as the work view, so this text lies on the second
    // sheet. The next one goes into the member.
    const Tag member = Drawing::AddMemberView(second, model, 1, {}), onSheet = Headless::CreateText("GONE")->GetTag();
    UI_VIEW_change_to_work_view(member);
    const Tag inMember = Headless::CreateText("GONE")->GetTag();
    ASSERT_EQ(ES_VDG_ask_first_view(inMember), member);

    const int mark = OM::UndoLog::SetMark("Delete", UNDO_visible);
    UPDATE_delete_objects_immediately({ second });
    for (const Tag gone : { second, member, onSheet, inMember })
        EXPECT_FALSE(TAG_ask_pointer_of_tag(gone));
    EXPECT_TRUE(TAG_ask_pointer_of_tag(kept));
    // The work view went with the second sheet, so another takes over: first the remaining sheet,
    // then the model view once no sheet is left.
    EXPECT_EQ(DSS_VIEW_ask_work_view(), first);
    UPDATE_delete_objects_immediately({ first });
    EXPECT_EQ(DSS_VIEW_ask_work_view(), model);

    OM::UndoLog::UndoToMark(mark);
    EXPECT_EQ(DSS_VIEW_ask_work_view(), member);
    EXPECT_EQ(ES_VDG_ask_first_view(inMember), member);
}

TEST(Drawing, ShowsModelPointsOnTheSheetAndFindsThemThere)
{
    // Seen from the front the point is (10, 20, -7). At scale 2 and this place, x is 100 + 2 * 10
    // = 120 and y is 50 + 2 * 20 = 90; the depth is neither scaled nor converted. For a part in
    // inches, 10 is 254 mm, so x is 100 + 2 * 254 = 608. On a sheet in inches, x is 100 + 20 /
    // 25.4, or 2560 mm.
    constexpr Point3 point { 10, 7, 20 }, place { 100, 50, 0 };
    struct {
        PART_units partUnits, sheetUnits;
        Point3 onSheet, onSheetInPartUnits;
    } const cases[] {
        { PART_millimetres, PART_millimetres, { 120, 90, -7 }, { 120, 90, -7 } },
        { PART_inches, PART_millimetres, { 608, 1066, -7 }, { 608 / 25.4, 1066 / 25.4, -7 } },
        { PART_millimetres, PART_inches, { 100 + 20 / 25.4, 50 + 40 / 25.4, -7 }, { 2560, 1310, -7 } },
    };
    for (const auto& [partUnits, sheetUnits, onSheet, onSheetInPartUnits] : cases) {
        const Tag part = Headless::CreatePart("bracket", partUnits);
        const Tag model = Headless::CreateView("Front", s_front, part);
        const Tag sheet = Drawing::AddSheet(part, "Sheet 1", sheetUnits, 297, 420);
        const Tag member = Drawing::AddMemberView(sheet, model, 2, place);

        ExpectNear(MAP_model_point_to_drawing_view(member, point), onSheet);
        ExpectNear(MAP_drawing_to_model(member, onSheet), point);
        ExpectNear(MAP_drawing_part_units_point_to_view(sheet, member, onSheetInPartUnits), { 10, 20, -7 });
        ExpectNear(MAP_view_to_drawing(member, { 10, 20, -7 }), onSheet);
        ExpectNear(MAP_model_point_to_drawing_view(sheet, point), point);
    }
}

TEST(Drawing, ProjectsPointsAlongTheView)
{
    Headless::CreatePart("bracket");
    const Tag view = Headless::CreateView("Front", s_front);
    OM::TagToTypedPointer<VIEW_base>(view)->origin = Point3 { 0, 5, 0 };
    ExpectNear(MAP_model_to_displayed_view({ 10, 7, 20 }), { 10, 5, 20 });

    const double half = std::sqrt(0.5);
    const Matrix3 slanted { { 1, 0, 0, 0, half, half, 0, -half, half } };
    // The third row is the normal of the plane, here (0, -half, half), so the plane is y = z.
    // Moved along y, the point with z = 20 meets it at y = 20.
    ExpectNear(MAP_project_along_view(view, { 10, 7, 20 }, slanted, {}), { 10, 20, 20 });
    // This plane contains the view direction, so the point can't be moved onto it and is expected
    // back unchanged.
    const Matrix3 alongTheView {};
    ExpectNear(MAP_project_along_view(view, { 10, 7, 20 }, alongTheView, {}), { 10, 7, 20 });
}

TEST(BrokenView, KeepsTheEndsOfALine)
{
    Headless::CreatePart("shaft");
    const Tag view = Headless::CreateView("Front", s_front);
    const Tag axis = Headless::CreateLine({ 0, 0, 5 }, { 1000, 0, 5 });
    const Tag shoulder = Headless::CreateLine({ 50, 0, 0 }, { 50, 0, 9 });
    EXPECT_FALSE(Drawing::BrokenView::IsBroken(view));
    // x stays visible from -10 to 100 and from 850 to 1010. The shoulder at x = 50 lies within the
    // first range, while the axis crosses the gap.
    Drawing::BrokenView::Break(view, { { { -10, 0 }, { 100, 10 } }, { { 850, 0 }, { 1010, 10 } } });
    EXPECT_TRUE(Drawing::BrokenView::IsBroken(view));

    using namespace Drawing::SectionlineOnBreakViewProcessor;
    EXPECT_FALSE(IsSxSegmentCurveBroken(shoulder, view));
    EXPECT_EQ(GetBrokenCurveOfSxlineOrCline(shoulder, view), NULL_TAG);
    const Tag broken = GetBrokenCurveOfSxlineOrCline(axis, view);
    ASSERT_TRUE(broken);
    EXPECT_EQ(GetBrokenCurveOfSxlineOrCline(axis, view), broken);

    // 40 is in a visible range and stays. The middle of the gap is at 475, so 400 goes to 100 and
    // 500 to 850. 2000 is beyond the line and goes to its end at 1000. The offsets 3 and 7 vanish,
    // since the result lies on the axis.
    for (const auto& [original, mapped] : { std::pair { 40, 40 }, { 400, 100 }, { 500, 850 }, { 2000, 1000 } }) {
        Point3 point { original * 1.0, 3, 7 };
        Drawing::CurveOnBreakViewUtils::MapOriginalCurvePointToBrokenCurvePoint(axis, broken, point);
        ExpectNear(point, { mapped * 1.0, 0, 5 }, 1e-6);
    }
}

TEST(PartsList, PutsTheValuesOfTheRowIntoTheText)
{
    auto* cell = OM::NewObject<PLIST_cell>();
    // $~C has no reference here and stays. Nothing is replaced within <W...>, but the < in a<b
    // opens no such control, so the $= after it becomes BOLT.
    cell->references = { { "$=", "BOLT" }, { "$~Q", "12" } };
    TEXT_lines_s lines { "$~Q x $=, $~C", "<W$=@MATERIAL> a<b $=" };
    PLIST_preprocess_text(lines, cell);
    EXPECT_EQ(lines, (TEXT_lines_s { "12 x BOLT, $~C", "<W$=@MATERIAL> a<b BOLT" }));
}

}

}
