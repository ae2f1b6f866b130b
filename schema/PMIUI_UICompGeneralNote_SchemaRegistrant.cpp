/*
 * Declares the schema of the general note dialog, with five attributes numbered in order.
 */
#include "host/object_model/schema.h"
#include "pmi/attribute/PMIUI_UICompGeneralNote.h"

namespace Quor::PMIUI {

OM_SCHEMA(UICompGeneralNote, OM::Dialog,
    OM_ATTRIBUTE(0, m_title),
    OM_ATTRIBUTE(1, m_category),
    OM_ATTRIBUTE(2, m_identifier),
    OM_ATTRIBUTE(3, m_revision),
    OM_ATTRIBUTE(4, m_text));

}
