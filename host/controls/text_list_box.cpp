#include "host/controls/text_list_box.h"

#include "host/automation/property_values.h"
#include "host/dialog/event_pass.h"
#include "host/object_model/schema.h"

namespace Quor {

void UICOMP_list_box::set_items(const std::vector<UString>& texts)
{
    clear();
    for (const UString& text : texts)
        m_items.Edit().push_back({ text });
}

void UICOMP_list_box::set_item(int index, const UString& text)
{
    if (index < 0 || index > ask_num_items())
        OM::ThrowIndexOutOfRange(index, 0, ask_num_items());
    std::vector<Item>& items = m_items.Edit();
    if (index == static_cast<int>(items.size()))
        items.emplace_back();
    items[index].text = text;
}

std::vector<UString> UICOMP_list_box::ask_items() const
{
    std::vector<UString> texts;
    for (const Item& item : m_items.Get())
        texts.push_back(item.text);
    return texts;
}

void UICOMP_list_box::select(int index)
{
    for (int i = 0; i < ask_num_items(); i++)
        if (i == index || m_isSingleSelect)
            m_items.Edit()[i].isSelected = i == index;
}

std::vector<int> UICOMP_list_box::ask_selected_indices() const
{
    std::vector<int> selected;
    for (int i = 0; i < ask_num_items(); i++)
        if (m_items->at(i).isSelected)
            selected.push_back(i);
    return selected;
}

std::vector<UString> UICOMP_list_box::ask_selected_items() const
{
    std::vector<UString> selected;
    for (int index : ask_selected_indices())
        selected.push_back(m_items->at(index).text);
    return selected;
}

bool UICOMP_list_box::user_select(const std::vector<int>& indices)
{
    const bool exist = std::ranges::all_of(indices, [this](int i) { return i >= 0 && i < ask_num_items(); });
    if (!exist || (m_isSingleSelect && indices.size() > 1))
        return false;
    return PerformAction([&] {
        if (!CanTakeInput())
            return false;
        for (Item& item : m_items.Edit())
            item.isSelected = false;
        for (int index : indices)
            m_items.Edit()[index].isSelected = true;
        changed(this, UIFW_EVENT_changed);
        return true;
    });
}

void UICOMP_list_box::set_property(const Property::Value* value)
{
    if (value->IsNamed("SingleSelect"))
        set_single_select(value->GetLogical());
    else if (value->IsNamed("ListItems"))
        set_items(value->GetStrings());
    else if (!keep_if_named(*value, { "MinimumHeight", "MaximumHeight" }))
        Base::set_property(value);
}

OM_SCHEMA(UICOMP_list_box, OM::Component, OM_ATTRIBUTE(0, m_items), OM_ATTRIBUTE(1, m_isSingleSelect));

}
