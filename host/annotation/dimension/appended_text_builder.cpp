#include "host/annotation/dimension/appended_text_builder.h"

#include "host/annotation/core/annotation_services.h"
#include "host/annotation/text/text_symbols.h"
#include "host/automation/interface_registry.h"
#include "host/object_model/schema.h"

namespace Quor::Annot {

OM_SCHEMA(AppendedTextBuilder, OM::ModelClass);
OM_SCHEMA(AppendedTextEditorBuilder, OM::ModelClass);

namespace {

AppendedText WithOwnSymbols(AppendedText appended)
{
    for (AppendedText::Text& text : appended.texts)
        text.symbols = CopySymbolInstances(text.symbols);
    return appended;
}

std::set<Tag> FindSymbolInstances(const AppendedText& appended)
{
    std::set<Tag> instances;
    for (const AppendedText::Text& text : appended.texts)
        for (const TextSymbol& symbol : text.symbols)
            instances.insert(symbol.instance);
    return instances;
}

void DeleteReplacedSymbols(const AppendedText& former, const AppendedText& present)
{
    const std::set<Tag> kept = FindSymbolInstances(present);
    for (const Tag instance : FindSymbolInstances(former))
        if (!kept.contains(instance))
            OM_delete_object(TAG_ask_pointer_of_tag(instance));
}

int CreateEditorBuilder(Tag part, Tag dimension, JAX_BASE_BUILDER** builder)
{
    auto* editor = OM::NewObject<AppendedTextEditorBuilder>();
    editor->SetOwningPart(part);
    if (auto* edited = OM::TagToTypedPointer<BaseDimension>(dimension)) {
        editor->GetDimensions()->SetObjects({ dimension });
        editor->GetAppendedText()->SetDimension(edited);
    }
    *builder = editor;
    return 0;
}

const JAM::CreatorRegistrant s_create(
    "OrvoOpen.Annotations.DimensionCollection", "CreateAppendedTextEditorBuilder", &CreateEditorBuilder);

}

AppendedTextBuilder::AppendedTextBuilder()
{
    for (std::size_t i = 0; i < m_texts->size(); i++)
        m_textBuilders.Append(OM::NewObject<TextWithSymbolsBuilder>());
    DeclareProperty<&AppendedTextBuilder::GetBefore, &AppendedTextBuilder::SetBefore>("Before");
    DeclareProperty<&AppendedTextBuilder::GetAfter, &AppendedTextBuilder::SetAfter>("After");
    DeclareProperty<&AppendedTextBuilder::GetAbove, &AppendedTextBuilder::SetAbove>("Above");
    DeclareProperty<&AppendedTextBuilder::GetBelow, &AppendedTextBuilder::SetBelow>("Below");
}

void AppendedTextBuilder::SetText(int location, const TEXT_lines_s& lines)
{
    m_texts.Edit().at(location) = lines;
    GetTextBuilder(location)->SetText(lines);
}

void AppendedTextBuilder::SetDimension(BaseDimension* dimension)
{
    m_dimension = dimension;
    SetAppendedText(dimension ? dimension->GetAppendedText() : AppendedText());
}

void AppendedTextBuilder::SetAnnotation(BaseDimension* dimension)
{
    m_dimension = dimension;
    if (dimension)
        dimension->SetEditingBuilder(*this);
}

AppendedText AppendedTextBuilder::GetAppendedText() const
{
    AppendedText appended { {}, m_SymbolScale, m_SymbolAspectRatio, m_SymbolLength, m_SymbolHeight };
    for (int i = 0; i < m_textBuilders.GetCount(); i++)
        appended.texts[i] = { GetText(i), GetTextBuilder(i)->GetSymbols() };
    return appended;
}

void AppendedTextBuilder::SetAppendedText(const AppendedText& appended)
{
    for (int i = 0; i < m_textBuilders.GetCount(); i++) {
        SetText(i, appended.texts[i].lines);
        GetTextBuilder(i)->SetOwningPart(ask_owning_part());
        GetTextBuilder(i)->SetSymbols(appended.texts[i].symbols);
    }
    m_SymbolScale = appended.symbolScale;
    m_SymbolAspectRatio = appended.symbolAspectRatio;
    m_SymbolLength = appended.symbolLength;
    m_SymbolHeight = appended.symbolHeight;
}

void AppendedTextBuilder::WriteTo(BaseDimension& dimension) const
{
    const AppendedText appended = &dimension == GetDimension() ? GetAppendedText() : WithOwnSymbols(GetAppendedText());
    DeleteReplacedSymbols(dimension.GetAppendedText(), appended);
    dimension.SetAppendedText(appended);
    if (PMIServices* services = PMIServices::AskPMIServices())
        services->NotifyEdit(dimension);

    // A preview may be made anew; its builder attaches the symbols when it commits.
    if (dimension.IsJournalled())
        for (const AppendedText::Text& text : appended.texts)
            AttachSymbolInstances(text.symbols, dimension);
}

void AppendedTextBuilder::MoveTo(BaseDimension* dimension)
{
    if (GetDimension() && GetDimension() != dimension)
        SetAppendedText(WithOwnSymbols(GetAppendedText()));
    m_dimension = dimension;
}

void AppendedTextBuilder::RemoveUnusedSymbols()
{
    for (int i = 0; i < m_textBuilders.GetCount(); i++)
        GetTextBuilder(i)->RemoveSymbolsMissingIn(TEXT_join_lines(GetText(i)));
}

AppendedTextEditorBuilder::AppendedTextEditorBuilder()
{
    m_Dimensions = OM::NewObject<SELECT_OBJECT_LIST>();
    m_AppendedText = OM::NewObject<AppendedTextBuilder>();
}

void AppendedTextEditorBuilder::FollowDimensions()
{
    std::vector<BaseDimension*> dimensions;
    for (const Tag tag : m_Dimensions->GetObjects())
        if (auto* dimension = OM::TagToTypedPointer<BaseDimension>(tag))
            dimensions.push_back(dimension);
    BaseDimension* first = dimensions.empty() ? nullptr : dimensions.front();

    if (!m_Written) {
        const auto withText = std::ranges::find_if(
            dimensions, [](const BaseDimension* dimension) { return !dimension->GetAppendedText().IsEmpty(); });
        m_AppendedText->SetDimension(withText == dimensions.end() ? first : *withText);
    } else if (std::ranges::find(dimensions, m_AppendedText->GetDimension()) == dimensions.end()) {
        m_AppendedText->MoveTo(first);
    }
}

int AppendedTextEditorBuilder::Commit()
{
    m_AppendedText->RemoveUnusedSymbols();
    for (const Tag tag : m_Dimensions->GetObjects())
        if (auto* dimension = OM::TagToTypedPointer<BaseDimension>(tag))
            m_AppendedText->WriteTo(*dimension);
    if (!m_AppendedText->GetDimension())
        DeleteReplacedSymbols(m_AppendedText->GetAppendedText(), {});
    return 0;
}

}
