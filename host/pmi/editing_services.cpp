#include "host/pmi/editing_services.h"

#include "host/object_model/schema.h"

namespace Quor {

OM_SCHEMA(UI_PMIAO_data, OM::ModelClass);
OM_SCHEMA(Pmi::TextEditorData, OM::ModelClass);

}
