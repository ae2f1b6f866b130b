/*
 * Finds the closed region around a picked place in a view and leaves its outline in the work part
 * as imprint curves. A pick is stored as a place on the sheet with its optional region, then
 * strokes are gathered around it in growing windows, joined into loops and turned into curves.
 * Because the place stays in the session state, ReImprintForGapDetection can run the same search
 * again with another tolerance. The remaining functions take finished curves: they measure gaps,
 * find texts inside, hand curves to sections and trace them back to the model. Imprint curves that
 * no section has taken are deleted by ann_drf_XhatchDeleteImprintCurves, so tags kept from an
 * earlier search may be gone after it.
 */
#include "host/annotation/hatch/boundary_search.h"

#include "host/display/views.h"
#include "host/drawing/broken_views.h"
#include "host/drawing/shown_curves.h"
#include "host/geometry/curve_evaluation.h"
#include "host/geometry/curve_loops.h"
#include "host/geometry/planar_regions.h"
#include "host/part/occurrences.h"
#include "host/part/part_context.h"
#include "host/part/parts.h"
#include "host/system/reset.h"

namespace Quor {

using namespace Planar;
using Drawing::BrokenView::MapFromSheet;
using Drawing::BrokenView::MapToSheet;

namespace {

// Until the first pick, last is empty, and a repeated search then gives an empty imprint.
struct Searches {
    std::optional<HatchImprintData> last;
    CurveDirectionMap directions;
    bool isAutoBoundaryOn = true;
};
System::SessionState<Searches> s_searches;

// The breaks of the view have to be undone before flattening, because strokes and loops are
// compared in the view's own unbroken coordinates.
Point InView(Tag view, const Math::Point3& placeOnSheet)
{
    return Frame::OfView(view).Flatten(MapFromSheet(view, placeOnSheet));
}

Box BoxAround(const std::vector<Stroke>& strokes)
{
    Box box;
    for (const Stroke& stroke : strokes)
        box = box.With(stroke.GetBox());
    return box;
}

// In ever larger windows around the point, until one holds its whole region: what lies further out costs nothing.
std::vector<Loop> SearchOutwards(Tag view, Point point, double tolerance, const Box& limit)
{
    // The reach doubles, so ten rounds take it from 1/64 to 16. Each window is cut to everything,
    // which ends the loop at the latest when the two are equal.
    constexpr double firstReach = 1.0 / 64;
    const double margin = 2 * tolerance + resolution;
    // With a tolerance of 0.01 the margin is a little over 0.02 and the bounds grow by a little
    // over 0.04 on each side. The outermost curves thus keep clear of the window's edge, unless
    // the limit cuts them off.
    const Box everything = FindShownBounds(view).Widened(2 * margin).Within(limit);
    if (!everything.Holds(point))
        return {};
    for (double reach = firstReach;; reach *= 2) {
        const Box window = Box { point, point }.Widened(reach).Within(everything);
        std::vector<Stroke> strokes;
        AddShownStrokes(view, window, strokes);
        // Strokes are cut in place, and those for which nothing remains in the window are dropped
        // before the loops are built.
        std::erase_if(strokes, [&](Stroke& stroke) { return !Clip(stroke, window); });
        std::vector<Loop> loops = FindRegion(std::move(strokes), point, tolerance);

        // Testing the outer loop is enough, since the islands lie inside it. Without loops the
        // answer is false, so the search goes on.
        const auto liesWithin = [&](const Box& box) {
            return !loops.empty() && std::ranges::all_of(loops.front(), [&](const Step& step) {
                return box.Holds(step.stroke.GetBox());
            });
        };
        // No wider window can follow, so the loop needs no margin here; one that doesn't fit
        // counts as no region.
        if (window.Holds(everything))
            return liesWithin(window) ? loops : std::vector<Loop>();
        // A loop nearer to the edge than the margin may rest on ends that exist only because
        // strokes were cut there, or may miss a neighbour just outside. A wider window has to
        // confirm it.
        if (liesWithin(window.Widened(-margin)))
            return loops;
    }
}

// One imprint curve for each stretch in which the loop stays on a curve.
HatchLoop Imprint(Loop& loop, const Frame& frame, double tolerance, std::map<Tag, Tag>& curveMap)
{
    const auto changesCurve = [](const Step& step, const Step& next) { return step.stroke.curve != next.stroke.curve; };
    // A loop may begin in the middle of a curve, which would then get two imprints. Steps on
    // curves A A B B A are turned to B B A A A and give two stretches instead of three. A loop on
    // a single curve has no change and stays as it is. Afterwards the last step is no bridge if
    // the first is one, so the lookup of the curve before it works there too.
    if (const auto change = std::ranges::adjacent_find(loop, changesCurve);
        change != loop.end() && !changesCurve(loop.back(), loop.front()))
        std::ranges::rotate(loop, change + 1);

    HatchLoop imprinted;
    const Tag part = CONTEXT_ask_work_part();
    for (const Step *first = loop.data(), *end = first + loop.size(), *last; first != end; first = last + 1) {
        // The search stops at the last step before a change, or at the end if there is none, hence
        // the minimum. For B B A A A it gives step 1, then the end, 5, which becomes 4.
        last = std::min(std::adjacent_find(first, end, changesCurve), end - 1);
        Tag curve = first->stroke.curve;
        // Steps without a curve are bridges over openings. A stretch of them no longer than the
        // tolerance is left out, as the ends beside it count as joined. Three bridges of 0.008 in
        // a straight row span 0.024, so at a tolerance of 0.01 they get an imprint.
        if (!curve && Distance(first->GetStart(), last->GetEnd()) <= tolerance)
            continue;
        // Bridges in a row would leave the loop open, so they go on from the curve before them.
        if (!curve)
            curve = (first == loop.data() ? loop.back() : first[-1]).stroke.curve;
        imprinted.push_back(SC_curve::Create(frame.Lift(first, last), curve, part)->GetTag());
        // The hint only saves time when tags grow; the map is right for tags in a different order
        // as well.
        curveMap.emplace_hint(curveMap.end(), imprinted.back(), curve);
    }
    return imprinted;
}

std::vector<Loop> Search(Tag view, const HatchImprintData& asked, double tolerance)
{
    // The corners are given on the sheet, so they take the same way into the view as the place.
    // Without a region the box is infinite and cuts nothing off.
    const Box limit = asked.region
        ? Box::Around(InView(view, asked.region->corner1), InView(view, asked.region->corner2))
        : Box { { -HUGE_VAL, -HUGE_VAL }, { HUGE_VAL, HUGE_VAL } };
    return SearchOutwards(view, InView(view, asked.placeOnSheet), tolerance, limit);
}

HatchImprint Imprint(std::vector<Loop>& loops, Tag view, double tolerance)
{
    // One frame and one curve map serve all the loops. Their order is kept, because
    // GetIslandCurves takes everything after the first loop as islands.
    const Frame frame = Frame::OfView(view);
    HatchImprint imprint;
    for (Loop& loop : loops)
        imprint.loops.push_back(Imprint(loop, frame, tolerance, imprint.curveMap));
    return imprint;
}

CurveDirectionMap CollectDirections(const std::vector<Loop>& loops)
{
    CurveDirectionMap directions;
    for (const Loop& loop : loops)
        for (const Step& step : loop)
            if (step.stroke.curve)
                directions.push_back(
                    { step.stroke.curve, step.isReversed ? CurveDirection::against : CurveDirection::along });
    // Equal entries must be neighbours for the removal below, and later binary searches need the
    // order. A curve passed twice along and once against ends up with two entries; bridges have
    // none.
    std::ranges::stable_sort(directions);
    directions.erase(std::unique(directions.begin(), directions.end()), directions.end());
    return directions;
}

Math::Point3 MiddleOf(const ANNOT_annotation& annotation)
{
    // The height is taken negative, since the middle lies below the corner from which the box is
    // measured. A box 40 wide and 10 high gives the offset 20, -5, to which orientation and scale
    // apply.
    Math::Point3 middle = annotation.GetBoxCorner();
    ANNOT_translate_point(middle, annotation.GetBoxWidth() / 2, -annotation.GetBoxHeight() / 2, 0,
        annotation.GetOrientation(), annotation.GetScale());
    return middle;
}

// Those of the view, of its sheet and of the whole part whose middle lies in a box of the view, with that place.
std::map<Tag, Point> FindTextsIn(Tag view, const Box& box)
{
    static const SEL_filter_s islandKinds = [] {
        SEL_filter_s filter;
        SEL_enable_filter_triples(&filter, Annot::HatchUtils::GetIslandKinds(), true);
        return filter;
    }();
    const Frame frame = Frame::OfView(view);
    // Keyed by entity, so an annotation met in more than one of the searches below counts once.
    std::map<Tag, Point> texts;
    // For the sheet, the box goes through the view's breaks onto the sheet and each middle comes
    // back the same way. The places found are therefore comparable, whichever space they come
    // from.
    const auto search = [&](Tag partOrView, Tag space) {
        const Frame own = Frame::OfView(space);
        const bool isSheet = space != view;
        const auto onSheet = [&](Point corner) { return own.Flatten(MapToSheet(view, frame.Lift(corner))); };
        const Box window = isSheet ? Box::Around(onSheet(box.low), onSheet(box.high)) : box;
        Headless::VisitAllEntities(partOrView,
            { own.axes, { window.low.x, window.low.y }, { window.high.x, window.high.y } }, [&](Tag entity) {
                const auto* text = OM::TagToTypedPointer<ANNOT_annotation>(entity);
                if (text && !text->hidden && Headless::Accepts(&islandKinds, entity))
                    texts[entity] = frame.Flatten(isSheet ? MapFromSheet(view, MiddleOf(*text)) : MiddleOf(*text));
            });
    };
    search(view, view);
    search(PART_ask_part_of_object(view), view);
    // A view that is on no sheet has only the first two searches.
    if (const auto* member = OM::TagToTypedPointer<VIEW_base>(view); member && member->sheet)
        search(member->sheet, member->sheet);
    return texts;
}

}

std::vector<Tag> HatchImprint::GetCurvesFrom(std::size_t firstLoop) const
{
    // A start behind the last loop gives an empty list, so an imprint without islands needs no
    // special case.
    std::vector<Tag> curves;
    for (std::size_t loop = firstLoop; loop < loops.size(); loop++)
        curves.insert(curves.end(), loops[loop].begin(), loops[loop].end());
    return curves;
}

HatchImprint dui_Crosshatch_DetermineAutoBoundary(
    const Math::Point3& pick, Tag view, double tolerance, const std::optional<HatchSearchRegion>& region)
{
    // Stored before the search, so that a pick without a closed boundary can be repeated with a
    // wider tolerance. Such a pick also leaves the directions empty.
    s_searches->last = { MapToSheet(view, pick), region };
    std::vector<Loop> loops = Search(view, *s_searches->last, tolerance);
    s_searches->directions = CollectDirections(loops);
    return Imprint(loops, view, tolerance);
}

HatchImprint ReImprintForGapDetection(Tag view, double gapTolerance)
{
    // Clears the earlier imprints first, or the new ones would lie on top of them. This happens
    // even when there is nothing to repeat.
    ann_drf_XhatchDeleteImprintCurves();
    if (!s_searches->last || !view)
        return {};
    std::vector<Loop> loops = Search(view, *s_searches->last, gapTolerance);
    return Imprint(loops, view, gapTolerance);
}

std::optional<HatchImprintData> dui_Crosshatch_AskCurrentImprintData() { return s_searches->last; }

// Refers to the session's own map, which the next pick replaces; callers that need it longer have
// to copy it.
const CurveDirectionMap& dui_Crosshatch_AskCurveDirectionMap() { return s_searches->directions; }

std::vector<Tag> dui_Crosshatch_FindTextInsideRectangle(Tag view, double tolerance, const std::vector<Tag>& curves)
{
    const Frame frame = Frame::OfView(view);
    // The box of the curves gives a cheap first choice. The curves are sorted and classified only
    // if it leaves candidates, which are then tested against the real outlines.
    const std::map<Tag, Point> candidates =
        curves.empty() ? std::map<Tag, Point>() : FindTextsIn(view, BoxAround(frame.Flatten(curves)));
    if (candidates.empty())
        return {};
    std::vector<Outline> outlines;
    for (const SC_region& region : SC_sort__classify_loops(SC_sort_wireframes(curves, tolerance)))
        outlines.emplace_back(FlattenLoop(region.outer, frame));
    std::vector<Tag> texts;
    for (const auto& candidate : candidates)
        if (std::ranges::any_of(outlines, [&](const Outline& outline) { return outline.Encloses(candidate.second); }))
            texts.push_back(candidate.first);
    return texts;
}

void ann_drf_XhatchSetAutoBoundary(bool on) { s_searches->isAutoBoundaryOn = on; }

bool ann_drf_XhatchAskAutoBoundary() { return s_searches->isAutoBoundaryOn; }

// Takes every unused curve of the work part, from whichever search. Curves that are still needed
// must be in a section before this is called.
void ann_drf_XhatchDeleteImprintCurves()
{
    for (SC_curve* curve : OM::AskObjectsOfPart<SC_curve>(CONTEXT_ask_work_part()))
        if (!curve->section)
            OM_delete_object(curve);
}

std::vector<GapInfo> Annot::ImprintUtils::IsValidGap(const HatchLoop& loop, double tolerance)
{
    std::vector<GapInfo> gaps;
    for (std::size_t i = 0; i < loop.size(); i++) {
        // The index wraps, so the last of three curves is compared with the first. A single open
        // arc is compared with itself and is reported with the same curve on both sides.
        const Tag curve = loop[i], next = loop[(i + 1) % loop.size()];
        const Math::Point3 end = EndsOf(Headless::ShapeOf(curve)).second, start = EndsOf(Headless::ShapeOf(next)).first;
        if (Distance(end, start) > tolerance)
            gaps.push_back({ end, start, curve, next, Distance(end, start) });
    }
    return gaps;
}

std::vector<GapInfo> Annot::HatchGapUtils::FindGapsBetweenInputPointsAndCurves(
    const Math::Point3& first, const Math::Point3& second, double tolerance, const std::vector<Tag>& curves)
{
    std::vector<GapInfo> gaps;
    for (const Tag curve : curves) {
        const Geometry::CurveWrapper shape(Headless::ShapeOf(curve));
        const Math::Point3 nearFirst = shape.GetPoint(shape.FindClosest(first));
        const Math::Point3 nearSecond = shape.GetPoint(shape.FindClosest(second));
        const GapInfo before { first, nearFirst, NULL_TAG, curve, Distance(first, nearFirst) };
        const GapInfo after { nearSecond, second, curve, NULL_TAG, Distance(nearSecond, second) };
        if (std::min(before.value, after.value) <= tolerance)
            continue;
        // Afterwards the list holds two entries or none: the narrowest gap at the first end, then
        // the one at the second.
        if (gaps.empty())
            gaps = { before, after };
        // The ends are treated separately, so the two gaps may lead to different curves. If one
        // curve is 1 and 9 away from the ends and another 6 and 2, the result is 1 to the former
        // and 2 to the latter. On a tie the earlier curve stays.
        gaps = { std::ranges::min(gaps.front(), before, {}, &GapInfo::value),
            std::ranges::min(gaps.back(), after, {}, &GapInfo::value) };
    }
    return gaps;
}

std::vector<Tag> Annot::HatchUtils::CreateSectionFromCurves(
    SC_section& section, const std::vector<Tag>& curves, double tolerance)
{
    section.tolerance = tolerance;
    section.AdoptCurves(curves);
    // A parent that stands behind several curves is listed once for each of them.
    std::vector<Tag> interPart;
    for (const Tag curve : curves)
        if (const Tag parent = AskRealParentOfOutputCurve(curve); OCC_is_occurrence(parent))
            interPart.push_back(parent);
    return interPart;
}

void Annot::HatchUtils::RemoveInterPartCurvesFromDirnMap(const std::vector<Tag>& curves, CurveDirectionMap& directions)
{
    // Erasing keeps the order of the remaining entries, so the map stays sorted.
    const std::unordered_set<Tag> removed(curves.begin(), curves.end());
    std::erase_if(directions, [&](const CurveDirection& direction) { return removed.contains(direction.curve); });
}

Tag Annot::HatchUtils::AskRealParentOfOutputCurve(Tag curve)
{
    // Follows the inputs until a curve has none; a curve without input is its own answer.
    while (const Tag input = SC_section::AskInputCurve(curve))
        curve = input;
    return curve;
}

bool Annot::HatchRetain::IsRuleFaceEdges(const SC_section& section)
{
    // Looks one input back, not through the whole chain, and a single curve that comes from a face
    // is enough.
    return std::ranges::any_of(section.AskOutputCurves(), [](Tag curve) {
        const auto* input = OM::TagToTypedPointer<OM::TaggedObject>(SC_section::AskInputCurve(curve));
        return input && input->GetEntityType() == RM_solid && input->GetEntitySubtype() == RM_face;
    });
}

Tag SI::ProjectCurveOnViewPlane(Tag view, Tag curve)
{
    // The copy is made like an imprint curve, so ann_drf_XhatchDeleteImprintCurves removes it too
    // as long as no section holds it.
    std::optional<Headless::Shape> flat = Frame::OfView(view).Project(Headless::ShownShapeOf(curve));
    return flat ? SC_curve::Create(std::move(*flat), curve, CONTEXT_ask_work_part())->GetTag() : NULL_TAG;
}

}
