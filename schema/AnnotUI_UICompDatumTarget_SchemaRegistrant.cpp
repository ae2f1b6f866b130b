/*
 * Describes the component UICompDatumTarget to the object model, with twenty attributes numbered 0
 * to 19.
 */
#include "annotation/leader/AnnotUI_UICompLeader.h"
#include "annotation/origin/AnnotUI_UICompOrigin.h"
#include "annotation/tolerance/AnnotUI_UICompDatumTarget.h"
#include "host/object_model/schema.h"

namespace Quor::AnnotUI {

// Sizes come in two pairs, width and height as 7 and 8, outer and inner diameter as 9 and 10. The
// attributes about movability, 17 to 19, are listed after the style and not with the properties.
OM_SCHEMA(UICompDatumTarget, OM::Component,
    OM_ATTRIBUTE(0, m_originGroup),
    OM_ATTRIBUTE(1, m_origin),
    OM_ATTRIBUTE(2, m_leaderGroup),
    OM_ATTRIBUTE(3, m_leader),
    OM_ATTRIBUTE(4, m_propertiesGroup),
    OM_ATTRIBUTE(5, m_label),
    OM_ATTRIBUTE(6, m_index),
    OM_ATTRIBUTE(7, m_width),
    OM_ATTRIBUTE(8, m_height),
    OM_ATTRIBUTE(9, m_outerDiameter),
    OM_ATTRIBUTE(10, m_innerDiameter),
    OM_ATTRIBUTE(11, m_areaSize),
    OM_ATTRIBUTE(12, m_inheritGroup),
    OM_ATTRIBUTE(13, m_inherit),
    OM_ATTRIBUTE(14, m_styleGroup),
    OM_ATTRIBUTE(15, m_style),
    OM_ATTRIBUTE(16, m_terminatorType),
    OM_ATTRIBUTE(17, m_movable),
    OM_ATTRIBUTE(18, m_movableModifierAngle),
    OM_ATTRIBUTE(19, m_reverseMovableModifier));

}
