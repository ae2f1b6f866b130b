#include "host/geometry/shapes.h"

#include "host/object_model/schema.h"

namespace Quor {

namespace Headless {

OM_SCHEMA(GeometricEntity, OM::ModelClass);

namespace {

GeometricEntity& CreateEntity(int type, int subtype, int detail, Shape shape, Tag part)
{
    auto* entity = OM::NewObject<GeometricEntity>();
    entity->SetEntityType(type, subtype);
    entity->SetOwningPart(part);
    entity->detail = detail;
    entity->shape = std::move(shape);
    return *entity;
}

}

const Shape& ShapeOf(Tag object)
{
    static const Shape empty;
    const auto* entity = OM::TagToTypedPointer<GeometricEntity>(object);
    return entity ? entity->shape.Get() : empty;
}

Tag CreatePoint(const Math::Point3& at, Tag part)
{
    return CreateEntity(RM_point, 0, 0, { .kind = ShapeKind::Point, .centre = at }, part).GetTag();
}

Tag CreateLine(const Math::Point3& start, const Math::Point3& end, Tag part)
{
    return CreateEntity(RM_line, 0, 0, { .kind = ShapeKind::Line, .start = start, .end = end }, part).GetTag();
}

}

}
