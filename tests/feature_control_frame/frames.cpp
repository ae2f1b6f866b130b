#include "annotation/tolerance/AnnotUI_UICompFeatureControlFrame.h"
#include "host/annotation/text/text_check.h"
#include "host/automation/journal.h"
#include "host/pmi/advisor.h"
#include "host/system/settings.h"
#include "tests/support/symbol_test.h"

namespace Quor::Tests {

namespace {

using Texts = std::vector<UString>;
using System::SettingKind;
using System::Settings;

constexpr const char* drafting = "AnnotUI::UICompDraftingFeatureControlFrame";
constexpr const char* pmi = "PMIUI::UICompFeatureControlFrame";
constexpr const char* datums = "m_compoundDatumReferenceSetList";
constexpr int position = 9;

// A control of a row with what the user gives it: a text, a choice, or 1 and 0 for a toggle.
using Entries = std::vector<std::pair<std::string, std::string>>;

class FeatureControlFrame : public SymbolTest {
protected:
    static std::string InRow(const std::string& path, int row = 0)
    {
        return STR_format("m_featureControlFrameDataList/m_rows[%d]/%s", row, path.c_str());
    }

    UICOMP_list& Rows() const { return Find<UICOMP_list>("m_featureControlFrameDataList"); }

    void Give(const Entries& entries, int row = 0) const
    {
        for (const auto& [control, value] : entries) {
            const std::string path = InRow(control, row);
            if (auto* toggle = user.Find<UICOMP_toggle>(path.c_str()))
                EXPECT_TRUE(toggle->user_switch(value == "1")) << path;
            else if (user.Find<UICOMP_enum>(path.c_str()))
                EXPECT_TRUE(Choose(path.c_str(), std::stoi(value))) << path;
            else
                EXPECT_TRUE(Enter(path.c_str(), value)) << path;
        }
    }

    std::string Shown(const std::string& control, int row = 0) const
    {
        const std::string path = InRow(control, row);
        if (auto* toggle = user.Find<UICOMP_toggle>(path.c_str()))
            return std::to_string(toggle->ask_value());
        if (auto* choice = user.Find<UICOMP_enum>(path.c_str()))
            return std::to_string(choice->ask_value());
        return Find(path).ask_value().utf8_str();
    }

    static std::string TextOf(const ANNOT_annotation* frame)
    {
        return TEXT_join_lines(frame->GetTexts().at(0)).utf8_str();
    }
    std::string Markup() const { return TextOf(Preview()); }

    static Texts TitlesOf(const UICOMP_list& list)
    {
        Texts titles;
        for (const UICOMP* row : AnnotUI::AskRows<UICOMP>(list))
            titles.push_back(list.GetItemText(row).at(0));
        return titles;
    }

    // Their tolerances are 1, 2, ...
    void MakeRows(int count) const
    {
        ASSERT_TRUE(Choose("m_frameStyle", count > 1));
        for (int row = 0; row < count; row++) {
            if (row > 1) {
                ASSERT_TRUE(Rows().user_add());
            }
            Give({ { "m_toleranceValue", std::to_string(row + 1) } }, row);
        }
    }

    void InCompoundDialog(const std::function<void()>& play) const
    {
        MessageLog::Get().Queue([=](ScriptedUser&) { play(); });
        ASSERT_TRUE(Find<UICOMP_button>(InRow("m_primaryCompoundDatumReferenceButton")).user_press());
    }

    static std::string Letter(int row) { return STR_format("%s/m_rows[%d]/m_letter", datums, row); }
};

TEST_F(FeatureControlFrame, ShowsEachEntryAndGivesItBackToASecondDialog)
{
    Settings::Set(SettingKind::Toggle, "MBD_EnableTolModFCF", std::string("On"));
    const struct {
        int characteristic;
        Entries entries;
        std::string cells;
    } cases[] {
        { position,
            { { "m_zoneShape", "1" }, { "m_toleranceValue", "0.1" }, { "m_materialModifier", "2" },
                { "m_primaryDatumReference/m_letter", "A" } },
            "<&10><+><O>0.1<M><+>A" },
        { 13, { { "m_zoneShape", "2" }, { "m_materialModifier", "1" }, { "m_reciprocityRequirement", "1" } },
            "<&15><+>S<O>0.0<E><&R>" },
        { 14, { { "m_materialModifier", "1" }, { "m_reciprocityRequirement", "1" }, { "m_zoneShape", "3" } },
            "<&20><+><#F>0.0<E><&R>" },
        { 0, { { "m_unitBasis", "1" }, { "m_unitBasisValue1", "25" } }, "<&1><+>0.0/25" },
        { 1, { { "m_unitBasis", "1" }, { "m_unitBasisValue1", "25" }, { "m_unitBasisValue2", "10" } },
            "<&2><+>0.0/25X10" },
        { 5, { { "m_unitBasis", "1" }, { "m_areaSymbol", "1" }, { "m_unitBasisValue1", "25" } }, "<&6><+>0.0/<O>25" },
        { 2,
            { { "m_freeState", "1" }, { "m_tangentPlane", "1" }, { "m_projected", "1" }, { "m_projectedValue", "7" },
                { "m_circleU", "1" }, { "m_circleUValue", "8" }, { "m_statisticalTolerance", "1" } },
            "<&3><+>0.0<&F><&T><P>7<&U>8<&S>" },
        { 3,
            { { "m_uz", "1" }, { "m_circleUValue", "8" }, { "m_commonZone", "1" }, { "m_maximumTolerance", "1" },
                { "m_maximumToleranceValue", "9$" } },
            "<&4><+>0.0<&UZ>8<&CZ><&MAX>9$$" },
        { 4,
            { { "m_minimaxFeature", "1" }, { "m_leastSquaresFeature", "1" }, { "m_minCircumscribedFeature", "1" },
                { "m_maxInscribedFeature", "1" }, { "m_derivedFeature", "1" }, { "m_dynamicProfile", "1" } },
            "<&5><+>0.0<&C><&G><&N><&X><&A><&DP>" },
        { 7,
            { { "m_primaryDatumReference/m_letter", "A" }, { "m_primaryDatumReference/m_materialCondition", "3" },
                { "m_primaryDatumExtendedText/m_text", "[x]" }, { "m_secondaryDatumReference/m_letter", "B" },
                { "m_secondaryDatumReference/m_freeState", "1" }, { "m_secondaryDatumExtendedText/m_text", "[y]" },
                { "m_tertiaryDatumReference/m_letter", "C" }, { "m_tertiaryDatumReference/m_projected", "1" },
                { "m_tertiaryDatumExtendedText/m_text", "[z]" } },
            "<&8><+>0.0<+>A<S>[x]<+>B<&F>[y]<+>C<P>[z]" },
    };
    for (const auto& [characteristic, entries, cells] : cases) {
        SCOPED_TRACE(cells);
        ASSERT_TRUE(Open(drafting));
        ASSERT_TRUE(Choose("m_characteristic", characteristic));
        Give(entries);
        ANNOT_annotation* frame = Place();
        ASSERT_TRUE(user.Reset());  // The next case starts without remembered values
        EXPECT_EQ(TextOf(frame), "<&70><+>" + cells + "<+><&90>");

        ASSERT_TRUE(Open(drafting, frame));
        for (const auto& [control, value] : entries)
            EXPECT_EQ(Shown(control), value) << control;
        EXPECT_EQ(TakeMessages(), Texts());
        VCHECK_check_gdt(TextOf(frame), 3);
        EXPECT_EQ(TakeMessages(), Texts { "The GD&T symbol is valid" });
    }
}

TEST_F(FeatureControlFrame, OffersTheUnitBasisOfItsCharacteristic)
{
    ASSERT_TRUE(Open(drafting));
    Give({ { "m_unitBasis", "1" } });
    const struct {
        int characteristic, area;
        Texts titles;  // Of the sizes that are shown
        const char* markup;
    } cases[] {
        { 0, -1, { "Length" }, "0.0/0.0<" },
        { 1, 0, { "Length", "Width" }, "0.0/0.0X0.0<" },
        { 5, 3, { "##01Area" }, "0.0/<#F>0.0<" },
        { 4, -1, { "Length" }, "0.0/0.0<" },
        { position, -1, {}, "<+>0.0<" },
    };
    for (const auto& [characteristic, area, titles, markup] : cases) {
        SCOPED_TRACE(characteristic);
        ASSERT_TRUE(Choose("m_characteristic", characteristic));
        EXPECT_EQ(IsShown(InRow("m_unitBasis")), !titles.empty());
        EXPECT_EQ(Choose(InRow("m_areaSymbol").c_str(), std::max(area, 0)), area >= 0);
        Texts shown;
        for (const char* size : { "m_unitBasisValue1", "m_unitBasisValue2" })
            if (IsShown(InRow(size)))
                shown.emplace_back(Find(InRow(size)).ask_title());
        EXPECT_EQ(shown, titles);
        EXPECT_NE(Markup().find(markup), std::string::npos) << Markup();
    }
}

TEST_F(FeatureControlFrame, OffersModifiersThatGoTogether)
{
    for (const bool hasNewOnes : { false, true }) {
        Settings::Set(SettingKind::Toggle, "MBD_EnableTolModFCF", std::string(hasNewOnes ? "On" : "Off"));
        ASSERT_TRUE(Open(drafting));
        EXPECT_EQ(IsShown(InRow("m_dynamicProfile")), hasNewOnes);
        for (const int condition : { 1, 2, 3, 0 }) {
            Give({ { "m_materialModifier", std::to_string(condition) } });
            EXPECT_EQ(Find<UICOMP_toggle>(InRow("m_reciprocityRequirement")).user_switch(true),
                hasNewOnes && (condition == 1 || condition == 2));
        }
        EXPECT_EQ(Markup(), "<&70><+><&1><+>0.0<+><&90>");
    }
    Give({ { "m_circleU", "1" } });
    EXPECT_FALSE(Find<UICOMP_toggle>(InRow("m_uz")).user_switch(true));
    Give({ { "m_circleU", "0" } });
    EXPECT_FALSE(IsShown(InRow("m_circleUValue")));
    Give({ { "m_uz", "1" } });
    EXPECT_FALSE(Find<UICOMP_toggle>(InRow("m_circleU")).user_switch(true));
}

TEST_F(FeatureControlFrame, FollowsItsRowsWhenTheyAreMovedAndDeleted)
{
    ASSERT_TRUE(Open(drafting));
    EXPECT_FALSE(Rows().user_add());
    MakeRows(3);
    ASSERT_TRUE(Rows().user_move(2, 0));
    EXPECT_EQ(Markup(), "<&60><+><&1><+>3<+><&80><+>1<+><&80><+>2<+><&90>");
    ASSERT_TRUE(Rows().user_select(1) && Rows().user_delete());
    EXPECT_EQ(Markup(), "<&60><+><&1><+>3<+><&80><+>2<+><&90>");
    EXPECT_EQ(TitlesOf(Rows()), (Texts { "Frame 1", "Frame 2" }));
    EXPECT_FALSE(Rows().user_delete());

    user.Undo();
    EXPECT_EQ(TitlesOf(Rows()), (Texts { "Frame 1", "Frame 2", "Frame 3" }));
    EXPECT_EQ(Markup(), "<&60><+><&1><+>3<+><&80><+>1<+><&80><+>2<+><&90>");
}

TEST_F(FeatureControlFrame, ThatIsSingleShowsItsFirstRowUntilItIsCompositeAgain)
{
    ASSERT_TRUE(Open(drafting));
    MakeRows(3);
    Place();  // Now these values are remembered

    ASSERT_TRUE(Open(drafting));
    Give({ { "m_toleranceValue", "7" } }, 1);
    ASSERT_TRUE(Choose("m_frameStyle", 0));
    EXPECT_EQ(TitlesOf(Rows()), Texts { "Frame 1" });
    EXPECT_FALSE(Rows().user_move(0, 1));
    EXPECT_EQ(Markup(), "<&70><+><&1><+>1<+><&90>");
    ANNOT_annotation* frame = Preview();
    for (const bool byUndo : { true, false }) {
        if (byUndo)
            user.Undo();
        else
            ASSERT_TRUE(Choose("m_frameStyle", 0) && Choose("m_frameStyle", 1));
        EXPECT_EQ(TitlesOf(Rows()), (Texts { "Frame 1", "Frame 2" }));
        EXPECT_EQ(Shown("m_toleranceValue", 1), "7");
        EXPECT_EQ(Markup(), "<&60><+><&1><+>1<+><&80><+>7<+><&90>");
    }

    ASSERT_TRUE(Choose("m_frameStyle", 0));
    Place();
    ASSERT_TRUE(Open(drafting, frame));
    EXPECT_EQ(TitlesOf(Rows()), Texts { "Frame 1" });
}

TEST_F(FeatureControlFrame, RemembersItsFirstTwoRows)
{
    ASSERT_TRUE(Open(drafting));
    MakeRows(3);
    Give({ { "m_primaryDatumReference/m_letter", "A" }, { "m_primaryDatumExtendedText/m_text", "[x]" } }, 1);
    Place();
    ASSERT_TRUE(Open(drafting));
    ASSERT_TRUE(Rows().user_add());
    EXPECT_EQ(Markup(), "<&60><+><&1><+>1<+><&80><+>2<+>A[x]<+><&80><+>0.0<+><&90>");
}

TEST_F(FeatureControlFrame, InheritsAllRowsButNotThePlace)
{
    for (const auto& [from, into] : { std::pair(3, 1), std::pair(1, 3), std::pair(2, 4) }) {
        ASSERT_TRUE(Open(drafting));
        MakeRows(from);
        ASSERT_TRUE(Choose("m_characteristic", from));
        const ANNOT_annotation* source = Place({ 10, 10, 0 });
        MakeRows(into);
        ASSERT_TRUE(Choose("m_characteristic", position));
        Give({ { "m_toleranceValue", "7" } });
        ASSERT_TRUE(Pick("m_inherit", source->GetTag()));
        EXPECT_EQ(Shown("m_toleranceValue"), "1");
        EXPECT_EQ(std::ssize(TitlesOf(Rows())), from);
        const ANNOT_annotation* heir = Place();
        EXPECT_EQ(TextOf(heir), TextOf(source));
        EXPECT_NE(heir->GetOrigin(), source->GetOrigin());
    }
    ASSERT_TRUE(Open("AnnotUI::UICompDraftingDatumFeatureSymbol"));
    const Tag datum = Place()->GetTag();
    ASSERT_TRUE(Open(drafting));
    EXPECT_FALSE(Pick("m_inherit", datum));
}

TEST_F(FeatureControlFrame, JoinsDatumsInTheCompoundDialog)
{
    const std::string letter = "m_primaryDatumReference/m_letter";
    ASSERT_TRUE(Open(drafting));
    Give({ { letter, "C" } });
    InCompoundDialog([&] {
        EXPECT_TRUE(Enter(Letter(0).c_str(), "D"));
        user.Cancel();
    });
    EXPECT_EQ(Markup(), "<&70><+><&1><+>0.0<+>C<+><&90>");

    Give({ { letter, "A" } });
    InCompoundDialog([&] {
        UICOMP_list& list = Find<UICOMP_list>(datums);
        EXPECT_TRUE(list.user_add());
        EXPECT_FALSE(list.user_add());
        EXPECT_TRUE(Enter(Letter(1).c_str(), "<"));
        EXPECT_FALSE(user.Okay());
        EXPECT_TRUE(Enter(Letter(1).c_str(), "B"));
        EXPECT_TRUE(Choose(STR_format("%s/m_rows[1]/m_materialCondition", datums).c_str(), 2));
        EXPECT_EQ(list.GetItemText(list.GetObjectAtIndex(1)), (Texts { "B", "(M)", "", "" }));
        EXPECT_TRUE(list.user_add());  // Stays empty
        EXPECT_TRUE(Find<UICOMP_multiline_string>("m_extendedText/m_text").user_type("[x]"));
        EXPECT_TRUE(user.Okay());
    });
    ANNOT_annotation* frame = Place();
    EXPECT_EQ(TextOf(frame), "<&70><+><&1><+>0.0<+>A-B<M>[x]<+><&90>");
    EXPECT_EQ(Markup(), TextOf(frame)) << "of the next one";
    EXPECT_EQ(Shown(letter), "Compound");
    ASSERT_TRUE(user.Reset());
    EXPECT_EQ(Markup(), "<&70><+><&1><+>0.0<+><&90>");

    ASSERT_TRUE(Open(drafting, frame));
    EXPECT_EQ(Shown(letter), "Compound");
    EXPECT_FALSE(Find(InRow(letter)).CanTakeInput());
    Give({ { "m_toleranceValue", "2" } });
    ASSERT_TRUE(user.Reset());
    EXPECT_EQ(Shown(letter), "Compound");
    InCompoundDialog([&] {
        EXPECT_TRUE(Find<UICOMP_list>(datums).user_select(1) && Find<UICOMP_list>(datums).user_delete());
        EXPECT_TRUE(user.Okay());
    });
    EXPECT_EQ(Shown(letter), "A");
    EXPECT_EQ(Markup(), "<&70><+><&1><+>0.0<+>A[x]<+><&90>");

    InCompoundDialog([&] { EXPECT_TRUE(Enter(Letter(0).c_str(), "\b") && user.Okay()); });
    EXPECT_EQ(Markup(), "<&70><+><&1><+>0.0<+>[x]<+><&90>");
}

TEST_F(FeatureControlFrame, DrawsIndicatorsBesideASingleFrameOnly)
{
    const std::string second = "m_indicators/m_rows[1]/";
    ASSERT_TRUE(Open(drafting));
    UICOMP_list& indicators = Find<UICOMP_list>(InRow("m_indicators"));
    ASSERT_TRUE(indicators.user_add() && indicators.user_add() && indicators.user_add());
    ASSERT_TRUE(indicators.user_select(0) && indicators.user_delete());
    user.Undo();
    EXPECT_EQ(TitlesOf(indicators), (Texts { "Indicator 1", "Indicator 2", "Indicator 3" }));
    ASSERT_TRUE(indicators.user_select(1) && indicators.user_delete());
    EXPECT_EQ(TitlesOf(indicators), (Texts { "Indicator 1", "Indicator 2" }));
    ANNOT_annotation* frame = Place();

    ASSERT_TRUE(Open(drafting, frame));
    EXPECT_EQ(TitlesOf(Find<UICOMP_list>(InRow("m_indicators"))), (Texts { "Indicator 1", "Indicator 2" }));
    EXPECT_FALSE(IsShown(InRow(second + "m_direction")));
    Give({ { second + "m_indicatorType", "3" }, { second + "m_symbol", "1" }, { second + "m_direction", "1" },
        { second + "m_label/m_letter", "B" } });
    EXPECT_EQ(Markup(), "<&DF><&8><+>B<+><&70><+><&1><+>0.0<+><&90><&IP><&9><+>A<+>");
    ASSERT_TRUE(Choose("m_frameStyle", 1));
    EXPECT_FALSE(IsShown(InRow("m_indicators")));
    EXPECT_TRUE(Markup().starts_with("<&60>") && Markup().ends_with("<&90>"));

    Settings::Set(SettingKind::CustomerDefault, "Drafting_DisplayIndicatorGroup", false);
    ASSERT_TRUE(Open(drafting, frame));
    EXPECT_TRUE(IsShown(InRow("m_indicators")));
    ASSERT_TRUE(Open(drafting));
    EXPECT_FALSE(IsShown(InRow("m_indicators")));
}

TEST_F(FeatureControlFrame, RefusesAnIllegalToleranceUntilItIsCorrected)
{
    ASSERT_TRUE(Open(drafting));
    ANNOT_annotation* frame = Place();
    ASSERT_TRUE(Open(drafting, frame));
    Give({ { "m_toleranceValue", "<" } });
    EXPECT_EQ(TakeMessages().at(0), "Invalid text input!");
    ASSERT_TRUE(Choose("m_characteristic", position));
    EXPECT_EQ(TakeMessages().at(0), "Invalid text input for frame data!");
    EXPECT_FALSE(user.Okay());
    Give({ { "m_toleranceValue", "0.3" } });
    EXPECT_TRUE(user.Okay());
    EXPECT_EQ(TextOf(frame), "<&70><+><&10><+>0.3<+><&90>");
}

TEST_F(FeatureControlFrame, FollowsEveryKeyAndJournalsAnExtendedTextOnce)
{
    ASSERT_TRUE(Open(drafting));
    UICOMP_string& extended = Find(InRow("m_primaryDatumExtendedText/m_text"));
    ASSERT_TRUE(Find(InRow("m_toleranceValue")).user_type("1.05"));
    EXPECT_EQ(Markup(), "<&70><+><&1><+>1.05<+><&90>");
    ASSERT_TRUE(extended.user_type("xy"));
    EXPECT_EQ(Markup(), "<&70><+><&1><+>1.05<+>xy<+><&90>");

    const std::size_t entries = JAM::GetJournal().size();
    ASSERT_TRUE(extended.user_enter());
    EXPECT_EQ(JAM::GetJournal().size(), entries + 1);
    ASSERT_TRUE(extended.user_type("\b"));
    EXPECT_EQ(Markup(), "<&70><+><&1><+>1.05<+><&90>");
}

TEST_F(FeatureControlFrame, StandsInFrontOfATextThatHasLostThePlaceholder)
{
    ASSERT_TRUE(Open(drafting));
    auto& text = Find<UICOMP_multiline_string>("m_text/m_text");
    text.user_select_all();
    ASSERT_TRUE(text.user_type("2X"));
    ANNOT_annotation* frame = Place();
    EXPECT_EQ(TextOf(frame), "<&70><+><&1><+>0.0<+><&90>\n2X");
    ASSERT_TRUE(Open(drafting, frame));
    EXPECT_EQ(Find<AnnotUI::UICompTextWithSymbols>("m_text").GetText(), (Texts { Annot::framePlaceholder, "2X" }));
}

TEST_F(FeatureControlFrame, IsNotPlacedAsPmiWhileTheEnforcedAdvisorFindsAnError)
{
    Settings::Set(SettingKind::Preference, "IsValidationEnabled", true);
    Settings::Set(SettingKind::Preference, "IsValidationEnforced", true);
    Headless::AddAdvisorRule(PMI::Advisor::warning, [](Tag) { return Texts { "Think twice" }; });
    Headless::AddAdvisorRule(PMI::Advisor::error, [](Tag frame) {
        const bool isZero = OM::TagToTypedPointer<Annot::BaseFcf>(frame)->GetFcfData().rows.at(0).tolerance == "0.0";
        return isZero ? Texts { "No tolerance" } : Texts();
    });

    ASSERT_TRUE(Open(pmi));
    EXPECT_EQ(TakeMessages(), (Texts { "Think twice", "No tolerance" }));
    const Tag dialog = user.AskDialog()->GetTag();
    InCompoundDialog([&] { user.Cancel(); });
    user.Focus(user.Find("m_origin/m_origin"));
    Find<UICOMP_selection>("m_origin/m_origin").user_pick({ .point = { 90, 70, 0 } });
    EXPECT_EQ(user.AskDialog()->GetTag(), dialog);

    Give({ { "m_toleranceValue", "0.1" } });
    const Tag frame = Place()->GetTag();
    user.Cancel();
    ASSERT_TRUE(OM::TagToTypedPointer<Annot::BaseFcf>(frame));
    EXPECT_EQ(OM::TagToTypedPointer<Annot::BaseFcf>(frame)->GetPmiType(), PMI_TYPE_feature_control_frame);
}

}

}
