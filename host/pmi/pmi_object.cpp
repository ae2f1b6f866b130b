#include "host/pmi/pmi_object.h"

#include "host/object_model/schema.h"

namespace Quor::PMI {

OM_SCHEMA(PmiObject, OM::ModelClass);

}
