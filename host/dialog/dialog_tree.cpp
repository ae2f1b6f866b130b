#include "host/dialog/dialog_tree.h"

#include "host/dialog/command.h"
#include "host/dialog/component_tree.h"
#include "host/dialog/framework.h"
#include "host/object_model/schema.h"

namespace Quor {

namespace {

std::string WithoutMnemonic(std::string key)
{
    std::erase(key, '&');
    return key;
}

}

void UIFW_dialog_tree::Join(UICOMP& component)
{
    std::vector<UICOMP*> newcomers = AskTree(component);
    std::erase_if(newcomers, [](UICOMP* member) { return std::exchange(member->m_hasJoinedDialog, true); });
    for (UICOMP* newcomer : newcomers)
        if (!newcomer->IsDestroyed())
            newcomer->dialog_post_constructor(ask_command()->AskCallbackData());
    for (UICOMP* newcomer : newcomers)
        if (!newcomer->IsDestroyed()) {
            newcomer->MakeSceneCopy();
            CollectKeys(*newcomer);
        }
    for (UICOMP* newcomer : newcomers)
        if (!newcomer->IsDestroyed())
            newcomer->PostDuplicate();
}

void UIFW_dialog_tree::CollectKeys(UICOMP& component)
{
    for (const UICOMP::Accelerator& accelerator : component.ask_accelerators())
        m_keys.push_back({ component.GetTag(), WithoutMnemonic(accelerator.key), accelerator.kind });
    for (const UICOMP::HotKey& hotKey : component.ask_hot_key())
        m_hotKeys.push_back({ component.GetTag(), hotKey.key, hotKey.modifier });
}

void UIFW_dialog_tree::SetInUse(bool inUse)
{
    if (dialog->ask_focus())
        UIFW_ask_uifw()->SetFocus(nullptr);
    dialog->keyboard_focus(false);
    const std::vector<UICOMP*> components = AskTree(*dialog);
    for (UICOMP* component : components)
        component->ChangeUse(inUse);
    if (!inUse)
        for (UICOMP* component : components)
            OM_delete_object(component->m_ownBuilder);
}

bool UIFW_dialog_tree::PressKey(const std::string& key, int kind) const
{
    for (const Key& known : m_keys) {
        auto* component = OM::TagToTypedPointer<UICOMP>(known.component);
        if (!component || known.key != WithoutMnemonic(key) || known.kind != kind || !component->CanTakeInput())
            continue;
        component->on_accelerator(std::string(known.key).c_str(), kind);
        return true;
    }
    return false;
}

bool UIFW_dialog_tree::PressHotKey(int key, int modifier) const
{
    for (const HotKey& known : m_hotKeys) {
        auto* component = OM::TagToTypedPointer<UICOMP>(known.component);
        if (!component || known.key != key || known.modifier != modifier || !component->CanTakeInput())
            continue;
        component->on_hot_key(key, modifier);
        return true;
    }
    return false;
}

OM_SCHEMA(UIFW_dialog_tree, OM::Component);

}
