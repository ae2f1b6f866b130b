/*
 * Checks how the alignment choice and the helpline toggles of the origin block decide where a text
 * goes. The fixture supplies a second text as the thing to align with, and its helper moves the
 * cursor past that text and reads the resulting height. The tests change the choice, the masks or
 * the permissions through the dialog or the block, then compare that height, the number of toggles
 * shown and the values kept for the next dialog.
 */
#include <algorithm>

#include "common/model_update.h"
#include "host/annotation/core/origin_builder.h"
#include "host/blocks/placement/helplines.h"
#include "host/dialog/named_properties.h"
#include "host/selection/snapping.h"
#include "host/system/main_window.h"
#include "tests/origin/placement_dialog.h"
#include "tests/support/near.h"
#include "tests/support/text_annotation.h"

namespace Quor::Tests {

using Math::ExpectNear;

namespace {

namespace Helpline = DraftingUI::Helpline;

constexpr const char* alignment = "m_origin/m_autoAlignment";

class OriginAlignment : public OriginTest {
protected:
    int CountToggles()
    {
        // Middle parts of the toggle paths: "stacking" becomes m_origin/m_stackingAlignment. A
        // hidden toggle is not counted, whether it is on or off.
        constexpr const char* kinds[] = { "dimensionLine", "stacking", "linear", "relativeToView", "relativeToGeometry",
            "snapPoint", "virtualMargin" };
        return static_cast<int>(std::ranges::count_if(
            kinds, [&](const std::string& kind) { return user.IsShown("m_origin/m_" + kind + "Alignment"); }));
    }

    // Where the text goes when the cursor passes close by another one.
    double HeightNearOther()
    {
        // The first move touches the other text at (10, 20), the second stops far to the right and
        // one unit off its height. The result is 20 when a helpline catches the text and 21 when
        // it stays with the cursor.
        user.MoveCursor({ 10, 20, 0 }, model);
        user.MoveCursor({ 100, 21, 0 }, model);
        return Annotation().GetOrigin().y;
    }

    void MoveOtherTo(double height)
    {
        other->SetOrigin({ 10, height, 0 });
        // Updates at once, so that a text tied to this one has its new place when the caller
        // looks.
        UpdateAtOnce(other->GetTag());
    }

    ANNOT_annotation* other = Headless::CreateText("OTHER", { 10, 20, 0 });
};

}

TEST_F(OriginAlignment, FollowsHelplinesUntilItIsOff)
{
    Open();
    EXPECT_EQ(CountToggles(), 7);
    EXPECT_DOUBLE_EQ(HeightNearOther(), 20);

    user.Choose(alignment, UICompOrigin::Off);
    EXPECT_EQ(CountToggles(), 0);
    EXPECT_DOUBLE_EQ(HeightNearOther(), 21);

    user.Choose(alignment, UICompOrigin::Associative);
    EXPECT_EQ(CountToggles(), 7);
    EXPECT_DOUBLE_EQ(HeightNearOther(), 20);

    // The other kinds stay on, so the 21 shows that the linear helpline alone made the 20 above.
    user.Switch("m_origin/m_linearAlignment", false);
    EXPECT_DOUBLE_EQ(HeightNearOther(), 21);
    EXPECT_TRUE(Dialog().reasons.empty());
}

TEST_F(OriginAlignment, ComesBackWithAnUndo)
{
    // Gives the snap pick at the end a target: (99, 201) is one unit from the line's end at (100,
    // 200) in x and in y.
    Headless::CreateLine({ 0, 200, 0 }, { 100, 200, 0 });
    Open();
    user.Choose(alignment, UICompOrigin::Off);
    user.Undo();
    EXPECT_EQ(CountToggles(), 7);
    EXPECT_DOUBLE_EQ(HeightNearOther(), 20);
    user.Pick(location, { .point = { 99, 201, 0 } }, KZUI_snap_pick);
}

TEST_F(OriginAlignment, CanBeChosenUnlessTheDialogHidesTheChoice)
{
    Open();
    Block().HideAutoAlignment(true);
    // A hidden choice refuses the user's input, which Choose reports as false.
    EXPECT_FALSE(user.Choose(alignment, UICompOrigin::Off));
    Block().HideAutoAlignment(false);
    user.Choose(alignment, UICompOrigin::Off);
}

TEST_F(OriginAlignment, IsKeptUpOnlyWhenItIsAssociative)
{
    const struct {
        UICompOrigin::AlignmentType type;
        // Height of the placed text after the other one has moved from 20 to 50: an associative
        // text follows, a nonassociative one stays.
        double height;
    } rows[] = { { UICompOrigin::Associative, 50 }, { UICompOrigin::nonAssociative, 20 } };
    APP_set_pmi_application(true);
    for (const auto& row : rows) {
        Open();
        user.Choose(alignment, row.type);
        const int snapping = GIT_ask_default_infer_pt_options(Location().ask_git()->ask_context());
        EXPECT_EQ((snapping & INFER_PT_pierces_symbols) != 0, row.type == UICompOrigin::nonAssociative);
        // Called for its cursor moves only; they bring up the helpline that pulls the click at
        // height 21 down to 20.
        HeightNearOther();
        user.Pick(location, { .point = { 100, 21, 0 } });
        const ANNOT_annotation& placed = Annotation();
        user.Okay();
        ExpectNear(placed.GetOrigin(), { 100, 20, 0 });

        MoveOtherTo(50);
        ExpectNear(placed.GetOrigin(), { 100, row.height, 0 });
        // Puts the other text back to 20, where the next row expects it.
        MoveOtherTo(20);
    }
}

TEST_F(OriginAlignment, ComesBackAsItWasWhenItIsAllowedAgain)
{
    Open();
    Block().SetAllowAlignment(false);
    // Forbidding alignment hides the toggles and greys the button, but the chosen value survives
    // and is checked further down.
    EXPECT_EQ(CountToggles(), 0);
    EXPECT_FALSE(Location().ask_button()->ask_sensitivity());

    Block().SetAllowAlignment(true);
    EXPECT_EQ(CountToggles(), 7);
    EXPECT_EQ(user.Control<UICOMP_enum>(alignment).ask_value(), UICompOrigin::Associative);
    EXPECT_TRUE(Location().ask_button()->ask_sensitivity());
}

TEST_F(OriginAlignment, TakesItsMasksFromPropertiesAndRemembersThem)
{
    // 1022 is 2 + 4 + ... + 512, which sets bits 1 to 9 and leaves bit 0 clear. This fits the form
    // 2 << anchor used below.
    constexpr int everyAnchor = 1022;
    Open();
    EXPECT_EQ(
        Block().ask_property("VisibleHelplines")->GetInteger(), Helpline::offeredOnDrawing | Helpline::dimensionLine);
    EXPECT_EQ(Block().ask_property("EnabledHelplines")->GetInteger(), Helpline::usual & ~Helpline::relativeToView);
    EXPECT_EQ(Block().ask_property("EnabledAnchorTypes")->GetInteger(), everyAnchor);

    UI::FW::SetBitsProperty(&Block(), "VisibleHelplines", 0);
    EXPECT_EQ(CountToggles(), 0);
    // Hiding the helplines clears their enabled bits too, so the enabled mask has to be set after
    // the visible one.
    EXPECT_EQ(Block().ask_property("EnabledHelplines")->GetInteger(), 0);

    UI::FW::SetBitsProperty(&Block(), "VisibleHelplines", Helpline::stacking | Helpline::margin);
    // Of the two visible kinds only one is enabled, which tells a toggle that is off from one that
    // is hidden.
    UI::FW::SetBitsProperty(&Block(), "EnabledHelplines", Helpline::stacking);
    UI::FW::SetEnumProperty(&Block(), "AutoAlignmentDefault", UICompOrigin::nonAssociative);
    UI::FW::SetBitsProperty(&Block(), "EnabledAnchorTypes", 2 << Annot::anchorTopLeft | 2 << Annot::anchorBottomRight);
    EXPECT_EQ(CountToggles(), 2);
    EXPECT_TRUE(user.Control<UICOMP_toggle>("m_origin/m_stackingAlignment").ask_value());
    EXPECT_FALSE(user.Control<UICOMP_toggle>("m_origin/m_virtualMarginAlignment").ask_value());
    // The middle centre is not among the two anchors allowed above, so the choice is refused.
    EXPECT_FALSE(user.Choose("m_origin/m_anchor", Annot::anchorMiddleCenter));
    user.Choose("m_origin/m_anchor", Annot::anchorBottomRight);
    EXPECT_EQ(Dialog().reasons.back(), UICompOrigin::ANCHOR_CHANGED);
    EXPECT_EQ(Dialog().Builder().GetAnchor(), Annot::anchorBottomRight);
    user.Pick(location, { .point = { 50, 60, 0 } });
    user.Okay();

    Open();
    // The new dialog starts with the enabled mask and the alignment that the confirmed one ended
    // with.
    EXPECT_EQ(Block().ask_property("EnabledHelplines")->GetInteger(), Helpline::stacking);
    EXPECT_EQ(user.Control<UICOMP_enum>(alignment).ask_value(), UICompOrigin::nonAssociative);
}

TEST_F(OriginAlignment, OffersOnlyMenuItemsThatApply)
{
    using Items = std::vector<std::string>;
    Open();
    EXPECT_EQ(ReadMenu(user), Items { "Origin Tool..." });

    Annotation().SetOriginDefinition({ .type = originRelativeToView, .associatedObject = model });
    EXPECT_EQ(ReadMenu(user), (Items { "Origin Tool...", "Lock to View" }));
    ChooseFromMenu(user, "Lock to View");
    // The lock greys the alignment choice and stops the helplines, hence 21. The same menu item
    // releases it, and 20 comes back.
    EXPECT_FALSE(user.Control<UICOMP_enum>(alignment).ask_sensitivity());
    EXPECT_DOUBLE_EQ(HeightNearOther(), 21);
    ChooseFromMenu(user, "Lock to View");
    EXPECT_DOUBLE_EQ(HeightNearOther(), 20);

    Block().SetAlignmentSensitivity(false);
    EXPECT_EQ(ReadMenu(user), Items {});
    Block().SetAlignmentSensitivity(true);
    Block().ConfigureToShowSelectionOnly(true);
    EXPECT_EQ(ReadMenu(user), Items {});

    user.Cancel();
    ANNOT_annotation* text = Headless::CreateText("TEXT");
    text->SetOriginDefinition({ .type = originRelativeToView, .associatedObject = model });
    Open(text);
    // An existing text opened for editing gets no lock item, although its origin is relative to
    // the view as well.
    EXPECT_EQ(ReadMenu(user), Items { "Origin Tool..." });
}

}
