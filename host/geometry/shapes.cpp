/*
 * Builds points, curves, datum planes and simple bodies as entities that carry a Shape, and
 * measures, moves and reads them back. Creation runs through CreateEntity, which sets type and
 * part and then calls SetShape, where the extent is worked out from the shape and the entity is
 * logged for the model update. Bodies have no shape of their own: their faces and edges are
 * appended first, and Complete then derives the extent from the faces. ShapeOf reads the stored
 * shape, ShownShapeOf the shape in the place where a component shows it.
 */
#include "host/geometry/shapes.h"

#include <array>
#include <cmath>

#include "host/automation/description.h"
#include "host/math/angles.h"
#include "host/object_model/schema.h"
#include "host/part/model_update.h"
#include "host/part/occurrences.h"
#include "host/part/part_context.h"

namespace Quor {

using namespace Math;

namespace Headless {

OM_SCHEMA(GeometricEntity, OM::ModelClass);

namespace {

const Describer<GeometricEntity> s_describer([](const GeometricEntity& entity, Description& text) {
    const Shape& shape = entity.GetShape();
    text.Add("shape", shape.kind);
    // Written as bare arrays, so position alone tells the values apart: start, end, centre here,
    // and both radii before both angles below.
    text.Add("points", std::array { shape.start, shape.end, shape.centre });
    text.Add("through", shape.points);
    text.Add("axes", shape.matrix);
    text.Add("radii and angles", std::array { shape.radius, shape.secondRadius, shape.startAngle, shape.endAngle });
});

// The ends of an arc, and where it turns back along one of the axes.
void AddArc(GrowingBox& box, const Shape& arc, const Point3& centre, double from, double to)
{
    // The centre comes apart from the arc, so that one shape can be measured in several places,
    // such as both ends of a cylinder.
    const Vector3 x = Row(arc.matrix, 0) * arc.radius, y = Row(arc.matrix, 1) * arc.secondRadius;
    const auto add = [&](double angle) { box.Add(centre + x * std::cos(angle) + y * std::sin(angle)); };
    add(from);
    add(to);
    // A coordinate is extreme where the tangent of the angle is its y part over its x part, and
    // again each half turn. The inner loop starts at the first such angle that is not below from.
    // For a circle of radius 2 in the xy plane, from a quarter to three quarters of a turn, the
    // ends are (0, 2) and (0, -2); x turns at 0, ceil(0.5) = 1 shifts that to half a turn, and
    // (-2, 0) joins the box.
    for (double turn : { std::atan2(y.x, x.x), std::atan2(y.y, x.y), std::atan2(y.z, x.z) })
        for (double angle = turn + halfTurn * std::ceil((from - turn) / halfTurn); angle < to; angle += halfTurn)
            add(angle);
}

// Lives and dies with a component of a dialog, so that undo doesn't revive it either.
class TemporaryCurve : public GeometricEntity {
    OM_CLASS(TemporaryCurve, GeometricEntity)
protected:
    bool IsPersistent() const override { return false; }
};
OM_SCHEMA(TemporaryCurve, OM::ModelClass);

// Entity selects the class to create, while the result is handled as its base. SetShape comes
// last, so the entity is logged for update with its type, part and detail already in place.
template <class Entity = GeometricEntity>
GeometricEntity* CreateEntity(int type, int subtype, int detail, Shape shape, Tag part)
{
    auto* entity = OM::NewObject<Entity>();
    entity->SetEntityType(type, subtype);
    entity->SetOwningPart(part ? part : CONTEXT_ask_work_part());
    entity->detail = detail;
    entity->SetShape(std::move(shape));
    return entity;
}

// The entity type is RM_spline whatever the kind of the shape; EntityTypeOf gives the type that
// fits the shape itself.
template <class Curve> Tag CreateHidden(Shape shape, Tag part)
{
    GeometricEntity* curve = CreateEntity<Curve>(RM_spline, 0, 0, std::move(shape), part);
    curve->hidden = true;
    curve->SetNoJournal();
    return curve->GetTag();
}

// Starts with an empty shape and thus without a useful extent, until Complete is called after the
// last face.
GeometricEntity* CreateBody(Tag part) { return CreateEntity(RM_solid, RM_body, RM_any_body, {}, part); }

// The face goes into the part the body ended up in, which also holds when the body was created
// with part 0.
void AddFace(GeometricEntity* body, int detail, Shape shape)
{
    body->faces.Append(CreateEntity(RM_solid, RM_face, detail, std::move(shape), body->GetOwningPart()));
}

void AddEdge(GeometricEntity* body, int detail, Shape shape)
{
    body->edges.Append(CreateEntity(RM_solid, RM_edge, detail, std::move(shape), body->GetOwningPart()));
}

// A body reaches as far as its faces.
Tag Complete(GeometricEntity* body)
{
    GrowingBox box;
    for (const GeometricEntity* face : body->faces.GetRange())
        box.Add(face->extent->GetBox());
    // Set directly instead of through SetShape, because the body's own shape is empty and would
    // yield no box.
    body->extent = Extent(box.Get());
    return body->GetTag();
}

std::vector<Tag> TagsOf(const std::vector<GeometricEntity*>& entities)
{
    std::vector<Tag> tags;
    for (const GeometricEntity* entity : entities)
        tags.push_back(entity->GetTag());
    return tags;
}

}

// The start angle keeps its default of 0, so the circle runs over one full turn. Callers change
// the kind, radii or angles to get arcs, ellipses, discs and cylinder walls from it.
Shape MakeCircle(const Point3& centre, const Matrix3& axes, double radius)
{
    return { .kind = ShapeKind::Ellipse,
        .centre = centre,
        .matrix = axes,
        .radius = radius,
        .secondRadius = radius,
        .endAngle = fullTurn };
}

Shape Moved(Shape shape, const Vector3& by)
{
    // Shifts the three places whatever the kind, including those the kind doesn't use. Axes, radii
    // and angles are unaffected by a shift.
    for (Point3* point : { &shape.start, &shape.end, &shape.centre })
        *point = *point + by;
    for (Point3& point : shape.points)
        point = point + by;
    return shape;
}

Shape Moved(Shape shape, const Displacement& displacement)
{
    for (Point3* point : { &shape.start, &shape.end, &shape.centre })
        *point = displacement(*point);
    for (Point3& point : shape.points)
        point = displacement(point);
    // The angles can stay, since they count from the x direction of the matrix, which turns along.
    // Both radii take the same factor, so a circle remains a circle: 5 and 5 at scale 2 become 10
    // and 10.
    shape.matrix = displacement(shape.matrix);
    shape.radius *= displacement.GetScale();
    shape.secondRadius *= displacement.GetScale();
    return shape;
}

RM_entity_type_t EntityTypeOf(const Shape& curve)
{
    switch (curve.kind) {
    case ShapeKind::Point: return RM_point;
    case ShapeKind::Line: return RM_line;
    // An exact comparison suffices because MakeCircle stores one value twice. An ellipse created
    // with equal radii counts as an arc here, though its entity has the type RM_conic.
    case ShapeKind::Ellipse: return curve.radius == curve.secondRadius ? RM_arc : RM_conic;
    default: return RM_spline;
    }
}

BOX3_box BoxAround(const Shape& shape)
{
    GrowingBox box;
    switch (shape.kind) {
    case ShapeKind::None: break;
    case ShapeKind::Point: box.Add(shape.centre); break;
    case ShapeKind::Line:
        box.Add(shape.start);
        box.Add(shape.end);
        break;
    case ShapeKind::Ellipse: AddArc(box, shape, shape.centre, shape.startAngle, shape.endAngle); break;
    case ShapeKind::Polyline:
        for (const Point3& point : shape.points)
            box.Add(point);
        break;
    case ShapeKind::Plane:
        // The radii are half sides, so the four sign combinations give the corners.
        for (double alongX : { -shape.radius, shape.radius })
            for (double alongY : { -shape.secondRadius, shape.secondRadius })
                box.Add(shape.centre + Row(shape.matrix, 0) * alongX + Row(shape.matrix, 1) * alongY);
        break;
    // Passes a full turn itself, as the stored angles have no meaning for a face.
    case ShapeKind::Disc: AddArc(box, shape, shape.centre, 0, fullTurn); break;
    case ShapeKind::Cylinder:
        AddArc(box, shape, shape.start, 0, fullTurn);
        AddArc(box, shape, shape.end, 0, fullTurn);
        break;
    case ShapeKind::Sphere:
    case ShapeKind::Torus:
        // Both are a ring of centres thickened by a ball: the box of the ring, grown by the tube
        // radius in each direction. A sphere is the case of a ring with radius 0. A torus with
        // radii 10 and 2 around the z axis has a ring reaching 10 in x and y and 0 in z, so its
        // box reaches 12, 12 and 2 from the centre.
        const double tube = shape.kind == ShapeKind::Sphere ? shape.radius : shape.secondRadius;
        const Shape ring = MakeCircle({}, shape.matrix, shape.kind == ShapeKind::Sphere ? 0 : shape.radius);
        for (const double side : { -tube, tube })
            AddArc(box, ring, shape.centre + Vector3 { side, side, side }, 0, fullTurn);
        break;
    }
    return box.Get();
}

void GeometricEntity::SetShape(Shape shape)
{
    // Must precede the move below, which leaves the parameter without dependable contents.
    extent = Extent(BoxAround(shape));
    m_shape = std::move(shape);
    UPDATE_log_entity_to_update(GetTag());
}

const Shape& ShapeOf(Tag object)
{
    // Static, so that the returned reference stays valid after the call.
    static const Shape empty;
    const auto* entity = OM::TagToTypedPointer<GeometricEntity>(object);
    return entity ? entity->GetShape() : empty;
}

Shape ShownShapeOf(Tag object)
{
    if (!OCC_is_occurrence(object))
        return ShapeOf(object);
    // The geometry is stored once, with the original; the occurrence contributes just its
    // transform.
    return Moved(ShapeOf(OCC_ask_original_of_occ(object)), Displacement(OCC_ask_transform_of_occ(object)));
}

Tag CreatePoint(const Point3& at, Tag part)
{
    return CreateEntity(RM_point, 0, 0, { .kind = ShapeKind::Point, .centre = at }, part)->GetTag();
}

Tag CreateLine(const Point3& start, const Point3& end, Tag part)
{
    return CreateEntity(RM_line, 0, 0, { .kind = ShapeKind::Line, .start = start, .end = end }, part)->GetTag();
}

Tag CreateArc(const Point3& centre, double radius, double startAngle, double endAngle, const Matrix3& matrix, Tag part)
{
    Shape arc = MakeCircle(centre, matrix, radius);
    arc.startAngle = startAngle;
    // An arc has to rise from start to end, or AddArc finds no turning points in it. From 3/2 pi
    // to 1/2 pi becomes 3/2 pi to 5/2 pi. Equal angles stay as they are and give an arc without
    // length.
    arc.endAngle = endAngle < startAngle ? endAngle + fullTurn : endAngle;
    return CreateEntity(RM_arc, 0, 0, std::move(arc), part)->GetTag();
}

Tag CreateEllipse(const Point3& centre, double radius, double secondRadius, const Matrix3& matrix, Tag part)
{
    Shape shape = MakeCircle(centre, matrix, radius);
    shape.secondRadius = secondRadius;
    return CreateEntity(RM_conic, RM_ellipse, 0, std::move(shape), part)->GetTag();
}

Tag CreateSpline(const std::vector<Point3>& points, Tag part)
{
    return CreateEntity(RM_spline, 0, 0, { .kind = ShapeKind::Polyline, .points = points }, part)->GetTag();
}

Tag CreateHiddenCurve(Shape shape, Tag part) { return CreateHidden<GeometricEntity>(std::move(shape), part); }

Tag CreateTemporaryCurve(Shape shape, Tag part) { return CreateHidden<TemporaryCurve>(std::move(shape), part); }

Tag CreateDatumPlane(const Point3& centre, const Vector3& normal, Tag part)
{
    // Gives a square of 100 by 100 around the centre.
    constexpr double halfSide = 50;
    return CreateEntity(RM_datum_plane, 0, 0,
        { .kind = ShapeKind::Plane,
            .centre = centre,
            .matrix = UprightOrientation(normal),
            .radius = halfSide,
            .secondRadius = halfSide },
        part)
        ->GetTag();
}

Tag CreateBox(const Point3& corner, const Vector3& size, Tag part)
{
    GeometricEntity* body = CreateBody(part);
    const std::array<Vector3, 3> sides { Vector3 { size.x, 0, 0 }, { 0, size.y, 0 }, { 0, 0, size.z } };
    const Point3 centre = corner + size * 0.5;
    // Each axis contributes the two faces across it and the four edges along it, 6 and 12 in
    // total.
    for (int axis = 0; axis < 3; axis++) {
        const Vector3 &along = sides[axis], &second = sides[(axis + 1) % 3], &third = sides[(axis + 2) % 3];
        for (double outwards : { -1.0, 1.0 }) {
            const Matrix3 matrix = UprightOrientation(along * outwards);
            // The normal points out of the box. Rows 0 and 1 of the matrix lie in the face, and
            // their products with the size pick out the sides they run along, whichever row gets
            // which; abs removes the sign of a row that points backwards.
            AddFace(body, RM_planar_face,
                { .kind = ShapeKind::Plane,
                    .centre = centre + along * (outwards / 2),
                    .matrix = matrix,
                    .radius = std::abs(Dot(Row(matrix, 0), size)) / 2,
                    .secondRadius = std::abs(Dot(Row(matrix, 1), size)) / 2 });
        }
        // The four corners from which parallel edges start. For the x axis these are the corner
        // itself, then shifted by y, by z, and by both.
        for (const Vector3& shift : { Vector3 {}, second, third, second + third })
            AddEdge(body, RM_linear_edge,
                { .kind = ShapeKind::Line, .start = corner + shift, .end = corner + shift + along });
    }
    return Complete(body);
}

Tag CreateCylinder(const Point3& foot, const Vector3& axis, double radius, Tag part)
{
    GeometricEntity* body = CreateBody(part);
    const Point3 top = foot + axis;
    // The length of the axis is the height, so half of it leads to the middle of the wall.
    Shape wall = MakeCircle(foot + axis * 0.5, UprightOrientation(axis), radius);
    wall.kind = ShapeKind::Cylinder;
    wall.start = foot;
    wall.end = top;
    AddFace(body, RM_cylindrical_face, wall);

    for (const Point3& end : { foot, top }) {
        // The normal of either cap points away from the body. The comparison with foot is exact,
        // which works because end is a copy of it.
        Shape cap = MakeCircle(end, UprightOrientation(end == foot ? -axis : axis), radius);
        AddEdge(body, RM_circular_edge, cap);
        // The edge already has its own copy of the circle, so the same values can now serve for
        // the face it bounds.
        cap.kind = ShapeKind::Disc;
        AddFace(body, RM_planar_face, cap);
    }
    return Complete(body);
}

Tag CreateSphere(const Point3& centre, double radius, Tag part)
{
    GeometricEntity* body = CreateBody(part);
    AddFace(body, RM_spherical_face, { .kind = ShapeKind::Sphere, .centre = centre, .radius = radius });
    return Complete(body);
}

Tag CreateTorus(const Point3& centre, const Vector3& axis, double radius, double tubeRadius, Tag part)
{
    GeometricEntity* body = CreateBody(part);
    AddFace(body, RM_toroidal_face,
        { .kind = ShapeKind::Torus,
            .centre = centre,
            .matrix = UprightOrientation(axis),
            .radius = radius,
            .secondRadius = tubeRadius });
    return Complete(body);
}

std::vector<Tag> FacesOf(Tag body)
{
    const auto* entity = OM::TagToTypedPointer<GeometricEntity>(body);
    return entity ? TagsOf(entity->faces.GetRange()) : std::vector<Tag>();
}

std::vector<Tag> EdgesOf(Tag body)
{
    const auto* entity = OM::TagToTypedPointer<GeometricEntity>(body);
    return entity ? TagsOf(entity->edges.GetRange()) : std::vector<Tag>();
}

void Move(Tag object, const Vector3& by)
{
    auto* entity = OM::TagToTypedPointer<GeometricEntity>(object);
    if (!entity)
        return;
    // Faces and edges have none of their own, so the recursion ends after one level. They move
    // first, because Complete reads their new extents.
    for (Tag face : FacesOf(object))
        Move(face, by);
    for (Tag edge : EdgesOf(object))
        Move(edge, by);

    entity->SetShape(Moved(entity->GetShape(), by));
    // SetShape has just replaced the body's extent with that of an empty shape, so it is derived
    // again from the moved faces.
    if (!entity->faces.IsEmpty())
        Complete(entity);
}

}

void ES_ask_coordinates_of_point(Tag point, Point3& position)
{
    // For anything but a point the position keeps the value the caller gave it.
    if (const Headless::Shape& shape = Headless::ShapeOf(point); shape.kind == Headless::ShapeKind::Point)
        position = shape.centre;
}

void ES_ask_matrix_values_of_entity(Tag object, Matrix3& matrix)
{
    const auto* entity = OM::TagToTypedPointer<RM_displayable_entity>(object);
    matrix = entity ? entity->GetOrientation() : Matrix3();
}

}
