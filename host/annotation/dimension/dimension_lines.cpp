// The lines and arrows of a dimension, in the annotation's space.

#include "host/annotation/dimension/dimension_object.h"
#include "host/annotation/dimension/dimension_rules.h"
#include "host/annotation/dimension/dimension_text.h"
#include "host/annotation/dimension/ordinates.h"
#include "host/annotation/leader/foreshortening_symbols.h"
#include "host/geometry/curve_evaluation.h"

namespace Quor::Annot {

using namespace Math;
using Headless::Shape;
using Headless::ShapeKind;

namespace {

double AskArrowLength(const MeasurementDimension& dimension)
{
    return AskSetting<double>(dimension, "ArrowLength") * dimension.GetScale();
}

Shape Lift(const MeasurementDimension& dimension, Shape flat)
{
    flat.centre = dimension.FromPlane(flat.centre);
    flat.matrix = dimension.GetOrientation();
    for (Point3& point : flat.points)
        point = dimension.FromPlane(point);
    return flat;
}

Shape Lift(const MeasurementDimension& dimension, const Layout::Segment& flat)
{
    return Lift(dimension, Shape { .kind = ShapeKind::Polyline, .points = { flat.start, flat.end } });
}

}

std::optional<Layout> MeasurementDimension::GetLayout() const
{
    if (!GetSubject())
        return std::nullopt;
    std::optional<Layout> layout = LayOutFrom(*GetSubject(), ToPlane(GetOrigin()));
    if (layout && layout->arrows.size() == 2 && DIM_NARROW_is_narrow_dimension(GetTag()))
        return LayOutNarrow(*layout);
    if (layout)
        JoinLeaderToText(*layout);
    return layout;
}

// Whatever the size of the text.
std::optional<Layout> MeasurementDimension::LayOutFrom(const Subject& subject, const Point3& origin) const
{
    const Placement placement { origin, AskArrowLength(*this),
        AskSetting<int>(*this, "TextOutside") == 1 ? TextPlacementArrowsOut
                                                   : AskSetting<JA_DIM_text_placement>(*this, "TextPlacement"),
        GetClassType() == chamferClass && AskSetting<bool>(*this, "ChamferWithLeader"),
        GetSubject()->baseline ? ANN_ask_object_ordinate_preferences(GetTag()) : OrdinatePreferences() };
    return FindRule(GetClassType())->layOut(subject, placement);
}

Point3 MeasurementDimension::ToPlane(const Point3& point) const
{
    const Vector3 seen = GetOrientation() * (point - GetDisplacement()(Point3()));
    return { seen.x, seen.y, 0 };
}

MeasurementDimension::ArrowPlacement MeasurementDimension::GetArrowPlacement() const
{
    return GetLayout().value_or(Layout()).areArrowsOut ? arrowsOut : arrowsIn;
}

int MeasurementDimension::FindClosestTerminator(const Point3& point) const
{
    const std::optional<Layout> layout = GetLayout();
    if (!layout || GetNumTerminators() < 2)
        return 1;
    const Point3 picked = ToPlane(point);
    const auto distanceTo = [&](int side) {
        const Point3& terminator = layout->terminators[side];
        const auto& line = layout->extensionLines[side];
        return Distance(picked, line ? h400(line->start, line->end, picked) : terminator);
    };
    return distanceTo(0) <= distanceTo(1) ? 1 : 2;
}

// The ends of the stretch that the text covers; none where it stands beside the line.
std::vector<Point3> MeasurementDimension::FindTextOn(const Shape& line) const
{
    const Geometry::CurveWrapper curve(line);
    const Point3 middle = GetBoxMiddle();
    const double parameter = curve.FindClosest(middle);
    const double width = GetBoxWidth() * GetScale() / 2, height = GetBoxHeight() * GetScale() / 2;
    const Vector3 aside = GetOrientation() * (curve.GetPoint(parameter) - middle);
    if (std::abs(aside.x) > width || std::abs(aside.y) > height)
        return {};
    const Vector3 along = curve.GetTangent(parameter), seen = GetOrientation() * along;
    const Vector3 reach = along * (width * std::abs(seen.x) + height * std::abs(seen.y));
    return { middle - reach, middle + reach };
}

// The dimension line is one, however its text cuts it. With a single arrow it takes symbols on the segment of that
// arrow.
std::vector<SymbolLine> MeasurementDimension::GetSymbolLines() const
{
    std::optional<Layout> layout = GetLayout();
    if (!layout)
        return {};
    const double symbolWidth = GetForeshorteningWidth() * GetScale(), arrowLength = AskArrowLength(*this);
    const bool countsFromSecond = GetClassType() == perpendicularClass;
    std::vector<SymbolLine> lines;
    for (int side = 1; side <= 2; side++)
        if (const auto& line = layout->extensionLines[side - 1])
            lines.push_back({ .kind = SymbolLine::ExtensionLine,
                .number = countsFromSecond ? 3 - side : side,
                .course = Lift(*this, *line),
                .takesNewSymbols = Distance(line->start, line->end) > symbolWidth });

    std::vector<Point3>& points = layout->dimensionLine.points;
    if (points.size() > 2)
        points.erase(points.begin(), points.end() - 2);
    SymbolLine arrowLine { .kind = SymbolLine::ArrowLine, .number = 1, .course = Lift(*this, layout->dimensionLine) };
    for (const Layout::Arrow& arrow : layout->arrows)
        for (const Point3& point : { arrow.tip, arrow.tip + arrow.towardsTail * arrowLength })
            arrowLine.arrowPoints.push_back(arrowLine.FindClosest(FromPlane(point)));
    arrowLine.textPoints = FindTextOn(arrowLine.course);
    const double room = Geometry::CurveWrapper(arrowLine.course).GetLength() - arrowLength * std::ssize(layout->arrows);
    arrowLine.takesNewSymbols = room > symbolWidth;
    lines.push_back(std::move(arrowLine));
    return lines;
}

void MeasurementDimension::GetLineArrowSettings(int& type, double& length1, double& length2) const
{
    Base::GetLineArrowSettings(type, length1, length2);
    type = AskSetting<int>(*this, "Arrowhead");
}

std::vector<Shape> MeasurementDimension::GetLines() const
{
    const std::optional<Layout> layout = GetLayout();
    if (!layout)
        return {};
    std::vector lines { Lift(*this, layout->dimensionLine) };
    if (!layout->narrowLeader.empty())
        lines.push_back(Lift(*this, Shape { .kind = ShapeKind::Polyline, .points = layout->narrowLeader }));
    for (const std::optional<Layout::Segment>& line : layout->extensionLines)
        if (line)
            lines.push_back(Lift(*this, *line));
    if (!layout->jog.empty())
        lines.push_back(Lift(*this, Shape { .kind = ShapeKind::Polyline, .points = layout->jog }));
    return lines;
}

std::vector<Shape> MeasurementDimension::GetOutline() const
{
    std::vector<Shape> outline = GetLines();
    outline.push_back({ .kind = ShapeKind::Plane,
        .centre = GetBoxMiddle(),
        .matrix = GetOrientation(),
        .radius = GetBoxWidth() * GetScale() / 2,
        .secondRadius = GetBoxHeight() * GetScale() / 2 });
    return outline;
}

// A preview is none of the part's yet, so that nothing measures to it.
std::vector<Shape> MeasurementDimension::GetMeasuredShapes() const
{
    const std::optional<Layout> layout = IsJournalled() ? GetLayout() : std::nullopt;
    if (!layout || layout->arrows.size() != 2)
        return {};
    std::vector<Shape> shapes;
    for (const std::optional<Layout::Segment>& line : layout->extensionLines)
        shapes.push_back(line
                ? Shape { .kind = ShapeKind::Line, .start = FromPlane(line->start), .end = FromPlane(line->end) }
                : Shape());
    return shapes;
}

std::vector<ComponentData::Line> ComponentData::GetLineComponents(Tag dimension)
{
    const auto* drawn = OM::TagToTypedPointer<MeasurementDimension>(dimension);
    const std::optional<Layout> layout = drawn ? drawn->GetLayout() : std::nullopt;
    if (!layout)
        return {};
    std::vector<Line> lines;
    const std::vector<Point3>& points = layout->dimensionLine.points;
    for (std::size_t i = 1; i < points.size(); i++)
        lines.push_back({ Line::dimensionLine, drawn->FromPlane(points[i - 1]), drawn->FromPlane(points[i]) });
    for (const std::optional<Layout::Segment>& line : layout->extensionLines)
        if (line)
            lines.push_back({ Line::extensionLine, drawn->FromPlane(line->start), drawn->FromPlane(line->end) });
    for (std::size_t i = 1; i < layout->jog.size(); i++)
        lines.push_back(
            { Line::extensionLine, drawn->FromPlane(layout->jog[i - 1]), drawn->FromPlane(layout->jog[i]) });
    return lines;
}

std::vector<ComponentData::Arrow> ComponentData::GetArrowComponents(Tag dimension)
{
    const auto* drawn = OM::TagToTypedPointer<MeasurementDimension>(dimension);
    std::vector<Arrow> arrows;
    if (const std::optional<Layout> layout = drawn ? drawn->GetLayout() : std::nullopt)
        for (const Layout::Arrow& arrow : layout->arrows)
            arrows.push_back({ drawn->FromPlane(arrow.tip), std::atan2(arrow.towardsTail.y, arrow.towardsTail.x) });
    return arrows;
}

}
