#include "host/annotation/dimension/appended_text_builder.h"

#include "host/automation/interface_registry.h"
#include "host/object_model/schema.h"

namespace Quor::Annot {

OM_SCHEMA(AppendedTextBuilder, OM::ModelClass);
OM_SCHEMA(AppendedTextEditorBuilder, OM::ModelClass);

namespace {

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
        GetTextBuilder(i)->SetSymbols(appended.texts[i].symbols);
    }
    m_SymbolScale = appended.symbolScale;
    m_SymbolAspectRatio = appended.symbolAspectRatio;
    m_SymbolLength = appended.symbolLength;
    m_SymbolHeight = appended.symbolHeight;
}

AppendedTextEditorBuilder::AppendedTextEditorBuilder()
{
    m_Dimensions = OM::NewObject<SELECT_OBJECT_LIST>();
    m_AppendedText = OM::NewObject<AppendedTextBuilder>();
}

int AppendedTextEditorBuilder::Commit()
{
    for (const Tag tag : m_Dimensions->GetObjects())
        if (auto* dimension = OM::TagToTypedPointer<BaseDimension>(tag))
            dimension->SetAppendedText(m_AppendedText->GetAppendedText());
    return 0;
}

}
