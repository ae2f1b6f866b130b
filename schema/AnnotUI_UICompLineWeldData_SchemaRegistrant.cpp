/*
 * Declares the schema of the weld data component, covering symbols, sizes and angles.
 */
#include "annotation/weld/AnnotUI_UICompLineWeldData.h"
#include "host/object_model/schema.h"

namespace Quor::AnnotUI {

// Four values have a separate editor attribute at the next index: root depth, weld size, compound
// weld size and length pitch. Weld size, for instance, is 8 and its editor 9.
OM_SCHEMA(UICompLineWeldData, OM::Component,
    OM_ATTRIBUTE(0, m_finishSymbol),
    OM_ATTRIBUTE(1, m_contourSymbol),
    OM_ATTRIBUTE(2, m_weldAngleIcon),
    OM_ATTRIBUTE(3, m_grooveCountersinkAngle),
    OM_ATTRIBUTE(4, m_weldNumberIcon),
    OM_ATTRIBUTE(5, m_numberRootDepth),
    OM_ATTRIBUTE(6, m_numberRootDepthEditor),
    OM_ATTRIBUTE(7, m_weldSizeCode),
    OM_ATTRIBUTE(8, m_weldSize),
    OM_ATTRIBUTE(9, m_weldSizeEditor),
    OM_ATTRIBUTE(10, m_compoundWeldSizeCode),
    OM_ATTRIBUTE(11, m_compoundWeldSize),
    OM_ATTRIBUTE(12, m_compoundWeldSizeEditor),
    OM_ATTRIBUTE(13, m_isCompound),
    OM_ATTRIBUTE(14, m_weldSymbol),
    OM_ATTRIBUTE(15, m_lengthPitch),
    OM_ATTRIBUTE(16, m_lengthPitchEditor),
    OM_ATTRIBUTE(17, m_weldStandard));

}
