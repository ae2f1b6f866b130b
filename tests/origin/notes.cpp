// The origin block as the user meets it in the dialogs for notes.

#include "annotation/leader/AnnotUI_UICompLeader.h"
#include "annotation/plane/AnnotUI_UICompPlane.h"
#include "common/model_update.h"
#include "host/annotation/core/annotation_preferences.h"
#include "host/annotation/core/plane_builder.h"
#include "host/controls/direction_fields.h"
#include "host/dialog/framework.h"
#include "host/dialog/handles.h"
#include "host/display/view_dependency.h"
#include "host/drawing/drawing_maps.h"
#include "host/drawing/sheets.h"
#include "host/geometry/coordinate_systems.h"
#include "host/math/angles.h"
#include "host/part/model_update.h"
#include "host/pmi/stacks.h"
#include "tests/origin/placement_dialog.h"
#include "tests/support/near.h"

namespace Quor::Tests {

using Math::ExpectNear;
using Math::Point3;

namespace {

constexpr const char* anchor = "m_origin/m_anchor";
constexpr const char *draftingNote = "Quor::AnnotUI::UICompDraftingNote", *pmiNote = "Quor::PMIUI::UICompPmiNote";

class NotePlacement : public OriginTest {
protected:
    // Brings a note dialog to the state in which it waits for a place. The text is entered first
    // and the focus set last, so that the next cursor move or pick goes to the origin block.
    void Write(const char* dialog = draftingNote)
    {
        user.Open(dialog);
        user.Enter(noteText, "BURRS");
        user.Focus(&Location());
    }

    // The cursor goes there, and a click ends the dialog.
    ANNOT_annotation& Finish(const Point3& place, Tag view = NULL_TAG, Tag object = NULL_TAG)
    {
        user.MoveCursor(place, view);
        // The tag is read before the click, because the click places this note and the dialog then
        // goes on to another. Cancel gives up that next one and leaves the placed note alone, so
        // the returned reference can be used after the dialog.
        const Tag note = Block().GetPreviewObject();
        user.Pick(location, { .object = object, .view = view, .point = place });
        user.Cancel();
        return *OM::TagToTypedPointer<ANNOT_annotation>(note);
    }

    // Presses on the note's own origin, moves and releases. The dialog must be open on this note
    // with the focus on the location, since a press on another annotation starts no drag.
    void Drag(const ANNOT_annotation& note, const Point3& to)
    {
        user.Pick(location, { .object = note.GetTag(), .point = note.GetOrigin() }, KZUI_drag_start);
        user.MoveCursor(to);
        user.Pick(location, { .point = to }, KZUI_drag_end);
    }

    static double AngleOf(const ANNOT_annotation& note) { return Math::ToDegrees(note.GetAngle()); }

    // A horizontal line from (0, 0) to (100, 0), made anew for each test. Picks at (50, 0) or (70,
    // 0) hit its middle part, and a cursor at (99, 0) is close to its end.
    const Tag line = Headless::CreateLine({ 0, 0, 0 }, { 100, 0, 0 });
};

constexpr const char* ownView = "m_origin/m_annotationView";

// Adds a sheet with two views of the same model, the left one at scale 1 around (100, 100) and the
// right one at scale 2 around (300, 100). A model point (20, 30) lies at (120, 130) through the
// left view and at (340, 160) through the right one.
class NoteOnDrawing : public NotePlacement {
protected:
    const Tag sheet = Drawing::AddSheet(part, "Sheet 1", PART_millimetres, 297, 420);
    const Tag left = Drawing::AddMemberView(sheet, model, 1, { 100, 100, 0 });
    const Tag right = Drawing::AddMemberView(sheet, model, 2, { 300, 100, 0 });
};

}

TEST_F(NotePlacement, CanNotBeConfirmedBeforeAClick)
{
    Write();
    user.MoveCursor({ 30, 40, 0 });
    user.Choose(anchor, "Top Left");
    // Takes back the anchor only. Neither that nor the cursor move counts as a place, so Okay is
    // refused.
    user.Undo();
    EXPECT_FALSE(user.Okay());
}

TEST_F(NotePlacement, HoldsTheNextNoteAtTheAnchorThatItShows)
{
    Write();
    user.Choose(anchor, "Top Left");
    ANNOT_annotation& first = Finish({ 30, 40, 0 });
    // With the anchor at the top left, the corner of the box falls on the clicked point.
    ExpectNear(first.GetBoxCorner(), { 30, 40, 0 });

    Write();
    // The shown anchor is read before the click and compared with the stored one, so the test does
    // not depend on which anchor a new dialog starts with.
    const int shown = user.Control<UICOMP_enum>(anchor).ask_value();
    EXPECT_EQ(Finish({ 30, 80, 0 }).GetData().anchor, shown);

    user.Open(draftingNote, &first);
    EXPECT_EQ(user.Control<UICOMP_enum>(anchor).ask_current_item_title(), "Top Left");
}

TEST_F(NotePlacement, CentresTheAnchorWhileADatumLeaderHoldsIt)
{
    Write();
    const auto& choice = user.Control<UICOMP_enum>(anchor);
    user.Choose(anchor, "Top Left");
    user.Choose(leaderType, "Datum");
    EXPECT_TRUE(choice.ask_sensitivity()) << "there is no leader yet";

    // This pick creates the leader. From here on it overrides the Top Left chosen above and greys
    // the anchor.
    user.Pick(leaderEnd, { .object = line, .point = { 50, 0, 0 } });
    EXPECT_EQ(choice.ask_current_item_title(), "Middle Center");
    EXPECT_FALSE(choice.ask_sensitivity());
}

TEST_F(NotePlacement, GoesOnAfterAPressDragIsUndone)
{
    Write();
    // A press on an object starts a leader there, and the release sets the place of the text. The
    // undo comes between the two, so the block has to forget the half-finished drag before the
    // next press.
    user.Pick(location, { .object = line, .point = { 20, 0, 0 } }, KZUI_drag_start);
    ASSERT_EQ(Annotation().GetNumLeaders(), 1);
    user.Undo();
    ASSERT_EQ(Annotation().GetNumLeaders(), 0);

    user.Pick(location, { .object = line, .point = { 70, 0, 0 } }, KZUI_drag_start);
    // Taken before the release, which places this note and ends its time as the preview.
    const ANNOT_annotation& note = Annotation();
    user.Pick(location, { .point = { 85, 95, 0 } }, KZUI_drag_end);
    user.Cancel();
    ASSERT_EQ(note.GetNumLeaders(), 1);
    ExpectNear(note.GetLeaderDefinition(0).GetTerminatorPoint(), { 70, 0, 0 });
    ExpectNear(note.GetOrigin(), { 85, 95, 0 });
}

TEST_F(NotePlacement, GetsAFurtherLeaderByPressDragAfterAnEndWasDragged)
{
    Write();
    user.Pick(leaderEnd, { .object = line, .point = { 50, 0, 0 } });
    UIFW_handle* end = Block().GetUICompLeader()->GetRows().front()->GetTerminatorHandle();
    // Moves the end of the first leader from (50, 0) to (0, 0). The press below has to add a
    // second leader and leave this end where it was dragged.
    user.Drag(end, { 0, 0, 0 });
    user.Pick(location, { .object = line, .point = { 70, 0, 0 } }, KZUI_drag_start);
    ASSERT_EQ(Annotation().GetNumLeaders(), 2);
    ExpectNear(Annotation().GetLeaderDefinition(0).GetTerminatorPoint(), { 0, 0, 0 });
}

TEST_F(NotePlacement, GoesOnWithAMissingStepAfterALeader)
{
    Write(pmiNote);
    UICOMP& objects = user.Control("m_associatedObjects");
    // Makes the associated objects a step that still has to be filled. After the leader pick the
    // focus must go to that step and not straight on to the location.
    objects.SetStepStatus(UIFW_STEP_required);
    EXPECT_EQ(objects.ask_property("StepStatus")->GetInteger(), UIFW_STEP_required);
    user.Pick(leaderEnd, { .point = { 50, 70, 0 } });
    EXPECT_TRUE(UIFW_ask_uifw()->FindInFocus(&objects));
}

TEST_F(NotePlacement, LiesAlongTheLineOfItsFlag)
{
    // The line falls by 100 in x and in y from its start to its end. Taken literally its direction
    // is 225 degrees, but the note has to be readable and so gets 45.
    const Tag slope = Headless::CreateLine({ 100, 200, 0 }, { 0, 100, 0 });
    Write();
    user.Choose(leaderType, "Flag");
    user.Pick(leaderEnd, { .object = slope, .point = { 90, 190, 0 } });
    ANNOT_annotation& note = Finish({ 130, 230, 0 });
    EXPECT_NEAR(AngleOf(note), 45, 1e-9);

    user.Open(draftingNote, &note);
    user.Choose(leaderType, "Plain");
    EXPECT_EQ(AngleOf(Annotation()), 0) << "without the flag it stands straight";
    // Cancel has to undo the change of leader type, and with it the angle of 0 seen in the
    // preview.
    user.Cancel();
    EXPECT_NEAR(AngleOf(note), 45, 1e-9);

    Write();
    ChangeSetting("LetteringAngle", 30.0);
    user.Choose(leaderType, "Flag");
    user.Pick(leaderEnd, { .object = slope, .point = { 90, 190, 0 } });
    // Without its flag the text falls back to the lettering angle of 30 set above, not to 0 and
    // not to the 45 of the line.
    user.Delete(leaderList);
    EXPECT_NEAR(AngleOf(Finish({ 200, 230, 0 })), 30, 1e-9);
}

TEST_F(NotePlacement, InheritsTheAngleThatATextHasWithoutItsFlagAndHandsItOn)
{
    const Tag slope = Headless::CreateLine({ 100, 200, 0 }, { 0, 100, 0 });
    // The source shows 45 because of its flag, while its own setting is 0 or 30. The heir has to
    // get that hidden value.
    for (const double own : { 0, 30 }) {
        Write();
        ChangeSetting("LetteringAngle", own);
        user.Choose(leaderType, "Flag");
        user.Pick(leaderEnd, { .object = slope, .point = { 90, 190, 0 } });
        const ANNOT_annotation& source = Finish({ 130, 230, 0 });
        EXPECT_NEAR(AngleOf(source), 45, 1e-9);

        user.Open(draftingNote);
        // A value that must not win: an heir at 60 would have kept the dialog's setting, and one
        // at 45 would have copied the flag's angle.
        ChangeSetting("LetteringAngle", 60.0);
        user.Choose(leaderType, "Plain");
        user.Pick("m_inherit", source.GetTag());
        // Two notes are placed from one dialog, so the second shows that the inherited angle
        // passes on to the next note. The text is entered again for each.
        for (const double y : { 50, 80 }) {
            user.Enter(noteText, "BURRS");
            const ANNOT_annotation& heir = Annotation();
            user.MoveCursor({ 300, y, 0 });
            user.Pick(location, { .point = { 300, y, 0 } });
            EXPECT_NEAR(AngleOf(heir), own, 1e-9);
        }
        user.Cancel();
    }
}

TEST_F(NotePlacement, IgnoresADragWhereItMakesNoLeader)
{
    Write();
    Block().AllowPressDrag(false);
    user.Pick(location, { .object = line, .point = { 20, 0, 0 } }, KZUI_drag_start);
    user.Pick(location, { .point = { 85, 95, 0 } }, KZUI_drag_end);
    EXPECT_EQ(Annotation().GetNumLeaders(), 0);
    // The release has not placed the note either, so the location still asks for input.
    EXPECT_EQ(Location().AskStepStatus(), UIFW_STEP_required);

    user.Control("m_leader").set_sensitivity(false);
    // With the leader control greyed as well, the press itself is refused.
    EXPECT_FALSE(user.Pick(location, { .object = line, .point = { 20, 0, 0 } }, KZUI_drag_start));
}

TEST_F(NotePlacement, DragsNoOtherNoteWhileItHasNoneOfItsOwn)
{
    Write();
    const ANNOT_annotation& other = Finish({ 30, 40, 0 });
    user.Open(draftingNote);
    // Without a preview there is no note that the press could be meant for, and it must not seize
    // the one that lies under the cursor.
    Block().SetPreviewObject(NULL_TAG);
    EXPECT_FALSE(user.Pick(location, { .object = other.GetTag(), .point = { 30, 40, 0 } }, KZUI_drag_start));
}

TEST_F(NotePlacement, IsTiedOnlyToWhatTheUserMeans)
{
    Write();
    ANNOT_annotation& other = Finish({ 30, 40, 0 });
    Write();
    // Passing over the other note brings up its helpline. The click at height 41 is one unit off
    // and is still tied to the note at 40.
    user.MoveCursor({ 30, 40, 0 });
    ANNOT_annotation& note = Finish({ 200, 41, 0 });
    ASSERT_EQ(note.GetOriginDefinition().type, originHorizontal);

    user.Open(draftingNote, &note);
    user.Focus(&Location());
    Drag(note, { 200, 90, 0 });
    EXPECT_FALSE(note.HasAssociativeOrigin()) << "dragged out of line";
    // Comes within one unit of the line's end at (100, 0) but does not click there. The click far
    // away must not tie the note to that point.
    user.MoveCursor({ 99, 0, 0 });
    user.Pick(location, { .point = { 300, 300, 0 } });
    EXPECT_FALSE(note.HasAssociativeOrigin()) << "the cursor has only passed the end of the line";
    // Cancel drops the drag and the click, so the stored tie to the other note is in force again.
    user.Cancel();
    EXPECT_EQ(note.GetOriginDefinition().associatedObject, other.GetTag());

    for (const bool isRelative : { true, false }) {
        Write();
        user.Switch("m_origin/m_relativeToGeometryAlignment", isRelative);
        // The same click on the line ties the note to it only while the toggle is on.
        EXPECT_EQ(Finish({ 30, 0, 0 }, model, line).GetOriginDefinition().GetObject(), isRelative ? line : NULL_TAG);
    }
}

TEST_F(NotePlacement, StaysAlignedWhenItGetsAnotherSize)
{
    Write();
    ANNOT_annotation& other = Finish({ 30, 40, 0 });
    Write();
    user.MoveCursor({ 30, 40, 0 });
    ANNOT_annotation& note = Finish({ 200, 41, 0 });
    user.Open(draftingNote, &note);
    // The changed size must not cost the note its alignment. The drag of the other note below
    // shows this: the height goes from 40 to 90 with it, while x stays 200.
    ChangeSetting("LetteringSize", 7.0);
    user.Okay();

    user.Open(draftingNote, &other);
    user.Focus(&Location());
    Drag(other, { 30, 90, 0 });
    user.Okay();
    ExpectNear(note.GetOrigin(), { 200, 90, 0 });
}

TEST_F(NotePlacement, GoesToTheEndOfAStack)
{
    for (const char* dialog : { draftingNote, pmiNote })
        for (const double side : { -1, 1 }) {
            Write(dialog);
            const ANNOT_annotation& first = Finish({ 30, 40, 0 });
            std::vector<double> heights;
            for (int i = 0; i < 2; i++) {
                Write(dialog);
                // Both notes are aimed at the first one, so the second has to find the far end of
                // the stack by itself and not land on its predecessor.
                heights.push_back(Finish({ 30, 40 + side, 0 }, model, first.GetTag()).GetOrigin().y);
            }
            // A step is the height of the box plus a gap of half a character. With a box of 5 and
            // characters of 4 it is 7, which gives heights 47 and 54 above the first note, or 33
            // and 26 below it.
            const double step = side * (first.GetBoxHeight() + first.GetCharacterSize() / 2);
            EXPECT_EQ(heights, (std::vector { 40 + step, 40 + 2 * step })) << dialog;
        }
}

TEST_F(NotePlacement, HasTheAngleOfAStackOnlyWhileItStandsThere)
{
    for (const char* dialog : { "Quor::PMIUI::UICompFeatureControlFrame", "Quor::AnnotUI::UICompIdSymbol",
             "Quor::PMIUI::UICompPmiLineWeld" }) {
        SCOPED_TRACE(dialog);
        // The base is made in the same kind of dialog as the visitor: a dialog with PMIUI in its
        // name gets a PMI note, another one a drafting note.
        Write(std::string(dialog).find("PMIUI") == std::string::npos ? draftingNote : pmiNote);
        ChangeSetting("LetteringAngle", 30.0);
        const ANNOT_annotation& base = Finish({ 30, 40, 0 });
        user.Open(dialog);
        // The visitor's own angle is 0, so the 30 found later can only come from the stack.
        ChangeSetting("LetteringAngle", 0.0);
        user.Focus(&Location());
        ANNOT_annotation& visitor = Finish({ 300, 100, 0 });

        user.Open(dialog, &visitor);
        user.Focus(&Location());
        // Straight down as seen by a text at 30 degrees: the direction -90 + 30 = -60 degrees has
        // cosine 0.5 and sine -0.87.
        const Point3 below = base.GetOrigin() + Math::Vector3 { 0.5, -0.87, 0 };
        // The drag is written out because the release has to name the base and the view, which
        // Drag does not pass on.
        user.Pick(location, { .object = visitor.GetTag(), .point = visitor.GetOrigin() }, KZUI_drag_start);
        user.MoveCursor(below, model);
        user.Pick(location, { .object = base.GetTag(), .view = model, .point = below }, KZUI_drag_end);
        EXPECT_EQ(AngleOf(visitor), 30);
        Drag(visitor, { 300, 100, 0 });
        user.Okay();
        EXPECT_EQ(AngleOf(visitor), 0);
    }
}

TEST_F(NotePlacement, StacksPmiOnEachOther)
{
    const auto objectsOf = [](const ANNOT_annotation& note) { return note.GetData().associatedObjects; };
    Write(pmiNote);
    user.Pick(associatedObjects, line);
    ANNOT_annotation& first = Finish({ 30, 40, 0 });
    // Lifts the first note to a plane of its own at z = 5, a height by which that plane can be
    // recognised at the end.
    Annot::GlueBuilderData raised = first.GetData();
    raised.plane = Headless::CreateXform({ 0, 0, 5 }, { 1, 0, 0 }, { 0, 1, 0 }, part);
    raised.planeMethod = Annot::PlaneBuilder::userDefined;
    first.SetData(raised);
    Write(pmiNote);
    ANNOT_annotation& second = Finish({ 31, 39, 0 }, model, first.GetTag());
    EXPECT_EQ(PMI::PmiStackManager::GetStack(first.GetTag()), (std::vector { first.GetTag(), second.GetTag() }));
    // The second note got the line from the stack, as nothing was picked for it.
    EXPECT_EQ(objectsOf(second), std::vector { line });
    const Math::Vector3 below { 0, -first.GetBoxHeight() - first.GetCharacterSize() / 2, 0 };
    ExpectNear(second.GetBoxCorner(), first.GetBoxCorner() + below);

    user.Open(pmiNote, &first);
    user.Focus(&Location());
    Drag(first, { 130, 140, 0 });
    user.Okay();
    // The whole stack moves with the dragged first note, so the offset between the two corners is
    // unchanged.
    ExpectNear(second.GetBoxCorner(), first.GetBoxCorner() + below);

    user.Open(pmiNote, &second);
    user.Focus(&Location());
    Drag(second, { 300, 300, 0 });
    user.Okay();
    // Once the second note is dragged out, the first is left alone, and a single note makes no
    // stack.
    EXPECT_FALSE(PMI::PmiStackManager::IsPartOfAStack(first.GetTag()));

    Write(pmiNote);
    ANNOT_annotation& visitor = Finish({ 300, 100, 0 });
    user.Open(pmiNote, &visitor);
    UICOMP_coord_system& ownPlane = *Block().GetPlaneComponent()->GetUserDefinedCSYS();
    // The visitor's own plane lies at z = 2, so it can be told from the stack's plane at z = 5.
    ownPlane.user_pick(Headless::CreateCoordinateSystem(Headless::CreateXform({ 0, 0, 2 }, { 1, 0, 0 }, { 0, 1, 0 })));
    user.Focus(&Location());
    Drag(visitor, first.GetOrigin() + below);
    EXPECT_TRUE(PMI::PmiStackManager::IsPartOfAStack(visitor.GetTag()));
    EXPECT_EQ(Block().GetPlaneComponent()->GetPlaneMethod(), AnnotUI::UICompPlane::lastUserDefined);
    // Joining the stack replaces the visitor's plane, and the field for its own coordinate system
    // is emptied.
    EXPECT_EQ(ownPlane.ask_csys_tag(), NULL_TAG);
    Drag(visitor, { 300, 100, 0 });
    user.Okay();
    EXPECT_EQ(visitor.GetOrigin().z, 5);
    EXPECT_EQ(visitor.GetData().planeMethod, Annot::PlaneBuilder::userDefined)
        << "the plane that it has from the stack";
}

TEST_F(NoteOnDrawing, ReturnsToTheSheetWhenItsViewIsGivenUp)
{
    Write();
    EXPECT_EQ(Block().GetAnnotationView(), NULL_TAG);
    user.Pick(ownView, right);
    user.Focus(&Location());
    ANNOT_annotation& note = Finish({ 340, 160, 0 }, sheet);
    EXPECT_EQ(ES_VDG_ask_first_view(note.GetTag()), right);
    // The click on the sheet is turned into coordinates of the view: (340 - 300) / 2 = 20 and (160
    // - 100) / 2 = 30.
    ExpectNear(note.GetOrigin(), { 20, 30, 0 });

    user.Open(draftingNote, &note);
    user.Deselect(ownView, right);
    user.Okay();
    EXPECT_EQ(ES_VDG_ask_first_view(note.GetTag()), sheet);
    // Without the view the origin counts on the sheet again, and the note has not moved on the
    // paper.
    ExpectNear(note.GetOrigin(), { 340, 160, 0 });
}

TEST_F(NoteOnDrawing, LetsGoOfItsPointInAnotherView)
{
    Write();
    ANNOT_annotation& note = Annotation();
    // Snaps to the line's end at (100, 0), which the left view shows at (200, 100) on the sheet.
    user.Pick(location, { .view = left, .point = { 99, 0, 0 } }, KZUI_snap_pick);
    user.Cancel();
    user.Open(draftingNote, &note);
    // The other view is chosen without a new click, so the note has to keep its place on the sheet
    // but lose its tie to the point.
    user.Pick(ownView, right);
    user.Okay();

    // A note still tied to the end would follow this move by 30.
    Headless::Move(line, { 0, 30, 0 });
    UpdateAtOnce(line);
    ExpectNear(MAP_model_point_to_drawing_view(right, note.GetOrigin()), { 200, 100, 0 });
}

TEST_F(NoteOnDrawing, KeepsToTheViewsThatItPointsInto)
{
    Write();
    int row = 0;
    // The check comes before each pick, so the second round shows that one leader still leaves the
    // view free to choose. Leaders into two views fix it.
    for (const Tag view : { left, right }) {
        EXPECT_TRUE(user.Control(ownView).ask_sensitivity());
        user.Pick("m_leader/m_leaders/m_rows[" + std::to_string(row++) + "]/m_leader",
            { .object = line, .view = view, .point = { 50, 0, 0 } });
    }
    EXPECT_FALSE(user.Control(ownView).ask_sensitivity());
}

TEST_F(NoteOnDrawing, SeesOnlyTheGeometryOfItsOwnView)
{
    Write();
    user.Pick(ownView, right);
    // Both kinds of pick are refused in the left view, the snap to an end as well as the pick on
    // the line. The same snap goes through in the right view.
    EXPECT_FALSE(user.Pick(location, { .view = left, .point = { 99, 0, 0 } }, KZUI_snap_pick));
    EXPECT_FALSE(user.Pick(location, { .object = line, .view = left, .point = { 30, 0, 0 } }));
    user.Pick(location, { .view = right, .point = { 99, 0, 0 } }, KZUI_snap_pick);
}

TEST_F(NoteOnDrawing, StaysWithTheViewToWhichItIsLocked)
{
    Write();
    user.MoveCursor({ 10, 30, 0 }, left);
    ChooseFromMenu(user, "Lock to View");
    EXPECT_FALSE(user.Control<UICOMP_enum>("m_origin/m_autoAlignment").ask_sensitivity());
    // The click comes through the right view and lies at (300 + 2 * 10, 100 + 2 * 30) = (320, 160)
    // on the sheet, yet the lock ties the note to the left view.
    ANNOT_annotation& note = Finish({ 10, 30, 0 }, right);
    EXPECT_EQ(note.GetOriginDefinition().associatedObject, left);

    // Moves the left view up by 50, which carries the note from (320, 160) to (320, 210).
    OM::TagToTypedPointer<VIEW_base>(left)->placeOnSheet = Point3 { 100, 150, 0 };
    UpdateAtOnce(note.GetTag());
    ExpectNear(note.GetOrigin(), { 320, 210, 0 });
    EXPECT_FALSE(note.IsRetained());
    // Deleting the view takes away what the note is tied to. The note survives as retained and
    // keeps its last place.
    UPDATE_delete_objects_immediately({ left });
    EXPECT_TRUE(note.IsRetained());
    ExpectNear(note.GetOrigin(), { 320, 210, 0 });
}

}
