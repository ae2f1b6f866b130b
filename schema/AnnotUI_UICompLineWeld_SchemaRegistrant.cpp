/*
 * Declares the schema of the line weld dialog, which covers both sides of the weld, the weld line,
 * the seams and the usual placement and settings groups.
 */
#include "annotation/weld/AnnotUI_UICompLineWeld.h"
#include "host/object_model/schema.h"

namespace Quor::AnnotUI {

// The two sides are separate group and data pairs, at 4 and 5 for the other side and at 14 and 15
// for the arrow side. The weld line entries sit between them, so the sides are not adjacent.
OM_SCHEMA(UICompLineWeld, OM::Dialog,
    OM_ATTRIBUTE(0, m_originGroup),
    OM_ATTRIBUTE(1, m_origin),
    OM_ATTRIBUTE(2, m_leaderGroup),
    OM_ATTRIBUTE(3, m_leader),
    OM_ATTRIBUTE(4, m_otherSideGroup),
    OM_ATTRIBUTE(5, m_otherSideWeldData),
    OM_ATTRIBUTE(6, m_weldLineGroup),
    OM_ATTRIBUTE(7, m_fieldWeld),
    OM_ATTRIBUTE(8, m_weldAlongContour),
    OM_ATTRIBUTE(9, m_idLine),
    OM_ATTRIBUTE(10, m_staggeredWeld),
    OM_ATTRIBUTE(11, m_tail),
    OM_ATTRIBUTE(12, m_reference),
    OM_ATTRIBUTE(13, m_referenceEditor),
    OM_ATTRIBUTE(14, m_arrowSideGroup),
    OM_ATTRIBUTE(15, m_arrowSideWeldData),
    OM_ATTRIBUTE(16, m_seamGroup),
    OM_ATTRIBUTE(17, m_topSeamGroup),
    OM_ATTRIBUTE(18, m_topSeamObject),
    OM_ATTRIBUTE(19, m_flipDirection),
    OM_ATTRIBUTE(20, m_sideSeamGroup),
    OM_ATTRIBUTE(21, m_sideSeamObjects),
    OM_ATTRIBUTE(22, m_flipVertical),
    OM_ATTRIBUTE(23, m_flipHorizontal),
    OM_ATTRIBUTE(24, m_inheritGroup),
    OM_ATTRIBUTE(25, m_inherit),
    OM_ATTRIBUTE(26, m_settingsGroup),
    OM_ATTRIBUTE(27, m_style),
    OM_ATTRIBUTE(28, m_scale),
    OM_ATTRIBUTE(29, m_spaceFactor),
    OM_ATTRIBUTE(30, m_foreshorteningSymbol));

}
