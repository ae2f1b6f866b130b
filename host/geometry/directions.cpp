#include "host/geometry/directions.h"

#include "host/object_model/schema.h"
#include "host/part/occurrences.h"
#include "host/part/part_context.h"

namespace Quor {

using namespace Math;

OM_SCHEMA(DIRR_direction, OM::ModelClass);

Vector3 DIRR_ask_vector(Tag direction)
{
    const auto* found = OM::TagToTypedPointer<DIRR_direction>(direction);
    return found ? found->vector.Get() : Vector3 {};
}

namespace Headless {

namespace {

struct Ray {
    Point3 point;
    Vector3 vector;
};

Ray RayOf(const Shape& shape)
{
    switch (shape.kind) {
    case ShapeKind::Line:
    case ShapeKind::Cylinder: return { shape.start, shape.end - shape.start };
    case ShapeKind::Ellipse:
    case ShapeKind::Plane:
    case ShapeKind::Disc: return { shape.centre, Row(shape.matrix, 2) };
    default: return {};
    }
}

// None when nothing is left of the vector.
std::optional<Vector3> UnitInPlane(const Vector3& vector, const Vector3& normal)
{
    constexpr double shortest = 1e-9;
    Vector3 laid = vector - normal * Dot(vector, normal);
    return VEC3_unitize(laid) > shortest ? std::optional(laid) : std::nullopt;
}

Tag CreateFollowing(const std::vector<Tag>& objects, const std::function<Ray()>& findRay, const Vector3& planeNormal)
{
    if (!UnitInPlane(findRay().vector, planeNormal))
        return NULL_TAG;
    std::vector<RM_entity*> parents;
    for (Tag object : objects)
        parents.push_back(OM::TagToTypedPointer<RM_entity>(object));
    auto* direction = OM::NewObject<DIRR_direction>();
    direction->SetOwningPart(CONTEXT_ask_work_part());
    direction->dependence.Set(parents, [=] {
        const Ray ray = findRay();
        direction->point = ray.point;
        direction->vector = UnitInPlane(ray.vector, planeNormal).value_or(direction->vector);
    });
    return direction->GetTag();
}

}

Tag CreateDirection(const Point3& point, const Vector3& vector, const Vector3& planeNormal)
{
    const auto findRay = [=] { return Ray { point, vector }; };
    return CreateFollowing({}, findRay, planeNormal);
}

Tag CreateDirectionOf(Tag object, const Vector3& planeNormal)
{
    const auto findRay = [=] { return RayOf(ShownShapeOf(object)); };
    return CreateFollowing({ OCC_ask_prototype_of_occ(object) }, findRay, planeNormal);
}

Tag CreateDirectionBetween(Tag from, Tag to, const Vector3& planeNormal)
{
    if (ShapeOf(from).kind != ShapeKind::Point || ShapeOf(to).kind != ShapeKind::Point)
        return NULL_TAG;
    const auto findRay = [=] { return Ray { ShapeOf(from).centre, ShapeOf(to).centre - ShapeOf(from).centre }; };
    return CreateFollowing({ from, to }, findRay, planeNormal);
}

}

}
