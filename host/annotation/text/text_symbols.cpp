/*
 * Keeps the symbol tokens written in a text in step with the symbol instances they stand for. A
 * text holds a token name, and its TextSymbol ties that name to an instance; renaming changes both
 * together, while copying and attaching touch the instances alone. The functions for a builder
 * look at its own text and then go down into the builders among its properties. Dimensions take a
 * path of their own when a token is renamed, since their symbols sit in appended texts.
 */
#include "host/annotation/text/text_symbols.h"

#include "host/annotation/core/annotation_services.h"
#include "host/annotation/core/passing_builder.h"
#include "host/annotation/dimension/dimension_object.h"
#include "host/annotation/symbol/custom_symbol_object.h"
#include "host/annotation/text/text_markup.h"
#include "host/annotation/text/text_with_symbols_builder.h"
#include "host/object_model/schema.h"
#include "host/system/settings.h"

namespace Quor::Annot {

namespace {

using System::SettingKind;

// The default below and GetAllowPartsListSymbolVisibility share this name, so both mean the same
// preference.
constexpr const char* allowPartsList = "Annotation_PartsListSymbolsInText";
const System::SettingDefault s_allowPartsList(SettingKind::Preference, allowPartsList, true);

}

OM_SCHEMA(CustomSymbolListItemBuilder, OM::ModelClass);

UString FindFreeTokenName(const std::vector<TextSymbol>& symbols, const UString& symbolName)
{
    UString name = symbolName;
    // Numbers start at 2, as the plain name counts as the first: with "Bolt" and "Bolt_2" taken,
    // the result is "Bolt_3".
    for (int number = 2; std::ranges::count(symbols, name, &TextSymbol::name) > 0; number++)
        name = STR_format("%s_%d", symbolName.utf8_str(), number);
    return name;
}

static bool RenameSymbolToken(const BaseUserSymbol& instance, TEXT_lines_s& lines, std::vector<TextSymbol>& symbols)
{
    const auto renamed = std::ranges::find(symbols, instance.GetTag(), &TextSymbol::instance);
    // False means that the instance is not in this text, which lets the search through a builder's
    // parts go on.
    if (renamed == symbols.end())
        return false;
    // The old name is cleared before a free one is sought. Otherwise the symbol would block
    // itself, and a "Bolt" whose master is still called "Bolt" would become "Bolt_2".
    const UString former = std::exchange(renamed->name, {});
    renamed->name = FindFreeTokenName(symbols, instance.master->name);
    const auto rename = [&](const TC_PARSE_token_s& token) {
        return token.type == TC_PARSE_custom_symbol && token.name == former
            ? std::optional(TextWithSymbolsBuilder::GetSymbolText(renamed->name))
            : std::nullopt;
    };
    // Replaces by the former name, so other symbols in the text keep their tokens. Without a
    // result the lines stay as they were.
    if (const std::optional<UString> text = ReplaceTokens(TEXT_join_lines(lines), rename))
        lines = TEXT_split_lines(*text);
    return true;
}

static bool RenameSymbolToken(const BaseUserSymbol& instance, JAX_BASE_BUILDER& builder)
{
    if (auto* text = OM::Cast<TextWithSymbolsBuilder>(&builder)) {
        TEXT_lines_s lines = text->GetText();
        std::vector<TextSymbol> symbols = text->GetSymbols();
        const bool isRenamed = RenameSymbolToken(instance, lines, symbols);
        text->SetText(lines);
        text->SetSymbols(symbols);
        return isRenamed;
    }
    // Stops at the first part that holds the instance; later parts are not visited.
    return std::ranges::any_of(builder.GetProperties(), [&](const BuilderProperty& property) {
        auto* part = property.IsPart() ? OM::Cast<JAX_BASE_BUILDER>(property.Get().GetObject()) : nullptr;
        return part && RenameSymbolToken(instance, *part);
    });
}

void RenameSymbolToken(const BaseUserSymbol& instance)
{
    ANNOT_annotation* carrier = instance.FindCarrier();
    if (!carrier)
        return;
    if (auto* dimension = OM::Cast<BaseDimension>(carrier)) {
        // The texts are edited in a copy, so the change reaches the dimension only through
        // SetAppendedText. The PMI services are told after that, when the new text is in place.
        AppendedText appended = dimension->GetAppendedText();
        for (AppendedText::Text& text : appended.texts)
            RenameSymbolToken(instance, text.lines, text.symbols);
        dimension->SetAppendedText(appended);
        if (PMIServices* services = PMIServices::AskPMIServices())
            services->NotifyEdit(*dimension);
        return;
    }
    // Commits only when a token was found, so a carrier whose texts lack the instance is not
    // rebuilt.
    if (const auto builder = StartPassingBuilder(*carrier); builder && RenameSymbolToken(instance, *builder))
        if (const int code = builder->Commit())
            ERROR_raise(code);
}

std::vector<TextSymbol> CopySymbolInstances(std::vector<TextSymbol> symbols, Tag part)
{
    // A symbol whose tag leads to no BaseUserSymbol keeps its tag. Names and alignments stay, so
    // the tokens in the text still match.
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
    // Tags that lead to no BaseUserSymbol are passed over.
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
