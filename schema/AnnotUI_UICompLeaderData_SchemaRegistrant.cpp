/*
 * Declares the schema of the data for a single leader, mixing dialog items, on-screen handles and
 * state flags under one run of indices.
 */
#include "annotation/leader/AnnotUI_UICompLeaderData.h"
#include "host/object_model/schema.h"

namespace Quor::AnnotUI {

// Terminator and stub each take three consecutive indices for handle, observer and gwif, at 11 to
// 13 and 16 to 18. Jogs have handles and observers at 14 and 15, with no gwif entry beside them.
OM_SCHEMA(UICompLeaderData, OM::Component,
    OM_ATTRIBUTE(0, m_stubPerpendicularLength),
    OM_ATTRIBUTE(1, m_gwifStubLength),
    OM_ATTRIBUTE(2, m_leader),
    OM_ATTRIBUTE(3, m_jogToggle),
    OM_ATTRIBUTE(4, m_jogs),
    OM_ATTRIBUTE(5, m_terminatorType),
    OM_ATTRIBUTE(6, m_style),
    OM_ATTRIBUTE(7, m_arrowhead),
    OM_ATTRIBUTE(8, m_stubSide),
    OM_ATTRIBUTE(9, m_stubSize),
    OM_ATTRIBUTE(10, m_verticalAttachment),
    OM_ATTRIBUTE(11, m_terminatorHandle),
    OM_ATTRIBUTE(12, m_terminatorObserver),
    OM_ATTRIBUTE(13, m_terminatorGwif),
    OM_ATTRIBUTE(14, m_jogHandles),
    OM_ATTRIBUTE(15, m_jogObservers),
    OM_ATTRIBUTE(16, m_stubHandle),
    OM_ATTRIBUTE(17, m_stubObserver),
    OM_ATTRIBUTE(18, m_stubGwif),
    OM_ATTRIBUTE(19, m_parentLeaderComponent),
    OM_ATTRIBUTE(20, m_availableTypes),
    OM_ATTRIBUTE(21, m_isSeed),
    OM_ATTRIBUTE(22, m_isNewLeader),
    OM_ATTRIBUTE(23, m_handlesAndGwifsManaged),
    OM_ATTRIBUTE(24, m_draggingHandle),
    OM_ATTRIBUTE(25, m_draggingJogHandle),
    OM_ATTRIBUTE(26, m_forcedInsensitive),
    OM_ATTRIBUTE(27, m_hideStubSide),
    OM_ATTRIBUTE(28, m_shownStubSizeAlert));

}
