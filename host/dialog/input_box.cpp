#include "host/dialog/input_box.h"

#include "host/dialog/component.h"
#include "host/object_model/schema.h"

namespace Quor {

Math::Point3 UIFW_gwif_dialog::ask_location() const
{
    const UIFW_interpreter* interpreter = m_interpreter;
    return interpreter ? interpreter->ask_location() : m_location;
}

void UIFW_gwif_dialog::set_option_visibility(int item, int option, bool visible)
{
    std::vector<bool>& hidden = m_items.at(item).hiddenOptions;
    hidden.resize(std::max<std::size_t>(hidden.size(), option + 1));
    hidden[option] = !visible;
}

bool UIFW_gwif_dialog::CanBeUsed(int item) const
{
    const auto* owner = OM::Cast<UICOMP>(GetOwner());
    const bool exists = item >= 0 && item < static_cast<int>(m_items.size());
    return exists && m_isVisible && m_isSensitive && ask_item_visibility(item) && (!owner || owner->CanTakeInput());
}

bool UIFW_gwif_dialog::Enter(int item, double value)
{
    if (!CanBeUsed(item))
        return false;
    const auto& [content, isVisible, hiddenOptions] = m_items.at(item);
    if (content.type == MT_item_s::optionMenu) {
        const auto option = static_cast<std::size_t>(value);
        if (value < 0 || option >= content.options.size() || (option < hiddenOptions.size() && hiddenOptions[option]))
            return false;
    } else if (content.type != MT_item_s::realField) {
        return false;
    }
    Act(item, value);
    return true;
}

bool UIFW_gwif_dialog::Press(int item)
{
    if (!CanBeUsed(item) || ask_item(item).type != MT_item_s::button)
        return false;
    Act(item, 0);
    return true;
}

// The action may change the items, or destroy the box.
void UIFW_gwif_dialog::Act(int item, double value)
{
    set_item_value(item, value);
    const std::function<void(double&)> action = ask_item(item).action;
    if (!action)
        return;
    const double entered = value;
    action(value);
    if (value != entered && !IsDestroyed())
        set_item_value(item, value);
}

void MT_gwif_ask_geometry(UIFW_gwif_dialog* window, int* x, int* y, int* width, int* height)
{
    *x = static_cast<int>(window->ask_location().x);
    *y = static_cast<int>(window->ask_location().y);
    *width = 100;
    *height = 30;
}

UIFW_gwif_dialog* UIFW_gwif_dialogFactory::Create(const std::vector<MT_item_s>& items)
{
    auto* box = OM::NewObject<UIFW_gwif_dialog>();
    for (const MT_item_s& item : items)
        box->m_items.push_back({ item });
    return box;
}

OM_SCHEMA(UIFW_gwif_dialog, OM::Component, OM_ATTRIBUTE(0, m_interpreter));

}
