/*
 * Describes UICompPmiString to the object model as a dialog with two attributes.
 */
#include "host/object_model/schema.h"
#include "pmi/attribute/PMIUI_UICompPmiString.h"

namespace Quor::PMIUI {

OM_SCHEMA(UICompPmiString, OM::Dialog,
    OM_ATTRIBUTE(0, m_title),
    OM_ATTRIBUTE(1, m_stringValue));

}
