#include "host/annotation/text/text_symbols.h"

#include "host/annotation/symbol/custom_symbol_object.h"
#include "host/annotation/text/text_with_symbols_builder.h"
#include "host/object_model/schema.h"
#include "host/system/settings.h"

namespace Quor::Annot {

namespace {

using System::SettingKind;

constexpr const char* allowPartsList = "Annotation_PartsListSymbolsInText";
const System::SettingDefault s_allowPartsList(SettingKind::Preference, allowPartsList, true);

}

OM_SCHEMA(CustomSymbolListItemBuilder, OM::ModelClass);

std::vector<TextSymbol> CopySymbolInstances(std::vector<TextSymbol> symbols, Tag part)
{
    for (TextSymbol& symbol : symbols)
        if (const auto* instance = OM::TagToTypedPointer<BaseUserSymbol>(symbol.instance))
            symbol.instance = instance->CopyForText(part)->GetTag();
    return symbols;
}

bool CopySymbolInstances(JAX_BASE_BUILDER& builder)
{
    bool hasSymbols = false;
    if (auto* text = OM::Cast<TextWithSymbolsBuilder>(&builder); text && !text->GetSymbols().empty()) {
        text->SetSymbols(CopySymbolInstances(text->GetSymbols(), builder.ask_owning_part()));
        hasSymbols = true;
    }
    for (const BuilderProperty& property : builder.GetProperties())
        if (auto* part = property.IsPart() ? OM::Cast<JAX_BASE_BUILDER>(property.Get().GetObject()) : nullptr)
            hasSymbols |= CopySymbolInstances(*part);
    return hasSymbols;
}

void AttachSymbolInstances(const std::vector<TextSymbol>& symbols, ANNOT_annotation& annotation)
{
    for (const TextSymbol& symbol : symbols)
        if (auto* instance = OM::TagToTypedPointer<BaseUserSymbol>(symbol.instance))
            instance->SetCarrier(annotation);
}

void AttachSymbolInstances(const JAX_BASE_BUILDER& builder, ANNOT_annotation& annotation)
{
    if (const auto* text = OM::Cast<TextWithSymbolsBuilder>(&builder))
        AttachSymbolInstances(text->GetSymbols(), annotation);
    for (const BuilderProperty& property : builder.GetProperties())
        if (const auto* part = property.IsPart() ? OM::Cast<JAX_BASE_BUILDER>(property.Get().GetObject()) : nullptr)
            AttachSymbolInstances(*part, annotation);
}

bool GetAllowPartsListSymbolVisibility()
{
    return System::Settings::GetLogical(SettingKind::Preference, allowPartsList);
}

}
