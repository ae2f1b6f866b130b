/*
 * Declares the schema of the PMI query dialog, with three attributes at 4 to 6 for what a query
 * includes.
 */
#include "host/object_model/schema.h"
#include "pmi/tools/PMIUI_QueryPmi.h"

namespace Quor::PMIUI {

OM_SCHEMA(QueryPmi, OM::Dialog,
    OM_ATTRIBUTE(0, m_geometry),
    OM_ATTRIBUTE(1, m_createQueryResultsView),
    OM_ATTRIBUTE(2, m_topGroup),
    OM_ATTRIBUTE(3, m_includeGroup),
    OM_ATTRIBUTE(4, m_areAttachedPMIIncluded),
    OM_ATTRIBUTE(5, m_areReferencingMemberObjectsIncluded),
    OM_ATTRIBUTE(6, m_areAllOccurrencesIncluded));

}
