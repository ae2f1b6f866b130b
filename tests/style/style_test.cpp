/*
 * Drives the style block of an annotation dialog as a user would, inside a small panel that holds
 * the block and counts its change events. The fixture opens the panel on a text builder and keeps
 * pointers to the panel, the block and the builder's style component. A test then changes settings
 * through the block, presses its button or calls the panel, and reads the outcome from the
 * builder, the journal, the count or the on-screen controls. Since the count and the journal keep
 * running within a test, expected values are totals or are compared with a size taken before.
 */
#include <gtest/gtest.h>

#include "host/annotation/core/annotation_object.h"
#include "host/annotation/core/style_builder.h"
#include "host/blocks/placement/edit_wrench.h"
#include "host/blocks/style/drafting_block_services.h"
#include "host/blocks/style/style_block.h"
#include "host/dialog/event_pass.h"
#include "host/dialog/framework.h"
#include "host/dialog/scripted_user.h"
#include "host/display/views.h"
#include "host/object_model/schema.h"
#include "host/part/parts.h"
#include "host/system/message_log.h"
#include "tests/support/dimensions.h"
#include "tests/support/text_annotation.h"

namespace Quor::Tests {

using AnnotUI::UICompStyle;

// The style block in an annotation dialog, with its edit-wrench buttons.
class StylePanel : public UICOMP,
                   public AnnotUI::IEditWrenchUtil,
                   public AnnotUI::IEditWrenchService,
                   public AnnotUI::IViewDependencyConfig {
    OM_CLASS(StylePanel, UICOMP)
public:
    // The builder comes from the object's tag and becomes the dialog's own before create_tree
    // builds the children from it.
    void init(OM::MethodicObject* object) override
    {
        Base::init(object);
        Annot::TextBuilder* builder = Headless::OpenText(OM_ask_object_tag(object));
        SetBuilder(builder);
        create_tree(builder, object);
    }

    OM::UpdateResult update() override
    {
        // The comparison adds 1 for a change and 0 for any other event, so presses and cancelled
        // settings leave the count as it is.
        styleChanges += m_style->ask_event() == UIFW_EVENT_changed;
        return Base::update();
    }

    void RegisterEditWrenchClient(UICOMP_button* button) override { m_wrenches.Append(button); }
    void SetMB2FocusOnEditWrench() override {}

    int styleChanges = 0;

    OM_CHILD(UICompStyle, m_style);
    // Starts empty and grows by one button with each call of RegisterEditWrenchClient.
    OM_CHILDREN(UICOMP_button, m_wrenches);
};
OM_SCHEMA(StylePanel, OM::Component, OM_ATTRIBUTE(0, m_style), OM_ATTRIBUTE(1, m_wrenches));

namespace {

class Style : public ::testing::Test {
protected:
    Style()
    {
        // The panel is found by this text, so a new name for the class or its namespace has to be
        // repeated here.
        user.Open("Quor::Tests::StylePanel");
        panel = static_cast<StylePanel*>(user.AskDialog());
        style = panel->m_style;
        builder = OM::Cast<Annot::StyleBuilder>(style->ask_component());
    }

    // Members are initialised in this order, before the constructor's body: the part, its view and
    // the user exist by the time the dialog opens.
    const Tag part = Headless::CreatePart("bracket");
    const Tag view = Headless::CreateView();
    ScriptedUser user;
    // Borrowed from the open dialog. The test that presses OK uses none of the three pointers
    // afterwards.
    StylePanel* panel;
    UICompStyle* style;
    Annot::StyleBuilder* builder;
};

TEST_F(Style, ReportsWhatTheUserChanges)
{
    EXPECT_TRUE(style->UserChangeSetting("LetteringItalic", true));
    EXPECT_TRUE(builder->GetLetteringItalic());
    EXPECT_EQ(panel->styleChanges, 1);
    EXPECT_EQ(JAM::GetJournal().back().operation, "LetteringItalic");

    // The third argument marks the change as coming from the dialog's popup, which
    // IsLaunchedFromDialogPopup reports below.
    EXPECT_TRUE(style->UserChangeSetting("ParallelToScreen", true, true)) << "a setting of one of its parts";
    EXPECT_TRUE(builder->GetDisplayStyle()->GetParallelToScreen());
    EXPECT_TRUE(style->IsLaunchedFromDialogPopup());

    // A name that no part of the style knows is refused, and so is a known one while the block is
    // insensitive. Neither counts: two accepted changes and two refusals leave styleChanges at 2.
    EXPECT_FALSE(style->UserChangeSetting("Perfume", true));
    style->set_sensitivity(false);
    EXPECT_FALSE(style->UserChangeSetting("LetteringItalic", false));
    EXPECT_EQ(panel->styleChanges, 2);
}

TEST_F(Style, OpensItsSettingsWithItsButton)
{
    user.Press("m_style/m_settingsButton");
    EXPECT_EQ(panel->styleChanges, 0) << "the user has cancelled";

    // The answer must be queued before the press that uses it. With none waiting, as in the press
    // above, the settings count as cancelled. Two settings in one answer make a single change, so
    // the count goes from 0 to 1.
    MessageLog::Get().Queue(AnnotUI::SettingsAnswer { { { "LetteringSize", 7.0 }, { "LetteringBold", true } } });
    user.Press("m_style/m_settingsButton");
    EXPECT_EQ(builder->GetLetteringSize(), 7);
    EXPECT_TRUE(builder->GetLetteringBold());
    EXPECT_EQ(panel->styleChanges, 1);
}

// A family with one setting of its own, InkColour, which a style builder knows only after
// AddFamily.
class StampStyle : public JAX_BASE_BUILDER {
    OM_CLASS(StampStyle, JAX_BASE_BUILDER)
public:
    VALUE(int, InkColour);
};
OM_SCHEMA(StampStyle, OM::ModelClass);

TEST_F(Style, KeepsTheSettingsOfAFamilyWithItsAnnotation)
{
    builder->AddFamily<StampStyle>();
    ASSERT_TRUE(style->UserChangeSetting("InkColour", 5));
    OM::Cast<Annot::TextBuilder>(panel->ask_builder())->SetText({ "PAID" });
    user.Okay();
    // The test makes no other annotation in this part, so the first one is the stamp.
    const ANNOT_annotation* stamp = OM::AskObjectsOfPart<ANNOT_annotation>(part).front();
    EXPECT_EQ(stamp->GetSetting("InkColour")->GetInteger(), 5);

    auto* heir = OM::NewObject<Annot::StyleBuilder>();
    // A new builder has only its own settings. The family has to be added before inheriting, so
    // that the 5 has somewhere to go.
    heir->AddFamily<StampStyle>();
    heir->InheritSettingsFromObject(stamp->GetTag());
    EXPECT_EQ(heir->GetFamily<StampStyle>()->GetInkColour(), 5);
}

TEST_F(Style, IsNotChangedByOpeningItsSettings)
{
    EXPECT_TRUE(static_cast<UICOMP_button*>(style->GetTrailingField())->user_press());
    EXPECT_EQ(panel->styleChanges, 0);
}

TEST_F(Style, JournalsOnlyDifferences)
{
    ANN_GBL_all_annotation_prefs_t preferences = style->GetAllAnnotationPreferences();
    // The preferences were just read from the block, so journalling them must add nothing to this
    // size. With only the angle altered to 30, exactly one entry follows, and the builder takes
    // the value too.
    const std::size_t before = JAM::GetJournal().size();
    AnnotUI::JournalStyleChanges(builder, preferences);
    EXPECT_EQ(JAM::GetJournal().size(), before);

    preferences.angle = 30;
    AnnotUI::JournalStyleChanges(builder, preferences);
    ASSERT_EQ(JAM::GetJournal().size(), before + 1);
    EXPECT_EQ(JAM::GetJournal().back().operation, "LetteringAngle");
    EXPECT_EQ(JAM::GetJournal().back().arguments.back(), "30");
    EXPECT_EQ(builder->GetLetteringAngle(), 30);
}

TEST_F(Style, KnowsTheDialogAroundIt)
{
    panel->set_title("Note");
    // The title is found from a control nested two levels down: the field lies in the block, and
    // the block in the panel.
    EXPECT_EQ(DraftingUI::UICompUtils::GetOwningCommandDialogName(style->GetTrailingField()), "Note");
}

TEST_F(Style, HasHotspotsOnlyForDimensions)
{
    ANNOT_annotation* text = Headless::CreateText("BURRS");
    style->SetPreviewObject(text->GetTag());
    EXPECT_EQ(style->GetOnScreenControl(UICompStyle::ArrowLine, 2), nullptr);

    style->SetPreviewObject(Headless::CreateWidth()->GetTag());
    style->RefreshOnScreenControls(0);
    // Two line types with two sides give at most 4 hotspots. The set merges repeats, so 4 means
    // four different objects. Missing ones collapse into a single null, which is subtracted: with
    // none present the set holds 1 entry and the answer is 1 - 1 = 0.
    const auto countHotspots = [this] {
        std::set<OM::Object*> hotspots;
        for (const auto type : { UICompStyle::ExtensionLine, UICompStyle::ArrowLine })
            for (const int side : { 1, 2 })
                hotspots.insert(OM::Cast<UI::FW::Hotspot>(style->GetOnScreenControl(type, side)));
        return hotspots.size() - hotspots.count(nullptr);
    };
    EXPECT_EQ(countHotspots(), 4u);

    // Run as an action, so that the removal of the preview is a step which user.Undo() can take
    // back.
    PerformAction([this] {
        style->SetPreviewObject(NULL_TAG);
        return true;
    });
    EXPECT_EQ(countHotspots(), 0u);
    user.Undo();
    EXPECT_EQ(countHotspots(), 4u);
}

// Starts as true, so that a false can only come from the callback. It lives outside the test
// because the lambda captures nothing.
bool s_handlesVisible = true;

TEST_F(Style, ShowsItsSceneDialogWhileControlsAreAllowed)
{
    constexpr auto agile = UICompStyle::AgileSceneDialog;
    EXPECT_EQ(style->GetSceneDialogForHotspot(agile, 0), nullptr);

    UICOMP_button* wrench = panel->GetEditWrenchButton();
    EXPECT_EQ(panel->GetEditWrenchButton(), wrench) << "no on-screen dialog holds it yet";
    // The wrench is named twice on purpose of the check below: it still belongs to just one scene
    // dialog. Once held there, it is no longer handed out, and the panel supplies another button.
    style->SetSceneDialogComponents(panel, agile, 0, { style->GetTrailingField(), wrench, wrench }, {});
    UI::FW::SceneDialog* sceneDialog = style->GetSceneDialogForHotspot(agile, 0);
    ASSERT_NE(sceneDialog, nullptr);
    EXPECT_EQ(wrench->AskSceneDialog(), sceneDialog);
    EXPECT_NE(panel->GetEditWrenchButton(), wrench);

    style->SetSceneDialogActive(agile, 0, true);
    EXPECT_TRUE(sceneDialog->IsActive());

    style->SetHandleVisibilityChangeFn([](UICompStyle*, bool visible) { return s_handlesVisible = visible; });
    // Withdrawing the permission closes the active scene dialog and tells the callback. Until it
    // is given back, a request to activate has no effect.
    style->SetAllowOnScreenControls(false);
    EXPECT_FALSE(sceneDialog->IsActive());
    EXPECT_FALSE(s_handlesVisible);
    style->SetSceneDialogActive(agile, 0, true);
    EXPECT_FALSE(sceneDialog->IsActive());
}

TEST_F(Style, LeavesHandlesInTheViewOfTheAnnotation)
{
    // Without an annotation the panel works in the view that the fixture created.
    panel->ConfigureUIFW(panel, nullptr);
    EXPECT_EQ(UIFW_ask_uifw()->AskView(panel), view);

    const Tag front = Headless::CreateView("Front");
    ANNOT_annotation* text = Headless::CreateText("BURRS");
    panel->ConfigureUIFW(panel, text);
    // An annotation that has no view yet gives no view at all, rather than the fixture's one.
    EXPECT_EQ(UIFW_ask_uifw()->AskView(panel), NULL_TAG);
    text->SetView(front);
    panel->ConfigureUIFW(panel, text);
    EXPECT_EQ(UIFW_ask_uifw()->AskView(panel), front);
}

}

}
