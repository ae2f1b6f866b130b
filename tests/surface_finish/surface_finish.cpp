/*
 * Checks the surface finish dialogs of drafting and PMI by working them as a user does, then
 * reading back fields, types, legend, preview and the symbol made. Start opens a dialog and
 * chooses standard and type; Finish places the symbol and ends the dialog, after which a test
 * opens it again for a new symbol or to edit the old one. Values entered in one dialog can be
 * proposed in the next, and settings outlast a dialog, so the order of steps within a test
 * matters.
 */
#include "annotation/leader/AnnotUI_UICompLeader.h"
#include "host/annotation/symbol/symbol_library.h"
#include "host/part/occurrences.h"
#include "host/part/part_context.h"
#include "host/pmi/design_in_context.h"
#include "host/system/settings.h"
#include "pmi/symbol/AnnotUI_UICompDraftingSurfaceFinish.h"
#include "pmi/symbol/PMIUI_UICompSurfaceFinish.h"
#include "tests/support/annotation_test.h"
#include "tests/support/menus.h"
#include "tests/support/near.h"

namespace Quor::Tests {

namespace {

constexpr const char* drafting = "Quor::AnnotUI::UICompDraftingSurfaceFinish";
constexpr const char* pmi = "Quor::PMIUI::UICompSurfaceFinish";
constexpr const char* textFields[] { "a1", "a2", "b", "c", "d", "e", "f1", "f2" };
using Texts = std::vector<UString>;

// The numbers go as they are to the control and to the settings, so the order has to stay that of
// the program's own list.
enum Standard { ansi, iso1992, jis, din1992, iso2002, din2002, gb, eskd };
// The position is also the digit that AskOptions reports: required is 3, prohibited is 6.
enum Option {
    open,
    modifier,
    allAround,
    required,
    requiredModifier,
    requiredAllAround,
    prohibited,
    prohibitedModifier
};

class SurfaceFinishSymbol : public AnnotationTest {
protected:
    // The PMI dialog has a control for the standard, whereas drafting takes it from the settings.
    // What is shown decides, so the dialog has to be open already.
    void ChooseStandard(int standard)
    {
        if (user.IsShown("m_standard"))
            user.Choose("m_standard", standard);
        else
            ChangeSetting("SurfaceFinishStandard", standard);
    }

    // The standard comes before the type, because it decides which types are offered and can
    // replace one that was chosen earlier.
    void Start(const char* dialog, int standard, int option)
    {
        user.Open(dialog);
        ChooseStandard(standard);
        user.Choose("m_finish", option);
    }

    // Tells the two dialogs apart by the control for the standard, and asks before placing, while
    // the dialog is surely open. A PMI symbol needs a face and an Okay; a drafting symbol is made
    // by the placing itself. Each symbol of a test lands 100 to the right of the last one, at x
    // 100, 200 and so on, so that it isn't stacked on its neighbour by accident.
    SMSP_INST_combined_base* Finish()
    {
        const bool isPmi = user.IsShown("m_standard");
        if (isPmi)
            user.Pick(associatedObjects, face);
        auto* symbol = OM::Cast<SMSP_INST_combined_base>(Place({ m_nextPlace += 100, 70, 0 }));
        if (isPmi)
            user.Okay();
        user.Cancel();
        return symbol;
    }

    // Those that are shown; in brackets what can't be used.
    std::string AskFields() const
    {
        // Each entry begins with a space and keeps three letters of the name, so a locked
        // toleranceType adds " (tol)" and a usable singleRoughnessValue adds " sin". The first
        // space is cut off at the end, which requires that at least one field is shown.
        std::string fields;
        std::vector<std::string> names(std::begin(textFields), std::end(textFields));
        names.insert(names.end(), { "singleRoughnessValue", "toleranceType" });
        for (const std::string& name : names)
            if (user.IsShown("m_" + name))
                fields +=
                    user.Control("m_" + name).CanTakeInput() ? ' ' + name.substr(0, 3) : " (" + name.substr(0, 3) + ')';
        return fields.substr(1);
    }

    std::string AskOptions() const
    {
        std::string options;
        // One digit for each visible type: "013467" says that 2, 5 and 8 are hidden.
        for (int option = 0; option < 9; option++)
            if (user.Control<UICOMP_enum>("m_finish").ask_enum_visibility(option))
                options += std::to_string(option);
        return options;
    }

    std::string AskLegend() const { return user.Control("m_finishBitmap").ask_icon(); }

    // Without the sign.
    Texts Shown() const
    {
        // The sign is the first of the lines, so an empty result means that the symbol has a sign
        // and no texts. Skipping it requires that the preview has at least that one line.
        const Texts lines = Preview()->GetTexts().at(0);
        return { lines.begin() + 1, lines.end() };
    }

    // The key is given without its common start: "symbol_Waviness" sets
    // "Drafting_SFsymbol_Waviness".
    static void SetDefault(const std::string& key, int value)
    {
        System::Settings::Set(System::SettingKind::CustomerDefault, "Drafting_SF" + key, value);
    }

private:
    double m_nextPlace = 0;
};

TEST_F(SurfaceFinishSymbol, OffersTheFieldsOfItsStandardAndTypeWhenChosenAndEdited)
{
    // In the first row a2 and f2 are absent, since ansi doesn't show them at all, while b, c, e,
    // f1 and the tolerance are shown but locked for an open sign. The second row has the same
    // standard and unlocks e and the tolerance because material removal is required.
    const struct {
        Standard standard;
        Option option;
        const char *fields, *options, *titleOfC, *legend;
    } rows[] {
        { ansi, open, "a1 (b) (c) d (e) (f1) (tol)", "013467", "Cutoff (c)", "surfin_ansi_open.bmp" },
        { ansi, required, "a1 (b) (c) d e (f1) tol", "013467", "Cutoff (c)", "surfin_ansi_basic_required.bmp" },
        { iso1992, prohibited, "a1 a2 (b) (c) d (e) (f1) (f2) (tol)", "012345678", "Waviness (c)",
            "surfin_prohibited.bmp" },
        { din1992, allAround, "a1 a2 b c d (e) f1 f2 (tol)", "012345678", "Waviness (c)",
            "surfin_gb_open_allaround.bmp" },
        { gb, requiredAllAround, "a1 a2 b c d e f1 f2 tol", "012345678", "Waviness (c)", "surfin_cb6_new.bmp" },
        { jis, prohibitedModifier, "a1 a2 b c d (e) f1 f2 (tol)", "013467", "Cutoff (c)", "jis_surfin_mrp_no_ra.bmp" },
        { iso2002, required, "(a1) (b) (c) (d) (e) (tol)", "012345678", "Production Process (c)",
            "surfin_basic_required" },
        { din2002, requiredModifier, "a1 b c d e tol", "012345678", "Production Process (c)",
            "surfin_isodin_required.bmp" },
        { eskd, open, "(a1) (b) (c) (d) (f1)", "013467", "Production Process (c)", "surfin_basic" },
        { eskd, requiredModifier, "a1 b c d f1 sin", "013467", "Production Process (c)", "eskd_surfin_mrr.bmp" },
    };
    for (const char* dialog : { drafting, pmi })
        for (const auto& row : rows) {
            // The inner brackets make a string first; a pointer plus a character would only move
            // the pointer.
            SCOPED_TRACE(dialog + (' ' + std::string(row.legend)));
            const auto expectLayout = [&] {
                EXPECT_EQ(AskFields(), row.fields);
                EXPECT_EQ(AskOptions(), row.options);
                EXPECT_STREQ(user.Control<UICOMP_string>("m_c").ask_title(), row.titleOfC);
                EXPECT_EQ(AskLegend(), row.legend);
            };
            Start(dialog, row.standard, row.option);
            expectLayout();
            // The finished symbol is opened for editing, so the same layout now has to follow from
            // the values stored in it.
            user.Open(dialog, Finish());
            expectLayout();
        }
}

TEST_F(SurfaceFinishSymbol, IsLaidOutForRememberedValues)
{
    Start(pmi, iso2002, requiredModifier);
    Finish();
    // Nothing is chosen after this opening, so the fields can only follow from the remembered
    // standard and type.
    user.Open(pmi);
    EXPECT_EQ(AskFields(), "a1 b c d e tol");

    // The settings aren't remembered, and their standard has no symbols for all around.
    Start(drafting, gb, allAround);
    user.Enter("m_b", "Milled");
    Finish();
    user.Open(drafting);
    // The remembered type isn't offered here, so the dialog falls back to open, and "Milled"
    // doesn't appear either.
    EXPECT_EQ(user.Control<UICOMP_enum>("m_finish").ask_value(), open);
    EXPECT_EQ(Shown(), Texts());
}

TEST_F(SurfaceFinishSymbol, RemembersTheTextsForTheStandardForWhichTheyWereEntered)
{
    // Opens a new dialog at each call, so it reads what is proposed and not what is left in the
    // controls.
    const auto askTexts = [&] {
        user.Open(drafting);
        return std::pair { user.Control<UICOMP_string>("m_a1").ask_value(),
            user.Control<UICOMP_string>("m_c").ask_value() };
    };
    const std::pair<UString, UString> entered { "6.3", "Ground" }, none;
    // Sets the standard that the next drafting dialog starts with, which decides whose texts it
    // proposes.
    const auto prefer = [](Standard standard) {
        System::Settings::Set(System::SettingKind::Preference, "ANN_GBL_ask_drafting_surface_finish_standard",
            static_cast<int>(standard));
    };
    prefer(iso2002);
    Start(drafting, iso2002, modifier);
    user.Enter("m_a1", "6.3");
    user.Enter("m_c", "Ground");
    const SMSP_INST_combined_base* symbol = Finish();
    EXPECT_EQ(askTexts(), entered);
    prefer(ansi);
    EXPECT_EQ(askTexts(), none);

    // The source brings its standard along, so "Ground" belongs to iso2002 again. The next dialog
    // starts with ansi and must stay empty, or a text would have moved to a standard it wasn't
    // entered for.
    user.Pick("m_inherit", symbol->GetTag());
    Place();
    EXPECT_EQ(user.Control<UICOMP_string>("m_c").ask_value(), "Ground") << "with the inherited standard";
    EXPECT_EQ(askTexts(), none);
}

TEST_F(SurfaceFinishSymbol, ProposesInOtherUnitsOnlyWordsAndWhatIsNoLength)
{
    for (const char* dialog : { drafting, pmi }) {
        Start(dialog, iso1992, requiredModifier);
        for (const auto& [field, text] :
            { std::pair { "m_a1", "6.3" }, { "m_a2", "Lapped" }, { "m_b", "Ground 400" }, { "m_d", "<&8>" } })
            user.Enter(field, text);
        Finish();
        // In a part with inches the bare number 6.3 would mean another roughness, so it isn't
        // proposed. "Ground 400" contains a number too, but as part of a wording, and stays.
        PART_set_displayed_part(Headless::CreatePart("imperial", PART_inches));
        Headless::CreateView();
        // This has to be the standard for which the texts were entered. With another one nothing
        // would be proposed, and the check would say nothing about units.
        System::Settings::Set(System::SettingKind::Preference, "ANN_GBL_ask_drafting_surface_finish_standard", iso1992);
        user.Open(dialog);
        EXPECT_EQ(Shown(), (Texts { "Lapped", "Ground 400", "<&8>" }));
        user.Cancel();
        // Brings back the first part, so that the second dialog also goes from its units to
        // inches.
        PART_set_displayed_part(part);
    }
}

TEST_F(SurfaceFinishSymbol, LosesTheTextsThatAnotherTypeOrStandardDoesNotHave)
{
    for (const char* dialog : { drafting, pmi }) {
        Start(dialog, iso1992, requiredAllAround);
        for (const std::string field : textFields)
            user.Enter("m_" + field, field);
        // A setting that has nothing to do with the fields must leave all eight texts alone.
        ChangeSetting("LetteringSize", 5.0);
        EXPECT_EQ(Shown(), (Texts { "a1", "a2", "b", "c", "d", "e", "f1", "f2" }));

        user.Choose("m_finish", required);
        EXPECT_EQ(Shown(), (Texts { "a1", "a2", "d", "e" }));
        // The type allAround also takes away e, and the texts lost by the choice before don't come
        // back.
        user.Choose("m_finish", allAround);
        EXPECT_EQ(Shown(), (Texts { "a1", "a2", "d" }));

        ChooseStandard(eskd);
        EXPECT_EQ(Shown(), Texts());
        // The two dialogs clear a field differently: PMI leaves a space and drafting nothing.
        // Comparing the pointers is enough here, because the loop takes its value from the same
        // constant.
        EXPECT_EQ(user.Control<UICOMP_string>("m_a2").ask_value(), dialog == pmi ? " " : "");
        // Under eskd no type for all around is offered, so allAround gives way to modifier and not
        // to the first type in the list.
        EXPECT_EQ(user.Control<UICOMP_enum>("m_finish").ask_value(), modifier);
    }
}

TEST_F(SurfaceFinishSymbol, HasFewerTextsBesideAJisRoughnessOrASingleEskdOne)
{
    for (const char* dialog : { drafting, pmi }) {
        Start(dialog, jis, modifier);
        user.Enter("m_b", "Milled");
        // A value in a2 locks b and f2 under jis, so "Milled", which was entered before,
        // disappears from the preview.
        user.Enter("m_a2", "3.2");
        EXPECT_EQ(Shown(), Texts { "3.2" });
        EXPECT_EQ(AskFields(), "a1 a2 (b) c d (e) f1 (f2) (tol)");
        EXPECT_EQ(AskLegend(), "jis_surfin_std_with_ra.bmp");

        Start(dialog, eskd, requiredModifier);
        user.Enter("m_b", "1.6");
        user.Enter("m_f1", "0.8");
        user.Choose("m_d", "⊥");
        // A single roughness leaves no room for b and f1: 1.6 and 0.8 are dropped, the lay symbol
        // stays, and the legend changes to the picture for a single value.
        user.Switch("m_singleRoughnessValue", true);
        EXPECT_EQ(Shown(), Texts { "⊥" });
        EXPECT_EQ(AskFields(), "a1 (b) c d (f1) sin");
        EXPECT_EQ(AskLegend(), "eskd_single_surfin_mrr.bmp");
    }
}

TEST_F(SurfaceFinishSymbol, ShowsTheValuesOfItsMachiningTolerance)
{
    // A null title stands for a hidden upper field. The type decides which of the two values are
    // drawn and how: both on lines of their own, both on one line, or one alone.
    const struct {
        const char *type, *upperTitle;
        bool hasLower;
        Texts shown;
    } rows[] {
        { "Equal Bilateral", "Tolerance", false, { "<$t>0.3" } },
        { "Bilateral", "Upper Tolerance", true, { "+0.3", "-0.1" } },
        { "Unilateral +", "Upper Tolerance", false, { "+0.3" } },
        { "Unilateral -", nullptr, true, { "-0.1" } },
        { "- Limit 1 Line", "Upper Tolerance", true, { "-0.1 / +0.3" } },
        { "None", nullptr, false, {} },
    };
    for (const char* dialog : { drafting, pmi }) {
        Start(dialog, ansi, required);
        // Bilateral shows the upper field, so 0.3 can be entered. It is entered once and must
        // outlast the types that hide it. The lower value -0.1 isn't entered by any step; the
        // dialog starts with it.
        user.Choose("m_toleranceType", "Bilateral");
        user.Enter("m_tolerance", "0.3");
        for (const auto& row : rows) {
            user.Choose("m_toleranceType", row.type);
            // This comparison accepts null on both sides, and a null equals nothing but another
            // null.
            EXPECT_STREQ(
                user.IsShown("m_tolerance") ? user.Control("m_tolerance").ask_title() : nullptr, row.upperTitle);
            EXPECT_EQ(user.IsShown("m_lowerTolerance"), row.hasLower);
            EXPECT_EQ(Shown(), row.shown);
        }
        // A change in the settings has to reach the open dialog: both the type in the control and
        // the visible fields follow it.
        ChangeSetting("MachiningToleranceType", static_cast<int>(toleranceUpperOnly));
        EXPECT_EQ(user.Control<UICOMP_enum>("m_toleranceType").ask_current_item_title(), "Unilateral +");
        EXPECT_TRUE(user.IsShown("m_tolerance"));
        // A sign with just a modifier has no tolerance, so its field goes and the value is no
        // longer drawn.
        user.Choose("m_finish", modifier);
        EXPECT_FALSE(user.IsShown("m_tolerance"));
        EXPECT_EQ(Shown(), Texts());
    }
}

TEST_F(SurfaceFinishSymbol, HasNoNegativeEqualBilateralTolerance)
{
    for (const char* dialog : { drafting, pmi }) {
        Start(dialog, iso1992, required);
        user.Choose("m_toleranceType", "Bilateral");
        user.Enter("m_tolerance", "-0.1");
        // An equal bilateral tolerance has one size for both directions, so -0.1 is drawn as 0.1
        // and a new negative entry is refused.
        user.Choose("m_toleranceType", "Equal Bilateral");
        EXPECT_EQ(Preview()->GetTexts().at(0).back(), "<$t>0.1");
        EXPECT_FALSE(user.Enter("m_tolerance", "-0.2"));
        user.Choose("m_toleranceType", "Bilateral");
        // The sign was left out for the other type alone: back in Bilateral the value is -0.1
        // again, and the refused -0.2 has left no trace.
        EXPECT_EQ(user.Control<UICOMP_value>("m_tolerance").ask_value(), -0.1);
        user.Enter("m_tolerance", "-0.2");
    }
}

TEST_F(SurfaceFinishSymbol, DrawsNoToleranceThatItsTypeHasNoFieldsFor)
{
    for (const char* dialog : { drafting, pmi })
        for (const Standard standard : { iso2002, din2002 }) {
            Start(dialog, standard, requiredModifier);
            user.Choose("m_toleranceType", "Equal Bilateral");
            // The one text is the tolerance, as nothing else was entered.
            EXPECT_EQ(Shown().size(), 1);
            user.Choose("m_finish", required);
            EXPECT_FALSE(user.IsShown("m_tolerance"));
            EXPECT_EQ(Shown(), Texts());
        }

    // Now the tolerance type comes from the preferences and not from a choice in the dialog. Since
    // required has no tolerance fields under iso2002, nothing may be drawn here either.
    System::Settings::Set(
        System::SettingKind::Preference, "ANN_GBL_ask_tolerance_type", static_cast<int>(toleranceBilateral));
    Start(drafting, iso2002, required);
    EXPECT_EQ(Shown(), Texts());
}

TEST_F(SurfaceFinishSymbol, CanBeMadeByAFactoryWhileNoDialogStarts)
{
    // These are created directly and not opened through the user, so the test deletes them itself.
    for (UICOMP* dialog :
        std::initializer_list<UICOMP*> { AnnotUI::UICompDraftingSurfaceFinishFactory::Create(nullptr, "", false),
            PMIUI::UICompSurfaceFinishFactory::Create(nullptr, "", false),
            PMIUI::UICompBaseSurfaceFinishFactory::Create(nullptr, "", false) }) {
        EXPECT_STREQ(dialog->ask_title(), "Surface Finish");
        OM_delete_object(dialog);
    }
}

TEST_F(SurfaceFinishSymbol, OnADrawingOffersWhatTheCustomerDefaultsAllow)
{
    // Each row names the defaults that are switched off. Without Material_Removal_Basic the types
    // 0 to 2 go, so the dialog starts with 3, required. Without Modifier the types for all around
    // go as well, which leaves 0, 3 and 6. The same keys can act on one standard only: those of
    // the first row take a1 and c from iso1992 and nothing from iso2002.
    const struct {
        std::vector<std::string> off;
        int firstOption;
        const char *options, *fieldsOf1992, *fieldsOf2002;
    } rows[] {
        { { "Material_Removal_Basic", "UpperText", "Waviness" }, required, "345678", "a2 b d e f1 f2", "a1 b c d e" },
        { { "Material_Removal_Basic", "Material_Removal_Required", "ProductionProcess" }, prohibited, "678",
            "a1 a2 c d e f1 f2", "a1 b d e" },
        { { "Modifier", "Roughness", "LowerText", "Cutoff" }, open, "036", "a1 b c d e f2", "b c d e" },
        { { "All_Around", "Material_Removal_Prohibited", "Roughness2", "SecondryRoughness", "LaySymbol", "Machining" },
            open, "0134", "a1 a2 b c f1", "a1 c" },
    };
    const auto askTexts = [&] {
        std::string fields = AskFields();
        // Here it counts which fields are there, not which can be used. The brackets go first, so
        // that " (tol)" has become " tol" when it is searched for; without a match the whole text
        // is kept.
        std::erase_if(fields, [](char c) { return c == '(' || c == ')'; });
        return fields.substr(0, fields.find(" tol"));
    };
    for (const auto& row : rows) {
        for (const std::string& key : row.off)
            SetDefault("symbol_" + key, 0);
        user.Open(drafting);
        ChooseStandard(iso1992);
        EXPECT_EQ(user.Control<UICOMP_enum>("m_finish").ask_value(), row.firstOption);
        EXPECT_EQ(AskOptions(), row.options);
        EXPECT_EQ(askTexts(), row.fieldsOf1992);
        ChooseStandard(iso2002);
        EXPECT_EQ(askTexts(), row.fieldsOf2002);

        // The PMI dialog offers all nine types although the defaults are still off, so this has to
        // come before they are restored.
        user.Open(pmi);
        ChooseStandard(iso1992);
        EXPECT_EQ(AskOptions(), "012345678");
        // Puts the defaults back on, or the next row would also lack what this one switched off.
        for (const std::string& key : row.off)
            SetDefault("symbol_" + key, 1);
    }
}

TEST_F(SurfaceFinishSymbol, OffersTheListsOfItsStandardAndUnits)
{
    user.Open(drafting);
    EXPECT_EQ(user.Control<UICOMP_string>("m_b").ask_options().at(1), "Ground");
    EXPECT_EQ(user.Control<UICOMP_string>("m_f1").ask_options().at(1), "Rz 6.3");
    SetDefault("raUnitsOption", 1);
    // Under eskd b holds a roughness and not a process, so it offers the same kind of values as
    // f1.
    ChooseStandard(eskd);
    EXPECT_EQ(user.Control<UICOMP_string>("m_b").ask_options().at(1), "N5");
    EXPECT_EQ(user.Control<UICOMP_string>("m_f1").ask_options().at(1), "N5");
    SetDefault("raUnitsOption", 2);
    user.Open(drafting);
    // With this unit option the list has nothing to propose but an empty entry.
    EXPECT_EQ(user.Control<UICOMP_string>("m_a1").ask_options(), Texts { "" });
}

TEST_F(SurfaceFinishSymbol, IsTurnedWhereTheAssemblyShowsIt)
{
    Start(pmi, iso2002, required);
    SMSP_INST_combined_base* symbol = Finish();
    const Tag assembly = Headless::CreatePart("assembly");
    // Turns by 90 degrees about z and then shifts: a point (x, y) of the part appears at (500 - y,
    // 300 + x) in the assembly.
    constexpr Math::Matrix4 quarterTurn { { 0, -1, 0, 500, 1, 0, 0, 300, 0, 0, 1, 0, 0, 0, 0, 1 } };
    PART_set_displayed_part(assembly);
    Headless::CreateView();
    CONTEXT_set_work_occ(Headless::AddComponent(assembly, part, quarterTurn));
    PMI::IPMIDesignInContextManager::SetDesignInContext(true);

    user.Open(pmi, symbol);
    const Math::Point3 shown = Transform(quarterTurn, symbol->GetOrigin());
    // The drag goes from the origin towards (-10, 10), which is 135 degrees in the assembly. Less
    // the 90 degrees by which the component is turned, this leaves 45 in the part, where the
    // symbol keeps its angle.
    user.Drag(user.Control<UICOMP_angular_dim>("m_angle").ask_handle(), shown + Math::Vector3 { -10, 10, 0 });
    EXPECT_NEAR(symbol->GetLetteringAngle(), 45, 1e-6);
}

TEST_F(SurfaceFinishSymbol, OnAFlagHasNoHandleToTurnIt)
{
    Start(drafting, iso2002, required);
    user.Choose(leaderType, AnnotUI::UICompLeaderData::flag);
    user.Pick(leaderEnd, edge);
    user.Open(drafting, Finish());
    user.Select(leaderList, 0);
    // The flag sets the angle of the symbol, so there is nothing to turn by hand. The handle
    // object still exists and can be asked.
    EXPECT_FALSE(user.Control<UICOMP_angular_dim>("m_angle").ask_handle()->ask_visibility());
}

TEST_F(SurfaceFinishSymbol, ShowsTheAngleOfItsFlagAndKeepsTheOneThatTheUserEnters)
{
    // A line at 45 degrees, an angle that differs from both the 90 and the 180 entered below.
    const Tag slope = Headless::CreateLine({}, { 100, 100, 0 });
    for (const char* dialog : { drafting, pmi }) {
        const auto shown = [this] { return user.Control<UICOMP_value>("m_angle").ask_value(); };
        Start(dialog, iso2002, required);
        user.Enter("m_angle", "90");
        user.Choose(leaderType, AnnotUI::UICompLeaderData::flag);
        user.Pick(leaderEnd, slope);
        EXPECT_NEAR(shown(), 45, 1e-9);
        SMSP_INST_combined_base* symbol = Finish();
        EXPECT_NEAR(symbol->GetLetteringAngle(), 45, 1e-9);
        Start(dialog, iso2002, required);
        // The next symbol gets the 90 that was entered, not the 45 that came from the flag.
        EXPECT_EQ(shown(), 90) << "for the next one";
        user.Cancel();

        user.Open(dialog, symbol);
        EXPECT_NEAR(shown(), 45, 1e-9);
        // While the leader is a flag, the field goes on showing the angle of the flag. The entry
        // is kept all the same and takes effect as soon as the leader becomes plain.
        user.Enter("m_angle", "180");
        EXPECT_NEAR(shown(), 45, 1e-9);
        user.Choose(leaderType, AnnotUI::UICompLeaderData::plain);
        EXPECT_EQ(shown(), 180);
        user.Okay();
        EXPECT_EQ(symbol->GetLetteringAngle(), 180);
        // At 180 degrees the symbol would stand on its head, which is recorded as inverted.
        EXPECT_TRUE(symbol->GetValues().invertSymbol);
    }
}

TEST_F(SurfaceFinishSymbol, KeepsItsAngleAndTurnsByAHandleThatFollowsIt)
{
    for (const char* dialog : { drafting, pmi }) {
        Start(dialog, ansi, required);
        user.Enter("m_angle", "30");
        SMSP_INST_combined_base* symbol = Finish();
        user.Open(dialog, symbol);
        // A change of settings during editing must not put angle and type back to their defaults.
        ChangeSetting("LetteringBold", true);
        EXPECT_EQ(symbol->GetLetteringAngle(), 30);
        EXPECT_EQ(symbol->GetValues().symbolType, SMSP_ATT_SURFACE_FINISH_REQUIRED);

        UIFW_handle* handle = user.Control<UICOMP_angular_dim>("m_angle").ask_handle();
        ASSERT_TRUE(handle);
        // The drag starts on the symbol itself, at its origin, and so moves the symbol that is
        // being edited. Its origin is read before Okay, since it follows the cursor at once. The
        // limits are wide because just the following counts, not the exact place.
        user.Pick(location, { .object = symbol->GetTag(), .point = symbol->GetOrigin() }, KZUI_drag_start);
        user.MoveCursor({ 200, 300, 0 });
        EXPECT_LT(Distance(symbol->GetOrigin(), { 200, 300, 0 }), 50);
        EXPECT_LT(Distance(handle->AskPlaceOf(0), symbol->GetOrigin()), 20);
        Place({ -200, -300, 0 });
        EXPECT_LT(Distance(handle->AskPlaceOf(0), symbol->GetOrigin()), 20);

        // Turning comes after both moves, so it also shows that the handle still works at its new
        // place.
        user.DragTo(handle, 180);
        user.Okay();
        EXPECT_NEAR(symbol->GetLetteringAngle(), 180, 1e-9);
        EXPECT_TRUE(symbol->GetValues().invertSymbol);
    }
}

TEST_F(SurfaceFinishSymbol, ShowsTheAngleOfTheStackThatItIsPlacedOn)
{
    Start(pmi, ansi, required);
    user.Enter("m_angle", "30");
    const SMSP_INST_combined_base* lower = Finish();
    Start(pmi, ansi, required);
    // The 0 replaces an angle of 30 that might be remembered from the lower symbol, so the 30
    // below can only come from the stack.
    user.Enter("m_angle", "0");
    user.Pick(location, { .object = lower->GetTag(), .point = lower->GetOrigin() });
    EXPECT_EQ(user.Control<UICOMP_value>("m_angle").ask_value(), 30);
}

TEST_F(SurfaceFinishSymbol, InheritsAllButItsPlace)
{
    Start(pmi, eskd, requiredModifier);
    user.Enter("m_f1", "0.8");
    user.Enter("m_angle", "45");
    user.Choose("m_parentheses", "Both");
    const SMSP_INST_combined_base* source = Finish();

    for (const char* dialog : { drafting, pmi }) {
        // Standard, type and angle all differ from those of the source, so each match below has to
        // come from inheriting.
        Start(dialog, gb, prohibited);
        user.Enter("m_angle", "0");
        EXPECT_FALSE(user.Pick("m_inherit", edge));
        user.Pick("m_inherit", source->GetTag());
        EXPECT_EQ(AskFields(), "a1 b c d f1 sin");
        EXPECT_EQ(user.Control<UICOMP_value>("m_angle").ask_value(), 45);
        EXPECT_EQ(OM::Cast<SMSP_INST_combined_base>(Preview())->GetValues(), source->GetValues());
        // The source was made on a face, and that link isn't taken over: the new symbol has to be
        // given its own objects.
        EXPECT_EQ(Preview()->GetNumAssociatedObjects(), 0);
    }
}

TEST_F(SurfaceFinishSymbol, OfTheLegacyEskdLayoutKeepsItAndTakesNoPartInInheriting)
{
    for (const char* dialog : { drafting, pmi }) {
        Start(dialog, eskd, requiredModifier);
        SMSP_INST_combined_base* symbol = Finish();
        Annot::SurfaceFinishData values = symbol->GetValues();
        // The test marks the finished symbol as legacy by its values, after it was made in the
        // ordinary layout.
        values.isLegacy = true;
        symbol->SetValues(values);

        user.Open(dialog);
        EXPECT_FALSE(user.Pick("m_inherit", symbol->GetTag()));

        user.Open(dialog, symbol);
        user.Switch("m_singleRoughnessValue", true);
        // The legacy layout has e and a tolerance, which the present eskd layout lacks, and no f1.
        // The single value locks b here too, but the legend stays the same.
        EXPECT_EQ(AskFields(), "a1 (b) c d e sin tol");
        EXPECT_EQ(AskLegend(), "surfin_eskd_required_modifier.bmp");
        EXPECT_FALSE(user.IsShown("m_inherit"));
        // The standard is fixed, as choosing another one would take the symbol out of its legacy
        // layout.
        EXPECT_FALSE(user.Control("m_standard").CanTakeInput());
    }
}

TEST_F(SurfaceFinishSymbol, WarnsWhenTheLibraryLacksItsDefiningSymbol)
{
    for (const char* dialog : { drafting, pmi })
        Start(dialog, gb, required);
    // With the complete library neither dialog may warn; otherwise the counts below would prove
    // nothing.
    EXPECT_EQ(TakeMessages(), Texts());

    Tooling::SymbolLibrary::Remove("/symbols/surface_finish.prt");
    for (const char* dialog : { drafting, pmi }) {
        // Opening warns once and choosing a type warns once more. Taking the messages also empties
        // the list, so each count covers one step.
        user.Open(dialog);
        EXPECT_EQ(TakeMessages().size(), 1);
        user.Choose("m_finish", required);
        EXPECT_EQ(TakeMessages().size(), 1);
    }
}

TEST_F(SurfaceFinishSymbol, IsAnAttributeOfFacesOnlyAsPmi)
{
    const auto offersUrl = [&] { return std::ranges::count(ReadMenu(user), "Add URL") == 1; };
    user.Open(drafting);
    EXPECT_FALSE(offersUrl());
    EXPECT_FALSE(PMI_is_pmi(Finish()->GetTag()));

    // With this preference the reading direction is settled elsewhere, so the dialog doesn't show
    // the control that inverts the text.
    System::Settings::Set(System::SettingKind::Preference, "PMI_ask_reading_direction_preference", true);
    user.Open(pmi);
    user.Enter("m_title", "Seat");
    EXPECT_TRUE(offersUrl());
    EXPECT_FALSE(user.IsShown("m_invertText"));
    // An edge is refused, so the face that Finish picks is the first object that is accepted.
    EXPECT_FALSE(user.Pick(associatedObjects, edge));
    SMSP_INST_combined_base* symbol = Finish();
    EXPECT_EQ(PMI_ask_type(symbol->GetTag()), PMI_TYPE_surface_finish);
    user.Open(pmi, symbol);
    EXPECT_EQ(user.Control<UICOMP_string>("m_title").ask_value(), "Seat");
}

}

}
