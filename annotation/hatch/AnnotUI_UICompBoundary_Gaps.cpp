/*
 * Finds the openings in the boundary around the last click into a region, lists them and marks the
 * selected ones on the screen. Identify Gaps runs a search through ProcessGapsForGivenCurves,
 * whose result is kept in the block's gap data. The list rows and the boxes refer to those gaps by
 * index, so both have to be rebuilt when the gaps change. The search works in view units, while
 * fields, rows and boxes use the sheet's.
 */
#include "annotation/hatch/AnnotUI_UICompBoundary.h"
#include "host/dialog/framework.h"
#include "host/dialog/named_properties.h"
#include "host/display/device_maps.h"
#include "host/drawing/broken_views.h"
#include "host/drawing/sheets.h"
#include "host/part/part_context.h"
#include "host/part/parts.h"
#include "host/system/localisation.h"

namespace Quor::AnnotUI {

using namespace UI::FW;
using namespace Drafting::ContextUtils;

namespace {

// Lengths on a sheet of millimetres or inches.
struct GapSizes {
    // The first three are the lower limit, starting value and upper limit of the Smaller Than
    // field. The last is the distance from a gap to the sides of the zoom window.
    double least, usual, greatest;
    double zoomReach;
};

GapSizes GetGapSizes()
{
    return DWG_ask_units(GetActiveDrawingQuiet()) == PART_inches ? GapSizes { 0.001, 0.01, 0.04, 1 }
                                                                 : GapSizes { 0.0254, 0.25, 1, 5 };
}

// The values stand in one column.
UString DescribeRow(int number, const GapInfo& gap)
{
    // Two spaces are dropped for one more digit, nine, seven, then five, which reckons a digit as
    // wide as two spaces. From gap 1000 on the column would shift.
    const char* format = number < 10 ? nat110(" Gap %d         Value= %f")
        : number < 100               ? nat110(" Gap %d       Value= %f")
                                     : nat110(" Gap %d     Value= %f");
    return UString::format(format, UStringFormatter().Add(number).Add(gap.value));
}

}

void UICompBoundary::ConfigureGaps()
{
    m_gapsGroup->set_title("Gaps");
    m_gapsGroup->set_members({ m_identifyGapText, m_identifyGap, m_gapValue, m_gapsListBox });
    m_gapsGroup->set_group_expanded_state(false);
    m_gapsListBox->set_title("Gap List");

    m_gapValue->set_title("Smaller Than");
    m_gapValue->SetTooltipText("Value used by Identify Gaps to locate gaps in closed boundaries.");
    m_gapValue->set_lower_limit(GetGapSizes().least);
    // Starting value and upper limit are lengths on a sheet, so they are set just when a drawing
    // is active.
    if (GetActiveDrawingQuiet()) {
        m_gapValue->set_upper_limit(GetGapSizes().greatest);
        m_gapValue->set_value(GetGapSizes().usual);
    }

    m_identifyGapText->set_title("Identify Gaps");
    m_identifyGapText->ask_dialog_layout()->set_top_attachment(nullptr);
    m_identifyGap->set_title("Identify Gaps");
    m_identifyGap->set_icon("element_neutral_gap");
    m_identifyGap->SetTooltipText("Identify Gaps");
    SetLogicalProperty(m_identifyGap, "TitleVisibility", false);
    SetLogicalProperty(m_identifyGap, "HQBitmap", true);
    SetStringProperty(m_identifyGap, "BalloonTooltipText",
        "Locates gaps in a potentially closed boundary that are smaller than the specified input.");
    m_identifyGap->ask_dialog_layout()->set_top_attachment(nullptr);
    m_identifyGap->ask_dialog_layout()->set_right_attachment(nullptr);
}

// The gaps are those of the last click: they are offered with the set that it has made, and with the empty one that
// waits for the next click.
void UICompBoundary::ConfigureGapsGroupOnDialog()
{
    const UICOMP_section* selected = m_curveBoundaries->GetSelectedSet();
    m_gapsGroup->set_sensitivity(
        !selected || selected->is_empty() || selected->ask_section_tag() == GetXhGap().section);
    // Before the first click there is no view to search in.
    m_identifyGap->set_sensitivity(GetXhGap().view != NULL_TAG);
    CreateGwifs();
}

void UICompBoundary::PopulateGapListFromGapData()
{
    ProcessGapsForGivenCurves();
    std::vector<UString> rows;
    for (const GapInfo& gap : GetXhGap().gaps)
        rows.push_back(DescribeRow(static_cast<int>(rows.size()) + 1, gap));
    m_gapsListBox->set_items(rows);
    // The first row has to be selected before CreateGwifs runs, because that makes boxes for
    // selected rows.
    m_gapsListBox->select(0);
    CreateGwifs();
    if (rows.empty())
        UIFW_ask_uifw()->message(UString::format(
            nat110("There are no gaps smaller than %f."), UStringFormatter().Add(m_gapValue->ask_value())));
}

// Looks for gaps wider than the tolerance in force and smaller than the value entered. With a
// scale to the sheet of 2, an entry of 0.5 becomes an upper limit of 0.25 in the view, and a gap
// found there as 0.1 is stored as 0.2. Both end points are mapped as well, so later code must not
// convert them again.
void UICompBoundary::ProcessGapsForGivenCurves()
{
    DSS_TEMP_erase_temp_display(NULL_TAG);
    const Tag view = GetXhGap().view;
    const double toSheet = AskScaleToSheet(view);
    const GapSearch::Limits limits { .lower = m_curveBoundaries->HasDefinedSets() ? GetBoundaryBuilder()->GetTolerance()
                                                                                  : AskTolerance(view),
        .upper = m_gapValue->ask_value() / toSheet,
        .surroundings = AskTolerance(view) };
    std::vector<GapInfo> gaps = GapSearch(view, limits).ComputeLoopGaps(ReImprintForGapDetection(view, limits.upper));
    for (GapInfo& gap : gaps) {
        gap.pointA = AskMappedPoints(gap.pointA);
        gap.pointB = AskMappedPoints(gap.pointB);
        gap.value *= toSheet;
    }
    EditXhGap().gaps = std::move(gaps);
}

// The distance tolerance, in the units of a view.
double UICompBoundary::AskTolerance(Tag view) const { return m_distanceTolerance->ask_value() / AskScaleToSheet(view); }

// Clears boxes, rows and gaps together, as an index left in one of them would point at nothing.
// The view stays, so Identify Gaps can still be used.
void UICompBoundary::ForgetGaps()
{
    DeleteAllExistingTerminatorGwifs();
    m_gapsListBox->clear();
    EditXhGap().gaps.clear();
}

// In an expanded view the screen shows the view's own coordinates and the point is kept; otherwise
// it is mapped to the sheet.
Math::Point3 UICompBoundary::AskMappedPoints(const Math::Point3& point) const
{
    return IsInViewExpandState(Part::Context::GetCoreRootPartTag())
        ? point
        : Drawing::BrokenView::MapToSheet(GetXhGap().view, point);
}

// Boxes

void UICompBoundary::CreateGwifs()
{
    // Old boxes go first, even if no new ones follow, so a group that takes no input shows none.
    DeleteAllExistingTerminatorGwifs();
    if (!m_gapsGroup->CanTakeInput() || GetXhGap().gaps.empty())
        return;
    DSS_TEMP_erase_temp_display(NULL_TAG);
    // The current count serves as the slot, which appends the boxes one after another whatever
    // rows are selected.
    for (const int row : m_gapsListBox->ask_selected_indices())
        CreateDynamicGwif(m_terminatorGwif.GetCount(), row, true);
}

UIFW_gwif_dialog* UICompBoundary::CreateDynamicGwif(int slot, int gapIndex, bool show)
{
    // The index comes from a list row and may not match a gap.
    if (gapIndex < 0 || gapIndex >= std::ssize(GetXhGap().gaps))
        return nullptr;
    const GapInfo& gap = GetXhGap().gaps[gapIndex];
    const UString text =
        UString::format(nat110("Gap %d  Value= %f"), UStringFormatter().Add(gapIndex + 1).Add(gap.value));
    // The action copies the index, not the gap, and looks the gap up when the button is pressed.
    UIFW_gwif_dialog* box = UIFW_gwif_dialogFactory::Create({
        { .type = MT_item_s::label, .text = text.utf8_str() },
        { .type = MT_item_s::button,
            .text = nat110("Zoom"),
            .bitmap = "view_zoom_sc",
            .action = [=, this](double&) { ZoomToGapCb(gapIndex); } },
    });
    m_terminatorGwif.SetNth(slot, box);
    box->set_location(gap.pointA);
    box->set_visibility(show);
    MarkOpening(DSS_VIEW_ask_work_view(), gap.pointA, gap.pointB);
    return box;
}

// Centres the window on the first end of the gap. On an inch sheet a gap at (10, 5) gives the
// window from (9, 4) to (11, 6), on a millimetre sheet from (5, 0) to (15, 10).
void UICompBoundary::ZoomToGapCb(int gapIndex) const
{
    const Math::Point3& gap = GetXhGap().gaps.at(gapIndex).pointA;
    const double reach = GetGapSizes().zoomReach;
    const int screen = DSS_VIEW_ask_vseq_of_tag(DSS_VIEW_ask_work_view());
    DSS_zoom_view(screen, MAP_abs_to_vdc(screen, { gap.x - reach, gap.y - reach, 0 }),
        MAP_abs_to_vdc(screen, { gap.x + reach, gap.y + reach, 0 }));
}

}
