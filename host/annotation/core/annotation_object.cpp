#include "host/annotation/core/annotation_object.h"

#include "host/object_model/schema.h"

namespace Quor {

OM_SCHEMA(ANNOT_annotation, OM::ModelClass);

}
