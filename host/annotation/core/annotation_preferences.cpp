#include "host/annotation/core/annotation_preferences.h"

#include "host/object_model/schema.h"

namespace Quor {

OM_SCHEMA(ANNOT_module_root, OM::ModelClass);

}

namespace Quor::Annot {

OM_SCHEMA(AnnotationRoot, OM::ModelClass);

}
