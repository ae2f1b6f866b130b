#include "host/annotation/core/plane_builder.h"

#include "host/object_model/schema.h"

namespace Quor::Annot {

OM_SCHEMA(PlaneBuilder, OM::ModelClass);

}
