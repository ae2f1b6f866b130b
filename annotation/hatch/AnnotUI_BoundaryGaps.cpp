/*
 * Measures the openings that the loops of a hatch boundary leave, and the gaps beside stray curves
 * that lie in them. For each opening ComputeLoopGaps replaces the curves of the imprint by those
 * they came from, selects the strays around it and has them projected on the view plane for
 * measuring. Results are gathered by AddGapIfNew, which applies the limits and uses m_known to
 * drop repeats. The list is moved out at the end, so one object serves one search.
 */
#include "annotation/hatch/AnnotUI_BoundaryGaps.h"

#include "host/display/device_maps.h"
#include "host/display/temporary_display.h"
#include "host/drawing/sheets.h"
#include "host/part/model_update.h"
#include "host/selection/polygon_selection.h"
#include "host/system/message_boxes.h"
#include "host/system/trace.h"

namespace Quor::AnnotUI {

namespace {

// Deletes the keys only: the values are the curves that were projected, and they must stay.
void DeleteProjections(const std::map<Tag, Tag>& projections)
{
    for (const auto& [projected, curve] : projections)
        UPDATE_delete_objects_immediately({ projected });
}

// Each curve is sorted alone, so that start and end are those of the curve and not of a chain. The
// markers are erased after the message returns.
void ShowDeveloper(Tag view, const std::vector<Tag>& curves, double tolerance)
{
    constexpr int boxType = 2;
    for (const Tag curve : curves)
        for (const SC_loop& alone : SC_sort_wireframes({ curve }, tolerance))
            MarkOpening(view, alone.start, alone.end);
    MT_user_controlled_message("Gap Identification", boxType, "Gap Identification", "Curve between the given points");
    DSS_TEMP_erase_temp_display(NULL_TAG);
}

}

double AskScaleToSheet(Tag view)
{
    return VIEW_is_drafting_member(view)
        ? DWG_ask_part_to_drawing_factor(Drafting::ContextUtils::GetActiveDrawingQuiet())
        : 1;
}

void MarkOpening(Tag view, const Math::Point3& first, const Math::Point3& second)
{
    constexpr int geometryContext = 4, marker = 94;
    DSS_TEMP_display_markers(DSS_VIEW_ask_vseq_of_tag(view), 0, geometryContext, { first, second }, marker);
}

GapSearch::GapSearch(Tag view, const Limits& limits) : m_view(view), m_limits(limits)
{
    constexpr int draftingCurves[] = { 199, 200, 201 };
    // Switches all wires and edges off first, so that of these only the three types below are let
    // through.
    SEL_enable_all_wires_and_edges(&m_curveKinds, false);
    for (const int type : draftingCurves)
        SEL_enable_filter_triples(&m_curveKinds, { { type, RM_any, 0 } }, true);
}

std::vector<GapInfo> GapSearch::ComputeLoopGaps(const HatchImprint& imprint) &&
{
    const bool comparesWithOldAlgorithm = RDEBUG_ask_flag("HATCH_DEBUG_OLD_GAP_ALGO") == 1;
    for (const HatchLoop& loop : imprint.loops)
        for (const GapInfo& opening : Annot::ImprintUtils::IsValidGap(loop, m_limits.lower)) {
            // A copy, because the curves change. SelectCurvesNearGap compares its finds with these
            // two, so they must be the originals by then. A curve that curveMap lacks makes at
            // throw.
            GapInfo gap = opening;
            gap.curve1 = imprint.curveMap.at(opening.curve1);
            gap.curve2 = imprint.curveMap.at(opening.curve2);
            const std::vector<Tag> nearCurves = SelectCurvesNearGap(gap);
            if (comparesWithOldAlgorithm)
                FindGapsOldAlgorithm(opening, nearCurves);
            FindGapsBetweenPointsAndCurves(gap, nearCurves);
        }
    // Leaves m_gaps without its contents, which is why the method can be called on an expiring
    // object only.
    return std::move(m_gaps);
}

// Builds a rectangle along the axes of the view, so both ends are turned into these axes first.
// Ends at (10, 20) and (14, 12) give the corners (10, 12) and (14, 20); with surroundings of 3 the
// rectangle runs from (7, 9) to (17, 23).
std::vector<Tag> GapSearch::SelectCurvesNearGap(const GapInfo& gap) const
{
    Math::Matrix3 axes;
    VIEW_ask_matrix(m_view, axes);
    Math::Point3 low = ToPoint(axes * ToVector(gap.pointA)), high = ToPoint(axes * ToVector(gap.pointB));
    GetLowerLeftAndUpperRightPoints(low, high, true);
    const Math::Vector3 around { m_limits.surroundings, m_limits.surroundings, 0 };
    low = MAP_view_to_vdc(DSS_VIEW_ask_vseq_of_tag(m_view), low - around);
    high = MAP_view_to_vdc(DSS_VIEW_ask_vseq_of_tag(m_view), high + around);

    // The first corner is repeated to close the polygon.
    std::vector<Tag> curves =
        DoPolygonSelection(m_curveKinds, m_view, { low, { high.x, low.y, 0 }, high, { low.x, high.y, 0 }, low });
    // The two curves that bound the opening reach into the rectangle too, but they are no strays.
    std::erase_if(curves, [&](Tag curve) { return curve == gap.curve1 || curve == gap.curve2; });
    return curves;
}

// All or nothing: after a failure the projections made so far are deleted, and the caller has
// nothing to clean up. No curves at all is a success with an empty map.
std::optional<std::map<Tag, Tag>> GapSearch::ProjectCurvesOnViewPlane(const std::vector<Tag>& curves) const
{
    std::map<Tag, Tag> projections;
    for (const Tag curve : curves) {
        const Tag projected = SI::ProjectCurveOnViewPlane(m_view, curve);
        if (!projected) {
            DeleteProjections(projections);
            return std::nullopt;
        }
        projections[projected] = curve;
    }
    return projections;
}

void GapSearch::FindGapsBetweenPointsAndCurves(const GapInfo& gap, const std::vector<Tag>& nearCurves)
{
    const std::optional<std::map<Tag, Tag>> projections = ProjectCurvesOnViewPlane(nearCurves);
    if (!projections)
        return;
    std::vector<Tag> projected;
    for (const auto& projection : *projections)
        projected.push_back(projection.first);
    const std::vector<GapInfo> besideCurves =
        Annot::HatchGapUtils::FindGapsBetweenInputPointsAndCurves(gap.pointA, gap.pointB, m_limits.lower, projected);
    // The temporary curves are no longer needed once the gaps are measured. Below, their tags
    // serve only as keys that lead back to the original curves.
    DeleteProjections(*projections);

    // Nothing lies in the way, so the opening itself is the gap.
    if (besideCurves.empty())
        AddGapIfNew(gap);
    for (GapInfo found : besideCurves) {
        // A side without a curve is bounded by the opening's own curve.
        found.curve1 = found.curve1 ? projections->at(found.curve1) : gap.curve1;
        found.curve2 = found.curve2 ? projections->at(found.curve2) : gap.curve2;
        // A gap beside a stray counts only if it is no larger than the opening. For an opening of
        // 2, a find of 0.8 is kept, while one of 2.5 is replaced by the opening; a second such
        // replacement is dropped as a repeat.
        AddGapIfNew(found.value - Math::roundingError > gap.value ? gap : found);
    }
}

void GapSearch::FindGapsOldAlgorithm(const GapInfo& gap, const std::vector<Tag>& nearCurves)
{
    if (nearCurves.empty())
        return;
    if (RDEBUG_ask_flag("HATCH_DEBUG_GAPS") == 1)
        ShowDeveloper(m_view, nearCurves, m_limits.lower);
    const std::vector<SC_loop> loops = SC_sort_wireframes(nearCurves, m_limits.lower);
    for (const Math::Point3& gapEnd : { gap.pointA, gap.pointB }) {
        GapInfo measured = gap;
        // Starts above any upper limit, so that AddGapIfNew refuses it if no curve end is found.
        // Distances of 5, 3 and 4 leave 3.
        measured.value = HUGE_VAL;
        for (const SC_loop& loop : loops)
            for (const Math::Point3& end : { loop.start, loop.end })
                measured.value = std::min(measured.value, Distance(gapEnd, { end.x, end.y, gap.pointA.z }));
        AddGapIfNew(measured);
    }
}

void GapSearch::AddGapIfNew(const GapInfo& gap)
{
    if (gap.value <= m_limits.lower || gap.value >= m_limits.upper)
        return;
    // The pair is ordered, so that curves 7 and 3 make the same key as 3 and 7. The first entry
    // not below the size less the rounding error is a repeat if it is also within the error above;
    // 0.5 is thus not added again for the same pair.
    const auto [lower, higher] = std::minmax(gap.curve1, gap.curve2);
    const auto alike = m_known.lower_bound({ lower, higher, gap.value - Math::roundingError });
    if (alike != m_known.end() && *alike <= std::tuple(lower, higher, gap.value + Math::roundingError))
        return;
    m_known.emplace(lower, higher, gap.value);
    m_gaps.push_back(gap);
}

}
