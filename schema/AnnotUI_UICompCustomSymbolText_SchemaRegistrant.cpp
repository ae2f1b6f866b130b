/*
 * Lists the eleven attributes of the component UICompCustomSymbolText for the object model. The
 * note attributes come first, and m_parentListItem, which UICompBaseCustomSymbol doesn't list, is
 * the last.
 */
#include "annotation/custom_symbol/AnnotUI_UICompCustomSymbolText.h"
#include "host/object_model/schema.h"

namespace Quor::AnnotUI {

OM_SCHEMA(UICompCustomSymbolText, OM::Component,
    OM_ATTRIBUTE(0, m_textAttributesGroup),
    OM_ATTRIBUTE(1, m_noteList),
    OM_ATTRIBUTE(2, m_arbitraryNoteTitle),
    OM_ATTRIBUTE(3, m_arbitraryNoteEditor),
    OM_ATTRIBUTE(4, m_controlledNoteTitle),
    OM_ATTRIBUTE(5, m_partiallyControlledNoteTitle),
    OM_ATTRIBUTE(6, m_partiallyControlledNoteEditor),
    OM_ATTRIBUTE(7, m_integer),
    OM_ATTRIBUTE(8, m_real),
    OM_ATTRIBUTE(9, m_treeListApp),
    OM_ATTRIBUTE(10, m_parentListItem));

}
