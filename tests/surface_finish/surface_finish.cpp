#include "annotation/leader/AnnotUI_UICompLeader.h"
#include "host/annotation/symbol/symbol_library.h"
#include "host/dialog/context_menu.h"
#include "host/part/occurrences.h"
#include "host/part/part_context.h"
#include "host/pmi/design_in_context.h"
#include "host/system/settings.h"
#include "pmi/symbol/AnnotUI_UICompDraftingSurfaceFinish.h"
#include "pmi/symbol/PMIUI_UICompSurfaceFinish.h"
#include "tests/support/near.h"
#include "tests/support/symbol_test.h"

namespace Quor::Tests {

namespace {

constexpr const char* drafting = "AnnotUI::UICompDraftingSurfaceFinish";
constexpr const char* pmi = "PMIUI::UICompSurfaceFinish";
constexpr const char* textFields[] { "a1", "a2", "b", "c", "d", "e", "f1", "f2" };
using Texts = std::vector<UString>;

enum Standard { ansi, iso1992, jis, din1992, iso2002, din2002, gb, eskd };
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

class SurfaceFinishSymbol : public SymbolTest {
protected:
    bool ChooseStandard(int standard) const
    {
        return IsShown("m_standard") ? Choose("m_standard", standard)
                                     : ChangeSetting("SurfaceFinishStandard", standard);
    }

    bool Start(const char* dialog, int standard, int option)
    {
        return Open(dialog) && ChooseStandard(standard) && Choose("m_finish", option);
    }

    SMSP_INST_combined_base* Finish()
    {
        const bool isPmi = IsShown("m_standard");
        EXPECT_TRUE(!isPmi || Pick("m_associatedObjects/m_orvoobjects", face));
        auto* symbol = OM::Cast<SMSP_INST_combined_base>(Place({ m_nextPlace += 100, 70, 0 }));
        EXPECT_TRUE(!isPmi || user.Okay());
        user.Cancel();
        return symbol;
    }

    // Those that are shown; in brackets what can't be used.
    std::string AskFields() const
    {
        std::string fields;
        std::vector<std::string> names(std::begin(textFields), std::end(textFields));
        names.insert(names.end(), { "singleRoughnessValue", "toleranceType" });
        for (const std::string& name : names)
            if (IsShown("m_" + name))
                fields +=
                    Find<UICOMP>("m_" + name).CanTakeInput() ? ' ' + name.substr(0, 3) : " (" + name.substr(0, 3) + ')';
        return fields.substr(1);
    }

    std::string AskOptions() const
    {
        std::string options;
        for (int option = 0; option < 9; option++)
            if (Find<UICOMP_enum>("m_finish").ask_enum_visibility(option))
                options += std::to_string(option);
        return options;
    }

    std::string AskLegend() const { return Find<UICOMP>("m_finishBitmap").ask_icon(); }

    // Without the sign.
    Texts Shown() const
    {
        const Texts lines = Preview()->GetTexts().at(0);
        return { lines.begin() + 1, lines.end() };
    }

    static void SetDefault(const std::string& key, int value)
    {
        System::Settings::Set(System::SettingKind::CustomerDefault, "Drafting_SF" + key, value);
    }

private:
    double m_nextPlace = 0;
};

TEST_F(SurfaceFinishSymbol, OffersTheFieldsOfItsStandardAndTypeWhenChosenAndEdited)
{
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
            SCOPED_TRACE(dialog + (' ' + std::string(row.legend)));
            const auto expectLayout = [&] {
                EXPECT_EQ(AskFields(), row.fields);
                EXPECT_EQ(AskOptions(), row.options);
                EXPECT_STREQ(Find("m_c").ask_title(), row.titleOfC);
                EXPECT_EQ(AskLegend(), row.legend);
            };
            ASSERT_TRUE(Start(dialog, row.standard, row.option));
            expectLayout();
            ASSERT_TRUE(Open(dialog, Finish()));
            expectLayout();
        }
}

TEST_F(SurfaceFinishSymbol, IsLaidOutForRememberedValues)
{
    ASSERT_TRUE(Start(pmi, iso2002, requiredModifier));
    Finish();
    ASSERT_TRUE(Open(pmi));
    EXPECT_EQ(AskFields(), "a1 b c d e tol");

    // The settings aren't remembered, and their standard has no symbols for all around.
    ASSERT_TRUE(Start(drafting, gb, allAround) && Enter("m_b", "Milled"));
    Finish();
    ASSERT_TRUE(Open(drafting));
    EXPECT_EQ(Find<UICOMP_enum>("m_finish").ask_value(), open);
    EXPECT_EQ(Shown(), Texts());
}

TEST_F(SurfaceFinishSymbol, LosesTheTextsThatAnotherTypeOrStandardDoesNotHave)
{
    for (const char* dialog : { drafting, pmi }) {
        ASSERT_TRUE(Start(dialog, iso1992, requiredAllAround));
        for (const std::string field : textFields)
            ASSERT_TRUE(Enter(("m_" + field).c_str(), field));
        ASSERT_TRUE(ChangeSetting("LetteringSize", 5.0));
        EXPECT_EQ(Shown(), (Texts { "a1", "a2", "b", "c", "d", "e", "f1", "f2" }));

        ASSERT_TRUE(Choose("m_finish", required));
        EXPECT_EQ(Shown(), (Texts { "a1", "a2", "d", "e" }));
        ASSERT_TRUE(Choose("m_finish", allAround));
        EXPECT_EQ(Shown(), (Texts { "a1", "a2", "d" }));

        ASSERT_TRUE(ChooseStandard(eskd));
        EXPECT_EQ(Shown(), Texts());
        EXPECT_EQ(Find("m_a2").ask_value(), dialog == pmi ? " " : "");
        EXPECT_EQ(Find<UICOMP_enum>("m_finish").ask_value(), modifier);
    }
}

TEST_F(SurfaceFinishSymbol, HasFewerTextsBesideAJisRoughnessOrASingleEskdOne)
{
    for (const char* dialog : { drafting, pmi }) {
        ASSERT_TRUE(Start(dialog, jis, modifier) && Enter("m_b", "Milled") && Enter("m_a2", "3.2"));
        EXPECT_EQ(Shown(), Texts { "3.2" });
        EXPECT_EQ(AskFields(), "a1 a2 (b) c d (e) f1 (f2) (tol)");
        EXPECT_EQ(AskLegend(), "jis_surfin_std_with_ra.bmp");

        ASSERT_TRUE(Start(dialog, eskd, requiredModifier) && Enter("m_b", "1.6") && Enter("m_f1", "0.8"));
        ASSERT_TRUE(Find("m_d").user_pick_option(2) && Find<UICOMP_toggle>("m_singleRoughnessValue").user_switch(true));
        EXPECT_EQ(Shown(), Texts { "⊥" });
        EXPECT_EQ(AskFields(), "a1 (b) c d (f1) sin");
        EXPECT_EQ(AskLegend(), "eskd_single_surfin_mrr.bmp");
    }
}

TEST_F(SurfaceFinishSymbol, ShowsTheValuesOfItsMachiningTolerance)
{
    const struct {
        int option;
        const char* upperTitle;
        bool hasLower;
        Texts shown;
    } rows[] {
        { 1, "Tolerance", false, { "<$t>0.3" } },
        { 2, "Upper Tolerance", true, { "+0.3", "-0.1" } },
        { 3, "Upper Tolerance", false, { "+0.3" } },
        { 4, nullptr, true, { "-0.1" } },
        { 8, "Upper Tolerance", true, { "-0.1 / +0.3" } },
        { 0, nullptr, false, {} },
    };
    for (const char* dialog : { drafting, pmi }) {
        ASSERT_TRUE(Start(dialog, ansi, required) && Choose("m_toleranceType", 2) && Enter("m_tolerance", "0.3"));
        for (const auto& row : rows) {
            ASSERT_TRUE(Choose("m_toleranceType", row.option));
            EXPECT_STREQ(IsShown("m_tolerance") ? Find<UICOMP>("m_tolerance").ask_title() : nullptr, row.upperTitle);
            EXPECT_EQ(IsShown("m_lowerTolerance"), row.hasLower);
            EXPECT_EQ(Shown(), row.shown);
        }
        ASSERT_TRUE(ChangeSetting("MachiningToleranceType", static_cast<int>(toleranceUpperOnly)));
        EXPECT_EQ(Find<UICOMP_enum>("m_toleranceType").ask_value(), 3);
        EXPECT_TRUE(IsShown("m_tolerance"));
        ASSERT_TRUE(Choose("m_finish", modifier));
        EXPECT_FALSE(IsShown("m_tolerance"));
        EXPECT_EQ(Shown(), Texts());
    }
}

TEST_F(SurfaceFinishSymbol, DrawsNoToleranceThatItsTypeHasNoFieldsFor)
{
    for (const char* dialog : { drafting, pmi })
        for (const Standard standard : { iso2002, din2002 }) {
            ASSERT_TRUE(Start(dialog, standard, requiredModifier) && Choose("m_toleranceType", 1));
            EXPECT_EQ(Shown().size(), 1);
            ASSERT_TRUE(Choose("m_finish", required));
            EXPECT_FALSE(IsShown("m_tolerance"));
            EXPECT_EQ(Shown(), Texts());
        }

    System::Settings::Set(
        System::SettingKind::Preference, "ANN_GBL_ask_tolerance_type", static_cast<int>(toleranceBilateral));
    ASSERT_TRUE(Start(drafting, iso2002, required));
    EXPECT_EQ(Shown(), Texts());
}

TEST_F(SurfaceFinishSymbol, CanBeMadeByAFactoryWhileNoDialogStarts)
{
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
        std::erase_if(fields, [](char c) { return c == '(' || c == ')'; });
        return fields.substr(0, fields.find(" tol"));
    };
    for (const auto& row : rows) {
        for (const std::string& key : row.off)
            SetDefault("symbol_" + key, 0);
        ASSERT_TRUE(Open(drafting) && ChooseStandard(iso1992));
        EXPECT_EQ(Find<UICOMP_enum>("m_finish").ask_value(), row.firstOption);
        EXPECT_EQ(AskOptions(), row.options);
        EXPECT_EQ(askTexts(), row.fieldsOf1992);
        ASSERT_TRUE(ChooseStandard(iso2002));
        EXPECT_EQ(askTexts(), row.fieldsOf2002);

        ASSERT_TRUE(Open(pmi) && ChooseStandard(iso1992));
        EXPECT_EQ(AskOptions(), "012345678");
        for (const std::string& key : row.off)
            SetDefault("symbol_" + key, 1);
    }
}

TEST_F(SurfaceFinishSymbol, OffersTheListsOfItsStandardAndUnits)
{
    ASSERT_TRUE(Open(drafting));
    EXPECT_EQ(Find("m_b").ask_options().at(1), "Ground");
    EXPECT_EQ(Find("m_f1").ask_options().at(1), "Rz 6.3");
    SetDefault("raUnitsOption", 1);
    ASSERT_TRUE(ChooseStandard(eskd));
    EXPECT_EQ(Find("m_b").ask_options().at(1), "N5");
    EXPECT_EQ(Find("m_f1").ask_options().at(1), "N5");
    SetDefault("raUnitsOption", 2);
    ASSERT_TRUE(Open(drafting));
    EXPECT_EQ(Find("m_a1").ask_options(), Texts { "" });
}

TEST_F(SurfaceFinishSymbol, IsTurnedWhereTheAssemblyShowsIt)
{
    ASSERT_TRUE(Start(pmi, iso2002, required));
    SMSP_INST_combined_base* symbol = Finish();
    const Tag assembly = Headless::CreatePart("assembly");
    constexpr Math::Matrix4 quarterTurn { { 0, -1, 0, 500, 1, 0, 0, 300, 0, 0, 1, 0, 0, 0, 0, 1 } };
    PART_set_displayed_part(assembly);
    Headless::CreateView();
    CONTEXT_set_work_occ(Headless::AddComponent(assembly, part, quarterTurn));
    PMI::IPMIDesignInContextManager::SetDesignInContext(true);

    ASSERT_TRUE(Open(pmi, symbol));
    const Math::Point3 shown = Transform(quarterTurn, symbol->GetOrigin());
    ASSERT_TRUE(user.Drag(Find<UICOMP_angular_dim>("m_angle").ask_handle(), shown + Math::Vector3 { -10, 10, 0 }));
    EXPECT_NEAR(symbol->AskAngle(), 45, 1e-6);
}

TEST_F(SurfaceFinishSymbol, OnAFlagHasNoHandleToTurnIt)
{
    ASSERT_TRUE(Start(drafting, iso2002, required));
    ASSERT_TRUE(Find<AnnotUI::UICompLeaderData>("m_leader/m_leaders/m_rows[0]")
                    .GetTerminatorTypeComp()
                    ->user_choose(AnnotUI::UICompLeaderData::flag));
    ASSERT_TRUE(Pick("m_leader/m_leaders/m_rows[0]/m_leader", edge));
    ASSERT_TRUE(Open(drafting, Finish()));
    ASSERT_TRUE(Find<UICOMP_list>("m_leader/m_leaders").user_select(0));
    EXPECT_FALSE(Find<UICOMP_angular_dim>("m_angle").ask_handle()->ask_visibility());
}

TEST_F(SurfaceFinishSymbol, KeepsItsAngleAndTurnsByAHandleThatFollowsIt)
{
    for (const char* dialog : { drafting, pmi }) {
        ASSERT_TRUE(Start(dialog, ansi, required) && Enter("m_angle", "30"));
        SMSP_INST_combined_base* symbol = Finish();
        ASSERT_TRUE(Open(dialog, symbol) && ChangeSetting("LetteringBold", true));
        EXPECT_EQ(symbol->AskAngle(), 30);
        EXPECT_EQ(symbol->GetValues().symbolType, SMSP_ATT_SURFACE_FINISH_REQUIRED);

        UIFW_handle* handle = Find<UICOMP_angular_dim>("m_angle").ask_handle();
        ASSERT_TRUE(handle);
        auto& location = Find<UICOMP_selection>("m_origin/m_origin");
        ASSERT_TRUE(location.user_pick({ .object = symbol->GetTag(), .point = symbol->GetOrigin() }, KZUI_drag_start));
        user.MoveCursor({ 200, 300, 0 });
        EXPECT_LT(Distance(symbol->GetOrigin(), { 200, 300, 0 }), 50);
        EXPECT_LT(Distance(handle->AskPlaceOf(0), symbol->GetOrigin()), 20);
        Place({ -200, -300, 0 });
        EXPECT_LT(Distance(handle->AskPlaceOf(0), symbol->GetOrigin()), 20);

        ASSERT_TRUE(user.DragTo(handle, 180) && user.Okay());
        EXPECT_NEAR(symbol->AskAngle(), 180, 1e-9);
        EXPECT_TRUE(symbol->GetValues().invertSymbol);
    }
}

TEST_F(SurfaceFinishSymbol, InheritsAllButItsPlace)
{
    ASSERT_TRUE(Start(pmi, eskd, requiredModifier) && Enter("m_f1", "0.8") && Enter("m_angle", "45"));
    ASSERT_TRUE(Choose("m_parentheses", 3));
    const SMSP_INST_combined_base* source = Finish();

    for (const char* dialog : { drafting, pmi }) {
        ASSERT_TRUE(Start(dialog, gb, prohibited) && Enter("m_angle", "0"));
        EXPECT_FALSE(Pick("m_inherit", edge));
        ASSERT_TRUE(Pick("m_inherit", source->GetTag()));
        EXPECT_EQ(AskFields(), "a1 b c d f1 sin");
        EXPECT_EQ(Find<UICOMP_value>("m_angle").ask_value(), 45);
        EXPECT_EQ(OM::Cast<SMSP_INST_combined_base>(Preview())->GetValues(), source->GetValues());
        EXPECT_EQ(Preview()->GetNumAssociatedObjects(), 0);
    }
}

TEST_F(SurfaceFinishSymbol, OfTheLegacyEskdLayoutKeepsItAndTakesNoPartInInheriting)
{
    for (const char* dialog : { drafting, pmi }) {
        ASSERT_TRUE(Start(dialog, eskd, requiredModifier));
        SMSP_INST_combined_base* symbol = Finish();
        Annot::SurfaceFinishData values = symbol->GetValues();
        values.isLegacy = true;
        symbol->SetValues(values);

        ASSERT_TRUE(Open(dialog));
        EXPECT_FALSE(Pick("m_inherit", symbol->GetTag()));

        ASSERT_TRUE(Open(dialog, symbol) && Find<UICOMP_toggle>("m_singleRoughnessValue").user_switch(true));
        EXPECT_EQ(AskFields(), "a1 (b) c d e sin tol");
        EXPECT_EQ(AskLegend(), "surfin_eskd_required_modifier.bmp");
        EXPECT_FALSE(IsShown("m_inherit"));
        EXPECT_FALSE(Find<UICOMP>("m_standard").CanTakeInput());
    }
}

TEST_F(SurfaceFinishSymbol, WarnsWhenTheLibraryLacksItsDefiningSymbol)
{
    for (const char* dialog : { drafting, pmi })
        ASSERT_TRUE(Start(dialog, gb, required));
    EXPECT_EQ(TakeMessages(), Texts());

    Tooling::SymbolLibrary::Remove("/symbols/surface_finish.prt");
    for (const char* dialog : { drafting, pmi }) {
        ASSERT_TRUE(Open(dialog));
        EXPECT_EQ(TakeMessages().size(), 1);
        ASSERT_TRUE(Choose("m_finish", required));
        EXPECT_EQ(TakeMessages().size(), 1);
    }
}

TEST_F(SurfaceFinishSymbol, IsAnAttributeOfFacesOnlyAsPmi)
{
    const auto offersUrl = [&] {
        return std::ranges::any_of(
            user.OpenMenu({}), [](const DYN_POP_item_s* item) { return item->label == "Add URL"; });
    };
    ASSERT_TRUE(Open(drafting));
    EXPECT_FALSE(offersUrl());
    EXPECT_FALSE(PMI_is_pmi(Finish()->GetTag()));

    System::Settings::Set(System::SettingKind::Preference, "PMI_ask_reading_direction_preference", true);
    ASSERT_TRUE(Open(pmi) && Enter("m_title", "Seat"));
    EXPECT_TRUE(offersUrl());
    EXPECT_FALSE(IsShown("m_invertText"));
    EXPECT_FALSE(Pick("m_associatedObjects/m_orvoobjects", edge));
    SMSP_INST_combined_base* symbol = Finish();
    EXPECT_EQ(PMI_ask_type(symbol->GetTag()), PMI_TYPE_surface_finish);
    ASSERT_TRUE(Open(pmi, symbol));
    EXPECT_EQ(Find("m_title").ask_value(), "Seat");
}

}

}
