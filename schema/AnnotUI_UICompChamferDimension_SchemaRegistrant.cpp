/*
 * Describes the dialog UICompChamferDimension to the object model; its own list holds just the
 * foreshortening symbol.
 */
#include "annotation/dimension/AnnotUI_UICompChamferDimension.h"
#include "annotation/foreshortening/AnnotUI_UICompForeshorteningSymbol.h"
#include "host/object_model/schema.h"

namespace Quor::AnnotUI {

OM_SCHEMA(UICompChamferDimension, OM::Dialog,
    OM_ATTRIBUTE(0, m_foreshorteningSymbol));

}
