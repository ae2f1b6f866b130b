#include "host/annotation/symbol/custom_symbol_builder.h"

#include "host/annotation/symbol/symbol_library.h"
#include "host/automation/interface_registry.h"
#include "host/object_model/schema.h"
#include "host/system/errors.h"
#include "host/system/text.h"

namespace Quor::Annot {

OM_SCHEMA(BaseCustomSymbolBuilder, OM::ModelClass);

namespace {

const JAM::CreatorRegistrant s_create("OrvoOpen.Annotations.CustomSymbolCollection",
    "CreateDraftingCustomSymbolBuilder", &CreateBuilder<BaseCustomSymbolBuilder>);

}

void BaseCustomSymbolBuilder::SetMasterSymbol(const UString& name, const UString& path)
{
    constexpr int symbolIsUnreadable = Error::Code<1175007, "The custom symbol cannot be opened.">;
    const Tooling::LibraryMember* master = Tooling::SymbolLibrary::Find(path, name);
    if (!master || !master->isReadable)
        ERROR_raise(symbolIsUnreadable, STR_format("The symbol can't be opened: %s", path.utf8_str()));
    m_master = { master->path, master->name, master->version };
    m_texts = master->texts;
    m_size = master->size;
}

int BaseCustomSymbolBuilder::Commit()
{
    const int code = Base::Commit();
    if (code == 0)
        static_cast<BaseUserSymbol*>(AskObject())->master = m_master;
    return code;
}

AnnotationKind BaseCustomSymbolBuilder::AskKind(const GlueBuilderData&) const
{
    return { BaseUserSymbol::ThisClassId, RM_annotation, RM_custom_symbol };
}

}
