#include "host/annotation/leader/foreshortening_symbols.h"

#include <algorithm>

#include "host/annotation/core/annotation_object.h"
#include "host/annotation/core/glue_builder.h"
#include "host/annotation/leader/leader_geometry.h"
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

bool IsOn(const ForeshorteningSymbol& symbol, const SymbolLine& line)
{
    return symbol.GetLineKind() == line.kind && symbol.GetLineNumber() == line.number;
}

void PutOn(ForeshorteningSymbol& symbol, const SymbolLine& line, const Math::Point3& point)
{
    const CurveWrapper course(line.course);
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

Math::Point3 SymbolLine::FindMiddleOfLongestSegment() const
{
    const CurveWrapper curve(course);
    Math::Point3 middle = curve.GetPoint(curve.ToParameter(0.5));
    double longest = 0;
    for (std::size_t i = 1; i < course.points.size(); i++)
        if (const Math::Vector3 along = course.points[i] - course.points[i - 1]; Length(along) > longest) {
            longest = Length(along);
            middle = course.points[i - 1] + along * 0.5;
        }
    return middle;
}

std::vector<SymbolLine> GetLeaderLines(const ANNOT_annotation& annotation)
{
    std::vector<SymbolLine> lines;
    for (int i = 0; i < annotation.GetNumLeaders(); i++)
        lines.push_back(
            { SymbolLine::Leader, annotation.GetLeaderDefinition(i).id, CourseOf(annotation.GetLeaderRoute(i)) });
    return lines;
}

Tag CreatePath(const SymbolLine& line) { return Headless::CreateTemporaryCurve(line.course); }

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

void ForeshorteningSymbolBuilder::AddSymbol(const Math::Point3& point)
{
    const std::vector<SymbolLine> lines = GetLines();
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

std::vector<SymbolLine> ForeshorteningSymbolBuilder::GetLines() const
{
    const ANNOT_annotation* annotation = GetAnnotationObject();
    return annotation ? annotation->GetSymbolLines() : std::vector<SymbolLine>();
}

}
