/*
 * Describes UICompRegion to the object model as a dialog with 22 attributes, numbered from 0 to 21
 * without a gap.
 */
#include "host/object_model/schema.h"
#include "pmi/region/PMIUI_UICompRegion.h"

namespace Quor::PMIUI {

// The number of a member doesn't tell its group: m_boundaryColorFontWidth is 18, yet
// m_boundaryCurveGroup comes after it as 19.
OM_SCHEMA(UICompRegion, OM::Dialog,
    OM_ATTRIBUTE(0, m_originGroup),
    OM_ATTRIBUTE(1, m_origin),
    OM_ATTRIBUTE(2, m_anchor),
    OM_ATTRIBUTE(3, m_plane),
    OM_ATTRIBUTE(4, m_propertiesGroup),
    OM_ATTRIBUTE(5, m_conformToSurface),
    OM_ATTRIBUTE(6, m_selectFace),
    OM_ATTRIBUTE(7, m_selectCylindricalFace),
    OM_ATTRIBUTE(8, m_outerDiameter),
    OM_ATTRIBUTE(9, m_innerDiameter),
    OM_ATTRIBUTE(10, m_width),
    OM_ATTRIBUTE(11, m_height),
    OM_ATTRIBUTE(12, m_startPoint),
    OM_ATTRIBUTE(13, m_endPoint),
    OM_ATTRIBUTE(14, m_arbitraryAreaList),
    OM_ATTRIBUTE(15, m_crosshatchGroup),
    OM_ATTRIBUTE(16, m_displayCrosshatch),
    OM_ATTRIBUTE(17, m_crosshatchSettings),
    OM_ATTRIBUTE(18, m_boundaryColorFontWidth),
    OM_ATTRIBUTE(19, m_boundaryCurveGroup),
    OM_ATTRIBUTE(20, m_newArea),
    OM_ATTRIBUTE(21, m_previewRegionTag));

}
