#pragma once

#include <numbers>
#include <vector>

#include "host/math/boxes_and_planes.h"
#include "host/math/displacement.h"
#include "host/part/entity_records.h"

namespace Quor::Headless {

enum class ShapeKind { None, Point, Line, Ellipse, Polyline, Plane, Disc, Cylinder, Sphere, Torus };

// Geometry of one object, in absolute coordinates. A circle is an ellipse with equal radii.
struct Shape {
    ShapeKind kind = ShapeKind::None;
    Math::Point3 start {}, end {};  // Of a line; of a cylinder's axis
    Math::Point3 centre {};         // Also the place of a point

    // Axes of an ellipse and of faces; the z direction is the normal of a plane and a disc.
    Math::Matrix3 matrix {};

    // Along the x and y direction; half the sides of a plane; of the ring and the tube of a torus.
    double radius = 0, secondRadius = 0;

    double startAngle = 0, endAngle = 0;  // Radians from the x direction, rising
    std::vector<Math::Point3> points {};  // A spline is the polyline through its points
};

// Points, curves, datum planes, and bodies with their faces and edges; the entity type says which.
class GeometricEntity : public RM_displayable_entity {
    OM_CLASS(GeometricEntity, RM_displayable_entity)
public:
    const Shape& GetShape() const { return m_shape; }
    void SetShape(Shape shape);

    Math::Matrix3 GetOrientation() const override { return m_shape->matrix; }

    // Of a body.
    OM::OwnedArrayField<GeometricEntity> faces { this };
    OM::OwnedArrayField<GeometricEntity> edges { this };
    OM::Field<bool> hybrid { this };

    // Of a face or an edge, none for others.
    const GeometricEntity* GetBody() const { return OM::Cast<GeometricEntity>(GetOwner()); }

protected:
    // For a curve that nobody searches for and nothing follows.
    void SetUnseenShape(Shape shape) { m_shape = std::move(shape); }

private:
    OM::Field<Shape> m_shape { this };
};

// Empty for an object without geometry.
const Shape& ShapeOf(Tag object);

// Also of an occurrence, where its component shows it.
Shape ShownShapeOf(Tag object);

// The whole circle, in the xy plane of the axes.
Shape MakeCircle(const Math::Point3& centre, const Math::Matrix3& axes, double radius);

Shape Moved(Shape shape, const Math::Vector3& by);
Shape Moved(Shape shape, const Math::Displacement& displacement);

// What filters take a point or curve of this shape for.
RM_entity_type_t EntityTypeOf(const Shape& curve);

BOX3_box BoxAround(const Shape& shape);

// New geometry of the work part, unless a part is given.
Tag CreatePoint(const Math::Point3& at, Tag part = NULL_TAG);
Tag CreateLine(const Math::Point3& start, const Math::Point3& end, Tag part = NULL_TAG);
Tag CreateArc(const Math::Point3& centre, double radius, double startAngle = 0, double endAngle = 2 * std::numbers::pi,
    const Math::Matrix3& matrix = {}, Tag part = NULL_TAG);
Tag CreateEllipse(const Math::Point3& centre, double radius, double secondRadius, const Math::Matrix3& matrix = {},
    Tag part = NULL_TAG);
Tag CreateSpline(const std::vector<Math::Point3>& points, Tag part = NULL_TAG);
Tag CreateDatumPlane(const Math::Point3& centre, const Math::Vector3& normal, Tag part = NULL_TAG);

// A hidden curve outside the journal; its owner deletes it.
Tag CreateHiddenCurve(Shape shape, Tag part = NULL_TAG);

// The same for a component, which no undo revives.
Tag CreateTemporaryCurve(Shape shape, Tag part = NULL_TAG);

// A body with its faces and edges.
Tag CreateBox(const Math::Point3& corner, const Math::Vector3& size, Tag part = NULL_TAG);
Tag CreateCylinder(const Math::Point3& foot, const Math::Vector3& axis, double radius, Tag part = NULL_TAG);
Tag CreateSphere(const Math::Point3& centre, double radius, Tag part = NULL_TAG);
Tag CreateTorus(
    const Math::Point3& centre, const Math::Vector3& axis, double radius, double tubeRadius, Tag part = NULL_TAG);

std::vector<Tag> FacesOf(Tag body);
std::vector<Tag> EdgesOf(Tag body);

// Moves geometry, a body with its faces and edges; what follows it moves at the next model update.
void Move(Tag object, const Math::Vector3& by);

}

namespace Quor {

// Position of a point object.
void ES_ask_coordinates_of_point(Tag point, Math::Point3& position);

// Orientation of an arc or annotation, rows x, y, z; identity when it has none.
void ES_ask_matrix_values_of_entity(Tag object, Math::Matrix3& matrix);

}
