/*
 * Answers questions about the shape behind a tag: its kind, its axis and what it borders on.
 * Neighbours are found by place: curves by coinciding ends, faces by the middle of an edge that
 * lies on both. For an occurrence this search runs on the prototype, and the results are then
 * mapped back into its part occurrence.
 */
#include "host/geometry/shape_tests.h"

#include <algorithm>
#include <array>

#include "host/display/view_dependency.h"
#include "host/display/views.h"
#include "host/geometry/curve_evaluation.h"
#include "host/geometry/face_evaluation.h"
#include "host/geometry/features.h"
#include "host/geometry/shapes.h"
#include "host/part/occurrences.h"
#include "host/system/settings.h"

namespace Quor {

using Headless::Shape;
using Headless::ShapeKind;

namespace {

std::array<Math::Point3, 2> EndsOf(const Shape& shape)
{
    const Geometry::CurveWrapper curve(shape);
    return { curve.GetPoint(curve.ToParameter(0)), curve.GetPoint(curve.ToParameter(1)) };
}

}

// The radii must be exactly equal. When the result is false, centre and radius keep what they
// held.
bool CONSTRAINT_ask_circle_data(Tag object, Math::Point3& centre, double& radius)
{
    const Shape& shape = Headless::ShapeOf(object);
    if (shape.kind != ShapeKind::Ellipse || shape.radius != shape.secondRadius)
        return false;
    centre = shape.centre;
    radius = shape.radius;
    return true;
}

bool CONSTRAINT_is_face(Tag object) { return IsFace(Headless::ShownShapeOf(object)); }
bool CONSTRAINT_is_face_cylindrical(Tag object)
{
    // A feature's tag is turned down even when its shape is a cylinder.
    return Headless::ShownShapeOf(object).kind == ShapeKind::Cylinder && !FEAT_is_feature(object);
}
bool CONSTRAINT_is_face_spherical(Tag object) { return Headless::ShownShapeOf(object).kind == ShapeKind::Sphere; }
bool CONSTRAINT_is_face_toroidal(Tag object) { return Headless::ShownShapeOf(object).kind == ShapeKind::Torus; }

bool CONSTRAINT_is_circular(Tag object)
{
    const Shape shape = Headless::ShownShapeOf(object);
    return shape.kind == ShapeKind::Ellipse && shape.radius == shape.secondRadius;
}

bool CONSTRAINT_is_curve_closed(Tag object)
{
    const Shape shape = Headless::ShownShapeOf(object);
    // Without the test of length, a shape shrunk to a point would count as closed, as its ends
    // coincide.
    return Geometry::CurveWrapper(shape).GetLength() > 0 && Coincide(EndsOf(shape)[0], EndsOf(shape)[1]);
}

bool CONSTRAINT_is_face_perpendicular_to_view(Tag face, Tag view, const Math::Matrix3& axes)
{
    Math::Matrix3 seen = axes;
    if (VIEW_is_drafting_member(view))
        VIEW_ask_matrix(view, seen);
    const Shape shape = Headless::ShownShapeOf(face);
    // For unit rows the cross product is as long as the sine of the angle between them, so an axis
    // along the view direction passes in either sense.
    return shape.kind == ShapeKind::Cylinder
        && Length(Cross(Row(shape.matrix, 2), Row(seen, 2))) <= EQ_ask_number_tolerance();
}

void CONSTRAINT_ask_defining_axis(Tag face, const Math::Point3& near, Math::Point3& onAxis, Math::Vector3& axis)
{
    const Shape shape = Headless::ShownShapeOf(face);
    axis = Row(shape.matrix, 2);
    onAxis = h400(shape.centre, shape.centre + axis, near);
}

namespace {

// Looks around each end in turn, in the curve's view or else in its part. A curve that shares both
// ends, such as the other half of a circle, is found at each and listed twice.
std::vector<Tag> FindCurvesAtEnds(Tag curve)
{
    std::vector<Tag> neighbours;
    if (!EVC_initialize(curve).curve)
        return neighbours;
    const Tag view = ES_VDG_ask_first_view(curve),
              space = view ? view : OM::TagToTypedPointer<RM_entity>(curve)->GetOwningPart();
    for (const Math::Point3& end : EndsOf(Headless::ShapeOf(curve)))
        Headless::VisitEntities(space, Headless::WindowAround({}, end, EQ_ask_length_tolerance()), end, [&](Tag other) {
            const auto isHere = [&](const Math::Point3& otherEnd) { return Coincide(end, otherEnd); };
            if (other != curve && !RM_is_hidden(other) && EVC_initialize(other).curve
                && std::ranges::any_of(EndsOf(Headless::ShapeOf(other)), isHere))
                neighbours.push_back(other);
            return true;
        });
    return neighbours;
}

std::vector<Tag> FindFacesAtEdges(Tag face)
{
    std::vector<Tag> neighbours;
    const Tag body = OM_ask_object_tag(OM::TagToTypedPointer<Headless::GeometricEntity>(face)->GetBody());
    // The erasure removes the face itself and tells whether it was there; if so, what remains lies
    // across this edge. A face that shares several edges is listed once for each.
    for (const Tag edge : Headless::EdgesOf(body))
        if (std::vector<Tag> faces = Headless::FindFacesOfEdge(edge); std::erase(faces, face))
            neighbours.insert(neighbours.end(), faces.begin(), faces.end());
    return neighbours;
}

}

// The body of an occurrence is that of its prototype, mapped into the same part occurrence.
Tag ES_solid_ask_parent_body(Tag object)
{
    if (OCC_is_entity_occurrence(object))
        return OCC_ask_occ_of_proto_in_part_occ(
            ES_solid_ask_parent_body(OCC_ask_prototype_of_occ(object)), OCC_ask_parent_part_occ(object));
    const auto* entity = OM::TagToTypedPointer<Headless::GeometricEntity>(object);
    return entity ? OM_ask_object_tag(entity->GetBody()) : NULL_TAG;
}

std::vector<Tag> Headless::FindNeighbours(Tag object)
{
    const Tag prototype = OCC_ask_prototype_of_occ(object);
    std::vector<Tag> neighbours =
        IsFace(ShapeOf(prototype)) ? FindFacesAtEdges(prototype) : FindCurvesAtEnds(prototype);
    // The neighbours are prototypes so far; each is exchanged for its occurrence beside the
    // object.
    if (prototype != object)
        for (Tag& neighbour : neighbours)
            neighbour = OCC_ask_occ_of_proto_in_part_occ(neighbour, OCC_ask_parent_part_occ(object));
    return neighbours;
}

std::vector<Tag> Headless::FindFacesOfEdge(Tag edge)
{
    const auto* entity = OM::TagToTypedPointer<GeometricEntity>(edge);
    if (!entity || !entity->GetBody() || !EVC_initialize(edge).curve)
        return {};
    const Geometry::CurveWrapper curve(entity->GetShape());
    // The middle, because an end is a corner where faces without this edge may meet too.
    const Math::Point3 middle = curve.GetPoint(curve.ToParameter(0.5));
    std::vector<Tag> faces = FacesOf(entity->GetBody()->GetTag());
    std::erase_if(faces,
        [&](Tag face) { return !Coincide(middle, PointOnFace(ShapeOf(face), ClosestOnFace(ShapeOf(face), middle))); });
    return faces;
}

namespace ModlUtils {

namespace {

// Registered under the name that IsHybridModelingEnabled reads; the two must stay alike.
const System::SettingDefault s_hybridModeling(System::SettingKind::Preference, "HybridModeling", true);

}

bool IsHybridModelingEnabled()
{
    return System::Settings::GetLogical(System::SettingKind::Preference, "HybridModeling");
}

bool DoesInputTagBelongToHybridBody(Tag object)
{
    const auto* entity = OM::TagToTypedPointer<Headless::GeometricEntity>(object);
    // An object without a body is taken for the body itself, so that a body's own tag works too.
    const auto* body = entity && entity->GetBody() ? entity->GetBody() : entity;
    return body && body->hybrid;
}

}

}
