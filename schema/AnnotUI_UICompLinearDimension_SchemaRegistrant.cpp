/*
 * Declares the schema of the linear dimension dialog, with a driving attribute at 0 and
 * foreshortening at 1.
 */
#include "annotation/dimension/AnnotUI_UICompLinearDimension.h"
#include "annotation/foreshortening/AnnotUI_UICompForeshorteningSymbol.h"
#include "host/blocks/dimension/driving_value_block.h"
#include "host/object_model/schema.h"

namespace Quor::AnnotUI {

OM_SCHEMA(UICompLinearDimension, OM::Dialog,
    OM_ATTRIBUTE(0, m_driving),
    OM_ATTRIBUTE(1, m_foreshorteningSymbol));

}
