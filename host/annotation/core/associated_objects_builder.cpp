#include "host/annotation/core/associated_objects_builder.h"

#include <algorithm>
#include <numeric>

#include "host/annotation/core/associativity.h"
#include "host/geometry/curve_evaluation.h"
#include "host/geometry/face_evaluation.h"
#include "host/geometry/shapes.h"
#include "host/object_model/schema.h"

namespace Quor::Annot {

OM_SCHEMA(AssociatedObjectsBuilder, OM::ModelClass);
OM_SCHEMA(AssociatedObjectsSetsBuilder, OM::ModelClass);

namespace {

bool LiesOn(const Math::Point3& point, Tag face)
{
    const Headless::Shape& shape = Headless::ShapeOf(face);
    return Distance(point, PointOnFace(shape, ClosestOnFace(shape, point))) <= EQ_ask_length_tolerance();
}

// The first face of the body that an edge bounds; 0 for other objects.
Tag FindFaceOf(Tag edge)
{
    const auto* entity = OM::TagToTypedPointer<Headless::GeometricEntity>(edge);
    const EVC_evaluator_s curve = EVC_initialize(edge);
    if (!entity || !entity->GetBody() || !curve.curve)
        return NULL_TAG;
    const Math::Point3 middle = Geometry::CurveWrapper(curve).GetPoint(std::midpoint(curve.t0, curve.t1));
    const std::vector<Tag> faces = Headless::FacesOf(entity->GetBody()->GetTag());
    const auto found = std::ranges::find_if(faces, [&](Tag face) { return LiesOn(middle, face); });
    return found == faces.end() ? NULL_TAG : *found;
}

}

AssociatedObjectsBuilder::AssociatedObjectsBuilder()
{
    m_Orvoobjects = OM::NewObject<SELECT_OBJECT_LIST>();
    m_InUse = true;
}

bool AssociatedObjectsBuilder::Contains(Tag object) const
{
    const std::vector<Tag> objects = AskObjects();
    return std::ranges::find(objects, object) != objects.end();
}

bool AssociatedObjectsBuilder::InferObject(Tag picked, Tag& object) const
{
    if (!TAG_ask_pointer_of_tag(picked) || AssociativityUtils::InferScreenPositionAssociativity(picked))
        return false;
    const Tag face = FindFaceOf(picked);
    object = face ? face : picked;
    return true;
}

AssociatedObjectsSetsBuilder::AssociatedObjectsSetsBuilder()
{
    m_ObjectsSet1 = OM::NewObject<AssociatedObjectsBuilder>();
    m_ObjectsSet2 = OM::NewObject<AssociatedObjectsBuilder>();
}

}
