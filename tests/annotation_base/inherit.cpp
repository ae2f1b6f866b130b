#include "host/part/occurrences.h"
#include "tests/support/annotation_test.h"

namespace Quor::Tests {

namespace {

using Heir = AnnotationTest;

TEST_F(Heir, CanTakeItsSettingsFromWhatAComponentShows)
{
    std::vector<std::pair<std::string, Tag>> sources;
    for (const char* name : { "PMIUI::UICompFeatureControlFrame", "PMIUI::UICompPmiDatumFeatureSymbol",
             "PMIUI::UICompPmiDatumTarget", "PMIUI::UICompPmiLineWeld", "AnnotUI::UICompIdSymbol" }) {
        const std::string dialog = std::string("Quor::") + name;
        user.Open(dialog.c_str());
        ChangeSetting("LetteringSize", 8.0);
        sources.emplace_back(dialog, Finish({ 90, 70.0 * std::ssize(sources), 0 })->GetTag());
    }
    const Tag component = Headless::AddComponent(Headless::CreatePart("frame"), part);
    Headless::CreateView();
    for (const auto& [dialog, source] : sources) {
        SCOPED_TRACE(dialog);
        user.Open(dialog.c_str());
        EXPECT_NE(Preview()->GetCharacterSize(), 8);
        user.Pick("m_inherit", OCC_ask_occ_of_proto_in_part_occ(source, component));
        EXPECT_EQ(Preview()->GetCharacterSize(), 8);
    }
}

}

}
