/*
 * Tests how a hatch gets its boundary, from a click in a region or from picked curves, and what
 * the dialog tells about gaps when a region leaks. Many cases compare the area of the finished
 * hatch with one worked out by hand, as a wrong hole, a leak or a lost curve changes that number.
 * Others read messages, the list of boundaries or markers. Views with a scale, a turn, other units
 * or a break check that places on the sheet and in the model are told apart. RandomDrawing works
 * on the planar graph directly.
 */
#include <numeric>
#include <random>

#include "host/display/view_dependency.h"
#include "host/drawing/broken_views.h"
#include "host/drawing/drawing_maps.h"
#include "host/drawing/sheets.h"
#include "host/drawing/shown_curves.h"
#include "host/geometry/dynamic_section.h"
#include "host/geometry/planar_graph.h"
#include "host/geometry/planar_regions.h"
#include "host/part/model_update.h"
#include "host/part/occurrences.h"
#include "host/part/part_context.h"
#include "host/part/parts.h"
#include "host/system/settings.h"
#include "tests/hatch/hatch_test.h"

namespace Quor::Tests {

namespace {

using namespace Headless;
using PointInRegion = HatchTest;

constexpr double pi = std::numbers::pi;
// The list with one boundary in it, followed by the row that takes a new one.
const std::vector<UString> oneBoundary { "Boundary 1", "##07New" };

TEST_F(PointInRegion, FindsTheSmallestRegionWithItsIslandsInEveryView)
{
    DrawPlate();
    Draw({ { 100, 10, 0 }, { 100, 80, 0 } });  // Doubled
    Draw({ { 80, 0, 0 }, { 85, 15, 0 } });     // Loose
    Math::Matrix3 turned;
    MTX3_rot_about_axis({ 0, 0, 1 }, 0.6, turned);

    // Left: 40 * 60 less half a circle, 2400 - 157.08 = 2242.92. Right: 60 * 60 less half a circle
    // and a whole one, 3600 - 157.08 - 314.16 = 3128.76. Ignoring islands gives back the whole
    // circle, 3442.92, but not the half, which lies across the side at x = 40.
    const struct {
        double x, y;
        bool ignoresIslands;
        double area;
    } clicks[] = { { 35, 30, false, 157.08 }, { 10, 10, false, 2242.92 }, { 70, 30, false, 314.16 },
        { 90, 10, false, 3128.76 }, { 90, 10, true, 3442.92 } };
    // The member view is turned and twice the size, yet the same areas are expected, since clicks
    // and areas count in the model's units.
    for (const bool isInMember : { false, true }) {
        const Tag view =
            isInMember ? Drawing::AddMemberView(sheet, CreateView("Turned", turned), 2, { 200, 50, 0 }) : sheet;
        for (const auto& [x, y, ignoresIslands, area] : clicks) {
            Open();
            user.Switch("m_boundary/m_ignoreHolesIslands", ignoresIslands);
            Click(x, y, view);
            EXPECT_NEAR(Finish().GetArea(), area, 0.005) << x << ", " << y;
        }
    }
    // Ten finished hatches must leave no SC_curve behind in the part.
    EXPECT_TRUE(OM::AskObjectsOfPart<SC_curve>(part).empty());
}

TEST_F(HatchTest, ShowsWhatItsWayOfSelectingNeeds)
{
    Open();
    for (const int way : { Annot::BoundaryBuilder::pointInRegion, Annot::BoundaryBuilder::boundaryCurves }) {
        user.Choose("m_boundary/m_selectionType", way);
        const bool findsRegions = way == Annot::BoundaryBuilder::pointInRegion;
        for (const char* control :
            { "m_boundary/m_cursorLocation", "m_boundary/m_ignoreHolesIslands", "m_automaticallyExcludeText" })
            EXPECT_EQ(user.IsShown(control), findsRegions) << control;
        EXPECT_EQ(user.IsShown("m_annotationToExclude"), !findsRegions);
    }
}

TEST_F(PointInRegion, KeepsArcsAndKnowsTheirCurves)
{
    const Tag circle = CreateArc({ 0, 0, 0 }, 10), line = Draw({ { 0, -20, 0 }, { 0, 20, 0 } }).front();
    Open();
    // Right of the line lies half the circle, bounded by one arc and one stretch of the line.
    Click(5, 0);

    const HatchBoundary boundary = Finish().GetBoundaries().at(0);
    std::map<Tag, ShapeKind> pieces;
    // A second piece of the same curve would make emplace fail, so this also checks that neither
    // curve comes in bits.
    for (const HatchBoundary::Piece& piece : boundary.loops.at(0).pieces)
        EXPECT_TRUE(pieces.emplace(piece.curve, piece.shape.kind).second);
    EXPECT_EQ(pieces, (std::map<Tag, ShapeKind> { { circle, ShapeKind::Ellipse }, { line, ShapeKind::Line } }));
    std::set<Tag> curvesWithWay;
    for (const CurveDirection& direction : boundary.directions)
        curvesWithWay.insert(direction.curve);
    EXPECT_EQ(curvesWithWay, (std::set { circle, line }));
}

TEST_F(PointInRegion, CopesWithCurvesThatTouch)
{
    Draw({ { 0, 0, 0 }, { 20, 0, 0 }, { 20, 20, 0 }, { 0, 20, 0 }, { 0, 0, 0 } });
    CreateArc({ 10, 10, 0 }, 10);
    CreateArc({ 13, 14, 0 }, 5);  // Touches it from inside
    CreateEllipse({ 100, 0, 0 }, 20, 10);
    CreateArc({ 100, 0, 0 }, 10);
    CreateSpline({ { 200, 0, 0 }, { 220, 20, 0 }, { 220, 0, 0 }, { 200, 20, 0 }, { 200, 0, 0 } });
    CreateBox({ 300, 0, 0 }, { 30, 20, 10 });
    CreateArc({ 310, 10, 0 }, 2);
    // The line joins the island to the outline, yet the circle still has to come off the 30 * 20
    // of the box.
    Draw({ { 300, 10, 0 }, { 308, 10, 0 } });  // Leads to that island

    // The corner is a quarter of what the circle leaves of the square, (400 - 100 * pi) / 4. The
    // circle of radius 5 touches the big one, as their centres are 5 apart, and takes 25 * pi of
    // its 100 * pi. Between ellipse and circle are two crescents of (200 - 100) * pi / 2. The left
    // half of the spline is a triangle, 20 * 10 / 2.
    const std::array<double, 3> clicks[] = { { 1, 1, 100 - 25 * pi }, { 4, 10, 75 * pi }, { 13, 14, 25 * pi },
        { 115, 0, 50 * pi }, { 202, 10, 100 }, { 320, 10, 600 - 4 * pi } };
    for (const auto& [x, y, area] : clicks) {
        Open();
        Click(x, y);
        EXPECT_NEAR(Finish().GetArea(), area, 1e-5) << x << ", " << y;
    }
}

// The parameter, 0 to 5, seeds the random numbers, so a failing drawing can be made again from its
// number.
class RandomDrawing : public HatchTest, public ::testing::WithParamInterface<int> {};

// Curves on a coarse grid cross, touch and overlap in every way.
TEST_P(RandomDrawing, CutsASquareIntoRegionsThatAddUp)
{
    std::mt19937 random(GetParam());
    // Eleven values from 0 to 100. Circles may reach outside the square, where picks are skipped
    // below.
    const auto place = [&] { return 10.0 * (random() % 11); };
    Draw({ { 0, 0, 0 }, { 100, 0, 0 }, { 100, 100, 0 }, { 0, 100, 0 }, { 0, 0, 0 } });
    for (int i = 0; i < 4; i++) {
        Draw({ { place(), place(), 0 }, { place(), place(), 0 } });
        CreateArc({ place(), place(), 0 }, 10.0 * (1 + random() % 3));
    }

    // Picks on both sides of every edge find them all.
    std::vector<Planar::Stroke> strokes;
    Planar::AddShownStrokes(sheet, { { -100, -100 }, { 200, 200 } }, strokes);
    const Planar::Graph graph(strokes, 0);
    // A region is found again from each of its edges. The key is rounded to about a thousandth, so
    // that tiny differences between these finds don't make it count twice.
    std::map<std::tuple<long, long, long>, double> regions;  // By area and box
    for (int edge = 0; edge < std::ssize(graph.GetEdges()); edge++)
        for (const double side : { -1e-4, 1e-4 }) {
            const Planar::Stroke stroke = graph.GetStroke(edge);
            const double middle = std::midpoint(stroke.from, stroke.to);
            const Planar::Point along = stroke.Derivative(middle);
            // A step of 1e-4 at right angles to the edge; dividing by the length keeps it the same
            // however fast the curve runs.
            const Planar::Point pick = stroke.At(middle) + Planar::Point { -along.y, along.x } * (side / Length(along));
            if (!Planar::Box { {}, { 100, 100 } }.Holds(pick))
                continue;
            double area = 0;
            Planar::Box box;
            for (const Planar::Loop& loop : Planar::FindRegion(strokes, pick, 0))
                for (const Planar::Step& step : loop) {
                    // The signed areas swept along the steps add up to the area of the region,
                    // with its holes taken off.
                    area += (step.isReversed ? -1 : 1) * step.stroke.GetSweptArea();
                    box = box.With(step.stroke.GetBox());
                }
            ASSERT_TRUE(box.Holds(pick));
            regions[{ std::lround(area * 997), std::lround(box.low.x * 997), std::lround(box.low.y * 997) }] = area;
        }
    double sum = 0;
    for (const auto& region : regions)
        sum += region.second;
    // The square is 100 * 100, so a region that was missed or counted twice shows up here.
    EXPECT_NEAR(sum, 10'000, 1e-4);
}

INSTANTIATE_TEST_SUITE_P(, RandomDrawing, ::testing::Range(0, 6));

TEST_F(PointInRegion, TheNextGoodClickWorksAfterEachRefusal)
{
    DrawPlate();
    const auto addView = [&](OM::Field<bool> VIEW_base::*state) {
        const Tag view = Drawing::AddMemberView(sheet, CreateView(), 1, {});
        OM::TagToTypedPointer<VIEW_base>(view)->*state = true;
        return view;
    };
    const Tag perspective = addView(&VIEW_base::isPerspective), faceted = addView(&VIEW_base::isFaceted);
    // The search region reaches from x = 20 to 110 and from y = -10 to 70, and shows as four
    // entries on the display.
    const auto giveCorners = [&] {
        user.Pick("m_boundary/m_boundaryPoint1", { .point = { 110, -10, 0 } });
        user.Pick("m_boundary/m_boundaryPoint2", { .point = { 20, 70, 0 } });
        EXPECT_EQ(DisplayLog::All().size(), 4u);
    };
    // A click at x = 20 is on the edge of the search region and counts as outside. One at x = 25
    // is within, but its region needs the plate's side at x = 0, which the search leaves out, so
    // nothing closes. The good click at (90, 10) has its whole region, x from 40 to 100, between
    // the corners.
    const std::pair<std::function<void()>, const char*> refusals[] = {
        { [&] { Click(90, 10, perspective); }, "in the perspective view" },
        { [&] { Click(90, 10, faceted); }, "Legacy Lightweight views" },
        { [&] { Click(200, 10); }, ERROR_decode(Annot::noClosedBoundary) },
        { [&] { giveCorners(), Click(20, 10); }, ERROR_decode(Annot::outsideSearchRegion) },
        { [&] { giveCorners(), Click(25, 10); }, ERROR_decode(Annot::noClosedBoundary) },
    };
    for (const auto& [act, text] : refusals) {
        Open();
        act();
        EXPECT_NE(TakeMessage().find(text, 0), UString::npos) << text;
        EXPECT_TRUE(ann_drf_XhatchAskAutoBoundary());
        // The refused click added no boundary, so there is nothing to apply. The same dialog has
        // to take the next click.
        EXPECT_FALSE(user.Apply());
        Click(90, 10);
        EXPECT_EQ(SetNames(), oneBoundary) << text;
        EXPECT_TRUE(DisplayLog::All().empty());
        user.Cancel();
        EXPECT_TRUE(OM::AskObjectsOfPart<SC_curve>(part).empty());
    }
}

TEST_F(PointInRegion, StaysInItsViewAndChangesASetOnlyByRemovingIt)
{
    DrawPlate();
    const Tag member = Drawing::AddMemberView(sheet, CreateView(), 1, { 200, 0, 0 });
    Drawing::BrokenView::Break(member, { { { -10, -10 }, { 200, 100 } } });
    Open();
    // A click on the decoration of the break counts as one in its member view.
    Click(10, 10, Drawing::BrokenView::AddDecoration(member));
    EXPECT_EQ(Boundary().GetView(), member);
    // The sheet is refused while the list holds a boundary from the member view.
    Click(90, 10, sheet);
    EXPECT_EQ(TakeMessage(), ERROR_decode(Annot::boundaryInOtherView));
    EXPECT_EQ(Boundary().GetXhGap().view, member);

    user.Select(boundaries, 0);
    // With a boundary selected the click would have to change it, which is refused.
    Click(90, 10, member);
    EXPECT_NE(TakeMessage().find("cannot be modified", 0), UString::npos);
    user.Delete(boundaries);
    user.Undo();
    EXPECT_EQ(SetNames(), oneBoundary);
    user.Select(boundaries, 0);
    user.Delete(boundaries);
    // With the list empty, the sheet can be chosen. The member view shows the model 200 further
    // right, so these clicks mean (70, 30) and (35, 30): the whole circle and the left half of the
    // other, 100 * pi + 50 * pi.
    Click(270, 30, sheet);
    Click(235, 30, sheet);

    ANN_HATCH& hatch = Finish();
    EXPECT_NEAR(hatch.GetArea(), 150 * pi, 1e-6);
    Open(&hatch);
    EXPECT_EQ(SetNames(), (std::vector<UString> { "Boundary 1", "Boundary 2", "##07New" }));
}

TEST_F(PointInRegion, GoesOnOnTheSheetWhenTheUserWants)
{
    const Tag member = Drawing::AddMemberView(sheet, CreateView(), 2, { 200, 0, 0 });
    // Its middle is where the member view shows model point (10, 10): 200 + 2 * 10 = 220 and 2 *
    // 10 = 20. The circle belongs to the sheet, so a search in the member view doesn't find it.
    ES_VDG_make_dependent_in_view(CreateArc({ 220, 20, 0 }, 10), sheet);
    Open();
    Click(10, 10, member);
    EXPECT_EQ(TakeMessage(), ERROR_decode(Annot::noClosedBoundary));

    // Without a queued answer the click ended in the message above; OK lets the search go on on
    // the sheet.
    MessageLog::Get().Queue(UIFW_RESULT_okay);
    Click(10, 10, member);
    EXPECT_EQ(Annot::HatchUtils::GetHatchView(Finish().GetTag()), sheet);
}

// Each view shows the square at its own place and size, and nothing shows it where the model has it.
TEST_F(PointInRegion, IsBoundOnASheetByWhatTheUserSeesThere)
{
    const std::vector<Tag> square = Draw({ { 0, 0, 0 }, { 20, 0, 0 }, { 20, 20, 0 }, { 0, 20, 0 }, { 0, 0, 0 } });
    const Tag inches = Drawing::AddSheet(part, "Inches", PART_inches, 11, 17);
    // A frame of 20 by 15 in the sheet's inches, the 300 below.
    for (const Tag line : Draw({ { -5, -5, 0 }, { 15, -5, 0 }, { 15, 10, 0 }, { -5, 10, 0 }, { -5, -5, 0 } }))
        ES_VDG_make_dependent_in_view(line, inches);
    const auto areaAt = [&](double x, double y) {
        Open();
        Click(x, y, inches);
        return Finish().GetArea();
    };
    // The 20 by 20 millimetres in square inches, about 0.62. The view at scale 2 shows four times
    // as much.
    const double shown = 400 / (25.4 * 25.4);
    EXPECT_NEAR(areaAt(0.1, 0.1), shown, 1e-6) << "without a view, in the units of the sheet";

    const Tag whole = Drawing::AddMemberView(inches, CreateView(), 2, { 5, 5, 0 });
    // The square now shows through the view alone, at (5, 5), so the frame has its hole there and
    // none at the origin.
    EXPECT_NEAR(areaAt(0.1, 0.1), 300 - 4 * shown, 1e-6);
    EXPECT_NEAR(areaAt(5.1, 5.1), 4 * shown, 1e-6);
    // The view keeps model x up to 10 and so loses the right side at x = 20. What is left encloses
    // nothing, and the click gets the whole frame.
    Drawing::BrokenView::Break(whole, { { { -1, -1 }, { 10, 30 } } });
    EXPECT_NEAR(areaAt(5.1, 5.1), 300, 1e-6) << "the right side lies behind the break";
    EXPECT_FALSE(DSS_IIF_is_displayed_in_a_view(square.front(), inches));
}

TEST_F(PointInRegion, WarnsOfCurvesOfComponents)
{
    const Tag washer = CreatePart("washer");
    CreateArc({ 0, 0, 0 }, 10, 0, 2 * pi, {}, washer);
    // A quarter turn that puts the middle of the circle at (50, 20).
    AddComponent(part, washer, { { 0, -1, 0, 50, 1, 0, 0, 20, 0, 0, 1, 0, 0, 0, 0, 1 } });
    Open();
    Click(52, 20);

    // The message starts with this text. It is a warning, and the hatch is made all the same.
    EXPECT_EQ(TakeMessage().find("Boundary1 contains inter part curves", 0), 0u);
    EXPECT_NEAR(Finish().GetArea(), 100 * pi, 1e-6);
}

TEST_F(PointInRegion, IsFoundWhereABrokenViewShowsIt)
{
    DrawPlate();
    const Tag member = Drawing::AddMemberView(sheet, CreateView(), 1, { 200, 0, 0 });
    Drawing::BrokenView::Break(member, { { { -10, -10 }, { 6, 70 } }, { { 55, -10 }, { 110, 70 } } });
    // The circle is in the second piece, x from 55 to 110, so its place on the sheet has to be
    // asked from the view that shows this piece.
    const Tag slave = Drawing::BrokenView::FindViewShowing(member, { 70, 30, 0 });
    const Math::Point3 hole = MAP_model_point_to_drawing_view(slave, { 70, 30, 0 });
    const Tag note = WriteNote(hole);
    Open();
    // The corners are places on the sheet, 12 to each side of a circle with radius 10, whereas the
    // click below is given in the model's coordinates.
    user.Pick("m_boundary/m_boundaryPoint1", { .point = { hole.x - 12, hole.y - 12, 0 } });
    user.Pick("m_boundary/m_boundaryPoint2", { .point = { hole.x + 12, hole.y + 12, 0 } });
    Click(70, 30, slave);

    const ANN_HATCH& hatch = Finish();
    EXPECT_NEAR(hatch.GetArea(), 100 * pi, 1e-6);
    EXPECT_EQ(hatch.GetIslands().at(0).first, note);
}

// Picked curves

TEST_F(HatchTest, FacesOfBodiesThatASectionViewCutsBoundNothing)
{
    const Tag modelView = CreateView(), pin = CreatePart("pin");
    const Tag ofPin = FacesOf(CreateBox({}, { 5, 5, 4 }, pin)).back();
    const Tag hinge = CreatePart("hinge");
    AddComponent(hinge, pin);
    PART_set_displayed_part(part);
    const auto addPin = [&](double height) {
        AddComponent(part, hinge, { { 1, 0, 0, 50, 0, 1, 0, 0, 0, 0, 1, height, 0, 0, 0, 1 } });
        // The last occurrence is that of the pin just added. It sits two levels down, in a hinge
        // in the part.
        return OCC_ask_occs_of_entity_in_part(ofPin, part).back();
    };
    const auto addPlate = [&](double height) { return FacesOf(CreateBox({}, { 30, 20, height })).back(); };
    // The section runs at z = 5. It cuts the plate from 0 to 10 and the pin from 3 to 7, but not
    // the plate and the pin that end at 4.
    const std::pair<Tag, bool> faces[] = { { addPlate(10), true }, { addPlate(4), false }, { addPin(3), true },
        { addPin(0), false } };
    Display::DynamicSection::Create(modelView, {}, { 0, 0, 5 });
    const Tag view = Drawing::AddMemberView(sheet, modelView, 1, {});
    for (const auto& [face, isCut] : faces) {
        Open();
        user.Choose("m_boundary/m_selectionType", Annot::BoundaryBuilder::boundaryCurves);
        EXPECT_EQ(user.Pick(Curves(), { .object = face, .view = view }), !isCut);
    }
}

// Line by line in turn, so that at their corner the next line is never the following one.
TEST_F(HatchTest, SquaresThatShareACornerArePickedInAnyOrder)
{
    for (const double size : { 5, 10 }) {
        // Both squares have a corner at the origin, where the upper lines run on straight into
        // lower ones. Going straight on there would lead from one square into the other.
        const std::vector<Tag> upper = Draw({ { 10, 10, 0 }, { 0, 10, 0 }, {}, { 10, 0, 0 }, { 10, 10, 0 } });
        const std::vector<Tag> lower =
            Draw({ { -size, 0, 0 }, {}, { 0, -size, 0 }, { -size, -size, 0 }, { -size, 0, 0 } });
        Open();
        user.Choose("m_boundary/m_selectionType", Annot::BoundaryBuilder::boundaryCurves);
        for (std::size_t i = 0; i < upper.size(); i++)
            for (const Tag line : { upper[i], lower[i] })
                user.Pick(Curves(), line);
        // 100 + 25, then 100 + 100. The lines of the first round are still in the part, but
        // weren't picked for the second hatch.
        EXPECT_NEAR(Finish().GetArea(), 100 + size * size, 1e-6);
    }
}

TEST_F(HatchTest, IsRefusedWhenItsBoundaryEnclosesNothing)
{
    const Tag member = Drawing::AddMemberView(sheet, CreateView(), 1, { 200, 0, 0 });
    // Two lines on top of each other, and a face that encloses no area as the view shows it.
    // Within this test the name hides the constant of the header that names the list of
    // boundaries.
    const std::vector<SEL_selected_object_s> boundaries[] {
        { { .object = CreateLine({}, { 10, 0, 0 }) }, { .object = CreateLine({}, { 10, 0, 0 }) } },
        { { .object = FacesOf(CreateBox({}, { 5, 5, 5 })).front(), .view = member } },
    };
    for (const std::vector<SEL_selected_object_s>& boundary : boundaries) {
        Open();
        user.Choose("m_boundary/m_selectionType", Annot::BoundaryBuilder::boundaryCurves);
        for (const SEL_selected_object_s& pick : boundary)
            user.Pick(Curves(), pick);
        EXPECT_FALSE(user.Okay());
        EXPECT_EQ(TakeMessage(), ERROR_decode(Annot::noClosedBoundary));
    }
}

TEST_F(HatchTest, CompletesABoundaryByAMiddleClick)
{
    Open();
    user.Choose("m_boundary/m_selectionType", Annot::BoundaryBuilder::boundaryCurves);
    for (const double x : { 0, 50 }) {
        user.Pick(Curves(), CreateArc({ x, 0, 0 }, 10));
        // Ends the set, so that the second circle opens a boundary of its own.
        user.MiddleClick();
    }
    EXPECT_EQ(SetNames(), (std::vector<UString> { "Boundary 1", "Boundary 2", "##07New" }));
}

TEST_F(HatchTest, OutlivesItsCurvesAndGetsNewOnesInAnEdit)
{
    const Tag first = CreateArc({ 0, 0, 0 }, 10), second = CreateArc({ 50, 0, 0 }, 5);
    Open();
    user.Choose("m_boundary/m_selectionType", Annot::BoundaryBuilder::boundaryCurves);
    user.Pick(Curves(), first);
    ANN_HATCH& hatch = Finish();
    // The hatch keeps the shape of the curve, so an edit after the deletion still gives 100 * pi.
    UPDATE_delete_objects_immediately({ first });
    Open(&hatch);
    EXPECT_EQ(SetNames(), oneBoundary);
    EXPECT_NEAR(Finish().GetArea(), 100 * pi, 1e-6);

    Open(&hatch);
    user.Select(boundaries, 0);
    user.Delete(boundaries);
    user.Pick(Curves(), second);
    EXPECT_NEAR(Finish().GetArea(), 25 * pi, 1e-6);
}

TEST_F(HatchTest, FillsTheRedrawnCurveAloneOnceThatIsPicked)
{
    const Tag old = CreateArc({ 0, 0, 0 }, 10);
    Open();
    user.Choose("m_boundary/m_selectionType", Annot::BoundaryBuilder::boundaryCurves);
    user.Pick(Curves(), old);
    ANN_HATCH& hatch = Finish();
    UPDATE_delete_objects_immediately({ old });
    const Tag redrawn = CreateArc({ 0, 0, 0 }, 20);

    Open(&hatch);
    user.Select(boundaries, 0);
    user.Pick(Curves(), redrawn);
    // Had the lost circle stayed as a hole, this would be (400 - 100) * pi.
    EXPECT_NEAR(Finish().GetArea(), 400 * pi, 1e-6);
}

// Of a rectangle that was deleted in part, and redrawn.
TEST_F(HatchTest, KeepsALostCurveUntilANewOneTakesItsPlace)
{
    const std::vector<Math::Point3> corners { {}, { 100, 0, 0 }, { 100, 50, 0 }, { 0, 50, 0 }, {} };
    // The lower half of a circle from (0, 0) to (100, 0). In place of the bottom line it adds 50 *
    // 50 * pi / 2 = 1250 * pi.
    const auto arch = [] { return CreateArc({ 50, 0, 0 }, 50, pi, 2 * pi); };
    // Lines are lost in the order bottom, right, top, left. A circle within the lost rectangle
    // becomes a hole in it, and the arch takes the place of the bottom line whether one line is
    // lost or all four. The diagonal closes a triangle with the top and left lines, 100 * 50 / 2.
    // An outline around the lost one, or a circle away from it, replaces it altogether.
    const struct {
        std::size_t lost;
        std::function<std::vector<Tag>()> draw;
        double area;
    } rows[] {
        { 4,
            [] {
                return std::vector { CreateArc({ 50, 25, 0 }, 10) };
            },
            5000 - 100 * pi },
        { 4, [&] { return std::vector { arch() }; }, 5000 + 1250 * pi },
        { 1, [&] { return std::vector { arch() }; }, 5000 + 1250 * pi },
        { 2,
            [] {
                return Draw({ {}, { 100, 50, 0 } });
            },
            2500 },
        { 1,
            [] {
                return Draw({ {}, { 50, 0, 0 }, { 100, 0, 0 } });
            },
            5000 },
        { 4,
            [] {
                return Draw({ { -1, -1, 0 }, { 101, -1, 0 }, { 101, 51, 0 }, { -1, 51, 0 }, { -1, -1, 0 } });
            },
            102 * 52 },
        { 4,
            [] {
                return std::vector { CreateArc({ 200, 0, 0 }, 10) };
            },
            100 * pi },
    };
    for (const auto& [lost, draw, area] : rows) {
        SCOPED_TRACE(area);
        std::vector<Tag> rectangle = Draw(corners);
        Open();
        user.Choose("m_boundary/m_selectionType", Annot::BoundaryBuilder::boundaryCurves);
        for (const Tag line : rectangle)
            user.Pick(Curves(), line);
        ANN_HATCH& hatch = Finish();
        // Leaves the lines to delete in the list; the others stay in the drawing and in the
        // boundary.
        rectangle.resize(lost);
        UPDATE_delete_objects_immediately(rectangle);

        Open(&hatch);
        user.Select(boundaries, 0);
        for (const Tag curve : draw())
            user.Pick(Curves(), curve);
        user.Okay();
        EXPECT_NEAR(hatch.GetArea(), area, 1e-6);
    }
}

// Two circles, of which the first has two holes.
TEST_F(HatchTest, ForgetsADeletedHoleAndADeletedOutlineWithTheNextOne)
{
    enum { rim, bore, pin, other };
    // Areas are in multiples of pi: rim 900, bore 25, pin 4, other 64. A lost hole gives way to
    // the next curve, wherever that is. With all four lost, a circle within the rim is one more
    // hole, while one outside replaces them all. In the last row pin survives and holds the lost
    // rim and bore in place, so just other goes: 900 - 25 - 4 + 100.
    const struct {
        std::vector<int> lost;
        double x, radius, squares;
    } rows[] {
        { { bore }, 10, 5, 900 - 4 - 25 + 64 },
        { { bore }, 100, 10, 900 - 4 + 64 + 100 },
        { { rim, bore, pin, other }, 10, 5, 900 - 25 - 4 - 25 + 64 },
        { { rim, bore, pin, other }, 100, 10, 100 },
        { { rim, bore, other }, 100, 10, 900 - 25 - 4 + 100 },
    };
    for (const auto& [lost, x, radius, squares] : rows) {
        SCOPED_TRACE(squares);
        const std::vector<Tag> circles { CreateArc({ 0, 0, 0 }, 30), CreateArc({ -10, 0, 0 }, 5),
            CreateArc({ 0, 15, 0 }, 2), CreateArc({ 200, 0, 0 }, 8) };
        Open();
        user.Choose("m_boundary/m_selectionType", Annot::BoundaryBuilder::boundaryCurves);
        for (const Tag circle : circles)
            user.Pick(Curves(), circle);
        ANN_HATCH& hatch = Finish();
        for (const int circle : lost)
            UPDATE_delete_objects_immediately({ circles[circle] });

        Open(&hatch);
        user.Select(boundaries, 0);
        user.Pick(Curves(), CreateArc({ x, 0, 0 }, radius));
        user.Okay();
        EXPECT_NEAR(hatch.GetArea(), squares * pi, 1e-6);
    }
}

TEST_F(HatchTest, TakesAFurtherRegionAfterItsCurvesWereRemoved)
{
    DrawPlate();
    const Tag circle = CreateArc({ 200, 30, 0 }, 8);
    const std::vector<UString> regionAndCurves { "Boundary 1", "Boundary 2" };
    for (const bool undoes : { false, true }) {
        Open();
        Click(10, 10);
        user.Choose("m_boundary/m_selectionType", Annot::BoundaryBuilder::boundaryCurves);
        user.Pick(Curves(), circle);
        user.Delete(boundaries);
        EXPECT_EQ(SetNames(), oneBoundary);
        if (undoes) {
            user.Undo();
            EXPECT_EQ(SetNames(), regionAndCurves);
            // After the undo the list has no row for a new boundary. It is there again, as the
            // third, once the first row is selected.
            user.Select(boundaries, 0);
            user.Select(boundaries, 2);
        }
        Click(90, 10);
        // The row for a new boundary counts too: with two regions that makes 3, and with the
        // restored circle 4.
        EXPECT_EQ(std::ssize(SetNames()), undoes ? 4 : 3);
        user.Cancel();
    }
}

TEST_F(HatchTest, ANewToleranceReachesTheCurvesThatItHas)
{
    // Starts at x = 0.2 and ends at 0, a gap that the tolerance of 0.25 bridges.
    const std::vector<Tag> square = Draw({ { 0.2, 0, 0 }, { 10, 0, 0 }, { 10, 10, 0 }, { 0, 10, 0 }, { 0, 0, 0 } });
    Open();
    user.Choose("m_boundary/m_selectionType", Annot::BoundaryBuilder::boundaryCurves);
    user.Enter("m_boundary/m_distanceTolerance", "0.25");
    for (const Tag line : square)
        user.Pick(Curves(), line);
    ANN_HATCH& hatch = Finish();

    Open(&hatch);
    user.Enter("m_boundary/m_distanceTolerance", "0.4");
    // No curve is picked in this edit, so the tolerance alone has to reach the stored boundary.
    Finish();
    EXPECT_EQ(hatch.GetBoundaries().at(0).tolerance, 0.4);
}

TEST_F(HatchTest, TakesACurveWhereItHasMovedWhenItIsPickedAgain)
{
    const Tag circle = CreateArc({ 0, 0, 0 }, 10);
    Open();
    user.Choose("m_boundary/m_selectionType", Annot::BoundaryBuilder::boundaryCurves);
    user.Pick(Curves(), circle);
    ANN_HATCH& hatch = Finish();
    Move(circle, { 30, 0, 0 });
    UPDATE_do_update_no_message();

    Open(&hatch);
    user.Select(boundaries, 0);
    // Taken out and picked again, the circle has to enter the boundary with its present centre at
    // x = 30.
    user.Deselect(Curves(), circle);
    user.Pick(Curves(), circle);
    EXPECT_EQ(Finish().GetBoundaries().at(0).loops.at(0).pieces.at(0).shape.centre.x, 30);
}

// Gaps

class Gaps : public HatchTest {
protected:
    // A rectangle of 100 by 60 that stays open between x = 50 and 50.2 on its upper side.
    Gaps() { Draw({ { 50, 60, 0 }, { 0, 60, 0 }, { 0, 0, 0 }, { 100, 0, 0 }, { 100, 60, 0 }, { 50.2, 60, 0 } }); }

    // The press fills the list, so the tests call this again after they change a value.
    std::vector<UString> Identify()
    {
        user.Press("m_boundary/m_identifyGap");
        return List().ask_items();
    }
    // Whole thousandths compare exactly, and a multiset keeps equal gaps while their order doesn't
    // matter.
    std::multiset<long> Micrometres() const
    {
        std::multiset<long> sizes;
        for (const GapInfo& gap : Boundary().GetXhGap().gaps)
            sizes.insert(std::lround(gap.value * 1000));
        return sizes;
    }
    UICOMP_list_box& List() const { return user.Control<UICOMP_list_box>("m_boundary/m_gapsListBox"); }
};

TEST_F(Gaps, ShowWhereAFailedClickLeaks)
{
    Open();
    Click(10, 10);
    EXPECT_EQ(TakeMessage(), ERROR_decode(Annot::noClosedBoundary));
    EXPECT_EQ(Identify(), std::vector<UString> { " Gap 1         Value= 0.200000" });
    // Each end of the gap is 0.1 from its middle, so the marker may stand anywhere along it.
    EXPECT_LT(Distance(Boundary().GetNthTerminatorGwif(0)->ask_location(), { 50.1, 60, 0 }), 0.11);

    user.Enter("m_boundary/m_gapValue", "0.1");
    EXPECT_TRUE(Identify().empty());
    EXPECT_EQ(TakeMessage(), "There are no gaps smaller than 0.100000.");
    // Takes back the empty search, and the marker of the one before returns.
    user.Undo();
    EXPECT_EQ(Boundary().GetNumTerminatorGwif(), 1);

    user.Enter("m_boundary/m_distanceTolerance", "0.25");
    Click(10, 10);
    EXPECT_TRUE(List().ask_items().empty() && DisplayLog::Markers().empty());
    // Raising the tolerance is allowed, as it still bridges the gap of 0.2; 0.1 would no longer
    // reach across.
    user.Enter("m_boundary/m_distanceTolerance", "0.3");
    EXPECT_FALSE(user.Enter("m_boundary/m_distanceTolerance", "0.1")) << "The gap would open again";
    EXPECT_EQ(TakeMessage().find("Distance tolerance value is less than the existing", 0), 0u);
    EXPECT_NEAR(Finish().GetArea(), 6000, 1e-6);
}

TEST_F(Gaps, AreLookedForInTheRegionOfTheLastClick)
{
    Draw({ { 200, 0, 0 }, { 250, 0, 0 }, { 250, 50, 0 }, { 200, 50, 0 }, { 200, 0, 0 } });
    const auto canIdentify = [this] { return user.Control("m_boundary/m_identifyGap").CanTakeInput(); };
    Open();
    EXPECT_FALSE(canIdentify());
    // Closes the first rectangle, so that both clicks find a region.
    user.Enter("m_boundary/m_distanceTolerance", "0.25");
    Click(10, 10);
    Click(210, 10);
    EXPECT_TRUE(canIdentify());
    for (const int set : { 0, 1 }) {
        user.Select(boundaries, set);
        EXPECT_EQ(canIdentify(), set == 1);
        EXPECT_FALSE(user.Control("m_boundary/m_ignoreHolesIslands").CanTakeInput()) << "it counts for the next click";
    }
}

TEST_F(Gaps, OfAMemberViewAreShownWhereTheSheetHasThem)
{
    // A stray piece within the gap, which leaves 0.05 on its left and 0.08 on its right.
    Draw({ { 50.05, 60, 0 }, { 50.12, 60, 0 } });
    Math::Matrix3 turned;
    MTX3_rot_about_axis({ 0, 0, 1 }, 0.6, turned);
    const Tag member = Drawing::AddMemberView(sheet, CreateView("Turned", turned), 2, { 200, 50, 0 });
    Open();
    Click(10, 10, member);
    Identify();

    // Sizes are in the model's units, although the view shows them twice as large.
    EXPECT_EQ(Micrometres(), (std::multiset<long> { 50, 80 }));
    const Math::Point3 onSheet = MAP_model_point_to_drawing_view(member, { 50.1, 60, 0 });
    // Both gaps lie within 0.1 of x = 50.1, which at scale 2 is 0.2 on the sheet.
    EXPECT_LT(Distance(Boundary().GetNthTerminatorGwif(0)->ask_location(), onSheet), 0.21);
}

TEST_F(Gaps, OfAPartInMillimetresAreTakenAndShownInTheInchesOfTheSheet)
{
    const Tag inches = Drawing::AddSheet(part, "Inches", PART_inches, 22, 34);
    const Tag member = Drawing::AddMemberView(inches, CreateView(), 1, { 5, 5, 0 });
    Open();
    Click(10, 10, member);
    // 0.2 / 25.4 = 0.007874, so the limit of 0.007 inches below finds nothing.
    EXPECT_EQ(Identify(), std::vector<UString> { " Gap 1         Value= 0.007874" });
    user.Enter("m_boundary/m_gapValue", "0.007");
    EXPECT_TRUE(Identify().empty());
}

TEST_F(Gaps, OnASheetInInchesAreMeasuredByATolerancesInInches)
{
    Drawing::AddSheet(part, "Inches", PART_inches, 22, 34);
    Open();
    EXPECT_EQ(user.Control<UICOMP_value>("m_boundary/m_distanceTolerance").ask_value(), 0.0004);
    // About 10 millimetres, so this is the same place in the open rectangle as in the other tests.
    Click(0.4, 0.4);
    EXPECT_EQ(Identify(), std::vector<UString> { " Gap 1         Value= 0.007874" });
}

TEST_F(Gaps, OfABrokenViewAreShownOnTheirSideOfTheBreak)
{
    const Tag member = Drawing::AddMemberView(sheet, CreateView(), 1, { 200, 0, 0 });
    // The view leaves out x from 16 to 40, and the right piece moves 20 nearer, so 50.1 shows at
    // 200 + 50.1 - 20 = 230.1. The click is in the left piece, but the marker has to follow the
    // gap into the right one.
    Drawing::BrokenView::Break(member, { { { -10, -10 }, { 16, 70 } }, { { 40, -10 }, { 110, 70 } } });
    Open();
    Click(10, 10, Drawing::BrokenView::FindViewShowing(member, { 10, 10, 0 }));
    ASSERT_EQ(Identify().size(), 1u);
    EXPECT_LT(Distance(Boundary().GetNthTerminatorGwif(0)->ask_location(), { 230.1, 60, 0 }), 0.11);
}

TEST_F(Gaps, AreMeasuredOnceMoreByTheOldAlgorithmForDevelopers)
{
    Draw({ { 50, 60, 0 }, { 45, 70, 0 } });  // It needs a third curve near the gap
    Open();
    Click(10, 10);
    Identify();
    EXPECT_EQ(Micrometres(), (std::multiset<long> { 200 }));

    for (const char* flag : { "", "HATCH_DEBUG_OLD_GAP_ALGO" })
        System::Settings::Set(System::SettingKind::DebugFlag, flag, true);
    // The second measurement is added to the usual one, so the gap appears twice.
    Identify();
    EXPECT_EQ(Micrometres(), (std::multiset<long> { 200, 200 }));
}

TEST_F(Gaps, AreNotOfferedWhileAViewIsExpanded)
{
    const Tag member = Drawing::AddMemberView(sheet, CreateView(), 2, { 200, 50, 0 });
    Open();
    Click(10, 10, member);
    ASSERT_EQ(Identify().size(), 1u);

    // Expanding the view hides both groups and removes the marker; NULL_TAG ends the expansion and
    // brings the groups back.
    for (const Tag expanded : { member, NULL_TAG }) {
        Drafting::ContextUtils::SetViewExpandState(part, expanded);
        EXPECT_EQ(user.IsShown("m_boundary/m_gapsGroup"), !expanded);
        EXPECT_EQ(user.IsShown("m_boundary/m_selRegionGroup"), !expanded);
        if (expanded) {
            EXPECT_EQ(Boundary().GetNumTerminatorGwif(), 0);
        }
    }
}

TEST_F(Gaps, LieBesideAStrayPieceAndAtEndsThatStopShort)
{
    Draw({ { 50.05, 60, 0 }, { 50.12, 60, 0 } });
    // Stops 0.15 above the bottom line, which makes the third gap. At the top it crosses the upper
    // line and closes there.
    Draw({ { 20, 0.15, 0 }, { 20, 70, 0 } });
    Open();
    Click(30, 10);
    ASSERT_EQ(Identify().size(), 3u);
    EXPECT_EQ(Micrometres(), (std::multiset<long> { 50, 80, 150 }));

    // Two of the three rows, so one marker has to go.
    List().user_select({ 0, 2 });
    EXPECT_EQ(DisplayLog::Markers().size(), 2u);
    UIFW_gwif_dialog* second = Boundary().GetNthTerminatorGwif(1);
    // This button centres the sheet on the place of the box.
    user.PressInBox(second, 1);
    EXPECT_LT(Distance(OM::TagToTypedPointer<VIEW_base>(sheet)->zoomCentre, second->ask_location()), 1e-9);
    user.Cancel();
    EXPECT_TRUE(DisplayLog::All().empty());
}

TEST_F(Gaps, LieOnBothSidesOfALineThatCrossesThem)
{
    // Crosses the gap at x = 50.08 with its middle, not with an end, and parts it into 0.08 and
    // 0.12.
    Draw({ { 50.08, 59.95, 0 }, { 50.08, 60.05, 0 } });
    Open();
    Click(10, 10);
    Identify();
    EXPECT_EQ(Micrometres(), (std::multiset<long> { 80, 120 }));
}

}

}
