/*
 * Changes custom symbol instances that already exist: gives them another master, breaks them into
 * pieces, or moves them and their leaders. Replacing and smashing filter the picks through
 * FindOwnInstance, so they touch only instances owned by the work part. Each replacement runs its
 * own BaseCustomSymbolBuilder on the instance. The leader builder instead copies the data of the
 * instance when the edit starts and hands back all but its place and leaders.
 */
#include "host/annotation/symbol/custom_symbol_commands.h"

#include "host/annotation/core/origin_builder.h"
#include "host/annotation/core/passing_builder.h"
#include "host/annotation/symbol/custom_symbol_builder.h"
#include "host/annotation/text/text_symbols.h"
#include "host/interfaces/builder_collections.h"
#include "host/object_model/schema.h"
#include "host/part/model_update.h"
#include "host/part/occurrences.h"
#include "host/part/part_context.h"
#include "host/system/errors.h"

namespace Quor::Annot {

OM_SCHEMA(ReplaceSymbolBuilder, OM::ModelClass);
OM_SCHEMA(SmashCustomSymbolBuilder, OM::ModelClass);
OM_SCHEMA(CustomSymbolLeaderBuilder, OM::ModelClass);
OM_SCHEMA(MasterSymbolItem, OM::ModelClass);

namespace {

constexpr const char* collection = JA::CustomSymbolCollection::interfaceName;
const JAM::CreatorRegistrant s_replace(collection, "CreateReplaceSymbolBuilder", &CreateInPart<ReplaceSymbolBuilder>);
const JAM::CreatorRegistrant s_smash(
    collection, "CreateSmashCustomSymbolBuilder", &CreateInPart<SmashCustomSymbolBuilder>);
const JAM::CreatorRegistrant s_leader(
    collection, "CreateCustomSymbolLeaderBuilder", &CreateBuilder<CustomSymbolLeaderBuilder>);

std::set<MasterSymbol::Id> AskMasters(const std::vector<BaseUserSymbol*>& instances)
{
    // A set, so that its size is the number of different symbols: ten instances of two symbols
    // give 2.
    std::set<MasterSymbol::Id> masters;
    for (const BaseUserSymbol* instance : instances)
        masters.insert(instance->master->GetId());
    return masters;
}

void Replace(BaseUserSymbol& instance, const UString& name, const UString& path)
{
    const auto builder = StartPassingBuilder<BaseCustomSymbolBuilder>(instance.GetOwningPart(), instance.GetTag());
    // This changes only the builder, because it edits an existing instance; the commit below
    // writes the new master.
    builder->SetMasterSymbol(name, path);
    if (const int code = builder->Commit())
        ERROR_raise(code, "The symbol was not replaced");
    // A failed commit has raised by now, so the token is renamed only once the instance has its
    // new master.
    RenameSymbolToken(instance);
}

}

BaseUserSymbol* FindOwnInstance(Tag picked)
{
    // A pick in an assembly can be an occurrence, so its prototype is examined. An instance that
    // belongs to a component's part fails the next test unless that part is the work part.
    auto* instance = OM::TagToTypedPointer<BaseUserSymbol>(OCC_ask_prototype_of_occ(picked));
    return instance && instance->GetOwningPart() == CONTEXT_ask_work_part() ? instance : nullptr;
}

std::vector<BaseUserSymbol*> ReplaceSymbolBuilder::AskInstances() const
{
    std::vector<BaseUserSymbol*> instances;
    for (const Tag object : m_Symbol->GetObjects())
        if (auto* instance = FindOwnInstance(object))
            instances.push_back(instance);
    if (!m_ReplaceAll)
        return instances;

    // The picks serve only to find the masters, and the list then starts over from the whole part.
    // Picked instances that are nested or inherited therefore drop out too, and an empty selection
    // leaves nothing.
    const std::set<MasterSymbol::Id> masters = AskMasters(instances);
    instances = OM::AskObjectsOfPart<BaseUserSymbol>(ask_owning_part());
    std::erase_if(instances, [&](const BaseUserSymbol* instance) {
        return instance->IsNestedSymbol() || instance->IsInheritedPMI() || !masters.contains(instance->master->GetId());
    });
    return instances;
}

// ReplaceAll adds only instances of masters already picked, so it can't turn one symbol into
// several.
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
        // The list is made once, before the first replacement, so masters changed on the way don't
        // alter it. The name goes along only for a symbol of a part; for a file the path alone
        // decides.
        for (BaseUserSymbol* instance : AskInstances())
            if (!instance->isLocked)
                Replace(*instance, m_SourceKind == 1 ? m_DescriptiveName.Get() : UString(), m_PathId);
    } catch (const Error::Exception& error) {
        // The first failure ends the loop, and the instances before it have been replaced by then.
        return error.askCode();
    }
    return 0;
}

int SmashCustomSymbolBuilder::Commit()
{
    for (const Tag object : m_Symbol->GetObjects())
        if (auto* instance = FindOwnInstance(object))
            instance->Smash();
    // One update serves all smashed instances, so it stays outside the loop.
    UPDATE_do_update_no_message();
    return 0;
}

bool CustomSymbolLeaderBuilder::CanTakeOver(const ANNOT_annotation& annotation) const
{
    return OM::Cast<BaseUserSymbol>(&annotation);
}

// The cast relies on CanTakeOver, which accepts nothing but a BaseUserSymbol.
void CustomSymbolLeaderBuilder::StartEdit() { m_symbol = static_cast<BaseUserSymbol*>(AskObject())->GetData(); }

void CustomSymbolLeaderBuilder::CompleteData(GlueBuilderData& data) const
{
    if (!IsComplete())
        return;
    // AskKind returns the kind found in these data, so it has to be carried over as well. Origin
    // and leaders are left out on purpose: those in data come from the dialog.
    data.kind = m_symbol->kind;
    data.anchor = m_symbol->anchor;
    data.style = m_symbol->style;
    data.details = m_symbol->details;
    data.values = m_symbol->values;
}

std::vector<TEXT_lines_s> CustomSymbolLeaderBuilder::AskTexts() const
{
    return m_symbol->texts ? *m_symbol->texts : std::vector<TEXT_lines_s>();
}

CustomSymbolLeaderBuilder* CustomSymbolLeaderBuilderFactory::Create(Tag part, Tag symbol, bool isPreview)
{
    JAX_BASE_BUILDER* created = nullptr;
    if (const int code =
            Journalled<JA::CustomSymbolCollection>().CreateCustomSymbolLeaderBuilder(part, symbol, &created))
        ERROR_raise(code);
    auto* builder = static_cast<CustomSymbolLeaderBuilder*>(created);
    // The builder is created on the symbol first, so that it can read its data. Only then is the
    // object cleared and the symbol handed over as the preview; clearing it earlier would leave
    // nothing to copy.
    if (isPreview) {
        builder->SetObject(nullptr);
        builder->GetOrigin()->SetObject(nullptr);
        builder->SetPreviewObjectTag(symbol);
    }
    return builder;
}

}
