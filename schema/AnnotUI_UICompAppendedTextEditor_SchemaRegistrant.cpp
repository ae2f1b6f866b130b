/*
 * Lists the ten attributes of the dialog UICompAppendedTextEditor for the object model. Three are
 * groups, each followed by its fields, and m_insertCustomSymbolDisabled comes last.
 */
#include "annotation/text/AnnotUI_UICompAppendedTextEditor.h"
#include "host/object_model/schema.h"

namespace Quor::AnnotUI {

OM_SCHEMA(UICompAppendedTextEditor, OM::Dialog,
    OM_ATTRIBUTE(0, m_dimensionGroup),
    OM_ATTRIBUTE(1, m_dimensions),
    OM_ATTRIBUTE(2, m_controlsGroup),
    OM_ATTRIBUTE(3, m_textLocation),
    OM_ATTRIBUTE(4, m_clearAppendedText),
    OM_ATTRIBUTE(5, m_textWithEditControls),
    OM_ATTRIBUTE(6, m_inheritGroup),
    OM_ATTRIBUTE(7, m_inherit),
    OM_ATTRIBUTE(8, m_object),
    OM_ATTRIBUTE(9, m_insertCustomSymbolDisabled));

}
