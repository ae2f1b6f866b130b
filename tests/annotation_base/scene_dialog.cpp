/*
 * Tests the small scene dialog that appears beside a resting cursor while a text is being placed,
 * and the edit mode behind its button. SceneDialog opens a validating dialog, and its helpers turn
 * window pixels into cursor moves and read the frame in which the small dialog appears. The tests
 * move the cursor, focus or mode and check whether it stays, and whether the annotation still
 * waits or follows. StyleInPlace repeats the edit mode checks for two kinds of dialog.
 */
#include "host/dialog/scene_dialog.h"

#include "host/dialog/command.h"
#include "host/dialog/input_box.h"
#include "host/display/device_maps.h"
#include "tests/annotation_base/dialog_test.h"

namespace Quor::Tests {

namespace {

// A text that follows the cursor.
class SceneDialog : public AnnotationDialog {
protected:
    void SetUp() override
    {
        dialog = &Open<ValidatingDialog>();
        user.Enter("m_text", "FLAT");
        auto& origin = user.Control<UICOMP_selection>(location);
        // The scene dialog is tied to the origin selection, which then gets the focus; without
        // that focus it would not appear, as GoesWithTheFocus shows.
        dialog->SetAgileSceneDialogSelection(&origin);
        user.Focus(&origin);
    }

    // Takes the offset that device point 0, 0 maps to off the pixel, then goes through view
    // coordinates to absolute ones, which MoveCursor expects.
    void MoveToPixel(double x, double y)
    {
        Math::Point2 corner;
        DSS_DVC_map_device_point(0, 0, {}, corner);
        const int sequence = DSS_VIEW_ask_vseq_of_tag(view);
        user.MoveCursor(MAP_view_to_abs(sequence, MAP_vdc_to_view(sequence, { x - corner.x, y - corner.y, 0 })));
    }

    struct Frame {
        int x = 0, y = 0, width = 0, height = 0;
    };

    // Where the small dialog appears.
    Frame RestAt(double x, double y)
    {
        // Half a pixel more aims at the middle of the pixel, so that rounding on the way does not
        // end in its neighbour.
        MoveToPixel(x + 0.5, y + 0.5);
        user.RestCursor();
        EXPECT_TRUE(dialog->GetAgileSceneDialogVisibility());
        Frame frame;
        MT_gwif_ask_geometry(
            dialog->GetAgileSceneDialog()->AskWindow(), &frame.x, &frame.y, &frame.width, &frame.height);
        return frame;
    }

    ValidatingDialog* dialog = nullptr;
};

TEST_F(SceneDialog, AppearsAtTheRestingCursorAndGoesWhenThatMovesAway)
{
    EXPECT_FALSE(dialog->GetAgileSceneDialogVisibility());
    const auto [x, y, width, height] = RestAt(400, 300);
    // Each pair of rows brackets a limit around the frame: on the right the dialog stays at 50
    // pixels and goes at 53, on the other sides it stays at 41 and goes at 43.
    const struct {
        int x, y;
        bool stays;
    } rows[] = {
        { x + width + 50, y, true },
        { x + width + 53, y, false },
        { x - 41, y, true },
        { x - 43, y, false },
        { x, y - 41, true },
        { x, y - 43, false },
        { x, y + height + 41, true },
        { x, y + height + 43, false },
    };
    for (const auto& row : rows) {
        // A row may have hidden the dialog, so each one starts again from the same resting place.
        RestAt(400, 300);
        const Math::Point3 origin = dialog->GetAnnotation()->GetOrigin();
        MoveToPixel(row.x, row.y);
        EXPECT_EQ(dialog->GetAgileSceneDialogVisibility(), row.stays) << row.x - x << ", " << row.y - y;
        EXPECT_EQ(dialog->ask_command()->IsSceneDialogShown(), row.stays);
        EXPECT_EQ(dialog->GetStyle()->IsSceneDialogShown(), row.stays);
        EXPECT_EQ(dialog->GetAnnotation()->GetOrigin(), origin) << "waits while the user reaches for the dialog";
    }
    // The last row moved too far away, so the middle click finds no button to press.
    EXPECT_FALSE(user.MiddleClick()) << "the button has gone with it";
}

TEST_F(SceneDialog, ChangesSidesAtTheEdgeOfTheWindow)
{
    Headless::SetWindow({ 0, 0 }, { 1000, 800 });
    const Frame withRoom = RestAt(400, 300);
    // The frame is centred on the cursor and shifted by 10, and ends 32 before it. With a width of
    // 100 and a height of 60 it would start at 400 - 50 - 10 = 340 and 300 - 60 - 32 = 208.
    EXPECT_EQ(withRoom.x, 400 - withRoom.width / 2 - 10);
    EXPECT_EQ(withRoom.y, 300 - withRoom.height - 32);
    // Near the edge the frame starts 32 past the cursor, at 792, and its height no longer counts.
    EXPECT_EQ(RestAt(400, 760).y, 760 + 32);
}

TEST_F(SceneDialog, GoesWithTheFocus)
{
    RestAt(400, 300);
    user.Focus(&user.Control("m_text"));
    EXPECT_FALSE(dialog->GetAgileSceneDialogVisibility());
}

TEST_F(SceneDialog, LeavesARefusedAnnotationUnplacedWhenItGoes)
{
    for (int code : { 1720012, 1720137, 3656002 }) {
        dialog->code = code;
        // The code itself serves as text, so each round makes a real change and the input is
        // validated with the new code.
        user.Enter("m_text", std::to_string(code));
        user.Focus(&user.Control(location));
        RestAt(400, 300);
        // Moving 300 pixels away hides the scene dialog; the click after it must still be refused,
        // which leaves the main dialog open.
        MoveToPixel(700, 300);
        Place({ 40, 30, 0 });
        ASSERT_EQ(user.AskDialog(), dialog) << code;
    }
}

TEST_F(SceneDialog, NamesItsButtonByTheMode)
{
    user.Enter("m_text", "ROUND");
    user.Focus(&user.Control(location));
    RestAt(400, 300);
    auto& button = user.Control<UICOMP_button>("m_editWrenchButtons[0]");
    EXPECT_STREQ(button.ask_title(), "Enter Edit Mode (MB2)");
    user.MiddleClick();
    EXPECT_STREQ(button.ask_title(), "Exit Edit Mode (MB2)");
    // The same distance hides the dialog elsewhere; in edit mode it has to stay.
    MoveToPixel(700, 300);
    EXPECT_TRUE(dialog->GetAgileSceneDialogVisibility()) << "stays while the style is edited";

    // Undo also leaves the edit mode, after which a click places and applies the annotation as
    // usual.
    user.Undo();
    EXPECT_FALSE(dialog->GetEditMode());
    user.MoveCursor({ 40, 30, 0 });
    Place({ 40, 30, 0 });
    user.Cancel();
    ASSERT_EQ(Headless::AskAnnotations().size(), 1u);
    EXPECT_EQ(Headless::AskAnnotations()[0]->GetOrigin(), (Math::Point3 { 40, 30, 0 }));
}

// In dialogs that one click applies, and in others.
class StyleInPlace : public AnnotationDialog, public ::testing::WithParamInterface<const char*> {
protected:
    void SetUp() override
    {
        dialog = user.Open(GetParam());
        user.Enter("m_text", "FLAT");
        auto& origin = user.Control<UICOMP_selection>(location);
        Dialog().SetAgileSceneDialogSelection(&origin);
        user.Focus(&origin);
        user.MoveCursor({ 10, 10, 0 });
    }

    const UICOMP* dialog = nullptr;
};

TEST_P(StyleInPlace, IsEditedBeforeTheAnnotationIsPlaced)
{
    user.RestCursor();
    user.MiddleClick();
    EXPECT_TRUE(Dialog().GetEditMode());
    user.Enter("m_text", "ROUND");
    // In edit mode a click must not place anything, so the dialog stays open; the same click works
    // once the second middle click has ended the mode.
    Place({ 40, 30, 0 });
    ASSERT_EQ(user.AskDialog(), dialog) << "was placed";

    user.MiddleClick();
    EXPECT_FALSE(Dialog().GetEditMode());
    Place({ 40, 30, 0 });
    EXPECT_NE(user.AskDialog(), dialog) << "was not placed";
    user.Cancel();
    ASSERT_EQ(Headless::AskAnnotations().size(), 1u);
    EXPECT_EQ(Headless::AskAnnotations()[0]->GetOrigin(), (Math::Point3 { 40, 30, 0 }));
}

TEST_P(StyleInPlace, LetsTheDialogMakeItsPreviewAnew)
{
    user.RestCursor();
    user.MiddleClick();
    const Tag former = Dialog().GetAnnotationObject();
    // The cast holds only as long as each dialog named in the suite's values derives from
    // TextDialog.
    static_cast<TextDialog&>(Dialog()).RecreatePreviewObject();
    EXPECT_NE(Dialog().GetAnnotationObject(), former);
    EXPECT_TRUE(Preview());
}

TEST_P(StyleInPlace, CanBeSwitchedOff)
{
    Dialog().SetAllowAgileSceneDialog(false);
    user.RestCursor();
    EXPECT_FALSE(Dialog().GetAgileSceneDialog()->IsActive());
    EXPECT_FALSE(user.MiddleClick());
}

// The tests of StyleInPlace run once for each of these names, which GetParam hands to user.Open.
INSTANTIATE_TEST_SUITE_P(, StyleInPlace, ::testing::Values(textDialog, "Quor::Tests::OneClickDialog"));

}

}
