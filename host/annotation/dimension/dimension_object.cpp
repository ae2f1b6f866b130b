#include "host/annotation/dimension/dimension_object.h"

#include "host/object_model/schema.h"

namespace Quor {

namespace Annot {

OM_SCHEMA(BaseDimension, OM::AbstractModelClass);
OM_SCHEMA(MeasurementDimension, OM::ModelClass);
OM_SCHEMA(BaseParallelDimension, OM::ModelClass);
OM_SCHEMA(DimensionSet, OM::ModelClass);

}

bool DIM_SET_is_member_of_chain_or_baseline(Tag dimension)
{
    return !OM_ask_top_objects_referencing(TAG_ask_pointer_of_tag(dimension), Annot::DimensionSet::ThisClassId).empty();
}

}
