#include <algorithm>

#include "common/model_update.h"
#include "host/annotation/core/origin_builder.h"
#include "host/blocks/placement/helplines.h"
#include "host/controls/choice_field.h"
#include "host/controls/group.h"
#include "host/controls/toggles.h"
#include "host/dialog/named_properties.h"
#include "host/geometry/shapes.h"
#include "host/selection/snapping.h"
#include "host/system/main_window.h"
#include "tests/origin/placement_dialog.h"
#include "tests/support/near.h"
#include "tests/support/text_annotation.h"

namespace Quor::Tests {

using Math::ExpectNear;

namespace {

constexpr const char* toggles[] = { "m_dimensionLineAlignment", "m_stackingAlignment", "m_linearAlignment",
    "m_relativeToViewAlignment", "m_relativeToGeometryAlignment", "m_snapPointAlignment", "m_virtualMarginAlignment" };

class OriginAlignment : public OriginTest {
protected:
    int CountToggles()
    {
        return static_cast<int>(
            std::ranges::count_if(toggles, [&](const char* name) { return Control<UICOMP_toggle>(name).IsActive(); }));
    }

    // Where the text goes when the cursor passes close by another one.
    double HeightNearOther()
    {
        user.MoveCursor({ 10, 20, 0 }, model);
        user.MoveCursor({ 100, 21, 0 }, model);
        return Annotation().GetOrigin().y;
    }

    void MoveOtherTo(double height)
    {
        other->SetOrigin({ 10, height, 0 });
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

    auto& type = Control<UICOMP_enum>("m_autoAlignment");
    ASSERT_TRUE(type.user_choose(UICompOrigin::Off));
    EXPECT_EQ(CountToggles(), 0);
    EXPECT_DOUBLE_EQ(HeightNearOther(), 21);

    ASSERT_TRUE(type.user_choose(UICompOrigin::Associative));
    EXPECT_EQ(CountToggles(), 7);
    EXPECT_DOUBLE_EQ(HeightNearOther(), 20);

    ASSERT_TRUE(Control<UICOMP_toggle>("m_linearAlignment").user_switch(false));
    EXPECT_DOUBLE_EQ(HeightNearOther(), 21);
    EXPECT_TRUE(Dialog().reasons.empty());
}

TEST_F(OriginAlignment, ComesBackWithAnUndo)
{
    Headless::CreateLine({ 0, 200, 0 }, { 100, 200, 0 });
    Open();
    ASSERT_TRUE(Control<UICOMP_enum>("m_autoAlignment").user_choose(UICompOrigin::Off));
    user.Undo();
    EXPECT_EQ(CountToggles(), 7);
    EXPECT_DOUBLE_EQ(HeightNearOther(), 20);
    EXPECT_TRUE(Location().user_pick({ .point = { 99, 201, 0 } }, KZUI_snap_pick));
}

TEST_F(OriginAlignment, CanBeChosenUnlessTheDialogHidesTheChoice)
{
    Open();
    Block().HideAutoAlignment(true);
    EXPECT_FALSE(Control<UICOMP_enum>("m_autoAlignment").user_choose(UICompOrigin::Off));
    Block().HideAutoAlignment(false);
    EXPECT_TRUE(Control<UICOMP_enum>("m_autoAlignment").user_choose(UICompOrigin::Off));
}

TEST_F(OriginAlignment, IsKeptUpOnlyWhenItIsAssociative)
{
    const struct {
        UICompOrigin::AlignmentType type;
        double height;
    } rows[] = { { UICompOrigin::Associative, 50 }, { UICompOrigin::nonAssociative, 20 } };
    APP_set_pmi_application(true);
    for (const auto& row : rows) {
        Open();
        ASSERT_TRUE(Control<UICOMP_enum>("m_autoAlignment").user_choose(row.type));
        const int snapping = GIT_ask_default_infer_pt_options(Location().ask_git()->ask_context());
        EXPECT_EQ((snapping & INFER_PT_pierces_symbols) != 0, row.type == UICompOrigin::nonAssociative);
        HeightNearOther();
        ASSERT_TRUE(Location().user_pick({ .point = { 100, 21, 0 } }));
        const ANNOT_annotation& placed = Annotation();
        ASSERT_TRUE(user.Okay());
        ExpectNear(placed.GetOrigin(), { 100, 20, 0 });

        MoveOtherTo(50);
        ExpectNear(placed.GetOrigin(), { 100, row.height, 0 });
        MoveOtherTo(20);
    }
}

TEST_F(OriginAlignment, ComesBackAsItWasWhenItIsAllowedAgain)
{
    Open();
    Block().SetAllowAlignment(false);
    EXPECT_EQ(CountToggles(), 0);
    EXPECT_FALSE(Location().ask_button()->ask_sensitivity());

    Block().SetAllowAlignment(true);
    EXPECT_EQ(CountToggles(), 7);
    EXPECT_EQ(Control<UICOMP_enum>("m_autoAlignment").ask_value(), UICompOrigin::Associative);
    EXPECT_TRUE(Location().ask_button()->ask_sensitivity());
}

TEST_F(OriginAlignment, TakesItsMasksFromPropertiesAndRemembersThem)
{
    Open();
    EXPECT_EQ(Block().ask_property("VisibleHelplines")->GetInteger(), 507);
    EXPECT_EQ(Block().ask_property("EnabledHelplines")->GetInteger(), 227);
    EXPECT_EQ(Block().ask_property("EnabledAnchorTypes")->GetInteger(), 1022);

    UI::FW::SetBitsProperty(&Block(), "VisibleHelplines", 0);
    EXPECT_EQ(CountToggles(), 0);
    EXPECT_EQ(Block().ask_property("EnabledHelplines")->GetInteger(), 0);

    UI::FW::SetBitsProperty(&Block(), "VisibleHelplines", 64 | 256);
    UI::FW::SetBitsProperty(&Block(), "EnabledHelplines", 64);
    UI::FW::SetEnumProperty(&Block(), "AutoAlignmentDefault", UICompOrigin::nonAssociative);
    UI::FW::SetBitsProperty(&Block(), "EnabledAnchorTypes", 2 | 512);
    EXPECT_EQ(CountToggles(), 2);
    EXPECT_TRUE(Control<UICOMP_toggle>("m_stackingAlignment").ask_value());
    EXPECT_FALSE(Control<UICOMP_toggle>("m_virtualMarginAlignment").ask_value());
    EXPECT_FALSE(Control<UICOMP_enum>("m_anchor").user_choose(4));
    ASSERT_TRUE(Control<UICOMP_enum>("m_anchor").user_choose(8));
    EXPECT_EQ(Dialog().reasons.back(), UICompOrigin::ANCHOR_CHANGED);
    EXPECT_EQ(Dialog().Builder().GetAnchor(), 8);
    ASSERT_TRUE(Location().user_pick({ .point = { 50, 60, 0 } }));
    ASSERT_TRUE(user.Okay());

    Open();
    EXPECT_EQ(Block().ask_property("EnabledHelplines")->GetInteger(), 64);
    EXPECT_EQ(Control<UICOMP_enum>("m_autoAlignment").ask_value(), UICompOrigin::nonAssociative);
}

TEST_F(OriginAlignment, OffersOnlyMenuItemsThatApply)
{
    using Items = std::vector<std::string>;
    Open();
    EXPECT_EQ(ReadMenu(), Items { "Origin Tool..." });

    Annotation().SetOriginDefinition({ .type = originRelativeToView, .associatedObject = model });
    EXPECT_EQ(ReadMenu(), (Items { "Origin Tool...", "Lock to View" }));
    ChooseFromMenu("Lock to View");
    EXPECT_FALSE(Control<UICOMP_enum>("m_autoAlignment").ask_sensitivity());
    EXPECT_DOUBLE_EQ(HeightNearOther(), 21);
    ChooseFromMenu("Lock to View");
    EXPECT_DOUBLE_EQ(HeightNearOther(), 20);

    Block().SetAlignmentSensitivity(false);
    EXPECT_EQ(ReadMenu(), Items {});
    Block().SetAlignmentSensitivity(true);
    Block().ConfigureToShowSelectionOnly(true);
    EXPECT_EQ(ReadMenu(), Items {});

    user.Cancel();
    ANNOT_annotation* text = Headless::CreateText("TEXT");
    text->SetOriginDefinition({ .type = originRelativeToView, .associatedObject = model });
    Open(text);
    EXPECT_EQ(ReadMenu(), Items { "Origin Tool..." });
}

}
