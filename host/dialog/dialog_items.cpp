#include "host/dialog/dialog_items.h"

#include "host/dialog/command.h"
#include "host/dialog/component.h"
#include "host/dialog/component_tree.h"
#include "host/dialog/input_box.h"
#include "host/system/text_map.h"

namespace Quor {

int MT_ask_component_type(const char* classId)
{
    // Above the types of the items that are no components.
    constexpr int firstType = 1000;
    static System::TextMap<int> types;
    return types.try_emplace(classId, firstType + static_cast<int>(types.size())).first->second;
}

void mtUpdateItemValues(DLG_cb_data_s* dialog)
{
    for (UICOMP* component : AskTree(*dialog->command->AskDialog()))
        if (component->ask_static_dialog())
            component->refresh_dialog();
}

namespace {

// The groups of an owner that stand in no other group and not on the screen, in the order of the dialog.
std::vector<UICOMP*> AskTopGroups(const UICOMP& owner)
{
    std::vector<UICOMP*> groups = owner.ask_children();
    std::set<const UICOMP*> groupsWithMembers;
    for (const UICOMP* child : groups)
        groupsWithMembers.insert(child->GetParentGroup());
    std::erase_if(groups, [&](const UICOMP* child) {
        return child->GetParentGroup() || child->AskSceneCopy() || !groupsWithMembers.contains(child);
    });
    return groups;
}

}

int UICOMP::ask_num_dialog_items() { return static_cast<int>(AskTopGroups(*this).size()); }

void UICOMP::ask_dialog_items(MT_item_s* items) { WriteDialogItems(AskTopGroups(*this), items); }

void WriteDialogItems(const std::vector<UICOMP*>& blocks, MT_item_s* items)
{
    for (UICOMP* block : blocks) {
        *items = {};
        items->type = MT_ask_component_type("{5194F025-6225-4b13-B20B-6BA5046E3438}");
        items->component = block;
        items++;
    }
}

int UICOMP::ask_num_static_gwif_items() { return 0; }
void UICOMP::ask_static_gwif_items(MT_item_s*) {}

DLG_cb_data_s* UICOMP::ask_static_dialog() { return ask_num_static_gwif_items() > 0 ? ask_dialog() : nullptr; }

int UICOMP::ask_num_steps_items() { return 0; }
void UICOMP::ask_steps_items(MT_item_s*) {}

}
