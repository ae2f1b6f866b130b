/*
 * Makes text annotations of one or more records, of which the text block holds the one being
 * edited and m_records the stored ones. AskTexts puts them together, and the size, the commit and
 * EditRecord work from its result. The first leader and a frame in the text decide the class of
 * the annotation. InheritSettings takes style, text and sizes from an existing annotation.
 */
#include "host/annotation/text/note_builder.h"

#include <array>

#include "host/annotation/core/passing_builder.h"
#include "host/annotation/core/style_builder.h"
#include "host/annotation/leader/leader_builder.h"
#include "host/annotation/leader/leader_kinds.h"
#include "host/annotation/text/text_size.h"
#include "host/automation/interface_registry.h"
#include "host/object_model/schema.h"
#include "host/part/lengths.h"
#include "host/system/errors.h"

namespace Quor::Annot {

OM_SCHEMA(BaseNote, OM::ModelClass);
OM_SCHEMA(LabelObject, OM::ModelClass);
OM_SCHEMA(GeneralLabel, OM::ModelClass);
OM_SCHEMA(GdtSymbol, OM::ModelClass);
OM_SCHEMA(DraftingNoteBuilder, OM::ModelClass);

namespace {

const JAM::CreatorRegistrant s_creator(
    "OrvoOpen.Annotations.AnnotationManager", "CreateDraftingNoteBuilder", &CreateBuilder<DraftingNoteBuilder>);

}

DraftingNoteBuilder::DraftingNoteBuilder() { m_Text = OM::NewObject<TextWithEditControlsBuilder>(); }

void DraftingNoteBuilder::validate()
{
    if (!m_Text->GetTextblock()->GetTextValid())
        ERROR_raise(illegalText, "The text is not legal");
}

int DraftingNoteBuilder::Commit()
{
    // Goes by the lines of all records, since a symbol used only in a record that is not being
    // edited has to stay.
    if (IsComplete())
        m_Text->GetTextblock()->RemoveSymbolsMissingIn(TEXT_join_lines(AskAllLines()));
    return Base::Commit();
}

AnnotationKind DraftingNoteBuilder::AskKind(const GlueBuilderData& data) const
{
    const std::vector<LeaderDefinition>& leaders = data.leaders.GetLeaderList();
    // Only the first leader counts. Without one the text is a plain note, unless it has a frame,
    // which makes it a GdtSymbol whatever the leader.
    const TextWithLeader made = leaders.empty() ? TextWithLeader::note : KindOf(leaders[0].GetLeaderType()).text;
    if (made == TextWithLeader::gdtSymbol || HasFrame(m_Text->GetTextblock()->GetText()))
        return { GdtSymbol::ThisClassId, RM_annotation, RM_gdt_symbol };
    if (made == TextWithLeader::label)
        return { LabelObject::ThisClassId, RM_annotation, RM_label };
    return { BaseNote::ThisClassId, RM_annotation, RM_note };
}

std::vector<TEXT_lines_s> DraftingNoteBuilder::AskTexts() const
{
    std::vector<TEXT_lines_s> texts = m_records;
    // m_record counts from 1 and may lie beyond the stored records. The text being edited then
    // replaces the stored one, which may be out of date.
    texts.resize(std::max<std::size_t>(texts.size(), m_record));
    texts[m_record - 1] = m_Text->GetTextblock()->GetText();
    return texts;
}

TEXT_lines_s DraftingNoteBuilder::AskAllLines() const
{
    TEXT_lines_s lines;
    for (TEXT_lines_s& record : AskTexts())
        std::ranges::move(record, std::back_inserter(lines));
    return lines;
}

Math::Point2 DraftingNoteBuilder::AskSize() const
{
    const Math::Point2 size = MeasureText(AskAllLines(), *m_Style);
    // Measured as level text first, so 40 by 5 turns into 5 by 40.
    return IsVertical() ? Math::Point2 { size.y, size.x } : size;
}

int DraftingNoteBuilder::AskAnnotationClassId() const
{
    // Only the leaders are filled in, as AskKind reads nothing else of the data.
    GlueBuilderData data;
    m_Leader->GetLeaderDefinitions(data.leaders);
    return AskKind(data).classId;
}

void DraftingNoteBuilder::JoinLeaders(LeaderList& leaders) const
{
    using namespace Leader;
    // One entry for each alignment from 0 to 10, so 7 gives BelowFirstLine. With a leader present,
    // at() throws for a number outside them.
    constexpr std::array joins { Top, Middle, Bottom, Bottom, Bottom, Bottom, Bottom, BelowFirstLine, BelowFirstLine,
        BelowFirstLine, BelowFirstLine };
    for (LeaderDefinition& leader : leaders.GetLeaderList())
        leader.verticalAttachment = joins.at(m_TextAlignment);
}

bool DraftingNoteBuilder::IsComplete() const
{
    return std::ranges::any_of(m_Text->GetTextblock()->GetText(), [](const UString& line) { return !line.empty(); });
}

void DraftingNoteBuilder::EditRecord(int number)
{
    // Collected before m_record changes, so that the text being edited goes back to its own
    // record.
    std::vector<TEXT_lines_s> records = AskTexts();
    // One past the end starts a new, empty record: with 2 records, 5 becomes 3.
    m_record = std::clamp(number, 1, static_cast<int>(records.size()) + 1);
    records.resize(std::max<std::size_t>(records.size(), m_record));
    m_Text->GetTextblock()->SetText(records[m_record - 1]);
    m_records = std::move(records);
}

void DraftingNoteBuilder::InheritSettings(Tag annotation, int record)
{
    const auto* source = OM::TagToTypedPointer<ANNOT_annotation>(annotation);
    if (!source)
        return;
    m_Style->InheritSettingsFromObject(annotation);
    const std::vector<TEXT_lines_s> texts = source->GetTexts();
    if (record >= 1 && record <= std::ssize(texts)) {
        m_Text->GetTextblock()->SetText(texts[record - 1]);
        // The flag may still be false from an earlier text, and validate() would then refuse this
        // one.
        m_Text->GetTextblock()->SetTextValid(true);
    }

    JAX_BASE_BUILDER* created = nullptr;
    // If this fails because the annotation is of another kind, the style and text taken over above
    // stay.
    if (const int code = CreateBuilder<DraftingNoteBuilder>(ask_owning_part(), annotation, &created)) {
        if (code != objectIsForeign)  // Another kind of annotation has no such settings
            ERROR_raise(code);
        return;
    }
    const PassingBuilder<DraftingNoteBuilder> other(static_cast<DraftingNoteBuilder*>(created));
    for (const char* setting : { "VerticalText", "SlantAngle", "BoldThickness", "TextAlignment" })
        SetProperty(setting, other->GetProperty(setting));
    const TextWithSymbolsBuilder& text = *other->GetText()->GetTextblock();
    for (const char* size : { "SymbolScale", "SymbolAspectRatio", "SymbolLength", "SymbolHeight" })
        m_Text->GetTextblock()->SetProperty(size, text.GetProperty(size));
    // The sizes come in the units of the source, so the scaling has to follow the copying.
    Headless::ScaleLengths(*m_Text->GetTextblock(), Headless::FactorToWorkUnits(annotation));
}

}

namespace Quor {

bool ANN_NOTE_is_note(Tag annotation) { return OM::TagToTypedPointer<Annot::BaseNote>(annotation); }
bool ANN_LABEL_is_label(Tag annotation) { return OM::TagToTypedPointer<Annot::LabelObject>(annotation); }
bool ANN_GDT_is_gdt(Tag annotation) { return OM::TagToTypedPointer<Annot::GdtSymbol>(annotation); }

}
