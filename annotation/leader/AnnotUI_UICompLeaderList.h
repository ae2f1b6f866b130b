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
    void init(OM::MethodicObject* object) override;

    bool IsApplyToAll() const;
    void SetApplyToAll(bool on);
    void SetApplyToAllSensitivity(bool sensitive);

    // Whether the user has just switched it.
    bool IsApplyToAllSwitched() const;

    // Of an annotation that faces the screen: there is but one leader.
    void SetParallelToScreen(bool parallel);

    // The dialog has no use for the toggle.
    void SetHideApplyToAll(bool hide);

private:
    void UpdateApplyToAllVisibility();

    OM_CHILD(UICOMP_toggle, m_applyToAll);
    OM_MEMBER(bool, m_parallelToScreen);
    OM_MEMBER(bool, m_hideApplyToAll);
};

}
