#include "host/blocks/style/settings_blocks.h"

#include "host/annotation/core/style_builder.h"
#include "host/dialog/component_tree.h"
#include "host/object_model/schema.h"

namespace Quor::DraftingUI {

OM_SCHEMA(UICompBaseBlock, OM::AbstractComponent);

void UICompBaseBlock::HookupToBuilderAndApplyDisablingLogic(UICompBaseBlock* block, Annot::StyleBuilder* builder)
{
    constexpr int memberPrefix = 2;
    for (const NamedChild& child : AskNamedChildren(*block)) {
        if (auto* inner = OM::Cast<UICompBaseBlock>(child.component)) {
            HookupToBuilderAndApplyDisablingLogic(inner, builder);
        } else if (const BuilderProperty setting = builder->FindSetting(child.member + memberPrefix)) {
            block->set_component(setting.GetBuilder());
            child.component->set_parent_builder(setting.GetBuilder(), setting.GetName());
        } else {
            child.component->set_sensitivity(false);
        }
    }
    block->ApplyDisablingLogic();
}

void UICompBaseBlock::init(OM::MethodicObject* object)
{
    Base::init(object);
    create_tree(nullptr, true);
}

void UICompBaseBlock::refresh_dialog()
{
    Base::refresh_dialog();
    ApplyDisablingLogic();
}

OM::UpdateResult UICompBaseBlock::update()
{
    ApplyDisablingLogic();
    return OM::UpdateResult::tellOwner;
}

}
