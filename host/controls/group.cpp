#include "host/controls/group.h"

#include "host/dialog/context_menu.h"
#include "host/dialog/framework.h"
#include "host/object_model/schema.h"

namespace Quor {

void UICOMP_group::set_members(const std::vector<UICOMP*>& members)
{
    for (UICOMP* former : ask_members())
        if (former && former->GetParentGroup() == this)
            former->SetParentGroup(nullptr);
    m_members.SetCount(0);
    for (UICOMP* member : members) {
        if (!member)
            continue;
        m_members.Append(member);
        member->SetParentGroup(this);
    }
}

void UICOMP_group::set_property(const Property::Value* value)
{
    if (!keep_if_named(*value, { "Column" }))
        Base::set_property(value);
}

int UICOMP_group::ask_num_popup_items(GIT_popup_event_s*) { return IsActive() ? 1 : 0; }

int UICOMP_group::ask_popup_items(GIT_popup_event_s* event, DYN_POP_item_s** items)
{
    if (ask_num_popup_items(event) == 0)
        return 0;
    const auto open = [this] {
        set_group_expanded_state(true);
        UIFW_ask_uifw()->SetFocus(this);
    };
    *items[0] = { .label = ask_title(), .action = open };
    return 1;
}

OM_SCHEMA(UICOMP_group, OM::Component, OM_ATTRIBUTE(0, m_members));

}
