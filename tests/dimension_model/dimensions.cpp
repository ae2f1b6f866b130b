/*
 * Exercises dimension builders from end to end: a test opens a builder, gives it picks and a
 * method, commits it and checks the text, value or lines of the result. Helpers turn tags and
 * coordinates into picks, and the fixture gives each test its own part and view. Some tests then
 * reshape or delete the geometry, or reopen the dimension in a builder, and check that it follows,
 * is retained or converts. Expected texts are worked out from the coordinates, so picks and
 * strings have to change together.
 */
#include "host/interfaces/dimensions.h"

#include <gtest/gtest.h>

#include "host/annotation/core/origin_builder.h"
#include "host/annotation/core/plane_builder.h"
#include "host/annotation/dimension/dimension_inference.h"
#include "host/annotation/dimension/dimension_rules.h"
#include "host/annotation/dimension/sketches.h"
#include "host/annotation/leader/foreshortening_symbols.h"
#include "host/display/views.h"
#include "host/drawing/sheets.h"
#include "host/geometry/features.h"
#include "host/object_model/undo_log.h"
#include "host/part/model_update.h"
#include "host/part/occurrences.h"
#include "host/part/part_context.h"
#include "host/part/parts.h"
#include "host/selection/snapping.h"
#include "tests/support/dimensions.h"
#include "tests/support/near.h"

namespace Quor::Annot {

namespace {

using namespace Headless;
using Collection = JA::DimensionCollection;
using Math::Point3;
using Picks = std::vector<SELECT_OBJECT_pick_s>;

constexpr double pi = std::numbers::pi;
// Pointers to member functions let a table row name its builder as plain data. One auto
// declaration must deduce one type for its declarators, so a function with another signature needs
// a declaration of its own.
constexpr auto linear = &Collection::CreateLinearDimensionBuilder, radial = &Collection::CreateRadialDimensionBuilder,
               angular = &Collection::CreateAngularDimensionBuilder, rapid = &Collection::CreateRapidDimensionBuilder,
               chamfer = &Collection::CreateChamferDimensionBuilder,
               arcLength = &Collection::CreateArcLengthDimensionBuilder,
               thickness = &Collection::CreateThicknessDimensionBuilder;

// Callers that leave out the point get the origin, which matters where the point chooses between
// solutions, as with a tangent.
SELECT_OBJECT_pick_s On(Tag object, const Point3& point = {}, int snap = 0)
{
    return { .snapType = snap, .object = object, .point = point };
}
// The coordinates live in a new point object; the pick's own point stays at the origin.
SELECT_OBJECT_pick_s PointAt(double x, double y) { return On(CreatePoint({ x, y, 0 })); }
// The pick lies on the line's end, so two lines that start at a common vertex are both picked away
// from it.
SELECT_OBJECT_pick_s LineFrom(const Point3& start, const Point3& end) { return On(CreateLine(start, end), end); }

// A refused commit gives null, which reads as "none", so tables can list refusals beside values.
std::string TextOf(const MeasurementDimension* dimension)
{
    return dimension ? dimension->GetValueText().utf8_str() : "none";
}

class Dimensions : public ::testing::Test {
protected:
    void SetUp() override
    {
        part = CreatePart("plate");
        top = CreateView();
    }

    // Builders without a measurement block keep no method. The default origin is for tests that do
    // not care where the text goes; its y is the 80 that Read then reports.
    static MeasurementDimension* Make(
        DimensionCreator kind, const Picks& picks, int method = MethodInferred, const Point3& origin = { 5, 80, 0 })
    {
        DimensionGlueBuilder* builder = OpenDimension(kind);
        if (builder->GetMeasurement())
            builder->GetMeasurement()->SetMethod(method);
        return CommitDimension(builder, picks, origin);
    }

    // Builds three dimensions over x = 0, 20, 50 and 90. A chain measures from the previous point
    // and gives 20, 30, 40; otherwise the first point is the base, which gives 20, 50, 90. Later
    // members are committed with an origin of zero, so the height they end at is the set's doing.
    static std::vector<MeasurementDimension*> MakeSet(DimensionSetMethod method)
    {
        const Picks points { PointAt(0, 0), PointAt(20, 0), PointAt(50, 0), PointAt(90, 0) };
        std::vector members { Make(linear, { points[0], points[1] }, MethodHorizontal, { 10, 20, 0 }) };
        for (std::size_t i = 2; i < points.size(); i++) {
            DimensionGlueBuilder* builder = OpenDimension(linear);
            builder->GetDimensionSet()->SetMethod(method);
            // On the first pass this names a lone dimension, so the set has to come into being
            // here; later passes name a member that already belongs to one.
            builder->GetDimensionSet()->GetDimensionOrSet()->SetPickedObject(members.back()->GetTag());
            members.push_back(CommitDimension(builder, { points[method == chainSet ? i - 1 : 0], points[i] }, {}));
        }
        return members;
    }

    // Each as "value at height".
    static std::string Read(const std::vector<MeasurementDimension*>& members)
    {
        std::string text;
        for (const MeasurementDimension* member : members)
            text += STR_format("%g at %g; ", member->GetValue(), member->GetOrigin().y);
        return text;
    }

    Tag part, top;
};

// Rows pair picks with the text they must produce, or "none" where the builder must refuse. The
// slant runs 30 across and 40 up, so it reads 50, 30 or 40 by method. Two points at the same
// height have no vertical distance and are refused. The circle centred at y = 30 with radius 10
// has tangents at 40 and 20, and the pick's point decides between them.
TEST_F(Dimensions, MeasureWhatTheirReferencesGiveAndFiltersAgree)
{
    const auto slant = LineFrom({ 0, 0, 0 }, { 30, 40, 0 }), flat = LineFrom({ 0, 0, 0 }, { 50, 0, 0 });
    const Tag circle = CreateArc({ 0, 30, 0 }, 10);
    const auto quarter = On(CreateArc({}, 20, 0, pi / 2)), shaft = On(FacesOf(CreateCylinder({}, { 40, 0, 0 }, 6))[0]);
    const auto spline = On(CreateSpline({ { 0, 0, 0 }, { 30, 40, 0 }, { 30, 100, 0 } }));
    // Some results need working out. The ellipse is picked at the end of its long axis, where the
    // radius of curvature is 10 * 10 / 20 = 5. A full circle reads as a diameter but a quarter as
    // a radius. The spline counts its straight spans, 50 + 60 = 110. The chamfer falls 5 over 5,
    // hence 45 degrees.
    const struct {
        DimensionCreator kind;
        int method;
        Picks picks;
        const char* text;
    } rows[] {
        { rapid, MethodInferred, { slant }, "50" },
        { linear, MethodHorizontal, { slant }, "30" },
        { linear, MethodVertical, { slant }, "40" },
        { linear, MethodVertical, { PointAt(0, 5), PointAt(9, 5) }, "none" },
        { rapid, MethodInferred, { flat, PointAt(70, 12) }, "12" },
        { rapid, MethodInferred, { flat, LineFrom({ 60, 8, 0 }, { 90, 8, 0 }) }, "8" },
        { linear, MethodPerpendicular, { flat, On(circle, { 0, 40, 0 }, JA_snap_tangent) }, "40" },
        { linear, MethodPerpendicular, { flat, On(circle, { 0, 20, 0 }, JA_snap_tangent) }, "20" },
        { rapid, MethodInferred, { flat, LineFrom({ 0, 0, 0 }, { 10, 10 * std::sqrt(3.0), 0 }) }, "60<$s>" },
        { angular, MethodInferred, { flat, LineFrom({ 0, 9, 0 }, { 50, 9, 0 }) }, "none" },
        { rapid, MethodInferred, { On(circle) }, "<O>20" },
        { rapid, MethodInferred, { quarter }, "R20" },
        { radial, MethodRadius, { On(circle) }, "R10" },
        { radial, MethodRadius, { On(CreateEllipse({}, 20, 10), { 20, 0, 0 }) }, "R5" },
        { radial, MethodDiameter, { slant }, "none" },
        { rapid, MethodInferred, { shaft }, "<O>12" },
        { radial, MethodDiameter, { shaft }, "none" },
        { rapid, MethodInferred, { On(FacesOf(CreateSphere({}, 7))[0]) }, "<O>14" },
        { rapid, MethodInferred, { On(FacesOf(CreateTorus({}, { 0, 1, 0 }, 30, 4))[0]) }, "<O>8" },
        { radial, MethodCallout, { On(CreateHole({}, { 0, 0, -20 }, 8.5, "M10", 15)) }, "<O>8.5 <#D>20, M10 <#D>15" },
        { radial, MethodCallout, { On(circle) }, "none" },
        { arcLength, MethodInferred, { quarter }, "31.416" },
        { arcLength, MethodInferred, { spline }, "110" },
        { arcLength, MethodInferred, { slant }, "none" },
        { chamfer, MethodInferred, { LineFrom({ 45, 30, 0 }, { 50, 25, 0 }), flat }, "5 X 45<$s>" },
        { chamfer, MethodInferred, { LineFrom({ 50, 0, 0 }, { 50, 25, 0 }), flat }, "none" },
        { thickness, MethodInferred, { On(circle, { 7, 37, 0 }), On(CreateArc({ 0, 30, 0 }, 16)) }, "6" },
    };
    for (const auto& [kind, method, picks, text] : rows) {
        DimensionGlueBuilder* builder = OpenDimension(kind);
        if (builder->GetMeasurement())
            builder->GetMeasurement()->SetMethod(method);
        bool isLetThrough = true;
        // Picks go in one at a time and the filter is asked after each, so the second is judged
        // with the first in place.
        for (int i = 0; i < std::ssize(picks); i++) {
            builder->GetNthAssociativityObject(i)->SetPick(picks[i]);
            isLetThrough &= builder->IsCandidateValid(i, builder->GetAssociativity(i), false);
        }
        const MeasurementDimension* dimension = CommitDimension(builder, picks, { 5, 80, 0 });
        EXPECT_EQ(TextOf(dimension), text);
        // Filter and commit must agree: picks that are let through have to yield a dimension, and
        // a refused commit must have had a pick filtered out.
        EXPECT_EQ(isLetThrough, dimension != nullptr) << text;
    }
}

// The quarter arc of radius 20 is 31.416 long in the model. The view has a factor of 2 and its
// sheet is in inches, so a length taken from the sheet would differ; the text must be the same
// with and without an annotation view.
TEST_F(Dimensions, MeasureInModelUnitsWhateverShowsTheGeometry)
{
    const Tag arc = CreateArc({}, 20, 0, pi / 2), sheet = Drawing::AddSheet(part, "Sheet", PART_inches, 10, 20);
    const Tag view = Drawing::AddMemberView(sheet, top, 2, { 5, 5, 0 });
    UI_VIEW_change_to_work_view(sheet);
    for (const Tag annotationView : { NULL_TAG, view }) {
        DimensionGlueBuilder* builder = OpenDimension(arcLength);
        builder->GetOrigin()->SetAnnotationView(annotationView);
        EXPECT_EQ(TextOf(CommitDimension(builder, { { .object = arc, .view = view } }, { 30, 30, 0 })), "31.416");
    }

    const Tag assembly = CreatePart("assembly");
    // The matrix moves the component 100 along x, which carries the arc's centre to x = 100; from
    // the point at 30 that leaves 70. Without the occurrence's transform it would be 30.
    const Tag shifted = AddComponent(assembly, part, { { 1, 0, 0, 100, 0, 1, 0, 0, 0, 0, 1, 0, 0, 0, 0, 1 } });
    const auto* toComponent = Make(&Collection::CreatePmiLinearDimensionBuilder,
        { PointAt(30, 0), On(OCC_ask_occ_of_proto_in_part_occ(arc, shifted)) });
    EXPECT_EQ(TextOf(toComponent), "70");
}

TEST_F(Dimensions, KeepEachKindOfPointWhenTheirCurvesChange)
{
    const Tag line = CreateLine({ 0, 0, 0 }, { 30, 40, 0 }), circle = CreateArc({ 100, 0, 0 }, 10);
    const Tag cutter = CreateLine({ 0, 20, 0 }, { 90, 20, 0 });
    const auto start = On(line, {}, INFER_PT_start);
    // An intersection depends on two curves, hence object2. The cutter at y = 20 meets the line
    // from (0, 0) to (30, 40) at x = 15.
    const SELECT_OBJECT_pick_s crossing {
        .snapType = INFER_PT_intersection, .object = line, .point = { 15, 20, 0 }, .object2 = cutter
    };
    std::vector<MeasurementDimension*> dimensions;
    for (const auto& to : { On(line, { 30, 40, 0 }, INFER_PT_end), On(circle, { 100, 0, 0 }, JA_snap_centre),
             On(circle, { 90, 0, 0 }, JA_snap_tangent), crossing })
        dimensions.push_back(Make(linear, { start, to }, MethodHorizontal));
    EXPECT_EQ(Read(dimensions), "30 at 80; 100 at 80; 90 at 80; 15 at 80; ");

    // With its end at (60, 30) the line meets the unchanged cutter at x = 40. The circle's centre
    // goes to 120 and the tangent on its near side to 120 - 25 = 95.
    Reshape(line, [](Shape& shape) { shape.end = { 60, 30, 0 }; });
    // Both radii change together so that the shape stays a circle.
    Reshape(circle, [](Shape& shape) { shape.centre.x = 120, shape.radius = shape.secondRadius = 25; });
    EXPECT_EQ(Read(dimensions), "60 at 80; 120 at 80; 95 at 80; 40 at 80; ");
    EXPECT_EQ(dimensions[0]->GetTexts(), std::vector<TEXT_lines_s> { { "60" } });
}

TEST_F(Dimensions, AreRetainedWithTheirLastValueUntilANewPickMendsThem)
{
    const Tag arc = CreateArc({}, 20, 0, pi / 2);
    MeasurementDimension* dimension = Make(arcLength, { On(arc) });
    // Losing the arc does not delete the dimension: the update marks its first reference as
    // retained, the last text stays, and a commit without a new pick returns inputIsMissing.
    UPDATE_delete_objects_immediately({ arc });
    UPDATE_do_update_no_message();
    EXPECT_TRUE(dimension->IsItemRetained(BaseDimension::retainedFirstReference));
    EXPECT_EQ(TextOf(dimension), "31.416");
    EXPECT_EQ(OpenDimension(arcLength, dimension->GetTag())->Commit(), inputIsMissing);

    // Marking reference 0 as edited clears its retained entry before a new pick is made. The new
    // arc has twice the radius, so the length becomes 40 * pi / 2 = 62.832.
    dimension->SetReferenceEdited(0);
    EXPECT_TRUE(dimension->GetRetainedItems().empty());
    CommitDimension(OpenDimension(arcLength, dimension->GetTag()), { On(CreateArc({}, 40, 0, pi / 2)) }, {});
    EXPECT_FALSE(dimension->IsRetained());
    EXPECT_EQ(TextOf(dimension), "62.832");
}

// Where the cursor lies decides the class: beside the slant its true length, far above it the
// horizontal 30, far to the right the vertical 40. The flat line has no vertical extent, so from
// the right it still reads 50. Outside the 53.13 degree sector the angle becomes the rest of the
// turn, 360 - 53.13 = 306.87.
TEST_F(Dimensions, TakeTheClassThatTheCursorAsksForAndKeepItAtTheCommit)
{
    const auto slant = LineFrom({ 0, 0, 0 }, { 30, 40, 0 }), flat = LineFrom({ 0, 0, 0 }, { 50, 0, 0 });
    const struct {
        Picks picks;
        Point3 cursor;
        const char* text;
    } rows[] {
        { { slant }, { 7, 26, 0 }, "50" },
        { { slant }, { 15, 200, 0 }, "30" },
        { { slant }, { 200, 20, 0 }, "40" },
        { { flat }, { 200, 20, 0 }, "50" },
        { { flat, slant }, { 30, 10, 0 }, "53.13<$s>" },
        { { flat, slant }, { -30, 10, 0 }, "306.87<$s>" },
    };
    for (const auto& [picks, cursor, text] : rows) {
        DimensionGlueBuilder* builder = OpenDimension(rapid);
        for (int i = 0; i < std::ssize(picks); i++)
            builder->GetNthAssociativityObject(i)->SetPick(picks[i]);
        const Tag preview = builder->CreateObject(builder->GetGlueBuilderData());
        // The builder must know the preview before the commit, so that it carries on with the
        // converted class instead of inferring one again.
        builder->SetPreviewObjectTag(preview);
        if (ClassType wanted; InferredDimensionService::UpdateDimensionFromOrigin(
                preview, { builder->GetClassTypeCandidates(), cursor }, wanted)) {
            EXPECT_TRUE(ClassTypeConversion::ConvertDimensionType(preview, wanted));
        }
        // No picks are passed, because those set above still stand.
        EXPECT_EQ(TextOf(CommitDimension(builder, {}, cursor)), text);
    }
}

TEST_F(Dimensions, CompleteALineByItsEndsOnlyWhileItIsAlone)
{
    const std::vector classes { horizontalClass, verticalClass, parallelClass, minorAngleClass };
    const ANNOT_associativity_s line { .assoc_object_1 = CreateLine({ 0, 0, 0 }, { 30, 40, 0 }) };
    const ANNOT_associativity_s other { .assoc_object_1 = CreateLine({ 0, 0, 0 }, { 50, 0, 0 }) };
    ANNOT_associativity_s first = line, second;
    // Both associativities are captured by reference and changed in place, so a call starts from
    // the outcome of the one before.
    const auto infer = [&] {
        return InferredDimensionService::InferAssociativitiesFromSelections(
            first, second, classes, draftingDimension, nullptr, {});
    };
    ASSERT_TRUE(infer());
    ExpectNear(second.point, { 30, 40, 0 });
    EXPECT_FALSE(infer());

    // The end that was inferred from the old line does not count as a pick, so it gives way to the
    // new line's end.
    first = other;
    ASSERT_TRUE(infer());
    ExpectNear(second.point, { 50, 0, 0 });

    // A real second object ends the completion, and first refers to the line as a whole.
    second = line;
    ASSERT_TRUE(infer());
    EXPECT_EQ(first.pointType, assocObject);
}

TEST_F(Dimensions, OpenInEachBuilderOfTheirClassWithTextsThatWereWrittenPastIt)
{
    MeasurementDimension* dimension = CreateDimension({ LineFrom({ 0, 0, 0 }, { 30, 40, 0 }) }, { 7, 26, 0 });
    // A builder of another class gives null instead of taking the dimension over.
    EXPECT_FALSE(OpenDimension(radial, dimension->GetTag()));
    dimension->SetAppendedText({ { { { { "2X " }, {} } } } });
    DimensionGlueBuilder* builder = OpenDimension(linear, dimension->GetTag());
    ASSERT_TRUE(builder);
    EXPECT_EQ(builder->GetMeasurement()->GetMethod(), MethodParallel);
    EXPECT_FALSE(builder->GetMeasurement()->IsAvailable(MethodRadius));

    // The lower text is written straight to the dimension while the builder is open. The commit
    // must add the tolerance and keep both texts; writing back a stale copy would lose "TYP".
    builder->GetAppendedText()->SetAnnotation(dimension);
    AppendedText texts = dimension->GetAppendedText();
    texts.texts[AppendedText::below].lines = { "TYP" };
    dimension->SetAppendedText(texts);
    builder->GetDimensionStyle()->SetToleranceType(DimensionStyleBuilder::plusMinus);
    ASSERT_EQ(builder->Commit(), 0);
    EXPECT_EQ(dimension->GetTexts().at(0), (TEXT_lines_s { "2X 50<$t>0.1", "TYP" }));
}

// The tolerance text sets the upper value to 0.2 while the lower stays at 0.1, so 50 has the
// limits 50.2 and 49.9; the type decides their order and separator. The fit shows H7/g6 and
// ignores the number.
TEST_F(Dimensions, ShowTheirToleranceAsItsTypeSays)
{
    using enum DimensionStyleBuilder::Tolerance;
    const std::pair<int, const char*> cases[] { { bilateral, "50 +0.2/-0.1" }, { upperOnly, "50 +0.2/0" },
        { lowerOnly, "50 0/-0.1" }, { upperLimitAbove, "50.2\n49.9" }, { lowerLimitAbove, "49.9\n50.2" },
        { upperLimitFirst, "50.2 - 49.9" }, { lowerLimitFirst, "49.9 - 50.2" }, { limitsAndFits, "50 H7/g6" },
        { diameterReference, "(<O>50)" }, { basicNotToScale, "[<U>50<U>]" } };
    for (const auto& [type, text] : cases) {
        DimensionGlueBuilder* builder = OpenDimension(linear);
        builder->GetDimensionStyle()->SetToleranceType(type);
        builder->GetDimensionStyle()->SetToleranceText("0.2");
        EXPECT_EQ(CommitDimension(builder, { LineFrom({}, { 50, 0, 0 }) }, { 25, 20, 0 })->GetValueText(), text);
    }
    // In angles the degree sign follows the tolerances and limits as well as the value.
    const std::pair<int, const char*> ofAngles[] { { plusMinus, "45<$s><$t>0.2<$s>" },
        { bilateral, "45<$s> +0.2<$s>/-0.1<$s>" }, { upperLimitFirst, "45.2<$s> - 44.9<$s>" },
        { diameterReference, "(<O>45<$s>)" } };
    for (const auto& [type, text] : ofAngles) {
        DimensionGlueBuilder* builder = OpenDimension(angular);
        builder->GetDimensionStyle()->SetToleranceType(type);
        builder->GetDimensionStyle()->SetToleranceText("0.2");
        EXPECT_EQ(CommitDimension(builder, { LineFrom({}, { 50, 0, 0 }), LineFrom({}, { 50, 50, 0 }) }, { 25, 20, 0 })
                      ->GetValueText(),
            text);
    }
}

TEST_F(Dimensions, InPmiLieOnlyInPlanesInWhichTheyCanBeMeasured)
{
    // The arc's normal is along -y, so it can be measured in XZ but not in XY. The pick is still
    // valid, and the plane search, though asked with XY, answers with XZ alone.
    DimensionGlueBuilder* builder = OpenDimension(&Collection::CreatePmiRapidDimensionBuilder);
    builder->GetFirstAssociativity()->SetPickedObject(
        CreateArc({}, 20, 0, pi / 2, Math::UprightOrientation({ 0, -1, 0 })));
    EXPECT_TRUE(builder->IsCandidateValid(0, builder->GetAssociativity(0), true));
    const auto planes = builder->GetPossiblePlanesGivenGlueData(builder->GetGlueBuilderDataNoStyle(), planeTypeXY);
    ASSERT_EQ(planes.size(), 1u);
    EXPECT_EQ(planes[0].second, planeTypeXZ);

    const Tag xy = builder->GetOrigin()->GetPlane()->GetCsysTagGivenMethod(PlaneBuilder::planeXY);
    builder->GetOrigin()->GetPlane()->SetMethodType(PlaneBuilder::planeXZ);
    const MeasurementDimension* dimension = CommitDimension(builder, {}, { 30, 0, 30 });
    EXPECT_EQ(TextOf(dimension), "R20");
    EXPECT_FALSE(dimension->AcceptsPlane(xy));
}

TEST_F(Dimensions, HaveLinesFromTheirReferencesThroughTheOrigin)
{
    const auto slant = LineFrom({ 0, 0, 0 }, { 30, 40, 0 });
    // The origin at x = 50 lies beyond the measured span of 0 to 30, so the dimension line runs on
    // to reach it, and the second reference's line climbs from (30, 40) to the origin's height.
    const std::vector<SymbolLine> lines = Make(linear, { slant }, MethodHorizontal, { 50, 60, 0 })->GetSymbolLines();
    ASSERT_EQ(lines.size(), 3u);
    EXPECT_EQ(lines[1].course.points, (std::vector<Point3> { { 30, 40, 0 }, { 30, 60, 0 } }));
    EXPECT_EQ(lines[2].course.points, (std::vector<Point3> { { 0, 60, 0 }, { 50, 60, 0 } }));
    ExpectNear(lines[2].arrowPoints.at(3), { 26.5, 60, 0 });

    // The origin (80, 60) is 100 from the vertex, which sets the radius. Points outside the sector
    // of 0 to 53.13 degrees are clamped to its ends, so (0, 100) gives (60, 80).
    const SymbolLine arc = Make(angular, { LineFrom({ 0, 0, 0 }, { 50, 0, 0 }), slant }, MethodInferred, { 80, 60, 0 })
                               ->GetSymbolLines()
                               .back();
    ExpectNear(arc.FindClosest({ 100, -50, 0 }), { 100, 0, 0 }, 1e-6);
    ExpectNear(arc.FindClosest({ 0, 100, 0 }), { 60, 80, 0 }, 1e-6);
}

TEST_F(Dimensions, InASetStandWhereTheFirstDoesAndConvertTogether)
{
    const std::vector<MeasurementDimension*> members = MakeSet(chainSet);
    EXPECT_EQ(Read(members), "20 at 20; 30 at 20; 40 at 20; ");

    DimensionGlueBuilder* builder = OpenDimension(linear, members[0]->GetTag());
    // Changing the method through one member converts the whole set. Values become distances from
    // x = 0, and heights step by 10 away from the points: down from -15 here, up from 20 in the
    // set made above them.
    builder->GetDimensionSet()->SetMethod(baselineSet);
    CommitDimension(builder, {}, { 10, -15, 0 });
    EXPECT_EQ(Read(members), "20 at -15; 50 at -25; 90 at -35; ");
    EXPECT_EQ(Read(MakeSet(baselineSet)), "20 at 20; 50 at 30; 90 at 40; ");

    const Tag set = AskDimensionSetFromMember(members[0]->GetTag());
    EXPECT_TRUE(DIM_BASELINE_is_baseline_dimension(set));
    // Two of three members go, and a set does not live on for one dimension: the update dissolves
    // it and frees the survivor.
    UPDATE_delete_objects_immediately({ members[0]->GetTag(), members[1]->GetTag() });
    UPDATE_do_update_no_message();
    EXPECT_FALSE(DIM_SET_is_dimension_set(set));
    EXPECT_FALSE(members[2]->GetSet());
}

TEST_F(Dimensions, OfASketchDriveAndFindTheirTwin)
{
    const Picks ends { PointAt(0, 0), PointAt(30, 40) };
    // Made before the sketch, this one measures the same points but neither finds a twin in the
    // sketch nor counts as one.
    const Tag outside = Make(linear, ends)->GetTag();
    CreateSketch();
    const MeasurementDimension* first = Make(linear, ends);
    EXPECT_TRUE(first->IsDriving());
    EXPECT_FALSE(Sketch::FindIdenticalDimension(first->GetTag()));
    EXPECT_FALSE(Sketch::FindIdenticalDimension(outside));
    EXPECT_FALSE(Sketch::FindIdenticalDimension(Make(linear, ends, MethodVertical)->GetTag()));
    // The order of the two points does not matter to identity, whereas the vertical dimension
    // above has no twin.
    EXPECT_EQ(Sketch::FindIdenticalDimension(Make(linear, { ends[1], ends[0] })->GetTag()), first->GetTag());

    PART_set_displayed_part(CreatePart("next"));
    EXPECT_EQ(SKET_ask_active_sketch(), NULL_TAG);
}

}

}
