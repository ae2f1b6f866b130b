/*
 * Declares the schema of the FCF indicator, a component rather than a dialog, with six attributes.
 */
#include "annotation/tolerance/AnnotUI_UICompFcfIndicator.h"
#include "host/object_model/schema.h"

namespace Quor::AnnotUI {

OM_SCHEMA(UICompFcfIndicator, OM::Component,
    OM_ATTRIBUTE(0, m_indicatorType),
    OM_ATTRIBUTE(1, m_symbol),
    OM_ATTRIBUTE(2, m_label),
    OM_ATTRIBUTE(3, m_direction),
    OM_ATTRIBUTE(4, m_isSeed),
    OM_ATTRIBUTE(5, m_isInEdit));

}
