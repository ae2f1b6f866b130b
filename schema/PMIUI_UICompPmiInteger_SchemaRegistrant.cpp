/*
 * Describes UICompPmiInteger to the object model as a dialog with two attributes.
 */
#include "host/object_model/schema.h"
#include "pmi/attribute/PMIUI_UICompPmiInteger.h"

namespace Quor::PMIUI {

OM_SCHEMA(UICompPmiInteger, OM::Dialog,
    OM_ATTRIBUTE(0, m_title),
    OM_ATTRIBUTE(1, m_integerValue));

}
