/*
 * Tests circular centerlines through holes, both the type that finds its own center and the type
 * whose first pick is the center. Most tests pick holes in the dialog, then move, delete or
 * deselect some and check the circle, its handles and their extensions. The fixture's three holes
 * lie 25 from (10, 20), which is where the expected circles come from. Handle indexes count the
 * holes on the circle and leave out a picked center, so handle 0 belongs to the second pick in the
 * center point type.
 */
#include "host/controls/type_chooser.h"
#include "host/pmi/pmi_object.h"
#include "host/pmi/pmi_root.h"
#include "tests/centerline/centerline_test.h"
#include "tests/support/near.h"

namespace Quor::Tests {

namespace {

class BoltCircle : public CenterlineTest {
protected:
    // A wrong count is reported but does not stop the test; with no centerline at all, at(0)
    // throws. The cast relies on the tests making nothing but circular centerlines.
    Annot::CircleCenterline& Only() const
    {
        EXPECT_EQ(All().size(), 1u);
        return static_cast<Annot::CircleCenterline&>(*All().at(0));
    }

    void ExpectCircle(const Math::Point3& center, double radius) const
    {
        EXPECT_NEAR(Distance(Only().GetCircle().center, center), 0, 1e-9);
        EXPECT_NEAR(Only().GetCircle().radius, radius, 1e-9);
    }

    void OpenWithCenterPoint()
    {
        user.Open(boltCircle);
        // A failed ASSERT leaves this helper but not the test that called it.
        ASSERT_TRUE(Dialog().ask_types_block()->user_choose(Annot::CircleCenterline::centerPoint));
    }

    // Drags leave traces of rounding.
    std::vector<double> Extensions() const
    {
        // Rounding to nine decimals lets tests compare with whole numbers exactly: 2.9999999999
        // becomes 3.
        std::vector<double> extensions = Dialog().GetCenterlineBuilder()->GetIndividualExtensions();
        for (double& extension : extensions)
            extension = std::round(extension * 1e9) / 1e9;
        return extensions;
    }
};

TEST_F(BoltCircle, GoesThroughItsHolesAndFollowsThem)
{
    user.Open(boltCircle);
    Pick(holes);
    ExpectCircle({ 10, 20, 0 }, 25);
    EXPECT_EQ(Dialog().GetAssociativityHandleCount(), 3);
    // The offset from the center is (20, 15), so this fourth hole is also 25 away and fits.
    Pick({ Hole(30, 35) });
    user.Okay();
    EXPECT_EQ(Only().GetNumAssociatedObjects(), 4);
    EXPECT_EQ(PMI::PmiObject::Find(Only().GetTag())->requirementNumber, 1) << "previews give theirs back";

    // Moves what the centerline itself has on record and not the fixture's list, so the fourth
    // hole goes along and the circle keeps its radius.
    for (const ANN_ASSOC_object_s& record : Annot::AssociationRecords(Only().GetRecords()))
        Headless::Move(record.object, { 5, 0, 0 });
    UPDATE_do_update_no_message();
    ExpectCircle({ 15, 20, 0 }, 25);
}

TEST_F(BoltCircle, NeedsHolesOnOneCircle)
{
    // Hole (30, 36) is about 25.6 from the center and misses the circle of the first three. The
    // second case has its holes in a row, and no circle passes through three points of a line.
    const std::pair<std::vector<Tag>, int> cases[] {
        { { holes[0], holes[1], holes[2], Hole(30, 36) }, Annot::objectIsOffCenterline },
        { { Hole(0, 0), Hole(10, 0), Hole(30, 0) }, Annot::objectsGiveNoCenterline },
    };
    for (const auto& [picks, code] : cases) {
        user.Open(boltCircle);
        Pick(picks);
        EXPECT_EQ(LastMessage(), ERROR_decode(code));
        EXPECT_TRUE(All().empty());
        EXPECT_FALSE(user.Okay());
    }
    // Okay was refused, so the dialog of the last case is still open to turn down a line.
    EXPECT_FALSE(Dialog().GetObjectSelection()->user_pick({ .object = Headless::CreateLine({}, { 9, 0, 0 }) }));
}

TEST_F(BoltCircle, LiesAroundItsCenterPointWhichHasNoHandle)
{
    OpenWithCenterPoint();
    user.Switch("m_settings/m_individualDistance", true);
    const Tag hub = Hole(10, 20);
    Pick({ hub, holes[0], holes[1] });
    ExpectCircle({ 10, 20, 0 }, 25);
    EXPECT_EQ(Dialog().GetAssociativityHandleCount(), 2);
    // The handle of the last pick is the current one: index 1 is holes[1], as the hub is not
    // counted.
    EXPECT_EQ(Dialog().GetCurrentHandleIndex(), 1);
    EXPECT_EQ(Extensions().size(), 2u);

    ASSERT_TRUE(Dialog().GetObjectSelection()->user_deselect(hub));
    // Without its center the circle cannot stand, and the remaining picks do not keep a preview
    // alive.
    EXPECT_TRUE(All().empty() && Extensions().empty() && Associated().ask_picks().empty());
}

TEST_F(BoltCircle, KeepsTheExtensionOfEachHoleWhenAnotherGoes)
{
    user.Open(boltCircle);
    user.Switch("m_settings/m_individualDistance", true);
    Pick({ holes[0], holes[1], holes[2], Hole(30, 35) });
    for (int i = 0; i < 4; i++) {
        // A click makes the handle current, and the extension handles then act on that hole. The
        // four holes get the extensions 1, 2, 3 and 4.
        user.Click(Dialog().GetAssociativityHandle(i)->GetDragHandle());
        user.DragTo(Dialog().GetExtensionHandles()[0], i + 1);
    }
    ChooseAt(1, "Remove");
    EXPECT_EQ(Extensions(), (std::vector { 1.0, 3.0, 4.0 }));
    EXPECT_EQ(Associated().ask_picks().size(), 3u);
    user.Okay();

    const auto [start, end] = Only().GetLines().at(1);
    EXPECT_NEAR(Distance(start, end), 2 * (3 + 3), 1e-9);
    user.Open(boltCircle, &Only());
    EXPECT_EQ(Extensions(), (std::vector { 1.0, 3.0, 4.0 }));
}

TEST_F(BoltCircle, DropsTheExtensionOfTheHoleThatBecomesItsCenter)
{
    const Tag hub = Hole(10, 20);
    OpenWithCenterPoint();
    user.Switch("m_settings/m_individualDistance", true);
    Pick({ hub, holes[0], holes[1] });
    // The current handle is that of holes[1], the last pick. When the hub goes, holes[0] moves up
    // to be the center and its extension is dropped, which leaves the 8.
    user.DragTo(Dialog().GetExtensionHandles()[0], 8);
    ChooseFromMenu(user, "Remove", { .object = hub });
    EXPECT_EQ(Extensions(), std::vector { 8.0 });
}

TEST_F(BoltCircle, HasItsHandlesOnTheirHolesAgainAfterAnUndo)
{
    const Tag hub = Hole(10, 20);
    OpenWithCenterPoint();
    Pick({ hub, holes[0], holes[1], holes[2] });
    ASSERT_TRUE(Dialog().GetObjectSelection()->user_deselect(holes[1]));
    user.Undo();
    // Handle 2 is holes[2] provided that the undo put holes[1] back in its old place. Had it been
    // added at the end, this would remove holes[1] instead.
    ChooseAt(2, "Remove");
    EXPECT_EQ(Dialog().GetObjectSelection()->flatten(), (std::vector { hub, holes[0], holes[1] }));
    for (const int i : { 0, 1 })
        ExpectNear(
            Dialog().GetAssociativityHandle(i)->GetDragHandle()->ask_origin(), Headless::ShapeOf(holes[i]).centre);
}

TEST_F(BoltCircle, SaysWhyItRefusesAHoleThatHasMovedOffIt)
{
    // Four holes are needed here, since three moved holes would just give another circle. With a
    // center point two are enough: after the move holes[1] is 32 from the center and holes[0]
    // still 25.
    Make(boltCircle, { holes[0], holes[1], holes[2], Hole(30, 35) });
    OpenWithCenterPoint();
    Pick({ Hole(10, 20), holes[0], holes[1] });
    user.Okay();
    Headless::Move(holes[1], { 0, 7, 0 });
    UPDATE_do_update_no_message();
    for (Annot::CenterlineObject* circle : All()) {
        user.Open(boltCircle, circle);
        EXPECT_FALSE(user.Okay());
        EXPECT_EQ(LastMessage(), ERROR_decode(Annot::objectIsOffCenterline));
        user.Cancel();
    }
}

TEST_F(BoltCircle, IsRetainedUntilItsLostHoleIsRemoved)
{
    const Tag fourth = Hole(30, 35);
    Make(boltCircle, { holes[0], fourth, holes[1], holes[2] });
    Delete(fourth);
    EXPECT_TRUE(Only().IsRetained());

    for (const Tag hole : holes)
        Headless::Move(hole, { 5, 0, 0 });
    UPDATE_do_update_no_message();
    user.Open(boltCircle, &Only());
    EXPECT_TRUE(Dialog().GetAssociativityHandle(1)->IsRetained());
    user.Switch("m_settings/m_individualDistance", true);
    // The three holes that are left still fix the circle, so it follows their move although the
    // lost one is not yet removed.
    ExpectCircle({ 15, 20, 0 }, 25);
    EXPECT_FALSE(user.Switch("m_fullCircle", false));
    ChooseAt(1, "Remove");
    user.Okay();
    EXPECT_FALSE(Only().IsRetained());
    ExpectCircle({ 15, 20, 0 }, 25);
}

TEST_F(BoltCircle, TakesTheNextPickForALostCenter)
{
    const Tag hub = Hole(10, 20);
    OpenWithCenterPoint();
    Pick({ hub, holes[0], holes[1] });
    user.Okay();
    Delete(hub);

    // Around the new center, only the first hole fits.
    const Tag newHub = Hole(25, 20);
    user.Open(boltCircle, &Only());
    EXPECT_STREQ(Dialog().GetObjectSelection()->ask_cue(), "Define position for center point");
    Pick({ newHub });
    // From (25, 20) holes[0] is 10 away and holes[1] about 29, so the second one is dropped from
    // the associated objects.
    EXPECT_EQ(Associated().flatten(), (std::vector { newHub, holes[0] }));
    user.Okay();
    EXPECT_FALSE(Only().IsRetained());
    ExpectCircle({ 25, 20, 0 }, 10);
}

TEST_F(BoltCircle, IsHiddenWhileAnEditLeavesItTooFewHoles)
{
    Make(boltCircle, holes);
    user.Open(boltCircle, &Only());
    // The menu refuses a removal that would leave two holes, while a deselection is let through
    // and hides the centerline until there are enough again.
    ChooseAt(0, "Remove");
    EXPECT_EQ(LastMessage(), "This object cannot be removed from the centerline.");

    ASSERT_TRUE(Dialog().GetObjectSelection()->user_deselect(holes[0]));
    EXPECT_TRUE(Only().hidden);
    EXPECT_FALSE(user.Okay());
    user.Cancel();
    EXPECT_FALSE(Only().hidden);
}

TEST_F(BoltCircle, CanBeGivenTheOtherType)
{
    Make(boltCircle, holes);
    user.Open(boltCircle, &Only());
    ASSERT_TRUE(Dialog().ask_types_block()->user_choose(Annot::CircleCenterline::centerPoint));
    EXPECT_TRUE(Only().hidden);
    // The old holes do not count for the new type. The first pick is the center (35, 20), and the
    // hole at (35, 30) gives the radius 10.
    Pick({ holes[0], Hole(35, 30) });
    user.Okay();
    EXPECT_FALSE(Only().hidden);
    ExpectCircle({ 35, 20, 0 }, 10);
}

TEST_F(BoltCircle, LeavesAssociatedObjectsAloneThatTheUserHasEdited)
{
    user.Open(boltCircle);
    Pick({ holes[0], holes[1] });
    user.Deselect(associatedObjects, holes[0]);
    Pick({ holes[2] });
    // Once the user has taken an object out of this list, later picks are no longer added to it,
    // so holes[2] is missing.
    EXPECT_EQ(Associated().flatten(), std::vector { holes[1] });

    user.Deselect(associatedObjects, holes[1]);
    EXPECT_FALSE(user.Okay());
}

}

}
