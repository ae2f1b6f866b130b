#include "tests/leader/leader_test.h"

#include "host/controls/multiline_text_field.h"
#include "host/display/views.h"
#include "host/geometry/shapes.h"
#include "host/part/parts.h"
#include "host/system/localisation.h"
#include "tests/support/text_dialog.h"

namespace Quor::AnnotUI {

LeaderTest::LeaderTest()
{
    Headless::CreatePart("bracket");
    model = Headless::CreateView();
    left = Headless::CreateLine({ 0, 0, 0 }, { 0, 100, 0 });
    right = Headless::CreateLine({ 200, 0, 0 }, { 200, 100, 0 });
}

void LeaderTest::SetUp()
{
    user.Open(Tests::textDialog);
    auto* text = user.Find<UICOMP_multiline_string>("m_text");
    text->user_type("BURRS");
    text->user_enter();
}

LeaderTest::Lines LeaderTest::List() const
{
    Lines lines;
    for (const UICompLeaderData* row : Block().GetRows()) {
        std::string line;
        for (const UString& text : Block().GetLeaders()->GetItemText(row))
            line += (line.empty() ? "" : " ") + std::string(System::L10N::WithoutPrefix(text).utf8_str());
        lines.push_back(line);
    }
    return lines;
}

}
