/*
 * Declares the schema of the Kova link dialog, in which target part, source part and selected PMI
 * each follow their own group.
 */
#include "host/object_model/schema.h"
#include "pmi/tools/PMIUI_UICompKovaLink.h"

namespace Quor::PMIUI {

OM_SCHEMA(UICompKovaLink, OM::Dialog,
    OM_ATTRIBUTE(0, m_targetPartGroup),
    OM_ATTRIBUTE(1, m_targetPart),
    OM_ATTRIBUTE(2, m_sourcePartGroup),
    OM_ATTRIBUTE(3, m_sourcePart),
    OM_ATTRIBUTE(4, m_selectedPMIGroup),
    OM_ATTRIBUTE(5, m_selectedPMI),
    OM_ATTRIBUTE(6, m_sourceViewList),
    OM_ATTRIBUTE(7, m_settingsGroup),
    OM_ATTRIBUTE(8, m_geometryTypeToKOVALink),
    OM_ATTRIBUTE(9, m_rootPartContext));

}
