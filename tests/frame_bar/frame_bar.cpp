/*
 * Runs the frame bar dialog on a small ship model and checks which axes a view offers, where tics
 * stand and when a bar is made, replaced, updated or dropped. The fixture fills the model and
 * opens a sheet; a test adds a view, picks it in the dialog and finishes with a location. Results
 * are read from the annotations themselves through Bar, which also reports if there is more than
 * one, so that a replaced bar left behind would be noticed.
 */
#include "annotation/frame_bar/AnnotUI_UICompFrameBar.h"
#include "host/annotation/core/annotation_report.h"
#include "host/controls/tree_control.h"
#include "host/dialog/context_menu.h"
#include "host/drawing/sheets.h"
#include "host/part/model_update.h"
#include "host/system/main_window.h"
#include "host/system/message_log.h"
#include "tests/support/annotation_test.h"
#include "tests/support/near.h"

namespace Quor::Tests {

namespace {

using namespace Annot;
using Names = std::vector<std::string>;

class FrameBarDialog : public ::testing::Test {
protected:
    FrameBarDialog()
    {
        // The part is a member and therefore exists by now. The order counts: a later test reaches
        // an element it adds by its index, 7, which follows these seven.
        for (const ShipElement& element :
            std::vector<ShipElement> { { "AP", frameBarAftPerpendicular, 0 }, { "FR1", frameBarTransverseFrames, 4000 },
                { "FR2", frameBarTransverseFrames, 8000 }, { "FR3", frameBarTransverseFrames, 12000 },
                { "CL", frameBarCenterline, 0 }, { "BL", frameBarBaseline, 0 }, { "MAIN", frameBarDecks, 3000 } })
            ShipModel::AddElement(part, element);
    }

    Tag AddView(const Math::Vector3& normal)
    {
        // At a scale of 0.01 with its origin at x 50, a place of 8000 along the ship appears at 50
        // + 80 = 130 on the sheet.
        return Drawing::AddMemberView(
            sheet, Headless::CreateView("view", Math::UprightOrientation(normal)), 0.01, { 50, 150, 0 });
    }

    void Open(OM::MethodicObject* bar = nullptr) { user.Open("Quor::AnnotUI::UICompFrameBar", bar); }
    UICOMP_enum& Axis() { return user.Control<UICOMP_enum>("m_axis"); }

    BaseFrameBar* Finish()
    {
        user.Pick(location, { .point = { 90, 120, 0 } });
        // The pick of the location has already made the bar, so Cancel only closes the dialog.
        // Without that pick Cancel leaves no bar.
        user.Cancel();
        return Bar();
    }

    BaseFrameBar* MakeBar(const Math::Vector3& normal)
    {
        const Tag view = AddView(normal);
        Open();
        user.Pick("m_view", view);
        return Finish();
    }

    // Its check box in the dialog that adds tics.
    static void ClickTic(const ScriptedUser& user, int row)
    {
        // Rows are counted in the list as it is at the moment, which gets shorter when tics are
        // added.
        auto& tree = user.Control<UICOMP_tree_control>("m_addTic");
        EXPECT_TRUE(tree.user_click_check_box(tree.ask_tree_list()->AskItems().at(row)));
    }

    // The only one, none without one.
    static BaseFrameBar* Bar()
    {
        const std::vector<ANNOT_annotation*> all = Headless::AskAnnotations();
        EXPECT_LE(all.size(), 1u);
        return all.empty() ? nullptr : OM::Cast<BaseFrameBar>(all[0]);
    }

    static Names Tics()
    {
        Names names;
        // There must be a bar, as the null that Bar may return isn't checked here.
        for (const BaseFrameBar::Tic& tic : Bar()->GetTics())
            names.push_back(tic.name.utf8_str());
        return names;
    }

    const Tag part = Headless::CreatePart("ship");
    const Tag modelView = Headless::CreateView();
    const Tag sheet = Drawing::AddSheet(part, "sheet", PART_millimetres, 297, 420);
    ScriptedUser user;
};

TEST_F(FrameBarDialog, EachViewOffersTheAxesThatLieInItAndReplacesTheBar)
{
    // An axis is offered if it doesn't point along the view's normal, so the view along Z offers X
    // and Y. The tics also tell which axis is chosen: AP belongs to X, CL to Y and BL to Z.
    const struct {
        Tag view;
        std::vector<bool> axes;
        Names tics;
    } rows[] = { { AddView({ 0, 0, 1 }), { true, true, false, false }, { "AP" } },
        { AddView({ -1, 0, 0 }), { false, true, true, true }, { "CL" } },
        { AddView({ 0, -1, 0 }), { true, false, true, true }, { "BL" } } };
    // Its normal lies between X and Y, so it is refused, although Z does lie in this view.
    const Tag oblique = AddView({ 0.6, 0.8, 0 });
    Open();
    EXPECT_FALSE(Axis().CanTakeInput());
    EXPECT_FALSE(user.Pick("m_view", oblique));
    for (const auto& row : rows) {
        user.Pick("m_view", row.view);
        // The axis is also the index into the row, so its values have to run from 0 to 3 without a
        // gap.
        for (int axis = shipAxisX; axis <= alongHull; axis++)
            EXPECT_EQ(Axis().ask_enum_sensitivity(axis), row.axes[axis]) << axis;
        EXPECT_EQ(Tics(), row.tics);
    }
    user.Deselect("m_view", rows[2].view);
    EXPECT_FALSE(Bar());
    user.Pick("m_view", rows[0].view);
    // A view is picked but no location, so the bar that was shown has to go.
    user.Cancel();
    EXPECT_FALSE(Bar());
}

TEST_F(FrameBarDialog, TicsStandWhereTheViewShowsTheirElements)
{
    const Tag view = AddView({ 0, 0, 1 });
    Open();
    user.Pick("m_view", view);
    user.Switch("m_transverseFrames", true);
    user.Press("m_reverseTics");
    const std::vector<BaseFrameBar::Tic> tics = Finish()->GetTics();
    ASSERT_EQ(tics.size(), 4u);
    // With AP first, index 2 is FR2: 8000 at the scale of 0.01 gives x 130, and y comes from the
    // picked location.
    Math::ExpectNear(tics[2].foot, { 130, 120, 0 });
    EXPECT_EQ(tics[2].direction.y, -1);
}

TEST_F(FrameBarDialog, AnEditedBarKnowsNewElementsOnlyAfterTheUpdate)
{
    BaseFrameBar* bar = MakeBar({ 0, 0, 1 });
    ShipModel::AddElement(part, { "FP", frameBarForwardPerpendicular, 20000 });
    Open(bar);
    // Reversing edits the bar but must not fetch FP from the model, although it was added before
    // the dialog opened.
    user.Press("m_reverseTics");
    EXPECT_EQ(Tics(), Names { "AP" });
    const std::vector<DYN_POP_item_s*> menu = user.OpenMenu({});
    ASSERT_EQ(menu.size(), 4u);
    ASSERT_EQ(menu[0]->label, "Update from Concept Model");
    user.RunMenuItem(menu[0]);
    EXPECT_EQ(Tics(), (Names { "AP", "FP" }));
}

TEST_F(FrameBarDialog, AlongTheHullItIsAnotherBarUnlessThatIsCancelled)
{
    const Tag straight = MakeBar({ 0, -1, 0 })->GetTag();
    // The first round cancels and must bring the straight bar back, from which the second starts
    // again. In the second, Apply makes the change final and the Cancel after it takes nothing
    // back.
    for (const bool isKept : { false, true }) {
        Open(Bar());
        user.Choose("m_axis", alongHull);
        EXPECT_FALSE(user.IsShown("m_origin"));
        user.Switch("m_decks", true);
        // Kept as a copy, because the button changes the tics that it is compared with.
        const Math::Vector3 outwards = Bar()->GetTics().front().direction;
        user.Press("m_reverseAlongHullSide");
        Math::ExpectNear(Bar()->GetTics().front().direction, -outwards);
        if (isKept) {
            user.Apply();
            EXPECT_EQ(user.AskDialog()->ask_component(), Bar());
        }
        user.Cancel();
        EXPECT_EQ(Bar()->GetTag() == straight, !isKept);
        // However the dialog ends, it must have lifted the state that it put on the menu bar.
        EXPECT_FALSE(smUIinState(MB_ask_main_menubar(), viewsCannotExpand));
    }
    EXPECT_TRUE(Bar()->HasElement(frameBarHullDecks));
    EXPECT_EQ(Tics(), (Names { "BL", "MAIN" }));
}

TEST_F(FrameBarDialog, ABarWhoseViewIsDeletedIsRetainedWithoutTics)
{
    UPDATE_log_entity_to_delete(MakeBar({ 0, 0, 1 })->GetView());
    // The deletion is only logged before, and takes effect on the bar in this update.
    UPDATE_do_update_no_message();
    EXPECT_TRUE(Bar()->IsRetained());
    EXPECT_EQ(Tics(), Names());
    Open(Bar());
    EXPECT_FALSE(Axis().CanTakeInput());
}

TEST_F(FrameBarDialog, AddsTheCheckedTicsWhichSurviveALaterEdit)
{
    Open(MakeBar({ 0, 0, 1 }));
    // Queued before the button is pressed, because Press returns only when the dialog for adding
    // tics is closed.
    MessageLog::Get().Queue([](ScriptedUser& modalUser) {
        // FR1 is checked and unchecked again, which leaves FR2 for Apply. FR2 then drops out of
        // the list, so row 1 is now FR3.
        for (const int row : { 0, 1, 0 })
            ClickTic(modalUser, row);
        modalUser.Apply();
        ClickTic(modalUser, 1);
        modalUser.Okay();
    });
    user.Press("m_addTic");
    user.Okay();
    Open(Bar());
    user.Press("m_reverseTics");
    user.Okay();
    EXPECT_EQ(Tics(), (Names { "AP", "FR2", "FR3" }));
}

TEST_F(FrameBarDialog, AddsNoTicForAnotherElementOfTheSameName)
{
    // The second is on the same axis as the first and 500 further, the third on Z. A tic that was
    // found by its name alone could take the place of either.
    for (const ShipElement& element : std::vector<ShipElement> { { "FR10", frameBarTransverseFrames, 15000 },
             { "FR10", frameBarBulkheads, 15500 }, { "FR10", frameBarDecks, 9000 } })
        ShipModel::AddElement(part, element);
    const auto feet = [] {
        std::vector<double> feet;
        for (const BaseFrameBar::Tic& tic : Bar()->GetTics())
            feet.push_back(tic.foot.x);
        return feet;
    };
    Open(MakeBar({ 0, -1, 0 }));
    user.Choose("m_axis", shipAxisX);
    MessageLog::Get().Queue([](ScriptedUser& modalUser) {
        // Behind FR1, FR2 and FR3, row 3 is the transverse frame FR10. Its 15000 gives the foot at
        // 200, where the bulkhead would give 205.
        ClickTic(modalUser, 3);
        modalUser.Okay();
    });
    user.Press("m_addTic");
    EXPECT_EQ(Tics(), (Names { "AP", "FR10" }));
    EXPECT_EQ(feet(), (std::vector { 50.0, 200.0 }));

    // Index 7 is that same frame. Moved to 16000 it stands at 210, but only once the bar is
    // updated from the model.
    ShipModel::Find(part)->elements.Edit()[7].place = 16000;
    user.Press("m_updateFromConceptModel");
    EXPECT_EQ(feet(), (std::vector { 50.0, 210.0 }));
    // The deck FR10 lies on this axis, but must not inherit the tic that was added for the frame.
    user.Choose("m_axis", shipAxisZ);
    EXPECT_EQ(Tics(), Names { "BL" });
}

}

}
