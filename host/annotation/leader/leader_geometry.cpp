#include "host/annotation/leader/leader_geometry.h"

#include "host/object_model/schema.h"

namespace Quor::Leader {

OM_SCHEMA(Geometry, OM::AbstractComponent);

}
