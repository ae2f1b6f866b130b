#include "host/controls/type_chooser.h"

#include "host/object_model/schema.h"
#include "host/system/reset.h"

namespace Quor {

namespace {

System::SessionState<std::unordered_map<std::string, int>> s_lastChoices;  // By the dialog's memory token

}

UIFW_types_block* UICOMP::ask_types_block()
{
    if (!m_types) {
        auto* types = OM::NewObject<UIFW_types_block>();
        m_types = types;
        types->set_title("Type");
        types->ShowLastChoice();
    }
    return static_cast<UIFW_types_block*>(m_types.Get());
}

void UICOMP::StartTypesBlock(JAX_BASE_BUILDER* builder)
{
    UIFW_types_block* types = ask_types_block();
    types->Fill();
    const char* boundSoFar = types->ask_builder_property();
    types->set_parent_builder(builder, *boundSoFar ? boundSoFar : "Type");
    if (types->ask_value() < 0 && !*types->ask_builder_property())
        types->set_value(0);
}

void UIFW_types_block::ShowLastChoice()
{
    const auto choice = s_lastChoices->find(ask_parent()->ask_memory_token());
    set_value(choice == s_lastChoices->end() ? -1 : choice->second);
}

void UIFW_types_block::Fill()
{
    std::vector<UICOMP*> components;
    std::vector<UString> names, icons;
    ask_parent()->ask_types(0, components, names, icons);
    set_titles(names);
    set_bitmaps(icons);
}

bool UIFW_types_block::user_choose(int type) { return type == ask_value() ? CanTakeInput() : Base::user_choose(type); }

void UIFW_types_block::on_entry()
{
    (*s_lastChoices)[ask_parent()->ask_memory_token()] = ask_value();
    ask_parent()->type_changed(ask_value());
}

OM_SCHEMA(UIFW_types_block, OM::Component);

}
