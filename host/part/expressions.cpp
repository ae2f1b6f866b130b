#include "host/part/expressions.h"

#include "host/object_model/schema.h"

namespace Quor {

OM_SCHEMA(EXP_expression, OM::ModelClass);

}
