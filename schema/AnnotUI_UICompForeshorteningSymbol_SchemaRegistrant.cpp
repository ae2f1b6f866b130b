/*
 * Declares the schema of the foreshortening symbol component, which several dialog schemas here
 * list as an attribute.
 */
#include "annotation/foreshortening/AnnotUI_UICompForeshorteningSymbol.h"
#include "host/object_model/schema.h"

namespace Quor::AnnotUI {

OM_SCHEMA(UICompForeshorteningSymbol, OM::Component, OM_ATTRIBUTE(0, m_handleComps),
    OM_ATTRIBUTE(1, m_handleDataManager), OM_ATTRIBUTE(2, m_inRubberBand), OM_ATTRIBUTE(3, m_lockHandlesCreation));

}
