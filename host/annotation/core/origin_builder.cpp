#include "host/annotation/core/origin_builder.h"

#include "host/annotation/core/plane_builder.h"
#include "host/object_model/schema.h"

namespace Quor::Annot {

OM_SCHEMA(OriginBuilder, OM::ModelClass);

OriginBuilder::OriginBuilder()
{
    m_Origin = OM::NewObject<SELECT_OBJECT>();
    m_Plane = OM::NewObject<PlaneBuilder>();
}

}
