/*
 * Declares the schema of the text editor dialog, whose text appearance attributes also appear,
 * numbered differently, in the drafting note schema.
 */
#include "annotation/text/AnnotUI_UICompTextEditor.h"
#include "host/object_model/schema.h"

namespace Quor::AnnotUI {

OM_SCHEMA(UICompTextEditor, OM::Dialog,
    OM_ATTRIBUTE(0, m_text),
    OM_ATTRIBUTE(1, m_settingsGroup),
    OM_ATTRIBUTE(2, m_appearanceGroup),
    OM_ATTRIBUTE(3, m_verticalText),
    OM_ATTRIBUTE(4, m_slantAngle),
    OM_ATTRIBUTE(5, m_boldThickness),
    OM_ATTRIBUTE(6, m_dataObject),
    OM_ATTRIBUTE(7, m_contextString));

}
