/*
 * Gives the hatch tests a part with a sheet, a plate to hatch and the steps of a user in the
 * dialog. The helpers find a new note or hatch as the last one of its kind in the part.
 */
#include "tests/hatch/hatch_test.h"

#include "host/annotation/text/note_builder.h"
#include "host/dialog/component_tree.h"
#include "host/drawing/sheets.h"

namespace Quor::Tests {

HatchTest::HatchTest()
    : part(Headless::CreatePart("plate")), sheet(Drawing::AddSheet(part, "Sheet 1", PART_millimetres, 297, 420))
{}

// Closed outlines repeat their first corner, since n corners give n - 1 lines; fewer than two give
// none.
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

// The pick creates the note, so cancelling merely leaves the dialog.
Tag HatchTest::WriteNote(const Math::Point3& middle)
{
    user.Open("Quor::AnnotUI::UICompDraftingNote");
    user.Enter(noteText, "A");
    user.Pick(location, { .point = middle });
    user.Cancel();
    return OM::AskObjectsOfPart<Annot::BaseNote>(part).back()->GetTag();
}

Outcome HatchTest::Click(double x, double y, Tag view, Error::Place caller)
{
    return user.Pick({ "m_boundary/m_cursorLocation", caller }, { .view = view, .point = { x, y, 0 } });
}

// Needs a selected set, and is asked anew for each pick because the selection moves on.
std::string HatchTest::Curves() const { return AskPlace(*Sets().GetSelectedSet()); }

std::vector<UString> HatchTest::SetNames() const
{
    std::vector<UString> names;
    for (const UICOMP_section* set : Sets().GetSets())
        names.push_back(Sets().GetItemText(set).at(0));
    return names;
}

// Needs at least one hatch in the part. After an edit of an older hatch this still returns the
// newest one, so such tests keep their own reference.
ANN_HATCH& HatchTest::Finish()
{
    user.Okay();
    const std::vector<ANN_HATCH*> hatches = OM::AskObjectsOfPart<ANN_HATCH>(part);
    return *hatches.back();
}

UString HatchTest::TakeMessage()
{
    const std::vector<UString> messages = TakeMessages();
    return messages.empty() ? "" : messages.back();
}

}
