#pragma once

#include "host/dialog/component.h"

namespace Quor {

// A list of plain texts with selected rows.
class UICOMP_list_box : public UICOMP {
    OM_CLASS(UICOMP_list_box, UICOMP)
public:
    void clear() { m_items.Edit().clear(); }

    // Replaces them; nothing is selected afterwards.
    void set_items(const std::vector<UString>& texts);

    // An index equal to the number of items appends.
    void set_item(int index, const UString& text);
    int ask_num_items() const { return static_cast<int>(m_items->size()); }
    std::vector<UString> ask_items() const;

    // Selects by code, without an event.
    void select(int index);

    // In list order.
    std::vector<int> ask_selected_indices() const;
    std::vector<UString> ask_selected_items() const;

    // One row only; also "SingleSelect". Several rows are allowed at first.
    void set_single_select(bool single) { m_isSingleSelect = single; }

    bool user_select(const std::vector<int>& indices);

    void set_property(const Property::Value* value) override;

protected:
    bool holds_input() override { return !ask_selected_indices().empty(); }

private:
    struct Item {
        UString text;
        bool isSelected = false;
    };

    OM_MEMBER(std::vector<Item>, m_items);
    OM_MEMBER(bool, m_isSingleSelect) = false;
};

}
