/*
 * Declares the schema of the lightweight section view dialog, covering the objects to section,
 * crosshatching, the cutting plane symbol and clipping.
 */
#include "host/object_model/schema.h"
#include "pmi/section/PMIUI_UICompLightweightSectionView.h"

namespace Quor::PMIUI {

// Crosshatch attributes fill 5 to 11. Clipping of coplanar and of wireframe objects is split into
// two attributes, 14 and 15.
OM_SCHEMA(UICompLightweightSectionView, OM::Dialog,
    OM_ATTRIBUTE(0, m_objectsToSectionGroup),
    OM_ATTRIBUTE(1, m_objectsToSection),
    OM_ATTRIBUTE(2, m_saveAssociativeCurves),
    OM_ATTRIBUTE(3, m_viewName),
    OM_ATTRIBUTE(4, m_boundingBoxComponents),
    OM_ATTRIBUTE(5, m_crosshatchSettingsGroup),
    OM_ATTRIBUTE(6, m_displayCrosshatch),
    OM_ATTRIBUTE(7, m_crosshatchSettings),
    OM_ATTRIBUTE(8, m_assemblyCrosshatching),
    OM_ATTRIBUTE(9, m_restrictCrosshatch),
    OM_ATTRIBUTE(10, m_toleranceCrosshatch),
    OM_ATTRIBUTE(11, m_patternDefinedBy),
    OM_ATTRIBUTE(12, m_cuttingPlaneSymbolGroup),
    OM_ATTRIBUTE(13, m_cuttingPlaneSymbol),
    OM_ATTRIBUTE(14, m_clipCoplanarObjects),
    OM_ATTRIBUTE(15, m_clipWireframeObjects));

}
