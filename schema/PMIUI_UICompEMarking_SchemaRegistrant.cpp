/*
 * Declares the schema of UICompEMarking, registered under OM::AbstractComponent with three
 * attributes.
 */
#include "host/object_model/schema.h"
#include "pmi/attribute/PMIUI_UICompEMarking.h"

namespace Quor::PMIUI {

OM_SCHEMA(UICompEMarking, OM::AbstractComponent,
    OM_ATTRIBUTE(0, m_title),
    OM_ATTRIBUTE(1, m_identifier),
    OM_ATTRIBUTE(2, m_stringText));

}
