/*
 * Declares the filter search dialog schema, with one attribute.
 */
#include "host/object_model/schema.h"
#include "pmi/navigator/PMIUI_UICompFilterSearch.h"

namespace Quor::PMIUI {

OM_SCHEMA(UICompFilterSearch, OM::Dialog,
    OM_ATTRIBUTE(0, m_filterSearch));

}
