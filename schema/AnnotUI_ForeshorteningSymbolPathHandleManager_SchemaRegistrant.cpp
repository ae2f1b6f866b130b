/*
 * Describes a manager and its parameter data to the object model.
 */
#include "annotation/foreshortening/AnnotUI_ForeshorteningSymbolPathHandleManager.h"
#include "host/object_model/schema.h"

namespace Quor::AnnotUI {

OM_NAMED_SCHEMA(
    ForeshorteningSymbolPathHandleManager, OM::Component, { .word = 6 }, OM_ATTRIBUTE(0, m_symbolHandleData));

// Takes the manager's name as its schemaName, with word 7 beside the manager's 6. Its attributes
// are numbered from 1, not 0.
OM_NAMED_SCHEMA(ForeshorteningSymbolPathHandleParamData, OM::Component,
    (OM::ClassNames { .schemaName = OM::TypeName<ForeshorteningSymbolPathHandleManager>::value, .word = 7 }),
    OM_ATTRIBUTE(1, m_symbol), OM_ATTRIBUTE(2, m_symbolParam), OM_ATTRIBUTE(3, m_pathStartParam),
    OM_ATTRIBUTE(4, m_pathEndParam), OM_ATTRIBUTE(5, m_curve));

}
