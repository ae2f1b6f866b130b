#include "host/system/reset.h"

#include <algorithm>
#include <vector>

namespace Quor::System {

namespace {

std::vector<ResetHook*>& Hooks()
{
    static std::vector<ResetHook*> hooks;
    return hooks;
}

}

ResetHook::ResetHook(std::function<void()> reset, ResetPhase phase) : m_reset(std::move(reset)), m_phase(phase)
{
    Hooks().push_back(this);
}

ResetHook::~ResetHook() { std::erase(Hooks(), this); }

void ResetAll()
{
    // By index, since a hook may be the first to use a state that registers its own.
    for (ResetPhase phase : { ResetPhase::Dialogs, ResetPhase::Objects, ResetPhase::State })
        for (std::size_t i = Hooks().size(); i-- > 0;)
            if (Hooks()[i]->m_phase == phase)
                Hooks()[i]->m_reset();
}

}
