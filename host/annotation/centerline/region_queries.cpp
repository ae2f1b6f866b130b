#include "host/annotation/centerline/region_queries.h"

#include <algorithm>

#include "host/object_model/schema.h"

namespace Quor::Annot {

OM_SCHEMA(BaseRegion, OM::ModelClass);

bool BaseRegion::IsBoundaryGeometry(Tag object)
{
    const auto* entity = OM::TagToTypedPointer<RM_entity>(object);
    return entity && std::ranges::any_of(entity->GetFollowers(), OM::TagToTypedPointer<BaseRegion>);
}

}
