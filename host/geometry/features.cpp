/*
 * Finds the feature behind an object and builds holes. Lookups first step from an occurrence to
 * its original; a face or an edge then leads to its feature through its body. CreateHole takes its
 * geometry from a temporary cylinder, whose wall and edges move to the new hole before the
 * cylinder is deleted.
 */
#include "host/geometry/features.h"

#include "host/object_model/schema.h"
#include "host/part/occurrences.h"

namespace Quor {

OM_SCHEMA(FEAT_feature, OM::ModelClass);

const FEAT_feature* MOD_UI_ask_frec_of_disp_entity(Tag object)
{
    const auto* entity = OM::TagToTypedPointer<Headless::GeometricEntity>(OCC_ask_original_of_occ(object));
    return entity ? OM::Cast<FEAT_feature>(entity->GetBody()) : nullptr;
}

FEAT_feature::Status FEAT_ask_object_status(Tag object)
{
    const FEAT_feature* feature = MOD_UI_ask_frec_of_disp_entity(object);
    return feature ? feature->status.Get() : FEAT_feature::upToDate;
}

bool FEAT_is_feature(Tag object) { return OM::TagToTypedPointer<FEAT_feature>(OCC_ask_original_of_occ(object)); }

}

namespace Quor::Headless {

OM_SCHEMA(HoleFeature, OM::ModelClass);

Tag CreateHole(const Math::Point3& mouth, const Math::Vector3& depth, double diameter, const UString& thread,
    double threadDepth, Tag part)
{
    auto* plug = OM::TagToTypedPointer<GeometricEntity>(CreateCylinder(mouth, depth, diameter / 2, part));
    auto* hole = OM::NewObject<HoleFeature>();
    hole->SetEntityType(RM_feature, 0);
    hole->SetOwningPart(plug->GetOwningPart());
    // A thread named "M10x1.5" makes the kind FEAT_thread, an empty name FEAT_hole.
    hole->detail = thread.empty() ? FEAT_hole : FEAT_thread;
    hole->SetThread(thread);
    hole->SetThreadDepth(threadDepth);

    // It has the wall and the edges of the cylinder that would fill it.
    GeometricEntity* wall = plug->faces.GetNth(0);
    plug->faces.Detach(0);
    hole->faces.Append(wall);
    hole->SetShape(wall->GetShape());
    for (GeometricEntity* edge : plug->edges.GetRange()) {
        // The edge in hand is at index 0, since those before it have already been detached.
        plug->edges.Detach(0);
        hole->edges.Append(edge);
    }
    // Comes last: by now the wall and the edges belong to the hole.
    OM_delete_object(plug);
    return hole->GetTag();
}

std::vector<Shape> HoleFeature::GetOutline() const
{
    std::vector outline { GetShape() };
    for (const GeometricEntity* edge : edges.GetRange())
        outline.push_back(edge->GetShape());
    return outline;
}

const HoleFeature* FindHole(Tag object) { return OM::TagToTypedPointer<HoleFeature>(OCC_ask_original_of_occ(object)); }

}
