/*
 * Declares the schema of the enterprise identification dialog, with five attributes from title to
 * cage code.
 */
#include "host/object_model/schema.h"
#include "pmi/attribute/PMIUI_UICompEnterpriseIdentification.h"

namespace Quor::PMIUI {

OM_SCHEMA(UICompEnterpriseIdentification, OM::Dialog,
    OM_ATTRIBUTE(0, m_title),
    OM_ATTRIBUTE(1, m_companyName),
    OM_ATTRIBUTE(2, m_division),
    OM_ATTRIBUTE(3, m_companyAddress),
    OM_ATTRIBUTE(4, m_cageCode));

}
