#pragma once

#include "host/controls/component_list.h"

namespace Quor {
class UICOMP_toggle;
}

namespace Quor::AnnotUI {

// The list of the leader block, with a toggle under it by which a change of style is one of all leaders.
class UICompLeaderList : public UICOMP_list {
    OM_CLASS(UICompLeaderList, UICOMP_list)
public:
    bool IsApplyToAll() const;
    void SetApplyToAll(bool on);
    void SetApplyToAllSensitivity(bool sensitive);

private:
    OM_CHILD(UICOMP_toggle, m_applyToAll);
    OM_MEMBER(bool, m_parallelToScreen);
    OM_MEMBER(bool, m_hideApplyToAll);
};

}
