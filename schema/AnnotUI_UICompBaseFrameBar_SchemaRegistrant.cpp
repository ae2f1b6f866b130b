/*
 * Describes the component UICompBaseFrameBar to the object model, with twenty-eight attributes
 * numbered 0 to 27.
 */
#include "annotation/frame_bar/AnnotUI_UICompBaseFrameBar.h"
#include "host/object_model/schema.h"

namespace Quor::AnnotUI {

// Most of the list, 7 to 19, stands between m_shipAxisElementsGroup and m_settingsGroup. The
// attribute m_addTic is number 23 here but 0 in the schema of UICompAddTic, so a number says
// nothing without its class. The last three, from m_inEditMode on, stand apart from the groups.
OM_SCHEMA(UICompBaseFrameBar, OM::Component,
    OM_ATTRIBUTE(0, m_viewGroup),
    OM_ATTRIBUTE(1, m_view),
    OM_ATTRIBUTE(2, m_locationGroup),
    OM_ATTRIBUTE(3, m_origin),
    OM_ATTRIBUTE(4, m_conceptModelGroup),
    OM_ATTRIBUTE(5, m_updateFromConceptModel),
    OM_ATTRIBUTE(6, m_shipAxisElementsGroup),
    OM_ATTRIBUTE(7, m_axis),
    OM_ATTRIBUTE(8, m_aftPerpendicular),
    OM_ATTRIBUTE(9, m_forwardPerpendicular),
    OM_ATTRIBUTE(10, m_transverseFrames),
    OM_ATTRIBUTE(11, m_interTransverseFrames),
    OM_ATTRIBUTE(12, m_transveralInsertArea),
    OM_ATTRIBUTE(13, m_bulkHeads),
    OM_ATTRIBUTE(14, m_centerline),
    OM_ATTRIBUTE(15, m_longitudinalYFrames),
    OM_ATTRIBUTE(16, m_baseline),
    OM_ATTRIBUTE(17, m_waterline),
    OM_ATTRIBUTE(18, m_longitudinalZFrames),
    OM_ATTRIBUTE(19, m_decks),
    OM_ATTRIBUTE(20, m_settingsGroup),
    OM_ATTRIBUTE(21, m_reverseTics),
    OM_ATTRIBUTE(22, m_reverseAlongHullSide),
    OM_ATTRIBUTE(23, m_addTic),
    OM_ATTRIBUTE(24, m_style),
    OM_ATTRIBUTE(25, m_inEditMode),
    OM_ATTRIBUTE(26, m_frameBarCreated),
    OM_ATTRIBUTE(27, m_expandDisabled));

}
