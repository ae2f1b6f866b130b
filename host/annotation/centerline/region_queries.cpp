#include "host/annotation/centerline/region_queries.h"

#include "host/object_model/schema.h"

namespace Quor::Annot {

OM_SCHEMA(BaseRegion, OM::ModelClass);

bool BaseRegion::IsBoundaryGeometry(Tag object) { return Boundary::GetRegionFromBoundaryCurve(object) != NULL_TAG; }

Tag Boundary::GetRegionFromBoundaryCurve(Tag object)
{
    if (const auto* entity = OM::TagToTypedPointer<RM_entity>(object))
        for (const Tag follower : entity->GetFollowers())
            if (OM::TagToTypedPointer<BaseRegion>(follower))
                return follower;
    return NULL_TAG;
}

}
