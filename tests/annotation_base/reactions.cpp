#include "host/automation/journal.h"
#include "host/blocks/style/style_block.h"
#include "host/dialog/context_menu.h"
#include "host/dialog/input_box.h"
#include "host/dialog/scene_dialog.h"
#include "host/display/device_maps.h"
#include "host/geometry/shapes.h"
#include "host/pmi/stacks.h"
#include "tests/annotation_base/dialog_test.h"

namespace Quor::Tests {

namespace {

class SceneDialogTest : public AnnotationDialog {
protected:
    // Where the cursor is on the screen, in pixels.
    Math::Point2 AskCursor()
    {
        const Math::Point3 cursor = location->ask_git()->AskCursorPosition();
        Math::Point2 onScreen;
        DSS_DVC_map_device_point(0, 0, { cursor.x, cursor.y }, onScreen);
        return onScreen;
    }

    // Moves it to the right, along the x direction of the model.
    void MoveRightTo(double pixel)
    {
        user.MoveCursor({ start + (pixel - startPixel) / pixelsPerLength, 0, 0 });
        EXPECT_NEAR(AskCursor().x, pixel, 0.1);
    }

    void SetUp() override
    {
        user.Open(textDialog);
        ASSERT_TRUE(Type("FLAT"));
        location = user.Find<UICOMP_selection>("m_origin/m_origin");
        Dialog().SetAgileSceneDialogSelection(location);
        user.Focus(location);
        user.MoveCursor({ start + 1, 0, 0 });
        const double next = AskCursor().x;
        user.MoveCursor({ start, 0, 0 });
        startPixel = AskCursor().x;
        pixelsPerLength = next - startPixel;
    }

    UICOMP_selection* location = nullptr;
    const double start = 10;
    double startPixel = 0, pixelsPerLength = 0;
};

TEST_F(SceneDialogTest, AppearsAtTheRestingCursorAndGoesWhenThatMovesAway)
{
    const UI::FW::SceneDialog& dialog = *Dialog().GetAgileSceneDialog();
    EXPECT_FALSE(dialog.IsActive());
    user.RestCursor();
    ASSERT_TRUE(dialog.IsActive());

    int x = 0, y = 0, width = 0, height = 0;
    MT_gwif_ask_geometry(dialog.AskWindow(), &x, &y, &width, &height);
    MoveRightTo(x + width + 50);
    EXPECT_TRUE(dialog.IsActive());
    MoveRightTo(x + width + 53);
    EXPECT_FALSE(dialog.IsActive());
}

TEST_F(AnnotationDialog, LocksAllButWhatCanBeMendedWhileAnAttachmentIsLost)
{
    ANNOT_annotation* annotation = Headless::CreateText("FLAT", { 10, 10, 0 });
    Annot::TestControls::Retain(annotation->GetTag());
    user.Open(textDialog, annotation);
    EXPECT_EQ(LastMessage(),
        "Disassociated leader or origin data must be corrected before full modifications are permitted.");
    EXPECT_FALSE(user.Find("m_text")->ask_sensitivity());
    EXPECT_FALSE(user.Find("m_style")->ask_sensitivity());
    EXPECT_TRUE(user.Find("m_origin")->ask_sensitivity());
    EXPECT_TRUE(user.Find("m_leader")->ask_sensitivity());
}

TEST_F(AnnotationDialog, KeepsTheObjectsThatTheUserPicksForIt)
{
    const Tag face = Headless::FacesOf(Headless::CreateBox({ 0, 0, 0 }, { 30, 30, 30 })).front();
    user.Open("Quor::Tests::PmiTextDialog");
    Type("FLAT");
    auto* objects = user.Find<UICOMP_selection>("m_associatedObjects/m_orvoobjects");
    SEL_selected_object_s pick;
    pick.object = face;
    ASSERT_TRUE(objects->user_pick(pick));
    EXPECT_TRUE(user.Find<AnnotUI::UICompAssociatedObjects>("m_associatedObjects")->IsExplicitlySelected());
    ASSERT_TRUE(Place({ 40, 30, 0 }));
    user.Cancel();

    ASSERT_EQ(Headless::AskAnnotations().size(), 1u);
    EXPECT_EQ(Headless::AskAnnotations()[0]->GetNthAssociatedObject(1), face);
}

TEST_F(AnnotationDialog, OffersTheMenuItemsOfItsBlocksInTheirOrder)
{
    user.Open("Quor::Tests::PmiTextDialog");
    std::vector<std::string> labels;
    for (const DYN_POP_item_s* item : user.OpenMenu({}))
        labels.push_back(item->label);
    EXPECT_EQ(labels, (std::vector<std::string> { "Add New Leader...", "Associated Objects" }));
}

}

}
