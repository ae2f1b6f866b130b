/*
 * Describes UICompPasteSpecial to the object model as a dialog with two attributes.
 */
#include "host/object_model/schema.h"
#include "pmi/tools/PMIUI_UICompPasteSpecial.h"

namespace Quor::PMIUI {

OM_SCHEMA(UICompPasteSpecial, OM::Dialog,
    OM_ATTRIBUTE(0, m_output),
    OM_ATTRIBUTE(1, m_pasteOptions));

}
