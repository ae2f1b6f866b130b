#include "annotation/core/AnnotUI_UICompAssociatedObjects.h"
#include "annotation/leader/AnnotUI_UICompLeader.h"
#include "annotation/leader/AnnotUI_UICompLeaderSelection.h"
#include "host/annotation/core/associated_objects_builder.h"
#include "host/annotation/core/origin_builder.h"
#include "host/automation/journal.h"
#include "host/blocks/style/style_block.h"
#include "host/dialog/context_menu.h"
#include "host/dialog/input_box.h"
#include "host/dialog/scene_dialog.h"
#include "host/display/device_maps.h"
#include "host/geometry/shapes.h"
#include "host/part/model_update.h"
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
    const Tag point = Headless::CreatePoint({ 20, 20, 0 });
    ANNOT_annotation* annotation = Headless::CreateText("FLAT", { 10, 10, 0 });
    ANN_ORIGIN_associate_to_point(annotation->GetTag(), point, NULL_TAG, true);
    UPDATE_log_entity_to_delete(point);
    UPDATE_do_update_no_message();

    user.Open(textDialog, annotation);
    EXPECT_EQ(LastMessage(),
        "Disassociated leader or origin data must be corrected before full modifications are permitted.");
    const auto isLocked = [this](const char* block) { return !user.Find(block)->ask_sensitivity(); };
    EXPECT_TRUE(isLocked("m_text") && isLocked("m_style"));
    EXPECT_FALSE(isLocked("m_origin") || isLocked("m_leader"));

    ASSERT_TRUE(Place({ 40, 30, 0 })) << "mends the origin";
    EXPECT_FALSE(isLocked("m_text") || isLocked("m_style"));
}

TEST_F(AnnotationDialog, KeepsTheObjectsThatTheUserPicksForIt)
{
    const Tag face = Headless::FacesOf(Headless::CreateBox({ 0, 0, 0 }, { 30, 30, 30 })).front();
    user.Open("Quor::Tests::PmiTextDialog");
    Type("FLAT");
    auto* objects = user.Find<UICOMP_selection>("m_associatedObjects/m_orvoobjects");
    ASSERT_TRUE(objects->user_pick({ .object = face }));
    EXPECT_TRUE(user.Find<AnnotUI::UICompAssociatedObjects>("m_associatedObjects")->IsExplicitlySelected());
    ASSERT_TRUE(Place({ 40, 30, 0 }));
    user.Cancel();

    ASSERT_EQ(Headless::AskAnnotations().size(), 1u);
    EXPECT_EQ(Headless::AskAnnotations()[0]->GetNthAssociatedObject(1), face);
}

TEST_F(AnnotationDialog, InfersItsObjectsFromLeadersUntilTheUserPicksOne)
{
    const std::vector<Tag> faces = Headless::FacesOf(Headless::CreateBox({ 0, 0, 0 }, { 30, 30, 30 }));
    user.Open("Quor::Tests::PmiTextDialog");
    ASSERT_TRUE(Type("FLAT"));
    const auto pointAt = [this](Tag face) {
        return user.Find<AnnotUI::UICompLeader>("m_leader")
            ->GetCurrentUICompLeaderData()
            ->GetLeaderSelection()
            ->user_pick({ .object = face, .point = { 10, 10, 0 } });
    };
    const auto* block = user.Find<AnnotUI::UICompAssociatedObjects>("m_associatedObjects");

    ASSERT_TRUE(pointAt(faces[0]));
    EXPECT_EQ(block->GetSelectedObjects(), std::vector<Tag> { faces[0] });
    ASSERT_TRUE(block->GetSelection()->user_pick({ .object = faces[2] }));
    ASSERT_TRUE(pointAt(faces[1]));
    EXPECT_EQ(block->GetSelectedObjects(), (std::vector<Tag> { faces[0], faces[2] }));
}

TEST_F(AnnotationDialog, OffersTheMenuItemsOfItsBlocksInTheirOrder)
{
    user.Open("Quor::Tests::PmiTextDialog");
    std::vector<std::string> labels;
    for (const DYN_POP_item_s* item : user.OpenMenu({}))
        labels.push_back(item->label);
    EXPECT_EQ(labels,
        (std::vector<std::string> { "Add New Leader...", "Associated Objects", "Lock Plane", "Alternate Plane" }));
}

TEST_F(AnnotationDialog, SharesTheObjectsOfItsStack)
{
    const std::vector<Tag> faces = Headless::FacesOf(Headless::CreateBox({ 0, 0, 0 }, { 30, 30, 30 }));
    const auto write = [](Tag face) {
        Annot::TextBuilder* builder = Headless::OpenText(NULL_TAG, true);
        builder->SetText({ "FLAT" });
        if (face)
            builder->GetAssociatedObjects()->GetOrvoobjects()->SetObjects({ face });
        builder->Commit();
        return builder->AskObject();
    };
    OM::TaggedObject* lower = write(faces[0]);
    OM::TaggedObject* upper = write(NULL_TAG);
    PMI::PmiStackManager::Stack(upper->GetTag(), lower->GetTag());

    user.Open("Quor::Tests::PmiTextDialog", upper);
    auto* objects = user.Find<UICOMP_selection>("m_associatedObjects/m_orvoobjects");
    EXPECT_FALSE(objects->user_pick({ .object = faces[1] })) << "no object of the stack";
    EXPECT_TRUE(objects->user_pick({ .object = faces[0] }));
}

}

}
