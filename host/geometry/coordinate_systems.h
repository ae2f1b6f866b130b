#pragma once

#include "host/geometry/smart_points.h"
#include "host/math/points_and_matrices.h"
#include "host/part/entity_records.h"

namespace Quor {

// Orientation object of a part, on which annotation planes and coordinate systems stand.
class XFORM_xform : public RM_entity {
    OM_CLASS(XFORM_xform, RM_entity)
public:
    OM::Field<Math::Point3> point { this };
    OM::Field<Math::Matrix3> matrix { this };  // Rows x, y, z

    void Recompute() override { dependence.Recompute(); }

    // Empty for an orientation that stands by itself.
    Headless::Dependence dependence { this };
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

// Stands on an xform, with which it moves, and is displayed as three axes.
class CSYSTEM_csystem : public RM_displayable_entity {
    OM_CLASS(CSYSTEM_csystem, RM_displayable_entity)
public:
    void Recompute() override;

    OM::OwnedField<CSYSTEM_xform_parms> parms { this };
};

// Parameters of a coordinate system, none for other objects.
OM::Object* SO_ask_parms(Tag smartObject);

}

namespace Quor::Headless {

// The y direction is made perpendicular to x. 0 when the two don't span a plane.
Tag CreateXform(const Math::Point3& point, const Math::Vector3& x, const Math::Vector3& y, Tag part = NULL_TAG);

// Keeps its place on a curve: the x direction is the tangent there, the z direction the curve's normal.
Tag CreateXformOnCurve(Tag curve, double fraction, Tag part = NULL_TAG);

Tag CreateCoordinateSystem(Tag xform, Tag part = NULL_TAG);

// The coordinate system that the user sees, as one of the work part. For one of another part that is a hidden one,
// which stands where the user sees the other and follows it.
Tag CoordinateSystemInWorkPart(Tag shown);

}
