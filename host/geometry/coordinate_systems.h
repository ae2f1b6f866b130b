#pragma once

#include <functional>
#include <optional>
#include <vector>

#include "host/geometry/shapes.h"
#include "host/math/points_and_matrices.h"

namespace Quor {

// Orientation object of a part, on which annotation planes and coordinate systems stand.
class XFORM_xform : public RM_entity {
    OM_CLASS(XFORM_xform, RM_entity)
public:
    OM::Field<Math::Point3> point { this };
    OM::Field<Math::Vector3> x { this, { 1, 0, 0 } };
    OM::Field<Math::Vector3> y { this, { 0, 1, 0 } };
    OM::Field<Math::Vector3> z { this, { 0, 0, 1 } };

    // Asked at each update; empty for an orientation that stands by itself.
    OM::Field<std::function<void(XFORM_xform& xform)>> follow { this };
};

void XFORM_ask_point(Tag xform, Math::Point3& point);

// Rows x, y, z.
void XFORM_ask_xform(Tag xform, Math::Matrix3& rotation);

void XFORM_ask_x_direction(Tag xform, Math::Vector3& direction);
void XFORM_ask_y_direction(Tag xform, Math::Vector3& direction);
void XFORM_ask_z_direction(Tag xform, Math::Vector3& direction);

// Axes in the rows and the point in elements 3, 7 and 11, so it is no map; false when the tag is no xform.
bool GetXformMatrix(Tag xform, Math::Matrix4& matrix);

// Parameters of a coordinate system that stands on an xform.
class CSYSTEM_xform_parms : public OM::TaggedObject {
    OM_CLASS(CSYSTEM_xform_parms, OM::TaggedObject)
public:
    OM::TagField xform { this };
};

// Parameters of a smart object, none for other objects.
OM::Object* SO_ask_parms(Tag smartObject);

// Where on an annotation a smart point lies.
struct POINT_annotation_parms_s {
    Tag annotation = NULL_TAG;
    int positionKind = 0, blockKind = 0;
    double parameter = 0;
};

// Whether a smart point lies on an annotation, and where.
bool POINT_on_annotation_parms(Tag smartPoint, POINT_annotation_parms_s* parms = nullptr);

}

namespace Quor::Headless {

// A point that follows the objects it was made from.
class SmartPoint : public GeometricEntity {
    OM_CLASS(SmartPoint, GeometricEntity)
public:
    OM::ReferenceArrayField<OM::Object> parents { this };

    // Asked at each update while all parents live.
    OM::Field<std::function<Math::Point3()>> place { this };

    OM::Field<std::optional<POINT_annotation_parms_s>> onAnnotation { this };
};

// Stands where place says, now and after each model update.
SmartPoint* CreateSmartPoint(Tag part, const std::vector<Tag>& parents, std::function<Math::Point3()> place);

// Orientation with the given x direction and a y direction near the given one.
Tag CreateXform(const Math::Point3& point, const Math::Vector3& x, const Math::Vector3& y, Tag part = NULL_TAG);

Tag CreateCoordinateSystem(Tag xform, Tag part = NULL_TAG);

}
