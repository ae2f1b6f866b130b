/*
 * Measures arcs and a spline with the curve length dialog and uses it to check behaviour around
 * the measurement too: typed texts, inheriting, failed edits, lost references and dragging. The
 * dialog is already open when a test body starts, so a test that needs another view cancels it
 * first. Results are read from the preview while the dialog is open and from the part after
 * placing.
 */
#include "annotation/origin/AnnotUI_UICompOrigin.h"
#include "host/drawing/sheets.h"
#include "host/part/model_update.h"
#include "host/system/failing_calls.h"
#include "tests/dimension/dimension_test.h"
#include "tests/support/near.h"

// Also what all dimension dialogs share.

namespace Quor::Tests {

namespace {

using namespace Annot;
using Headless::CreateArc;

class ArcLengthDimension : public DimensionTest {
protected:
    void SetUp() override { Open(dialog); }

    static constexpr const char* dialog = "AnnotUI::UICompCurveLengthDimension";
    static constexpr double quarterTurn = std::numbers::pi / 2;
    static constexpr int plainKey = 2;
    // A quarter turn of radius 20 is 20 * pi / 2 = 31.416 long, and one of radius 40 is 62.832.
    // These two values, at various precisions, recur in the tests.
    const Tag bend = CreateArc({}, 20, 0, quarterTurn), widerBend = CreateArc({}, 40, 0, quarterTurn);
};

TEST_F(ArcLengthDimension, MeasuresCurvesInModelUnitsAndFollowsThem)
{
    user.Cancel();
    const Tag enlarged = Drawing::AddMemberView(sheet, top, 2, { 100, 100, 0 });
    Open(dialog);
    EXPECT_FALSE(user.Pick(firstObject, Headless::CreateLine({}, { 10, 0, 0 })));
    // The expected length is the sum of both chords, 50 from (0, 0) to (30, 40) and 60 from there
    // to (30, 100).
    user.Pick(firstObject, Headless::CreateSpline({ {}, { 30, 40, 0 }, { 30, 100, 0 } }));
    EXPECT_EQ(LiveText(), "110");
    // The view shows the arc at twice its size, yet the length must stay that of the model.
    user.Pick(firstObject, { .object = bend, .view = enlarged });
    EXPECT_EQ(LiveText(), "31.416");
    // The key sets the number of decimals, here one: 31.416 becomes 31.4. The precision also holds
    // when the arc grows later.
    user.PressKey("1", plainKey);
    Finish({ 160, 160, 0 });
    EXPECT_EQ(TextsInPart(), Texts { "31.4" });
    Reshape(bend, [](Headless::Shape& arc) { arc.radius = arc.secondRadius = 40; });
    EXPECT_EQ(TextsInPart(), Texts { "62.8" });
}

TEST_F(ArcLengthDimension, KeepsItsValueWithoutItsCurveUntilANewPickMendsIt)
{
    user.Pick(firstObject, bend);
    MeasurementDimension* dimension = Finish({ 30, 30, 0 });
    UPDATE_delete_objects_immediately({ bend });
    // The update lets the dimension notice that its curve is gone. It is then retained with its
    // last value, and the edit starts in the field that needs a new pick.
    UPDATE_do_update_no_message();
    Open(dialog, dimension);
    EXPECT_TRUE(dimension->IsRetained());
    EXPECT_EQ(LiveText(), "31.416");
    EXPECT_TRUE(IsInFocus(firstObject));
    user.Pick(firstObject, widerBend);
    user.Okay();
    EXPECT_FALSE(dimension->IsRetained());
    EXPECT_EQ(TextsInPart(), Texts { "62.832" });
}

TEST_F(ArcLengthDimension, KeepsTypedTextsForTheNextCurveAndHandsThemOnToAnHeir)
{
    user.Pick(firstObject, bend);
    user.Enter("m_appendedText/m_before", "2X ");
    user.PressKey("0", plainKey);
    user.Pick(firstObject, widerBend);
    // Taken before the placement, because the next pick makes a new preview the live one.
    const Tag model = Live()->GetTag();
    user.Pick(location, { .point = { 50, 50, 0 } });
    user.Pick(firstObject, bend);
    // The second entry is the preview of the next dimension, which already counts among the texts
    // of the part. A find that returns 0 means that the text begins so.
    EXPECT_EQ(TextsInPart().at(1).find("2X 31", 0), 0u);

    // A dialog opened afresh must not carry over the typed prefix or the precision.
    Open(dialog);
    user.Pick(firstObject, bend);
    EXPECT_EQ(TextsInPart().at(1).find("31", 0), 0u);
    user.PressKey("4", plainKey);
    EXPECT_FALSE(user.Pick("m_inherit", widerBend));
    // Inheriting brings both the prefix and the precision of the model, so the four decimals just
    // set give way to none. A curve is no source for this and is refused.
    user.Pick("m_inherit", model);
    Finish({ 30, 30, 0 });
    EXPECT_EQ(TextsInPart(), (Texts { "2X 63", "2X 31" }));
}

TEST_F(ArcLengthDimension, TakesBackOnlyTheChangeThatFailed)
{
    user.Pick(firstObject, bend);
    Open(dialog, Finish({ 30, 30, 0 }));
    user.Enter("m_appendedText/m_after", " TYP");
    // Makes the next edit fail. The new curve must be given up with one message, while the text
    // typed before stays: 31.416 belongs to the old arc.
    Headless::FailNextCall("GlueBuilder", "EditObjectProtected", editGivesNoDimension);
    user.Pick(firstObject, widerBend);
    EXPECT_EQ(TakeMessages().size(), 1u);
    user.Okay();
    EXPECT_EQ(TextsInPart(), Texts { "31.416 TYP" });
}

TEST_F(ArcLengthDimension, LetsTheUserDragAnotherDimensionBetweenTwoNewOnes)
{
    user.Pick(firstObject, bend);
    MeasurementDimension* first = Finish({ 30, 30, 0 });
    Open(dialog);
    UICOMP_selection& reference = user.Control<UICOMP_selection>(firstObject);
    // The drag starts on an existing dimension while the reference field waits for a curve. It
    // must move that dimension and leave the field ready for the pick that follows.
    ASSERT_TRUE(reference.user_pick({ .object = first->GetTag(), .point = { 30, 30, 0 } }, KZUI_drag_start));
    user.MoveCursor({ 70, 90, 0 });
    ASSERT_TRUE(reference.user_pick({ .point = { 70, 90, 0 } }, KZUI_drag_end));
    user.Pick(firstObject, widerBend);
    Finish({ 150, 40, 0 });
    EXPECT_EQ(TextsInPart(), (Texts { "31.416", "62.832" }));
    ExpectNear(first->GetOrigin(), { 70, 90, 0 });
}

TEST_F(ArcLengthDimension, OfPmiGoesToThePlaneOfItsArcAndStaysThereUnderTheCursor)
{
    user.Cancel();
    WorkInModel();
    // This arc stands in the XZ plane, so the cursor and the origin at (30, 0, 30) lie in the
    // plane of the arc and not in that of the view.
    const Tag upright = CreateArc({}, 20, 0, quarterTurn, Math::UprightOrientation({ 0, -1, 0 }));
    Open("PMIUI::UICompCurveLengthDimension");
    user.Pick(firstObject, upright);
    EXPECT_EQ(TextAt({ 30, 0, 30 }), "31.416");
    const MeasurementDimension* dimension = Finish({ 30, 0, 30 });
    ExpectNear(dimension->GetOrigin(), { 30, 0, 30 });
    EXPECT_EQ(dimension->GetNthAssociatedObject(1), upright);
    EXPECT_EQ(TakeMessages(), Texts());
}

}

}
