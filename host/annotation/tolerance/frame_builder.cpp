/*
 * Gathers a feature control frame from its row builders and the text around it, and copies the
 * values of an existing frame into a new one. Characteristic, style and rows are turned into an
 * FcfData by CreateFcfDataObject, which the text check, the shown lines and the annotation's
 * details each call afresh, so they follow the builder's current state. The text marks the frame's
 * place by a placeholder, which Commit puts in if it is missing and AskShownLines replaces with
 * the markup. Inherit reads through a second builder on the source frame, then scales the lengths.
 */
#include "host/annotation/tolerance/frame_builder.h"

#include "host/annotation/core/passing_builder.h"
#include "host/annotation/core/style_builder.h"
#include "host/annotation/text/text_check.h"
#include "host/annotation/text/text_markup.h"
#include "host/annotation/text/text_size.h"
#include "host/automation/builder_copy.h"
#include "host/interfaces/builder_collections.h"
#include "host/object_model/schema.h"
#include "host/part/lengths.h"

namespace Quor::Annot {

OM_SCHEMA(BaseFcf, OM::ModelClass);
OM_SCHEMA(FeatureControlFrameBuilder, OM::ModelClass);

namespace {

const JAM::CreatorRegistrant s_creator(JA::AnnotationManager::interfaceName, "CreateDraftingFeatureControlFrameBuilder",
    &CreateBuilder<FeatureControlFrameBuilder>);

}

bool HasFramePlaceholder(const TEXT_lines_s& lines)
{
    TC_PARSE_search tokens(TEXT_join_lines(lines), true);
    while (const TC_PARSE_token_s* token = tokens.Next())
        if (token->type == TC_PARSE_frame_placeholder)
            return true;
    return false;
}

// A text that has the placeholder comes back unchanged, so calling this twice does no harm. Lines
// of "2X" alone become the placeholder and, below it, "2X".
TEXT_lines_s WithFramePlaceholder(TEXT_lines_s lines)
{
    if (HasFramePlaceholder(lines))
        return lines;
    TEXT_lines_s completed { framePlaceholder };
    // A text without content gives the placeholder alone, not a blank line beneath it.
    if (!TEXT_join_lines(lines).empty())
        completed.insert(completed.end(), lines.begin(), lines.end());
    return completed;
}

// The list and the text must exist before InitTextWithSymbols and ProvideRows, which use them
// without a check.
FeatureControlFrameBuilder::FeatureControlFrameBuilder()
{
    DeclareProperty<&FeatureControlFrameBuilder::GetFrameStyle, &FeatureControlFrameBuilder::SetFrameStyle>(
        "FrameStyle");
    m_FeatureControlFrameDataList = OM::NewObject<OBJECT_LIST>();
    m_Text = OM::NewObject<TextWithSymbolsBuilder>();
    m_Text->SetSurroundsFrame(true);
    InitTextWithSymbols();
    ProvideRows(1);
}

void FeatureControlFrameBuilder::SetFrameStyle(int style)
{
    // Going back to a single frame removes nothing, so the lower rows reappear with their values
    // when the style becomes composite again.
    m_frameStyle = style;
    if (style != singleFrame)
        ProvideRows(fewestCompositeRows);
}

void FeatureControlFrameBuilder::ProvideRows(int count)
{
    while (m_FeatureControlFrameDataList->GetCount() < count)
        m_FeatureControlFrameDataList->Append(OM::NewObject<FeatureControlFrameDataBuilder>());
}

void FeatureControlFrameBuilder::DropRowsBeyond(int count)
{
    // Rows go from the end, so those above keep their indexes and values.
    while (m_FeatureControlFrameDataList->GetCount() > count)
        m_FeatureControlFrameDataList->Remove(m_FeatureControlFrameDataList->GetCount() - 1, true);
}

FeatureControlFrameDataBuilder* FeatureControlFrameBuilder::GetRow(int index) const
{
    return OM::Cast<FeatureControlFrameDataBuilder>(m_FeatureControlFrameDataList->GetNth(index));
}

void FeatureControlFrameBuilder::CreateFcfDataObject(FcfData& data) const
{
    // Characteristic and style are set first because each row is read according to them. With
    // three rows in the list, a single frame draws one and a composite frame three.
    data.characteristic = GetCharacteristic();
    data.frameStyle = GetFrameStyle();
    data.rows.clear();
    const int drawn = data.frameStyle == singleFrame ? 1 : m_FeatureControlFrameDataList->GetCount();
    for (int i = 0; i < drawn; i++)
        if (const FeatureControlFrameDataBuilder* row = GetRow(i))
            data.rows.push_back(row->GetRow(data.characteristic, data.frameStyle));
}

int FeatureControlFrameBuilder::GetNumberOfFrames(Tag frame)
{
    const auto* found = OM::TagToTypedPointer<BaseFcf>(frame);
    return found ? static_cast<int>(found->GetFcfData().rows.size()) : 0;
}

void FeatureControlFrameBuilder::InitTextWithSymbols()
{
    m_Text->SetText({ framePlaceholder });
    m_Text->SetTextValid(true);
}

// Checks only the rows that are drawn: an illegal text in a row kept behind a single frame doesn't
// hinder it. The surrounding text is checked on a local copy, so the builder's own stays as it is.
bool FeatureControlFrameBuilder::ValidateTextInput() const
{
    FcfData frame;
    CreateFcfDataObject(frame);
    TEXT_lines_s around = m_Text->GetText();
    return frame.HasLegalTexts()
        && ANN_TEXT_preprocess_text(around, ask_owning_part(), textAlgorithmVersion, nullptr, true);
}

void FeatureControlFrameBuilder::validate()
{
    if (!ValidateTextInput())
        ERROR_raise(illegalText);
}

int FeatureControlFrameBuilder::Commit()
{
    // Returns the code that validate raises, before the text is changed.
    if (!ValidateTextInput())
        return illegalText;
    m_Text->SetText(WithFramePlaceholder(m_Text->GetText()));
    m_Text->RemoveSymbolsMissingIn(TEXT_join_lines(m_Text->GetText()));
    return Base::Commit();
}

void FeatureControlFrameBuilder::Inherit(Tag frame)
{
    // Zero rows mean that the tag is no such frame, and the builder then stays untouched.
    const int rows = GetNumberOfFrames(frame);
    if (!rows)
        return;
    const auto source = StartPassingBuilder<FeatureControlFrameBuilder>(ask_owning_part(), frame);
    const double factor = Headless::FactorToWorkUnits(frame);
    SetCharacteristic(source->GetCharacteristic());
    SetFrameStyle(source->GetFrameStyle());
    ProvideRows(rows);
    // A composite frame needs its second row, so two are always left: from four rows, a source
    // with one row leaves two, and a source with three leaves three.
    DropRowsBeyond(std::max(rows, fewestCompositeRows));
    for (int i = 0; i < rows; i++) {
        // Copying comes before scaling, since it would overwrite values that were already scaled.
        BuilderCopy(*source->GetRow(i)).WriteTo(*GetRow(i));
        Headless::ScaleLengths(*GetRow(i), factor);
        GetRow(i)->isFilled = true;
    }
    InheritText(*source->GetText());
    Headless::ScaleLengths(*m_Text, factor);
    m_Style->InheritSettingsFromObject(frame);
}

// The custom symbols stay with the text that has them.
void FeatureControlFrameBuilder::InheritText(const TextWithSymbolsBuilder& source)
{
    TEXT_lines_s lines = source.GetText();
    for (UString& line : lines)
        TextWithSymbolsBuilder::RemoveSymbolToken(line);
    m_Text->SetText(lines);
    m_Text->SetTextValid(true);
    // These are taken over as they are; Inherit scales the lengths of the text afterwards.
    for (const char* size : { "SymbolScale", "SymbolAspectRatio", "SymbolLength", "SymbolHeight" })
        m_Text->SetProperty(size, source.GetProperty(size));
}

void FeatureControlFrameBuilder::CompleteData(GlueBuilderData& data) const
{
    // A new object on each call, so later changes to the builder don't reach details that were
    // handed out before.
    auto frame = std::make_shared<FcfData>();
    CreateFcfDataObject(*frame);
    data.details = std::move(frame);
}

AnnotationKind FeatureControlFrameBuilder::AskKind(const GlueBuilderData&) const
{
    return { BaseFcf::ThisClassId, RM_annotation, RM_gdt_symbol };
}

Math::Point2 FeatureControlFrameBuilder::AskSize() const { return MeasureText(AskShownLines(), *m_Style); }

// Completes the text like Commit does, but without writing it back, so asking for the size or the
// texts leaves the builder unchanged.
TEXT_lines_s FeatureControlFrameBuilder::AskShownLines() const
{
    FcfData frame;
    CreateFcfDataObject(frame);
    const UString around = TEXT_join_lines(WithFramePlaceholder(m_Text->GetText()));
    const std::optional<UString> shown = ReplaceTokens(around, [&](const TC_PARSE_token_s& token) {
        return token.type == TC_PARSE_frame_placeholder ? std::optional(frame.GetMarkup()) : std::nullopt;
    });
    // The split follows the replacement; if nothing was replaced, the text is shown as it stands.
    return TEXT_split_lines(shown.value_or(around));
}

}
