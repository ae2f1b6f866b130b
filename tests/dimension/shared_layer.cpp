/*
 * Drives the dimension dialogs as a user would, by picks, settings, undo and clicks, and compares
 * the dimensions that come out with values worked out by hand. A test makes geometry and, where
 * needed, views or components, then opens a dialog by its class name and picks into its reference
 * controls. From there it reads the preview through Live() and LiveText(), or places it with
 * Finish(), which returns the dimension for further checks. Opening a dialog with an existing
 * dimension edits that one. The part, the sheet, the view "top" and the simulated user come from
 * the fixture, and tests of model dimensions call WorkInModel() before they open their dialog.
 */
#include "annotation/origin/AnnotUI_UICompOrigin.h"
#include "host/annotation/dimension/dimension_layout.h"
#include "host/annotation/dimension/dimension_style_builder.h"
#include "host/blocks/dimension/appended_text_block.h"
#include "host/blocks/placement/drafting_view_selection.h"
#include "host/dialog/dialog_layout.h"
#include "host/dialog/framework.h"
#include "host/display/view_dependency.h"
#include "host/drawing/broken_views.h"
#include "host/drawing/detail_views.h"
#include "host/drawing/sheet_builder.h"
#include "host/drawing/sheets.h"
#include "host/geometry/feature_queries.h"
#include "host/part/model_update.h"
#include "host/part/occurrences.h"
#include "host/part/part_context.h"
#include "host/pmi/design_in_context.h"
#include "host/system/failing_calls.h"
#include "tests/dimension/dimension_test.h"
#include "tests/support/near.h"

// What all dimension dialogs share: views, assemblies, the style on the screen, and what goes wrong meanwhile.

namespace Quor::Tests {

namespace {

using namespace Annot;
using Headless::CreateArc;
using Headless::CreateLine;
using Math::Point3;
using Style = DimensionStyleBuilder;

// Two kinds of coordinates meet in these tests. A pick with a member view gives its point in model
// coordinates, whereas handles, terminators and the place given to Finish() on a drawing are on
// the sheet. A model point lands at the position of the view plus the scale times the point, so 40
// along x in a view at 50 with scale 2 is shown at 130.
class AnyDimension : public DimensionTest {
protected:
    static constexpr const char *linear = "AnnotUI::UICompLinearDimension", *radial = "AnnotUI::UICompRadialDimension";
    static constexpr const char* arcLength = "AnnotUI::UICompCurveLengthDimension";
    static constexpr const char* pmiArcLength = "PMIUI::UICompCurveLengthDimension";
    // Arc length is radius times angle: over this angle a radius of 20 gives 31.416 and one of 40
    // gives 62.832, the texts expected wherever an arc is measured below.
    static constexpr double quarterTurn = std::numbers::pi / 2;

    // Moves along x, and turns y into z.
    static constexpr Math::Matrix4 upright { { 1, 0, 0, 100, 0, 0, -1, 0, 0, 1, 0, 0, 0, 0, 0, 1 } };
};

// Views

TEST_F(AnyDimension, MeasuresAcrossABreakAndMarksItsEndsWhereTheyAreShown)
{
    const Tag shaft = CreateLine({}, { 1000, 0, 0 }), view = Drawing::AddMemberView(sheet, top, 0.5, { 50, 100, 0 });
    // Only 0 to 100 and 900 to 1000 of the shaft stay visible. The gap between them is in model
    // units too, so it is halved by the view scale together with the two remaining pieces when the
    // shown end is worked out.
    Drawing::BrokenView::Break(view, { { { -10, -10 }, { 100, 10 } }, { { 900, -10 }, { 1010, 10 } } });
    const Point3 start { 50, 100, 0 }, end { 50 + (100 + Drawing::BrokenView::gap + 100) / 2, 100, 0 };

    // The same pick is made once in the view itself and once in the boundary around x = 950; both
    // have to give the same result. The point is nearer to 1000 than to 0, so the far end becomes
    // the first reference and terminators[0], and the near end the second.
    for (const Tag pickedIn : { view, BreakData::FindBoundaryContainingPoint(view, { 950, 0, 0 }) }) {
        Open(linear);
        user.Pick(firstObject, { .object = shaft, .view = pickedIn, .point = { 950, 0, 0 } });
        ExpectNear(user.Control<UICOMP_selection>(firstObject).ask_handle_location(), end);
        ExpectNear(user.Control<UICOMP_selection>(secondObject).ask_handle_location(), start);
        EXPECT_TRUE(user.Control<UICOMP_selection>(secondObject).ask_inactive_visibility());
        const MeasurementDimension* dimension = Finish({ 100, 130, 0 });
        EXPECT_EQ(dimension->GetValueText(), "1000");
        ExpectNear(dimension->GetLayout()->terminators[0], end);
    }
}

// The scale of the sheet multiplies that of the view but leaves the view where it is: the far end
// moves from 50 + 40 to 50 + 2 * 40 = 130, while the measured value stays 40.
TEST_F(AnyDimension, FollowsItsViewWhenTheSheetGetsAnotherScale)
{
    const Tag edge = CreateLine({}, { 40, 0, 0 }), view = Drawing::AddMemberView(sheet, top, 1, { 50, 100, 0 });
    Open(linear);
    user.Pick(firstObject, { .object = edge, .view = view });
    const MeasurementDimension* dimension = Finish({ 70, 130, 0 });

    auto* builder = OM::NewObject<Drawing::DraftingDrawingSheetBuilder>();
    builder->Start(part, OM::TagToTypedPointer<Drawing::DrawingSheet>(sheet));
    builder->SetOption(Drawing::DraftingDrawingSheetBuilder::customSize);
    builder->SetStandardMetricScale(-1);
    builder->SetScaleNumerator(2);
    ASSERT_EQ(builder->Commit(), 0);
    UPDATE_do_update_no_message();
    EXPECT_EQ(dimension->GetValueText(), "40");
    ExpectNear(dimension->GetLayout()->terminators[1], { 130, 100, 0 });
}

// Choosing a view for the annotation first narrows what can be picked: the same arc is refused in
// the other view. The dimension then belongs to the enlarged view, so its references can be
// replaced only while that is the work view. From outside, settings such as the precision can
// still be changed.
TEST_F(AnyDimension, InAMemberViewTakesOnlyWhatThatShowsAndIsAttachedAnewOnlyInsideIt)
{
    const Tag bend = CreateArc({}, 20, 0, quarterTurn);
    const Tag enlarged = Drawing::AddMemberView(sheet, top, 2, { 100, 100, 0 });
    const Tag other = Drawing::AddMemberView(sheet, top, 1, { 300, 100, 0 });
    Open(arcLength);
    ASSERT_TRUE(Dialog().GetOrigin()->GetAnnotationViewSelection()->user_pick({ .object = enlarged }));
    EXPECT_FALSE(user.Pick(firstObject, { .object = bend, .view = other }));
    user.Pick(firstObject, { .object = bend, .view = enlarged });
    MeasurementDimension* dimension = Finish({ 160, 160, 0 });
    EXPECT_EQ(dimension->GetValueText(), "31.416");
    // The origin is stored in the coordinates of the view: the place {160, 160} less the view
    // position {100, 100}, divided by the scale 2, gives 30 each way.
    ExpectNear(dimension->GetOrigin(), { 30, 30, 0 });

    Open(arcLength, dimension);
    ChangeSetting("NominalPrecision", 1);
    EXPECT_FALSE(user.Control<UICOMP_selection>(firstObject).ask_sensitivity());
    EXPECT_EQ(TakeMessages().at(0).find("Associativity editing has been disabled.", 0), 0u);
    user.Okay();
    EXPECT_EQ(dimension->GetValueText(), "31.4");

    Headless::MarkAsComponentMember(dimension->GetTag());
    Open(arcLength, dimension);
    EXPECT_NE(TakeMessages().at(0).find("another instance of the 2D component", 0), UString::npos);
    user.Cancel();

    // With its own view as the work view, the dimension takes a new arc. The text is 62.8 and not
    // 62.832 because the precision of one decimal from the first edit stays with the dimension.
    UI_VIEW_change_to_work_view(enlarged);
    Open(arcLength, dimension);
    user.Pick(firstObject, CreateArc({}, 40, 0, quarterTurn));
    EXPECT_EQ(LiveText(), "62.8");
}

// No location is picked here, so the origin comes from the automatic placement alone. The edges
// are shown in several views at once, which leaves the view given with the pick to decide where
// the dimension goes.
TEST_F(AnyDimension, PlacesItselfBesideTheViewInWhichItsEdgeWasPicked)
{
    const Tag edge = CreateLine({}, { 100, 0, 0 }), side = CreateLine({ 100, 0, 0 }, { 100, 50, 0 }),
              drawn = CreateLine({ 300, 0, 0 }, { 340, 0, 0 });
    ES_VDG_make_dependent_in_view(drawn, sheet);
    const Tag lower = Drawing::AddMemberView(sheet, top, 1, { 20, 20, 0 }),
              upper = Drawing::AddMemberView(sheet, top, 1, { 20, 180, 0 });
    Drawing::AddMemberView(sheet, top, 1, { 180, 20, 0 });
    // Along the line the place follows the picked point: x = 40 in a view at 20 gives 60 on the
    // sheet. Across it the dimension stands off from the edge: 7.5 below y = 20 or y = 180 for the
    // horizontal edge, and 15 to the right of x = 120 for the vertical one, clear of the view at
    // 180. The line drawn on the sheet itself has no view offset, and its dimension goes above it.
    const struct {
        SEL_selected_object_s pick;
        Point3 place;
    } cases[] {
        { { .object = edge, .view = lower, .point = { 40, 0, 0 } }, { 60, 12.5, 0 } },
        { { .object = edge, .view = upper, .point = { 40, 0, 0 } }, { 60, 172.5, 0 } },
        { { .object = side, .view = lower, .point = { 100, 30, 0 } }, { 135, 50, 0 } },
        { { .object = drawn, .view = sheet, .point = { 310, 0, 0 } }, { 310, 7.35, 0 } },
    };
    Open(linear);
    user.Switch("m_origin/m_autoPlacement", true);
    // The dialog stays open through all cases, so each pick must move the preview afresh. The
    // preview is the annotation created last, hence back().
    for (const auto& [pick, place] : cases) {
        user.Pick(firstObject, pick);
        ExpectNear(Headless::AskAnnotations().back()->GetOrigin(), place);
    }
}

// Two views can share a dimension if they have the same scale and the same orientation. The second
// reference is therefore refused in the enlarged view and in the one from the right, and taken in
// the one that differs only in position.
TEST_F(AnyDimension, MeasuresFromOneViewToAnotherThatShowsTheModelAlike)
{
    const auto addView = [&](double x, double scale, const Math::Matrix3& axes = {}) {
        return Drawing::AddMemberView(sheet, Headless::CreateView("View", axes), scale, { x, 100, 0 });
    };
    const Tag view = addView(50, 1), alike = addView(250, 1);
    const Tag enlarged = addView(450, 2), fromTheRight = addView(650, 1, Math::UprightOrientation({ 1, 0, 0 }));
    Headless::CreatePoint({});
    Headless::CreatePoint({ 40, 0, 0 });
    const auto snap = [&](const char* reference, Tag in, double x) {
        return user.Pick(reference, { .view = in, .point = { x, 0, 0 } }, KZUI_snap_pick);
    };
    Open(linear);
    ASSERT_TRUE(snap(firstObject, view, 0));
    EXPECT_FALSE(snap(secondObject, enlarged, 40));
    EXPECT_FALSE(snap(secondObject, fromTheRight, 40));
    ASSERT_TRUE(snap(secondObject, alike, 40));
    const MeasurementDimension* dimension = Finish({ 150, 130, 0 });
    EXPECT_EQ(dimension->GetValueText(), "40");
    ExpectNear(dimension->GetLayout()->terminators[1], { 290, 100, 0 });

    // The scale is written straight into the view, so the dimension is logged for the update by
    // hand. Although the two views no longer match, the dimension must not become retained, and it
    // still measures 40.
    OM::TagToTypedPointer<VIEW_base>(alike)->scale = 2;
    UPDATE_log_entity_to_update(dimension->GetTag());
    UPDATE_do_update_no_message();
    EXPECT_TRUE(dimension->IsRetained());
    EXPECT_EQ(dimension->GetValueText(), "40");
}

TEST_F(AnyDimension, WarnsThatTheCircleOfADetailIsMeasuredOnTheSheet)
{
    const Tag view = Drawing::AddMemberView(sheet, top, 2, { 100, 100, 0 });
    // The circle lies on the sheet although it surrounds model geometry. A radius of 5 in a view
    // of scale 2 reaches 10 from the view position {100, 100}, so {110, 100} is a point on its
    // rim, used for all picks of the circle below.
    const Tag circle =
        Drawing::ViewDetail::GetBoundaryOnParent(Drawing::ViewDetail::Add(view, {}, 5, 4, { 300, 0, 0 }));
    for (const int method : { MethodInferred, MethodRadius }) {
        Open(radial);
        user.Choose(measurementMethod, method);
        user.Pick(firstObject, { .object = circle, .point = { 110, 100, 0 } });
        EXPECT_EQ(TakeMessages().at(0).find("The selected object is not in the member view.", 0), 0u);
        user.Cancel();
    }

    // Here one reference is inside the view and the other on the sheet, which gives a different
    // warning from the one for a single object outside the view. The ordinate dialog has to give
    // the same warning, though its references are in other controls.
    Open(linear);
    user.Choose(measurementMethod, MethodPerpendicular);
    user.Pick(firstObject, { .object = CreateLine({ 30, 0, 0 }, { 30, 9, 0 }), .view = view });
    user.Pick(secondObject, { .view = sheet, .point = { 110, 100, 0 } }, KZUI_snap_pick);
    EXPECT_EQ(TakeMessages().at(0).find("Only one of the selected references is in the member view.", 0), 0u);

    Open("AnnotUI::UICompOrdinateDimension");
    user.Pick("m_ordinateOrigin", { .object = CreateLine({ 30, 0, 0 }, { 30, 9, 0 }), .view = view });
    user.Pick("m_secondAssociativities", { .view = sheet, .point = { 110, 100, 0 } }, KZUI_snap_pick);
    EXPECT_EQ(TakeMessages().at(0).find("Only one of the selected references is in the member view.", 0), 0u);
}

// Assemblies

TEST_F(AnyDimension, OfAnAssemblyFollowsTheGeometryOfAComponentUntilThatIsRemoved)
{
    const Tag bracket = Headless::CreatePart("bracket"), bend = CreateArc({}, 20, 0, quarterTurn, {}, bracket);
    const Tag component = Headless::AddComponent(part, bracket, upright);
    WorkInModel();
    Open(pmiArcLength);
    // The component turns a prototype point (x, y, z) into (x + 100, -z, y), so the start of the
    // arc at {20, 0, 0} is picked at {120, 0, 0}. With a radius of 40 it is found at {140, 0, 0}.
    user.Pick(firstObject, { .object = OCC_ask_occ_of_proto_in_part_occ(bend, component), .point = { 120, 0, 0 } });
    const MeasurementDimension* dimension = Finish({ 130, 0, 30 });
    ExpectNear(dimension->GetOrigin(), { 130, 0, 30 });

    Reshape(bend, [](Headless::Shape& arc) { arc.radius = arc.secondRadius = 40; });
    EXPECT_EQ(dimension->GetValueText(), "62.832");
    ExpectNear(dimension->GetAssociativity(1).point, { 140, 0, 0 });

    // Losing the component does not delete the dimension: it becomes retained and keeps the last
    // value it measured.
    UPDATE_delete_objects_immediately({ component });
    UPDATE_do_update_no_message();
    EXPECT_TRUE(dimension->IsRetained());
    EXPECT_EQ(dimension->GetValueText(), "62.832");
}

// The first of each pair is measured and the second deleted: once a whole component goes, with the
// occurrence inside it, and once the edge itself. Nothing is updated after the deletion, so it is
// the click for the location that has to notice the loss, report it and drop the preview.
TEST_F(AnyDimension, TellsThatWhatItMeasuresWentWhileItWasPlaced)
{
    const Tag bolt = Headless::CreatePart("bolt"), shank = CreateLine({}, { 20, 0, 0 }, bolt);
    const Tag component = Headless::AddComponent(part, bolt, upright), edge = CreateLine({}, { 50, 0, 0 });
    WorkInModel();
    for (const auto& [measured, deleted] :
        { std::pair(OCC_ask_occ_of_proto_in_part_occ(shank, component), component), { edge, edge } }) {
        Open("PMIUI::UICompLinearDimension");
        user.Pick(firstObject, measured);
        ASSERT_TRUE(Live());
        UPDATE_delete_objects_immediately({ deleted });
        user.Pick(location, { .point = { 30, 40, 0 } });
        EXPECT_EQ(TakeMessages(), Texts { ERROR_decode(lostAssociatedObject) });
        EXPECT_FALSE(Live());
    }
}

// The dimension stays marked after the second pass, so the unmarked case has to come first.
TEST_F(AnyDimension, ThatStandsForOneOfAnotherPartOffersNoMeasurement)
{
    MeasurementDimension* dimension = Headless::CreateWidth();
    for (const bool isInstantiated : { false, true }) {
        if (isInstantiated)
            Headless::MarkAsInstantiated(dimension->GetTag());
        Open("AnnotUI::UICompLinearDimension", dimension);
        EXPECT_EQ(user.IsShown(measurementMethod), !isInstantiated);
        user.Cancel();
    }
}

// The part is displayed only as a component of the assembly while it remains the work part. Picks
// and handles are in assembly coordinates, but what is stored belongs to the part: {130, 0, 30}
// becomes {30, 30, 0}, since x loses the shift of 100 and z turns back into y.
TEST_F(AnyDimension, MadeInsideAnAssemblyBelongsToTheWorkPartAndTakesOnlyItsGeometry)
{
    const Tag bend = CreateArc({}, 20, 0, quarterTurn), widerBend = CreateArc({}, 40, 0, quarterTurn);
    const Tag assembly = Headless::CreatePart("assembly"), foreign = CreateArc({}, 10, 0, quarterTurn, {}, assembly);
    PART_set_displayed_part(assembly);
    UI_VIEW_change_to_work_view(Headless::CreateView("Front", Math::UprightOrientation({ 0, -1, 0 })));
    const Tag component = Headless::AddComponent(assembly, part, upright);
    CONTEXT_set_work_occ(component);
    PMI::IPMIDesignInContextManager::SetDesignInContext(true);

    Open(pmiArcLength);
    EXPECT_FALSE(user.Pick(firstObject, { .object = foreign, .point = { 10, 0, 0 } }));
    user.Pick(firstObject, { .object = OCC_ask_occ_of_proto_in_part_occ(bend, component), .point = { 120, 0, 0 } });
    ExpectNear(user.Control<UICOMP_selection>(firstObject).ask_handle_location(), { 120, 0, 0 });
    MeasurementDimension* dimension = Finish({ 130, 0, 30 });
    EXPECT_EQ(dimension->GetOwningPart(), part);
    ExpectNear(dimension->GetOrigin(), { 30, 30, 0 });

    Open(pmiArcLength, dimension);
    user.Pick(
        firstObject, { .object = OCC_ask_occ_of_proto_in_part_occ(widerBend, component), .point = { 100, 0, 40 } });
    user.Okay();
    // The reference has to be the arc of the part and not the occurrence that was picked, and its
    // point is converted like the origin: {100, 0, 40} becomes {0, 40, 0}.
    EXPECT_EQ(dimension->GetValueText(), "62.832");
    EXPECT_EQ(dimension->GetAssociativity(1).assoc_object_1, widerBend);
    EXPECT_EQ(dimension->GetNthAssociatedObject(1), widerBend);
    ExpectNear(dimension->GetAssociativity(1).point, { 0, 40, 0 });
}

// While the dialog is open

TEST_F(AnyDimension, TakesItsObjectsAgainAfterAnUndoneChoice)
{
    const Tag line = CreateLine({}, { 50, 0, 0 }), bend = CreateArc({ 90, 0, 0 }, 20, 0, quarterTurn);
    // Each row names a choice under which the object is refused, such as a radius for a straight
    // line. Undo has to restore not only the shown choice but also the filter of the selection, or
    // the second pick would still fail.
    const struct {
        const char *dialog, *choice;
        int tried;
        Tag object;
    } cases[] {
        { "AnnotUI::UICompRapidDimension", measurementMethod, MethodRadius, line },
        { linear, measurementMethod, MethodCallout, line },
        { radial, measurementMethod, MethodCallout, bend },
    };
    for (const auto& [dialog, choice, tried, object] : cases) {
        Open(dialog);
        user.Choose(choice, tried);
        EXPECT_FALSE(user.Pick(firstObject, object)) << dialog;
        user.Undo();
        EXPECT_TRUE(user.Pick(firstObject, object)) << dialog;
        user.Cancel();
    }

    // An angle between objects has no use for points.
    Headless::CreatePoint({ 20, 20, 0 });
    Open("AnnotUI::UICompAngularDimension");
    user.Choose("m_specifyVectors", "Vectors and Objects");
    user.Undo();
    EXPECT_FALSE(user.Pick(firstObject, { .point = { 20, 20, 0 } }, KZUI_snap_pick));
}

// The preview and an open edit must both read the changed curve instead of the length known when
// they began: -30 to 50 gives 80, then -30 to 70 gives 100. A single text in the part at the end
// shows that the edit changed the dimension rather than adding another.
TEST_F(AnyDimension, KeepsUpWithACurveThatChangesWhileItIsPlaced)
{
    const Tag edge = CreateLine({}, { 40, 0, 0 });
    Open(linear);
    user.Pick(firstObject, edge);
    Reshape(edge, [](Headless::Shape& line) { line.start = { -30, 0, 0 }, line.end = { 50, 0, 0 }; });
    EXPECT_EQ(TextAt({ 20, 30, 0 }), "80");
    MeasurementDimension* dimension = Finish({ 20, 30, 0 });
    EXPECT_EQ(dimension->GetValueText(), "80");

    Open(linear, dimension);
    Reshape(edge, [](Headless::Shape& line) { line.end = { 70, 0, 0 }; });
    ChangeSetting("NominalPrecision", 1);
    user.Okay();
    EXPECT_EQ(TextsInPart(), Texts { "100" });
}

TEST_F(AnyDimension, TellsOfADirectionThatIsLostDuringAnEdit)
{
    // The direction is lost in two ways: the guide is turned along z, so that it has no extent
    // left in the plane of the dimension, or the direction object that the dimension refers to is
    // deleted.
    const std::function<void(Tag)> losses[] {
        [](Tag guide) { Reshape(guide, [](Headless::Shape& line) {
                            line.end = { 100, 0, 10 };
                        }); },
        [this](Tag) {
            UPDATE_delete_objects_immediately({ Live()->GetDefinition().measurand.direction });
            UPDATE_do_update_no_message();
        },
    };
    for (const auto& lose : losses) {
        const Tag line = CreateLine({}, { 30, 40, 0 }), guide = CreateLine({ 100, 0, 0 }, { 140, 30, 0 });
        Open(linear);
        user.Choose(measurementMethod, MethodParallel);
        user.Pick(firstObject, line);
        user.Switch("m_measurement/m_specifyDirection", true);
        user.Pick("m_measurement/m_direction", guide);
        MeasurementDimension* dimension = Finish({ 0, 80, 0 });
        Open(linear, dimension);
        lose(guide);
        // Changing a setting makes the dialog build the dimension again, which is when the loss is
        // reported and the focus goes to the direction control.
        ChangeSetting("NominalPrecision", 1);
        EXPECT_EQ(TakeMessages(), Texts { "The direction is not valid for the dimension." });
        EXPECT_TRUE(IsInFocus("m_measurement/m_direction"));
        // The line spans 30 by 40. Along the first guide, with direction (0.8, 0.6), it measures
        // 24 + 24 = 48; along the new vertical one it measures 40, so the value proves that the
        // new direction was taken.
        user.Pick("m_measurement/m_direction", CreateLine({ 200, 0, 0 }, { 200, 10, 0 }));
        user.Okay();
        EXPECT_EQ(dimension->GetValueText(), "40");
    }
}

TEST_F(AnyDimension, GivesUpReferencesForWhichNoPreviewCanBeMade)
{
    const Tag bend = CreateArc({}, 20, 0, quarterTurn);
    for (const int code : { referencesCoincide, dimensionNotMade, referencesGiveNoDimension }) {
        Open(arcLength);
        // The failure is set up after the dialog is open and before the pick, so that it strikes
        // the preview made for that pick. It holds for one call: the refused arc is taken out of
        // the selection, the focus stays there, and the same pick then succeeds.
        Headless::FailNextCall("GlueBuilder", "CreateObject", code);
        user.Pick(firstObject, bend);
        EXPECT_EQ(TakeMessages(), Texts { ERROR_decode(code) });
        EXPECT_TRUE(user.Control<UICOMP_selection>(firstObject).flatten().empty());
        EXPECT_TRUE(IsInFocus(firstObject));
        user.Pick(firstObject, bend);
        EXPECT_EQ(LiveText(), "31.416");
    }
}

// The shoulders at 0 and 20 lie in the first visible piece and the one at 500 in the second, so
// the last dimension spans the break. In a baseline set each member starts at the first reference:
// the second measures 500 and not the 480 between neighbours.
TEST_F(AnyDimension, GoesOnAsASetOverABreakInAnEnlargedView)
{
    const Tag view = Drawing::AddMemberView(sheet, top, 2, { 50, 100, 0 });
    Drawing::BrokenView::Break(view, { { { -10, -10 }, { 30, 20 } }, { { 480, -10 }, { 540, 20 } } });
    const auto pickShoulder = [&](const char* reference, double x) {
        CreateLine({ x, 0, 0 }, { x, 10, 0 });
        return user.Pick(reference, { .view = view, .point = { x, 10, 0 } }, KZUI_snap_pick);
    };
    Open(linear);
    user.Choose(measurementMethod, MethodHorizontal);
    user.Choose("m_dimensionSet/m_method", baselineSet);
    ASSERT_TRUE(pickShoulder(firstObject, 0));
    ASSERT_TRUE(pickShoulder(secondObject, 20));
    user.Pick(location, { .point = { 70, 150, 0 } });
    // The set already has its place, so this pick alone completes another member, and Cancel
    // afterwards does not take it back.
    ASSERT_TRUE(pickShoulder(secondObject, 500));
    user.Cancel();
    const std::vector<MeasurementDimension*> members = OM::AskObjectsOfPart<MeasurementDimension>(part);
    ASSERT_EQ(members.size(), 2u);
    EXPECT_EQ(members[0]->GetValueText(), "20");
    EXPECT_EQ(members[1]->GetValueText(), "500");
    EXPECT_EQ(members[1]->GetSet(), members[0]->GetSet());
}

TEST_F(AnyDimension, OfAFeatureIsOnlyMovedAndStyled)
{
    const Tag base = CreateLine({}, { 50, 0, 0 }), slant = CreateLine({}, { 30, 40, 0 });
    WorkInModel();
    for (const char* dialog : { "PMIUI::UICompLinearDimension", "PMIUI::UICompAngularDimension" }) {
        SCOPED_TRACE(dialog);
        Open(dialog);
        user.Pick(firstObject, { .object = base, .point = { 40, 0, 0 } });
        user.Pick(secondObject, { .object = slant, .point = { 15, 20, 0 } }).Ignore();  // A length has enough with one
        MeasurementDimension* dimension = Finish({ 60, 35, 0 });
        // The context makes an ordinary dimension count as one of a feature. Its references and
        // measurement are then closed to input, though the associated objects stay visible, and a
        // new location is still accepted.
        dimension->context = OM::NewObject<Context>();
        dimension->context->type = Context::featurePmi;

        Open(dialog, dimension);
        for (const char* control : { firstObject, "m_measurementGroup", "m_associatedObjects" })
            EXPECT_FALSE(user.Control(control).CanTakeInput()) << control;
        EXPECT_TRUE(user.IsShown("m_associatedObjects"));
        user.Pick(location, { .point = { 70, 45, 0 } });
        user.Okay();
    }
}

// Each round lets the next numbered call inside the location click fail, until the number exceeds
// the calls the click makes and nothing fails any more. Resetting the number to 0 ends the test
// without leaving a failure set up for others.
TEST_F(AnyDimension, IsPlacedByASecondClickWhateverFailedInTheFirst)
{
    const Tag bend = CreateArc({}, 20, 0, quarterTurn);
    WorkInModel();
    for (std::size_t call = 1;; call++) {
        Open(pmiArcLength);
        user.Pick(firstObject, bend);
        Headless::FailCall(static_cast<int>(call));
        user.Pick(location, { .point = { 30, 30, 0 } }).Ignore();
        if (!Headless::HasNumberedCallFailed())
            return Headless::FailCall(0);
        EXPECT_FALSE(TakeMessages().empty()) << call;
        // Depending on where the failure struck, the first click may have left a preview to place
        // or not. Either way a round must add exactly one dimension, neither losing it nor making
        // it twice: after round 3 the part holds three texts.
        if (user.AskDialog() && Live())
            Finish({ 30, 30, 0 });
        user.Cancel();
        ASSERT_EQ(TextsInPart(), Texts(call, "31.416"));
    }
}

// Texts

TEST_F(AnyDimension, GivesTheKeyboardToTheTextThatTheUserMeans)
{
    const auto typesInto = [&](const char* field) {
        return UIFW_ask_uifw()->FindInKeyboardFocus(&Dialog()) == &user.Control(field);
    };
    Open(linear);
    user.Pick(firstObject, CreateLine({}, { 0, 40, 0 }));
    ChangeSetting("TextOrientation", Style::alignedText);
    constexpr int plainKey = 2;
    user.PressHotKey(AnnotUI::UICompAppendedText::rightKey, plainKey);
    ASSERT_TRUE(typesInto("m_appendedText/m_after"));
    user.Type("m_appendedText/m_after", " TYPICAL");
    MeasurementDimension* dimension = Finish({ 30, 20, 0 });
    EXPECT_EQ(TextsInPart(), Texts { "40 TYPICAL" });

    // The text runs upwards.
    const Point3 end = dimension->GetBoxMiddle() + Math::Vector3 { 0, dimension->GetBoxHeight() / 3, 0 };
    // A third of the box height above the middle is still inside the box, near the end of the
    // upward text. Opening the dialog with this pick must therefore put the keyboard in the field
    // after the value.
    SEL_selected_object_s pick { .object = dimension->GetTag(), .view = sheet, .point = end };
    user.Open("Quor::AnnotUI::UICompLinearDimension", dimension, &pick);
    EXPECT_TRUE(typesInto("m_appendedText/m_after"));
}

// Style

TEST_F(AnyDimension, HasItsFieldsOnTheScreenWhereTheirTextsStand)
{
    using Layout = UIFW_dialog_layout;
    constexpr const char *middle = "m_textSceneDialogMiddleAppendedTextGroup", *common = "m_textSceneDialogCommonGroup";
    constexpr const char *above = "m_appendedText/m_above", *below = "m_appendedText/m_below";
    Open(linear);
    // A row reads as field, edge and neighbour: the middle group hangs by its top from the text
    // above, the text before it has its right edge at the group, the text after it its left edge,
    // and the text below hangs from the group.
    const std::tuple<const char*, Layout::Edge, const char*> rows[] { { middle, Layout::top, above },
        { "m_appendedText/m_before", Layout::right, middle }, { "m_appendedText/m_after", Layout::left, middle },
        { below, Layout::top, middle } };
    for (const auto& [field, edge, neighbour] : rows)
        EXPECT_EQ(user.Control(field).ask_dialog_layout()->AskAttachment(edge), &user.Control(neighbour)) << field;
    EXPECT_EQ(user.Control(common).ask_dialog_layout()->AskAttachment(Layout::left),
        user.Control(measurementMethod).AskSceneCopy());
}

TEST_F(AnyDimension, OfPmiHasTheButtonsOfItsPlaneBesideTheCursor)
{
    constexpr const char *lock = "m_origin/m_plane/m_lockPlaneButton", *next = "m_origin/m_plane/m_alternatePlane";
    const auto isOnScreen = [this](const char* button) {
        // The scene dialog is checked for null first, because two missing dialogs would otherwise
        // compare as equal and pass for a button on the screen.
        const UICOMP& control = user.Control(button);
        return control.AskSceneCopy() && control.AskSceneDialog()
            && control.AskSceneDialog()
            == Dialog().GetStyle()->GetSceneDialogForHotspot(AnnotUI::UICompStyle::AgileSceneDialog, 0);
    };
    const Tag edge = CreateLine({}, { 50, 0, 0 });
    WorkInModel();
    Open("PMIUI::UICompLinearDimension");
    user.Pick(firstObject, edge);
    EXPECT_TRUE(isOnScreen(lock));
    EXPECT_TRUE(isOnScreen(next));
    const Tag plane = Live()->GetPlane();
    // The copy on the screen is pressed, not the control in the dialog, to show that it acts on
    // the preview too.
    static_cast<UICOMP_button*>(user.Control(next).AskSceneCopy())->OnMouseActivate();
    EXPECT_NE(Live()->GetPlane(), plane);
    // Finish() is an argument and so places the dimension before the dialog opens again to edit
    // it. In an edit the lock button is gone, while the alternate plane is still offered.
    Open("PMIUI::UICompLinearDimension", Finish({ 25, 20, 0 }));
    EXPECT_FALSE(isOnScreen(lock));
    EXPECT_TRUE(isOnScreen(next));
}

// The line is drawn from {30, 30} down to the origin, yet aligned text is turned by 45 degrees and
// not by 225, so that it does not stand upside down. Perpendicular text is at -45 degrees.
TEST_F(AnyDimension, TurnsItsTextWithItsLine)
{
    Open(linear);
    user.Choose(measurementMethod, MethodParallel);
    user.Pick(firstObject, CreateLine({ 30, 30, 0 }, {}));
    for (const auto& [orientation, angle] : { std::pair(Style::alignedText, quarterTurn / 2),
             { Style::perpendicularText, -quarterTurn / 2 }, { Style::horizontalText, 0 } }) {
        ChangeSetting("TextOrientation", orientation);
        EXPECT_NEAR(Live()->GetAngle(), angle, 1e-9);
    }
}

TEST_F(AnyDimension, JoinsItsLeaderToTheChosenSideOfItsText)
{
    Open(radial);
    user.Choose(measurementMethod, MethodRadius);
    user.Pick(firstObject, CreateArc({}, 20, 0, quarterTurn));
    user.MoveCursor({ 60, 60, 0 });
    // The edges are read once, before the side is changed, so the test also relies on the text
    // staying in place. The leader must start at the chosen edge and lead outwards: its second
    // point is beyond the right edge for the right side, but not beyond the left edge for the
    // left.
    const double left = Live()->GetBoxCorner().x, right = left + Live()->GetBoxWidth();
    for (const auto& [side, edge] : { std::pair(Style::leftSide, left), { Style::rightSide, right } }) {
        ChangeSetting("LeaderSide", side);
        const std::vector<Point3> leader = Live()->GetLayout()->dimensionLine.points;
        EXPECT_NEAR(leader.at(0).x, edge, 1e-9);
        EXPECT_EQ(leader.at(1).x > edge, side == Style::rightSide);
    }
}

TEST_F(AnyDimension, LeadsToATextThatHasNoRoomBetweenItsLines)
{
    Open(linear);
    user.Pick(firstObject, CreateLine({}, { 2, 0, 0 }));
    ChangeSetting("NarrowDisplay", 1);
    ChangeSetting("NarrowOffset", 8.0);
    ChangeSetting("NarrowAngle", 45.0);
    // The text is at y = 30 and the offset is 8, which puts the dimension line at y = 22. The
    // leader starts in the middle of the 2 long line at {1, 22} and climbs 8 at 45 degrees, so it
    // also moves 8 in x and bends at {9, 30}.
    const Layout layout = *Finish({ 20, 30, 0 })->GetLayout();
    ExpectNear(layout.arrows.at(0).tip, { 0, 22, 0 });
    ASSERT_EQ(layout.narrowLeader.size(), 3u);
    ExpectNear(layout.narrowLeader[0], { 1, 22, 0 });
    ExpectNear(layout.narrowLeader[1], { 9, 30, 0 });
}

TEST_F(AnyDimension, ShowsItsToleranceInTheSizeAndAtTheHeightOfItsStyle)
{
    Open(linear);
    user.Pick(firstObject, CreateLine({}, { 40, 0, 0 }));
    ChangeSetting("ToleranceType", Style::plusMinus);
    ChangeSetting("ToleranceDisplay", Style::twoLines);
    EXPECT_EQ(LiveText(), "40<T+0.1!-0.1>");
    const double width = Live()->GetBoxWidth();
    ChangeSetting("ToleranceScale", 0.5);
    ChangeSetting("ToleranceAlignment", Style::topAligned);
    EXPECT_EQ(LiveText(), "40<H><C0.5><T+0.1!-0.1><C><H>");
    // Counted in characters, "40" takes 2 and "+0.1" takes 4, with "-0.1" stacked under it, which
    // makes 6. At half size the tolerance takes 2, so the whole shrinks to 4 of 6.
    EXPECT_NEAR(Live()->GetBoxWidth(), width * 4 / 6, 1e-9);
}

TEST_F(AnyDimension, KeepsItsStyleUntilTheCommandEnds)
{
    const Tag bend = CreateArc({}, 20, 0, quarterTurn);
    Open(arcLength);
    user.Pick(firstObject, bend);
    const std::vector<DYN_POP_item_s*> menu = user.OpenMenu({});
    const auto tolerances = std::ranges::find(menu, "Tolerance", &DYN_POP_item_s::label);
    ASSERT_NE(tolerances, menu.end());
    // The submenu is indexed by the tolerance type itself, so its items must stand in the order of
    // those values. The reference type puts the text in parentheses.
    user.RunMenuItem(&(*tolerances)->subitems.at(Style::reference));
    ChangeSetting("LetteringSize", 7.0);
    user.Pick(location, { .point = { 30, 30, 0 } });
    // The next dimension in the same dialog still has the lettering and the tolerance type set for
    // the first. A dialog opened anew starts without them, hence two texts in parentheses and one
    // plain.
    user.Pick(firstObject, bend);
    EXPECT_EQ(Live()->GetLettering().size, 7);
    EXPECT_EQ(Dialog().GetStyle()->GetComponentTypes(),
        AnnotUI::UICompStyle::ComponentTypes({ { RM_dimension, RM_ask_entity_subtype(Live()->GetTag()) } }));
    Finish({ 40, 40, 0 });
    Open(arcLength);
    user.Pick(firstObject, bend);
    Finish({ 50, 50, 0 });
    EXPECT_EQ(TextsInPart(), (Texts { "(31.416)", "(31.416)", "31.416" }));
}

}

}
