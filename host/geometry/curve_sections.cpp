#include "host/geometry/curve_sections.h"

#include <algorithm>
#include <unordered_set>

#include "host/display/view_dependency.h"
#include "host/geometry/curve_evaluation.h"
#include "host/geometry/face_areas.h"
#include "host/geometry/planar_curves.h"
#include "host/math/displacement.h"
#include "host/object_model/schema.h"
#include "host/part/occurrences.h"
#include "host/part/parts.h"

namespace Quor {

using namespace Math;
using Headless::Shape;
using Headless::ShapeKind;

OM_SCHEMA(SC_curve, OM::ModelClass);
OM_SCHEMA(SC_section, OM::ModelClass);

SC_curve* SC_curve::Create(Shape shape, Tag input, Tag part)
{
    auto* curve = OM::NewObject<SC_curve>();
    curve->SetEntityType(EntityTypeOf(shape), 0);
    curve->SetOwningPart(part);
    curve->SetNoJournal();
    curve->hidden = true;
    curve->input = input;
    curve->SetUnseenShape(std::move(shape));
    return curve;
}

bool SC_section::IsInterPart() const
{
    return std::ranges::any_of(m_curves.Get(), [](Tag curve) { return OCC_is_occurrence(AskInputCurve(curve)); });
}

namespace {

double (*s_askSheetScale)(Tag sheet) = nullptr;

// A curve as a view shows it in its plane.
std::optional<Shape> Flatten(const Shape& curve, Tag input, Tag view)
{
    std::optional<Shape> flat = Planar::Frame::OfView(view).Project(curve);
    const double scale = s_askSheetScale && !ES_VDG_ask_first_view(input) ? s_askSheetScale(view) : 1;
    if (flat && scale != 1)
        flat = Moved(*flat, Displacement(Matrix4 { { scale, 0, 0, 0, 0, scale, 0, 0, 0, 0, scale, 0, 0, 0, 0, 1 } }));
    return flat;
}

bool IsLost(Tag copy) { return !TAG_ask_pointer_of_tag(SC_section::AskInputCurve(copy)); }

bool IsWhollyLost(const SC_loop& loop) { return std::ranges::all_of(loop.curves, IsLost); }

// Lost curves, alone or in a row, that go from one place where a third curve has come to another.
std::vector<Tag> FindBypassed(const std::vector<Tag>& curves, double tolerance)
{
    std::vector<Tag> lost;
    std::ranges::copy_if(curves, std::back_inserter(lost), IsLost);
    std::vector<Point3> ends;
    for (const Tag curve : curves) {
        const auto [start, end] = Headless::EndsOf(Headless::ShapeOf(curve));
        ends.insert(ends.end(), { start, end });
    }
    const auto hasThird = [&](const Point3& place) {
        return std::ranges::count_if(ends, [&](const Point3& end) { return Distance(place, end) <= tolerance; }) > 2;
    };

    std::vector<Tag> bypassed;
    for (const SC_loop& row : SC_sort_wireframes(lost, tolerance)) {
        if (!row.closed && hasThird(row.start) && hasThird(row.end)) {
            bypassed.insert(bypassed.end(), row.curves.begin(), row.curves.end());
            continue;
        }
        std::ranges::copy_if(row.curves, std::back_inserter(bypassed), [&](Tag curve) {
            const auto [start, end] = Headless::EndsOf(Headless::ShapeOf(curve));
            return hasThird(start) && hasThird(end);
        });
    }
    return bypassed;
}

bool IsIsland(const SC_loop& loop, const std::vector<SC_region>& regions)
{
    return std::ranges::any_of(regions, [&](const SC_region& region) {
        return std::ranges::count(region.enclosed, loop.curves, &SC_loop::curves) > 0;
    });
}

// Also while the row isn't closed yet.
bool LiesIn(SC_loop row, const SC_loop& outline)
{
    row.closed = true;
    const std::vector<SC_region> regions = SC_sort__classify_loops({ outline, std::move(row) });
    return regions.size() == 1 && regions.front().outer.curves == outline.curves;
}

// A loop around a lost one, or across it, has been drawn in its place. One inside of it is an island, unless the lost
// one was that already.
bool Replaces(const SC_loop& loop, const SC_loop& lost, bool isIslandLost, double tolerance)
{
    if (!lost.closed)
        return true;
    std::vector<Tag> curves = loop.curves;
    curves.insert(curves.end(), lost.curves.begin(), lost.curves.end());
    return SC_do_curves_cross(curves, tolerance) || LiesIn(lost, loop) || (isIslandLost && LiesIn(loop, lost));
}

}

void SC_section::AddCurves(const std::vector<Tag>& inputs, Tag flatInView)
{
    std::vector<Tag> copies;
    for (const Tag input : inputs)
        for (const Shape& curve : Headless::OutlineOf(input))
            if (std::optional<Shape> shape = flatInView ? Flatten(curve, input, flatInView) : curve)
                copies.push_back(SC_curve::Create(std::move(*shape), input, GetOwningPart())->GetTag());
    AdoptCurves(copies);
    if (std::ranges::any_of(m_curves.Get(), IsLost))
        DropReplacedCurves(copies);
}

void SC_section::DropReplacedCurves(const std::vector<Tag>& added)
{
    const auto isNew = [&](const SC_loop& loop) {
        return loop.closed
            && std::ranges::any_of(loop.curves, [&](Tag curve) { return std::ranges::count(added, curve) > 0; });
    };
    RemoveCurves(FindBypassed(m_curves, tolerance));
    const std::vector<SC_loop> loops = AskLoops();
    const std::vector<SC_region> regions = SC_sort__classify_loops(loops);
    for (const SC_loop& lost : loops)
        if (IsWhollyLost(lost) && std::ranges::any_of(loops, [&](const SC_loop& loop) {
                return isNew(loop) && Replaces(loop, lost, IsIsland(lost, regions), tolerance);
            }))
            RemoveCurves(lost.curves);
    DropLostIslands();
    if (std::ranges::any_of(ClassifyLoops(), [&](const SC_region& region) { return isNew(region.outer); }))
        DropLostRegions();
}

// An island can be drawn anew anywhere in its region. Without it, what lay inside of it is an island, too.
void SC_section::DropLostIslands()
{
    const std::size_t count = m_curves->size();
    for (const SC_region& region : ClassifyLoops())
        if (!IsWhollyLost(region.outer))
            for (const SC_loop& island : region.enclosed)
                if (IsWhollyLost(island))
                    RemoveCurves(island.curves);
    if (m_curves->size() < count)
        DropLostIslands();
}

void SC_section::DropLostRegions()
{
    std::vector<SC_loop> present = AskLoops();
    std::erase_if(present, IsWhollyLost);
    for (const SC_region& region : ClassifyLoops()) {
        const auto liesInIt = [&](const SC_loop& row) { return LiesIn(row, region.outer); };
        if (!IsWhollyLost(region.outer) || std::ranges::any_of(present, liesInIt))
            continue;
        RemoveCurves(region.outer.curves);
        for (const SC_loop& island : region.enclosed)
            RemoveCurves(island.curves);
    }
}

void SC_section::AdoptCurves(const std::vector<Tag>& pieces)
{
    for (const Tag piece : pieces)
        if (auto* curve = OM::TagToTypedPointer<SC_curve>(piece); curve && !curve->section) {
            curve->section = GetTag();
            m_curves.Edit().push_back(piece);
        }
}

void SC_section::RemoveCurves(const std::vector<Tag>& curves)
{
    const std::unordered_set<Tag> removed(curves.begin(), curves.end());
    std::vector<Tag> kept;
    for (const Tag curve : m_curves.Get()) {
        if (removed.contains(curve) || removed.contains(AskInputCurve(curve)))
            OM_delete_object(TAG_ask_pointer_of_tag(curve));
        else
            kept.push_back(curve);
    }
    m_curves = std::move(kept);
}

Tag SC_section::AskInputCurve(Tag outputCurve)
{
    const auto* curve = OM::TagToTypedPointer<SC_curve>(outputCurve);
    return curve ? curve->input.Get() : NULL_TAG;
}

std::vector<Tag> SC_section::AskInputCurves() const
{
    std::vector<Tag> inputs;
    std::unordered_set<Tag> known;
    for (const Tag curve : m_curves.Get())
        if (const Tag input = AskInputCurve(curve); known.insert(input).second)
            inputs.push_back(input);
    return inputs;
}

void SC_section::MakeAllOutputCurvesViewDependent(Tag view)
{
    for (const Tag curve : m_curves.Get())
        ES_VDG_make_dependent_in_view(curve, view);
}

void SC_section::cascade_destroy()
{
    for (const Tag curve : m_curves.Get())
        OM_delete_object(TAG_ask_pointer_of_tag(curve));
    Base::cascade_destroy();
}

void SC_set_sheet_scale(double (*askScale)(Tag sheet)) { s_askSheetScale = askScale; }

SC_section* SC_sectionFactory::object(Tag part, double tolerance)
{
    auto* section = OM::NewObject<SC_section>();
    section->SetOwningPart(part);
    section->tolerance = tolerance;
    return section;
}

void UI_SC_section_hide(Tag section)
{
    if (auto* shown = OM::TagToTypedPointer<SC_section>(section))
        shown->hidden = true;
}

void UI_SC_section_show(Tag section)
{
    if (auto* shown = OM::TagToTypedPointer<SC_section>(section))
        shown->hidden = false;
}

std::pair<Point3, Point3> Headless::EndsOf(const Shape& curve)
{
    if (curve.kind == ShapeKind::Ellipse) {
        const Geometry::CurveWrapper arc(curve);
        return { arc.GetPoint(curve.startAngle), arc.GetPoint(curve.endAngle) };
    }
    return curve.points.empty() ? std::pair(curve.start, curve.end)
                                : std::pair(curve.points.front(), curve.points.back());
}

std::vector<Shape> Headless::OutlineOf(Tag object)
{
    const Shape shape = ShownShapeOf(object);
    switch (shape.kind) {
    case ShapeKind::Line:
    case ShapeKind::Ellipse:
    case ShapeKind::Polyline: return { shape };
    default: return FindBorder(shape);
    }
}

}
