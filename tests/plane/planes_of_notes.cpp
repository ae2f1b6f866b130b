// The plane block at work in the dialog of PMI notes.

#include "host/annotation/core/annotation_report.h"
#include "host/blocks/style/style_block.h"
#include "tests/plane/plane_test.h"
#include "tests/support/near.h"

namespace Quor::Tests {

using Math::ExpectNear;

namespace {

class PlaneOfNote : public PlaneTest {
protected:
    PlaneOfNote() : PlaneTest("Quor::PMIUI::UICompPmiNote", noteText) {}

    // The rows of an orientation are its x axis, y axis and normal, so row 2 tells which way the
    // note faces.
    Math::Vector3 Normal() { return Row(Annotation().GetOrientation(), 2); }

    const Tag edge = Headless::CreateLine({ 0, 0, 0 }, { 100, 60, 40 });
    const Math::Vector3 facing = Row(OM::TagToTypedPointer<VIEW_base>(view)->matrix, 2);
};

TEST_F(PlaneOfNote, IsUndoneStepByStep)
{
    Open();
    user.PressKey("A", alt);
    user.PressKey("L", alt);
    ExpectNear(Normal(), { 0, 0, 1 });
    EXPECT_EQ(AskShown().size(), 1u);

    // Each undo takes back one key press: the first opens the lock and brings all rectangles back,
    // the second returns from the XY plane to the one that faces the viewer.
    user.Undo();
    EXPECT_FALSE(IsOn(lock));
    EXPECT_EQ(AskShown(), everyPlane);
    user.Undo();
    ExpectNear(Normal(), facing);
    ExpectNear(Row(Place().GetOrientation(), 2), facing);

    // The lock was undone before the note was placed, so the next dialog must not find it.
    Open();
    EXPECT_FALSE(IsOn(lock));
}

TEST_F(PlaneOfNote, IsNoLongerTheUsersOwnAfterTheLockIsOpened)
{
    Open();
    // The first round keeps the method the dialog opened with, the second uses one the user
    // clicked. Locking and unlocking must give back the same method in both.
    for (const auto chosen : { Block().GetPlaneMethod(), UICompPlane::ycZcPlane }) {
        Click(chosen).Ignore();  // It lies on the first already
        user.Switch(lock, true);
        user.Switch(lock, false);
        EXPECT_EQ(Block().GetPlaneMethod(), chosen);
        EXPECT_EQ(AskShown(), everyPlane);
    }
    ExpectNear(Normal(), { 1, 0, 0 });
}

TEST_F(PlaneOfNote, OnlyTurnsANoteThatIsNotProjected)
{
    Open();
    ANNOT_annotation& note = Place();
    const Math::Point3 placed = note.GetOrigin();
    Open(&note);
    ASSERT_TRUE(OwnPlane().user_pick(CreateSlope(25)));
    const Math::Point3 projected = note.GetOrigin();
    EXPECT_GT(Distance(projected, placed), 1);
    // Projection is on after the pick, so the first round switches it off. The note then returns
    // to where it was placed, which shows that the projected origin does not overwrite the old
    // one.
    for (const bool isProjected : { false, true, false }) {
        user.Switch(projection, isProjected);
        ExpectNear(note.GetOrigin(), isProjected ? projected : placed);
    }
    user.Okay();
    ExpectNear(note.GetOrigin(), placed);
    ExpectNear(Row(note.GetOrientation(), 0), { std::sqrt(0.5), 0, std::sqrt(0.5) });
}

TEST_F(PlaneOfNote, TakesASnappedNoteAsNearToItsPointAsItCan)
{
    Open();
    const Tag note = Block().GetPreviewObject();
    user.Pick(location, { .point = { 100, 60, 40 } }, KZUI_snap_pick);
    user.Cancel();
    Open(OM::TagToTypedPointer<ANNOT_annotation>(note));
    Click(UICompPlane::xcYcPlane);
    ExpectNear(Annotation().GetOrigin(), { 100, 60, 0 });
    Click(UICompPlane::ycZcPlane);
    // Worked out from the snapped point (100, 60, 40), not from the last origin: starting from
    // (100, 60, 0) would give (0, 60, 0).
    ExpectNear(Annotation().GetOrigin(), { 0, 60, 40 });
}

TEST_F(PlaneOfNote, StaysWhenTheNoteBecomesALabel)
{
    Open();
    Click(UICompPlane::ycZcPlane);
    user.Pick(leaderEnd, { .object = edge, .point = { 50, 30, 20 } });
    ASSERT_EQ(Annotation().GetNumLeaders(), 1);
    ExpectNear(Normal(), { 1, 0, 0 });
    Click(UICompPlane::xcZcPlane);
    // The normal of the XZ plane is x cross z, which is (0, -1, 0) and not +y.
    ExpectNear(Row(Place().GetOrientation(), 2), { 0, -1, 0 });
}

TEST_F(PlaneOfNote, IsChangedByALaterEditUnlessThatIsCancelled)
{
    Open();
    ANNOT_annotation& note = Place();
    const std::string before = Headless::DescribeAnnotation(note);

    Open(&note);
    Click(UICompPlane::xcZcPlane);
    user.Cancel();
    EXPECT_EQ(Headless::DescribeAnnotation(note), before);
    ExpectNear(Row(note.GetOrientation(), 2), facing);

    Open(&note);
    Click(UICompPlane::xcZcPlane);
    user.Okay();
    // The XZ plane runs through the origin, so a note projected onto it has y = 0.
    EXPECT_NEAR(note.GetOrigin().y, 0, 1e-9);
    Open(&note);
    EXPECT_TRUE(Selector().IsMarked(xcZc));
}

TEST_F(PlaneOfNote, RemembersWhetherTheNoteIsProjected)
{
    std::vector<ANNOT_annotation*> notes;
    for (const bool isProjected : { false, true }) {
        Open();
        ASSERT_TRUE(OwnPlane().user_pick(CreateSlope()));
        user.Switch(projection, isProjected);
        notes.push_back(&Place());
    }
    for (const bool isProjected : { false, true }) {
        // The flag doubles as the index: notes[0] was placed without projection, notes[1] with it.
        Open(notes[isProjected]);
        EXPECT_EQ(IsOn(projection), isProjected);
    }
}

TEST_F(PlaneOfNote, IsNotShownWhileTheNoteFacesTheScreen)
{
    Open();
    // The order matters: the rectangles must vanish first and then come back in the same dialog.
    for (const bool facesScreen : { true, false }) {
        ASSERT_TRUE(user.Control<AnnotUI::UICompStyle>("m_style").UserChangeSetting(
            "ParallelToScreen", Property::Value("", facesScreen), false));
        EXPECT_EQ(AskShown().empty(), facesScreen);
    }
}

}

}
