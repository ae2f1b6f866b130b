#pragma once

#include <array>

#include "host/dialog/component.h"
#include "host/object_model/managed_members.h"

namespace Quor::UI::Comp {

// On-screen selector of the three principal planes: 0 YC-ZC, 1 XC-ZC, 2 XC-YC.
class Planora : public UICOMP {
    OM_CLASS(Planora, UICOMP)
public:
    // The plane picked last, -1 before the first pick.
    int GetPlane() const { return m_plane; }

    // Shows one of the three as current.
    void MarkPlane(int plane, bool on);
    bool IsMarked(int plane) const { return m_marked.Get()[plane]; }

    // No plane picked or marked.
    void Reset();

    void SetPlanePicking(bool on) { m_planePicking = on; }

    // Refused while hidden, insensitive or without plane picking.
    bool UserPickPlane(int plane);

private:
    using Marks = std::array<bool, 3>;

    OM_MEMBER(int, m_plane) = -1;
    OM_MEMBER(Marks, m_marked) = Marks {};
    OM_MEMBER(bool, m_planePicking) = false;
};

struct PlanoraFactory {
    // Stays in its place on the screen.
    static Planora* CreateFixed();
};

}
