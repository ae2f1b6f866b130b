#pragma once

#include "host/dialog/component.h"

namespace Quor {
class UICOMP_double;
class UICOMP_enum;
class UICOMP_group;
class UICOMP_selection;
class UICOMP_toggle;
class UIFW_gwif_dialog;
class UIFW_linear_handle;
class UIFW_n_values_observer;
class UIFW_point_handle;
}

namespace Quor::AnnotUI {

class UICompLeader;
class UICompLeaderSelection;

// A row of the leader list: one leader with its end, type, arrowhead, stub and jogs.
class UICompLeaderData : public UICOMP {
    OM_CLASS(UICompLeaderData, UICOMP)
public:
    enum LeaderType : int {
        plain = 0,
        allAround = 1,
        withoutStub = 2,
        flag = 3,
        datum = 4,
        dotTerminatedDatum = 5,
        extension = 6,
        allOver = 7,
    };

    enum LeaderSide : int {
        left = 0,
        right = 1,
        inferred = 2,
    };

    // The next dialog's new leaders start with the arrowhead of the preferences again.
    static void ResetDefaultArrowheadType();

private:
    OM_MEMBER(double, m_stubPerpendicularLength);
    OM_MEMBER(double, m_gwifStubLength);
    OM_CHILD(UICompLeaderSelection, m_leader);
    OM_CHILD(UICOMP_toggle, m_jogToggle);
    OM_CHILD(UICOMP_selection, m_jogs);
    OM_CHILD(UICOMP_enum, m_terminatorType);
    OM_CHILD(UICOMP_group, m_style);
    OM_CHILD(UICOMP_enum, m_arrowhead);
    OM_CHILD(UICOMP_enum, m_stubSide);
    OM_CHILD(UICOMP_double, m_stubSize);
    OM_CHILD(UICOMP_enum, m_verticalAttachment);
    OM_CHILD(UIFW_point_handle, m_terminatorHandle);
    OM_CHILD(UIFW_n_values_observer, m_terminatorObserver);
    OM_CHILD(UIFW_gwif_dialog, m_terminatorGwif);
    OM_CHILDREN(UIFW_point_handle, m_jogHandles);
    OM_CHILDREN(UIFW_n_values_observer, m_jogObservers);
    OM_CHILD(UIFW_linear_handle, m_stubHandle);
    OM_CHILD(UIFW_n_values_observer, m_stubObserver);
    OM_CHILD(UIFW_gwif_dialog, m_stubGwif);
    OM_REFERENCE(UICompLeader, m_parentLeaderComponent);
    OM_MEMBER(int, m_availableTypes);
    OM_MEMBER(bool, m_isSeed);
    OM_MEMBER(bool, m_isNewLeader);
    OM_MEMBER(bool, m_handlesAndGwifsManaged);
    OM_MEMBER(bool, m_draggingHandle);
    OM_MEMBER(bool, m_draggingJogHandle);
    OM_UNLOGGED_MEMBER(bool, m_forcedInsensitive);
    OM_MEMBER(bool, m_hideStubSide);
    OM_MEMBER(bool, m_shownStubSizeAlert);
};

}
