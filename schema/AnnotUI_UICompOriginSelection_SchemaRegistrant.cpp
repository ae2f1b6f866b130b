/*
 * Declares the schema of the origin selection component, which covers cursor and rubberband data,
 * snap point masks and placement flags.
 */
#include "annotation/origin/AnnotUI_UICompOriginSelection.h"
#include "host/object_model/schema.h"

namespace Quor::AnnotUI {

// Enabled and toggled snap points are kept as two separate masks, at 8 and 9. The indices run from
// 0 to 19 in list order.
OM_SCHEMA(UICompOriginSelection, OM::Component,
    OM_ATTRIBUTE(0, m_lastCursorPosition),
    OM_ATTRIBUTE(1, m_rubberbandContext),
    OM_ATTRIBUTE(2, m_clientRubberbandCb),
    OM_ATTRIBUTE(3, m_clientRubberbandData),
    OM_ATTRIBUTE(4, m_shiftFocusTarget),
    OM_ATTRIBUTE(5, m_objectState),
    OM_ATTRIBUTE(6, m_previewObject),
    OM_ATTRIBUTE(7, m_helplineCandidate),
    OM_ATTRIBUTE(8, m_enabledSnapPointMask),
    OM_ATTRIBUTE(9, m_toggledSnapPointMask),
    OM_ATTRIBUTE(10, m_inOriginTool),
    OM_ATTRIBUTE(11, m_allowLeadersToScreenPosition),
    OM_ATTRIBUTE(12, m_leaderAdded),
    OM_ATTRIBUTE(13, m_notifyOnOriginChange),
    OM_ATTRIBUTE(14, m_pressDragPermitted),
    OM_ATTRIBUTE(15, m_inRedraw),
    OM_ATTRIBUTE(16, m_allowPlacement),
    OM_ATTRIBUTE(17, m_selectionShiftFocus),
    OM_ATTRIBUTE(18, m_selectionUsingPointDialog),
    OM_ATTRIBUTE(19, m_isInPlacement));

}
