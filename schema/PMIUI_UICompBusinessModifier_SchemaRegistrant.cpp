/*
 * Declares the schema of the business modifier, which is registered under OM::AbstractComponent
 * with four attributes.
 */
#include "host/object_model/schema.h"
#include "pmi/attribute/PMIUI_UICompBusinessModifier.h"

namespace Quor::PMIUI {

OM_SCHEMA(UICompBusinessModifier, OM::AbstractComponent,
    OM_ATTRIBUTE(0, m_attrBuilder),
    OM_ATTRIBUTE(1, m_keystrokeObservedItem),
    OM_ATTRIBUTE(2, m_businessModifierObject),
    OM_ATTRIBUTE(3, m_uiData));

}
