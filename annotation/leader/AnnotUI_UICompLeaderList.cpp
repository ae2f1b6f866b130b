/*
 * Puts the toggle for applying style to all leaders under the inherited list and passes its state
 * on to the leader block.
 */
#include "annotation/leader/AnnotUI_UICompLeaderList.h"

#include "host/controls/toggles.h"

namespace Quor::AnnotUI {

void UICompLeaderList::init(OM::MethodicObject* object)
{
    Base::init(object);
    m_applyToAll = UICOMP_toggleFactory::Create("Apply Style Settings to All", false);
    // The toggle joins the parts that the base has set up, so Base::init has to run first.
    std::vector<UICOMP*> parts = ask_parts_group()->ask_members();
    parts.push_back(m_applyToAll);
    ask_parts_group()->set_members(parts);
    m_applyToAll->ask_dialog_layout()->set_top_attachment(ask_body());
}

bool UICompLeaderList::IsApplyToAll() const { return m_applyToAll->ask_value(); }
void UICompLeaderList::SetApplyToAll(bool on) { m_applyToAll->set_value(on); }
void UICompLeaderList::SetApplyToAllSensitivity(bool sensitive) { m_applyToAll->set_sensitivity(sensitive); }
bool UICompLeaderList::IsApplyToAllSwitched() const { return m_applyToAll->HasChanged(); }

void UICompLeaderList::SetParallelToScreen(bool parallel)
{
    m_parallelToScreen = parallel;
    SetAddButtonVisible(!parallel);
    UpdateApplyToAllVisibility();
}

void UICompLeaderList::SetHideApplyToAll(bool hide)
{
    m_hideApplyToAll = hide;
    UpdateApplyToAllVisibility();
}

void UICompLeaderList::UpdateApplyToAllVisibility()
{
    // The two reasons to hide are stored apart: clearing one must not bring the toggle back while
    // the other still holds.
    m_applyToAll->set_visibility(!m_hideApplyToAll && !m_parallelToScreen);
}

}
