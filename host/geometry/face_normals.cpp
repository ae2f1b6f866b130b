/*
 * Turns a point made on a face into the outward normal at that place: the point's only parent
 * gives the face, and the spot on it closest to the point gives the parameters.
 */
#include "host/geometry/face_normals.h"

#include "host/geometry/face_evaluation.h"
#include "host/geometry/smart_points.h"

namespace Quor::Headless {

std::optional<Math::Vector3> AskFaceNormalAt(Tag tag)
{
    const auto* point = OM::TagToTypedPointer<SmartPoint>(tag);
    const std::vector<RM_entity*> parents = point ? point->dependence.GetParents() : std::vector<RM_entity*>();
    if (parents.size() != 1)
        return std::nullopt;
    const Shape face = ShownShapeOf(OM_ask_object_tag(parents.front()));
    return IsFace(face) ? std::optional(NormalOfFace(face, ClosestOnFace(face, point->GetShape().centre)))
                        : std::nullopt;
}

}
