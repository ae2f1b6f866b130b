/*
 * Declares the schema of one foreshortening symbol handle, which lists its observer as an
 * attribute.
 */
#include "annotation/foreshortening/AnnotUI_UICompForeshorteningSymbolHandle.h"
#include "host/object_model/schema.h"

namespace Quor::AnnotUI {

OM_SCHEMA(UICompForeshorteningSymbolHandle, OM::Component, OM_ATTRIBUTE(0, m_handle),
    OM_ATTRIBUTE(1, m_pathHandleObserver), OM_ATTRIBUTE(2, m_elements));

}
