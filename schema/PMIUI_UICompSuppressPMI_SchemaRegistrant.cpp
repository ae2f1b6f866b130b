/*
 * Describes UICompSuppressPMI to the object model as a dialog with five attributes, two of them
 * groups.
 */
#include "host/object_model/schema.h"
#include "pmi/tools/PMIUI_UICompSuppressPMI.h"

namespace Quor::PMIUI {

OM_SCHEMA(UICompSuppressPMI, OM::Dialog,
    OM_ATTRIBUTE(0, m_selectPMIGroup),
    OM_ATTRIBUTE(1, m_selectPMIObjects),
    OM_ATTRIBUTE(2, m_suppressionGroup),
    OM_ATTRIBUTE(3, m_suppressionMethod),
    OM_ATTRIBUTE(4, m_selectExpression));

}
