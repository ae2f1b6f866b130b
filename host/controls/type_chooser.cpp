#include "host/controls/type_chooser.h"

#include "host/dialog/dialog_memory.h"
#include "host/object_model/schema.h"

namespace Quor {

UIFW_types_block* UICOMP::ask_types_block()
{
    if (!m_types) {
        auto* types = OM::NewObject<UIFW_types_block>();
        m_types = types;
        types->set_title("Type");
        types->set_value(-1);
        DialogMemory::GiveBackType(*this);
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

void UIFW_types_block::Fill()
{
    std::vector<UICOMP*> components;
    std::vector<UString> names, icons;
    ask_parent()->ask_types(0, components, names, icons);
    set_titles(names);
    set_bitmaps(icons);
}

bool UIFW_types_block::user_choose(int type) { return type == ask_value() ? CanTakeInput() : Base::user_choose(type); }

void UIFW_types_block::on_entry() { ask_parent()->type_changed(ask_value()); }

OM_SCHEMA(UIFW_types_block, OM::Component);

}
