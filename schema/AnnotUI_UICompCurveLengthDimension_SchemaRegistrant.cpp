/*
 * Describes the dialog UICompCurveLengthDimension to the object model, with the foreshortening
 * symbol as its one attribute.
 */
#include "annotation/dimension/AnnotUI_UICompCurveLengthDimension.h"
#include "annotation/foreshortening/AnnotUI_UICompForeshorteningSymbol.h"
#include "host/object_model/schema.h"

namespace Quor::AnnotUI {

OM_SCHEMA(UICompCurveLengthDimension, OM::Dialog,
    OM_ATTRIBUTE(0, m_foreshorteningSymbol));

}
