#include "annotation/leader/AnnotUI_UICompLeaderList.h"

#include "host/controls/toggles.h"

namespace Quor::AnnotUI {

bool UICompLeaderList::IsApplyToAll() const { return m_applyToAll && m_applyToAll->ask_value(); }

void UICompLeaderList::SetApplyToAll(bool on)
{
    if (m_applyToAll)
        m_applyToAll->set_value(on);
}

void UICompLeaderList::SetApplyToAllSensitivity(bool sensitive)
{
    if (m_applyToAll)
        m_applyToAll->set_sensitivity(sensitive);
}

}
