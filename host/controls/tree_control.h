#pragma once

#include "host/dialog/component.h"
#include "host/navigator/tree_lists.h"

namespace Quor {

// Shows a tree list. What the user does goes to the list's application or node, and is no event of the dialog.
class UICOMP_tree_control : public UICOMP {
    OM_CLASS(UICOMP_tree_control, UICOMP)
public:
    UICOMP_tree_control() { m_list = OM::NewObject<TL_tree_list>(); }

    TL_tree_list* ask_tree_list() const { return m_list; }

    // The application hears of the first one.
    bool user_select(const std::vector<TL_item_t>& items, EASYTL_notification_e notification = EASYTL_selected);
    bool user_click_check_box(TL_item_t item);

    void set_property(const Property::Value* value) override;

private:
    OM_CHILD(TL_tree_list, m_list);
};

}
