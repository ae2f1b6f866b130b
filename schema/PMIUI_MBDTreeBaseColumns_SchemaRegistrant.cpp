/*
 * Registers the tree column base class and gives its title getter a body that only raises an
 * error.
 */
#include "host/object_model/schema.h"
#include "pmi/navigator/PMIUI_AbstractMethod.h"
#include "pmi/navigator/PMIUI_MBDTreeBaseColumns.h"

namespace Quor::PMIUI {

OM_SCHEMA(MBDTreeBaseColumns, OM::AbstractModelClass,
    OM_ATTRIBUTE(0, m_isFiltered));

UString MBDTreeBaseColumns::GetColumnTitle() { RaiseAbstractMethod("MBDTreeBaseColumns::GetColumnTitle", this); }

}
