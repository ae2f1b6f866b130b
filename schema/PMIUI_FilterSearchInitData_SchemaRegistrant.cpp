/*
 * Declares the filter search data schema, a model class.
 */
#include "host/object_model/schema.h"
#include "pmi/navigator/PMIUI_FilterSearchInitData.h"

namespace Quor::PMIUI {

OM_SCHEMA(FilterSearchInitData, OM::ModelClass,
    OM_ATTRIBUTE(0, m_activeColumn));

}
