#include "host/geometry/coordinate_systems.h"

#include "host/object_model/schema.h"

namespace Quor {

OM_SCHEMA(XFORM_xform, OM::ModelClass);
OM_SCHEMA(CSYSTEM_xform_parms, OM::ModelClass);

void XFORM_ask_point(Tag xform, Math::Point3& point)
{
    if (const auto* orientation = OM::TagToTypedPointer<XFORM_xform>(xform))
        point = orientation->point;
}

void XFORM_ask_xform(Tag xform, Math::Matrix3& rotation)
{
    if (const auto* orientation = OM::TagToTypedPointer<XFORM_xform>(xform))
        rotation = Math::FromRows(orientation->x, orientation->y, orientation->z);
}

void XFORM_ask_x_direction(Tag xform, Math::Vector3& direction)
{
    if (const auto* orientation = OM::TagToTypedPointer<XFORM_xform>(xform))
        direction = orientation->x;
}

void XFORM_ask_y_direction(Tag xform, Math::Vector3& direction)
{
    if (const auto* orientation = OM::TagToTypedPointer<XFORM_xform>(xform))
        direction = orientation->y;
}

void XFORM_ask_z_direction(Tag xform, Math::Vector3& direction)
{
    if (const auto* orientation = OM::TagToTypedPointer<XFORM_xform>(xform))
        direction = orientation->z;
}

namespace Headless {

OM_SCHEMA(SmartPoint, OM::ModelClass);

}

}
