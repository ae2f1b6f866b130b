/*
 * Describes UICompPmiUserDefined to the object model as a dialog with one attribute.
 */
#include "host/object_model/schema.h"
#include "pmi/attribute/PMIUI_UICompPmiUserDefined.h"

namespace Quor::PMIUI {

OM_SCHEMA(UICompPmiUserDefined, OM::Dialog,
    OM_ATTRIBUTE(0, m_title));

}
