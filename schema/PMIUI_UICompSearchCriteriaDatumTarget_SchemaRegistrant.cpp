/*
 * Describes UICompSearchCriteriaDatumTarget to the object model as a component with 28 attributes,
 * numbered from 0 to 27 without a gap.
 */
#include "host/object_model/schema.h"
#include "pmi/search/PMIUI_UICompSearchCriteriaDatumTarget.h"

namespace Quor::PMIUI {

// The four sizes from 9 to 20 take three numbers each, in the order by, type, value: width has 9
// to 11, height 12 to 14, and the outer and inner diameters follow. A further size put among them
// would shift the numbers behind it.
OM_SCHEMA(UICompSearchCriteriaDatumTarget, OM::Component,
    OM_ATTRIBUTE(0, m_characteristicsGroup),
    OM_ATTRIBUTE(1, m_characteristicsTable1),
    OM_ATTRIBUTE(2, m_byDatumTargetLabel),
    OM_ATTRIBUTE(3, m_datumTargetLabelText),
    OM_ATTRIBUTE(4, m_characteristicsTable2),
    OM_ATTRIBUTE(5, m_byDatumTargetType),
    OM_ATTRIBUTE(6, m_datumTargetType),
    OM_ATTRIBUTE(7, m_parametersGroup),
    OM_ATTRIBUTE(8, m_parametersTable),
    OM_ATTRIBUTE(9, m_byWidth),
    OM_ATTRIBUTE(10, m_widthType),
    OM_ATTRIBUTE(11, m_widthValue),
    OM_ATTRIBUTE(12, m_byHeight),
    OM_ATTRIBUTE(13, m_heightType),
    OM_ATTRIBUTE(14, m_heightValue),
    OM_ATTRIBUTE(15, m_byOuterDiameter),
    OM_ATTRIBUTE(16, m_outerDiameterType),
    OM_ATTRIBUTE(17, m_outerDiameterValue),
    OM_ATTRIBUTE(18, m_byInnerDiameter),
    OM_ATTRIBUTE(19, m_innerDiameterType),
    OM_ATTRIBUTE(20, m_innerDiameterValue),
    OM_ATTRIBUTE(21, m_textGroup),
    OM_ATTRIBUTE(22, m_textTable),
    OM_ATTRIBUTE(23, m_byText),
    OM_ATTRIBUTE(24, m_textType),
    OM_ATTRIBUTE(25, m_text),
    OM_ATTRIBUTE(26, m_byDatumMovable),
    OM_ATTRIBUTE(27, m_datumMovable));

}
