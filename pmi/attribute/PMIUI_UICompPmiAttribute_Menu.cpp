// Business modifiers, which the user adds to an attribute from the context menu.

#include "common/menu_items.h"
#include "host/dialog/dialog_launch.h"
#include "host/system/localisation.h"
#include "pmi/attribute/PMIUI_AttributeControls.h"
#include "pmi/attribute/PMIUI_UICompPmiAttribute.h"

namespace Quor::PMIUI {

namespace {

constexpr int ownItems = 2;
constexpr int invalidBusinessModifier = Error::Code<3330004, "Invalid Business Modifier">;

// Only a modifier knows which type belongs to its name.
BUS_MODFR_modifier_type_e AskModifierType(const UString& name)
{
    BUS_MODFR* sample = BUS_MODFR_create_from_name(name);
    const BUS_MODFR_modifier_type_e type = sample ? sample->AskType() : BUS_MODFR_none;
    OM_delete_object(sample);
    return type;
}

const char* AskEditorClass(BUS_MODFR_modifier_type_e type)
{
    switch (type) {
    case BUS_MODFR_url: return "Quor::PMIUI::UICompUrlBusinessModifier";
    case BUS_MODFR_revision: return "Quor::PMIUI::UICompRevisionBusinessModifier";
    case BUS_MODFR_safety_class: return "Quor::PMIUI::UICompSafetyClassBusinessModifier";
    case BUS_MODFR_customer_value: return "Quor::PMIUI::UICompCustomerValueBusinessModifier";
    case BUS_MODFR_feature_id: return "Quor::PMIUI::UICompFeatureIdBusinessModifier";
    default: ERROR_raise(invalidBusinessModifier);
    }
}

}

bool UICompPmiAttribute::HasOwnMenuItems(const GIT_popup_event_s& event) const
{
    return !event.object || event.object == GetAnnotationObject();
}

int UICompPmiAttribute::ask_num_popup_items(GIT_popup_event_s* event)
{
    return Base::ask_num_popup_items(event) + (HasOwnMenuItems(*event) ? ownItems : 0);
}

int UICompPmiAttribute::ask_popup_items(GIT_popup_event_s* event, DYN_POP_item_s** items)
{
    if (!HasOwnMenuItems(*event))
        return Base::ask_popup_items(event, items);
    if (!GetPreProcessInstance() || !GetAttributeBuilder())
        return 0;
    const int count = WriteMenuItems({ AddBusinessModifierPopupItem(), AddUrlPopupItem() }, items);
    return count + Base::ask_popup_items(event, items + count);
}

DYN_POP_item_s UICompPmiAttribute::AddBusinessModifierPopupItem()
{
    DYN_POP_item_s cascade { .type = DYN_POP_item_s::cascade, .label = nat110("Add Business Modifier") };
    for (const UString& name : GetAttributeBuilder()->AskMissingBusinessModifiers())
        cascade.subitems.push_back({ .label = nat110(Untranslated(name).utf8_str()),
            .index = static_cast<int>(cascade.subitems.size()),
            .action = [this, name] { CreateBusinessModifierDialog(name); } });
    return cascade;
}

DYN_POP_item_s UICompPmiAttribute::AddUrlPopupItem()
{
    return { .label = "Add URL", .icon = "internet_explorer", .index = 1, .action = [this] {
                CreateBusinessModifierDialog(kz_url_modifier);
            } };
}

void UICompPmiAttribute::CreateBusinessModifierDialog(const UString& modifierName)
{
    MT_activate_dialog(ask_dialog(),
        [&] { UIFW_edit_with_undo_command(AskEditorClass(AskModifierType(modifierName)), GetAttributeBuilder()); });
}

}
