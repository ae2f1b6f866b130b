/*
 * Describes an extrusion of section curves: the plane they lie in, the sweep that leads out of it,
 * and the outline at two limits. Curves, normal and sweep are worked out from the selected objects
 * on each call, so there is no stored result to refresh. GetCutterObject decides whether curves
 * and direction can give an extrusion, and AskOutline applies the limits to that.
 */
#include "host/geometry/extrusion.h"

#include <algorithm>
#include <cmath>

#include "host/geometry/directions.h"
#include "host/geometry/face_areas.h"
#include "host/interfaces/points_and_sections.h"
#include "host/object_model/schema.h"
#include "host/part/lengths.h"
#include "host/system/errors.h"
#include "host/system/numbers.h"

namespace Quor {

using namespace Headless;
using namespace Math;

OM_SCHEMA(EXTEND_BUILDER, OM::ModelClass);
OM_SCHEMA(LIMITS_BUILDER, OM::ModelClass);
OM_SCHEMA(EXTRUDE_BUILDER, OM::ModelClass);

namespace {

constexpr int limitIsNoNumber = Error::Code<3655026, "A limit must be a number.">;

std::vector<Shape> ShapesOf(const SELECT_OBJECT_LIST& section)
{
    std::vector<Shape> curves;
    std::ranges::transform(section.GetObjects(), std::back_inserter(curves), ShownShapeOf);
    // Objects without a shape are dropped, so the curves need not match the picked objects by
    // index.
    std::erase_if(curves, [](const Shape& curve) { return curve.kind == ShapeKind::None; });
    return curves;
}

std::optional<Vector3> FindNormal(const std::vector<Shape>& curves)
{
    const std::optional<Vector3> normal = FindCommonNormal(curves);
    if (!normal)
        return std::nullopt;
    const auto size = [](double value) { return std::abs(value); };
    // A plane has two normals, and which one is found depends on the order of the curves. The
    // component largest in size settles the sign: (0.1, -0.9, 0.4) becomes (-0.1, 0.9, -0.4).
    return std::ranges::max({ normal->x, normal->y, normal->z }, {}, size) < 0 ? -*normal : *normal;
}

// Of the box around the curves, brought into their plane.
Point3 FindCentre(const std::vector<Shape>& curves, const Vector3& normal)
{
    GrowingBox around;
    for (const Shape& curve : curves)
        around.Add(BoxAround(curve));
    const Point3 middle = BOX3_centre(around.Get());
    // The middle of the box can lie off a tilted plane. For a triangle with corners at 1 on each
    // axis it is (0.5, 0.5, 0.5), and the shift along the normal brings it to (1/3, 1/3, 1/3). The
    // list must not be empty.
    return middle + normal * Dot(SampleCurve(curves.front()).front() - middle, normal);
}

}

void EXTEND_BUILDER::SetValue(const UString& text)
{
    const std::optional<double> number = STR_read_number(text.utf8_str());
    // Raised before anything is stored, so the old distance stays.
    if (!number)
        ERROR_raise(limitIsNoNumber);
    SetDistance(*number);
}

LIMITS_BUILDER::LIMITS_BUILDER()
{
    m_StartExtend = OM::NewObject<EXTEND_BUILDER>();
    m_EndExtend = OM::NewObject<EXTEND_BUILDER>();
    // Two new limits are alike, and AskOutline gives nothing for equal ones, so the end gets a
    // distance of its own.
    m_EndExtend->SetDistance(ByWorkUnits(25, 1));
}

void LIMITS_BUILDER::SetValues(const Values& values)
{
    m_StartExtend->SetDistance(values.start);
    m_EndExtend->SetDistance(values.end);
}

EXTRUDE_BUILDER::EXTRUDE_BUILDER()
{
    m_Section = OM::NewObject<SELECT_OBJECT_LIST>();
    m_Limits = OM::NewObject<LIMITS_BUILDER>();
    m_AllowsSheet = true;
}

std::vector<Shape> EXTRUDE_BUILDER::AskCurves() const { return ShapesOf(*m_Section); }

void EXTRUDE_BUILDER::SetDirection(Tag direction)
{
    m_Vector = direction;
    m_IsReversed = false;
}

Vector3 EXTRUDE_BUILDER::AskSweep() const
{
    // GetCutterObject turns down the zero vector, since its dot product with the normal is 0.
    const Vector3 sweep = GetVector() ? DIRR_ask_vector(GetVector()) : FindNormal(AskCurves()).value_or(Vector3 {});
    return GetIsReversed() ? -sweep : sweep;
}

std::optional<EXTRUDE_BUILDER::Cutter> EXTRUDE_BUILDER::GetCutterObject() const
{
    constexpr double flattestSweep = 1e-6;  // The sine of its angle to the plane
    const std::vector<Shape> curves = AskCurves();
    const std::optional<Vector3> normal = FindNormal(curves);
    const Vector3 sweep = AskSweep();
    // The curves need a plane even when a vector is given. A sweep that runs within that plane
    // would enclose nothing.
    if (!normal || std::abs(Dot(sweep, *normal)) < flattestSweep)
        return std::nullopt;
    return Cutter { FindCentre(curves, *normal), *normal, sweep };
}

std::vector<Shape> EXTRUDE_BUILDER::AskOutline() const
{
    const std::vector<Shape> curves = AskCurves();
    const std::optional<Cutter> cutter = GetCutterObject();
    const auto [start, end] = m_Limits->AskValues();
    if (!cutter || start == end || (!GetAllowsSheet() && FindLoops(curves).empty()))
        return {};
    std::vector<Shape> outline;
    // All curves at the start come first, then all at the end, in the same order: four curves give
    // eight shapes, and shapes i and i + 4 belong together.
    for (const double limit : { start, end })
        for (const Shape& curve : curves)
            outline.push_back(Moved(curve, cutter->sweep * limit));
    return outline;
}

void FEATUTILS_find_section_defaults(const SELECT_OBJECT_LIST& section, Tag& direction, Point3& point)
{
    const std::vector<Shape> curves = ShapesOf(section);
    const std::optional<Vector3> normal = FindNormal(curves);
    point = normal ? FindCentre(curves, *normal) : Point3 {};
    direction = normal ? Journalled<JA::DirectionCollection>().CreateDirection(point, *normal) : NULL_TAG;
}

}
