/*
 * Checks how the chamfer dialog finds its reference edge and orientation, and which pairs of
 * curves the thickness dialog accepts. Both fixtures open their dialog before the test body, so a
 * test can begin with a pick. The chamfer tests read the reference and the orientation from the
 * live dimension, while the thickness tests look at refusals, emptied selections and what remains
 * in the part.
 */
#include "host/annotation/dimension/dimension_style_builder.h"
#include "host/dialog/framework.h"
#include "host/drawing/sheets.h"
#include "host/geometry/target_areas.h"
#include "tests/dimension/dimension_test.h"

namespace Quor::Tests {

namespace {

using namespace Annot;
using Headless::CreateArc;
using Headless::CreateLine;

// A plate of 50 by 30 with two chamfers.
class ChamferDimension : public DimensionTest {
protected:
    void SetUp() override { Open(dialog); }

    // The second association holds the edge against which the chamfer is measured, whether the
    // dialog or the user chose it. A preview must exist.
    Tag Reference() const { return Live()->GetAssociativity(2).assoc_object_1; }
    ChamferOrientation OrientationAt(const Math::Point3& cursor)
    {
        // The cursor moves first because the orientation follows it; the live dimension is asked
        // afterwards.
        user.MoveCursor(cursor);
        return Dimension::GetLinearChamferOrientation(Live()->GetTag());
    }

    static constexpr const char* dialog = "AnnotUI::UICompChamferDimension";
    // This chamfer takes 5 off both sides, hence 45 degrees. The lower one takes 4 along the
    // bottom and 2 up the right side: atan(2 / 4) = 26.565 from the bottom, 63.435 from the side.
    const Tag topEdge = CreateLine({ 0, 30, 0 }, { 45, 30, 0 }), chamfer = CreateLine({ 45, 30, 0 }, { 50, 25, 0 });
    const Tag rightEdge = CreateLine({ 50, 25, 0 }, { 50, 2, 0 }),
              lowerChamfer = CreateLine({ 50, 2, 0 }, { 46, 0, 0 });
    const Tag bottomEdge = CreateLine({ 46, 0, 0 }, { 0, 0, 0 });
};

TEST_F(ChamferDimension, TakesItsLongestNeighbourAndTurnsWithTheCursor)
{
    user.Pick(firstObject, chamfer);
    EXPECT_EQ(LiveText(), "5 X 45<$s>");
    // The chamfer touches the top edge, 45 long, and the right edge, 23 long; the longer one wins.
    EXPECT_EQ(Reference(), topEdge);
    // (57.5, 37.5) is straight out from the middle of the chamfer, (47.5, 27.5). Above the plate
    // the dimension turns along the reference, to the right of it across.
    EXPECT_EQ(OrientationAt({ 57.5, 37.5, 0 }), acrossChamfer);
    EXPECT_EQ(OrientationAt({ 40, 60, 0 }), alongReference);
    EXPECT_EQ(OrientationAt({ 80, 20, 0 }), acrossReference);
    user.Choose("m_chamferSettings/m_chamferForm", DimensionStyleBuilder::symbolAndSize);
    user.Choose("m_prefixSuffix/m_chamferPlacement", DimensionStyleBuilder::symbolAfter);

    Open(dialog, Finish({ 80, 20, 0 }));
    EXPECT_EQ(LiveText(), "5C");
    // The cursor passed through several orientations, but the journal must hold just the one that
    // was placed.
    EXPECT_EQ(CountJournalled("SetOrientation"), 1);
    // An edited dimension keeps its orientation: the same cursor place turned the new one along
    // its reference.
    EXPECT_EQ(OrientationAt({ 40, 60, 0 }), acrossReference);
    Open(dialog);
    user.Pick(firstObject, chamfer);
    EXPECT_EQ(LiveText(), "5 X 45<$s>");
}

TEST_F(ChamferDimension, KeepsTheUsersReferenceWhileItSuitsTheChamfer)
{
    user.Pick(firstObject, chamfer);
    user.Pick(firstObject, lowerChamfer);
    // The top edge does not touch the lower chamfer, so the dialog chooses again and takes the
    // bottom edge, 46 against 23.
    EXPECT_EQ(Reference(), bottomEdge);
    EXPECT_EQ(LiveText(), "4 X 26.565<$s>");

    EXPECT_FALSE(user.Pick(secondObject, lowerChamfer));
    user.Pick(secondObject, rightEdge);
    EXPECT_EQ(LiveText(), "2 X 63.435<$s>");
    user.Pick(firstObject, chamfer);
    // The right edge also borders the upper chamfer, so the user's choice stands although the top
    // edge is longer.
    EXPECT_EQ(Reference(), rightEdge);
    EXPECT_EQ(OrientationAt({ 57.5, 37.5, 0 }), alongReference);
}

TEST_F(ChamferDimension, GivesTheAngleToTheSideThatItMeasures)
{
    user.Pick(firstObject, lowerChamfer);
    // Below the plate the 4 along the bottom is measured, with the angle to the bottom. To the
    // right it is the 2, and the angle changes with it to atan(4 / 2) = 63.435.
    EXPECT_EQ(TextAt({ 48, -30, 0 }), "4 X 26.565<$s>");
    EXPECT_EQ(TextAt({ 80, 1, 0 }), "2 X 63.435<$s>");
}

TEST_F(ChamferDimension, TakesNoEdgeThatOnlyItsViewShowsAtASlant)
{
    // This line meets the corner of the chamfer but runs straight down in z. The tilted view shows
    // it with a length of 200 * 0.6 = 120, more than the top edge, and yet it must not become the
    // reference.
    CreateLine({ 45, 30, 0 }, { 45, 30, -200 });
    const Tag tilted = Headless::CreateView("Tilted", Math::FromRows({ 1, 0, 0 }, { 0, 0.8, 0.6 }, { 0, -0.6, 0.8 }));
    const Tag view = Drawing::AddMemberView(sheet, tilted, 1, { 100, 100, 0 });
    user.Pick(firstObject, { .object = chamfer, .view = view });
    EXPECT_EQ(Reference(), topEdge);
}

TEST_F(ChamferDimension, MeasuresAFlatFaceAgainstTheFaceBesideIt)
{
    const Tag body = Headless::CreateBox({ 100, 0, 0 }, { 45, 30, 10 });
    const std::vector<Tag> faces = Headless::FacesOf(body);
    const Tag side = std::ranges::max(faces, {}, [](Tag face) { return Headless::ShapeOf(face).centre.x; });
    // Turns the side of the box into a slanted face. From its centre it reaches 2.5 along (0.8,
    // -0.6) both ways, from (145, 30) to (149, 27), so it starts at the upper edge of the box and
    // covers 4 by 3: atan(3 / 4) = 36.87 degrees.
    Reshape(side, [](Headless::Shape& face) {
        face.centre = { 147, 28.5, 5 };
        face.matrix = Math::FromRows({ 0.8, -0.6, 0 }, { 0, 0, 1 }, { -0.6, -0.8, 0 });
        face.radius = 2.5;
        face.secondRadius = 5;
    });
    user.Pick(firstObject, { .object = side, .point = { 147, 28.5, 5 } });
    EXPECT_EQ(LiveText(), "4 X 36.87<$s>");
    ASSERT_TRUE(Live());
    EXPECT_EQ(OrientationAt({ 150, 32.5, 0 }), alongReference);
}

class ThicknessDimension : public DimensionTest {
protected:
    void SetUp() override { Open(dialog); }

    static constexpr const char* dialog = "AnnotUI::UICompThicknessDimension";
    static constexpr const char* refusal = "The selected objects do not give a thickness dimension.";
    // Concentric circles 26 - 20 = 6 apart. The line beside them gives no thickness with a circle
    // and serves as the bad partner.
    const Tag inner = CreateArc({}, 20), outer = CreateArc({}, 26);
    const Tag aside = CreateLine({ 100, 10, 0 }, { 100, 40, 0 });
};

TEST_F(ThicknessDimension, MeasuresBetweenTheCurvesOfAnAnnularAreaOnly)
{
    const auto makeArea = [](std::vector<Tag> curves) {
        return OM::TagToTypedPointer<Headless::TargetArea>(Headless::CreateTargetArea(curves));
    };
    // Each of these areas lacks one condition: the first is shown as a cross, the second is not
    // planar, and the one added in the loop has a single curve and so nothing to measure to.
    auto *cross = makeArea({ CreateArc({}, 9), CreateArc({}, 5) }),
         *curved = makeArea({ CreateArc({}, 9), CreateArc({}, 5) });
    cross->SetIsShownAsX(true);
    curved->SetIsPlanar(false);
    for (const auto* area : { cross, curved, makeArea({ CreateArc({}, 9) }) })
        EXPECT_FALSE(user.Pick(firstObject, area->GetTag()));

    // One pick of the area supplies both curves, which is why the text appears without a second
    // object.
    user.Pick(firstObject, { .object = makeArea({ outer, inner })->GetTag(), .point = { 0, 23, 0 } });
    EXPECT_EQ(LiveText(), "6");
    // This area has two circles as well, but it is refused now that the pair is complete.
    EXPECT_FALSE(user.Pick(firstObject, makeArea({ CreateArc({}, 9), CreateArc({}, 5) })->GetTag()));
    EXPECT_EQ(Finish({ 30, 40, 0 })->GetAssociativity(2).assoc_object_1, inner);
}

TEST_F(ThicknessDimension, GivesUpANewPairWithoutAThicknessButKeepsAnEditedOne)
{
    user.Pick(firstObject, { .object = inner, .point = { 20, 0, 0 } });
    user.Pick(secondObject, aside);
    EXPECT_EQ(TakeMessages(), Texts { refusal });
    // For a new dimension both picks are dropped and the focus returns to the first field, so the
    // user starts over.
    EXPECT_TRUE(user.Control<UICOMP_selection>(firstObject).flatten().empty()
        && user.Control<UICOMP_selection>(secondObject).flatten().empty());
    EXPECT_TRUE(IsInFocus(firstObject));

    user.Pick(firstObject, { .object = inner, .point = { 20, 0, 0 } });
    user.Pick(secondObject, outer);
    Open(dialog, Finish({ 40, 30, 0 }));
    // In an edit the same bad partner brings the same message, but Okay refuses and the dimension
    // in the part keeps its 6.
    user.Pick(secondObject, aside);
    EXPECT_EQ(TakeMessages(), Texts { refusal });
    EXPECT_FALSE(user.Okay());
    EXPECT_EQ(TextsInPart(), Texts { "6" });
}

}

}
