/*
 * Declares the object-model schema of the drafting note dialog, covering its placement groups, its
 * text and its text settings.
 */
#include "annotation/note/AnnotUI_UICompDraftingNote.h"
#include "host/object_model/schema.h"

namespace Quor::AnnotUI {

// The sixteen indices run from 0 to 15 without gaps, in list order.
OM_SCHEMA(UICompDraftingNote, OM::Dialog,
    OM_ATTRIBUTE(0, m_originGroup),
    OM_ATTRIBUTE(1, m_origin),
    OM_ATTRIBUTE(2, m_leaderGroup),
    OM_ATTRIBUTE(3, m_leader),
    OM_ATTRIBUTE(4, m_text),
    OM_ATTRIBUTE(5, m_inheritGroup),
    OM_ATTRIBUTE(6, m_inherit),
    OM_ATTRIBUTE(7, m_settingsGroup),
    OM_ATTRIBUTE(8, m_style),
    OM_ATTRIBUTE(9, m_verticalText),
    OM_ATTRIBUTE(10, m_slantAngle),
    OM_ATTRIBUTE(11, m_boldThickness),
    OM_ATTRIBUTE(12, m_textAlignment),
    OM_ATTRIBUTE(13, m_foreshorteningSymbol),
    OM_ATTRIBUTE(14, m_editRecordNum),
    OM_ATTRIBUTE(15, m_eventOnText));

}
