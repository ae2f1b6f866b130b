#include "host/annotation/leader/foreshortening_symbols.h"

#include <algorithm>
#include <span>

#include "host/annotation/core/annotation_object.h"
#include "host/annotation/core/glue_builder.h"
#include "host/annotation/leader/leader_geometry.h"
#include "host/display/view_dependency.h"
#include "host/geometry/curve_evaluation.h"
#include "host/object_model/schema.h"

namespace Quor::Annot {

OM_SCHEMA(ForeshorteningSymbol, OM::ModelClass);
OM_SCHEMA(ForeshorteningSymbolBuilder, OM::ModelClass);

namespace {

using Geometry::CurveWrapper;

// Bends that fall together count once.
Headless::Shape CourseOf(const Leader::Route& route)
{
    Headless::Shape course { .kind = Headless::ShapeKind::Polyline };
    for (const Leader::Segment& segment : route.segments) {
        if (course.points.empty())
            course.points.push_back(segment.start);
        constexpr double noLength = 1e-10;
        if (Math::Distance(segment.start, segment.end) > noLength)
            course.points.push_back(segment.end);
    }
    return course;
}

// The ends and bends of a line with the symbols between them, in their order.
std::vector<Math::Point3> FindStops(const Headless::Shape& course, const std::vector<PlacedSymbol>& symbols)
{
    std::vector<Math::Point3> stops = course.points;
    for (const PlacedSymbol& symbol : symbols)
        stops.push_back(symbol.location);
    const CurveWrapper curve(course);
    std::ranges::stable_sort(stops, {}, [&](const Math::Point3& stop) { return curve.FindClosest(stop); });
    return stops;
}

// Between at least two points.
Math::Point3 FindMiddleOfLongestSegment(std::span<const Math::Point3> points)
{
    std::size_t longest = 1;
    for (std::size_t i = 2; i < points.size(); i++)
        if (Distance(points[i - 1], points[i]) > Distance(points[longest - 1], points[longest]))
            longest = i;
    return points[longest - 1] + (points[longest] - points[longest - 1]) * 0.5;
}

bool IsOn(const ForeshorteningSymbol& symbol, const SymbolLine& line)
{
    return symbol.GetLineKind() == line.kind && symbol.GetLineNumber() == line.number;
}

void PutOn(ForeshorteningSymbol& symbol, const SymbolLine& line, const Math::Point3& point)
{
    const CurveWrapper course(line.course);
    if (IsOn(symbol, line) && course.GetPoint(course.ToParameter(symbol.GetFraction())) == point)
        return;
    symbol.SetLineKind(line.kind);
    symbol.SetLineNumber(line.number);
    symbol.SetFraction(course.ToFraction(course.FindClosest(point)));
}

}

Math::Point3 SymbolLine::FindClosest(const Math::Point3& point) const
{
    const CurveWrapper curve(course);
    return curve.GetPoint(curve.FindClosest(point));
}

Math::Point3 SymbolLine::FindDefaultPlace(const std::vector<PlacedSymbol>& present) const
{
    if (course.points.size() > 1)
        return FindMiddleOfLongestSegment(FindStops(course, present));
    const CurveWrapper curve(course);
    return curve.GetPoint(curve.ToParameter(0.5));
}

Math::Point3 SymbolLine::FindDefaultPlace(const Math::Point3& clicked, const std::vector<PlacedSymbol>& present) const
{
    const std::vector<Math::Point3>& points = course.points;
    if (kind != Leader || points.size() < 3)
        return FindClosest(clicked);
    const auto bend = std::ranges::min_element(
        points.begin() + 1, points.end() - 1, {}, [&](const Math::Point3& point) { return Distance(point, clicked); });
    const std::vector<Math::Point3> stops = FindStops(course, present);
    const auto stop = std::ranges::find(stops, *bend);
    return FindMiddleOfLongestSegment({ stop - 1, stop + 2 });
}

std::vector<SymbolLine> GetLeaderLines(const ANNOT_annotation& annotation)
{
    std::vector<SymbolLine> lines;
    for (int i = 0; i < annotation.GetNumLeaders(); i++)
        lines.push_back(
            { SymbolLine::Leader, annotation.GetLeaderDefinition(i).id, CourseOf(annotation.GetLeaderRoute(i)) });
    return lines;
}

Tag CreatePath(const ANNOT_annotation& annotation, const SymbolLine& line)
{
    const Tag curve = Headless::CreateTemporaryCurve(line.course, annotation.GetOwningPart());
    ES_VDG_make_dependent_in_view(curve, ES_VDG_ask_first_view(annotation.GetTag()));
    return curve;
}

ForeshorteningSymbolBuilder::ForeshorteningSymbolBuilder() { m_Symbols = OM::NewObject<OBJECT_LIST>(); }

ANNOT_annotation* ForeshorteningSymbolBuilder::GetAnnotationObject() const
{
    const auto* builder = OM::Cast<GlueBuilder>(GetOwner());
    if (!builder)
        return nullptr;
    auto* preview = OM::TagToTypedPointer<ANNOT_annotation>(builder->GetPreviewObjectTag());
    return preview ? preview : OM::Cast<ANNOT_annotation>(builder->AskObject());
}

std::vector<PlacedSymbol> ForeshorteningSymbolBuilder::GetSymbolsOn(const SymbolLine& line) const
{
    const CurveWrapper course(line.course);
    std::vector<PlacedSymbol> symbols;
    for (int i = 0; i < m_Symbols->GetCount(); i++)
        if (auto* symbol = static_cast<ForeshorteningSymbol*>(m_Symbols->GetNth(i)); IsOn(*symbol, line))
            symbols.push_back({ symbol, course.GetPoint(course.ToParameter(symbol->GetFraction())) });
    return symbols;
}

int ForeshorteningSymbolBuilder::GetForeshorteningSymbolIndex(Tag symbol) const
{
    return m_Symbols->Find(OM::TagToTypedPointer<ForeshorteningSymbol>(symbol)) + 1;
}

void ForeshorteningSymbolBuilder::AddSymbol(const Math::Point3& point) { AddToClosest(GetLines(), point); }

void ForeshorteningSymbolBuilder::AddSymbolOnLine(SymbolLine::Kind kind, int number, const Math::Point3& point)
{
    std::vector<SymbolLine> lines = GetLines();
    std::erase_if(lines, [=](const SymbolLine& line) { return line.kind != kind || line.number != number; });
    AddToClosest(lines, point);
}

void ForeshorteningSymbolBuilder::AddToClosest(const std::vector<SymbolLine>& lines, const Math::Point3& point)
{
    const auto closest = std::ranges::min_element(
        lines, {}, [&](const SymbolLine& line) { return Math::Distance(line.FindClosest(point), point); });
    if (closest == lines.end())
        return;
    auto* symbol = OM::NewObject<ForeshorteningSymbol>();
    PutOn(*symbol, *closest, point);
    m_Symbols->Append(symbol);
}

void ForeshorteningSymbolBuilder::SetSymbolLocation(int index, const Math::Point3& point)
{
    auto* symbol = static_cast<ForeshorteningSymbol*>(m_Symbols->GetNth(index - 1));
    if (!symbol)
        return;
    for (const SymbolLine& line : GetLines())
        if (IsOn(*symbol, line))
            PutOn(*symbol, line, point);
}

void ForeshorteningSymbolBuilder::RemoveSymbol(int index)
{
    if (m_Symbols->GetNth(index - 1))
        m_Symbols->Remove(index - 1, true);
}

void ForeshorteningSymbolBuilder::RemoveSymbolsWithoutLine()
{
    for (int index = m_Symbols->GetCount(); index > 0; index--) {
        const auto* symbol = static_cast<ForeshorteningSymbol*>(m_Symbols->GetNth(index - 1));
        if (std::ranges::none_of(GetLines(), [&](const SymbolLine& line) { return IsOn(*symbol, line); }))
            RemoveSymbol(index);
    }
}

std::vector<SymbolLine> ForeshorteningSymbolBuilder::GetLines() const
{
    const ANNOT_annotation* annotation = GetAnnotationObject();
    return annotation ? annotation->GetSymbolLines() : std::vector<SymbolLine>();
}

}
