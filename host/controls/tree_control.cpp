#include "host/controls/tree_control.h"

#include "host/dialog/event_pass.h"
#include "host/object_model/schema.h"

namespace Quor {

bool UICOMP_tree_control::user_select(const std::vector<TL_item_t>& items, EASYTL_notification_e notification)
{
    return PerformAction([&] {
        if (!CanTakeInput() || !m_list->Select(items))
            return false;
        if (const EASYTL_app* application = m_list->AskApplication())
            application->Tell(items.empty() ? 0 : items.front(), notification);
        return true;
    });
}

bool UICOMP_tree_control::user_click_check_box(TL_item_t item)
{
    return PerformAction([=, this] {
        KZTL_node* node = m_list->AskNode(item);
        const int state = m_list->AskItemState(item);
        if (!CanTakeInput() || !node || state == TL_no_check_box)
            return false;
        node->OnStateChange(m_list, item, state);
        return true;
    });
}

void UICOMP_tree_control::set_property(const Property::Value* value)
{
    if (!keep_if_named(*value, { "InitialHeight", "MinimumHeight", "MaximumHeight" }))
        Base::set_property(value);
}

OM_SCHEMA(UICOMP_tree_control, OM::Component, OM_ATTRIBUTE(0, m_list));

}
