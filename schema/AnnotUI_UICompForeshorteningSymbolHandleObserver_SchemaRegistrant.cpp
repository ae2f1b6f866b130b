/*
 * Declares the schema of the foreshortening handle observer: two parameters, a range to exclude
 * and a value.
 */
#include "annotation/foreshortening/AnnotUI_UICompForeshorteningSymbolHandleObserver.h"
#include "host/object_model/schema.h"

namespace Quor::AnnotUI {

OM_SCHEMA(UICompForeshorteningSymbolHandleObserver, OM::Component, OM_ATTRIBUTE(0, m_startParam),
    OM_ATTRIBUTE(1, m_endParam), OM_ATTRIBUTE(2, m_paramRangeToExclude), OM_ATTRIBUTE(3, m_valueInRange));

}
