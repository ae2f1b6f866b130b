#pragma once

#include "host/controls/component_list.h"

namespace Quor {
class UICOMP_toggle;
}

namespace Quor::AnnotUI {

// The list of the leader block.
class UICompLeaderList : public UICOMP_list {
    OM_CLASS(UICompLeaderList, UICOMP_list)
private:
    OM_CHILD(UICOMP_toggle, m_applyToAll);
    OM_MEMBER(bool, m_parallelToScreen);
    OM_MEMBER(bool, m_hideApplyToAll);
};

}
