#include "host/annotation/core/glue_builder.h"

#include "host/object_model/schema.h"

namespace Quor::Annot {

OM_SCHEMA(GlueBuilder, OM::AbstractModelClass);

}
