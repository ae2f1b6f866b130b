/*
 * Places break symbols on the lines of an annotation and finds them again when those lines change.
 * A symbol holds no coordinates, only the kind and number of its line and a fraction of the line's
 * length; its location is worked out from the present course. The builder owns the symbols and
 * asks the annotation for its lines at each use, so the two are matched by kind and number through
 * IsOn. SymbolLine does the geometry: the closest point, and a free place for a new symbol.
 */
#include "host/annotation/leader/foreshortening_symbols.h"

#include <algorithm>
#include <optional>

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
    // Takes the start of the first segment and then only ends, so each segment is expected to
    // start where the one before it ended. Segments (0,0)-(5,0), (5,0)-(5,0) and (5,0)-(9,3) give
    // the three points (0,0), (5,0) and (9,3).
    Headless::Shape course { .kind = Headless::ShapeKind::Polyline };
    for (const Leader::Segment& segment : route.segments) {
        if (course.points.empty())
            course.points.push_back(segment.start);
        if (Math::Distance(segment.start, segment.end) > Math::roundingError)
            course.points.push_back(segment.end);
    }
    return course;
}

// Fractions of a line's length.
struct Range {
    double from, to;
};

// Only inner points are bends. The course (0,0), (6,0), (6,2) has length 8 and one bend, at 6 / 8
// = 0.75.
std::vector<double> FindBends(const Headless::Shape& course)
{
    const double length = CurveWrapper(course).GetLength();
    std::vector<double> bends;
    double distance = 0;
    // Written as i + 1 < size because size - 1 would wrap around for a course without points.
    for (std::size_t i = 1; i + 1 < course.points.size(); i++) {
        distance += Distance(course.points[i - 1], course.points[i]);
        bends.push_back(distance / length);
    }
    return bends;
}

// From one end to the other.
std::vector<Range> FindTakenRanges(const SymbolLine& line, const std::vector<PlacedSymbol>& present)
{
    // The two ends count as taken ranges of no width. Without the one at 1, the stretch behind the
    // last bend or symbol would never be looked at.
    std::vector<Range> taken { { 0, 0 }, { 1, 1 } };
    for (const double bend : FindBends(line.course))
        taken.push_back({ bend, bend });
    for (const PlacedSymbol& placed : present)
        taken.push_back({ placed.symbol->GetFraction(), placed.symbol->GetFraction() });
    const CurveWrapper curve(line.course);
    const auto find = [&](const Math::Point3& point) { return curve.ToFraction(curve.FindClosest(point)); };
    // The points come in pairs, and a single one left over is passed over.
    for (const std::vector<Math::Point3>& pairs : { line.arrowPoints, line.textPoints })
        for (std::size_t i = 0; i + 1 < pairs.size(); i += 2) {
            // The two points may come in either order along the line. The braces matter: this form
            // of minmax returns values, the one with two arguments would return references to
            // temporaries.
            const auto [from, to] = std::minmax({ find(pairs[i]), find(pairs[i + 1]) });
            taken.push_back({ from, to });
        }
    // FindDefaultPlace goes through the ranges once and needs them by ascending start.
    std::ranges::sort(taken, {}, &Range::from);
    return taken;
}

bool IsOn(const ForeshorteningSymbol& symbol, const SymbolLine& line)
{
    return symbol.GetLineKind() == line.kind && symbol.GetLineNumber() == line.number;
}

void PutOn(ForeshorteningSymbol& symbol, const SymbolLine& line, const Math::Point3& point)
{
    const CurveWrapper course(line.course);
    // A symbol that is already at the point keeps its exact fraction instead of getting one
    // computed back from the point. The fraction means something only on the symbol's own line, so
    // IsOn is tested first.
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

Math::Point3 SymbolLine::FindDefaultPlace(
    const std::vector<PlacedSymbol>& present, const Math::Point3* clickedBend) const
{
    std::optional<double> bend;
    // A click on a line without bends is treated as no click.
    if (const std::vector<double> bends = FindBends(course); clickedBend && !bends.empty()) {
        const auto distance = [&](const Math::Point3& point) { return Distance(point, *clickedBend); };
        // Both ends of the course are left out, so that a position in this range is also the index
        // in bends.
        const auto first = course.points.begin() + 1;
        bend = bends[std::ranges::min_element(first, course.points.end() - 1, {}, distance) - first];
    }

    // If no stretch is free, the place is the clicked bend, or else the middle of the line.
    double place = bend.value_or(0.5), longest = 0, end = 0;
    // Looks at the gap before each taken range. With a bend at 0.3 and a symbol at 0.8 the gaps
    // are 0.3, 0.5 and 0.2 long, and the place is 0.3 + 0.25 = 0.55. Of equal gaps the first wins.
    for (const Range& taken : FindTakenRanges(*this, present)) {
        const double length = taken.from - end;
        // After a click, only gaps that touch the bend count. Exact comparison works because both
        // numbers come from FindBends on the same course. Overlapping ranges give a negative
        // length, which is never the longest.
        if (length > longest && (!bend || end == *bend || taken.from == *bend)) {
            longest = length;
            place = end + length / 2;
        }
        // A wide range can contain later ones: after 0.2 to 0.6, a bend at 0.4 must not move the
        // end back.
        end = std::max(end, taken.to);
    }
    const CurveWrapper curve(course);
    return curve.GetPoint(curve.ToParameter(place));
}

std::vector<SymbolLine> GetLeaderLines(const ANNOT_annotation& annotation)
{
    std::vector<SymbolLine> lines;
    // The number of a line is the leader's id, not i, so it does not depend on the leader's
    // position in the list.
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

// While there is a preview, its lines count and not those of the edited annotation. Null when the
// owner is no GlueBuilder.
ANNOT_annotation* ForeshorteningSymbolBuilder::GetAnnotationObject() const
{
    const auto* builder = OM::Cast<GlueBuilder>(GetOwner());
    if (!builder)
        return nullptr;
    auto* preview = OM::TagToTypedPointer<ANNOT_annotation>(builder->GetPreviewObjectTag());
    return preview ? preview : OM::Cast<ANNOT_annotation>(builder->AskObject());
}

// Works out each location from the stored fraction on the line as given. Symbols of other lines,
// or of lines that are gone, are left out.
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
    // The list counts from 0 and the numbers from 1.
    return m_Symbols->Find(OM::TagToTypedPointer<ForeshorteningSymbol>(symbol)) + 1;
}

void ForeshorteningSymbolBuilder::AddSymbol(const Math::Point3& point) { AddToClosest(GetLines(), point); }

void ForeshorteningSymbolBuilder::AddSymbolOnLine(SymbolLine::Kind kind, int number, const Math::Point3& point)
{
    std::vector<SymbolLine> lines = GetLines();
    // If no line has this kind and number, the list becomes empty and AddToClosest adds nothing.
    std::erase_if(lines, [=](const SymbolLine& line) { return line.kind != kind || line.number != number; });
    AddToClosest(lines, point);
}

void ForeshorteningSymbolBuilder::AddToClosest(const std::vector<SymbolLine>& lines, const Math::Point3& point)
{
    const auto closest = std::ranges::min_element(
        lines, {}, [&](const SymbolLine& line) { return Math::Distance(line.FindClosest(point), point); });
    // An annotation without lines, or no annotation, ends here; the iterator must not be
    // dereferenced then.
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
    // The symbol stays on its own line, even if another is closer to the point. If that line is
    // gone, the symbol doesn't move.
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
    // Runs backwards because a removal renumbers the symbols behind it: when number 2 of 3 goes,
    // the former 3 has already been looked at.
    for (int index = m_Symbols->GetCount(); index > 0; index--) {
        const auto* symbol = static_cast<ForeshorteningSymbol*>(m_Symbols->GetNth(index - 1));
        // Without an annotation there are no lines, and every symbol is removed. Call this only
        // when the annotation can be found.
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
