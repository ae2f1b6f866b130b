/*
 * Runs the text dialog as a whole, so that text entry, placement, leaders and associativity act on
 * one annotation. Each test opens the dialog on a new or an existing text, plays the user's steps
 * and then checks the annotation that remains in the part. Several tests end with Cancel or
 * without a pick, to show which steps take effect at once and which leave the annotation as it
 * was.
 */
#include "host/dialog/named_properties.h"
#include "host/part/model_update.h"
#include "tests/origin/placement_dialog.h"
#include "tests/support/near.h"
#include "tests/support/text_annotation.h"
#include "tests/support/text_dialog.h"

namespace Quor::Tests {

using Math::ExpectNear;

namespace {

// The blocks work together.
using TextPlacement = OriginTest;

}

TEST_F(TextPlacement, PressDragOnAFaceMakesALeader)
{
    const Tag face = Headless::FacesOf(Headless::CreateBox({ 0, 0, 0 }, { 40, 40, 40 })).back();
    user.Open(textDialog);
    user.Enter("m_text", "BURRS");
    const Tag annotation = Block().GetPreviewObject();
    // The press on the face gives the leader its end, and the release gives the text its origin at
    // { 85, 95, 0 }. The cursor position in between must leave no trace.
    user.Pick(location, { .object = face, .point = { 20, 20, 40 } }, KZUI_drag_start);
    user.MoveCursor({ 80, 90, 0 }, model);
    user.Pick(location, { .point = { 85, 95, 0 } }, KZUI_drag_end);
    // The release has already placed the annotation, so Cancel must not take it away.
    user.Cancel();

    const auto* placed = OM::TagToTypedPointer<ANNOT_annotation>(annotation);
    // A fatal check, because the lines below read through the pointer.
    ASSERT_TRUE(placed);
    ExpectNear(placed->GetOrigin(), { 85, 95, 0 });
    ASSERT_EQ(placed->GetNumLeaders(), 1);
    EXPECT_EQ(placed->GetLeaderDefinition(0).GetTerminatorObject(), face);
}

TEST_F(TextPlacement, LeavesAnAnnotationAloneThatIsOnlyLookedAt)
{
    const Tag line = Headless::CreateLine({ 0, 0, 0 }, { 100, 0, 0 });
    ANNOT_annotation* text = Headless::CreateText("TEXT", { 10, 20, 0 });
    text->SetOriginDefinition({ .type = originRelativeToGeometry, .associatedObject = line });
    // Taken before the dialog opens, so that changes made by opening, by moving the cursor or by
    // Okay would all show up in the comparison.
    const Annot::GlueBuilderData before = text->GetData();
    user.Open(textDialog, text);
    user.MoveCursor({ 50, 60, 0 }, model);
    user.Okay();

    const Annot::GlueBuilderData after = text->GetData();
    ExpectNear(after.origin, before.origin);
    EXPECT_EQ(after.originDefinition, before.originDefinition);
    EXPECT_EQ(after.anchor, before.anchor);
    EXPECT_EQ(after.relativeToGeometry, before.relativeToGeometry);
    EXPECT_EQ(after.view, before.view);
    EXPECT_EQ(after.plane, before.plane);
}

TEST_F(TextPlacement, PlacesByItselfAsSoonAsTheTextIsThere)
{
    Headless::CreateLine({ 0, 0, 0 }, { 100, 100, 0 });
    user.Open(textDialog);
    // Both switches must be on before the text is entered, because entering it is what sets off
    // the placement; there is no pick in this test.
    UI::FW::SetLogicalProperty(&Block(), "CanDoAutoPlacement", true);
    Block().SetAutoPlacementOption(true);
    user.Enter("m_text", "BURRS");
    user.Cancel();

    const auto placed = OM::AskObjectsOfPart<ANNOT_annotation>(part);
    // Exactly one annotation may remain: the placed text must survive Cancel, and no further
    // preview may be left beside it.
    ASSERT_EQ(placed.size(), 1u);
    ExpectNear(placed[0]->GetOrigin(), { -15, 0, 0 });
}

TEST_F(TextPlacement, LetsGoOfTheViewWhenALeaderTiesTheTextToAnObject)
{
    const Tag line = Headless::CreateLine({ 0, 0, 0 }, { 100, 0, 0 }), point = Headless::CreatePoint({ 5, 5, 0 });
    ANNOT_annotation* text = Headless::CreateText("TEXT", { 10, 20, 0 });
    text->SetOriginDefinition({ .type = originRelativeToView, .associatedObject = model });
    user.Open(textDialog, text);
    Annot::GlueBuilderData data = text->GetData();
    data.leaders.GetLeaderList().emplace_back().SetTerminatorObject(point);
    // A leader that ends on a mere point leaves the tie to the view alone. The data keeps that
    // leader, so the second call sees two, and the one that ends on the line makes the text drop
    // its associative origin.
    Block().UpdateFromLeaderAdded(data);
    EXPECT_TRUE(text->HasAssociativeOrigin());
    data.leaders.GetLeaderList().emplace_back().SetTerminatorObject(line);
    Block().UpdateFromLeaderAdded(data);
    EXPECT_FALSE(text->HasAssociativeOrigin());
}

TEST_F(TextPlacement, OffersANewPlaceToATextThatLostItsPoint)
{
    const Tag point = Headless::CreatePoint({ 5, 5, 0 });
    ANNOT_annotation* text = Headless::CreateText("TEXT");
    ANN_ORIGIN_associate_to_point(text->GetTag(), point, NULL_TAG, true);
    // The point has to be gone before the dialog opens, so that it meets a text whose origin has
    // lost its reference.
    UPDATE_delete_objects_immediately({ point });
    user.Open(textDialog, text);
    const auto& alignment = user.Control("m_origin/m_alignment");
    EXPECT_FALSE(alignment.ask_sensitivity());

    // Picking a new place replaces the lost reference, which makes the alignment usable again and,
    // after Okay, leaves the text no longer retained.
    user.Pick(location, { .point = { 50, 60, 0 } });
    EXPECT_TRUE(alignment.ask_sensitivity());
    user.Okay();
    EXPECT_FALSE(text->IsRetained());
    ExpectNear(text->GetOrigin(), { 50, 60, 0 });
}

}
