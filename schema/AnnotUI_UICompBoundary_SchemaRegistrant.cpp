/*
 * Describes the component UICompBoundary to the object model, with nineteen attributes numbered 0
 * to 18.
 */
#include "annotation/hatch/AnnotUI_UICompBoundary.h"
#include "host/object_model/schema.h"

namespace Quor::AnnotUI {

// The gap attributes run from 10 to 14, starting with their group; m_xhGap isn't among them but
// stands at 2, after the region group.
OM_SCHEMA(UICompBoundary, OM::Component,
    OM_ATTRIBUTE(0, m_selectionType),
    OM_ATTRIBUTE(1, m_selRegionGroup),
    OM_ATTRIBUTE(2, m_xhGap),
    OM_ATTRIBUTE(3, m_cursorLocation),
    OM_ATTRIBUTE(4, m_boundaryPoint1),
    OM_ATTRIBUTE(5, m_boundaryPoint2),
    OM_ATTRIBUTE(6, m_ignoreHolesIslands),
    OM_ATTRIBUTE(7, m_curveBoundaries),
    OM_ATTRIBUTE(8, m_toleranceGroup),
    OM_ATTRIBUTE(9, m_distanceTolerance),
    OM_ATTRIBUTE(10, m_gapsGroup),
    OM_ATTRIBUTE(11, m_gapValue),
    OM_ATTRIBUTE(12, m_identifyGapText),
    OM_ATTRIBUTE(13, m_identifyGap),
    OM_ATTRIBUTE(14, m_gapsListBox),
    OM_ATTRIBUTE(15, m_terminatorGwif),
    OM_ATTRIBUTE(16, m_annotations),
    OM_ATTRIBUTE(17, m_sectionData),
    OM_ATTRIBUTE(18, m_boundaryPreview));

}
