#include "host/pmi/region.h"

#include "host/object_model/schema.h"

namespace Quor::PMI {

OM_SCHEMA(Region, OM::ModelClass);
OM_SCHEMA(TargetRegionData, OM::ModelClass);

TargetRegionData* TargetRegionDataFactory::object(Tag part)
{
    auto* request = OM::NewObject<TargetRegionData>();
    request->SetOwningPart(part);
    return request;
}

}
