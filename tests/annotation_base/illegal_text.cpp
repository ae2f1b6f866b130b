/*
 * Checks for five symbol dialogs that a text that is no legal markup is refused and leaves the
 * symbol unchanged. Each symbol is first placed with a good text and then reopened for editing.
 */
#include "annotation/weld/AnnotUI_WeldOptions.h"
#include "host/annotation/text/text_check.h"
#include "tests/support/annotation_test.h"

namespace Quor::Tests {

namespace {

using SymbolText = AnnotationTest;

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
        const std::string dialog = std::string("Quor::AnnotUI::UIComp") + name;
        user.Open(dialog.c_str());
        // Only a dialog with this block needs a weld symbol chosen before its size is entered.
        if (user.Find("m_arrowSideWeldData"))
            user.Choose("m_arrowSideWeldData/m_weldSymbol", AnnotUI::WeldOptions::fillet);
        user.Enter(field, "A");
        ANNOT_annotation* symbol = Place();
        const std::vector<TEXT_lines_s> texts = symbol->GetTexts();
        user.Open(dialog.c_str(), symbol);
        // Drops earlier messages, so that exactly one is left to expect after the refused okay.
        TakeMessages();

        user.Enter(field, "<bad");
        EXPECT_EQ(symbol->GetTexts(), texts);
        EXPECT_FALSE(user.Okay());
        EXPECT_EQ(TakeMessages(), std::vector<UString> { ERROR_decode(Annot::illegalText) });
        user.Enter(field, "C");
        user.Okay();
    }
}

}

}
