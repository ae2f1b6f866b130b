/*
 * Implements the base fixture of the dimension tests: it sets up a part with a view and a sheet,
 * and gives short ways to open a dialog, reach its live dimension and read texts. Most helpers go
 * through the dialog that the simulated user has open, so Open comes before them.
 */
#include "tests/dimension/dimension_test.h"

#include "host/dialog/framework.h"
#include "host/dialog/handles.h"
#include "host/dialog/scene_dialog.h"
#include "host/drawing/sheets.h"
#include "host/part/model_update.h"

namespace Quor::Tests {

using Annot::MeasurementDimension;

DimensionTest::DimensionTest()
    : part(Headless::CreatePart("plate")),
      top(Headless::CreateView()),
      sheet(Drawing::AddSheet(part, "A3", PART_millimetres, 297, 420))
{
    // Tests start on the sheet; WorkInModel switches to the model view for those that need it.
    UI_VIEW_change_to_work_view(sheet);
}

void DimensionTest::Open(const std::string& dialog, OM::MethodicObject* edited)
{
    user.Open(("Quor::" + dialog).c_str(), edited);
}

void DimensionTest::WorkInModel() { UI_VIEW_change_to_work_view(top); }

AnnotUI::UICompDimensionGlue& DimensionTest::Dialog() const
{
    return *static_cast<AnnotUI::UICompDimensionGlue*>(user.AskDialog());
}

bool DimensionTest::IsInFocus(const char* path) const
{
    // Compares addresses, so the path must lead to the very control that has the focus.
    return UIFW_ask_uifw()->FindInFocus(&Dialog()) == &user.Control(path);
}

GIT_popup_event_s DimensionTest::OnLine(AnnotUI::UICompStyle::OnScreenControlType type, int side)
{
    auto* hotspot = static_cast<UI::FW::Hotspot*>(Dialog().GetStyle()->GetOnScreenControl(type, side));
    // The menu belongs to an active hotspot, so an inactive one is clicked first. A failed click
    // is reported, but the test goes on.
    EXPECT_TRUE(hotspot->IsHotspotActive() || user.Click(hotspot->AskHandle()));
    return { .handle = hotspot->AskHandle()->ask_id() };
}

MeasurementDimension* DimensionTest::Live() const
{
    return OM::TagToTypedPointer<MeasurementDimension>(Dialog().GetAnnotationObject());
}

// A missing preview gives "none" instead of a crash, so tests can compare for it directly.
std::string DimensionTest::LiveText() const { return Live() ? Live()->GetValueText().utf8_str() : "none"; }

std::string DimensionTest::TextAt(const Math::Point3& cursor)
{
    user.MoveCursor(cursor);
    return LiveText();
}

MeasurementDimension* DimensionTest::Finish(const Math::Point3& point)
{
    // The tag is read before the placement, as afterwards the dialog may have moved on to its next
    // dimension. Cancel closes the dialog without removing what was placed.
    const Tag preview = Dialog().GetAnnotationObject();
    user.Pick(location, { .point = point });
    user.Cancel();
    return OM::TagToTypedPointer<MeasurementDimension>(preview);
}

DimensionTest::Texts DimensionTest::TextsInPart()
{
    Texts texts;
    for (const ANNOT_annotation* annotation : Headless::AskAnnotations())
        if (!annotation->GetTexts().empty())
            texts.push_back(TEXT_join_lines(annotation->GetTexts().at(0)).utf8_str());
    return texts;
}

std::ptrdiff_t DimensionTest::CountJournalled(const std::string& operation)
{
    // Counts over the whole journal, not just since the last dialog was opened.
    return std::ranges::count_if(
        JAM::GetJournal(), [&](const JAM::JournalEntry& entry) { return entry.operation == operation; });
}

}
