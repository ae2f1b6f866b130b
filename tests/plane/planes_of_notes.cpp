// The plane block at work in the dialog of PMI notes.

#include "host/annotation/core/annotation_report.h"
#include "host/blocks/placement/principal_plane_selector.h"
#include "host/blocks/style/style_block.h"
#include "host/controls/selection.h"
#include "host/controls/toggles.h"
#include "host/geometry/shapes.h"
#include "tests/plane/plane_test.h"
#include "tests/support/near.h"

namespace Quor::Tests {

using Math::ExpectNear;

namespace {

constexpr int alt = 2;

class PlaneOfNote : public PlaneTest {
protected:
    PlaneOfNote() : PlaneTest("Quor::PMIUI::UICompPmiNote", "m_text/m_textblock/m_text") {}

    Math::Vector3 Normal() { return Row(Annotation().GetOrientation(), 2); }
    UICOMP_toggle& Lock() { return Control<UICOMP_toggle>("m_lockPlane"); }
    UICOMP_toggle& Project() { return Control<UICOMP_toggle>("m_projectOntoPlane"); }

    const Tag edge = Headless::CreateLine({ 0, 0, 0 }, { 100, 60, 40 });
    const Math::Vector3 facing = Row(OM::TagToTypedPointer<VIEW_base>(view)->matrix, 2);
};

TEST_F(PlaneOfNote, IsUndoneStepByStep)
{
    Open();
    ASSERT_TRUE(user.PressKey("A", alt));
    ASSERT_TRUE(user.PressKey("L", alt));
    ExpectNear(Normal(), { 0, 0, 1 });
    EXPECT_EQ(AskShown().size(), 1u);

    user.Undo();
    EXPECT_FALSE(Lock().ask_value());
    EXPECT_EQ(AskShown(), (Methods { 0, 1, 2, 3 }));
    user.Undo();
    ExpectNear(Normal(), facing);
    ExpectNear(Row(Place().GetOrientation(), 2), facing);

    Open();
    EXPECT_FALSE(Lock().ask_value());
}

TEST_F(PlaneOfNote, IsNoLongerTheUsersOwnAfterTheLockIsOpened)
{
    Open();
    for (const auto chosen : { Block().GetPlaneMethod(), UICompPlane::ycZcPlane }) {
        Click(chosen);
        ASSERT_TRUE(Lock().user_switch(true));
        ASSERT_TRUE(Lock().user_switch(false));
        EXPECT_EQ(Block().GetPlaneMethod(), chosen);
        EXPECT_EQ(AskShown(), (Methods { 0, 1, 2, 3 }));
    }
    ExpectNear(Normal(), { 1, 0, 0 });
}

TEST_F(PlaneOfNote, OnlyTurnsANoteThatIsNotProjected)
{
    Open();
    ANNOT_annotation& note = Place();
    const Math::Point3 placed = note.GetOrigin();
    Open(&note);
    ASSERT_TRUE(Control<UICOMP_coord_system>("m_userDefinedCSYS").user_pick(CreateSlope(25)));
    const Math::Point3 projected = note.GetOrigin();
    EXPECT_GT(Distance(projected, placed), 1);
    for (const bool isProjected : { false, true, false }) {
        ASSERT_TRUE(Project().user_switch(isProjected));
        ExpectNear(note.GetOrigin(), isProjected ? projected : placed);
    }
    ASSERT_TRUE(user.Okay());
    ExpectNear(note.GetOrigin(), placed);
    ExpectNear(Row(note.GetOrientation(), 0), { std::sqrt(0.5), 0, std::sqrt(0.5) });
}

TEST_F(PlaneOfNote, TakesASnappedNoteAsNearToItsPointAsItCan)
{
    Open();
    const Tag note = Block().GetPreviewObject();
    ASSERT_TRUE(
        user.Find<UICOMP_selection>("m_origin/m_origin")->user_pick({ .point = { 100, 60, 40 } }, KZUI_snap_pick));
    user.Cancel();
    Open(OM::TagToTypedPointer<ANNOT_annotation>(note));
    ASSERT_TRUE(Click(UICompPlane::xcYcPlane));
    ExpectNear(Annotation().GetOrigin(), { 100, 60, 0 });
    ASSERT_TRUE(Click(UICompPlane::ycZcPlane));
    ExpectNear(Annotation().GetOrigin(), { 0, 60, 40 });
}

TEST_F(PlaneOfNote, StaysWhenTheNoteBecomesALabel)
{
    Open();
    ASSERT_TRUE(Click(UICompPlane::ycZcPlane));
    ASSERT_TRUE(user.Find<UICOMP_selection>("m_leader/m_leaders/m_rows[0]/m_leader")
                    ->user_pick({ .object = edge, .point = { 50, 30, 20 } }));
    ASSERT_EQ(Annotation().GetNumLeaders(), 1);
    ExpectNear(Normal(), { 1, 0, 0 });
    ASSERT_TRUE(Click(UICompPlane::xcZcPlane));
    ExpectNear(Row(Place().GetOrientation(), 2), { 0, -1, 0 });
}

TEST_F(PlaneOfNote, IsChangedByALaterEditUnlessThatIsCancelled)
{
    Open();
    ANNOT_annotation& note = Place();
    const std::string before = Headless::DescribeAnnotation(note);

    Open(&note);
    ASSERT_TRUE(Click(UICompPlane::xcZcPlane));
    user.Cancel();
    EXPECT_EQ(Headless::DescribeAnnotation(note), before);
    ExpectNear(Row(note.GetOrientation(), 2), facing);

    Open(&note);
    ASSERT_TRUE(Click(UICompPlane::xcZcPlane));
    ASSERT_TRUE(user.Okay());
    EXPECT_NEAR(note.GetOrigin().y, 0, 1e-9);
    Open(&note);
    EXPECT_TRUE(Control<UI::Comp::Planora>("m_planora").IsMarked(1));
}

TEST_F(PlaneOfNote, RemembersWhetherTheNoteIsProjected)
{
    std::vector<ANNOT_annotation*> notes;
    for (const bool isProjected : { false, true }) {
        Open();
        ASSERT_TRUE(Control<UICOMP_coord_system>("m_userDefinedCSYS").user_pick(CreateSlope()));
        ASSERT_TRUE(Project().user_switch(isProjected));
        notes.push_back(&Place());
    }
    for (const bool isProjected : { false, true }) {
        Open(notes[isProjected]);
        EXPECT_EQ(Project().ask_value(), isProjected);
    }
}

TEST_F(PlaneOfNote, IsNotShownWhileTheNoteFacesTheScreen)
{
    Open();
    for (const bool facesScreen : { true, false }) {
        ASSERT_TRUE(user.Find<AnnotUI::UICompStyle>("m_style")->UserChangeSetting(
            "ParallelToScreen", Property::Value("", facesScreen), false));
        EXPECT_EQ(AskShown().empty(), facesScreen);
    }
}

}

}
