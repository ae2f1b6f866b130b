/*
 * Plays a user who makes and edits linear dimensions, and compares the preview, the messages and
 * the annotations in the part with what is expected. A typical test draws its geometry, opens a
 * dialog by name, chooses settings, picks the objects and then the place, and ends with Finish,
 * Okay or Cancel. The dimension that Finish returns can be handed to Open again for an edit. The
 * order of picks matters, as the next member of a set depends on what went before.
 */
#include "annotation/associated_objects/AnnotUI_UICompAssociatedObjectsSets.h"
#include "host/annotation/core/annotation_preferences.h"
#include "host/annotation/dimension/dimension_sets.h"
#include "host/annotation/dimension/hole_callouts.h"
#include "host/annotation/dimension/sketches.h"
#include "host/controls/number_fields.h"
#include "host/geometry/features.h"
#include "host/part/model_update.h"
#include "tests/dimension/dimension_test.h"

namespace Quor::Tests {

namespace {

using namespace Annot;
using Headless::CreateLine;

class LinearDimension : public DimensionTest {
protected:
    // Each as "value at height".
    static std::string DescribeDimensions()
    {
        // Other classes of annotation are passed over. The text follows the order of
        // AskAnnotations, so it also shows whether a member was made anew, and it ends in "; "
        // even after the last one.
        std::string text;
        for (ANNOT_annotation* annotation : Headless::AskAnnotations())
            if (const auto* dimension = OM::Cast<MeasurementDimension>(annotation))
                text += STR_format("%g at %g; ", dimension->GetValue(), dimension->GetOrigin().y);
        return text;
    }

    // Between points at 0, 20, 50 and 90, the second member after an undo; it may turn around before its last one.
    void MakeSet(DimensionSetMethod method, bool reverses = false)
    {
        // Four points give three members: a chain measures 20, 30 and 40, a baseline set 20, 50
        // and 90.
        for (const double x : { 0, 20, 50, 90 })
            Headless::CreatePoint({ x, 0, 0 });
        Open(dialog);
        user.Choose("m_dimensionSet/m_method", method);
        user.Pick(firstObject, { .point = {} }, KZUI_snap_pick);
        user.Pick(secondObject, { .point = { 20, 0, 0 } }, KZUI_snap_pick);
        // A place is picked for the first member alone. The later ones take over its height of 20
        // or are stepped from it.
        user.Pick(location, { .point = { 10, 20, 0 } });
        user.Pick(secondObject, { .point = { 50, 0, 0 } }, KZUI_snap_pick);
        // The undone member is picked once more. An undo that left it behind would show as a
        // fourth entry in the description.
        user.Undo();
        user.Pick(secondObject, { .point = { 50, 0, 0 } }, KZUI_snap_pick);
        if (reverses) {
            user.Press("m_reverseDimensionSetOffsetButton");
        }
        user.Pick(secondObject, { .point = { 90, 0, 0 } }, KZUI_snap_pick);
        // The members are in the part as soon as their picks are done, so Cancel gives up just the
        // one that would come next.
        user.Cancel();
    }

    static constexpr const char* dialog = "AnnotUI::UICompLinearDimension";
};

// The line spans 30 by 40 and is 50 long. A cursor close to it gets the length, one far to the
// right the height, one far above the width.
TEST_F(LinearDimension, IsWhatTheCursorChoseAndFollowsItsLine)
{
    for (const char* maker : { dialog, "AnnotUI::UICompRapidDimension" }) {
        SCOPED_TRACE(maker);
        const Tag line = CreateLine({}, { 30, 40, 0 });
        Open(maker);
        user.Pick(firstObject, line);
        EXPECT_EQ(TextAt({ 7, 26, 0 }), "50");
        EXPECT_EQ(TextAt({ 200, 20, 0 }), "40");
        EXPECT_EQ(TextAt({ 15, 200, 0 }), "30");
        MeasurementDimension* dimension = Finish({ 15, 200, 0 });
        Reshape(line, [](Headless::Shape& shape) { shape.end = { 60, 40, 0 }; });

        // An edit keeps the method settled at creation: a cursor at the right now reads 60, the
        // new width, where it read the height before. An explicit choice then changes it to the
        // height, which is still 40.
        Open(dialog, dimension);
        EXPECT_EQ(TextAt({ 200, 20, 0 }), "60");
        user.Choose(measurementMethod, MethodVertical);
        user.Okay();
        EXPECT_EQ(TextsInPart().back(), "40");
    }
}

TEST_F(LinearDimension, GoesToEachPlaneInWhichItsEdgeLies)
{
    WorkInModel();
    for (const Math::Point3& end : { Math::Point3 { 60, 0, 0 }, Math::Point3 { 0, 60, 0 } }) {
        Open("PMIUI::UICompLinearDimension");
        user.Pick(firstObject, CreateLine({}, end));
        // Held by value, so that it still has the matrix from before the button is pressed.
        const Math::Matrix3 former = Live()->GetOrientation();
        user.Press("m_origin/m_plane/m_alternatePlane");
        EXPECT_NE(Live()->GetOrientation(), former);
        EXPECT_EQ(Finish({ 30, 30, 0 })->GetValueText(), "60");
    }
}

TEST_F(LinearDimension, TakesInAnEditWhatItWasMadeOf)
{
    Open(dialog);
    user.Pick(firstObject, CreateLine({}, { 100, 0, 0 }));
    user.Pick(secondObject, CreateLine({ 0, 20, 0 }, { 100, 20, 0 }));
    Open(dialog, Finish({ 120, 10, 0 }));
    user.Pick(secondObject, CreateLine({ 0, 30, 0 }, { 100, 30, 0 }));
    user.Okay();
    EXPECT_EQ(TextsInPart(), Texts { "30" });
}

TEST_F(LinearDimension, PlacesItselfBesideTheModelWhereThereIsRoom)
{
    Headless::CreateBox({}, { 100, 300, 10 });
    const Tag edge = CreateLine({}, { 100, 0, 0 });
    WorkInModel();
    Open("PMIUI::UICompLinearDimension");
    // Switched on before the picks, since a pick of the edge then makes a dimension by itself,
    // with no place picked and no Finish.
    user.Switch("m_origin/m_autoPlacement", true);
    for (const double x : { 60, 10 })
        user.Pick(firstObject, { .object = edge, .point = { x, 0, 0 } });
    const ANNOT_annotation &first = *Headless::AskAnnotations().at(0), &second = *Headless::AskAnnotations().at(1);
    // Both keep the x at which the edge was picked. The first stands 45 below it, away from the
    // box; the second has to go lower by more than the first one's box height, or the two would
    // overlap.
    EXPECT_EQ(first.GetOrigin(), (Math::Point3 { 60, -45, 0 }));
    EXPECT_EQ(second.GetOrigin().x, 10);
    EXPECT_LT(second.GetOrigin().y, -45 - first.GetBoxHeight());
}

TEST_F(LinearDimension, OnTheSheetCanGoIntoAViewOnlyBeforeItMeasures)
{
    const auto canGo = [this] { return user.Control<UICOMP_selection>("m_origin/m_annotationView").CanTakeInput(); };
    Open(dialog);
    EXPECT_TRUE(canGo());
    user.Pick(firstObject, CreateLine({}, { 70, 0, 0 }));
    EXPECT_FALSE(canGo());
    Open(dialog, Finish({ 35, 55, 0 }));
    EXPECT_FALSE(canGo());
}

TEST_F(LinearDimension, GoesOnAsAChain)
{
    MakeSet(chainSet);
    EXPECT_EQ(DescribeDimensions(), "20 at 20; 30 at 20; 40 at 20; ");
}

// What a set decides for its members may not leak into later dimensions. The line at the end runs
// straight up, so a horizontal method left over from the chain would give 0 instead of 70, and an
// inherited height 20 instead of 55.
TEST_F(LinearDimension, IsInferredAndPlacedByTheUserAgainAfterASet)
{
    MakeSet(chainSet);
    MakeSet(chainSet);
    EXPECT_EQ(DescribeDimensions(), "20 at 20; 30 at 20; 40 at 20; 20 at 20; 30 at 20; 40 at 20; ");

    Open(dialog);
    user.Choose("m_dimensionSet/m_method", noSet);
    user.Pick(firstObject, CreateLine({}, { 0, 70, 0 }));
    EXPECT_EQ(LiveText(), "70");
    EXPECT_EQ(Finish({ 35, 55, 0 })->GetOrigin().y, 55);
}

// With its one member deleted from outside, the chain has no height to hand on. The dialog still
// measures from 20 to 50, which gives 30, but the place is the user's again, here 55.
TEST_F(LinearDimension, IsPlacedByTheUserWhenOthersDeleteTheOneBeforeIt)
{
    for (const double x : { 0, 20, 50 })
        Headless::CreatePoint({ x, 0, 0 });
    Open(dialog);
    user.Choose("m_dimensionSet/m_method", chainSet);
    user.Pick(firstObject, { .point = {} }, KZUI_snap_pick);
    user.Pick(secondObject, { .point = { 20, 0, 0 } }, KZUI_snap_pick);
    user.Pick(location, { .point = { 10, 20, 0 } });
    // Logging comes first and the update then carries the deletion out, while the dialog stays
    // open.
    UPDATE_log_entity_to_delete(Headless::AskAnnotations().back()->GetTag());
    UPDATE_do_update_no_message();
    user.Pick(secondObject, { .point = { 50, 0, 0 } }, KZUI_snap_pick);
    EXPECT_TRUE(user.Control<UICOMP_selection>(firstObject).CanTakeInput());
    Finish({ 35, 55, 0 });
    EXPECT_EQ(DescribeDimensions(), "30 at 55; ");
}

// Inside a set the first object and the view are already settled, so the one control is closed and
// the other hidden. Choosing no set in the same command brings both back, and the next dimension
// stands at 55 where it is placed, not at 20.
TEST_F(LinearDimension, LeavesItsSetWithinTheCommand)
{
    Headless::CreatePoint({});
    Headless::CreatePoint({ 20, 0, 0 });
    Open(dialog);
    user.Choose("m_dimensionSet/m_method", chainSet);
    user.Pick(firstObject, { .point = {} }, KZUI_snap_pick);
    user.Pick(secondObject, { .point = { 20, 0, 0 } }, KZUI_snap_pick);
    user.Pick(location, { .point = { 10, 20, 0 } });
    EXPECT_FALSE(user.Control<UICOMP_selection>(firstObject).CanTakeInput());
    EXPECT_FALSE(user.IsShown("m_origin/m_annotationView"));
    user.Choose("m_dimensionSet/m_method", noSet);
    EXPECT_TRUE(user.IsShown("m_origin/m_annotationView"));
    user.Pick(firstObject, CreateLine({}, { 70, 0, 0 }));
    EXPECT_EQ(Finish({ 35, 55, 0 })->GetOrigin().y, 55);
}

// Members of a baseline set measure from 0 and stand 10 apart, at 20, 30 and 40. Reversed, they go
// down from the first one, to 10 and 0. Turned into a chain, they measure from point to point and
// share the height of 20.
TEST_F(LinearDimension, GoesOnAsABaselineSetThatTurnsAround)
{
    MakeSet(baselineSet);
    EXPECT_EQ(DescribeDimensions(), "20 at 20; 50 at 30; 90 at 40; ");
    Open(dialog, Headless::AskAnnotations().back());
    user.Press("m_reverseDimensionSetOffsetButton");
    user.Okay();
    EXPECT_EQ(DescribeDimensions(), "20 at 20; 50 at 10; 90 at 0; ");

    Open(dialog, Headless::AskAnnotations().back());
    EXPECT_FALSE(user.IsShown("m_measurement")) << "the set says how its members measure";
    user.Choose("m_dimensionSet/m_method", chainSet);
    user.Okay();
    EXPECT_EQ(DescribeDimensions(), "20 at 20; 30 at 20; 40 at 20; ");
}

// A recreated member is listed last among the annotations, yet takes its old position in the set.
// The second round shows it: had the 50 gone to the end of the set, position 1 would hold the 90,
// and that one would be listed last.
TEST_F(LinearDimension, GoesBackToItsPlaceInTheSetWhenOthersDeleteItMeanwhile)
{
    MakeSet(baselineSet);
    const DimensionSet* set = OM::Cast<MeasurementDimension>(Headless::AskAnnotations().back())->GetSet();
    for (const char* editor : { dialog, "AnnotUI::UICompRapidDimension" }) {
        // Asked for in each round, as the tag from the round before belongs to a deleted
        // dimension.
        const Tag second = set->GetMembers().at(1);
        Open(editor, OM::TagToTypedPointer<OM::MethodicObject>(second));
        UPDATE_log_entity_to_delete(second);
        UPDATE_do_update_no_message();
        user.Okay();
        EXPECT_EQ(DescribeDimensions(), "20 at 20; 90 at 40; 50 at 30; ") << editor;
    }
}

// Reversal also moves the member that is already there: the 50 goes from 30 to 10, and the 90
// follows at 0.
TEST_F(LinearDimension, TurnsASetAroundBetweenTwoNewMembers)
{
    MakeSet(baselineSet, true);
    EXPECT_EQ(DescribeDimensions(), "20 at 20; 50 at 10; 90 at 0; ");
}

// The slanted guide runs 40 by 30, so its unit vector is (0.8, 0.6), and the line measures 30 *
// 0.8 + 40 * 0.6 = 48 along it. The other guide runs along z and shrinks to a point in this view.
TEST_F(LinearDimension, MeasuresAlongADirectionThatCanBeSeen)
{
    const Tag line = CreateLine({}, { 30, 40, 0 });
    const Tag alongView = CreateLine({ 90, 0, 0 }, { 90, 0, 10 }), slanted = CreateLine({ 100, 0, 0 }, { 140, 30, 0 });
    Open(dialog);
    user.Choose(measurementMethod, MethodParallel);
    user.Pick(firstObject, line);
    user.Switch("m_measurement/m_specifyDirection", true);
    user.Pick("m_measurement/m_direction", alongView);
    EXPECT_EQ(TakeMessages().size(), 1u);
    EXPECT_TRUE(IsInFocus("m_measurement/m_direction"));
    user.Pick("m_measurement/m_direction", slanted);
    EXPECT_EQ(Finish({ 0, 80, 0 })->GetValue(), 48);
}

// Turning the guide to run along z after the dimension is made leaves the dimension retained. A
// new guide along y releases it, and it then measures the 40 that the line rises.
TEST_F(LinearDimension, AsksForAnotherDirectionWhenItsOwnIsLost)
{
    const Tag line = CreateLine({}, { 30, 40, 0 }), guide = CreateLine({ 100, 0, 0 }, { 140, 30, 0 });
    Open(dialog);
    user.Choose(measurementMethod, MethodParallel);
    user.Pick(firstObject, line);
    user.Switch("m_measurement/m_specifyDirection", true);
    user.Pick("m_measurement/m_direction", guide);
    MeasurementDimension* dimension = Finish({ 0, 80, 0 });
    Reshape(guide, [](Headless::Shape& shape) { shape.end = { 100, 0, 10 }; });
    ASSERT_TRUE(dimension->IsRetained());

    Open(dialog, dimension);
    // Counts one text instead of comparing the whole list: other messages may accompany it, but
    // this one may not come twice.
    EXPECT_EQ(std::ranges::count(TakeMessages(), "The direction is not valid for the dimension."), 1);
    EXPECT_TRUE(IsInFocus("m_measurement/m_direction"));
    user.Pick("m_measurement/m_direction", CreateLine({ 200, 0, 0 }, { 200, 10, 0 }));
    user.Okay();
    EXPECT_EQ(TextsInPart(), Texts { "40" });
    EXPECT_FALSE(Headless::AskAnnotations().at(0)->IsRetained());
}

// The hole runs down in the sheet, so its depths can be seen. With the secondary callout on, one
// pick makes three dimensions: the callout, the depth of 20 and the thread depth of 15, in that
// order.
TEST_F(LinearDimension, GivesAHoleItsCalloutFromOnePick)
{
    const Tag hole = Headless::CreateHole({ 100, 80, 0 }, { 0, -20, 0 }, 8.5, "M10", 15);
    Open(dialog);
    user.Choose(measurementMethod, MethodCallout);
    user.Pick(firstObject, { .object = hole, .point = { 100, 70, 0 } });
    EXPECT_FALSE(user.Control<UICOMP_selection>(secondObject).ask_sensitivity());
    user.Switch("m_measurement/m_secondaryCallout", true);
    const auto* callout = OM::Cast<Annot::CalloutDimensionBuilder>(Dialog().ask_builder())->GetHoleCalloutSettings();
    EXPECT_TRUE(callout->GetIsCallout());
    EXPECT_FALSE(callout->GetChangePending()) << "the dialog has dealt with the new hole";
    Finish({ 100, 110, 0 });
    EXPECT_EQ(TextsInPart(), (Texts { "<O>8.5, M10", "20", "15" }));

    Open(dialog, Headless::AskAnnotations().at(1));
    user.Type("m_appendedText/m_after", " MIN");
    user.Okay();
    EXPECT_EQ(TextsInPart(), (Texts { "<O>8.5, M10", "20 MIN", "15" }));

    UPDATE_delete_objects_immediately({ hole });
    Open(dialog, Headless::AskAnnotations().at(1));
    user.Pick(firstObject,
        { .object = Headless::CreateHole({ 100, 80, 0 }, { 0, -25, 0 }, 8.5, "M10", 15), .point = { 100, 70, 0 } });
    user.Okay();
    EXPECT_EQ(TextsInPart(), (Texts { "<O>8.5, M10", "25 MIN", "15" }));
}

// One text goes in with Enter, the other with Type and straight on to Finish, so both ways have to
// reach the dimension. The text after the value continues its line; the one below starts a new
// one.
TEST_F(LinearDimension, KeepsTheLinesThatAreTypedBesideIt)
{
    Open(dialog);
    user.Pick(firstObject, Headless::CreateLine({}, { 100, 0, 0 }));
    user.Enter("m_appendedText/m_after", " TYP\nMIN");
    user.Type("m_appendedText/m_below", "A\nB");
    Finish({ 50, 20, 0 });
    EXPECT_EQ(TextsInPart(), Texts { "100 TYP\nMIN\nA\nB" });
}

TEST_F(LinearDimension, TakesDeviationsWithAPointOrACommaAndNothingElse)
{
    const std::string tolerance = "m_style/m_dimensionSettings/m_tolerance/";
    Open(dialog);
    user.Pick(firstObject, Headless::CreateLine({}, { 100, 0, 0 }));
    user.Choose(tolerance + "m_toleranceType", "Bilateral");
    user.Enter(tolerance + "m_toleranceText", "0,2");
    // None of these may change the lower deviation, which stays at 0.1 in the result. A comma is a
    // decimal sign in "0,2", but not beside a point as in "1,000.5".
    for (const char* text : { "abc", "1,000.5", "+-0.1", "" })
        EXPECT_FALSE(user.Enter(tolerance + "m_lowerToleranceText", text)) << text;
    Finish({ 50, 20, 0 });
    EXPECT_EQ(TextsInPart(), Texts { "100 +0.2/-0.1" });
}

// This hole runs along z, so its depth has no length in the view. The switch is set before the
// pick, as the messages are read right after the pick.
TEST_F(LinearDimension, TellsThatADepthCantBeSeenOnlyWhenItIsWanted)
{
    const Tag hole = Headless::CreateHole({ 100, 80, 0 }, { 0, 0, -20 }, 8.5);
    for (const bool showsDepth : { false, true }) {
        Open(dialog);
        user.Choose(measurementMethod, MethodCallout);
        user.Switch("m_measurement/m_secondaryCallout", showsDepth);
        user.Pick(firstObject, { .object = hole, .point = { 100, 80, 0 } });
        EXPECT_EQ(TakeMessages(),
            showsDepth ? Texts { "No secondary dimension can be created for the hole depth in this plane." } : Texts());
        user.Cancel();
    }
}

// The axis is picked once and serves both diameters: the line at 10 gives 20, the one at 16 gives
// 32.
TEST_F(LinearDimension, KeepsTheAxisOfAShaftFromOneDiameterToTheNext)
{
    const Tag axis = CreateLine({}, { 100, 0, 0 });
    const Tag thin = CreateLine({ 0, 10, 0 }, { 40, 10, 0 }), thick = CreateLine({ 40, 16, 0 }, { 100, 16, 0 });
    Open(dialog);
    user.Choose(measurementMethod, MethodCylinder);
    user.Switch("m_useBaseline", true);
    user.Pick(firstObject, { .object = axis, .point = { 50, 0, 0 } });
    user.Pick(secondObject, { .object = thin, .point = { 20, 10, 0 } });
    user.Pick(location, { .point = { -20, 0, 0 } });
    user.Pick(secondObject, { .object = thick, .point = { 70, 16, 0 } });
    Open(dialog, Finish({ 130, 0, 0 }));
    // Trying the vertical method and going back may not cost the dimension its axis, from which
    // the 32 is doubled.
    for (const int tried : { MethodVertical, MethodCylinder })
        user.Choose(measurementMethod, tried);
    user.Okay();
    EXPECT_EQ(TextsInPart(), (Texts { "<O>20", "<O>32" }));
}

// At the origin the snap finds the end of the edge, so the dimension depends on it until the edit.
// Once that side is moved to the point at (0, 50), deleting the edge may not leave the dimension
// retained.
TEST_F(LinearDimension, OfPmiLetsGoOfAnEdgeFromWhichItWasMoved)
{
    WorkInModel();
    const Tag edge = CreateLine({}, { 100, 0, 0 });
    for (const double x : { 0, 100 })
        Headless::CreatePoint({ x, 50, 0 });
    Open("PMIUI::UICompLinearDimension");
    user.Pick(firstObject, { .point = {} }, KZUI_snap_pick);
    user.Pick(secondObject, { .point = { 100, 50, 0 } }, KZUI_snap_pick);
    MeasurementDimension* dimension = Finish({ 50, 70, 0 });
    Open("PMIUI::UICompLinearDimension", dimension);
    user.Pick(firstObject, { .point = { 0, 50, 0 } }, KZUI_snap_pick);
    user.Okay();
    UPDATE_delete_objects_immediately({ edge });
    EXPECT_FALSE(dimension->IsRetained());
}

TEST_F(LinearDimension, OfPmiTakesItsChainAlongIntoAnotherPlane)
{
    WorkInModel();
    for (const double x : { 0, 20, 50 })
        Headless::CreatePoint({ x, 0, 0 });
    Open("PMIUI::UICompLinearDimension");
    user.Choose("m_dimensionSet/m_method", chainSet);
    user.Pick(firstObject, { .point = {} }, KZUI_snap_pick);
    user.Pick(secondObject, { .point = { 20, 0, 0 } }, KZUI_snap_pick);
    user.Pick(location, { .point = { 10, 20, 0 } });
    user.Pick(secondObject, { .point = { 50, 0, 0 } }, KZUI_snap_pick);
    user.Cancel();
    const std::vector<MeasurementDimension*> members = OM::AskObjectsOfPart<MeasurementDimension>(part);
    ASSERT_EQ(members.size(), 2u);
    const Math::Matrix3 former = members[0]->GetOrientation();
    Open("PMIUI::UICompLinearDimension", members[0]);
    user.Press("m_origin/m_plane/m_alternatePlane");
    user.Okay();
    EXPECT_NE(members[0]->GetOrientation(), former);
    EXPECT_EQ(members[1]->GetOrientation(), members[0]->GetOrientation());
}

// The line covers 0 to 50. In a chain, 80 is nearer to 50 and -30 nearer to 0, so both measure 30.
// A baseline set picked at 10 begins at 0 and reads 15 or 80; picked at 40 it begins at 50, and
// the point at 15 is 35 away.
TEST_F(LinearDimension, IsTheSameWhicheverWayItsLineWasDrawn)
{
    // A chain goes on from the nearer end; a baseline set begins at the end by which the line was picked.
    const struct {
        DimensionSetMethod method;
        double picked, next;
        const char* text;
    } sets[] {
        { chainSet, 10, 80, "50 at 20; 30 at 20; " },
        { chainSet, 40, -30, "50 at 20; 30 at 20; " },
        { baselineSet, 10, 15, "50 at 20; 15 at 30; " },
        { baselineSet, 10, 80, "50 at 20; 80 at 30; " },
        { baselineSet, 40, 15, "50 at 20; 35 at 30; " },
    };
    for (const double next : { -30, 15, 80 })
        Headless::CreatePoint({ next, 0, 0 });
    for (const auto& [from, to] : { std::pair(0.0, 50.0), { 50.0, 0.0 } })
        for (const auto& [method, picked, next, text] : sets) {
            SCOPED_TRACE(STR_format("from %g to %g, at %g, then %g", from, to, picked, next));
            const Tag line = CreateLine({ from, 0, 0 }, { to, 0, 0 });
            Open(dialog);
            user.Choose("m_dimensionSet/m_method", method);
            user.Pick(firstObject, { .object = line, .point = { picked, 0, 0 } });
            user.Pick(location, { .point = { 25, 20, 0 } });
            user.Pick(secondObject, { .point = { next, 0, 0 } }, KZUI_snap_pick);
            user.Cancel();
            EXPECT_EQ(DescribeDimensions(), text);

            // Turned into the other kind of set and back, it is the same.
            for (const int other : { method == chainSet ? baselineSet : chainSet, method }) {
                Open(dialog, Headless::AskAnnotations().at(1));
                user.Choose("m_dimensionSet/m_method", other);
                user.Okay();
            }
            EXPECT_EQ(DescribeDimensions(), text);
            // The line goes along with the annotations, as DescribeDimensions reads the whole part
            // and the next round has to start with none.
            std::vector old { line };
            for (const ANNOT_annotation* annotation : Headless::AskAnnotations())
                old.push_back(annotation->GetTag());
            UPDATE_delete_objects_immediately(old);
        }

    // A second line joins the end by which the first one was picked.
    for (const auto& [from, to] : { std::pair(0.0, 100.0), { 100.0, 0.0 } }) {
        // Picked at 80, the first line gives its end at 100 whichever way it was drawn. The second
        // is picked at 70 and gives its end at 90, so the distance is 10.
        Open(dialog);
        user.Pick(firstObject, { .object = CreateLine({ from, -40, 0 }, { to, -40, 0 }), .point = { 80, -40, 0 } });
        Open(dialog, Finish({ 50, -60, 0 }));
        user.Pick(secondObject, { .object = CreateLine({ 20, -20, 0 }, { 90, -20, 0 }), .point = { 70, -20, 0 } });
        EXPECT_EQ(LiveText(), "10");
        user.Cancel();
    }
}

// Two half circles of radius 20 face away from each other. Their centres are 90 apart; their
// outermost points lie at -20 and 110, which makes 130.
TEST_F(LinearDimension, AlternatesBetweenTheCentresAndTheEndsOfASlot)
{
    constexpr double pi = std::numbers::pi;
    Headless::CreateArc({}, 20, pi / 2, 3 * pi / 2);
    Headless::CreateArc({ 90, 0, 0 }, 20, -pi / 2, pi / 2);
    Open(dialog);
    user.Choose(measurementMethod, MethodHorizontal);
    user.Pick(firstObject, { .point = {} }, KZUI_snap_pick);
    user.Pick(secondObject, { .point = { 90, 0, 0 } }, KZUI_snap_pick);
    EXPECT_EQ(LiveText(), "90");
    ChooseFromMenu(user, "Alternate Dimension Endpoints");
    Finish({ 45, 60, 0 });
    EXPECT_EQ(TextsInPart(), Texts { "130" });
}

TEST_F(LinearDimension, DrivesASketchOnlyOnceForTheSameReferences)
{
    Headless::CreateSketch();
    const Tag line = CreateLine({}, { 100, 0, 0 });
    Open(dialog);
    user.Pick(firstObject, line);
    EXPECT_TRUE(Finish({ 50, 30, 0 })->IsDriving());

    Open(dialog);
    user.Pick(firstObject, line);
    user.Pick(location, { .point = { 50, 60, 0 } });
    EXPECT_EQ(TakeMessages(), Texts { "An identical sketch dimension exists." });
    user.Choose("m_driving/m_method", DrivingValue::reference);
    EXPECT_FALSE(Finish({ 50, 60, 0 })->IsDriving());
    EXPECT_EQ(TextsInPart().size(), 2u);

    Open(dialog);
    user.Choose("m_driving/m_method", DrivingValue::inferred);
    user.Pick(firstObject, CreateLine({ 0, 9, 0 }, { 60, 9, 0 }));
    EXPECT_EQ(user.Control<UICOMP_double>("m_driving/m_number").ask_value(), 60);
    Open(dialog, Finish({ 50, 90, 0 }));
    // An edit may not make a twin either: moving the 60 onto the first line brings the same
    // message, and after Okay it still measures its own line.
    user.Pick(firstObject, line);
    EXPECT_EQ(TakeMessages(), Texts { "An identical sketch dimension exists." });
    user.Okay();
    EXPECT_EQ(TextsInPart().back(), "60");
}

// Length and width of one line are different measurements, so the second isn't refused as
// identical. The cursor goes to the place before the dimension is finished there, since its
// position chooses between 50 and 30.
TEST_F(LinearDimension, OfASlantedLineDrivesItsWidthBesideItsLength)
{
    Headless::CreateSketch();
    const Tag line = CreateLine({}, { 30, 40, 0 });
    for (const Math::Point3& place : { Math::Point3 { 5, 35, 0 }, { 15, 80, 0 } }) {
        Open(dialog);
        user.Pick(firstObject, line);
        user.MoveCursor(place);
        Finish(place);
    }
    TakeMessages();
    EXPECT_EQ(TextsInPart(), (Texts { "50", "30" }));
}

TEST_F(LinearDimension, CanBeMovedBesideATwinOfItsSketch)
{
    Headless::CreateSketch();
    std::vector<MeasurementDimension*> twins;
    for (const double y : { 0, 9 }) {
        Open(dialog);
        user.Pick(firstObject, CreateLine({ 0, y, 0 }, { 100, y, 0 }));
        twins.push_back(Finish({ 50, 30 + y, 0 }));
    }
    // Gives the second dimension the measurand of the first from outside the dialog, which makes
    // them identical. Moving one of them adds no new twin, so the edit has to pass without the
    // message.
    twins[1]->Remeasure(twins[0]->GetDefinition().measurand);
    Open(dialog, twins[1]);
    user.Pick(location, { .point = { 50, 90, 0 } });
    user.Okay();
    EXPECT_EQ(TakeMessages(), Texts {});
    EXPECT_EQ(twins[1]->GetOrigin().y, 90);
}

TEST_F(LinearDimension, DrivesWithNoNegativeLengthNewOrEdited)
{
    Headless::CreateSketch();
    const char* length = "m_driving/m_number";
    Open(dialog);
    user.Pick(firstObject, CreateLine({}, { 100, 0, 0 }));
    // For a new dimension the bad length holds up the placement: the preview is still live after
    // the location pick. In an edit the value is refused at once, with a message, and the field
    // goes back to 5.
    user.Enter(length, "-5");
    user.Pick(location, { .point = { 50, 30, 0 } });
    EXPECT_TRUE(Live()) << "it isn't placed";
    user.Enter(length, "5");
    Open(dialog, Finish({ 50, 30, 0 }));
    TakeMessages();
    user.Enter(length, "-5");
    EXPECT_EQ(TakeMessages(), Texts { ERROR_decode(drivingValueIsIllegal) });
    EXPECT_EQ(user.Control<UICOMP_double>(length).ask_value(), 5);
    user.Okay();
}

// The picks are snapped to the ends of two lines, but the sets have to contain the lines
// themselves. The dimension is opened again before they are read, so they come from what it stored
// and not from the picks.
TEST_F(LinearDimension, OfPmiIsDirectedFromOneSetOfObjectsToAnother)
{
    WorkInModel();
    GetRoot(part)->allowsDirectedDimensions = true;
    const Tag from = CreateLine({}, { 0, 50, 0 }), to = CreateLine({ 70, 0, 0 }, { 70, 50, 0 });
    Open("PMIUI::UICompLinearDimension");
    user.Choose("m_measurementType", directedMeasurement);
    user.Pick(firstObject, { .point = {} }, KZUI_snap_pick);
    user.Pick(secondObject, { .point = { 70, 0, 0 } }, KZUI_snap_pick);
    Open("PMIUI::UICompLinearDimension", Finish({ 35, -30, 0 }));
    EXPECT_EQ(user.Control<UICOMP_enum>("m_measurementType").ask_value(), directedMeasurement);
    const AnnotUI::UICompAssociatedObjectsSets* sets = Dialog().GetAssociatedObjectsSets();
    EXPECT_EQ(sets->GetObjectsSet1()->GetObjects()->flatten(), std::vector { from });
    EXPECT_EQ(sets->GetObjectsSet2()->GetObjects()->flatten(), std::vector { to });
}

}

}
