#include "host/annotation/text/text_check.h"
#include "tests/support/symbol_test.h"

namespace Quor::Tests {

namespace {

using SymbolText = SymbolTest;

TEST_F(SymbolText, IsRefusedWhileItIsNoLegalMarkup)
{
    const std::pair<const char*, const char*> fields[] {
        { "DraftingDatumFeatureSymbol", "m_letter" },
        { "DraftingDatumTarget", "m_label" },
        { "DraftingSurfaceFinish", "m_a1" },
        { "IdSymbol", "m_upperText" },
        { "LineWeld", "m_arrowSideWeldData/m_weldSize" },
    };
    for (const auto& [name, field] : fields) {
        SCOPED_TRACE(name);
        const std::string dialog = std::string("AnnotUI::UIComp") + name;
        ASSERT_TRUE(Open(dialog));
        if (user.Find("m_arrowSideWeldData"))
            ASSERT_TRUE(Choose("m_arrowSideWeldData/m_weldSymbol", 13));
        ASSERT_TRUE(Enter(field, "A"));
        ANNOT_annotation* symbol = Place();
        const std::vector<TEXT_lines_s> texts = symbol->GetTexts();
        ASSERT_TRUE(Open(dialog, symbol));
        TakeMessages();

        ASSERT_TRUE(Enter(field, "<bad"));
        EXPECT_EQ(symbol->GetTexts(), texts);
        EXPECT_FALSE(user.Okay());
        EXPECT_EQ(TakeMessages(), std::vector<UString> { ERROR_decode(Annot::illegalText) });
        ASSERT_TRUE(Enter(field, "C"));
        EXPECT_TRUE(user.Okay());
    }
}

}

}
