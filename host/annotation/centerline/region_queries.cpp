#include "host/annotation/centerline/region_queries.h"

#include "host/object_model/schema.h"
#include "host/part/occurrences.h"

namespace Quor::Annot {

OM_SCHEMA(BaseRegion, OM::ModelClass);

bool BaseRegion::IsRegion(Tag object) { return OM::TagToTypedPointer<BaseRegion>(OCC_ask_original_of_occ(object)); }

bool BaseRegion::IsBoundaryGeometry(Tag object)
{
    return Boundary::GetRegionFromBoundaryCurve(OCC_ask_original_of_occ(object)) != NULL_TAG;
}

Tag Boundary::GetRegionFromBoundaryCurve(Tag object)
{
    const auto* curve = OM::TagToTypedPointer<Headless::GeometricEntity>(object);
    return curve ? OM_ask_object_tag(OM::Cast<BaseRegion>(curve->GetOwner())) : NULL_TAG;
}

}
