/*
 * Describes UICompUserDefinedAttribute to the object model as a dialog with two attributes.
 */
#include "host/object_model/schema.h"
#include "pmi/attribute/PMIUI_UICompUserDefinedAttribute.h"

namespace Quor::PMIUI {

OM_SCHEMA(UICompUserDefinedAttribute, OM::Dialog,
    OM_ATTRIBUTE(0, m_attributeDialog),
    OM_ATTRIBUTE(1, m_postProcessFlag));

}
