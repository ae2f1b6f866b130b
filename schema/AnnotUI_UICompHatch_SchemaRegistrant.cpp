/*
 * Declares the schema of the hatch component, including its margins and focus handle.
 */
#include "annotation/hatch/AnnotUI_UICompHatch.h"
#include "host/object_model/schema.h"

namespace Quor::AnnotUI {

OM_SCHEMA(UICompHatch, OM::Component,
    OM_ATTRIBUTE(0, m_marginValue),
    OM_ATTRIBUTE(1, m_individualMargin),
    OM_ATTRIBUTE(2, m_focusHandle));

}
