/*
 * Moves an annotation with a scripted cursor and checks where it comes to rest, what it is tied to
 * and what is reported on the way. The fixture opens the dialog, hands a text to the rubberband
 * and starts it, so a test begins with the text already on the cursor. Cursor moves go through the
 * location control to the rubberband, which may correct the place by helplines, margins or snap
 * points before it sets the origin. Helplines refer to annotations the cursor has met before, so
 * those tests pass over their references first.
 */
#include "host/annotation/core/annotation_object.h"
#include "host/blocks/placement/helplines.h"
#include "host/blocks/placement/rubberband_record.h"
#include "host/dialog/scripted_user.h"
#include "host/display/view_dependency.h"
#include "host/display/views.h"
#include "host/drawing/sheets.h"
#include "host/geometry/shapes.h"
#include "host/part/model_update.h"
#include "host/part/parts.h"
#include "tests/placement/placement_panel.h"
#include "tests/support/near.h"
#include "tests/support/text_annotation.h"

namespace Quor::Tests {

using Math::ExpectNear;
using Math::Point3;

namespace {

class MovingAnnotation : public ::testing::Test {
protected:
    // The annotation has to be set before the start. A test that needs an idle rubberband must
    // cancel this run first.
    MovingAnnotation()
    {
        user.Open("Quor::Tests::PlacementPanel");
        location = &user.Control<Location>("m_location");
        rubberband = location->rubberband;
        RUBBERBAND_change_annotation(rubberband, text->GetTag());
        RUBBERBAND_start(rubberband);
    }

    void MoveCursor(const Point3& place) { location->ask_git()->MoveCursor(place, view); }

    // The cursor passes over the annotation on its way.
    void MoveOver(const ANNOT_annotation* annotation) { MoveCursor(annotation->GetOrigin()); }

    // Declared ahead of the user so that the part, view and text exist before the dialog opens,
    // and are destroyed after the user.
    const Tag part = Headless::CreatePart("bracket");
    const Tag view = Headless::CreateView();
    ANNOT_annotation* const text = Headless::CreateText("BURRS");
    ScriptedUser user;
    Location* location;
    RUBBERBAND_rubberband_data_s* rubberband;
};

TEST_F(MovingAnnotation, FollowsTheCursorWhileItRuns)
{
    ANNOT_annotation* companion = Headless::CreateText("2x", { 10, -5, 0 });
    // The companion keeps its offset of (10, -5) from the text, so with the text at (30, 40) it
    // comes to (40, 35).
    DraftingUI::Rubberband::SetSecondaryObjects(rubberband, { companion->GetTag() }, false);

    MoveCursor({ 30, 40, 0 });
    ExpectNear(text->GetOrigin(), { 30, 40, 0 });
    ExpectNear(companion->GetOrigin(), { 40, 35, 0 });

    // The rubberband still runs here; it merely ignores the cursor.
    RUBBERBAND_set_cursor_tracking(rubberband, false);
    MoveCursor({ 100, 100, 0 });
    ExpectNear(text->GetOrigin(), { 30, 40, 0 });

    // Tracking is turned on again first, so that only the stop can be what holds the text in
    // place.
    RUBBERBAND_set_cursor_tracking(rubberband, true);
    RUBBERBAND_stop(rubberband);
    MoveCursor({ 100, 100, 0 });
    ExpectNear(text->GetOrigin(), { 30, 40, 0 });
}

TEST_F(MovingAnnotation, StaysOnItsPlane)
{
    // The third row is the normal, (0, -1, 0), so with the origin below the text lies in the plane
    // y = 20.
    const Math::Matrix3 upright = Math::FromRows({ 1, 0, 0 }, { 0, 0, 1 }, { 0, -1, 0 });
    text->SetOrientation(upright);
    text->SetOrigin({ 0, 20, 0 });
    const Tag tilted = Headless::CreateView("Tilted", Math::UprightOrientation({ 1, -2, 1 }));

    // The cursor's place is carried along the view's normal (1, -2, 1) until it meets y = 20. From
    // (30, 50, 40) that takes 15 steps, since 50 - 2 * 15 = 20, which gives (45, 20, 55).
    location->ask_git()->MoveCursor({ 30, 50, 40 }, tilted);

    // Seen from the tilted view, the cursor's place and the origin lie behind each other.
    ExpectNear(text->GetOrigin(), { 45, 20, 55 });
}

// One row of the table below. The name becomes part of the test's name, so it has to be unique and
// made of letters and digits. The mask is a set of bits: 1 for horizontal, 2 for vertical and 64
// for stacking, so 3 allows both directions.
struct Alignment {
    const char* name;
    int mask;
    Point3 cursor, place;
};

class AlignedAnnotation : public MovingAnnotation, public ::testing::WithParamInterface<Alignment> {};

TEST_P(AlignedAnnotation, GoesOntoTheHelplinesNearIt)
{
    // The two references share neither x nor y, so the result shows which of them was used. The
    // cursor has to meet them before the move under test.
    MoveOver(Headless::CreateText("A", { 50, 100, 0 }));
    MoveOver(Headless::CreateText("BURRS", { 300, 500, 0 }));
    HELPLINE_set_inferred_mask(rubberband, GetParam().mask);
    MoveCursor(GetParam().cursor);
    ExpectNear(text->GetOrigin(), GetParam().place);
}

// A distance of 1.9 still counts as near and 2.1 does not. Stacking reaches further: from 496, 4
// below the reference at 500, the text goes to 494.75, and from 501 to 505.25, thus 5.25 away on
// either side, with x taken from the reference too. In the last row x comes from the text at 300
// and y from the one at 100.
INSTANTIATE_TEST_SUITE_P(Masks, AlignedAnnotation,
    ::testing::Values(Alignment { "Horizontal", 1, { 200, 101.9, 0 }, { 200, 100, 0 } },
        Alignment { "TooFarAway", 3, { 200, 102.1, 0 }, { 200, 102.1, 0 } },
        Alignment { "Vertical", 2, { 49, 300, 0 }, { 50, 300, 0 } },
        Alignment { "OtherDirection", 2, { 200, 101, 0 }, { 200, 101, 0 } },
        Alignment { "StackBelow", 64, { 299, 496, 0 }, { 300, 494.75, 0 } },
        Alignment { "StackAbove", 64, { 301, 501, 0 }, { 300, 505.25, 0 } },
        Alignment { "TooFarToStack", 64, { 299, 480, 0 }, { 299, 480, 0 } },
        Alignment { "BothDirections", 3, { 299, 101, 0 }, { 300, 100, 0 } }),
    [](const auto& row) { return row.param.name; });

// The list of references holds five. Of six texts at y = 100 to 600 the sixth pushes out the
// first, so 101 stays as it is while 201 still goes to 200.
TEST_F(MovingAnnotation, AlignsOnlyToTheLastFiveThatTheCursorMet)
{
    std::vector<ANNOT_annotation*> met;
    for (int i = 0; i < 6; i++)
        met.push_back(Headless::CreateText("A", { 0, 100.0 * i + 100, 0 }));
    for (const ANNOT_annotation* annotation : met)
        MoveOver(annotation);

    // x = 300 is far from the references at x = 0, so only their horizontal lines can act.
    MoveCursor({ 300, 101, 0 });
    ExpectNear(text->GetOrigin(), { 300, 101, 0 });
    MoveCursor({ 300, 201, 0 });
    ExpectNear(text->GetOrigin(), { 300, 200, 0 });

    HELPLINE_enable_helper_lines(rubberband, false);
    MoveCursor({ 300, 202, 0 });
    ExpectNear(text->GetOrigin(), { 300, 202, 0 });

    HELPLINE_enable_helper_lines(rubberband, true);
    // With the helplines on again, it is the emptied list that leaves nothing to align to at 201.
    HELPLINE_reset_short_list(rubberband);
    MoveCursor({ 300, 201, 0 });
    ExpectNear(text->GetOrigin(), { 300, 201, 0 });
}

TEST_F(MovingAnnotation, StaysAlignedWhenItIsPlaced)
{
    ANNOT_annotation* reference = Headless::CreateText("A", { 50, 100, 0 });
    // Without associative origins the text would only take the coordinates; with them it stays
    // tied to the reference after placement.
    HELPLINE_set_associative_origins_on_compute(rubberband, true);
    MoveOver(reference);
    MoveCursor({ 200, 101, 0 });
    RUBBERBAND_process_annotation_placement(rubberband, location->ask_git()->ask_context());
    // Cancelling after the placement ends the run but leaves the tie, which the update below
    // relies on.
    RUBBERBAND_cancel(rubberband);

    // The reference moves in both directions, but the text was aligned horizontally: y follows to
    // 130 and x stays at 200. The origin changes only once the update has been logged and run.
    reference->SetOrigin({ 70, 130, 0 });
    UPDATE_log_entity_to_update(reference->GetTag());
    UPDATE_do_update_no_message();
    ExpectNear(text->GetOrigin(), { 200, 130, 0 });
}

TEST_F(MovingAnnotation, NeverAlignsToWhatFollowsIt)
{
    ANNOT_annotation* follower = Headless::CreateText("A", { 50, 100, 0 });
    // The follower takes its own origin from the text. Aligning the text to it would make each
    // depend on the other, so the cursor's y of 101 must stay although the follower at 100 is near
    // enough.
    follower->SetOriginDefinition({ .type = originVertical, .associatedObject = text->GetTag() });
    MoveOver(follower);
    MoveCursor({ 200, 101, 0 });
    ExpectNear(text->GetOrigin(), { 200, 101, 0 });
}

TEST_F(MovingAnnotation, KeepsItsDistanceFromGeometryUnderTheCursor)
{
    const Tag line = Headless::CreateLine({ 0, 0, 0 }, { 100, 0, 0 });
    HELPLINE_set_inferred_mask(rubberband, DraftingUI::Helpline::relativeToGeometry);
    HELPLINE_set_associative_origins_on_compute(rubberband, true);
    // The cursor is on the line itself, and this is enough to tie the origin to it during the
    // move, before any placement.
    MoveCursor({ 30, 0, 0 });
    EXPECT_EQ(text->GetOriginDefinition().type, originRelativeToGeometry);
    EXPECT_EQ(text->GetOriginDefinition().associatedObject, line);

    MoveCursor({ 30, 50, 0 });
    EXPECT_FALSE(text->HasAssociativeOrigin()) << "the cursor has left the line";
}

// The margin in play lies at y = 115, which is 15 beyond the box's edge at 100. From 116 the text
// goes onto it and x stays free; from 130 it is too far, and the flag for the vertical margin must
// be cleared again.
TEST_F(MovingAnnotation, GoesOntoTheMarginsAroundTheModel)
{
    Headless::CreateBox({ 0, 0, 0 }, { 100, 100, 10 });
    HELPLINE_set_inferred_mask(rubberband, DraftingUI::Helpline::margin);
    MoveCursor({ 40, 116, 0 });
    ExpectNear(text->GetOrigin(), { 40, 115, 0 });
    EXPECT_TRUE(DraftingUI::Rubberband::IsOriginSetByVMargin(rubberband));

    MoveCursor({ 40, 130, 0 });
    ExpectNear(text->GetOrigin(), { 40, 130, 0 });
    EXPECT_FALSE(DraftingUI::Rubberband::IsOriginSetByVMargin(rubberband));
}

TEST_F(MovingAnnotation, SnapsToPoints)
{
    Headless::CreateLine({ 10, 10, 0 }, { 100, 10, 0 });
    HELPLINE_set_associative_origins_on_compute(rubberband, true);
    // Ties the text to the line first, so that the check after the snap shows an existing tie
    // being dropped.
    MoveCursor({ 40, 10, 0 });
    EXPECT_TRUE(text->HasAssociativeOrigin());

    location->allow_point_snaping(true);
    // Near the line's end at (10, 10), which wins over the cursor's own place once snapping is
    // allowed.
    MoveCursor({ 12, 11, 0 });
    ExpectNear(text->GetOrigin(), { 10, 10, 0 });
    EXPECT_FALSE(text->HasAssociativeOrigin()) << "nothing ties it to the line any more";
}

std::vector<std::string> s_reports;

// The callbacks capture nothing and so write to a vector at namespace scope, which has to be
// cleared first. The leader ends at x = 50: with the text at 10 it leaves on the right, at 90 on
// the left. At 20 the side is unchanged and only the place is reported.
TEST_F(MovingAnnotation, ReportsItsPlaceAndTheSideForLeaders)
{
    s_reports.clear();
    RUBBERBAND_set_user_callback(rubberband, [](auto* data, Tag annotation, int flags, Point3* point) {
        const auto* selection = static_cast<Location*>(RUBBERBAND_ask_component(data));
        EXPECT_EQ(selection->rubberband, data);
        EXPECT_EQ(annotation, RUBBERBAND_ask_annotation(data));
        // Bit 2 of the flags marks a move on which the side for leaders changed. The leader
        // callback has already run by then, as the order of the expected reports shows.
        s_reports.push_back(JAM::Describe(*point) + (flags & 2 ? " new side" : ""));
        return false;
    });
    DraftingUI::Rubberband::SetLeaderComponent(rubberband, location,
        [](UICOMP*, ANN_GBL_leader_orientation_t side) { s_reports.push_back(side == leaderLeft ? "left" : "right"); });
    MoveCursor({ 0, 0, 0 });

    Annot::GlueBuilderData data = text->GetData();
    Annot::LeaderDefinition leader;
    leader.SetTerminatorPoint({ 50, 0, 0 });
    data.leaders.GetLeaderList().push_back(leader);
    text->SetData(data);
    // The data was changed behind the rubberband's back, so it has to be told before the next
    // move.
    RUBBERBAND_object_modified(rubberband);
    for (const double x : { 10.0, 20.0, 90.0 })
        MoveCursor({ x, 0, 0 });

    EXPECT_EQ(s_reports,
        (std::vector<std::string> {
            "(0, 0, 0)", "right", "(10, 0, 0) new side", "(20, 0, 0)", "left", "(90, 0, 0) new side" }));
}

TEST_F(MovingAnnotation, LeavesNothingInTheJournalWhileItMoves)
{
    // Only differences are compared, since opening the dialog may already have written entries.
    const std::size_t before = JAM::GetJournal().size();
    RUBBERBAND_set_user_callback(rubberband, [](auto*, Tag, int, Point3*) {
        JAM_write_comment("moved");
        return false;
    });
    MoveCursor({ 30, 40, 0 });
    EXPECT_EQ(JAM::GetJournal().size(), before);
    // Recording is held back just for the callback and must be on again afterwards.
    EXPECT_TRUE(JAM_is_recording());

    RUBBERBAND_set_journal_supported(rubberband, true);
    MoveCursor({ 30, 41, 0 });
    EXPECT_EQ(JAM::GetJournal().size(), before + 1);
}

TEST_F(MovingAnnotation, ComesBackIntoTheWindow)
{
    // Static, so that the lambda can write to it without a capture and still serve as a plain
    // callback. It is reset because a static keeps its value when the test is repeated in one
    // process.
    static std::optional<Point3> reported;
    reported.reset();
    DraftingUI::Rubberband::SetOriginComponent(
        rubberband, location, nullptr, [](UICOMP*, const Point3& origin) { reported = origin; });
    text->SetOrigin({ 500, 2000, 0 });
    RUBBERBAND_relocate_to_visible(rubberband, location->ask_git()->ask_context());

    EXPECT_EQ(text->GetOrigin().x, 500);
    // Only y is corrected, and just as far as needed: the box's upper side comes to 1000, the
    // window's edge. The callback receives the corrected origin.
    EXPECT_NEAR(text->GetBoxCorner().y, 1000, 1e-9) << "its upper side touches that of the window";
    EXPECT_EQ(reported, text->GetOrigin());
}

TEST_F(MovingAnnotation, ChangesToAnotherViewInItsPlaceOnTheSheet)
{
    const Tag sheet = Drawing::AddSheet(part, "Sheet 1", PART_millimetres, 297, 420);
    // The view stands at (100, 100) on the sheet with a scale of 2. The text at (140, 120) is thus
    // (40, 20) away on paper, which is (20, 10) in the view.
    const Tag front = Drawing::AddMemberView(sheet, view, 2, { 100, 100, 0 });
    text->SetView(DWG_ask_own_view(sheet));
    text->SetOrigin({ 140, 120, 0 });

    EXPECT_TRUE(DraftingUI::Rubberband::SetAnnotationView(rubberband, front));
    EXPECT_EQ(ES_VDG_ask_first_view(text->GetTag()), front);
    ExpectNear(text->GetOrigin(), { 20, 10, 0 });

    // A part is no view, so the change is refused.
    EXPECT_FALSE(DraftingUI::Rubberband::SetAnnotationView(rubberband, part));
    // The text now belongs to the front view, and a locked view does not let it go, even to a
    // valid target.
    OM::TagToTypedPointer<VIEW_base>(front)->locked = true;
    EXPECT_FALSE(DraftingUI::Rubberband::SetAnnotationView(rubberband, DWG_ask_own_view(sheet)));
}

TEST_F(MovingAnnotation, IsDraggedAndLetGo)
{
    // Ends the run that the fixture started, because a drag has to begin with a rubberband that
    // carries nothing.
    RUBBERBAND_cancel(rubberband);
    RUBBERBAND_change_annotation(rubberband, NULL_TAG);
    KZUI_selection_s* context = location->ask_git()->ask_context();
    context->candidate.object = text->GetTag();
    EXPECT_TRUE(UI_ORIGIN_default_drag_filter(&context->candidate, context, nullptr));

    // The start picks up the candidate from the context; the end places it where the cursor left
    // it, stops the run and lets go of the annotation.
    RUBBERBAND_default_drag_gesture_handler(rubberband, context, KZUI_drag_start);
    EXPECT_TRUE(Annot::IsShownByRubberband(text));
    MoveCursor({ 30, 40, 0 });
    RUBBERBAND_default_drag_gesture_handler(rubberband, context, KZUI_drag_end);

    ExpectNear(text->GetOrigin(), { 30, 40, 0 });
    EXPECT_FALSE(RUBBERBAND_in_rubberbanding(rubberband));
    EXPECT_EQ(RUBBERBAND_ask_annotation(rubberband), NULL_TAG);

    // The same candidate is now refused because the rubberband is occupied.
    RUBBERBAND_change_annotation(rubberband, Headless::CreateText("A")->GetTag());
    EXPECT_FALSE(UI_ORIGIN_default_drag_filter(&context->candidate, context, nullptr)) << "it carries another one";
}

TEST_F(MovingAnnotation, EndsWithItsDialog)
{
    EXPECT_EQ(RUBBERBAND_ask_current(), rubberband);
    // Taken before the dialog closes, since the rubberband is gone afterwards and its pointer must
    // not be followed any more.
    const Tag tag = rubberband->GetTag();
    user.Cancel();
    EXPECT_EQ(RUBBERBAND_ask_current(), nullptr);
    EXPECT_EQ(TAG_ask_pointer_of_tag(tag), nullptr);
}

}

}
