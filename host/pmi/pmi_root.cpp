#include "host/pmi/pmi_root.h"

#include "host/object_model/schema.h"

namespace Quor::PMI {

OM_SCHEMA(AnnotationPlaneData, OM::ModelClass);
OM_SCHEMA(Root, OM::ModelClass);

}
