/*
 * Describes UICompPmiAttribute to the object model as a component with 31 attributes, numbered
 * from 0 to 30 without a gap. Groups and the members named after them come first, and flags and
 * other state take the higher numbers.
 */
#include "host/object_model/schema.h"
#include "pmi/attribute/PMIUI_UICompPmiAttribute.h"

namespace Quor::PMIUI {

// A group doesn't always stand directly before its member: the origin and leader groups are 2 and
// 3, and their members 4 and 5.
OM_SCHEMA(UICompPmiAttribute, OM::Component,
    OM_ATTRIBUTE(0, m_trackingPointGroup),
    OM_ATTRIBUTE(1, m_trackingPoint),
    OM_ATTRIBUTE(2, m_originGroup),
    OM_ATTRIBUTE(3, m_leaderGroup),
    OM_ATTRIBUTE(4, m_origin),
    OM_ATTRIBUTE(5, m_leader),
    OM_ATTRIBUTE(6, m_trackingCsysGroup),
    OM_ATTRIBUTE(7, m_trackingCsys),
    OM_ATTRIBUTE(8, m_punchDirGroup),
    OM_ATTRIBUTE(9, m_punchDirection),
    OM_ATTRIBUTE(10, m_pinDirGroup),
    OM_ATTRIBUTE(11, m_pinDirection),
    OM_ATTRIBUTE(12, m_normalDirGroup),
    OM_ATTRIBUTE(13, m_normalDirection),
    OM_ATTRIBUTE(14, m_hotSpotGroup),
    OM_ATTRIBUTE(15, m_hotSpot),
    OM_ATTRIBUTE(16, m_associatedObjectsGroup),
    OM_ATTRIBUTE(17, m_associatedObjects),
    OM_ATTRIBUTE(18, m_attributeGroup),
    OM_ATTRIBUTE(19, m_inheritGroup),
    OM_ATTRIBUTE(20, m_inherit),
    OM_ATTRIBUTE(21, m_settingGroup),
    OM_ATTRIBUTE(22, m_style),
    OM_ATTRIBUTE(23, m_keystrokeObservedItem),
    OM_ATTRIBUTE(24, m_values),
    OM_ATTRIBUTE(25, m_dfaFileName),
    OM_ATTRIBUTE(26, m_keystrokeObserver),
    OM_ATTRIBUTE(27, m_postProcessFlag),
    OM_ATTRIBUTE(28, m_editObjectFlag),
    OM_ATTRIBUTE(29, m_isEnumFieldFlag),
    OM_ATTRIBUTE(30, m_inSetDataFromCustomerDefault));

}
