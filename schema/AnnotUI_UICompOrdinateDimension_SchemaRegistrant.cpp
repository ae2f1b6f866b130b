/*
 * Declares the schema of the AnnotUI ordinate dimension dialog, distinct from the PMIUI class of
 * that name.
 */
#include "annotation/dimension/AnnotUI_UICompOrdinateDimension.h"
#include "annotation/foreshortening/AnnotUI_UICompForeshorteningSymbol.h"
#include "host/object_model/schema.h"

namespace Quor::AnnotUI {

OM_SCHEMA(UICompOrdinateDimension, OM::Dialog,
    OM_ATTRIBUTE(0, m_foreshorteningSymbol),
    OM_ATTRIBUTE(1, m_expandDisabled));

}
