/*
 * Declares the schema of the cutting plane symbol component, covering its text, appearance and
 * arrows.
 */
#include "host/object_model/schema.h"
#include "pmi/section/PMIUI_UICompCuttingPlaneSymbol.h"

namespace Quor::PMIUI {

// The arrow handle and its observer are separate attributes, at 11 and 12. All indices follow list
// order, up to 14.
OM_SCHEMA(UICompCuttingPlaneSymbol, OM::Component,
    OM_ATTRIBUTE(0, m_displayCuttingPlaneSymbol),
    OM_ATTRIBUTE(1, m_cuttingPlaneSymbolText),
    OM_ATTRIBUTE(2, m_cpsSettings),
    OM_ATTRIBUTE(3, m_useTwoArrows),
    OM_ATTRIBUTE(4, m_viewNameFormat),
    OM_ATTRIBUTE(5, m_font),
    OM_ATTRIBUTE(6, m_color),
    OM_ATTRIBUTE(7, m_shadedPlane),
    OM_ATTRIBUTE(8, m_textPlaneRelativeToArrow),
    OM_ATTRIBUTE(9, m_style),
    OM_ATTRIBUTE(10, m_alternateArrowPlacement),
    OM_ATTRIBUTE(11, m_cpsArrowHandle),
    OM_ATTRIBUTE(12, m_cpsArrowObserver),
    OM_ATTRIBUTE(13, m_arrowDirection),
    OM_ATTRIBUTE(14, m_updateReason));

}
