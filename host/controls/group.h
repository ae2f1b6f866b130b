#pragma once

#include "host/dialog/component.h"

namespace Quor {

// A titled frame that shows members in order. They stay children of their owner.
class UICOMP_group : public UICOMP {
    OM_CLASS(UICOMP_group, UICOMP)
public:
    // Replaces the member list.
    void set_members(const std::vector<UICOMP*>& members);
    std::vector<UICOMP*> ask_members() const { return m_members.GetRange(); }

    void set_property(const Property::Value* value) override;

    // One item while visible, which opens the group and gives it the focus.
    int ask_num_popup_items(GIT_popup_event_s* event) override;
    int ask_popup_items(GIT_popup_event_s* event, DYN_POP_item_s** items) override;

private:
    OM_REFERENCES(UICOMP, m_members);
};

}
