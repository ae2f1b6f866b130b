#include "host/controls/multiline_text_field.h"
#include "host/pmi/search/criteria.h"
#include "pmi/search/PMIUI_UICompSearchCriteriaDetail.h"
#include "tests/support/symbol_test.h"

namespace Quor::Tests {

namespace {

using PMI::SearchCriteria;
using enum PMI::SearchCriteriaBuilder::Comparison;
using enum PMI::SearchCriteriaBuilder::TextMatch;
using Annotations = std::vector<ANNOT_annotation*>;

// What the user enters in one row of a page.
struct Entry {
    const char* toggle;
    const char* choice;
    int option;
    const char* field = nullptr;
    const char* value = nullptr;
};

class CriteriaPage : public SymbolTest {
protected:
    bool OpenPage(SearchCriteria* criterion)
    {
        const PMI_type_t type = criterion->GetPmiType();
        const char* page = type == PMI_TYPE_note ? "PMINotes"
            : type == PMI_TYPE_datum_target      ? "DatumTarget"
                                                 : "DatumFeatureSymbol";
        return Open(std::string("PMIUI::UICompSearchCriteria") + page, criterion);
    }

    bool Switch(const char* toggle, bool on) { return Find<UICOMP_toggle>(toggle).user_switch(on); }

    // The page shows what was remembered, so that all other rows are switched off first.
    SearchCriteria* Confirm(PMI_type_t type, const std::vector<Entry>& entries)
    {
        SearchCriteria* criterion = SearchCriteria::Create(part, type);
        EXPECT_TRUE(OpenPage(criterion));
        for (UICOMP* child : user.AskDialog()->ask_children())
            if (auto* toggle = OM::Cast<UICOMP_toggle>(child))
                toggle->user_switch(false);
        EXPECT_FALSE(user.Okay()) << "no row is switched on";
        for (const Entry& entry : entries) {
            for (const char* field : { entry.choice, entry.field })
                EXPECT_FALSE(field && Find<UICOMP>(field).CanTakeInput()) << field;
            EXPECT_TRUE(Switch(entry.toggle, true));
            EXPECT_TRUE(!entry.choice || Choose(entry.choice, entry.option));
            EXPECT_TRUE(!entry.field || Enter(entry.field, entry.value));
        }
        EXPECT_TRUE(user.Okay());
        return criterion;
    }

    Annotations Matches(const SearchCriteria* criterion) const
    {
        Annotations found = made;
        std::erase_if(found, [=](const ANNOT_annotation* pmi) { return !criterion->Matches(*pmi); });
        return found;
    }

    ANNOT_annotation* Finish()
    {
        Place({ 90.0 * static_cast<double>(made.size() + 1), 70, 0 });
        user.Cancel();
        made = Headless::AskAnnotations(part);
        return made.at(made.size() - 1);
    }

    ANNOT_annotation* MakeTarget(
        int type, const std::vector<std::pair<const char*, const char*>>& fields, bool isMovable = false)
    {
        EXPECT_TRUE(Open("PMIUI::UICompPmiDatumTarget") && Choose("m_types", type));
        for (const auto& [field, value] : fields)
            EXPECT_TRUE(Enter(field, value));
        Switch("m_movable", isMovable);
        return Finish();
    }

    ANNOT_annotation* MakeNote(const char* text)
    {
        EXPECT_TRUE(Open("PMIUI::UICompPmiNote"));
        auto& field = Find<UICOMP_multiline_string>("m_text/m_textblock/m_text");
        field.user_select_all();
        EXPECT_TRUE(field.user_type(text));
        return Finish();
    }

    Annotations made;
};

TEST_F(CriteriaPage, EachRowOfADatumTargetFindsWhatItsDialogMade)
{
    constexpr int rectangular = 2, annular = 4;
    ANNOT_annotation* plate = MakeTarget(rectangular, { { "m_label", "A" }, { "m_width", "12" }, { "m_height", "5" } });
    ANNOT_annotation* ring =
        MakeTarget(annular, { { "m_label", "B" }, { "m_outerDiameter", "8" }, { "m_innerDiameter", "3" } }, true);
    const auto width = [](int comparison, const char* value) {
        return Entry { "m_byWidth", "m_widthType", comparison, "m_widthValue", value };
    };
    const Entry labelB { "m_byDatumTargetLabel", nullptr, 0, "m_datumTargetLabelText", "B" };
    const std::pair<std::vector<Entry>, Annotations> cases[] {
        { { labelB }, { ring } },
        { { { "m_byDatumTargetType", "m_datumTargetType", rectangular } }, { plate } },
        { { { "m_byDatumMovable", "m_datumMovable", 1 } }, { ring } },
        { { { "m_byHeight", "m_heightType", equal, "m_heightValue", "5" } }, { plate } },
        { { { "m_byOuterDiameter", "m_outerDiameterType", greater, "m_outerDiameterValue", "7" } }, { ring } },
        { { { "m_byInnerDiameter", "m_innerDiameterType", less, "m_innerDiameterValue", "4" } }, { ring } },
        { { { "m_byText", "m_textType", contains, "m_text", "12 X" } }, { plate } },
        { { width(less, "12") }, {} },
        { { width(atMost, "12") }, { plate } },
        { { width(equal, "12") }, { plate } },
        { { width(equal, "11") }, {} },
        { { width(atLeast, "12") }, { plate } },
        { { width(greater, "12") }, {} },
        { { width(equal, "12"), labelB }, {} },
    };
    for (const auto& one : cases)
        EXPECT_EQ(Matches(Confirm(PMI_TYPE_datum_target, one.first)), one.second) << "case " << &one - cases;
}

TEST_F(CriteriaPage, FindsNotesWithoutTheirMarkupAndDatumsByTheirLabel)
{
    ANNOT_annotation* bold = MakeNote("<U>BREAK<U> EDGES");
    ANNOT_annotation* longer = MakeNote("BREAK EDGES B");
    ASSERT_TRUE(Open("PMIUI::UICompPmiDatumFeatureSymbol"));
    Finish();
    ASSERT_TRUE(Open("PMIUI::UICompPmiDatumFeatureSymbol"));
    ANNOT_annotation* datumB = Finish();

    EXPECT_EQ(Matches(Confirm(PMI_TYPE_note, { { "m_byText", "m_textType", equals, "m_text", "BREAK EDGES" } })),
        Annotations { bold });
    EXPECT_EQ(Matches(Confirm(PMI_TYPE_note, { { "m_byText", "m_textType", contains, "m_text", "B" } })),
        (Annotations { bold, longer }));
    EXPECT_EQ(Matches(Confirm(PMI_TYPE_datum_feature_symbol,
                  { { "m_byDatumFeatureSymbolLabel", nullptr, 0, "m_datumFeatureSymbolLabel", "B" } })),
        Annotations { datumB });
}

TEST_F(CriteriaPage, ReopensWithItsOwnValuesWhichACancelKeeps)
{
    ANNOT_annotation* note = MakeNote("DEBURR");
    SearchCriteria* first = Confirm(PMI_TYPE_note, { { "m_byText", "m_textType", contains, "m_text", "BURR" } });
    Confirm(PMI_TYPE_note, { { "m_byText", "m_textType", equals, "m_text", "OTHER" } });
    first->isEdited = true;
    ASSERT_TRUE(OpenPage(first));
    EXPECT_EQ(Find("m_text").ask_value(), "BURR");
    EXPECT_EQ(Find<UICOMP_enum>("m_textType").ask_value(), contains);
    ASSERT_TRUE(Enter("m_text", "PAINT"));
    EXPECT_FALSE(user.Apply());
    user.Cancel();
    EXPECT_EQ(Matches(first), Annotations { note });
}

TEST_F(CriteriaPage, OfferedTextsStartAtTheDefaultWhichCountsFromOne)
{
    for (const auto& [defaultIndex, shown] : { std::pair { 0, "a" }, { 3, "c" } }) {
        ASSERT_TRUE(OpenPage(SearchCriteria::Create(part, PMI_TYPE_note)));
        const auto* page = OM::Cast<PMIUI::UICompSearchCriteriaDetail>(user.AskDialog());
        page->UpdateDialogEnumAttribute(&Find("m_text"), { "a", "b", "c" }, defaultIndex);
        page->UpdateDialogEnumAttribute(&Find("m_text"), {}, 1);
        EXPECT_EQ(Find("m_text").ask_value(), shown);
        user.Cancel();
    }
}

}

}
