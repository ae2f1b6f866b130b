#include <gtest/gtest.h>

#include "annotation/leader/AnnotUI_UICompLeader.h"
#include "annotation/leader/AnnotUI_UICompLeaderSelection.h"
#include "annotation/weld/AnnotUI_UICompLineWeld.h"
#include "host/annotation/core/annotation_report.h"
#include "host/automation/description.h"
#include "host/blocks/text/note_editor.h"
#include "host/dialog/framework.h"
#include "host/dialog/scripted_user.h"
#include "host/display/views.h"
#include "host/drawing/sheets.h"
#include "host/geometry/shapes.h"
#include "host/part/model_update.h"
#include "host/part/occurrences.h"
#include "host/part/part_context.h"
#include "host/part/parts.h"
#include "host/system/settings.h"
#include "tests/support/messages.h"

namespace Quor::Tests {

namespace {

using namespace AnnotUI::WeldOptions;
using AnnotUI::UICompLineWeldData;
using Texts = std::vector<TEXT_lines_s>;

constexpr const char* draftingDialog = "Quor::AnnotUI::UICompLineWeld";

class WeldDialog : public ::testing::Test {
protected:
    WeldDialog()
    {
        Headless::CreateView();
        Drawing::AddSheet(part, "sheet", PART_millimetres, 297, 420);
    }

    void OpenIn(const char* standard)
    {
        System::Settings::Set(System::SettingKind::Preference, "ANN_WELD_ask_standard", std::string(standard));
        ASSERT_TRUE(user.Open(draftingDialog));
    }

    AnnotUI::UICompLineWeld& Dialog() { return static_cast<AnnotUI::UICompLineWeld&>(*user.AskDialog()); }
    UICompLineWeldData& Other() { return *user.Find<UICompLineWeldData>("m_otherSideWeldData"); }
    UICompLineWeldData& Arrow() { return *user.Find<UICompLineWeldData>("m_arrowSideWeldData"); }
    UICOMP_selection& Selection(const char* name) { return *user.Find<UICOMP_selection>(name); }
    bool Choose(UICompLineWeldData& side, int type) { return side.GetWeldSymbolComponent()->user_choose(type); }
    bool SetStandard(int standard) { return Dialog().GetStyle()->UserChangeSetting("WeldStandard", standard); }

    static bool Enter(UICOMP_typed_field* field, const char* text)
    {
        return field->user_type(text) && field->user_enter();
    }

    Annot::Weld* Finish()
    {
        Selection("m_origin/m_origin").user_pick({ .point = { 100, 100, 0 } });
        user.Cancel();
        return OM::Cast<Annot::Weld>(Headless::AskAnnotations().back());
    }

    const Tag part = Headless::CreatePart("frame");
    const Tag joint = Headless::CreateLine({ 0, 0, 0 }, { 50, 0, 0 });
    const Tag web = Headless::CreateLine({ 20, -10, 0 }, { 20, 30, 0 });
    const Tag apart = Headless::CreateLine({ 80, -10, 0 }, { 80, 30, 0 });
    ScriptedUser user;
};

std::vector<int> HiddenEntries(const UICOMP_enum& list)
{
    std::vector<int> hidden;
    for (int i = 0; i < list.ask_num_items(); i++)
        if (!list.ask_enum_visibility(i))
            hidden.push_back(i);
    return hidden;
}

TEST_F(WeldDialog, OffersWhatItsStandardHas)
{
    const struct {
        const char *standard, *vGrooveTitle, *stakeTitle;
        std::vector<int> hiddenTypes, hiddenContours;
    } rows[] = {
        { "ANSI", "V-Groove", "Stake", { 2, 5, 7, 14, 17, 19, 21, 22, 23, 25, 28, 31, 32 }, { 4, 5, 6, 8, 9 } },
        { "ISO 2553", "V-Groove", "Stake", { 2, 5, 7, 14, 17, 19, 21, 22, 23, 25, 28, 31, 32 }, { 4, 5, 6, 8, 9 } },
        { "ISO", "V-Butt", "Stake", { 2, 19, 21, 31, 32 }, { 8, 9 } },
        { "DIN", "V-Butt", "Stake", { 2, 19, 21, 31, 32 }, { 7, 8, 9 } },
        { "JIS", "V-Groove", "Key Hole", { 5, 7, 17, 22, 23, 25, 28, 31, 32 }, { 4, 5, 6, 8, 9 } },
        { "ESKD", "V-Butt", "Stake", { 2, 14, 17, 19, 21, 32 }, { 7 } },
        { "GB", "V-Butt", "Stake", { 2, 14, 17, 19, 21, 31 }, { 7, 8, 9 } },
    };
    for (const auto& row : rows) {
        SCOPED_TRACE(row.standard);
        OpenIn(row.standard);
        const UICOMP_enum &above = *Other().GetWeldSymbolComponent(), &below = *Arrow().GetWeldSymbolComponent();
        EXPECT_EQ(HiddenEntries(above), row.hiddenTypes);
        EXPECT_EQ(HiddenEntries(*Other().GetContourSymbolComponent()), row.hiddenContours);
        EXPECT_EQ(above.ask_item_title(vGroove), row.vGrooveTitle);
        EXPECT_EQ(below.ask_item_title(stake), row.stakeTitle);
        EXPECT_EQ(below.ask_item_bitmap(fillet), "weld_fillet_bot");
        EXPECT_FALSE(below.ask_enum_visibility(solderedJoint));
    }
}

TEST_F(WeldDialog, BothSidesDecideAboutTheWeldLineAndTheSeams)
{
    const struct {
        const char* standard;
        int other, arrow, idLine;
        bool allowsArrowSide, allowsLineAbove, allowsStagger, allowsTopSeam, allowsSideSeam;
    } rows[] = {
        { "ANSI", vGroove, noWeld, plainLine, true, false, true, true, true },
        { "ISO", vGroove, fillet, plainLine, true, true, true, true, true },
        { "ISO", vGroove, kGroove, plainLine, true, false, true, true, true },
        { "ISO", spot, noWeld, plainLine, false, true, false, true, true },
        { "ISO", solderedJoint, noWeld, centered, false, false, false, false, true },
        { "ISO", foldJoint, noWeld, plainLine, true, false, false, false, false },
        { "ANSI", edge, noWeld, plainLine, true, false, false, true, false },
    };
    for (const auto& row : rows) {
        SCOPED_TRACE(std::to_string(row.other) + " and " + std::to_string(row.arrow));
        OpenIn(row.standard);
        ASSERT_TRUE(Choose(Other(), row.other));
        EXPECT_FALSE(Selection("m_topSeamObject").CanTakeInput()) << "without a size";
        EXPECT_EQ(Choose(Arrow(), row.arrow), row.allowsArrowSide);
        Enter(Other().GetWeldSizeComponent(), "5 mm");
        Enter(Other().GetNumberRootDepthComponent(), "2");
        EXPECT_EQ(Dialog().GetIdLine()->ask_value(), row.idLine);
        EXPECT_EQ(Dialog().GetIdLine()->ask_enum_sensitivity(idLineAbove), row.allowsLineAbove);
        EXPECT_EQ(user.Find("m_staggeredWeld")->CanTakeInput(), row.allowsStagger);
        EXPECT_EQ(Selection("m_topSeamObject").CanTakeInput(), row.allowsTopSeam);
        EXPECT_EQ(Selection("m_sideSeamObjects").CanTakeInput(), row.allowsSideSeam);
    }
}

TEST_F(WeldDialog, AMeltThroughBlocksTheOppositeSideButForItsSize)
{
    OpenIn("ANSI");
    Choose(Other(), squareButt);
    ASSERT_TRUE(Other().GetContourSymbolComponent()->user_choose(meltThrough));
    EXPECT_FALSE(Choose(Arrow(), fillet));
    EXPECT_TRUE(Arrow().GetWeldSizeComponent()->CanTakeInput());
    EXPECT_TRUE(Other().GetWeldSizeCodeComponent()->CanTakeInput());
}

TEST_F(WeldDialog, ATypedSizeIsInThePreviewAtOnceAndInTheJournalAfterEnter)
{
    const auto entries = [] {
        return std::ranges::count_if(JAM::GetJournal(),
            [](const JAM::JournalEntry& entry) { return entry.GetText().find("WeldSize(") != std::string::npos; });
    };
    OpenIn("ANSI");
    Choose(Arrow(), fillet);
    const double width = Dialog().GetAnnotation()->GetBoxWidth();
    Arrow().GetWeldSizeComponent()->user_type("1.05");
    EXPECT_EQ(Dialog().GetAnnotation()->GetTexts(), (Texts { {}, { "1.05" }, {} }));
    EXPECT_GT(Dialog().GetAnnotation()->GetBoxWidth(), width);
    EXPECT_EQ(entries(), 0);
    Arrow().GetWeldSizeComponent()->user_enter();
    EXPECT_EQ(entries(), 1);
}

TEST_F(WeldDialog, TheEditorFillsAFieldUnlessItsTextIsTooLong)
{
    OpenIn("ANSI");
    Choose(Arrow(), fillet);
    for (const std::string& text : { std::string("8"), std::string(134, '9') }) {
        MessageLog::Get().Queue(NoteEditorAnswer { { text } });
        Arrow().GetWeldSizeEditorComponent()->user_press();
    }
    EXPECT_EQ(LastMessage(), "This text field is not capable to handle the input string length.");
    EXPECT_EQ(UI_NLE_ask_last_context().dialogName, "Weld Symbol");
    EXPECT_EQ(Finish()->GetTexts()[1], TEXT_lines_s { "8" });
}

TEST_F(WeldDialog, AnotherStandardChangesListsAndLeadersUntilItIsUndone)
{
    OpenIn("ANSI");
    AnnotUI::UICompLeaderData* row = Dialog().GetLeader()->GetCurrentUICompLeaderData();
    ASSERT_TRUE(row->GetTerminatorTypeComp()->user_choose(AnnotUI::UICompLeaderData::allAround));
    ASSERT_TRUE(row->GetLeaderSelection()->user_pick({ .object = joint, .point = { 10, 0, 0 } }));
    Choose(Arrow(), fillet);
    auto* fieldWeld = user.Find<UICOMP_enum>("m_fieldWeld");
    fieldWeld->user_choose(1);

    ASSERT_TRUE(SetStandard(ANN_GBL_ESKD));
    EXPECT_EQ(fieldWeld->ask_value(), 2);
    EXPECT_TRUE(user.Find("m_weldAlongContour")->IsActive());
    EXPECT_EQ(Dialog().GetAnnotation()->GetLeaderDefinition(0).GetLeaderType(), leaderPlain);
    EXPECT_TRUE(Arrow().GetWeldSizeCodeComponent()->CanTakeInput());

    user.Undo();
    Choose(Arrow(), vGroove);
    EXPECT_EQ(fieldWeld->ask_value(), 1);
    EXPECT_FALSE(Arrow().GetWeldSizeCodeComponent()->CanTakeInput()) << "by the rules of the former standard";
}

TEST_F(WeldDialog, TheWeldLineIsPlainAgainWithoutTheSpotThatItWasCenteredOn)
{
    OpenIn("JIS");
    Choose(Arrow(), fillet);
    Choose(Other(), spot2);
    ASSERT_TRUE(Dialog().GetIdLine()->user_choose(centered));
    ASSERT_TRUE(SetStandard(ANN_GBL_ANSI));
    EXPECT_EQ(Other().GetWeldSymbolComponent()->ask_value(), noWeld);
    EXPECT_EQ(Dialog().GetIdLine()->ask_value(), plainLine);
}

TEST_F(WeldDialog, InheritsValuesAndStandardButNoSeam)
{
    OpenIn("ESKD");
    Choose(Other(), intermittent);
    Enter(Other().GetWeldSizeComponent(), "4");
    ASSERT_TRUE(Selection("m_topSeamObject").user_pick({ .object = joint }));
    const Annot::Weld* source = Finish();

    OpenIn("ANSI");
    ASSERT_TRUE(Selection("m_inherit").user_pick({ .object = source->GetTag() }));
    EXPECT_EQ(Other().GetWeldSymbolComponent()->ask_value(), intermittent);
    EXPECT_TRUE(Other().GetWeldSymbolComponent()->ask_enum_visibility(intermittent));
    EXPECT_TRUE(Selection("m_topSeamObject").flatten().empty());
    EXPECT_EQ(Finish()->GetTexts(), source->GetTexts());
}

TEST_F(WeldDialog, ASideSeamTakesTwoEdgesThatMeet)
{
    OpenIn("ANSI");
    Choose(Arrow(), fillet);
    Enter(Arrow().GetWeldSizeComponent(), "5");
    Enter(Arrow().GetNumberRootDepthComponent(), "3");
    UICOMP_selection& edges = Selection("m_sideSeamObjects");
    edges.user_pick({ .object = joint });
    edges.user_pick({ .object = apart });
    EXPECT_TRUE(LastMessage().starts_with("Selected objects do not have a valid intersection point."));
    EXPECT_STREQ(edges.ask_cue(), "Select the second edge for the side seam");
    edges.user_pick({ .object = web });
    EXPECT_FALSE(edges.user_pick({ .object = apart }));

    const auto* view = user.Find<UICOMP_selection>("m_origin/m_annotationView");
    EXPECT_FALSE(view->ask_sensitivity());
    Annot::Weld* weld = Finish();
    user.Open(draftingDialog, weld);
    EXPECT_EQ(Selection("m_sideSeamObjects").flatten(), (std::vector { joint, web }));
    EXPECT_FALSE(user.Find("m_seamGroup")->ask_group_expanded_state());

    user.Cancel();

    UPDATE_log_entity_to_delete(web);
    UPDATE_do_update_no_message();
    user.Open(draftingDialog, weld);
    EXPECT_TRUE(user.Find("m_seamGroup")->ask_group_expanded_state());
    EXPECT_EQ(UIFW_ask_uifw()->FindInFocus(nullptr), &Selection("m_sideSeamObjects"));
}

TEST_F(WeldDialog, AnOldWeldHasAScaleAndNoCompoundRowAndLeavesTheNextOneAlone)
{
    OpenIn("ANSI");
    Annot::Weld* old = Finish();
    old->draftingVersion = 35;
    user.Open(draftingDialog, old);
    EXPECT_TRUE(user.Find("m_scale")->IsActive());
    EXPECT_FALSE(user.Find("m_spaceFactor")->IsActive());
    EXPECT_FALSE(Arrow().GetIsCompound()->IsActive());

    OpenIn("ESKD");
    EXPECT_FALSE(user.Find("m_scale")->IsActive());
    EXPECT_FALSE(Dialog().GetLeader()->GetCurrentUICompLeaderData()->GetTerminatorTypeComp()->user_choose(
        AnnotUI::UICompLeaderData::allAround));
}

TEST_F(WeldDialog, InheritsNoScaleFromAnOldWeld)
{
    OpenIn("ANSI");
    Annot::Weld* old = Finish();
    old->draftingVersion = 35;
    user.Open(draftingDialog, old);
    ASSERT_TRUE(Enter(user.Find<UICOMP_double>("m_scale"), "3") && user.Okay());

    OpenIn("ANSI");
    const double width = Dialog().GetAnnotation()->GetBoxWidth();
    ASSERT_TRUE(Selection("m_inherit").user_pick({ .object = old->GetTag() }));
    EXPECT_EQ(Dialog().GetAnnotation()->GetBoxWidth(), width);
}

TEST_F(WeldDialog, OpeningCorrectsNothing)
{
    OpenIn("ANSI");
    Choose(Arrow(), squareButt);
    Arrow().GetContourSymbolComponent()->user_choose(meltThrough);
    ASSERT_TRUE(Arrow().GetWeldSizeCodeComponent()->user_choose(1));
    Arrow().GetContourSymbolComponent()->user_choose(flat);
    Annot::Weld* weld = Finish();
    const std::string before = Headless::Description::Of(*weld);
    user.Open(draftingDialog, weld);
    ASSERT_TRUE(user.Okay());
    EXPECT_EQ(Headless::Description::Of(*weld), before);
}

TEST_F(WeldDialog, TypingCutsAnAutomaticWeldLoose)
{
    OpenIn("ANSI");
    Choose(Arrow(), fillet);
    Annot::Weld* weld = Finish();
    weld->followsFeatureData = true;
    weld->followsFeatureGeometry = true;
    user.Open(draftingDialog, weld);
    EXPECT_EQ(LastMessage(), "Editing the Auto Weld Symbol maybe break the association with weld feature.");
    EXPECT_TRUE(weld->IsAutomaticWeldSymbol());
    Arrow().GetWeldSizeComponent()->user_type("6");
    EXPECT_FALSE(weld->IsAutomaticWeldSymbol());
}

TEST_F(WeldDialog, TakesSeamsAndWeldFeaturesOfComponentsWhereTheyAreShown)
{
    const Tag rib = Headless::CreatePart("rib");
    const Tag foot = Headless::CreateLine({ 0, 100, 0 }, { 0, 200, 0 }, rib);
    Headless::MakeWeldEntity(foot, { fillet, "8", "" });
    PART_set_displayed_part(part);
    const Tag lowered = Headless::AddComponent(part, rib, { { 1, 0, 0, 30, 0, 1, 0, -100, 0, 0, 1, 0, 0, 0, 0, 1 } });
    const Tag shownFoot = OCC_ask_occ_of_proto_in_part_occ(foot, lowered);
    OpenIn("ANSI");
    Choose(Arrow(), fillet);
    Enter(Arrow().GetWeldSizeComponent(), "5");
    Enter(Arrow().GetNumberRootDepthComponent(), "3");
    UICOMP_selection& edges = Selection("m_sideSeamObjects");
    ASSERT_TRUE(edges.user_pick({ .object = joint }) && edges.user_pick({ .object = shownFoot }));
    EXPECT_EQ(edges.flatten(), (std::vector { joint, shownFoot }));

    ASSERT_TRUE(user.Open("Quor::PMIUI::UICompPmiLineWeld"));
    ASSERT_TRUE(Selection("m_inherit").user_pick({ .object = shownFoot }));
    EXPECT_EQ(Dialog().GetAnnotation()->GetTexts()[1], TEXT_lines_s { "8" });
}

TEST_F(WeldDialog, AsPmiInheritsFromAWeldFeatureAndHasNoSeams)
{
    Headless::MakeWeldEntity(joint, { bevelGroove, "6", "3" });
    ASSERT_TRUE(user.Open("Quor::PMIUI::UICompPmiLineWeld"));
    EXPECT_FALSE(Selection("m_inherit").user_pick({ .object = web }));
    ASSERT_TRUE(Selection("m_inherit").user_pick({ .object = joint }));
    EXPECT_FALSE(user.Find("m_seamGroup")->IsActive());
    EXPECT_EQ(Dialog().GetAnnotation()->GetTexts()[1], (TEXT_lines_s { "6", "3" }));
}

}

}
