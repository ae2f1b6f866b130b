/*
 * Drives the angular and the rapid dimension dialog the way a user would and compares the text of
 * the preview, or the texts left in the part, with known angles and lengths. A test opens a
 * dialog, fills its selections, moves the cursor to choose the measured side and places the result
 * with Finish, which also closes the dialog and returns the dimension so that it can be opened
 * again for editing. Tests of the PMI dialogs first switch from the sheet to the model view.
 * GoogleTest builds a new fixture for each test, so no geometry or dimension passes from one test
 * to the next.
 */
#include "annotation/associated_objects/AnnotUI_UICompAssociatedObjectsSets.h"
#include "host/annotation/core/annotation_preferences.h"
#include "host/display/view_dependency.h"
#include "host/drawing/sheet_units.h"
#include "host/part/model_update.h"
#include "tests/dimension/dimension_test.h"

namespace Quor::Tests {

namespace {

using namespace Annot;
using Headless::CreateLine;

class AngularDimension : public DimensionTest {
protected:
    // Fills both selections with the legs, each picked 40 from their common corner: (20, 34.64) is
    // 40 along a direction of 60 degrees. A dialog with these two fields must be open already.
    void PickLegs()
    {
        user.Pick(firstObject, { .object = base, .point = { 40, 0, 0 } });
        user.Pick(secondObject, { .object = slant, .point = { 20, 34.64, 0 } });
    }

    static constexpr const char* dialog = "AnnotUI::UICompAngularDimension";
    // Both legs are 50 long and start at the origin; the slant rises by sqrt(3) per unit of x,
    // which gives the 60 degrees expected throughout. They can be created here because the base
    // class constructor has already made the part and the sheet.
    const Tag base = CreateLine({}, { 50, 0, 0 }), slant = CreateLine({}, { 25, 25 * std::numbers::sqrt3, 0 });
};

TEST_F(AngularDimension, AlternatesOncePerPressAlsoInAnEdit)
{
    Open(dialog);
    PickLegs();
    // Seen from the corner, (60, 35) lies at about 30 degrees, between the legs, so the smaller
    // angle is measured. The button then gives the rest of the circle, 360 - 60 = 300.
    EXPECT_EQ(TextAt({ 60, 35, 0 }), "60<$s>");
    user.Press("m_alternateAngle");
    EXPECT_EQ(LiveText(), "300<$s>");
    // Finish runs before Open, being its argument, so the first dialog is closed by the time the
    // edit begins.
    Open(dialog, Finish({ 60, 35, 0 }));
    EXPECT_EQ(LiveText(), "300<$s>");
    user.Press("m_alternateAngle");
    user.Okay();
    EXPECT_EQ(TextsInPart(), Texts { "60<$s>" });
}

TEST_F(AngularDimension, FollowsTheCursorUnlessItIsLocked)
{
    Open(dialog);
    PickLegs();
    // (-60, 35) lies at about 150 degrees, outside the legs, so an unlocked dimension must change
    // its text there.
    EXPECT_NE(TextAt({ -60, 35, 0 }), "60<$s>");
    EXPECT_EQ(TextAt({ 60, 35, 0 }), "60<$s>");
    ChooseFromMenu(user, "Lock Angle");
    // The cursor is back on the side that changed the text before; once locked, the angle stays at
    // 60 and is stored like that.
    EXPECT_EQ(TextAt({ -60, 35, 0 }), "60<$s>");
    Finish({ -60, 35, 0 });
    EXPECT_EQ(TextsInPart(), Texts { "60<$s>" });
}

TEST_F(AngularDimension, WaitsForTheVectorOfAPointAndRefusesOneAlongTheView)
{
    // The point lies at (30, 30) and is picked by snapping, without an object. A point has no
    // direction of its own, so the dialog needs a vector to go with it.
    Headless::CreatePoint({ 30, 30, 0 });
    // The first line runs along z, straight at the viewer of the sheet, and has no direction
    // within it. The second one rises at 45 degrees.
    const Tag alongView = CreateLine({ 150, 0, 0 }, { 150, 0, 10 }),
              diagonal = CreateLine({ 100, 0, 0 }, { 130, 30, 0 });
    Open(dialog);
    user.Choose("m_specifyVectors", "Vectors and Objects");
    user.Pick(firstObject, { .point = { 30, 30, 0 } }, KZUI_snap_pick);
    EXPECT_FALSE(user.Pick("m_firstVector", alongView));
    EXPECT_EQ(TakeMessages(), Texts { ERROR_decode(directionAlongView) });
    // Going back to plain objects must drop the point already picked, and from then on both a bare
    // point and a vector are refused.
    user.Choose("m_specifyVectors", "Objects");
    EXPECT_TRUE(user.Control<UICOMP_selection>(firstObject).flatten().empty());
    EXPECT_FALSE(user.Pick(firstObject, { .point = { 30, 30, 0 } }, KZUI_snap_pick));
    EXPECT_FALSE(user.Pick("m_firstVector", diagonal));
    user.Cancel();

    WorkInModel();
    Open("PMIUI::UICompAngularDimension");
    user.Choose("m_specifyVectors", "Vectors and Objects");
    user.Pick(firstObject, { .object = base, .point = { 40, 0, 0 } });
    user.Pick(secondObject, { .point = { 30, 30, 0 } }, KZUI_snap_pick);
    // With the vector still to come there is no preview, which LiveText reports as "none".
    EXPECT_EQ(LiveText(), "none");
    user.Pick("m_secondVector", { .object = diagonal, .point = { 130, 30, 0 } });
    // A 45 degree line through (30, 30) meets the base at the origin, and (60, 20) lies at about
    // 18 degrees, within that angle.
    EXPECT_EQ(TextAt({ 60, 20, 0 }), "45<$s>");
    // The bad vector replaces a good one here, so the selection must end up empty and Okay must
    // refuse; falling back silently on the diagonal would fail the test.
    user.Pick("m_secondVector", alongView);
    EXPECT_EQ(TakeMessages().size(), 1u);
    EXPECT_TRUE(user.Control<UICOMP_selection>("m_secondVector").flatten().empty());
    EXPECT_FALSE(user.Okay());
}

TEST_F(AngularDimension, OfPmiSeesItsVectorInAnotherPlane)
{
    Headless::CreatePoint({ 30, 30, 30 });
    // The direction (10, 17.32, 10) looks different in each plane: in XY its angle to the base is
    // atan(17.32 / 10) = 60 degrees, in XZ it is atan(10 / 10) = 45. Changing the plane must
    // therefore measure the vector anew, and the journal must show this once.
    const Tag oblique = CreateLine({ 200, 0, 0 }, { 210, 10 * std::numbers::sqrt3, 10 });
    WorkInModel();
    Open("PMIUI::UICompAngularDimension");
    user.Choose("m_specifyVectors", "Vectors and Objects");
    user.Pick(firstObject, { .object = base, .point = { 40, 0, 0 } });
    user.Pick(secondObject, { .point = { 30, 30, 30 } }, KZUI_snap_pick);
    user.Pick("m_secondVector", oblique);
    EXPECT_EQ(LiveText(), "60<$s>");
    user.Press("m_origin/m_plane/m_alternatePlane");
    EXPECT_EQ(LiveText(), "45<$s>");
    EXPECT_EQ(CountJournalled("UpdateVectorFromPlane"), 1);
}

TEST_F(AngularDimension, StaysTheEditedOneWhenSomebodyElseConvertsIt)
{
    Open(dialog);
    PickLegs();
    const Tag angle = Finish({ 60, 35, 0 })->GetTag();
    Open(dialog, OM::TagToTypedPointer<BaseDimension>(angle));
    // The conversion strikes the dimension while the dialog is editing it. The text must remain
    // 60, whereas the same call after Okay, at the end, turns the stored text into 300.
    ClassTypeConversion::ConvertDimensionType(angle, majorAngleClass);
    EXPECT_EQ(LiveText(), "60<$s>");

    // In this edit the menu entry has the reverse effect of the one in
    // FollowsTheCursorUnlessItIsLocked: afterwards the side of the placement counts, and (-60, 35)
    // gives 300.
    ChooseFromMenu(user, "Lock Angle");
    user.Pick(location, { .point = { -60, 35, 0 } });
    EXPECT_EQ(LiveText(), "300<$s>");
    // Alternating on the far side gives 60, and another placement on that same side, at (-70, 35),
    // must not undo it.
    user.Press("m_alternateAngle");
    user.Pick(location, { .point = { -70, 35, 0 } });
    EXPECT_EQ(LiveText(), "60<$s>");
    user.Okay();
    ClassTypeConversion::ConvertDimensionType(angle, majorAngleClass);
    EXPECT_EQ(TextsInPart(), Texts { "300<$s>" });
}

TEST_F(AngularDimension, ComesBackOnItsSideWhenOthersDeleteItMeanwhile)
{
    // Each editor goes through both sides of the legs, with and without alternating. On the far
    // side the plain result is 300, so alternating there leads back to 60; a dimension recreated
    // from its legs alone would get some of these rows wrong.
    for (const char* editor : { dialog, "AnnotUI::UICompRapidDimension" })
        for (const auto& [x, alternates, text] : { std::tuple(60, false, "60<$s>"), { 60, true, "300<$s>" },
                 { -60, false, "300<$s>" }, { -60, true, "60<$s>" } }) {
            SCOPED_TRACE(STR_format("%s, at %d, %s", editor, x, text));
            Open(dialog);
            PickLegs();
            // The cursor goes to its side before the button is pressed, so that alternating starts
            // from the angle of that side.
            user.MoveCursor({ static_cast<double>(x), 35, 0 });
            if (alternates)
                user.Press("m_alternateAngle");
            MeasurementDimension* angle = Finish({ static_cast<double>(x), 35, 0 });
            Open(editor, angle);
            // The dimension vanishes while its editor is open, and Okay has to make it again. The
            // pointer must not be used from here on.
            UPDATE_delete_objects_immediately({ angle->GetTag() });
            user.Okay();
            EXPECT_EQ(TextsInPart(), Texts { text });
            // Removes the recreated dimension, as the next pass expects a single text in the part.
            UPDATE_delete_objects_immediately({ Headless::AskAnnotations().at(0)->GetTag() });
        }
}

TEST_F(AngularDimension, KeepsTheVectorOfAReferenceThatCantBeEdited)
{
    const Tag view = Drawing::AddMemberView(sheet, top, 1, {});
    Open(dialog);
    user.Choose("m_specifyVectors", "Vectors and Objects");
    user.Pick(firstObject, { .object = base, .point = { 40, 0, 0 } });
    // The second reference is a point seen in the member view, so its direction has to come from
    // the vector picked next, the slant.
    user.Pick(secondObject, { .view = view, .point = { 50, 0, 0 } }, KZUI_snap_pick);
    user.Pick("m_secondVector", { .object = slant, .point = Headless::ShapeOf(slant).end });
    MeasurementDimension* angle = Finish({ 60, 35, 0 });
    // The texts are kept for comparison instead of a fixed value: what counts is that the later
    // edit leaves them unchanged.
    const Texts made = TextsInPart();
    EXPECT_EQ(CountJournalled("SetVectorFlipped"), 1);
    // Takes the dimension out of its views and makes it dependent in the member view. Reopened,
    // its second selection is insensitive and its vector field empty.
    angle->views.SetCount(0);
    ES_VDG_make_dependent_in_view(angle->GetTag(), view);

    Open(dialog, angle);
    EXPECT_FALSE(user.Control<UICOMP_selection>(secondObject).ask_sensitivity());
    EXPECT_TRUE(user.Control<UICOMP_selection>("m_secondVector").flatten().empty());
    // A change unrelated to the references still has to commit, without losing the stored vector
    // or leaving the dimension retained.
    user.PressKey("1", 2);
    user.Okay();
    EXPECT_EQ(TextsInPart(), made);
    EXPECT_FALSE(Headless::AskAnnotations().at(0)->IsRetained());
}

TEST_F(AngularDimension, OfPmiTakesItsObjectsAlongBetweenListAndSets)
{
    WorkInModel();
    // Set before the dialog opens, since the test later chooses the directed measurement in it.
    GetRoot(part)->allowsDirectedDimensions = true;
    // Parallel to the base, and expected beside it in the first set, while the slant is alone in
    // the second.
    const Tag other = CreateLine({ 0, 90, 0 }, { 50, 90, 0 });
    Open("PMIUI::UICompAngularDimension");
    PickLegs();
    ASSERT_TRUE(Dialog().GetAssociatedObjects()->GetObjects()->user_pick({ .object = other }));
    user.Choose("m_measurementType", directedMeasurement);

    Open("PMIUI::UICompAngularDimension", Finish({ 60, 35, 0 }));
    const AnnotUI::UICompAssociatedObjectsSets* sets = Dialog().GetAssociatedObjectsSets();
    EXPECT_EQ(sets->GetObjectsSet1()->GetObjects()->flatten(), (std::vector { base, other }));
    EXPECT_EQ(sets->GetObjectsSet2()->GetObjects()->flatten(), std::vector { slant });
    // Back from two sets to one list. The dimension is then opened again from the part, so the
    // count of three shows what was saved and not just what the dialog held.
    user.Choose("m_measurementType", generalMeasurement);
    user.Okay();
    Open("PMIUI::UICompAngularDimension", Headless::AskAnnotations().at(0));
    EXPECT_EQ(Dialog().GetAssociatedObjects()->GetSelectedObjects().size(), 3u);
}

class RapidDimension : public AngularDimension {
protected:
    static constexpr const char* rapid = "AnnotUI::UICompRapidDimension";
};

TEST_F(RapidDimension, MakesAnAngleOfASecondLineThatTheAngularDialogEdits)
{
    Open(rapid);
    user.Pick(firstObject, { .object = base, .point = { 40, 0, 0 } });
    // A single line is measured by its length; the base runs from 0 to 50.
    EXPECT_EQ(LiveText(), "50");
    user.Pick(location, { .object = slant, .point = { 20, 34.64, 0 } });  // The placement hands the pick over
    EXPECT_EQ(TextAt({ 60, 35, 0 }), "60<$s>");
    Open(dialog, Finish({ 60, 35, 0 }));
    user.Okay();
    EXPECT_EQ(TextsInPart(), Texts { "60<$s>" });
}

TEST_F(RapidDimension, MeasuresTheSameWhereverItsSecondObjectIsPicked)
{
    // The first line leaves the base at (30, 0) under 45 degrees. The second one is collinear with
    // it, so there is no angle to measure and the gap between the facing ends is expected, 70 - 50
    // = 20.
    const struct {
        Tag second;
        Math::Point3 picked, place;
        const char* text;
    } rows[] { { CreateLine({ 30, 0, 0 }, { 60, 30, 0 }), { 50, 20, 0 }, { 65, 15, 0 }, "45<$s>" },
        { CreateLine({ 70, 0, 0 }, { 110, 0, 0 }), { 72, 0, 0 }, { 60, 15, 0 }, "20" } };
    // Both ways of giving the second object have to agree. Cancelling after each pass leaves the
    // part without a dimension, so the same lines serve again.
    for (const auto& [second, picked, place, text] : rows)
        for (const char* field : { secondObject, location }) {
            Open(rapid);
            user.Pick(firstObject, { .object = base, .point = { 40, 0, 0 } });
            user.Pick(field, { .object = second, .point = picked });
            EXPECT_EQ(TextAt(place), text) << field;
            user.Cancel();
        }
}

TEST_F(RapidDimension, IsInferredAnewAfterAnotherMethodWasTried)
{
    Open(rapid);
    user.Pick(firstObject, Headless::CreateArc({ 200, 0, 0 }, 20, 0, std::numbers::pi / 2));
    // The quarter arc of radius 20 reads R20 when inferred. Both methods that measure across
    // double that to 40, and neither may leave a trace in the next inference.
    for (const int method : { MethodDiameter, MethodCylinder }) {
        user.Choose(measurementMethod, method);
        EXPECT_EQ(LiveText(), "<O>40");
        user.Choose(measurementMethod, MethodInferred);
        EXPECT_EQ(LiveText(), "R20") << method;
    }
}

TEST_F(RapidDimension, DropsPointsForAnAngle)
{
    Open(rapid);
    // Two points are enough for a distance but give no directions, so choosing the angular method
    // has to empty both selections, not just hide the preview.
    user.Pick(firstObject, { .point = { 50, 0, 0 } }, KZUI_snap_pick);
    user.Pick(secondObject, { .point = Headless::ShapeOf(slant).end }, KZUI_snap_pick);
    EXPECT_NE(LiveText(), "none");
    user.Choose(measurementMethod, MethodAngular);
    EXPECT_EQ(LiveText(), "none");
    EXPECT_TRUE(user.Control<UICOMP_selection>(firstObject).flatten().empty()
        && user.Control<UICOMP_selection>(secondObject).flatten().empty());
}

TEST_F(RapidDimension, KeepsOfItsPicksWhatAnotherMethodCanUse)
{
    const Tag wall = Headless::FacesOf(Headless::CreateCylinder({ 100, 100, 0 }, { 0, 0, 30 }, 8)).at(0);
    Open(rapid);
    user.Pick(firstObject, { .object = wall, .point = { 108, 100, 10 } });
    EXPECT_EQ(TextAt({ 100, 140, 0 }), "<O>16");
    // The face is picked once, before the loop, so each method has to get its class from that same
    // pick. A lost selection would leave no preview and stop the test at the assertion.
    for (const auto& [method, classType] : { std::pair(MethodRadius, radiusClass), { MethodCylinder, cylinderClass },
             { MethodDiameter, holeClass }, { MethodInferred, holeClass } }) {
        user.Choose(measurementMethod, method);
        ASSERT_TRUE(Live()) << method;
        EXPECT_EQ(Live()->GetClassType(), classType) << method;
    }

    // The sphere takes the place of the cylinder: its radius of 9 gives 18, and a second object
    // can no longer be picked.
    user.Pick(firstObject,
        { .object = Headless::FacesOf(Headless::CreateSphere({ 200, 100, 0 }, 9)).at(0), .point = { 209, 100, 0 } });
    EXPECT_EQ(LiveText(), "<O>18");
    EXPECT_FALSE(user.Control<UICOMP_selection>(secondObject).ask_sensitivity());
    EXPECT_EQ(TakeMessages(), Texts());
}

TEST_F(RapidDimension, MeasuresACylinderAcrossWhileTheCursorIsNearACentreLine)
{
    const Tag wall = Headless::FacesOf(Headless::CreateCylinder({ 100, 100, 0 }, { 0, 0, 30 }, 3)).at(0);
    Open(rapid);
    user.Pick(firstObject, { .object = wall, .point = { 103, 100, 10 } });
    // Offsets from the axis at (100, 100). The limit lies between 5.08, which is 0.2 inch, and
    // 5.1, and being near one of the two centre lines is enough: (-40, -5.08) is far off in x but
    // near in y.
    const struct {
        double x, y;
        ClassType classType;
    } rows[] { { 5.08, 40, cylinderClass }, { 5.1, 5.1, holeClass }, { -40, -5.08, cylinderClass } };
    for (const auto& [x, y, classType] : rows) {
        EXPECT_EQ(TextAt({ 100 + x, 100 + y, 0 }), "<O>6");
        EXPECT_EQ(Live()->GetClassType(), classType) << x;
    }
    EXPECT_EQ(Finish({ 60, 100, 0 })->GetClassType(), cylinderClass);

    // As far on a sheet in inches.
    const Tag view = Drawing::AddMemberView(sheet, top, 1, {});
    // The limit keeps its size when the sheet counts in inches: 0.19 is within 0.2 and 0.21 beyond
    // it. The axis is then at 100 / 25.4, about 3.94, and the extra 1 in y keeps the cursor clear
    // of the other centre line.
    Drawing::ChangeUnits(*OM::TagToTypedPointer<Drawing::DrawingSheet>(sheet), PART_inches);
    Open(rapid);
    user.Pick(firstObject, { .object = wall, .view = view, .point = { 103, 100, 10 } });
    for (const auto& [away, classType] : { std::pair(0.19, cylinderClass), { 0.21, holeClass } }) {
        user.MoveCursor({ 100 / 25.4 + away, 100 / 25.4 + 1, 0 });
        EXPECT_EQ(Live()->GetClassType(), classType) << away;
    }
}

}

}
