/*
 * Declares the schema of the leader component, which combines the leaders themselves with the
 * settings and permissions that govern them.
 */
#include "annotation/leader/AnnotUI_UICompLeader.h"
#include "host/object_model/schema.h"

namespace Quor::AnnotUI {

// The indices run from 0 to 23. The m_originComponent entry has a counterpart in the UICompOrigin
// schema, m_leaderComponent, so a change to how either component refers to the other concerns both
// schemas.
OM_SCHEMA(UICompLeader, OM::Component,
    OM_ATTRIBUTE(0, m_leaderRemoveCallback),
    OM_ATTRIBUTE(1, m_leaders),
    OM_ATTRIBUTE(2, m_originComponent),
    OM_ATTRIBUTE(3, m_defaultLeaderType),
    OM_ATTRIBUTE(4, m_maxLeadersAllowedSetting),
    OM_ATTRIBUTE(5, m_projectionStyle),
    OM_ATTRIBUTE(6, m_updateReason),
    OM_ATTRIBUTE(7, m_leaderIndex),
    OM_ATTRIBUTE(8, m_availableTypes),
    OM_ATTRIBUTE(9, m_isLeaderRequired),
    OM_ATTRIBUTE(10, m_terminateToScreenPosition),
    OM_ATTRIBUTE(11, m_pressedAddToSet),
    OM_ATTRIBUTE(12, m_forceFocusChangeOnAdd),
    OM_ATTRIBUTE(13, m_isClientControlledLeader),
    OM_ATTRIBUTE(14, m_allowStubManipulation),
    OM_ATTRIBUTE(15, m_allowDeletion),
    OM_ATTRIBUTE(16, m_allowStubResize),
    OM_ATTRIBUTE(17, m_isAllowPerpendicular),
    OM_ATTRIBUTE(18, m_showVerticalAttachment),
    OM_ATTRIBUTE(19, m_allowCombiningDatumAndPlainLeaders),
    OM_ATTRIBUTE(20, m_forceFocusChangeOnShiftDrag),
    OM_ATTRIBUTE(21, m_parallelToScreen),
    OM_ATTRIBUTE(22, m_prevApplyToAllVisibility),
    OM_ATTRIBUTE(23, m_styleLaunchedFromDialogPopup));

}
