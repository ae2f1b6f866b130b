/*
 * Describes UICompPmiUrlNote to the object model as a dialog with two attributes.
 */
#include "host/object_model/schema.h"
#include "pmi/attribute/PMIUI_UICompPmiUrlNote.h"

namespace Quor::PMIUI {

OM_SCHEMA(UICompPmiUrlNote, OM::Dialog,
    OM_ATTRIBUTE(0, m_title),
    OM_ATTRIBUTE(1, m_urlValue));

}
