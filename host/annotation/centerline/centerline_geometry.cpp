#include "host/annotation/centerline/centerline_geometry.h"

#include <algorithm>
#include <map>

#include "host/geometry/curve_evaluation.h"
#include "host/geometry/face_areas.h"
#include "host/geometry/shapes.h"
#include "host/part/occurrences.h"
#include "host/part/parts.h"

namespace Quor {

using namespace Math;

std::vector<Tag> ANN_ASSOC_object_s::GetObjects() const
{
    return type == intersection ? std::vector { object, object2 } : std::vector { object };
}

bool ANN_ASSOC_object_s::IsLost() const
{
    return !OCC_ask_original_of_occ(object) || (type == intersection && !OCC_ask_original_of_occ(object2));
}

void ANN_ASSOC_object_s::Locate()
{
    if (IsLost())
        return;
    const Headless::Shape first = Headless::ShownShapeOf(object);
    if (type == intersection) {
        const Headless::Shape second = Headless::ShownShapeOf(object2);
        if (Point3 crossing;
            Geometry::CurveWrapper(first).FindIntersection(Geometry::CurveWrapper(second), point, crossing))
            point = crossing;
        return;
    }
    const bool hasAxis = first.kind == Headless::ShapeKind::Cylinder;
    point = hasAxis ? first.start : first.centre;
    axisEnd = hasAxis ? first.end : first.centre;
    radius = std::max(first.radius, first.secondRadius);
}

}

namespace Quor::Annot {

AssociationRecords WithoutLost(AssociationRecords records)
{
    std::erase_if(records, [](const ANN_ASSOC_object_s& record) { return record.IsLost(); });
    return records;
}

AssociationRecords Displaced(AssociationRecords records, const Displacement& displacement)
{
    for (ANN_ASSOC_object_s& record : records)
        for (Point3* point : { &record.point, &record.axisEnd })
            *point = displacement(*point);
    return records;
}

std::optional<Vector3> FindNormal(const AssociationRecords& records)
{
    const auto living = std::ranges::find_if_not(records, &ANN_ASSOC_object_s::IsLost);
    if (living == records.end())
        return std::nullopt;
    std::vector<Headless::Shape> curves;
    std::ranges::transform(living->GetObjects(), std::back_inserter(curves), Headless::ShownShapeOf);
    const bool hasAxis = curves.front().kind == Headless::ShapeKind::Cylinder;
    return hasAxis ? std::nullopt : Headless::FindCommonNormal(curves);
}

bool LiesFlat(const AssociationRecords& records, const Matrix3& planeAxes)
{
    constexpr double slant = 1e-6;
    const std::optional<Vector3> normal = FindNormal(records);
    return !normal || Length(Cross(*normal, Row(planeAxes, 2))) <= slant;
}

std::optional<BoltCircle> BoltCircle::Fit(const AssociationRecords& records, bool hasCenter, const Vector3& normal)
{
    const AssociationRecords living = WithoutLost(records);
    if (living.size() < (hasCenter ? 2u : 3u) || (hasCenter && records.front().IsLost()))
        return std::nullopt;
    const double tolerance = EQ_ask_length_tolerance();
    const BoltCircle first { living[0].point };
    const Vector3 a = first.Project(living[1].point, normal) - first.center;
    if (Length(a) <= tolerance)
        return std::nullopt;
    if (hasCenter)
        return BoltCircle { first.center, Length(a) };

    const Vector3 b = first.Project(living[2].point, normal) - first.center;
    const Vector3 area = Cross(a, b);
    if (Length(area) <= tolerance * Length(a))
        return std::nullopt;
    const Vector3 toCenter = Cross(b * Dot(a, a) - a * Dot(b, b), area) * (0.5 / Dot(area, area));
    return BoltCircle { first.center + toCenter, Length(toCenter) };
}

Point3 BoltCircle::Project(const Point3& place, const Vector3& normal) const
{
    return place - normal * Dot(place - center, normal);
}

bool BoltCircle::GoesThrough(const Point3& place, const Vector3& normal) const
{
    return std::abs(Distance(Project(place, normal), center) - radius) <= EQ_ask_length_tolerance();
}

std::vector<std::size_t> FindCoincident(const AssociationRecords& records)
{
    // Holes stand in rows and columns, so they are sorted along a direction that is neither.
    constexpr Vector3 slant { 0.5698, 0.7549, 0.3247 };
    const double tolerance = EQ_ask_length_tolerance();
    std::multimap<double, Point3> centers;
    std::vector<std::size_t> coincident;
    for (std::size_t i = 0; i < records.size(); i++) {
        const Point3& center = records[i].point;
        const double along = Dot(ToVector(center), slant);
        if (std::any_of(centers.lower_bound(along - tolerance), centers.upper_bound(along + tolerance),
                [&](const auto& earlier) { return Distance(earlier.second, center) <= tolerance; }))
            coincident.push_back(i);
        else
            centers.emplace(along, center);
    }
    return coincident;
}

}
