#include "tests/hatch/hatch_test.h"

#include "host/annotation/text/note_builder.h"
#include "host/controls/multiline_text_field.h"
#include "host/drawing/sheets.h"
#include "host/part/parts.h"
#include "tests/support/messages.h"

namespace Quor::Tests {

HatchTest::HatchTest()
    : part(Headless::CreatePart("plate")), sheet(Drawing::AddSheet(part, "Sheet 1", PART_millimetres, 297, 420))
{}

std::vector<Tag> HatchTest::Draw(const std::vector<Math::Point3>& corners)
{
    std::vector<Tag> lines;
    for (std::size_t i = 1; i < corners.size(); i++)
        lines.push_back(Headless::CreateLine(corners[i - 1], corners[i]));
    return lines;
}

void HatchTest::DrawPlate()
{
    for (const double y : { 0, 60 })
        Draw({ { -5, y, 0 }, { 105, y, 0 } });
    for (const double x : { 0, 40, 100 })
        Draw({ { x, -5, 0 }, { x, 65, 0 } });
    for (const double x : { 40, 70 })
        Headless::CreateArc({ x, 30, 0 }, 10);
}

Tag HatchTest::WriteNote(const Math::Point3& middle)
{
    user.Open("Quor::AnnotUI::UICompDraftingNote");
    user.Find<UICOMP_multiline_string>("m_text/m_textblock/m_text")->user_type("A");
    user.Find<UICOMP_selection>("m_origin/m_origin")->user_pick({ .point = middle });
    user.Cancel();
    return OM::AskObjectsOfPart<Annot::BaseNote>(part).back()->GetTag();
}

bool HatchTest::Click(double x, double y, Tag view)
{
    return user.Find<UICOMP_selection>("m_boundary/m_cursorLocation")
        ->user_pick({ .view = view, .point = { x, y, 0 } });
}

bool HatchTest::Type(const char* field, const char* text)
{
    auto* typed = user.Find<UICOMP_typed_field>(field);
    return typed->user_type(text) && typed->user_enter();
}

std::vector<UString> HatchTest::SetNames() const
{
    std::vector<UString> names;
    for (const UICOMP_section* set : Sets().GetSets())
        names.push_back(Sets().GetItemText(set).at(0));
    return names;
}

ANN_HATCH& HatchTest::Finish()
{
    EXPECT_TRUE(user.Okay()) << TakeMessage();
    const std::vector<ANN_HATCH*> hatches = OM::AskObjectsOfPart<ANN_HATCH>(part);
    return *hatches.at(hatches.size() - 1);
}

UString HatchTest::TakeMessage()
{
    const std::vector<UString> messages = TakeMessages();
    return messages.empty() ? "" : messages.back();
}

}
