/*
 * Makes smart points, directions, transforms and coordinate systems for the interfaces, and moves
 * points. Apart from CreateScalar, the methods wrap a Headless function in an action and give it
 * to Call or CallForCode with their name and arguments. Numbers come in as Scalar objects:
 * CreateScalar makes one, and the point operation that takes it reads and deletes it.
 * CreateCoordinateSystem needs an xform made first, returns a code and hands its result out
 * through a pointer.
 */
#include "host/interfaces/points_and_sections.h"

#include "host/geometry/coordinate_systems.h"
#include "host/geometry/directions.h"
#include "host/geometry/smart_points.h"
#include "host/object_model/schema.h"

namespace Quor::JA {

namespace {

const JAM::InterfaceRegistrant<Point> s_point;
const JAM::InterfaceRegistrant<ScalarCollection> s_scalars;
const JAM::InterfaceRegistrant<PointCollection> s_points;
const JAM::InterfaceRegistrant<DirectionCollection> s_directions;
const JAM::InterfaceRegistrant<XformCollection> s_xforms;
const JAM::InterfaceRegistrant<CoordinateSystemCollection> s_systems;

// A model class of its own, so that a number can travel from one call to the next as a tag.
class Scalar : public OM::TaggedObject {
    OM_CLASS(Scalar, OM::TaggedObject)
public:
    OM::Field<double> value { this };
};
OM_SCHEMA(Scalar, OM::ModelClass);

// The point that is made keeps the number, and the scalar goes.
double TakeValue(Tag scalar)
{
    Scalar* taken = OM::TagToTypedPointer<Scalar>(scalar);
    // A tag that is no scalar counts as 0.0, which for CreatePointOnCurve is the start of the
    // curve.
    const double value = taken ? taken->value : 0.0;
    // Deleted after the read, since the value goes with the object; a second point needs a new
    // scalar.
    OM_delete_object(taken);
    return value;
}

}

void Point::SetCoordinates(Tag point, const Math::Point3& position)
{
    // Move takes a shift, not a target: from centre (1, 2, 0) to position (4, 2, 0) it is (3, 0,
    // 0).
    const auto move = [&] { Headless::Move(point, position - Headless::ShapeOf(point).centre); };
    Call(__func__, move, point, position);
}

Tag ScalarCollection::CreateScalar(Tag part, double value, int updateOption)
{
    const auto create = [=] {
        Scalar* scalar = OM::NewObject<Scalar>();
        // The part has to be set here, because NewObject is not told of it.
        scalar->SetOwningPart(part);
        scalar->value = value;
        return scalar->GetTag();
    };
    return Call(__func__, create, part, value, updateOption);
}

Tag PointCollection::CreatePoint(Tag part, const Math::Point3& position, int updateOption)
{
    return Call(
        __func__, [&] { return Headless::CreatePoint(position, part); }, part, position, updateOption);
}

Tag PointCollection::CreatePointOnCurve(Tag part, Tag curve, Tag scalar, int updateOption)
{
    // The scalar is used up before the point is tried, so it is gone even when the curve yields
    // none.
    const auto create = [=] { return Headless::CreatePointOnCurve(part, curve, TakeValue(scalar)); };
    return Call(__func__, create, part, curve, scalar, updateOption);
}

Tag PointCollection::CreatePointOnFace(Tag part, Tag face, Tag scalarU, Tag scalarV, int updateOption)
{
    const auto create = [=] {
        // The declaration reads U before V, and the two scalars must differ, as the first read
        // deletes its own.
        const double u = TakeValue(scalarU), v = TakeValue(scalarV);
        return Headless::CreatePointOnFace(part, face, u, v);
    };
    return Call(__func__, create, part, face, scalarU, scalarV, updateOption);
}

Tag PointCollection::CreateArcCenterPoint(Tag part, Tag object, int updateOption)
{
    return Call(
        __func__, [=] { return Headless::CreateArcCentrePoint(part, object); }, part, object, updateOption);
}

Tag PointCollection::CreatePointFromObject(Tag part, Tag object, int option, int updateOption)
{
    const auto create = [=] { return Headless::CreatePointFromObject(part, object); };
    return Call(__func__, create, part, object, option, updateOption);
}

Tag PointCollection::CreatePointOnAnnotation(
    Tag part, Tag annotation, int positionKind, int blockKind, Tag scalar, int updateOption)
{
    const auto create = [=] {
        // The point starts as an ordinary object point and gets its place on the annotation
        // afterwards.
        const Tag point = Headless::CreatePointFromObject(part, annotation);
        // Built ahead of the check below, so the scalar is consumed even when the tag is no
        // SmartPoint.
        const POINT_annotation_parms_s place { annotation, positionKind, blockKind, TakeValue(scalar) };
        if (auto* onAnnotation = OM::TagToTypedPointer<Headless::SmartPoint>(point))
            onAnnotation->onAnnotation = place;
        return point;
    };
    return Call(__func__, create, part, annotation, positionKind, blockKind, scalar, updateOption);
}

Tag PointCollection::CreateQuadrantPoint(Tag part, Tag curve, int quadrant, int updateOption)
{
    const auto create = [=] { return Headless::CreateQuadrantPoint(part, curve, quadrant); };
    return Call(__func__, create, part, curve, quadrant, updateOption);
}

Tag PointCollection::CreateIntersectionPoint(
    Tag part, Tag first, Tag second, const Math::Point3& near, int updateOption)
{
    // Captured by reference, near is not copied, so the action must run before this method
    // returns.
    const auto create = [&] { return Headless::CreateIntersectionPoint(part, first, second, near); };
    return Call(__func__, create, part, first, second, near, updateOption);
}

Tag PointCollection::CreatePointNearObject(
    Tag part, const Math::Point3& position, Tag object, Tag view, int updateOption)
{
    const auto create = [&] { return Headless::CreatePointNearObject(part, position, object); };
    return Call(__func__, create, part, position, object, view, updateOption);
}

Tag DirectionCollection::CreateDirection(const Math::Point3& point, const Math::Vector3& vector)
{
    return Call(
        __func__, [&] { return Headless::CreateDirection(point, vector); }, point, vector);
}

Tag DirectionCollection::CreateDirectionOf(Tag object, const Math::Vector3& planeNormal)
{
    return Call(
        __func__, [&] { return Headless::CreateDirectionOf(object, planeNormal); }, object, planeNormal);
}

Tag DirectionCollection::CreateDirectionBetween(Tag from, Tag to, const Math::Vector3& planeNormal)
{
    return Call(
        __func__, [&] { return Headless::CreateDirectionBetween(from, to, planeNormal); }, from, to, planeNormal);
}

Tag XformCollection::CreateXform(Tag part, const Math::Point3& origin, const Math::Vector3& x, const Math::Vector3& y,
    int updateOption, double scale)
{
    const auto create = [&] { return Headless::CreateXform(origin, x, y, part); };
    return Call(__func__, create, part, origin, x, y, updateOption, scale);
}

int CoordinateSystemCollection::CreateCoordinateSystem(Tag part, Tag xform, int updateOption, Tag* csys)
{
    const auto create = [=] {
        *csys = Headless::CreateCoordinateSystem(xform, part);
        // A NULL_TAG turns into code 1, a system that was made into 0.
        return *csys ? 0 : 1;
    };
    *csys = NULL_TAG;
    // The output was cleared just before, so the caller reads NULL_TAG and no leftover if the
    // action breaks off early.
    return CallForCode(__func__, create, part, xform, updateOption);
}

}
