#include "host/annotation/symbol/custom_symbol_commands.h"

#include "host/annotation/symbol/custom_symbol_builder.h"
#include "host/automation/interface_registry.h"
#include "host/object_model/schema.h"
#include "host/system/errors.h"

namespace Quor::Annot {

OM_SCHEMA(ReplaceSymbolBuilder, OM::ModelClass);

namespace {

int CreateReplaceSymbolBuilder(Tag part, Tag, JAX_BASE_BUILDER** builder)
{
    *builder = OM::NewObject<ReplaceSymbolBuilder>();
    (*builder)->SetOwningPart(part);
    return 0;
}

const JAM::CreatorRegistrant s_create(
    "OrvoOpen.Annotations.CustomSymbolCollection", "CreateReplaceSymbolBuilder", &CreateReplaceSymbolBuilder);

std::set<MasterSymbol::Id> AskMasters(const std::vector<BaseUserSymbol*>& instances)
{
    std::set<MasterSymbol::Id> masters;
    for (const BaseUserSymbol* instance : instances)
        masters.insert(instance->master->GetId());
    return masters;
}

void Replace(BaseUserSymbol& instance, const UString& name, const UString& path)
{
    JAX_BASE_BUILDER* created = nullptr;
    int code = CreateBuilder<BaseCustomSymbolBuilder>(instance.GetOwningPart(), instance.GetTag(), &created);
    if (code == 0) {
        auto* builder = static_cast<BaseCustomSymbolBuilder*>(created);
        builder->SetMasterSymbol(name, path);
        code = builder->Commit();
    }
    OM_delete_object(created);
    if (code)
        ERROR_raise(code, "The symbol was not replaced");
}

}

std::vector<BaseUserSymbol*> ReplaceSymbolBuilder::AskInstances() const
{
    std::vector<BaseUserSymbol*> instances;
    for (const Tag object : m_Symbol->GetObjects())
        if (auto* instance = OM::TagToTypedPointer<BaseUserSymbol>(object))
            instances.push_back(instance);
    if (!m_ReplaceAll)
        return instances;

    const std::set<MasterSymbol::Id> masters = AskMasters(instances);
    instances = OM::AskObjectsOfPart<BaseUserSymbol>(ask_owning_part());
    std::erase_if(
        instances, [&](const BaseUserSymbol* instance) { return !masters.contains(instance->master->GetId()); });
    return instances;
}

int ReplaceSymbolBuilder::AskState() const { return AskMasters(AskInstances()).size() > 1 ? differentSymbols : 0; }

std::set<UString> ReplaceSymbolBuilder::GetAllLockedCustomSymbolInstancesNames() const
{
    std::set<UString> names;
    for (const BaseUserSymbol* instance : AskInstances())
        if (instance->isLocked)
            names.insert(instance->master->name);
    return names;
}

int ReplaceSymbolBuilder::Commit()
{
    try {
        for (BaseUserSymbol* instance : AskInstances())
            if (!instance->isLocked)
                Replace(*instance, m_SourceKind == 1 ? m_DescriptiveName.Get() : UString(), m_PathId);
    } catch (const Error::Exception& error) {
        return error.askCode();
    }
    return 0;
}

}
