#include "host/dialog/dialog_states.h"

#include "host/dialog/component.h"
#include "host/object_model/schema.h"

namespace Quor {

void UIFW_dialog_states::DefineState(int state, const char* name, UICOMP* toggle, bool value)
{
    m_states[state] = { name, toggle->GetTag(), value };
}

void UIFW_dialog_states::AttachEffects(const std::vector<UIFW_state_effect_s>& effects)
{
    for (const UIFW_state_effect_s& effect : effects) {
        m_effects.emplace(effect.component->GetTag(), effect);
        effect.component->m_appearance.Edit().followsStates = true;
    }
}

bool UIFW_dialog_states::IsUnderEffect(const UICOMP& component, UIFW_state_effect_s::Effect effect)
{
    const UIFW_dialog_states* states = component.m_appearance->followsStates ? component.ask_dialog_states() : nullptr;
    if (!states)
        return false;
    const auto [first, last] = states->m_effects.equal_range(component.GetTag());
    return std::any_of(first, last, [&](const auto& attached) {
        return attached.second.effect == effect && states->IsActive(attached.second.state);
    });
}

bool UIFW_dialog_states::IsActive(int state) const
{
    const auto defined = m_states.find(state);
    auto* toggle = defined == m_states.end() ? nullptr : OM::TagToTypedPointer<UICOMP>(defined->second.toggle);
    const std::optional<Property::Value> value = toggle ? toggle->ask_property("Value") : std::nullopt;
    return value && value->GetLogical() == defined->second.value;
}

OM_SCHEMA(UIFW_dialog_states, OM::ModelClass);

}
