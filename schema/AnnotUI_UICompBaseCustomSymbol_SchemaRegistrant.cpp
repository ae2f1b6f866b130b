/*
 * Describes the component UICompBaseCustomSymbol to the object model, with thirty-one attributes
 * that take in placement, leader, note texts and settings.
 */
#include "annotation/custom_symbol/AnnotUI_UICompBaseCustomSymbol.h"
#include "host/object_model/schema.h"

namespace Quor::AnnotUI {

// Attributes 11 to 19 bear the same names, in the same order, as 0 to 8 of UICompCustomSymbolText.
// The numbers belong to the class, though: m_noteList is 12 here and 1 there, and m_treeListApp is
// 27 here and 9 there.
OM_SCHEMA(UICompBaseCustomSymbol, OM::Component,
    OM_ATTRIBUTE(0, m_reuseLibraryBrowser),
    OM_ATTRIBUTE(1, m_originGroup),
    OM_ATTRIBUTE(2, m_origin),
    OM_ATTRIBUTE(3, m_leaderGroup),
    OM_ATTRIBUTE(4, m_leader),
    OM_ATTRIBUTE(5, m_attributesGroup),
    OM_ATTRIBUTE(6, m_scale),
    OM_ATTRIBUTE(7, m_angle),
    OM_ATTRIBUTE(8, m_labelFlip),
    OM_ATTRIBUTE(9, m_horizontalFlip),
    OM_ATTRIBUTE(10, m_verticalFlip),
    OM_ATTRIBUTE(11, m_textAttributesGroup),
    OM_ATTRIBUTE(12, m_noteList),
    OM_ATTRIBUTE(13, m_arbitraryNoteTitle),
    OM_ATTRIBUTE(14, m_arbitraryNoteEditor),
    OM_ATTRIBUTE(15, m_controlledNoteTitle),
    OM_ATTRIBUTE(16, m_partiallyControlledNoteTitle),
    OM_ATTRIBUTE(17, m_partiallyControlledNoteEditor),
    OM_ATTRIBUTE(18, m_integer),
    OM_ATTRIBUTE(19, m_real),
    OM_ATTRIBUTE(20, m_settingsGroup),
    OM_ATTRIBUTE(21, m_lockStatus),
    OM_ATTRIBUTE(22, m_style),
    OM_ATTRIBUTE(23, m_smashSymbol),
    OM_ATTRIBUTE(24, m_editSymbolPiecesDisplay),
    OM_ATTRIBUTE(25, m_annotationPreference),
    OM_ATTRIBUTE(26, m_geometryPreference),
    OM_ATTRIBUTE(27, m_treeListApp),
    OM_ATTRIBUTE(28, m_selNode),
    OM_ATTRIBUTE(29, m_dialogData),
    OM_ATTRIBUTE(30, m_isSymbolDisplay));

}
