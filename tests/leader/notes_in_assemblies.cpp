// Leaders, origin and objects of a PMI note on the geometry of a component: as a note of the assembly, and as one of
// the component's own part, on which the user works inside the assembly.

#include "annotation/core/AnnotUI_UICompGlue.h"
#include "annotation/leader/AnnotUI_UICompLeader.h"
#include "host/dialog/command.h"
#include "host/dialog/handles.h"
#include "host/part/model_update.h"
#include "host/part/occurrences.h"
#include "host/part/part_context.h"
#include "host/pmi/design_in_context.h"
#include "tests/support/annotation_test.h"
#include "tests/support/near.h"

namespace Quor::Tests {

using AnnotUI::UICompGlue;
using Math::ExpectNear;
using Math::Point3;
using Row = AnnotUI::UICompLeaderData;

namespace {

constexpr const char* noteDialog = "Quor::PMIUI::UICompPmiNote";

// The assembly shows the edge from (500, 300) to (500, 400), and the bore around (450, 350).
class NoteOnComponent : public ::testing::TestWithParam<bool> {
protected:
    // The order matters: the component goes into the displayed assembly, and the work occurrence
    // is set before the dialog opens, so that the note starts out in the part it is meant for.
    void SetUp() override
    {
        // Stored row by row: x becomes 500 - y and y becomes 300 + x. The centre of the bore at
        // (50, 50) is thus shown at (450, 350).
        constexpr Math::Matrix4 quarterTurn { { 0, -1, 0, 500, 1, 0, 0, 300, 0, 0, 1, 0, 0, 0, 0, 1 } };
        PART_set_displayed_part(assembly);
        UI_VIEW_change_to_work_view(top);
        component = Headless::AddComponent(assembly, bracket, quarterTurn);
        if (IsInContext()) {
            CONTEXT_set_work_occ(component);
            PMI::IPMIDesignInContextManager::SetDesignInContext(true);
        }
        Write();
    }

    static bool IsInContext() { return GetParam(); }

    // Starts a new note, for which the dialog must be opened again once Finish() has closed it.
    void Write()
    {
        user.Open(noteDialog);
        user.Enter(noteText, "BURRS");
    }

    UICompGlue& Dialog() const { return *static_cast<UICompGlue*>(user.AskDialog()); }
    Row& Current() const { return *Dialog().GetLeader()->GetCurrentUICompLeaderData(); }

    // The assembly shows occurrences, not the bracket's own objects, so picks are made with these.
    Tag Shown(Tag object) const { return OCC_ask_occ_of_proto_in_part_occ(object, component); }

    // What the note's own part has.
    Tag Own(Tag object) const { return IsInContext() ? object : Shown(object); }

    // Brings a place from the note's own coordinates to those of the assembly, so that both kinds
    // of note can be checked against the same numbers.
    static Point3 Seen(Point3 place)
    {
        PMI::IPMIDesignInContextManager::TransformPointToAssembly(place, place);
        return place;
    }

    static Point3 EndOf(const ANNOT_annotation& note) { return Seen(note.GetLeaderDefinition(0).GetTerminatorPoint()); }

    // Hands on the place of the call, so that a failing pick is reported at the test and not here.
    Outcome PickEnd(Tag object, const Point3& place, Error::Place caller = Error::Place::current())
    {
        return user.Pick({ leaderEnd, caller }, { .object = object, .point = place });
    }

    // Places the note, closes the dialog and returns the note for inspection. The gesture tells
    // how the location is given: a plain pick, a snap or the release of a drag.
    ANNOT_annotation& Finish(const Point3& place, KZUI_SELECTION_GESTURE gesture = KZUI_pick)
    {
        // Asked before the pick, while the dialog still holds this note. After the cancel the tag
        // shows whether the note has outlived the dialog.
        const Tag note = Dialog().GetAnnotationObject();
        user.Focus(&user.Control(location));
        user.Pick(location, { .point = place }, gesture);
        user.Cancel();
        auto* placed = OM::TagToTypedPointer<ANNOT_annotation>(note);
        if (!placed)
            throw std::runtime_error("The note was not placed");
        return *placed;
    }

    // By 10 to the left, as the assembly shows it.
    static void Shift(Tag geometry)
    {
        // The move is in the bracket's own coordinates: its y grows by 10, and since x is shown as
        // 500 - y, the edge goes from x = 500 to x = 490.
        Headless::Move(geometry, { 0, 10, 0 });
        // What depends on the geometry follows only in an update.
        UPDATE_do_update_no_message();
    }

    const Tag assembly = Headless::CreatePart("assembly");
    const Tag top = Headless::CreateView();
    const Tag bracket = Headless::CreatePart("bracket");
    const Tag edge = Headless::CreateLine({}, { 100, 0, 0 }, bracket);
    const Tag bore = Headless::CreateArc({ 50, 50, 0 }, 10, 0, 2 * std::numbers::pi, {}, bracket);
    Tag component;
    ScriptedUser user;
};

}

TEST_P(NoteOnComponent, HasLeadersOfEveryTypeThatFollowTheirEdge)
{
    // Picked at y = 380, a plain or datum leader ends there, while a flag leader goes to the end
    // of the edge at y = 400.
    for (const auto& [type, y] : { std::pair(Row::plain, 380.0), { Row::datum, 380.0 }, { Row::flag, 400.0 } }) {
        SCOPED_TRACE(type);
        Write();
        Dialog().GetLeader()->SetAvailableTypesMask(~0);
        user.Choose(leaderType, type);
        ASSERT_EQ(Current().GetLeaderType(), type);
        // Asked anew in each round, because the shift at the end of the round before has moved the
        // edge: 500, 490, 480.
        const double x = Headless::ShownShapeOf(Shown(edge)).start.x;
        PickEnd(Shown(edge), { x, 380, 0 });
        const ANNOT_annotation& note = Finish({ 600, 450, 0 });
        EXPECT_EQ(note.GetLeaderDefinition(0).GetTerminatorObject(), Own(edge));
        // The picked edge also becomes an associated object of the note; these count from 1.
        EXPECT_EQ(note.GetNthAssociatedObject(1), Own(edge));
        ExpectNear(EndOf(note), { x, y, 0 });
        Shift(edge);
        ExpectNear(EndOf(note), { x - 10, y, 0 });
    }
}

TEST_P(NoteOnComponent, IsRetainedWhenWhatHoldsItIsDeleted)
{
    // A point on the bore, 10 to the right of its centre. The origin then snaps to (500, 400), the
    // end of the edge, so the two deletions take away both things that hold the note.
    PickEnd(Shown(bore), { 460, 350, 0 });
    const ANNOT_annotation& note = Finish({ 500, 400, 0 }, KZUI_snap_pick);
    UPDATE_log_entity_to_delete(bore);
    UPDATE_log_entity_to_delete(edge);
    UPDATE_do_update_no_message();
    EXPECT_FALSE(note.IsTerminatorAssociationValid(0));
    EXPECT_TRUE(note.IsRetainedFromOrigin());
    // The leader has lost its object but keeps the place where it last ended.
    ExpectNear(EndOf(note), { 460, 350, 0 });
}

TEST_P(NoteOnComponent, GetsALeaderByPressAndDrag)
{
    // The press makes the leader, and Finish() releases the same drag at the text's place.
    user.Pick(location, { .object = Shown(edge), .point = { 500, 330, 0 } }, KZUI_drag_start);
    const ANNOT_annotation& note = Finish({ 600, 450, 0 }, KZUI_drag_end);
    ExpectNear(Seen(note.GetOrigin()), { 600, 450, 0 });
    EXPECT_EQ(note.GetLeaderDefinition(0).GetTerminatorObject(), Own(edge));
    ExpectNear(EndOf(note), { 500, 330, 0 });
}

TEST_P(NoteOnComponent, SnapsItsLeaderAndItsOriginToPointsThatFollow)
{
    // No object is given: the place alone, the centre of the bore, has to find the point to snap
    // to.
    user.Pick(leaderEnd, { .point = { 450, 350, 0 } }, KZUI_snap_pick);
    const ANNOT_annotation& note = Finish({ 500, 400, 0 }, KZUI_snap_pick);
    Shift(edge);
    Shift(bore);
    ExpectNear(EndOf(note), { 440, 350, 0 });
    ExpectNear(Seen(note.GetOrigin()), { 490, 400, 0 });
}

TEST_P(NoteOnComponent, AlignsToAnEdgeWhereThatIsShown)
{
    user.Focus(&user.Control(location));
    // Resting on the edge makes it the one to align to. The pick at y = 351 is then pulled to 350,
    // the height of its middle between 300 and 400.
    user.MoveCursor({ 500, 325, 0 });
    const ANNOT_annotation& note = Finish({ 600, 351, 0 });
    ExpectNear(Seen(note.GetOrigin()), { 600, 350, 0 });
    EXPECT_EQ(note.GetOriginDefinition().associatedObject, Own(edge));
}

TEST_P(NoteOnComponent, IsShapedWhereItIsShown)
{
    PickEnd(Shown(edge), { 500, 330, 0 });
    ANNOT_annotation& note = Finish({ 600, 450, 0 });
    user.Open(noteDialog, &note);
    // In the bracket's coordinates the place (600, 450) is (150, -100), so a preview box that had
    // not been brought to the assembly would lie hundreds away.
    for (const Point3& corner : Dialog().ask_command()->AskPreviewBBox())
        EXPECT_LT(Distance(corner, { 600, 450, 0 }), 30);

    user.Select(leaderList, 0);
    ExpectNear(Current().GetTerminatorHandle()->ask_origin(), { 500, 330, 0 });
    user.Pick("m_leader/m_leaders/m_rows[0]/m_jogs", { .point = { 530, 420, 0 } });
    ExpectNear(Current().GetJogHandles().at(0)->ask_origin(), { 530, 420, 0 });
    user.Drag(Current().GetJogHandles().at(0), { 540, 410, 0 });
    // Off the edge, which stays at x = 500, so the leader now has a free end.
    user.Drag(Current().GetTerminatorHandle(), { 510, 320, 0 });
    // The edited note is checked only after this, so the drags must have reached the note itself
    // and not just the handles.
    user.Okay();
    ExpectNear(EndOf(note), { 510, 320, 0 });
    ExpectNear(Seen(note.GetLeaderDefinition(0).GetJogs().at(0)), { 540, 410, 0 });
}

TEST_P(NoteOnComponent, DescribesTheObjectsThatItsOwnPartHas)
{
    user.Pick(associatedObjects, Shown(edge));
    user.Pick(associatedObjects, Shown(bore));
    // Of the two picked objects the bore remains and moves up to number 1.
    user.Deselect(associatedObjects, Shown(edge));
    const ANNOT_annotation& note = Finish({ 600, 450, 0 });
    ASSERT_EQ(note.GetNumAssociatedObjects(), 1);
    EXPECT_EQ(note.GetNthAssociatedObject(1), Own(bore));
}

TEST_P(NoteOnComponent, PointsAtAnotherComponentOnlyAsANoteOfTheAssembly)
{
    // A second component of the same bracket. A note on the first one's part can't refer to its
    // edge, so both the pick and the press must be turned down there; a note of the assembly
    // accepts them.
    const Tag elsewhere = OCC_ask_occ_of_proto_in_part_occ(edge, Headless::AddComponent(assembly, bracket));
    EXPECT_EQ(PickEnd(elsewhere, { 30, 0, 0 }), !IsInContext());
    EXPECT_EQ(user.Pick(location, { .object = elsewhere, .point = { 60, 0, 0 } }, KZUI_drag_start), !IsInContext());
}

// Runs every test twice, with false for a note of the assembly and true for one of the component's
// part.
INSTANTIATE_TEST_SUITE_P(, NoteOnComponent, ::testing::Bool(),
    [](const auto& scene) { return scene.param ? "OfItsPart" : "OfTheAssembly"; });

}
