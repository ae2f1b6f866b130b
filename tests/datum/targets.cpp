#include "annotation/tolerance/AnnotUI_UICompDatumTarget.h"
#include "host/annotation/core/test_controls.h"
#include "host/interfaces/builder_collections.h"
#include "host/system/settings.h"
#include "tests/support/symbol_test.h"

namespace Quor::Tests {

namespace {

using namespace Annot;

constexpr const char* drafting = "AnnotUI::UICompDraftingDatumTarget";
constexpr const char* pmi = "PMIUI::UICompPmiDatumTarget";
constexpr const char* dialogs[] { drafting, pmi };
using Texts = std::vector<UString>;

class DatumTarget : public SymbolTest {
protected:
    static const DatumTargetValues& ValuesOf(ANNOT_annotation* target)
    {
        return OM::Cast<DraftDatumTarget>(target)->GetValues();
    }

    // The titles of those that are shown.
    std::string AskSizeFields() const
    {
        std::string titles;
        for (const char* field : { "m_width", "m_height", "m_outerDiameter", "m_innerDiameter", "m_areaSize" })
            if (IsShown(field))
                titles += Find<UICOMP>(field).ask_title() + std::string(";");
        return titles;
    }

    int AskType() const { return Find<UICOMP_enum>("m_types").ask_value(); }
};

TEST_F(DatumTarget, IsNumberedAsItIsPlaced)
{
    for (const char* dialog : dialogs) {
        ASSERT_TRUE(Open(dialog));
        for (const char* shown : { "A1", "A2", "A3" }) {
            EXPECT_EQ(Preview()->GetTexts().at(0), Texts { shown });
            EXPECT_EQ(Place({ 50.0 * shown[1], 70, 0 })->GetTexts().at(0), Texts { shown });
        }
        user.Cancel();
        ASSERT_TRUE(Open(dialog));
        EXPECT_EQ(Find<UICOMP_integer>("m_index").ask_value(), 1);
    }
}

TEST_F(DatumTarget, ShowsTheSizesOfItsTypeWhenChosenRememberedAndEdited)
{
    const struct {
        DatumTargetType type;
        const char *fields, *area;
    } rows[] {
        { targetLine, "", nullptr },
        { targetRectangular, "Width;Height;", "10 X 10" },
        { targetCircular, "Diameter;", "<O>10" },
        { targetAnnular, "Outer Diameter;Inner Diameter;", "<O>10 / <O>1" },
        { targetSpherical, "Diameter;", "S<O>10" },
        { targetCylindrical, "", nullptr },
        { targetArbitrary, "Area Size;", nullptr },
        { targetPoint, "", nullptr },
    };
    for (const char* dialog : dialogs)
        for (const auto& [type, fields, area] : rows) {
            SCOPED_TRACE(type);
            ASSERT_TRUE(Open(dialog) && Choose("m_types", type));
            EXPECT_EQ(AskSizeFields(), fields);
            ANNOT_annotation* target = Place({ 60.0 * int { type }, dialog == drafting ? 70.0 : 170.0, 0 });
            EXPECT_EQ(target->GetTexts().at(0), area ? (Texts { area, "A1" }) : Texts { "A1" });
            EXPECT_EQ(AskSizeFields(), fields);

            ASSERT_TRUE(Open(dialog, target));
            EXPECT_EQ(AskType(), type);
            EXPECT_EQ(AskSizeFields(), fields);
        }
}

TEST_F(DatumTarget, WithoutAShapeKeepsItsTextUntilItGetsAType)
{
    JAX_BASE_BUILDER* builder = nullptr;
    ASSERT_EQ(Unjournalled<JA::AnnotationManager>().CreateDraftingDatumTargetBuilder(part, NULL_TAG, &builder), 0);
    builder->SetProperty("Label", UString("C"));
    builder->SetProperty("Type", static_cast<int>(targetWithoutShape));
    ASSERT_EQ(builder->Commit(), 0);
    auto* target = OM::Cast<DraftDatumTarget>(builder->AskObject());
    OM_delete_object(builder);

    ASSERT_TRUE(Open(drafting, target));
    EXPECT_EQ(AskSizeFields(), "Area Size;");
    ASSERT_TRUE(Enter("m_areaSize", "6 X 8") && user.Okay());
    EXPECT_EQ(target->GetValues().type, targetWithoutShape);
    EXPECT_EQ(target->GetTexts().at(0), (Texts { "6 X 8", "C1" }));

    ASSERT_TRUE(Open(drafting));
    EXPECT_EQ(AskType(), targetPoint);

    ASSERT_TRUE(Open(drafting, target) && Choose("m_types", targetCircular) && user.Okay());
    EXPECT_EQ(target->GetValues().type, targetCircular);
}

TEST_F(DatumTarget, PutsAnIllegalLabelBack)
{
    ASSERT_TRUE(Open(drafting));
    const struct {
        const char *keys, *label, *message;
    } rows[] {
        { "B1", "B1", nullptr },
        { "9A", "B1", "Invalid label.  Cannot be a number" },
        { " 1", " 1", nullptr },
        { "\b", " 1", "Invalid label.  Cannot be blank" },
    };
    for (const auto& [keys, label, message] : rows) {
        ASSERT_TRUE(Enter("m_label", keys));
        EXPECT_EQ(TakeMessages(), message ? Texts { message } : Texts());
        EXPECT_EQ(Find("m_label").ask_value(), label);
        EXPECT_EQ(ValuesOf(Preview()).label, label);
    }
}

TEST_F(DatumTarget, RefusesARingWithoutWidth)
{
    ASSERT_TRUE(Open(drafting) && Choose("m_types", targetAnnular) && Enter("m_innerDiameter", "5"));
    EXPECT_FALSE(Enter("m_innerDiameter", "10"));
    EXPECT_FALSE(Enter("m_outerDiameter", "5"));
    EXPECT_EQ(TakeMessages(), Texts(2, "The inner diameter must be smaller than the outer diameter."));

    // A circle may be smaller than the hidden inner diameter, but then it can't become a ring.
    ASSERT_TRUE(Choose("m_types", targetCircular) && Enter("m_outerDiameter", "2") && Choose("m_types", targetAnnular));
    Place();
    EXPECT_EQ(TakeMessages().size(), 1);
    ASSERT_TRUE(Choose("m_types", targetCircular));
    EXPECT_EQ(AskSizeFields(), "Diameter;");
}

TEST_F(DatumTarget, RefusesASizeThatIsNotPositive)
{
    const std::pair<DatumTargetType, const char*> sizes[] { { targetRectangular, "m_width" },
        { targetRectangular, "m_height" }, { targetCircular, "m_outerDiameter" }, { targetAnnular, "m_innerDiameter" },
        { targetSpherical, "m_outerDiameter" } };
    ASSERT_TRUE(Open(drafting));
    for (const auto& [type, size] : sizes) {
        ASSERT_TRUE(Choose("m_types", type));
        for (const char* illegal : { "-5", "0" })
            EXPECT_FALSE(Enter(size, illegal));
        EXPECT_EQ(TakeMessages(), Texts(2, "The sizes of a datum target must be greater than zero."));
    }
}

TEST_F(DatumTarget, RepairsWhatKeepsItsFirstPreviewFromBeingMade)
{
    for (const int code : { illegalTargetLabel, illegalTargetIndex, diametersOutOfOrder }) {
        ASSERT_TRUE(Open(drafting) && Enter("m_label", "K") && Choose("m_types", targetAnnular));
        ASSERT_TRUE(Enter("m_outerDiameter", "30"));
        Place();
        TestControls::FailNextCreate(code);
        ASSERT_TRUE(Open(drafting));
        EXPECT_EQ(ValuesOf(Preview()).label, code == illegalTargetLabel ? "A" : "K");
        EXPECT_EQ(ValuesOf(Preview()).sizes.outerDiameter, code == diametersOutOfOrder ? 10 : 30);
        EXPECT_EQ(TakeMessages(), Texts());
    }
}

TEST_F(DatumTarget, ThatIsMovableHasAnAngleInPlaceOfAStubSide)
{
    ASSERT_TRUE(Open(drafting));
    EXPECT_FALSE(IsShown("m_movableModifierAngle"));
    ASSERT_TRUE(Find<UICOMP_toggle>("m_movable").user_switch(true));
    ASSERT_TRUE(Pick("m_leader/m_leaders/m_rows[0]/m_leader", edge));
    const auto hasStubSide = [&](int row) {
        return Find<UICOMP>(STR_format("m_leader/m_leaders/m_rows[%d]/m_stubSide", row)).ask_visibility();
    };
    EXPECT_FALSE(hasStubSide(0));
    EXPECT_FALSE(hasStubSide(1));

    EXPECT_FALSE(Enter("m_movableModifierAngle", "361"));
    ASSERT_TRUE(
        Enter("m_movableModifierAngle", "200") && Find<UICOMP_direction>("m_reverseMovableModifier").user_reverse());
    EXPECT_EQ(Find<UICOMP_value>("m_movableModifierAngle").ask_value(), 20);
    EXPECT_EQ(ValuesOf(Preview()).movableModifierAngle, 20);

    ASSERT_TRUE(Find<UICOMP_toggle>("m_movable").user_switch(false));
    EXPECT_TRUE(hasStubSide(0));
    EXPECT_FALSE(IsShown("m_reverseMovableModifier"));
}

TEST_F(DatumTarget, KeepsItsArrowheadToItself)
{
    const auto askArrowhead = [&] { return Find<UICOMP_enum>("m_leader/m_leaders/m_rows[0]/m_arrowhead").ask_value(); };
    ASSERT_TRUE(Open("AnnotUI::UICompDraftingNote"));
    const int usual = askArrowhead();
    ASSERT_TRUE(Open(drafting));
    EXPECT_NE(askArrowhead(), usual);
    ANNOT_annotation* target = Place();
    EXPECT_NE(askArrowhead(), usual);
    ASSERT_TRUE(Open(drafting, target) && user.Okay() && Open("AnnotUI::UICompDraftingNote"));
    EXPECT_EQ(askArrowhead(), usual);
}

TEST_F(DatumTarget, InheritsTypeAndValuesAndShowsTheirFields)
{
    ASSERT_TRUE(Open(drafting) && Enter("m_label", "K") && Choose("m_types", targetAnnular));
    ASSERT_TRUE(Enter("m_outerDiameter", "30") && Find<UICOMP_toggle>("m_movable").user_switch(true));
    const ANNOT_annotation* source = Place();
    ASSERT_TRUE(
        Enter("m_label", "L") && Choose("m_types", targetLine) && Find<UICOMP_toggle>("m_movable").user_switch(false));

    ASSERT_TRUE(Pick("m_inherit", source->GetTag()));
    EXPECT_EQ(Preview()->GetTexts(), source->GetTexts());
    EXPECT_EQ(Find("m_label").ask_value(), "K");
    EXPECT_EQ(AskSizeFields(), "Outer Diameter;Inner Diameter;");
    EXPECT_TRUE(IsShown("m_movableModifierAngle"));
}

TEST_F(DatumTarget, AsPmiStartsWithThePreferredLabel)
{
    System::Settings::Set(System::SettingKind::Preference, "ANN_GBL_ask_pmi_datum_label_default", std::string("D"));
    ASSERT_TRUE(Open(pmi));
    EXPECT_EQ(ValuesOf(Preview()).label, "D");
}

TEST_F(DatumTarget, TakesAnUnknownStandardForTheFourth)
{
    for (const auto& [preferred, taken] : { std::pair(6, 6), std::pair(7, 3) }) {
        System::Settings::Set(System::SettingKind::Preference, "PMI_ask_standard", preferred);
        ASSERT_TRUE(Open(drafting));
        EXPECT_EQ(user.AskDialog()->ask_builder()->GetProperty("Standard").GetInteger(), taken);
    }
}

}

}
