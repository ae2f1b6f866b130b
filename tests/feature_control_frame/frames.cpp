/*
 * Tests the feature control frame dialog by playing a scripted user against it and comparing the
 * markup of the annotation it produces. A test opens the dialog, fills in controls by path, and
 * then reads either the preview, while the dialog is open, or the placed frame. In the expected
 * markup a single frame runs from <&70> to <&90> and a composite one from <&60> to <&90>, with <+>
 * between compartments and <&80> before each further row. Placing a frame leaves remembered values
 * for the next dialog, so the order of placing, resetting, undoing and reopening is part of what
 * is tested.
 */
#include "annotation/tolerance/AnnotUI_UICompFeatureControlFrame.h"
#include "host/annotation/text/text_check.h"
#include "host/automation/journal.h"
#include "host/part/part_context.h"
#include "host/pmi/tolerance/advisor.h"
#include "host/system/localisation.h"
#include "host/system/settings.h"
#include "tests/support/annotation_test.h"

namespace Quor::Tests {

namespace {

using Texts = std::vector<UString>;
using System::SettingKind;
using System::Settings;

constexpr const char* drafting = "Quor::AnnotUI::UICompDraftingFeatureControlFrame";
constexpr const char* pmi = "Quor::PMIUI::UICompFeatureControlFrame";
constexpr const char* rows = "m_featureControlFrameDataList";
constexpr const char *single = "Single Frame", *composite = "Composite Frame";
constexpr const char* datums = "m_compoundDatumReferenceSetList";

// A control of a row with what the user gives it: a text, the title of a choice, or on and off for a toggle.
using Entries = std::vector<std::pair<std::string, std::string>>;

// Fixture that translates between plain strings and the controls of a frame row. Give and Shown
// use the same string form for a value, so a test can write entries and later compare them
// unchanged.
class FeatureControlFrame : public AnnotationTest {
protected:
    // Builds a path from the dialog down to a control of one row; InRow("m_zoneShape", 1) gives
    // "m_featureControlFrameDataList/m_rows[1]/m_zoneShape".
    static std::string InRow(const std::string& path, int row = 0)
    {
        return STR_format("m_featureControlFrameDataList/m_rows[%d]/%s", row, path.c_str());
    }

    UICOMP_list& Rows() const { return user.Control<UICOMP_list>(rows); }

    void Give(const Entries& entries, int row = 0)
    {
        // Entries are applied in the order given, which matters where one control brings up
        // another: m_unitBasis has to be on before m_unitBasisValue1 is entered. The kind of
        // control is looked up anew for each entry, and whatever is neither a toggle nor a choice
        // is treated as a text field.
        for (const auto& [control, value] : entries) {
            const std::string path = InRow(control, row);
            if (user.Find<UICOMP_toggle>(path.c_str()))
                user.Switch(path, value == "on");
            else if (user.Find<UICOMP_enum>(path.c_str()))
                user.Choose(path, value.c_str());
            else
                user.Enter(path, value);
        }
    }

    // Counterpart of Give: returns "on" or "off" for a toggle, the title without its localisation
    // prefix for a choice, and the text for anything else.
    std::string Shown(const std::string& control, int row = 0) const
    {
        const std::string path = InRow(control, row);
        if (const auto* toggle = user.Find<UICOMP_toggle>(path.c_str()))
            return toggle->ask_value() ? "on" : "off";
        if (const auto* choice = user.Find<UICOMP_enum>(path.c_str()))
            return System::L10N::WithoutPrefix(choice->ask_current_item_title()).utf8_str();
        return user.Control<UICOMP_string>(path).ask_value().utf8_str();
    }

    static std::string TextOf(const ANNOT_annotation* frame)
    {
        // Takes the first text of the annotation and joins its lines, so a text below the frame
        // appears after a line break. at(0) throws if the annotation has no text.
        return TEXT_join_lines(frame->GetTexts().at(0)).utf8_str();
    }
    // Reads the preview rather than a placed frame, so it reflects the dialog's present state
    // without ending it.
    std::string Markup() const { return TextOf(Preview()); }

    static Texts TitlesOf(const UICOMP_list& list)
    {
        Texts titles;
        for (const UICOMP* row : AnnotUI::AskRows<UICOMP>(list))
            titles.push_back(list.GetItemText(row).at(0));
        return titles;
    }

    // Their tolerances are 1, 2, ...
    void MakeRows(int count)
    {
        // Choosing the composite style already provides two rows, so a row is added only from
        // index 2 on. MakeRows(3) therefore adds once and ends with tolerances 1, 2 and 3. More
        // than two rows beforehand would leave more than count.
        user.Choose("m_frameStyle", count > 1 ? composite : single);
        for (int row = 0; row < count; row++) {
            if (row > 1)
                user.Add(rows);
            Give({ { "m_toleranceValue", std::to_string(row + 1) } }, row);
        }
    }

    void InCompoundDialog(const std::function<void()>& play)
    {
        // The play is queued before the button is pressed because it has to act while the compound
        // dialog is open. The tests pass lambdas that capture by reference, so it must also have
        // run before the calling test returns.
        MessageLog::Get().Queue([=](ScriptedUser&) { play(); });
        user.Press(InRow("m_primaryCompoundDatumReferenceButton"));
    }

    // This path starts at the compound dialog's own list, not at a frame row, so it is meant for
    // use inside InCompoundDialog.
    static std::string Letter(int row) { return STR_format("%s/m_rows[%d]/m_letter", datums, row); }
};

TEST_F(FeatureControlFrame, ShowsEachEntryAndGivesItBackToASecondDialog)
{
    // Some entries below need this setting: m_dynamicProfile is hidden and
    // m_reciprocityRequirement cannot be switched on without it.
    Settings::Set(SettingKind::Toggle, "MBD_EnableTolModFCF", std::string("On"));
    const struct {
        const char* characteristic;
        Entries entries;
        // What is expected between the opening "<&70><+>" and the closing "<+><&90>". A tolerance
        // that is not given appears as 0.0. A modifier without a value leaves just its symbol, as
        // in "<P>", while an entered 0.0 is written out. A "$" is doubled in the markup, so "9$"
        // becomes "9$$" but still reads back as "9$".
        std::string cells;
    } cases[] {
        { "Position",
            { { "m_zoneShape", "Diameter" }, { "m_toleranceValue", "0.1" },
                { "m_materialModifier", "Maximum Material Condition" }, { "m_primaryDatumReference/m_letter", "A" } },
            "<&10><+><O>0.1<M><+>A" },
        { "Total Runout",
            { { "m_zoneShape", "Spherical Diameter" }, { "m_materialModifier", "Least Material Condition" },
                { "m_reciprocityRequirement", "on" } },
            "<&15><+>S<O>0.0<E><&R>" },
        { "Axis Intersection",
            { { "m_materialModifier", "Least Material Condition" }, { "m_reciprocityRequirement", "on" },
                { "m_zoneShape", "Square" } },
            "<&20><+><#F>0.0<E><&R>" },
        { "Straightness", { { "m_unitBasis", "on" }, { "m_unitBasisValue1", "25" } }, "<&1><+>0.0/25" },
        { "Flatness", { { "m_unitBasis", "on" }, { "m_unitBasisValue1", "25" }, { "m_unitBasisValue2", "10" } },
            "<&2><+>0.0/25X10" },
        { "Profile of a Surface",
            { { "m_unitBasis", "on" }, { "m_areaSymbol", "Circular Area" }, { "m_unitBasisValue1", "25" } },
            "<&6><+>0.0/<O>25" },
        { "Circularity",
            { { "m_freeState", "on" }, { "m_tangentPlane", "on" }, { "m_projected", "on" }, { "m_projectedValue", "7" },
                { "m_circleU", "on" }, { "m_circleUValue", "8" }, { "m_statisticalTolerance", "on" } },
            "<&3><+>0.0<&F><&T><P>7<&U>8<&S>" },
        { "Cylindricity",
            { { "m_uz", "on" }, { "m_circleUValue", "8" }, { "m_commonZone", "on" }, { "m_maximumTolerance", "on" },
                { "m_maximumToleranceValue", "9$" } },
            "<&4><+>0.0<&UZ>8<&CZ><&MAX>9$$" },
        { "Profile of a Line",
            { { "m_minimaxFeature", "on" }, { "m_leastSquaresFeature", "on" }, { "m_minCircumscribedFeature", "on" },
                { "m_maxInscribedFeature", "on" }, { "m_derivedFeature", "on" }, { "m_dynamicProfile", "on" } },
            "<&5><+>0.0<&C><&G><&N><&X><&A><&DP>" },
        { "Perpendicularity",
            { { "m_primaryDatumReference/m_letter", "A" },
                { "m_primaryDatumReference/m_materialCondition", "Regardless of Feature Size" },
                { "m_primaryDatumExtendedText/m_text", "[x]" }, { "m_secondaryDatumReference/m_letter", "B" },
                { "m_secondaryDatumReference/m_freeState", "on" }, { "m_secondaryDatumExtendedText/m_text", "[y]" },
                { "m_tertiaryDatumReference/m_letter", "C" }, { "m_tertiaryDatumReference/m_projected", "on" },
                { "m_tertiaryDatumExtendedText/m_text", "[z]" } },
            "<&8><+>0.0<+>A<S>[x]<+>B<&F>[y]<+>C<P>[z]" },
        { "Parallelism", { { "m_projected", "on" }, { "m_circleU", "on" }, { "m_maximumTolerance", "on" } },
            "<&9><+>0.0<P><&U><&MAX>" },
        { "Symmetry", { { "m_projected", "on" }, { "m_circleU", "on" }, { "m_circleUValue", "0.0" } },
            "<&12><+>0.0<P><&U>0.0" },
        { "Angularity", { { "m_primaryDatumReference/m_materialCondition", "Maximum Material Condition" } },
            "<&7><+>0.0" },
    };
    for (const auto& [characteristic, entries, cells] : cases) {
        SCOPED_TRACE(cells);
        user.Open(drafting);
        user.Choose("m_characteristic", characteristic);
        Give(entries);
        ANNOT_annotation* frame = Place();
        user.Reset();  // The next case starts without remembered values
        EXPECT_EQ(TextOf(frame), "<&70><+>" + cells + "<+><&90>");

        user.Open(drafting, frame);
        // Reading back goes beyond the markup: the Angularity case sets a material condition
        // without a datum letter, which adds nothing to the text, yet the second dialog must still
        // show it.
        for (const auto& [control, value] : entries)
            EXPECT_EQ(Shown(control), value) << control;
        // Taken before the check below, so that the message expected there can come from the check
        // alone.
        EXPECT_EQ(TakeMessages(), Texts());
        VCHECK_check_gdt(TextOf(frame), 3);
        EXPECT_EQ(TakeMessages(), Texts { "The GD&T symbol is valid" });
    }
}

TEST_F(FeatureControlFrame, OffersTheUnitBasisOfItsCharacteristic)
{
    user.Open(drafting);
    // Switched on once and left on while the characteristics change, so the last case also shows
    // that Position drops the unit basis from the markup although it was on before.
    Give({ { "m_unitBasis", "on" } });
    const struct {
        const char *characteristic, *area;
        Texts titles;  // Of the sizes that are shown
        // The closing "<" proves that nothing follows the value. For Flatness this means that a
        // width not yet given adds no "X" part.
        const char* markup;
    } cases[] {
        { "Straightness", nullptr, { "Length" }, "0.0/0.0<" },
        { "Flatness", "Rectangular Area", { "Length", "Width" }, "0.0/0.0<" },
        { "Profile of a Surface", "Square Area", { "##01Area" }, "0.0/<#F>0.0<" },
        { "Profile of a Line", nullptr, { "Length" }, "0.0/0.0<" },
        { "Position", nullptr, {}, "<+>0.0<" },
    };
    for (const auto& [characteristic, area, titles, markup] : cases) {
        SCOPED_TRACE(characteristic);
        user.Choose("m_characteristic", characteristic);
        EXPECT_EQ(user.IsShown(InRow("m_unitBasis")), !titles.empty());
        // Choose reports whether the choice could be made. Where no area symbol is offered, the
        // attempt to pick "Rectangular Area" has to fail.
        EXPECT_EQ(user.Choose(InRow("m_areaSymbol"), area ? area : "Rectangular Area"), area != nullptr);
        Texts shown;
        for (const char* size : { "m_unitBasisValue1", "m_unitBasisValue2" })
            if (user.IsShown(InRow(size)))
                shown.emplace_back(user.Control<UICOMP_string>(InRow(size)).ask_title());
        EXPECT_EQ(shown, titles);
        EXPECT_NE(Markup().find(markup), std::string::npos) << Markup();
    }
}

TEST_F(FeatureControlFrame, OffersModifiersThatGoTogether)
{
    for (const bool hasNewOnes : { false, true }) {
        Settings::Set(SettingKind::Toggle, "MBD_EnableTolModFCF", std::string(hasNewOnes ? "On" : "Off"));
        user.Open(drafting);
        EXPECT_EQ(user.IsShown(InRow("m_dynamicProfile")), hasNewOnes);
        // The conditions that allow reciprocity come first. With the setting on, the toggle is
        // thus on when the condition changes to one that forbids it, and the bare 0.0 expected
        // after the loop proves that it was dropped along with the condition.
        for (const auto& [condition, isReciprocal] :
            { std::pair("Least Material Condition", true), std::pair("Maximum Material Condition", true),
                std::pair("Regardless of Feature Size", false), std::pair("None", false) }) {
            Give({ { "m_materialModifier", condition } });
            EXPECT_EQ(user.Switch(InRow("m_reciprocityRequirement"), true), hasNewOnes && isReciprocal);
        }
        EXPECT_EQ(Markup(), "<&70><+><&1><+>0.0<+><&90>");
    }
    // Continues in the dialog of the last pass, where the setting is on. m_circleU and m_uz
    // exclude each other: whichever is on blocks the other. They share the field m_circleUValue,
    // which is hidden once both are off.
    Give({ { "m_circleU", "on" } });
    EXPECT_FALSE(user.Switch(InRow("m_uz"), true));
    Give({ { "m_circleU", "off" } });
    EXPECT_FALSE(user.IsShown(InRow("m_circleUValue")));
    Give({ { "m_uz", "on" } });
    EXPECT_FALSE(user.Switch(InRow("m_circleU"), true));
}

TEST_F(FeatureControlFrame, FollowsItsRowsWhenTheyAreMovedAndDeleted)
{
    user.Open(drafting);
    // A single frame takes no further row; the style has to be composite first.
    EXPECT_FALSE(user.Add(rows));
    MakeRows(3);
    // Moves the last row to the front, turning tolerances 1, 2, 3 into 3, 1, 2. The characteristic
    // stays at the front of the markup whichever row comes first.
    ASSERT_TRUE(Rows().user_move(2, 0));
    EXPECT_EQ(Markup(), "<&60><+><&1><+>3<+><&80><+>1<+><&80><+>2<+><&90>");
    // Index 1 now holds tolerance 1, so 3 and 2 remain. The titles are numbered by position and
    // close up after the deletion.
    user.Select(rows, 1);
    user.Delete(rows);
    EXPECT_EQ(Markup(), "<&60><+><&1><+>3<+><&80><+>2<+><&90>");
    EXPECT_EQ(TitlesOf(Rows()), (Texts { "Frame 1", "Frame 2" }));
    // Two rows are the least a composite frame keeps.
    EXPECT_FALSE(user.Delete(rows));

    // A single undo brings back the deleted row in its moved position, so the refused deletion
    // before it has not become a step of its own.
    user.Undo();
    EXPECT_EQ(TitlesOf(Rows()), (Texts { "Frame 1", "Frame 2", "Frame 3" }));
    EXPECT_EQ(Markup(), "<&60><+><&1><+>3<+><&80><+>1<+><&80><+>2<+><&90>");
}

TEST_F(FeatureControlFrame, ThatIsSingleShowsItsFirstRowUntilItIsCompositeAgain)
{
    user.Open(drafting);
    MakeRows(3);
    Place();  // Now these values are remembered

    user.Open(drafting);
    // The reopened dialog has remembered two rows with tolerances 1 and 2. Changing the second to
    // 7 distinguishes the present value from the remembered one in the checks below.
    Give({ { "m_toleranceValue", "7" } }, 1);
    user.Choose("m_frameStyle", single);
    EXPECT_EQ(TitlesOf(Rows()), Texts { "Frame 1" });
    // The hidden second row must not be reachable by moving the first one past it.
    EXPECT_FALSE(Rows().user_move(0, 1));
    EXPECT_EQ(Markup(), "<&70><+><&1><+>1<+><&90>");
    // The pointer is taken from the preview and used again further down, after placing, to open
    // the same frame for editing.
    ANNOT_annotation* frame = Preview();
    // There are two ways back to composite: undoing the change of style, or choosing the style
    // again. Both must bring back the hidden row with its 7 and not the remembered 2.
    for (const bool byUndo : { true, false }) {
        if (byUndo)
            user.Undo();
        else {
            user.Choose("m_frameStyle", single);
            user.Choose("m_frameStyle", composite);
        }
        EXPECT_EQ(TitlesOf(Rows()), (Texts { "Frame 1", "Frame 2" }));
        EXPECT_FALSE(user.IsShown(InRow("m_indicators", 1)));
        EXPECT_EQ(Shown("m_toleranceValue", 1), "7");
        EXPECT_EQ(Markup(), "<&60><+><&1><+>1<+><&80><+>7<+><&90>");
    }

    user.Choose("m_frameStyle", single);
    Place();
    // Once placed as single, the frame is reopened with one row; the hidden row does not come
    // back.
    user.Open(drafting, frame);
    EXPECT_EQ(TitlesOf(Rows()), Texts { "Frame 1" });
}

TEST_F(FeatureControlFrame, RemembersItsFirstTwoRows)
{
    user.Open(drafting);
    MakeRows(3);
    Give({ { "m_primaryDatumReference/m_letter", "A" }, { "m_primaryDatumExtendedText/m_text", "[x]" } }, 1);
    Place();
    // Reset drops the remembered values and undoing it must restore them, which the second pass
    // checks. The row added in the first pass is cancelled with its dialog, so both passes start
    // from two rows.
    for (const bool hasUndoneReset : { false, true }) {
        if (hasUndoneReset) {
            user.Reset();
            user.Undo();
        }
        user.Cancel();
        user.Open(drafting);
        // The added third row shows 0.0 and no datum, which proves that neither the third row's
        // tolerance 3 nor the second row's datum is carried into it.
        user.Add(rows);
        EXPECT_EQ(Markup(), "<&60><+><&1><+>1<+><&80><+>2<+>A[x]<+><&80><+>0.0<+><&90>") << hasUndoneReset;
    }
}

TEST_F(FeatureControlFrame, RemembersItsToleranceForPartsInTheSameUnits)
{
    user.Open(drafting);
    Give({ { "m_toleranceValue", "0.25" }, { "m_primaryDatumReference/m_letter", "B" } });
    Finish();
    // The part in other units comes first, so the second pass also shows that opening and
    // cancelling there does not overwrite the remembered 0.25. The datum letter has no units and
    // is expected in both parts.
    for (const auto& [shownPart, tolerance] :
        { std::pair(Headless::CreatePart("imperial", PART_inches), "0.0"), std::pair(part, "0.25") }) {
        PART_set_displayed_part(shownPart);
        Headless::CreateView();
        user.Open(drafting);
        EXPECT_EQ(Shown("m_toleranceValue"), tolerance);
        EXPECT_EQ(Shown("m_primaryDatumReference/m_letter"), "B");
        user.Cancel();
    }
}

TEST_F(FeatureControlFrame, InheritsAllRowsButNotThePlace)
{
    // Source and receiver differ in row count each time, so inheriting has to add rows (3 into 1)
    // as well as remove them (1 into 3, 2 into 4).
    for (const auto& [from, into] : { std::pair(3, 1), std::pair(1, 3), std::pair(2, 4) }) {
        user.Open(drafting);
        MakeRows(from);
        // Chosen by number, so each pass has a source with a different characteristic.
        user.Choose("m_characteristic", from);
        const ANNOT_annotation* source = Place({ 10, 10, 0 });
        MakeRows(into);
        user.Choose("m_characteristic", "Position");
        // Differs from the source's first tolerance of 1, as does the characteristic chosen above,
        // so a match afterwards can only come from inheriting.
        Give({ { "m_toleranceValue", "7" } });
        user.Pick("m_inherit", source->GetTag());
        EXPECT_EQ(Shown("m_toleranceValue"), "1");
        EXPECT_EQ(std::ssize(TitlesOf(Rows())), from);
        const ANNOT_annotation* heir = Place();
        EXPECT_EQ(TextOf(heir), TextOf(source));
        EXPECT_NE(heir->GetOrigin(), source->GetOrigin());
    }
    // An annotation of another kind must be refused as a source.
    user.Open("Quor::AnnotUI::UICompDraftingDatumFeatureSymbol");
    const Tag datum = Place()->GetTag();
    user.Open(drafting);
    EXPECT_FALSE(user.Pick("m_inherit", datum));
}

TEST_F(FeatureControlFrame, JoinsDatumsInTheCompoundDialog)
{
    const std::string letter = "m_primaryDatumReference/m_letter";
    user.Open(drafting);
    Give({ { letter, "C" } });
    InCompoundDialog([&] {
        user.Enter(Letter(0), "D");
        user.Cancel();
    });
    EXPECT_EQ(Markup(), "<&70><+><&1><+>0.0<+>C<+><&90>");
    // Takes back the letter C, the last step before the dialog was opened.
    user.Undo();
    EXPECT_EQ(Markup(), "<&70><+><&1><+>0.0<+><&90>") << "a cancelled dialog is no step";

    Give({ { letter, "A" } });
    InCompoundDialog([&] {
        const auto& list = user.Control<UICOMP_list>(datums);
        user.Add(datums);
        // No second row can be added while the one just added has no letter.
        EXPECT_FALSE(user.Add(datums));
        // An illegal letter keeps the dialog from closing with Okay until it is corrected to B.
        user.Enter(Letter(1), "<");
        EXPECT_FALSE(user.Okay());
        user.Enter(Letter(1), "B");
        user.Choose(STR_format("%s/m_rows[1]/m_materialCondition", datums), "Maximum Material Condition");
        EXPECT_EQ(list.GetItemText(list.GetObjectAtIndex(1)), (Texts { "B", "(M)", "", "" }));
        user.Add(datums);  // Stays empty
        // Of the two typed lines, just "[x]" reaches the frame. The empty third row is left out as
        // well, giving A-B<M>[x].
        user.Type("m_extendedText/m_text", "[x]\n[y]");
        user.Okay();
    });
    ANNOT_annotation* frame = Place();
    EXPECT_EQ(TextOf(frame), "<&70><+><&1><+>0.0<+>A-B<M>[x]<+><&90>");
    EXPECT_EQ(Markup(), TextOf(frame)) << "of the next one";
    EXPECT_EQ(Shown(letter), "Compound");
    // While a new frame is being created, Reset clears the compound datum that was carried over
    // from the placed one.
    ASSERT_TRUE(user.Reset());
    EXPECT_EQ(Markup(), "<&70><+><&1><+>0.0<+><&90>");
    user.Undo();
    EXPECT_EQ(Markup(), TextOf(frame)) << "an undone reset gives back the rows too";

    user.Open(drafting, frame);
    EXPECT_EQ(Shown(letter), "Compound");
    // A compound entry cannot be typed over; it is changed through the compound dialog.
    EXPECT_FALSE(user.Control<UICOMP_string>(InRow(letter)).CanTakeInput());
    Give({ { "m_toleranceValue", "2" } });
    // For an existing frame Reset returns to the frame's own values, not to the defaults, so the
    // compound datum stays while the tolerance 2 is discarded.
    user.Reset();
    EXPECT_EQ(Shown(letter), "Compound");
    user.Undo();
    EXPECT_EQ(Shown("m_toleranceValue"), "2");
    EXPECT_EQ(Shown(letter), "Compound");
    user.Reset();
    // With one datum left the entry is no longer compound: the field shows the plain letter again,
    // and the extended text is kept.
    InCompoundDialog([&] {
        user.Select(datums, 1);
        user.Delete(datums);
        user.Okay();
    });
    EXPECT_EQ(Shown(letter), "A");
    EXPECT_EQ(Markup(), "<&70><+><&1><+>0.0<+>A[x]<+><&90>");

    // Clearing the last letter still leaves a compartment, because the extended text "[x]" remains
    // in it.
    InCompoundDialog([&] {
        user.Enter(Letter(0), "\b");
        user.Okay();
    });
    EXPECT_EQ(Markup(), "<&70><+><&1><+>0.0<+>[x]<+><&90>");
}

TEST_F(FeatureControlFrame, DrawsIndicatorsBesideASingleFrameOnly)
{
    // Relative to a frame row, so it still has to go through InRow, which yields a list inside a
    // list.
    const std::string second = "m_indicators/m_rows[1]/";
    user.Open(drafting);
    const auto& indicators = user.Control<UICOMP_list>(InRow("m_indicators"));
    for (int i = 0; i < 3; i++)
        user.Add(InRow("m_indicators"));
    user.Select(InRow("m_indicators"), 0);
    user.Delete(InRow("m_indicators"));
    // The titles alone are renumbered after a deletion, so the count of three is what shows that
    // the undo worked.
    user.Undo();
    EXPECT_EQ(TitlesOf(indicators), (Texts { "Indicator 1", "Indicator 2", "Indicator 3" }));
    user.Select(InRow("m_indicators"), 1);
    user.Delete(InRow("m_indicators"));
    EXPECT_EQ(TitlesOf(indicators), (Texts { "Indicator 1", "Indicator 2" }));
    ANNOT_annotation* frame = Place();

    user.Open(drafting, frame);
    // The list is looked up again because the frame was opened in a new dialog.
    EXPECT_EQ(TitlesOf(user.Control<UICOMP_list>(InRow("m_indicators"))), (Texts { "Indicator 1", "Indicator 2" }));
    EXPECT_FALSE(user.IsShown(InRow(second + "m_direction")));
    // The type comes first because m_direction is hidden until the indicator is a direction
    // feature. "Before" puts this second indicator in front of <&70>, while the first one stays
    // behind <&90>.
    Give({ { second + "m_indicatorType", "Direction Feature" }, { second + "m_symbol", "Perpendicular" },
        { second + "m_direction", "Before" }, { second + "m_label/m_letter", "B" } });
    EXPECT_EQ(Markup(), "<&DF><&8><+>B<+><&70><+><&1><+>0.0<+><&90><&IP><&9><+>A<+>");
    user.Choose("m_frameStyle", composite);
    EXPECT_FALSE(user.IsShown(InRow("m_indicators")));
    EXPECT_TRUE(Markup().starts_with("<&60>") && Markup().ends_with("<&90>"));

    // With the customer default off, a frame that already has indicators still offers them for
    // editing, whereas a new frame does not.
    Settings::Set(SettingKind::CustomerDefault, "Drafting_DisplayIndicatorGroup", false);
    user.Open(drafting, frame);
    EXPECT_TRUE(user.IsShown(InRow("m_indicators")));
    user.Open(drafting);
    EXPECT_FALSE(user.IsShown(InRow("m_indicators")));
}

TEST_F(FeatureControlFrame, RefusesAnIllegalToleranceUntilItIsCorrected)
{
    user.Open(drafting);
    ANNOT_annotation* frame = Place();
    user.Open(drafting, frame);
    Give({ { "m_toleranceValue", "<" } });
    EXPECT_EQ(TakeMessages().at(0), "Invalid text input!");
    // Changing another control while the tolerance is illegal gives a second, different message.
    // The choice itself is not lost: after the correction the frame has both Position and 0.3.
    user.Choose("m_characteristic", "Position");
    EXPECT_EQ(TakeMessages().at(0), "Invalid text input for frame data!");
    EXPECT_FALSE(user.Okay());
    Give({ { "m_toleranceValue", "0.3" } });
    user.Okay();
    EXPECT_EQ(TextOf(frame), "<&70><+><&10><+>0.3<+><&90>");
}

TEST_F(FeatureControlFrame, TakesEveryTextThatStaysInItsCompartment)
{
    user.Open(drafting);
    user.Add(InRow("m_indicators"));
    for (const char* tolerance : { "0,1", "T", "TBD", "0.05:100" }) {
        Give({ { "m_toleranceValue", tolerance } });
        // Only the start is compared because the indicator added above follows the frame.
        EXPECT_TRUE(Markup().starts_with(STR_format("<&70><+><&1><+>%s<+><&90>", tolerance))) << Markup();
    }
    const std::string former = Markup();
    // "<+>" would open another compartment, so each of these fields must refuse it and leave the
    // preview as it was.
    for (const char* field : { "m_toleranceValue", "m_primaryDatumReference/m_letter",
             "m_primaryDatumExtendedText/m_text", "m_indicators/m_rows[0]/m_label/m_letter" }) {
        EXPECT_FALSE(user.Enter(InRow(field), "A<+>B")) << field;
        EXPECT_EQ(Markup(), former);
    }
    InCompoundDialog([&] {
        EXPECT_FALSE(user.Enter("m_extendedText/m_text", "A<+>B"));
        user.Cancel();
    });
}

TEST_F(FeatureControlFrame, CanBeEditedAlthoughATextOpensACompartment)
{
    user.Open(drafting);
    // Set directly on the row's builder, since the dialog refuses such a text when it is entered.
    OM::Cast<Annot::FeatureControlFrameDataBuilder>(user.Control(rows + std::string("/m_rows[0]")).ask_component())
        ->SetToleranceValue("0.1<+>A");
    ANNOT_annotation* old = Place();
    user.Open(drafting, old);
    user.Choose("m_characteristic", "Flatness");
    user.Okay();
    // The extra compartment is carried through the edit unchanged, and just the characteristic is
    // replaced.
    EXPECT_EQ(TextOf(old), "<&70><+><&2><+>0.1<+>A<+><&90>");
    EXPECT_EQ(TakeMessages(), Texts());
}

TEST_F(FeatureControlFrame, FollowsEveryKeyAndJournalsAnExtendedTextOnce)
{
    user.Open(drafting);
    const std::string extended = InRow("m_primaryDatumExtendedText/m_text");
    user.Type(InRow("m_toleranceValue"), "1.05");
    EXPECT_EQ(Markup(), "<&70><+><&1><+>1.05<+><&90>");
    user.Type(extended, "xy");
    EXPECT_EQ(Markup(), "<&70><+><&1><+>1.05<+>xy<+><&90>");

    // Counted after typing, so that confirming the field must add exactly one entry, however many
    // keys came before.
    const std::size_t entries = JAM::GetJournal().size();
    ASSERT_TRUE(user.Control<UICOMP_string>(extended).user_enter());
    EXPECT_EQ(JAM::GetJournal().size(), entries + 1);
    // After the confirmation a single backspace empties the whole field, and its compartment
    // disappears with it.
    user.Type(extended, "\b");
    EXPECT_EQ(Markup(), "<&70><+><&1><+>1.05<+><&90>");
}

TEST_F(FeatureControlFrame, StandsInFrontOfATextThatHasLostThePlaceholder)
{
    user.Open(drafting);
    // Replaces the whole text, including the placeholder that marks where the frame goes. The
    // frame is then put on a line of its own above "2X", and reopening shows the placeholder
    // there.
    user.Enter("m_text/m_text", "2X");
    ANNOT_annotation* frame = Place();
    EXPECT_EQ(TextOf(frame), "<&70><+><&1><+>0.0<+><&90>\n2X");
    user.Open(drafting, frame);
    EXPECT_EQ(
        user.Control<AnnotUI::UICompTextWithSymbols>("m_text").GetText(), (Texts { Annot::framePlaceholder, "2X" }));
}

TEST_F(FeatureControlFrame, IsNotPlacedAsPmiWhileTheEnforcedAdvisorFindsAnError)
{
    Settings::Set(SettingKind::Preference, "IsValidationEnabled", true);
    Settings::Set(SettingKind::Preference, "IsValidationEnforced", true);
    Headless::AddAdvisorRule(PMI::Advisor::warning, [](Tag) { return Texts { "Think twice" }; });
    Headless::AddAdvisorRule(PMI::Advisor::error, [](Tag frame) {
        // The rule looks at the first row alone and compares text, so it applies to the 0.0 a new
        // frame starts with.
        const bool isZero = OM::TagToTypedPointer<Annot::BaseFcf>(frame)->GetFcfData().rows.at(0).tolerance == "0.0";
        return isZero ? Texts { "No tolerance" } : Texts();
    });

    user.Open(pmi);
    EXPECT_EQ(TakeMessages(), (Texts { "Think twice", "No tolerance" }));
    const Tag dialog = user.AskDialog()->GetTag();
    // The refusal must still hold after a nested dialog was opened and cancelled.
    InCompoundDialog([&] { user.Cancel(); });
    user.Focus(user.Find(location));
    user.Pick(location, { .point = { 90, 70, 0 } });
    // The same tag after picking a location means the dialog has stayed open instead of placing
    // the frame.
    EXPECT_EQ(user.AskDialog()->GetTag(), dialog);

    // This removes the error but not the warning, so placing now succeeds although "Think twice"
    // still applies.
    Give({ { "m_toleranceValue", "0.1" } });
    // The tag is kept instead of a pointer, so that looking it up after Cancel shows whether the
    // placed frame still exists.
    const Tag frame = Place()->GetTag();
    user.Cancel();
    ASSERT_TRUE(OM::TagToTypedPointer<Annot::BaseFcf>(frame));
    EXPECT_EQ(OM::TagToTypedPointer<Annot::BaseFcf>(frame)->GetPmiType(), PMI_TYPE_feature_control_frame);
}

}

}
