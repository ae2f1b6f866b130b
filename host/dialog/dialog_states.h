#pragma once

#include <map>
#include <vector>

#include "host/dialog/component_base.h"

namespace Quor {

// What a state does to a component while it is active.
struct UIFW_state_effect_s {
    enum Effect { hides = 1, makesInsensitive = 2 };

    UICOMP* component;
    int state;
    Effect effect;
};

// Hides components or makes them insensitive while toggles have certain values, wherever those come from. The effects
// add up, and stand beside set_visibility and set_sensitivity.
class UIFW_dialog_states : public OM::Object {
    OM_CLASS(UIFW_dialog_states, OM::Object)
public:
    // The state is active while the toggle has the value; numbers are unique in one dialog.
    void DefineState(int state, const char* name, UICOMP* toggle, bool value);

    void AttachEffects(const std::vector<UIFW_state_effect_s>& effects);

    // Host side
    UString AskName(int state) const { return m_states.at(state).name; }
    static bool IsUnderEffect(const UICOMP& component, UIFW_state_effect_s::Effect effect);

private:
    struct State {
        UString name;
        Tag toggle;
        bool value;
    };

    bool IsActive(int state) const;

    std::map<int, State> m_states;
    std::multimap<Tag, UIFW_state_effect_s> m_effects;  // By component
};

}
