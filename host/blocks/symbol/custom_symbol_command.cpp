#include "host/blocks/symbol/custom_symbol_command.h"

#include "host/object_model/schema.h"
#include "host/system/reset.h"

namespace Quor::AnnotUI {

OM_SCHEMA(UICompEditSymbolDisplay, OM::Component);

namespace {

System::SessionState<Tag> s_unplacedSymbol;

}

void UICompEditSymbolDisplay::init(OM::MethodicObject* builder)
{
    Base::init(builder);
    create_tree(builder, false);
}

Tag CustomSymbolLeader::GetPreviewObject()
{
    return TAG_ask_pointer_of_tag(*s_unplacedSymbol) ? *s_unplacedSymbol : NULL_TAG;
}

void CustomSymbolLeader::SetObjectPlaced() { *s_unplacedSymbol = NULL_TAG; }
void CustomSymbolLeader::StartCommand(Tag symbol) { *s_unplacedSymbol = symbol; }

}
