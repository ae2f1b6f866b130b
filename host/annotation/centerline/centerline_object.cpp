#include "host/annotation/centerline/centerline_object.h"

#include "host/automation/description.h"
#include "host/geometry/curve_evaluation.h"
#include "host/geometry/shapes.h"
#include "host/math/angles.h"
#include "host/object_model/schema.h"
#include "host/part/occurrences.h"
#include "host/part/parts.h"

namespace Quor::Annot {

using namespace Math;

OM_SCHEMA(CenterlineObject, OM::AbstractModelClass);
OM_SCHEMA(SmartCenter, OM::ModelClass);
OM_SCHEMA(CircleCenterline, OM::ModelClass);
OM_SCHEMA(BoltHoleCenterline, OM::ModelClass);
OM_SCHEMA(BaseLineCenterline, OM::ModelClass);
OM_SCHEMA(AxisCenterline, OM::ModelClass);

namespace {

const Headless::Describer<CenterlineObject> s_centerline(
    [](const CenterlineObject& centerline, Headless::Description& text) {
        for (const CenterlineObject::Line& line : centerline.GetLines())
            text.Show("line", line);
        text.Add("hidden", centerline.hidden.Get());
    });

const Headless::Describer<CircleCenterline> s_circle([](const CircleCenterline& circle, Headless::Description& text) {
    text.Show("center", circle.GetCircle().center);
    text.Show("radius", circle.GetCircle().radius);
    text.Add("type", circle.GetCreationType());
});

CenterlineObject::Line Across(const Point3& center, const Vector3& direction, double reach)
{
    return { center - direction * reach, center + direction * reach };
}

}

void CenterlineDetails::VisitObjects(const std::function<void(Tag)>& visit) const
{
    for (const ANN_ASSOC_object_s& record : records)
        std::ranges::for_each(record.GetObjects(), visit);
    visit(angleLine);
}

// Every centerline

void CenterlineObject::SetData(const GlueBuilderData& data)
{
    m_records = static_cast<const CenterlineDetails&>(*data.details).records;
    Base::SetData(data);
}

void CenterlineObject::TakeContentOf(const ANNOT_annotation& source)
{
    m_records = static_cast<const CenterlineObject&>(source).GetRecords();
    UpdateExtent();
}

bool CenterlineObject::NeedsRepair() const { return std::ranges::any_of(GetRecords(), &ANN_ASSOC_object_s::IsLost); }

PlaneFit CenterlineObject::FitsPlane(const Matrix3& axes) const
{
    return LiesFlat(Displaced(GetRecords(), GetDisplacement()), axes) ? PlaneFit::trueSize : PlaneFit::projected;
}

void CenterlineObject::Recompute()
{
    if (!NeedsRepair()) {
        for (ANN_ASSOC_object_s& record : m_records.Edit())
            record.Locate();
        SetOrigin(GetDisplacement()(GetRecords().front().point));
    }
    Base::Recompute();
}

void CenterlineObject::LayOut(GrowingBox& box)
{
    const AssociationRecords records = Displaced(GetRecords(), GetDisplacement());
    std::vector<Line> lines;
    for (std::size_t i = 0; i < records.size(); i++)
        AddLines(records[i], GetDefinition().extensions[i], lines);
    for (const Line& line : lines) {
        box.Add(line.start);
        box.Add(line.end);
    }
    m_lines = std::move(lines);
}

std::vector<Headless::Shape> CenterlineObject::GetMeasuredShapes() const
{
    std::vector<Headless::Shape> shapes;
    for (const Line& line : GetLines())
        shapes.push_back({ .kind = Headless::ShapeKind::Line, .start = line.start, .end = line.end });
    return shapes;
}

std::size_t CenterlineObject::FindMeasuredShape(const Point3& picked, ANNOT_assoc_line_type_e lineType) const
{
    const std::vector<Headless::Shape> shapes = GetMeasuredShapes();
    const auto distanceOf = [&](const Headless::Shape& shape) {
        if (lineType == (shape.kind == Headless::ShapeKind::Line ? assocCircleLine : assocStraightLine))
            return HUGE_VAL;  // The other kind is meant
        const Geometry::CurveWrapper curve(shape);
        return std::max(Distance(curve.GetPoint(curve.FindClosest(picked)), picked), EQ_ask_length_tolerance());
    };
    return std::ranges::min_element(shapes, {}, distanceOf) - shapes.begin();
}

// Circles

void CircleCenterline::SetData(const GlueBuilderData& data)
{
    const auto& definition = static_cast<const CenterlineDetails&>(*data.details);
    SetCreationType(definition.hasCenterPoint ? centerPoint : throughObjects);
    if (definition.hasCenterPoint)
        SetSmartCenter(definition.records.front());
    else
        RemoveSmartCenter();
    Base::SetData(data);
}

// A circle that has lost too many of its objects can't be found again.
void CircleCenterline::TakeContentOf(const ANNOT_annotation& source)
{
    const BoltCircle& circle = static_cast<const CircleCenterline&>(source).GetCircle();
    m_circle = { GetDisplacement()(source.GetDisplacement().GetInverse()(circle.center)), circle.radius };
    Base::TakeContentOf(source);
}

void CircleCenterline::SetCreationType(int type)
{
    if (type != throughObjects && type != centerPoint)
        throw Error::AttributeRange("m_creationType", type, throughObjects, centerPoint);
    m_creationType = type;
}

bool CircleCenterline::IsValidSmartCenter() const
{
    return m_creationType == throughObjects || (m_smartCenter && !m_smartCenter->record->IsLost());
}

void CircleCenterline::RemoveSmartCenter() { m_smartCenter = nullptr; }

void CircleCenterline::SetSmartCenter(const ANN_ASSOC_object_s& record)
{
    if (!m_smartCenter)
        m_smartCenter = OM::NewObject<SmartCenter>();
    m_smartCenter->record = record;
}

void CircleCenterline::LayOut(GrowingBox& box)
{
    if (const auto circle = BoltCircle::Fit(
            Displaced(GetRecords(), GetDisplacement()), GetDefinition().hasCenterPoint, Row(GetOrientation(), 2)))
        m_circle = *circle;
    Base::LayOut(box);
}

std::vector<Headless::Shape> CircleCenterline::GetMeasuredShapes() const
{
    std::vector<Headless::Shape> shapes = Base::GetMeasuredShapes();
    shapes.push_back(Headless::MakeCircle(m_circle->center, GetOrientation(), m_circle->radius));
    return shapes;
}

CenterlineObject::Star CircleCenterline::GetStarAt(const ANN_ASSOC_object_s& record) const
{
    const Point3 hole = m_circle->Project(record.point, Row(GetOrientation(), 2));
    Vector3 outwards = hole - m_circle->center;
    if (VEC3_unitize(outwards) <= EQ_ask_length_tolerance())
        return { hole, {} };
    return { hole, { outwards } };
}

void CircleCenterline::AddLines(const ANN_ASSOC_object_s& record, double extension, std::vector<Line>& lines) const
{
    const Star star = GetStarAt(record);
    for (const Vector3& direction : star.directions)
        lines.push_back(Across(star.middle, direction, record.radius + extension));
}

// Center marks

bool BaseLineCenterline::IsAngleRetained() const
{
    return GetDefinition().angleLine && !OCC_ask_original_of_occ(GetDefinition().angleLine);
}

void BaseLineCenterline::LayOut(GrowingBox& box)
{
    if (!GetDefinition().angleLine) {
        m_angle = ToRadians(GetDefinition().angle);
    } else if (!IsAngleRetained()) {
        const Headless::Shape line = Headless::ShownShapeOf(GetDefinition().angleLine);
        const Vector3 direction = GetUndisplacedOrientation() * (line.end - line.start);
        m_angle = std::atan2(direction.y, direction.x);
    }
    Base::LayOut(box);
}

CenterlineObject::Star BaseLineCenterline::GetStarAt(const ANN_ASSOC_object_s& record) const
{
    const Vector3 x = Row(GetOrientation(), 0), y = Row(GetOrientation(), 1);
    return { record.point,
        { x * std::cos(m_angle) + y * std::sin(m_angle), y * std::cos(m_angle) - x * std::sin(m_angle) } };
}

void BaseLineCenterline::AddLines(const ANN_ASSOC_object_s& record, double extension, std::vector<Line>& lines) const
{
    const double halfCross = GetDefinition().crossSize / 2;
    const double reach =
        GetDefinition().showsCenterPointOnly ? halfCross : std::max(halfCross, record.radius + extension);
    for (const Vector3& direction : GetStarAt(record).directions)
        lines.push_back(Across(record.point, direction, reach));
}

// Axes

CenterlineObject::Star AxisCenterline::GetStarAt(const ANN_ASSOC_object_s& record) const
{
    Vector3 along = record.axisEnd - record.point;
    VEC3_unitize(along);
    return { record.point, { along } };
}

void AxisCenterline::AddLines(const ANN_ASSOC_object_s& record, double extension, std::vector<Line>& lines) const
{
    const Vector3 along = GetStarAt(record).directions.front();
    lines.push_back({ record.point - along * extension, record.axisEnd + along * extension });
}

}

bool Quor::ANN_CLINE_is_centerline(Tag object) { return OM::TagToTypedPointer<Annot::CenterlineObject>(object); }
