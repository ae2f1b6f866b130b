/*
 * Tests the weld symbol dialogs by acting as their user. A test sets the standard, opens a dialog,
 * fills fields of the two sides, and then looks at the lists, at the preview or at the weld that
 * Finish returns. Many tests go on to reopen that weld, or to inherit from it in a new dialog, to
 * see what is kept. The standard has to be set before opening, because changing it in an open
 * dialog is a case of its own with its own corrections. Index 1 of GetTexts holds the texts of the
 * arrow side, which is the one below the line.
 */
#include "annotation/leader/AnnotUI_UICompLeader.h"
#include "annotation/weld/AnnotUI_UICompLineWeld.h"
#include "host/automation/description.h"
#include "host/blocks/text/note_editor.h"
#include "host/dialog/framework.h"
#include "host/drawing/sheets.h"
#include "host/part/model_update.h"
#include "host/part/occurrences.h"
#include "host/part/part_context.h"
#include "host/system/settings.h"
#include "tests/support/annotation_test.h"

namespace Quor::Tests {

namespace {

using namespace AnnotUI::WeldOptions;
using AnnotUI::UICompLeaderData;
using Texts = std::vector<TEXT_lines_s>;

constexpr const char* draftingDialog = "Quor::AnnotUI::UICompLineWeld";
constexpr const char* pmiDialog = "Quor::PMIUI::UICompPmiLineWeld";
constexpr const char* sideSeam = "m_sideSeamObjects";

// Before the name of a field of either side.
const std::string above = "m_otherSideWeldData/", below = "m_arrowSideWeldData/";
const std::string typeAbove = above + "m_weldSymbol", typeBelow = below + "m_weldSymbol";

// Gives each test a sheet to place welds on and three lines to pick as edges, with shortcuts to
// the fields of the dialog.
class WeldDialog : public AnnotationTest {
protected:
    WeldDialog() { Drawing::AddSheet(part, "sheet", PART_millimetres, 297, 420); }

    void OpenIn(const char* standard)
    {
        System::Settings::Set(System::SettingKind::Preference, "ANN_WELD_ask_standard", std::string(standard));
        user.Open(draftingDialog);
    }

    // A weld that can have seams.
    void StartSizedFillet()
    {
        OpenIn("ANSI");
        user.Choose(typeBelow, fillet);
        // The size matters as much as the type: without one, the field for the top seam takes no
        // input.
        user.Enter(below + "m_weldSize", "5");
        user.Enter(below + "m_numberRootDepth", "3");
    }

    // Hides the method of the base class, so the call inside has to be qualified or it would call
    // itself. The cast gives tests access to the members of a weld.
    Annot::Weld* Finish() { return OM::Cast<Annot::Weld>(AnnotationTest::Finish()); }

    UICOMP_enum& List(const std::string& path) const { return user.Control<UICOMP_enum>(path); }
    std::vector<Tag> Picked(const char* path) const { return user.Control<UICOMP_selection>(path).flatten(); }
    bool CanUse(const std::string& path) const { return user.Control(path).CanTakeInput(); }

    // The joint runs along the x axis from 0 to 50. The web crosses it at (20, 0, 0), while the
    // line at x = 80 lies beyond its end and is parallel to the web, so it meets neither.
    const Tag joint = Headless::CreateLine({ 0, 0, 0 }, { 50, 0, 0 });
    const Tag web = Headless::CreateLine({ 20, -10, 0 }, { 20, 30, 0 });
    const Tag apart = Headless::CreateLine({ 80, -10, 0 }, { 80, 30, 0 });
};

// Collects the indexes in ascending order. Expected lists are compared element by element, so they
// must name their constants in the order of their values.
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
    // Each row names what a standard hides rather than what it offers. A new entry in a list
    // therefore makes the rows fail unless it is visible in each standard.
    const struct {
        const char *standard, *vGrooveTitle, *stakeTitle;
        std::vector<int> hiddenTypes, hiddenContours;
    } rows[] = {
        { "ANSI", "V-Groove", "Stake",
            { singleFlange, broadVGroove, broadBevelGroove, stake, edge2, spot2, seam2, steepVGroove, steepBevelGroove,
                surfaceJoint, foldJoint, intermittent, backingPlate },
            { blendedToes, permanentBacking, removableBacking, flush, gradedJunction } },
        { "ISO 2553", "V-Groove", "Stake",
            { singleFlange, broadVGroove, broadBevelGroove, stake, edge2, spot2, seam2, steepVGroove, steepBevelGroove,
                surfaceJoint, foldJoint, intermittent, backingPlate },
            { blendedToes, permanentBacking, removableBacking, flush, gradedJunction } },
        { "ISO", "V-Butt", "Stake", { singleFlange, spot2, seam2, intermittent, backingPlate },
            { flush, gradedJunction } },
        { "DIN", "V-Butt", "Stake", { singleFlange, spot2, seam2, intermittent, backingPlate },
            { meltThrough, flush, gradedJunction } },
        { "JIS", "V-Groove", "Key Hole",
            { broadVGroove, broadBevelGroove, edge2, steepVGroove, steepBevelGroove, surfaceJoint, foldJoint,
                intermittent, backingPlate },
            { blendedToes, permanentBacking, removableBacking, flush, gradedJunction } },
        { "ESKD", "V-Butt", "Stake", { singleFlange, stake, edge2, spot2, seam2, backingPlate }, { meltThrough } },
        { "GB", "V-Butt", "Stake", { singleFlange, stake, edge2, spot2, seam2, intermittent },
            { meltThrough, flush, gradedJunction } },
    };
    for (const auto& row : rows) {
        SCOPED_TRACE(row.standard);
        OpenIn(row.standard);
        const UICOMP_enum &offeredAbove = List(typeAbove), &offeredBelow = List(typeBelow);
        EXPECT_EQ(HiddenEntries(offeredAbove), row.hiddenTypes);
        EXPECT_EQ(HiddenEntries(List(above + "m_contourSymbol")), row.hiddenContours);
        EXPECT_EQ(offeredAbove.ask_item_title(vGroove), row.vGrooveTitle);
        EXPECT_EQ(offeredBelow.ask_item_title(stake), row.stakeTitle);
        EXPECT_EQ(offeredBelow.ask_item_bitmap(fillet), "weld_fillet_bot");
        // No row lists the soldered joint among the types hidden above the line, so it can be
        // chosen there but not below.
        EXPECT_FALSE(offeredBelow.ask_enum_visibility(solderedJoint));
    }
}

TEST_F(WeldDialog, BothSidesDecideAboutTheWeldLineAndTheSeams)
{
    // The type above is chosen first, so allowsTypeBelow tells whether the list below still takes
    // a choice afterwards. The other flags are read once both types and the size are set. For
    // example, a V-groove over a fillet in ISO lets the identification line go above, but over a
    // K-groove it does not.
    const struct {
        const char* standard;
        int typeAbove, typeBelow, idLine;
        bool allowsTypeBelow, allowsLineAbove, allowsStagger, allowsTopSeam, allowsSideSeam;
    } rows[] = {
        { "ANSI", vGroove, noWeld, plainLine, true, false, true, true, true },
        { "ISO", vGroove, fillet, plainLine, true, true, true, true, true },
        { "ISO", vGroove, kGroove, plainLine, true, false, true, true, true },
        { "ISO", spot, noWeld, plainLine, false, true, false, true, true },
        { "ISO", solderedJoint, noWeld, centered, false, false, false, false, true },
        { "ISO", foldJoint, noWeld, plainLine, true, false, false, false, false },
        { "ANSI", AnnotUI::WeldOptions::edge, noWeld, plainLine, true, false, false, true, false },
    };
    for (const auto& row : rows) {
        SCOPED_TRACE(std::to_string(row.typeAbove) + " and " + std::to_string(row.typeBelow));
        OpenIn(row.standard);
        user.Choose(typeAbove, row.typeAbove);
        // This must be checked before the size is entered, as that is what opens the field for the
        // types that allow a top seam.
        EXPECT_FALSE(CanUse("m_topSeamObject")) << "without a size";
        // Choose returns whether the list took the value. With a spot above, even noWeld is
        // refused, although it would change nothing.
        EXPECT_EQ(user.Choose(typeBelow, row.typeBelow), row.allowsTypeBelow);
        user.Enter(above + "m_weldSize", "5 mm");
        user.Enter(above + "m_numberRootDepth", "2");
        EXPECT_EQ(List("m_idLine").ask_value(), row.idLine);
        EXPECT_EQ(List("m_idLine").ask_enum_sensitivity(idLineAbove), row.allowsLineAbove);
        EXPECT_EQ(CanUse("m_staggeredWeld"), row.allowsStagger);
        EXPECT_EQ(CanUse("m_topSeamObject"), row.allowsTopSeam);
        EXPECT_EQ(CanUse(sideSeam), row.allowsSideSeam);
    }
}

TEST_F(WeldDialog, AMeltThroughBlocksTheOppositeSideButForItsSize)
{
    for (const int type : { squareButt, spot, solderedJoint }) {
        SCOPED_TRACE(type);
        OpenIn("ANSI");
        user.Choose(typeAbove, type);
        user.Choose(above + "m_contourSymbol", meltThrough);
        EXPECT_FALSE(user.Choose(typeBelow, fillet));
        EXPECT_TRUE(CanUse(above + "m_weldSizeCode"));
        // The type below is blocked, but its size field stays open and takes the height of the
        // melt-through. The value ends up among the texts of the lower side, though the weld
        // itself is above.
        user.Enter(below + "m_weldSize", "1.5");
        EXPECT_EQ(Finish()->GetTexts()[1], TEXT_lines_s { "1.5" }) << "the height of what has melted through";
    }
}

TEST_F(WeldDialog, ASpotLeavesNoRoomForTheWeldOfTheOppositeSide)
{
    StartSizedFillet();
    user.Choose(typeAbove, spot);
    EXPECT_FALSE(CanUse(below + "m_weldSize"));
    // The spot only suppresses the size and depth of the fillet. The fields keep 5 and 3, and both
    // return to the preview once the spot is gone.
    EXPECT_EQ(Preview()->GetTexts()[1], TEXT_lines_s());
    user.Choose(typeAbove, noWeld);
    EXPECT_EQ(Preview()->GetTexts()[1], (TEXT_lines_s { "5", "3" }));
}

TEST_F(WeldDialog, ATypedSizeIsInThePreviewAtOnceAndInTheJournalAfterEnter)
{
    // Counts afresh on each call. The bracket in the search text leaves out longer names such as
    // WeldSizeCode.
    const auto entries = [] {
        return std::ranges::count_if(JAM::GetJournal(),
            [](const JAM::JournalEntry& entry) { return entry.GetText().find("WeldSize(") != std::string::npos; });
    };
    OpenIn("ANSI");
    user.Choose(typeBelow, fillet);
    const double width = Preview()->GetBoxWidth();
    // Type changes the field without confirming it, which is enough for the preview. The journal
    // gets its single entry from user_enter, so half-typed values are not recorded.
    user.Type(below + "m_weldSize", "1.05");
    EXPECT_EQ(Preview()->GetTexts(), (Texts { {}, { "1.05" }, {} }));
    EXPECT_GT(Preview()->GetBoxWidth(), width);
    EXPECT_EQ(entries(), 0);
    user.Control<UICOMP_string>(below + "m_weldSize").user_enter();
    EXPECT_EQ(entries(), 1);
}

TEST_F(WeldDialog, TheEditorFillsAFieldUnlessItsTextIsTooLong)
{
    OpenIn("ANSI");
    user.Choose(typeBelow, fillet);
    // The first text fits and is taken. The second, with 134 characters, is refused with a
    // message, and the field must still hold the 8 from the first round.
    for (const std::string& text : { std::string("8"), std::string(134, '9') }) {
        MessageLog::Get().Queue(NoteEditorAnswer { { text } });
        user.Press(below + "m_weldSizeEditor");
    }
    EXPECT_EQ(LastMessage(), "This text field is not capable to handle the input string length.");
    EXPECT_EQ(UI_NLE_ask_last_context().dialogName, "Weld Symbol");
    EXPECT_EQ(Finish()->GetTexts()[1], TEXT_lines_s { "8" });
}

TEST_F(WeldDialog, AnotherStandardChangesListsAndLeadersUntilItIsUndone)
{
    OpenIn("ANSI");
    user.Choose(leaderType, UICompLeaderData::allAround);
    user.Pick(leaderEnd, { .object = joint, .point = { 10, 0, 0 } });
    user.Choose(typeBelow, fillet);
    user.Choose("m_fieldWeld", "Top Field");

    // Switches the standard while the dialog is open. The chosen field weld keeps its place but
    // gets another title, and the all-around leader, which ESKD does not take, falls back to a
    // plain one.
    ChangeSetting("WeldStandard", ANN_GBL_ESKD);
    EXPECT_EQ(List("m_fieldWeld").ask_current_item_title(), "Top Field/Site");
    EXPECT_TRUE(user.IsShown("m_weldAlongContour"));
    EXPECT_EQ(Preview()->GetLeaderDefinition(0).GetLeaderType(), leaderPlain);
    EXPECT_TRUE(CanUse(below + "m_weldSizeCode"));

    // One undo has to restore the rules as well as the values. Choosing a groove afterwards makes
    // the dialog apply them: the size code is blocked again, as it was not under ESKD.
    user.Undo();
    user.Choose(typeBelow, vGroove);
    EXPECT_EQ(List("m_fieldWeld").ask_current_item_title(), "Top Field");
    EXPECT_FALSE(CanUse(below + "m_weldSizeCode")) << "by the rules of the former standard";
}

TEST_F(WeldDialog, TheWeldLineIsPlainAgainWithoutTheSpotThatItWasCenteredOn)
{
    OpenIn("JIS");
    user.Choose(typeBelow, fillet);
    // JIS offers this type and ANSI hides it. The change of standard therefore resets the type to
    // noWeld, and the centered line, which depended on the spot, has to become plain with it.
    user.Choose(typeAbove, spot2);
    user.Choose("m_idLine", "Centered");
    ChangeSetting("WeldStandard", ANN_GBL_ANSI);
    EXPECT_EQ(List(typeAbove).ask_value(), noWeld);
    EXPECT_EQ(List("m_idLine").ask_value(), plainLine);
}

TEST_F(WeldDialog, InheritsValuesAndStandardButNoSeam)
{
    OpenIn("ESKD");
    // ESKD offers this type and ANSI hides it, so the type can only show up in the later ANSI
    // dialog if the standard is inherited along with the values.
    user.Choose(typeAbove, intermittent);
    user.Enter(above + "m_weldSize", "4");
    user.Pick("m_topSeamObject", joint);
    const Annot::Weld* source = Finish();

    OpenIn("ANSI");
    user.Pick("m_inherit", source->GetTag());
    EXPECT_EQ(List(typeAbove).ask_value(), intermittent);
    EXPECT_TRUE(List(typeAbove).ask_enum_visibility(intermittent));
    // The source has a top seam, but its edge belongs to that weld and is not taken over.
    EXPECT_TRUE(Picked("m_topSeamObject").empty());
    EXPECT_EQ(Finish()->GetTexts(), source->GetTexts());
}

TEST_F(WeldDialog, ASideSeamTakesTwoEdgesThatMeet)
{
    StartSizedFillet();
    user.Pick(sideSeam, joint);
    user.Pick(sideSeam, apart);
    EXPECT_TRUE(LastMessage().starts_with("Selected objects do not have a valid intersection point."));
    // The refused line leaves the first edge in place, so the dialog still asks for the second
    // one.
    EXPECT_STREQ(user.Control<UICOMP_selection>(sideSeam).ask_cue(), "Select the second edge for the side seam");
    user.Pick(sideSeam, web);
    // Two edges are the limit. Even a line that would fail the intersection test is turned away
    // here by the full selection.
    EXPECT_FALSE(user.Pick(sideSeam, apart));
    EXPECT_FALSE(CanUse("m_origin/m_annotationView"));

    Annot::Weld* weld = Finish();
    user.Open(draftingDialog, weld);
    EXPECT_EQ(Picked(sideSeam), (std::vector { joint, web }));
    // With both edges present there is nothing to repair, so the group starts collapsed. After one
    // is deleted, it opens expanded with the focus on the incomplete selection.
    EXPECT_FALSE(user.Control("m_seamGroup").ask_group_expanded_state());
    user.Cancel();

    // This only records the deletion; the update on the next line carries it out, and it has to
    // happen before the weld is opened again.
    UPDATE_log_entity_to_delete(web);
    UPDATE_do_update_no_message();
    user.Open(draftingDialog, weld);
    EXPECT_TRUE(user.Control("m_seamGroup").ask_group_expanded_state());
    EXPECT_EQ(UIFW_ask_uifw()->FindInFocus(nullptr), &user.Control(sideSeam));
}

TEST_F(WeldDialog, AnOldWeldHasAScaleAndNoCompoundRowAndLeavesTheNextOneAlone)
{
    OpenIn("ANSI");
    Annot::Weld* old = Finish();
    // Makes the weld count as old: the last version before withSpaceFactor has a scale where newer
    // ones have a space factor.
    old->draftingVersion = Annot::withSpaceFactor - 1;
    user.Open(draftingDialog, old);
    EXPECT_TRUE(user.IsShown("m_scale"));
    EXPECT_FALSE(user.IsShown("m_spaceFactor"));
    EXPECT_FALSE(user.IsShown(below + "m_isCompound"));

    // A new weld follows directly on the old one, to show that the fields switched for the old
    // version do not stay that way.
    OpenIn("ESKD");
    EXPECT_FALSE(user.IsShown("m_scale"));
    EXPECT_FALSE(user.Choose(leaderType, UICompLeaderData::allAround));
}

TEST_F(WeldDialog, InheritsNoScaleFromAnOldWeld)
{
    OpenIn("ANSI");
    Annot::Weld* old = Finish();
    old->draftingVersion = Annot::withSpaceFactor - 1;
    user.Open(draftingDialog, old);
    user.Enter("m_scale", "3");
    user.Okay();

    OpenIn("ANSI");
    // Measured before inheriting. If the scale of 3 came across, the box would change its width.
    const double width = Preview()->GetBoxWidth();
    user.Pick("m_inherit", old->GetTag());
    EXPECT_EQ(Preview()->GetBoxWidth(), width);
}

TEST_F(WeldDialog, OpeningCorrectsNothing)
{
    OpenIn("ANSI");
    user.Choose(typeBelow, squareButt);
    user.Choose(below + "m_contourSymbol", meltThrough);
    // The code is chosen while the melt-through is set, and the contour is changed only
    // afterwards. The weld is thus stored with a code left over from the earlier state, which
    // opening and confirming must not tidy away.
    user.Choose(below + "m_weldSizeCode", "a");
    user.Choose(below + "m_contourSymbol", flat);
    Annot::Weld* weld = Finish();
    // Comparing the whole description as text catches a change to any value it contains, not just
    // to the code.
    const std::string before = Headless::Description::Of(*weld);
    user.Open(draftingDialog, weld);
    user.Okay();
    EXPECT_EQ(Headless::Description::Of(*weld), before);
}

TEST_F(WeldDialog, BothSizesOfACompoundWeldHaveThePrefixesThatWereChosen)
{
    OpenIn("ISO");
    user.Choose(typeBelow, bevelGroove);
    user.Choose(below + "m_weldSizeCode", "s");
    user.Enter(below + "m_weldSize", "8");
    // The switch adds a second row to the same side, so it comes before the fields of that row.
    // Each row is written as prefix and size, which gives s8 and a5 as two lines.
    user.Switch(below + "m_isCompound", true);
    user.Choose(below + "m_compoundWeldSizeCode", "a");
    user.Enter(below + "m_compoundWeldSize", "5");
    EXPECT_EQ(Finish()->GetTexts()[1], (TEXT_lines_s { "s8", "a5" }));
}

TEST_F(WeldDialog, TypingCutsAnAutomaticWeldLoose)
{
    OpenIn("ANSI");
    user.Choose(typeBelow, fillet);
    Annot::Weld* weld = Finish();
    // Both flags are set by hand to make the finished weld an automatic one. Opening it only
    // warns; the first typed character cuts the link at once, before the dialog is confirmed.
    weld->followsFeatureData = true;
    weld->followsFeatureGeometry = true;
    user.Open(draftingDialog, weld);
    EXPECT_EQ(LastMessage(), "Editing the Auto Weld Symbol maybe break the association with weld feature.");
    EXPECT_TRUE(weld->IsAutomaticWeldSymbol());
    user.Type(below + "m_weldSize", "6");
    EXPECT_FALSE(weld->IsAutomaticWeldSymbol());
}

TEST_F(WeldDialog, TakesSeamsAndWeldFeaturesOfComponentsWhereTheyAreShown)
{
    const Tag rib = Headless::CreatePart("rib");
    const Tag foot = Headless::CreateLine({ 0, 100, 0 }, { 0, 200, 0 }, rib);
    Headless::MakeWeldEntity(foot, { fillet, "8", "" });
    PART_set_displayed_part(part);
    // The fourth column moves the component by 30 in x and -100 in y. The foot, drawn from (0,
    // 100) to (0, 200) in its own part, is shown from (30, 0) to (30, 100) and so meets the joint
    // at (30, 0, 0). By its own coordinates it would not touch it.
    const Tag lowered = Headless::AddComponent(part, rib, { { 1, 0, 0, 30, 0, 1, 0, -100, 0, 0, 1, 0, 0, 0, 0, 1 } });
    // Picks go to the occurrence in the assembly, not to the line in the part of the rib.
    const Tag shownFoot = OCC_ask_occ_of_proto_in_part_occ(foot, lowered);
    StartSizedFillet();
    user.Pick(sideSeam, joint);
    user.Pick(sideSeam, shownFoot);
    EXPECT_EQ(Picked(sideSeam), (std::vector { joint, shownFoot }));

    user.Open(pmiDialog);
    user.Pick("m_inherit", shownFoot);
    // The weld data sits on the line in the rib and is found through its occurrence. Its empty
    // second value adds no line to the texts.
    EXPECT_EQ(Preview()->GetTexts()[1], TEXT_lines_s { "8" });
}

TEST_F(WeldDialog, AsPmiInheritsFromAWeldFeatureAndHasNoSeams)
{
    Headless::MakeWeldEntity(joint, { bevelGroove, "6", "3" });
    user.Open(pmiDialog);
    // The web carries no weld feature, so there is nothing to inherit and the pick is refused.
    EXPECT_FALSE(user.Pick("m_inherit", web));
    user.Pick("m_inherit", joint);
    EXPECT_FALSE(user.IsShown("m_seamGroup"));
    EXPECT_EQ(Preview()->GetTexts()[1], (TEXT_lines_s { "6", "3" }));
}

}

}
